/*
 * Turns the subtotal of the cart into the rows of charges and the grand total. Drawing stores the
 * subtotal and coupon, waits for discount and tax, then asks for delivery, and only then fills the
 * rows. The tip comes last, since applying it is also what computes, stores and shows the grand
 * total. Moving the slider repeats just that last step from the stored charges, without a new
 * request. The stores and commerce.grandTotal, which holds the subtotal here, carry the figures
 * between the steps.
 */
import { text } from '../../catalogue/quorvel_language';
import { fillField, fillPart, showParts } from '../../commerce/cart/shownCart';
import { FOOD_CART } from '../../commerce/cart/slots';
import { drawTotalsOf, endDrawing, stayingDrawn } from '../../commerce/charges/drawing';
import { miscTaxRows, storedMiscTaxes } from '../../commerce/charges/miscTax';
import { rateMark, type SummaryRow, summaryRow, withCurrency } from '../../commerce/charges/summaryRows';
import { amountDue, type Charges, foodCoupon, foodTotals } from '../../commerce/charges/totals';
import { amountIn, storedAmount, twoDecimals } from '../../commerce/money';
import { commerce } from '../../commerce/state';
import { html, type Markup, on, thisText } from '../../platform/markup';
import { call, expose } from '../../platform/operations';
import { pause } from '../../platform/pause';
import { keptText, persistent } from '../../platform/stores';

declare module '../../platform/operations' {
  interface Operations {
    tipChange: typeof tipChange;
    showPaymentDetailsFood: typeof showPaymentDetailsFood;
  }
}

/**
 * In percent, the upper end of the slider. It bounds the control only; applyTip does not check it.
 */
const MOST_TIP = 20;
/** From the lines to the request for the delivery charge (ms). */
const TOTALS_DELAY = 300;

/** Asks for the charges of a subtotal and draws the amounts. */
export function drawTotals(subtotal: number, rows: () => Markup = chargeRows): Promise<unknown> {
  // Taken before the first wait, so that it speaks for this drawing and not for a later one.
  const isDrawn = stayingDrawn();
  // Despite the name this is the subtotal: storedCharges and the rows of miscellaneous taxes count
  // from it.
  commerce.grandTotal = subtotal;
  persistent.set('subtotal', twoDecimals(subtotal));
  storeCoupon(subtotal);
  return drawTotalsOf(
    async () => {
      // Both run side by side, so the delay is a least time and adds nothing to a slower reply.
      await Promise.all([call('getAllData', subtotal), pause(TOTALS_DELAY)]);
      // A subtotal of 100 with a discount of 10 and a tax of 5 asks for the delivery of 95.
      // Coupon, tip and miscellaneous taxes are not part of it.
      const taxed = subtotal - storedAmount('fooddiscount') + storedAmount('foodtax');
      // A drawing that no longer stands sends no second request.
      if (isDrawn()) await call('getDeliveryCharges', taxed);
    },
    () => {
      // The rows must be in place first, as tipChange writes into their fields. The total row
      // still holds the last stored gtotal1 at this point, and tipChange puts the new one over it.
      fillPart('.pay-mobile-cart', rows());
      showParts('#user_tab3', true);
      persistent.set('checkoutFlag', '1');
      call('tipChange', twoDecimals(persistent.get('tipAmount')));
      showPaymentDetailsFood();
      endDrawing(FOOD_CART);
    },
  );
}

/**
 * The stores keep the coupon's kind and value, so its amount is counted anew for each subtotal
 * that is drawn.
 */
function storeCoupon(subtotal: number): void {
  const kind = keptText('discountType');
  if (!kind) {
    for (const key of ['discountType', 'couponDiscount', 'couponAmount'] as const) persistent.set(key, '0');
    persistent.remove('couponAmountFood');
    return;
  }
  const amount = twoDecimals(foodCoupon(subtotal, { kind, value: persistent.get('couponDiscount') }));
  // Two keys for one amount: couponAmount enters the sum through storedCharges, couponAmountFood
  // is what the row shows.
  persistent.set('couponAmount', amount);
  persistent.set('couponAmountFood', amount);
}

/** The rows that the cart and the checkout share, as the stores hold them now. */
export const foodRows = () =>
  ({
    subtotal: { label: text.subtotal_food, amount: keptText('subtotal'), amountId: 'ecomsubtotal' },
    delivery: {
      id: 'DeliveryDivfood',
      label: 'Delivery Charge',
      note: rateMark(keptText('deliveryPricecaharge'), keptText('deliveryRate') === 'Percentage'),
      amount: keptText('fooddelivery'),
    },
    tax: { id: 'taxDivfood', label: text.tax_food, amount: keptText('foodtax') },
    discount: {
      id: 'discountDivfood',
      label: text.discount_food,
      note: rateMark(keptText('discountPricecharge'), keptText('discountRate') === 'Percentage'),
      amount: keptText('fooddiscount'),
    },
    coupon: { id: 'couponDIDfood', label: text.coupon_food, amount: keptText('couponAmountFood') },
    total: { label: text.grand_total_food, amount: keptText('gtotal1'), amountId: 'gtotal', total: true },
  }) satisfies Record<string, SummaryRow>;

function chargeRows(): Markup {
  const { subtotal, delivery, tax, discount, coupon, total } = foodRows();
  return html`${[subtotal, delivery, tax].map(summaryRow)}${miscTaxRows(commerce.grandTotal)}
${[discount, coupon].map(summaryRow)}${tipRow(text.tip_food)}${summaryRow(total)}`;
}

/**
 * Both sliders start at the stored tip, cut to a whole percent to fit the step of 1. The visible
 * one reports its movement; applyTip writes to the hidden one and to the output, which reads 0
 * until then.
 */
export function tipRow(label: string): Markup {
  const range = html`type="range" min="0" max="${MOST_TIP}" step="1" value="${Math.trunc(storedAmount('tipAmount'))}"`;
  return html`<div class="tip-row"><span>${label}</span>
<output id="tipAmount" dir="ltr">0</output>
<input id="tipslider" ${range} hidden>
<input id="tipSliderRange" ${range} dir="ltr" aria-label="${label}" ${on('input', 'tipChange', thisText)}></div>`;
}

/** Applies a tip in percent, and with it works out and stores the grand total. */
function tipChange(p: string | number): void {
  const total = applyTip(p, amountDue);
  persistent.set('Zeronewgtotal', String(total));
}

/**
 * The limit has the last word on the total before it is stored and shown, so each caller can set
 * its own bound.
 */
export function applyTip(p: string | number, limit: (total: number) => number): number {
  // drawTotals passes the tip with two decimals; a zero is brought back to the plain "0".
  const percent = p === '0.00' ? '0' : String(p);
  const sums = foodTotals(storedCharges(), amountIn(percent));
  const total = limit(sums.total);
  persistent.set('tipAmount', percent);
  persistent.set('tipCharges', String(sums.tip));
  persistent.set('gtotal1', twoDecimals(total));
  fillPart('#gtotal, #grandTotalfood', withCurrency(twoDecimals(total)));
  fillField('tipslider', percent);
  fillField('tipAmount', `${percent}%  (${withCurrency(twoDecimals(sums.tip))})`);
  return total;
}

/**
 * Has to be read after the replies are stored, as a charge still at "0" would be missing from the
 * total.
 */
const storedCharges = (): Charges => ({
  subtotal: commerce.grandTotal,
  discount: storedAmount('fooddiscount'),
  tax: storedAmount('foodtax'),
  delivery: storedAmount('fooddelivery'),
  coupon: storedAmount('couponAmount'),
  miscTaxes: storedMiscTaxes(),
});

/** Shows the rows of the charges that amount to something. */
function showPaymentDetailsFood(): void {
  const { delivery, tax, discount, coupon } = foodRows();
  // Runs after the rows are filled, since it finds them by their ids. Subtotal and total are not
  // in the list and stay visible even at zero.
  for (const row of [delivery, tax, discount, coupon]) showParts(`#${row.id}`, amountIn(row.amount) !== 0);
}

expose({ tipChange, showPaymentDetailsFood });
