/** The sums of both carts. They differ on purpose: only the shop takes the coupon off before its extra taxes. */
import { type AmountText, amountIn, inCents, withoutNoise } from '../money';
import { type MiscTaxEntry, miscTaxSum } from './miscTax';

/** A discount, tax or delivery charge: a share of its base where the rate is "Percentage", else the figure itself. */
export const chargeOf = (base: AmountText, figure: AmountText, rate: unknown): number =>
  rate === 'Percentage' ? (amountIn(base) * amountIn(figure)) / 100 : amountIn(figure);

/**
 * The total for which a charge is asked. It isn't rounded to cents, but freed of what binary sums leave: told
 * 39.99999999999999, the service would refuse the free delivery that begins at 40.
 */
export const totalField = (total: AmountText) =>
  ['gTotal', typeof total === 'number' ? withoutNoise(total) : (total ?? 0)] as const;

/** Unlike the charges, a coupon's percentage is spelt in lower case; any other kind is an amount. */
interface Coupon {
  kind: string;
  value: AmountText;
}

export const foodCoupon = (subtotal: number, { kind, value }: Coupon): number =>
  kind === 'percentage' ? (subtotal * amountIn(value)) / 100 : amountIn(value);

export const shopCoupon = (subtotal: number, { kind, value }: Coupon): number =>
  kind === 'percentage' ? subtotal * (amountIn(value) / 100) : amountIn(value);

export interface Charges {
  subtotal: number;
  discount: number;
  tax: number;
  delivery: number;
  coupon: number;
  miscTaxes: readonly MiscTaxEntry[];
}

/** Tip and extra taxes are counted from the subtotal, before discount and coupon. The total may lie below 0. */
export function foodTotals(charges: Charges, tipPercent: number): { tip: number; total: number } {
  const { subtotal, discount, tax, delivery, coupon } = charges;
  const tip = (subtotal * tipPercent) / 100;
  const extra = inCents(miscTaxSum(charges.miscTaxes, subtotal));
  const total = subtotal - discount + tax + delivery - coupon + inCents(tip) + extra;
  return { tip: withoutNoise(tip), total: withoutNoise(total) };
}

/** What the shop's extra taxes are counted from. A coupon above the order's worth makes no tax negative. */
export const taxedInShop = (subtotal: number, coupon: number): number =>
  withoutNoise(Math.max(subtotal - coupon, 0));

/** Shipping is asked for, and counted from, the total before it. The total may lie below 0. */
export function shopTotals(charges: Charges): { beforeShipping: number; total: number } {
  const extra = inCents(miscTaxSum(charges.miscTaxes, taxedInShop(charges.subtotal, charges.coupon)));
  const beforeShipping = charges.subtotal - charges.coupon - charges.discount + charges.tax + extra;
  // An offer's price may have more decimals than the subtotal that is listed, and the rows have to add up.
  const unlisted = charges.subtotal - inCents(charges.subtotal);
  return {
    beforeShipping: withoutNoise(beforeShipping),
    total: withoutNoise(beforeShipping - unlisted + charges.delivery),
  };
}

/** What is charged. A rest that shows as 0.00 is nothing to pay, as is a total below 0. */
export const amountDue = (total: number): number => (inCents(total) > 0 ? total : 0);
