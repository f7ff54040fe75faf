import { hostRequest } from '../../platform/host';
import { html, Markup } from '../../platform/markup';
import { settings } from '../../platform/settings';

declare module '../../platform/host' {
  interface HostRequests {
    /** Show the checkout page that follows, percent-encoded, and report how the payment ended. */
    'foodpaypal:': true;
  }
}

export type PaypalField = readonly [name: string, value: string];

/**
 * Hands a PayPal checkout to the host: a page that posts these fields to PayPal as soon as it has loaded. The app's
 * own page stays, and the host tells it the outcome by the callback of the module that asked.
 */
export function openPaypal(
  fields: readonly (PaypalField | Markup)[],
  checkout = settings.paypalCheckout,
): void {
  // The button is pressed, because its name hides the form's own submit().
  const script = html`<script>function ClickButtonPaypal(){document.getElementById("submit").click()}</script>`;
  const button = html`<input type="image" name="submit" id="submit" alt="PayPal - The safer, easier way to pay online!">`;
  const form = html`<form method="post" action="${checkout}">${hiddenFields(fields)}${button}</form>`;
  const page = html`<!doctype html><html><head><meta charset="utf-8"><title>PayPal</title>${script}</head><body onload="ClickButtonPaypal()">${form}</body></html>`;
  hostRequest('foodpaypal:', encodeURI(page.toString()));
}

/** Fields that are markup already stay as they are. */
export const hiddenFields = (fields: readonly (PaypalField | Markup)[]): Markup =>
  html`${fields.map((field) =>
    field instanceof Markup ? field : html`<input type="hidden" name="${field[0]}" value="${field[1]}">`,
  )}`;
