import { call, expose } from '../../platform/operations';
import { keptText, persistent } from '../../platform/stores';
import { checkNetworkConnection } from '../../shell/alerts';
import { hiddenFields, type PaypalField } from '../../shell/host/paypal';
import { billShipText } from '../addresses/address';
import { typedAddress } from '../addresses/addressForm';
import { type ShownForm, shipsElsewhere, shownForm } from '../addresses/shownForm';
import { cartLines, restoreCurrency } from '../cart/slots';
import { type Buyer, orderLines, paymentBillingAddress, paymentItems, paypalFields } from './handOffRecords';
import { payable } from './orderRecords';
import { cartMark, type Till } from './tills';

declare module '../../platform/operations' {
  interface Operations {
    payAfterValidate: typeof payAfterValidate;
  }
}
declare module '../../platform/stores' {
  interface PersistentKeys {
    /** The lines and the total that the hand-off was written from. */
    handedOverCart: string;
    /** "true" where the customer fetches the order of the last hand-off. */
    handedOverPickUp: string;
    /** The comment of the last hand-off. A checkout writes `instructionsText` before its checks, also where they refuse it. */
    handedOverComment: string;
  }
}

/** The step from a checkout that has passed its checks to the payment screen. */
function payAfterValidate(value: string | null): void {
  if (checkNetworkConnection()) call(value === 'food' ? 'addOrder' : 'addecomOrder');
}

/** What differs between the hand-offs of food ordering and of the shop. */
export interface HandOffRules {
  till: Till;
  /** Whether a line without options carries its price. */
  pricesPlainLines: boolean;
  /** What PayPal shows as bought, before the app's id. */
  item(appName: string): string;
  /** For a variant whose PayPal form has further fields. */
  paypalForm?(fields: PaypalField[]): PaypalField[];
}

/** Leaves the cart in the store as an order, from where every way of paying reads it. Nothing is sent. */
export function writeHandOff(rules: HandOffRules, buyer: Buyer): void {
  const { keys, cart } = rules.till;
  // A dish or product that has sold out stays in the cart as a line of 0 pieces, and isn't ordered.
  const lines = cartLines(cart).filter((line) => line.quantity > 0);
  const fields = paypalFields(buyer, {
    item: `${rules.item(keptText('AppName'))}(${keptText('applicationID')})`,
    amount: payable(keptText(keys.total)),
    currency: restoreCurrency(cart),
  });
  const form = hiddenFields(rules.paypalForm?.(fields) ?? fields).toString();
  persistent.set('OrderEmailId', buyer.email);
  persistent.set('LastNamePayment', buyer.billing.name);
  persistent.set('billingAddressPayment', paymentBillingAddress(buyer));
  persistent.set('OrderPayment', paymentItems(lines));
  persistent.set('paypalFormHtml', form.replaceAll('™', '&trade;'));
  persistent.set(keys.lines, orderLines(lines, rules.pricesPlainLines));
  persistent.set(keys.billing, billShipText('Billing', buyer.billing, buyer.deliveryFrom));
  persistent.set(keys.shipping, billShipText('Shipping', buyer.shipping));
  persistent.set('handedOverCart', totalledCart(rules.till));
  persistent.set('handedOverPickUp', String(buyer.isPickUp ?? false));
  const comment = persistent.get('instructionsText');
  if (comment === null) persistent.remove('handedOverComment');
  else persistent.set('handedOverComment', comment);
}

/**
 * The payment screen stays in its holder, and the header's back button can bring it up again after the cart was changed
 * or cleared. It would then order the old lines at the new total.
 */
export function isHandOffOutdated(till: Till): boolean {
  const handedOver = keptText('handedOverCart') || totalledCart(till);
  return ['', '[]'].includes(keptText('OrderPayment')) || !isStillTotalled(till, handedOver);
}

export const totalledCart = (till: Till): string => `${cartMark(till)} ${payable(keptText(till.keys.total))}`;

/**
 * Whether the cart still has the lines and the total of `then`. It must also be the cart drawn last, whose extra taxes
 * are the stored ones.
 */
export const isStillTotalled = (till: Till, then: string): boolean =>
  then === totalledCart(till) && (persistent.get('miscTaxCart') ?? till.cart.count) === till.cart.count;

export const CHECKOUT_HOLDER = 5;

/** The checkout's fields, also while another page is shown: the account pages have fields of the same ids. */
export const checkoutForm = (): ShownForm =>
  shownForm(document.getElementById(`contentHolder${CHECKOUT_HOLDER}`));

export const buyerIn = (form: ShownForm): Buyer => ({
  email: form.value('bemail'),
  billing: typedAddress('Billing', form),
  shipping: typedAddress(shipsElsewhere(form) ? 'Shipping' : 'Billing', form),
});

expose({ payAfterValidate });
