import { hostRequest } from '../../platform/host';
import { html } from '../../platform/markup';
import { settings } from '../../platform/settings';

declare module '../../platform/host' {
  interface HostRequests {
    /** Show the checkout page that follows, percent-encoded, and report how the payment ended. */
    'foodpaypal:': true;
  }
}

/**
 * Hands a PayPal checkout to the host: a page that posts these fields to PayPal as soon as it has loaded. The app's
 * own page stays, and the host tells it the outcome by the callback of the module that asked.
 */
export function openPaypal(fields: readonly (readonly [name: string, value: string])[]): void {
  const inputs = fields.map(([name, value]) => html`<input type="hidden" name="${name}" value="${value}">`);
  // The button is pressed, because its name hides the form's own submit().
  const page = html`<!doctype html><html><head><meta charset="utf-8"><title>PayPal</title></head><body onload="document.forms[0].elements.submit.click()"><form method="post" action="${settings.paypalCheckout}">${inputs}<input type="image" name="submit" alt="PayPal - The safer, easier way to pay online!"></form></body></html>`;
  hostRequest('foodpaypal:', encodeURI(page.toString()));
}
