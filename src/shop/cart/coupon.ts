/*
 * Takes a typed coupon code to the commerce service and keeps the kind and value of an accepted
 * one for the cart's totals. Control runs from `sendCode` through `checkCoupon` to
 * `ShowEcomCoupon` and `takeCoupon`, which stores the coupon and has the cart drawn again; a
 * refusal on the way ends in `refuse`. What the coupon takes off is counted later, by `drawCart`,
 * from the stored pair and the subtotal of that moment. `drawCouponPage` offers the same entry
 * beside the totals of the last drawing.
 */
import { text } from '../../catalogue/quorvel_language';
import { cartMessage, couponRow, paymentDetails } from '../../commerce/cart/cartMarkup';
import { fillField, flashMessage, shownField } from '../../commerce/cart/shownCart';
import { checkCoupon, NOT_VALID, readCoupon } from '../../commerce/charges/coupons';
import { amountIn, storedAmount, twoDecimals } from '../../commerce/money';
import { hide } from '../../platform/elements';
import { html, tap } from '../../platform/markup';
import { call, expose } from '../../platform/operations';
import { persistent } from '../../platform/stores';
import { alertPopUp } from '../../shell/alerts';
import { showShopScreen } from '../frame/header';
import { shopCouponRow } from './cartView';
import { getecomDeliveryCharges } from './charges';
import { shopRows, storedSummary } from './totals';

declare module '../../platform/operations' {
  interface Operations {
    applyEcomCoupon: typeof applyEcomCoupon;
    ShowEcomCoupon: typeof ShowEcomCoupon;
    closeCoupon: typeof closeCoupon;
    showEcomCouponPage: typeof showEcomCouponPage;
  }
}

const applyEcomCoupon = (): Promise<unknown> => sendCode(text.please_enter_coupon_code_mcom);

export async function sendCode(whenEmpty: string): Promise<void> {
  // A field that is not shown counts as an empty one: both end in the alert, and no request is
  // sent.
  const code = shownField('couponCode')?.value ?? '';
  if (code === '') return alertPopUp('Error !', whenEmpty);
  await checkCoupon({
    service: 'ecomm-soap',
    method: 'ecommCoupon',
    code,
    refused: refuse,
    accepted: (address) => call('ShowEcomCoupon', address),
  });
}

/**
 * Leaves the typed code in its field and the stored coupon as it was, so one accepted earlier goes
 * on counting.
 */
function refuse(word: string): void {
  flashMessage('coupon-MSG');
  alertPopUp('Coupon code', word);
}

/** Takes the coupon of the document at that address in place of the stored one. */
const ShowEcomCoupon = (xml: string): Promise<boolean> =>
  takeCoupon(xml, () => alertPopUp('Coupon code', 'Coupon successfully applied'));

export const takeCoupon = (address: string, taken: () => void): Promise<boolean> =>
  readCoupon(
    address,
    (kind, value) => {
      // `storeCoupon` needs both keys: with either one empty it counts no coupon.
      persistent.set('ecomdiscountType', kind);
      persistent.set('ecomcouponDiscount', twoDecimals(value));
      fillField('couponCode', '');
      taken();
      // The drawing asks again, and only its answer is kept.
      getecomDeliveryCharges(storedAmount('ecomsubtotal'));
      return call('ecomCart_View');
    },
    () => refuse(NOT_VALID),
  );

const closeCoupon = (): void => hide('coupon-MSG');

/** A page for the coupon alone. The cart's link to it is hidden. */
const showEcomCouponPage = (): void =>
  drawCouponPage({
    notValid: text.not_a_valid_coupon_mcom,
    hint: text.enter_your_coupon_code_if_you_have_one_mcom,
  });

export function drawCouponPage({ notValid, hint }: { notValid: string; hint: string }): void {
  const rows = shopRows();
  // Set on the rows before they are drawn. `shopRows` makes new rows at each call, so this hides
  // nothing in the cart's own summary.
  for (const row of [rows.delivery, rows.tax, rows.discount, rows.coupon])
    row.hidden = amountIn(row.amount) === 0;
  const page = html`<div class="cart"><h2>${text.ccouponpageg_mcom}</h2>
${cartMessage('coupon-MSG', notValid, tap('closeCoupon'))}
${couponRow({ ...shopCouponRow(text.applygg_mcom), hint })}${paymentDetails(text.payment_details_mcom, storedSummary(rows))}</div>`;
  showShopScreen(page);
}

expose({ applyEcomCoupon, ShowEcomCoupon, closeCoupon, showEcomCouponPage });
