/** The stand-in phone's PayU and Stripe: they show what is asked for, and the user lets it pass or fail. */
import { openDialog } from '../../../../src/platform/dialogs';
import { html } from '../../../../src/platform/markup';
import { call } from '../../../../src/platform/operations';
import { serviceAddress } from '../../../../src/platform/service';
import type { StandInHost } from '../../../host';
import type { PaypalReturns } from '../../../host/payment';
import { followAppRequest } from '../../../host/phoneApps';

/**
 * Adds the phone's own methods to the host. Their parameters go by position, so unused ones still
 * have to hold their place.
 */
export function install(host: StandInHost): void {
  host.methods.makeCall = (number: string) => followAppRequest(`showtel:${number}`);

  host.methods.openPayU = (amount: string, orderId: string, _app: string, name: string) =>
    askGateway('PayU', amount, `Order ${orderId} of ${name}`, async (result) => {
      // The service is told before the app, and awaited, so the payment is reported by the time
      // the app asks about the order. A failed request is swallowed, because otherwise the spinner
      // would stay and the app would get no result.
      if (result === 'Success') await fetch(serviceAddress(`/payu/notify/${orderId}`)).catch(() => null);
      call('hideProgressSpinnerForPayU');
      call('paypalExpressReturn', result);
    });

  // The rest starts at the second argument, so rest[4] and rest[8] are the sixth and the tenth.
  // Only the last four digits of the card are shown. The payment's id is made from the current
  // time and stays empty when declined.
  host.methods.saveCreditCardStripe = (number: string, ...rest: string[]) =>
    askGateway('Stripe', `${rest[4]} ${rest[8]}`, `Card ending in ${number.slice(-4)}`, (result) =>
      call('successFormStripe', result, result === 'Success' ? `ch${Date.now()}` : ''),
    );
}

/**
 * Turns the yes or no into the same two words that the PayU dialog reports.
 */
export const paypalReturns: PaypalReturns = {
  success: (isPaid) => call('paypalExpressReturn', isPaid ? 'Success' : 'decline'),
};

/**
 * The content is set left to right, so amounts and order numbers keep their order in the Arabic
 * app too.
 */
function askGateway(name: string, amount: string, detail: string, answer: (result: string) => void): void {
  const content = html`<div dir="ltr"><h2>${name}</h2><p>${detail}</p><p><b>${amount}</b></p></div>`;
  // Buttons count from 1, so 2 is "Pay"; any other answer is a decline.
  openDialog(content, ['Decline', 'Pay'], (button) => answer(button === 2 ? 'Success' : 'decline'));
}
