/*
 * Runs the older food checkout: it finds out which ways of ordering are on offer, draws the
 * delivery or pick-up form and lists the charges beside it. `checkoutView` is the way in,
 * `offerWays` takes the labels that `openCheckout` delivers, and `form` builds the delivery form
 * with its summary. Sums, stores and time checks come from shared modules, given older rules and
 * wording as arguments.
 */
import { text } from '../../catalogue/quorvel_language';
import { requiredField } from '../../commerce/addresses/addressForm';
import { miscTaxRows } from '../../commerce/charges/miscTax';
import { summaryRow } from '../../commerce/charges/summaryRows';
import { storedAmount } from '../../commerce/money';
import { foodRows } from '../../food/cart/totals';
import {
  chooseForm,
  checkoutView as currentCheckoutView,
  openCheckout,
  showForm,
  waysIn,
} from '../../food/checkout/checkoutView';
import { deliveryForm, unlessZero } from '../../food/checkout/deliveryForm';
import { confirmPickUp } from '../../food/checkout/pickUp';
import { pickUpForm } from '../../food/checkout/pickUpForm';
import { listStores } from '../../food/checkout/stores';
import { checkPickUpTime } from '../../food/checkout/timeChecks';
import { html, type Markup } from '../../platform/markup';
import { keptText, persistent } from '../../platform/stores';
import { amountLine } from '../../ui';
import { promptingHints } from './accountPage';
import './deliveryChecks';
import { expose } from './expose';
import { OLDER_METHODS } from './methods';
import { TIME_RULES } from './storeTime';

declare module '../../platform/stores' {
  interface PersistentKeys {
    /** "true" once a checkout has found that the restaurant doesn't deliver. */
    onlyPickUp: string;
  }
}

/**
 * The value picks the step: "2" confirms a pick-up, none or an empty one shows the current view,
 * and any other, such as "1", opens the checkout anew.
 */
function checkoutView(value?: string): Promise<unknown> | undefined {
  if (value === '2') return confirmPickUp((form) => checkPickUpTime(form, TIME_RULES, true));
  if (!value) return currentCheckoutView();
  return openCheckout(offerWays);
}

function offerWays(labels: string): void {
  const ways = waysIn(labels, OLDER_METHODS);
  // Set only when pick-up is the sole one of the two. Nothing here takes the mark back if a later
  // checkout offers delivery.
  if (ways.pickUp && !ways.delivery) persistent.set('onlyPickUp', 'true');
  // The form is passed as a function, so it is built only once it is known whether tabs are
  // needed.
  chooseForm(ways, form);
}

/**
 * Hints and sums are read at each call, so the form shows the amounts stored at that moment.
 */
function form(withTabs: boolean): Markup {
  const hints = promptingHints();
  const email = { id: 'bemail', label: text.email_id_food, hint: hints.email, autocomplete: 'email' };
  return deliveryForm(withTabs, {
    hints,
    email: requiredField({ ...email, type: 'email' }),
    storeTimeLink: STORE_TIME,
    summary: summary(),
    pay: 'Pay Now',
  });
}

function summary(): Markup {
  const { subtotal, delivery, tax, discount, coupon, total } = foodRows();
  // Both are needed: a coupon row with an amount, and a stored discount other than 0. A coupon
  // worth nothing gets no row.
  const hasCoupon = coupon.amount !== '' && storedAmount('couponDiscount') !== 0;
  // Charges of 0 drop out, but the tip always has its line, with "0%" when none is stored. Extra
  // taxes are worked out from the subtotal.
  return html`${[
    summaryRow({ ...subtotal, amountId: 'subtotal' }),
    unlessZero({ ...delivery, amountId: 'delivery', note: '', label: text.Delivery_Charge }),
    unlessZero({ ...tax, amountId: 'tax' }),
    miscTaxRows(subtotal.amount),
    amountLine('Tip', `${keptText('tipAmount') || 0}%`, { amountId: 'tipAmount' }),
    unlessZero({ ...discount, amountId: 'discount', note: '', label: 'Discount' }),
    hasCoupon && summaryRow({ ...coupon, amountId: 'coupon' }),
    summaryRow(total),
  ]}`;
}

/**
 * May stand below its uses, since these lie in functions that run only after the module has
 * loaded.
 */
const STORE_TIME = 'View store time';

expose({
  checkoutView,
  // Only the kind "0" passes true to the pick-up form; every other kind passes false.
  deliveryType: (kind) =>
    showForm(() => pickUpForm(kind === '0', { asksForTime: true, link: STORE_TIME, confirm: 'Confirm' })),
  // The first store is chosen.
  getStoreAdd: () => listStores((stores) => stores),
});
