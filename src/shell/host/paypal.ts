import { hostRequest } from '../../platform/host';
import { html, Markup } from '../../platform/markup';
import { settings } from '../../platform/settings';
import { keptText } from '../../platform/stores';
import { payByHost } from './hostAnswers';

declare module '../../platform/host' {
  interface HostRequests {
    /** Show the checkout page that follows, percent-encoded, and report how the payment ended. */
    'foodpaypal:': true;
  }
}

export type PaypalField = readonly [name: string, value: string];

interface Checkout {
  /** Where the fields are posted: PayPal, or its sandbox. */
  address?: string;
  /** Keeps what is being paid, which the host's answer doesn't name. Runs only when the host gets the checkout. */
  writeDown?(): void;
}

/**
 * Hands a PayPal checkout to the host: a page that posts these fields to PayPal as soon as it has loaded. The app's
 * own page stays, and the host tells it the outcome by the callback of the module that asked. Answers once the user may
 * pay again.
 */
export function openPaypal(
  fields: readonly (PaypalField | Markup)[],
  { address = settings.paypalCheckout, writeDown }: Checkout = {},
): Promise<boolean> {
  // The button is pressed, because its name hides the form's own submit().
  const script = html`<script>function ClickButtonPaypal(){document.getElementById("submit").click()}</script>`;
  const button = html`<input type="image" name="submit" id="submit" alt="PayPal - The safer, easier way to pay online!">`;
  const form = html`<form method="post" action="${address}">${hiddenFields(fields)}${button}</form>`;
  const page = html`<!doctype html><html><head><meta charset="utf-8"><title>PayPal</title>${script}</head><body onload="ClickButtonPaypal()">${form}</body></html>`;
  return payByHost(() => {
    writeDown?.();
    hostRequest('foodpaypal:', encodeURI(page.toString()));
  });
}

/** Fields that are markup already stay as they are. */
export const hiddenFields = (fields: readonly (PaypalField | Markup)[]): Markup =>
  html`${fields.map((field) =>
    field instanceof Markup ? field : html`<input type="hidden" name="${field[0]}" value="${field[1]}">`,
  )}`;

interface Plan {
  business: string;
  /** The words before the app's name. */
  paymentFor: string;
  price: number;
  currency: string;
  /** Once, or in each month or year without an end. */
  term: 'O' | 'M' | 'Y';
}

/** The fields for something that is not shipped, such as a membership or an edition; the three addresses follow them. */
export function planFields({ business, paymentFor, price, currency, term }: Plan): PaypalField[] {
  const [isOnce, amount] = [term === 'O', price.toFixed(2)];
  const once: PaypalField[] = [['bn', settings.paypalPartnerCode]];
  const recurring = Object.entries({ a3: amount, p3: '1', t3: term, src: '1', sra: '1' });
  return [
    ['business', business],
    ['cmd', isOnce ? '_xclick' : '_xclick-subscriptions'],
    ...ADDRESS.map((name) => [name, ''] as const),
    ['night_phone_b', '{MOB2}'],
    ['night_phone_c', '{MOB3}'],
    ['email', keptText('fooduserid')],
    ['item_name', `${paymentFor}${keptText('AppName')}(${keptText('applicationID')})`],
    ['amount', isOnce ? amount : ''],
    ['quantity', '1'],
    ...(isOnce ? once : []),
    ['currency_code', currency],
    ...(isOnce ? [] : recurring),
    ['custom', '1'],
  ];
}

const ADDRESS = ['first_name', 'last_name', 'address1', 'city', 'state', 'zip', 'country', 'night_phone_a'];
