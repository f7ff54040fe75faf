/*
 * Builds the markup of the delivery checkout: address, e-mail, instructions, time, store list and
 * the summary of charges, ending in a button that runs PayNow. The parts a variant may change come
 * in as a DeliveryLook, and without one the default look is made from the current texts, user and
 * cart totals. The field ids matter beyond this markup, since the delivery checks read the store
 * and the time by them.
 */
import { text } from '../../catalogue/quorvel_language';
import type { Address } from '../../commerce/addresses/address';
import { addressFields } from '../../commerce/addresses/addressForm';
import { paymentDetails } from '../../commerce/cart/cartMarkup';
import { miscTaxRows } from '../../commerce/charges/miscTax';
import { type SummaryRow, summaryRow, withCurrency } from '../../commerce/charges/summaryRows';
import { checkoutScreen, emailField, instructionsField } from '../../commerce/checkout/checkoutForm';
import { amountIn, storedAmount, twoDecimals } from '../../commerce/money';
import { tills } from '../../commerce/order/tills';
import { html, type Markup, tap } from '../../platform/markup';
import { keptText } from '../../platform/stores';
import { currentUser } from '../../shell/start/userCheck';
import { amountLine, subheading } from '../../ui';
import { foodRows } from '../cart/totals';
import { isTimeRequired, storeChoice, timeBlock, wayTabs } from './formParts';

/** What a variant of the form may have of its own. */
interface DeliveryLook {
  hints?: Partial<Address>;
  email: Markup;
  storeTimeLink: string;
  summary: Markup;
  pay: string;
}

/**
 * The default look is worked out on each call that passes none, so the summary follows the cart; a
 * variant with its own look skips that work.
 */
export function deliveryForm(withTabs: boolean, look: DeliveryLook = deliveryLook()): Markup {
  const fields = { labels: addressLabels(), hints: look.hints, classEnding: 'food' };
  // Built in any case, but placed in the form only when a time is required. The picker copies its
  // value into pickUpTime, the field that the delivery checks read.
  const time = timeBlock({
    label: 'Preferred Delivery Time:-',
    field: { id: 'pickUpTime', type: 'text' },
    pickerId: 'pickUpTimeviewstore',
    link: look.storeTimeLink,
  });
  // Food goes to the billing address. The shipping block is never shown, but the address book and the order read it.
  const form = html`${withTabs && wayTabs('delivery')}${subheading(text.default_billing_address_food)}
${addressFields('Billing', { ...fields, afterPhone: look.email })}
<input type="checkbox" id="show_billing_address" hidden>
<div id="billing_address" hidden>${subheading('Shipping Address')}${addressFields('Shipping', fields)}</div>
${instructionsField(text.instructions_foodorder)}${isTimeRequired() && time}${storeChoice()}
${paymentDetails(text.payment_details_food, look.summary)}`;
  return checkoutScreen(tills.food, form, { label: look.pay, tap: tap('PayNow') });
}

const deliveryLook = (): DeliveryLook => ({
  email: emailField(text.email_id_food, currentUser() ? text.enter_email_id_food : text.email_id_food),
  storeTimeLink: text.view_storetime_food,
  summary: summary(),
  pay: text.pay_now_food,
});

/**
 * A function, not a constant, so that the labels are read from the language texts at each drawing.
 */
const addressLabels = (): Address => ({
  name: text.name_food,
  phone: text.telephone_food,
  address: text.address_food,
  city: text.city_food,
  state: text.state_province_food,
  zip: text.zip_postal_code_food,
  country: text.country_food,
});

function summary(): Markup {
  const { subtotal, delivery, tax, discount, coupon, total } = foodRows();
  // Both must hold: the cart gives a coupon amount, and the stored discount isn't zero.
  const hasCoupon = coupon.amount !== '' && storedAmount('couponDiscount') !== 0;
  // A tipAmount of 10 reads as "10% ( … )" with the charge in the brackets. The fixed direction
  // keeps that order in right-to-left languages.
  const tip = html`<span dir="ltr">${keptText('tipAmount')}% ( ${withCurrency(twoDecimals(keptText('tipCharges')))} )</span>`;
  // Subtotal and total are passed on as they are, zero or not. Delivery, tax and discount are
  // marked hidden at zero, while the tip and the coupon are left out of the markup altogether.
  return html`${summaryRow(subtotal)}${unlessZero({ ...delivery, label: text.Delivery_Charge })}${unlessZero(tax)}
${miscTaxRows(subtotal.amount)}${unlessZero({ ...discount, label: 'Discount' })}
${storedAmount('tipAmount') !== 0 && amountLine(text.tip_food, tip)}${hasCoupon && summaryRow(coupon)}${summaryRow(total)}`;
}

export const unlessZero = (row: SummaryRow): Markup =>
  summaryRow({ ...row, hidden: amountIn(row.amount) === 0 });
