/*
 * Draws the shop's cart and works out what is to be paid, from the lines, the coupon and the
 * charges the service answers. `drawCart` sets the order: subtotal and coupon first, then discount
 * and tax side by side, then shipping, which may depend on them, and last the stored totals and
 * the summary. The steps pass their results through `persistent`, and the rows are built from
 * there, so storing has to come before drawing. A `TotalsRules` object lets a variant of the shop
 * change the empty cart, the final amount and the rows without repeating that order.
 */
import { text } from '../../catalogue/quorvel_language';
import { fillPart, showParts } from '../../commerce/cart/shownCart';
import { SHOP_CART, subtotalOf } from '../../commerce/cart/slots';
import { chargesAsked, drawTotalsOf, endDrawing, stayingDrawn } from '../../commerce/charges/drawing';
import { miscTaxRows, storedMiscTaxes } from '../../commerce/charges/miscTax';
import { type SummaryRow, summaryRow, withCurrency } from '../../commerce/charges/summaryRows';
import { amountDue, type Charges, shopCoupon, shopTotals, taxedInShop } from '../../commerce/charges/totals';
import { formatCurrency, inCents, storedAmount, twoDecimals } from '../../commerce/money';
import { html, type Markup } from '../../platform/markup';
import { expose } from '../../platform/operations';
import { keptText, persistent } from '../../platform/stores';
import { drawLines, shopEmptyCart } from './cartView';
import { getecomDeliveryCharges, getecomDiscount, getecomtax } from './charges';

declare module '../../platform/operations' {
  interface Operations {
    bindecomCart: typeof bindecomCart;
    ShowPaymentDetails: typeof ShowPaymentDetails;
  }
}

/** What a variant of the shop may do differently. */
interface TotalsRules {
  empty: Markup;
  /** From the sum to what is charged. */
  charge(total: number): number;
  rows(): ShopRows;
}

/** Draws the lines, asks for their discount, tax and shipping, and stores and draws the totals. */
const bindecomCart = (): Promise<unknown> =>
  drawCart({
    empty: shopEmptyCart(),
    charge(total) {
      persistent.set('Zeronewgtotal', String(amountDue(total)));
      return amountDue(total);
    },
    rows: cartRows,
  });

export async function drawCart(rules: TotalsRules): Promise<void> {
  // Taken before anything is asked, so that a later drawing can be noticed after the wait below.
  const isDrawn = stayingDrawn();
  const lines = drawLines(rules.empty);
  const subtotal = subtotalOf(lines);
  const coupon = storeCoupon(subtotal);
  persistent.set('subtotal', twoDecimals(subtotal));
  // An empty cart ends here: no charge is asked for, and the stored totals stay as they were.
  if (lines.length === 0) return void endDrawing(SHOP_CART);
  // A function and not a value, because the stored charges change between its calls: first for the
  // total before shipping, then again with shipping included.
  const totals = () => shopTotals(storedCharges(subtotal, coupon));
  await drawTotalsOf(
    async () => {
      getecomDiscount(subtotal);
      getecomtax(subtotal);
      // Neither request above is awaited by itself. This waits for them, so `totals()` does not
      // count the "0" that each key holds until its answer comes.
      await chargesAsked();
      // Another drawing has taken over; going on would overwrite its `ecomgtotal` and ask for
      // shipping on an outdated total.
      if (!isDrawn()) return;
      // For the moment this key holds the total before shipping, from which a shipping percentage
      // is counted. `storeTotals` replaces it with the amount to pay.
      persistent.set('ecomgtotal', String(totals().beforeShipping));
      await getecomDeliveryCharges(totals().beforeShipping);
    },
    () => {
      // Stored before `rules.rows()` is called, as the rows read the stored texts.
      storeTotals(subtotal, coupon, rules.charge(totals().total));
      drawSummary(rules.rows());
      if (endDrawing(SHOP_CART)) persistent.set('ecomcheckoutFlag', '1');
    },
  );
}

/** Answers what the coupon takes off, in whole cents: the rows have to add up to the total. */
function storeCoupon(subtotal: number): number {
  const [kind, value] = [keptText('ecomdiscountType'), keptText('ecomcouponDiscount')];
  const amount = kind && value ? shopCoupon(subtotal, { kind, value }) : undefined;
  persistent.set('ecomcouponAmount', amount === undefined ? '0' : twoDecimals(amount));
  // Read back from the stored text, so the total drops by exactly what the row shows. A coupon
  // worth 2.499 would otherwise take off a fraction of a cent that no row accounts for.
  return storedAmount('ecomcouponAmount');
}

const storedCharges = (subtotal: number, coupon: number): Charges => ({
  subtotal,
  coupon,
  discount: storedAmount('ecomdiscount'),
  tax: storedAmount('ecomtax'),
  delivery: storedAmount('ecomdelivery'),
  miscTaxes: storedMiscTaxes(),
});

function storeTotals(subtotal: number, coupon: number, total: number): void {
  persistent.set('ecomtaxedAmount', String(taxedInShop(subtotal, coupon)));
  persistent.set('ecomsubtotal', twoDecimals(subtotal));
  persistent.set('ecomsubtotalAmount', twoDecimals(subtotal));
  // The rows read these copies and not the keys of the charges, which `askAmount` sets to "0"
  // whenever it asks again. The coupon page can so show the last drawn amounts while a request is
  // under way.
  persistent.set('ecomdiscountAmount', keptText('ecomdiscount'));
  persistent.set('ecomTaxAmount', twoDecimals(keptText('ecomtax')));
  persistent.set('ecomdeliveryAmount', keptText('ecomdelivery'));
  persistent.set('ecomnewgtotal', String(total));
  // Rounded as the payments round it: at half a cent the display would go the other way.
  persistent.set('ecomgtotal', formatCurrency(inCents(total), 1));
}

function drawSummary({ subtotal, tax, discount, delivery, coupon, total }: ShopRows): void {
  const rows = html`${[subtotal, tax].map(summaryRow)}${miscTaxRows(keptText('ecomtaxedAmount'))}${[discount, delivery, coupon, total].map(summaryRow)}`;
  fillPart('.pay-mobile-cart', rows);
  fillPart('#grandTotal', withCurrency(total.amount));
  showParts('#user_tab3', true);
  // Has to follow `fillPart`, since it looks for the rows by their ids in what is shown.
  ShowPaymentDetails();
}

export type ShopRows = Record<'subtotal' | 'tax' | 'discount' | 'delivery' | 'coupon' | 'total', SummaryRow>;

/** The rows of the stored totals, with the captions of the checkout. */
export const shopRows = (): ShopRows => ({
  subtotal: { label: text.subtotal_mcom, amountId: 'ecomsubtotal', amount: keptText('ecomsubtotalAmount') },
  tax: {
    id: 'taxDiv',
    label: `${text.tax_mcom} (+${keptText('taxPrice')}%)`,
    amountId: 'ecomtax',
    amount: keptText('ecomTaxAmount'),
  },
  discount: {
    id: 'discountDiv',
    label: `${text.discount_mcom} (-)`,
    amountId: 'ecomdiscount',
    amount: keptText('ecomdiscountAmount'),
  },
  delivery: {
    id: 'DeliveryDiv',
    label: `${text.dddeliverychargegg_mcom}(+)`,
    amountId: 'ecomdelivery',
    amount: keptText('ecomdeliveryAmount'),
  },
  coupon: {
    id: 'couponDID',
    label: text.coupon_mcom,
    amountId: 'ecomcoupon',
    amount: keptText('ecomcouponAmount'),
  },
  total: {
    label: text.grand_total_mcom,
    amountId: 'ecomgtotal',
    amount: keptText('ecomgtotal'),
    total: true,
  },
});

/**
 * Only captions and spacing differ from `shopRows`. The ids must stay, because
 * `ShowPaymentDetails` hides by them.
 */
export function cartRows(): ShopRows {
  const rows = shopRows();
  return {
    ...rows,
    discount: { ...rows.discount, label: `${text.discountg_mcom}(-)` },
    delivery: { ...rows.delivery, label: `${text.deliverychargeg_mcom} (+)` },
    coupon: { ...rows.coupon, label: text.coupong_mcom, tight: true },
  };
}

/** The summary of the checkout and the coupon page. */
export const storedSummary = ({ subtotal, delivery, tax, discount, coupon, total }: ShopRows): Markup =>
  html`${[subtotal, delivery, tax].map(summaryRow)}${miscTaxRows(keptText('ecomtaxedAmount'))}${[discount, coupon, total].map(summaryRow)}`;

/** Hides the rows of the shown summary that amount to nothing. */
export function ShowPaymentDetails(): void {
  // The keys are the row ids given in `shopRows`. Subtotal and total have none and stay in view
  // even at zero.
  const isNothing = {
    couponDID: storedAmount('ecomcouponAmount') === 0,
    DeliveryDiv: storedAmount('ecomdeliveryAmount') === 0,
    discountDiv: storedAmount('ecomdiscountAmount') === 0,
    taxDiv: storedAmount('ecomTaxAmount') === 0,
  };
  // Only hides. A row whose amount is no longer zero comes back when the summary is drawn again.
  for (const [id, hides] of Object.entries(isNothing)) if (hides) showParts(`#${id}`, false);
}

expose({ bindecomCart, ShowPaymentDetails });
