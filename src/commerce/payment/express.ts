/*
 * Pays an order through PayPal or PayU, whose checkout the host runs. The first step fetches the
 * owner's account, registers the payment and submits the order. The second, `PayPaypalExpress`,
 * takes the order in hand and opens the checkout. Between the two, the stored `payu` word carries
 * the choice of gateway, and `commerce.isFromPayUPayment` then tells the handler of the host's
 * answer which gateway it came from.
 */
import { hideBusy, holdBusy } from '../../platform/busy';
import { toaster } from '../../platform/host';
import { jsonIn, textAt } from '../../platform/json';
import { raw } from '../../platform/markup';
import { expose } from '../../platform/operations';
import { askService, serviceAddress } from '../../platform/service';
import { settings } from '../../platform/settings';
import { keptText, persistent } from '../../platform/stores';
import { openPaypal } from '../../shell/host/paypal';
import { awaitHost, PAYMENT_CODES, settledBy } from '../order/hostPayment';
import { amountOf, registrationCall } from '../order/order';
import { orderInHand, payOnce } from '../order/payOnce';
import { submitAs } from '../order/submitOrder';
import { commerce } from '../state';
import { type ExpressGateway, knownAccount, needAccount } from './gatewaySettings';

declare module '../../platform/operations' {
  interface Operations {
    userRegistrationPaypalExpress: typeof userRegistrationPaypalExpress;
    userRegistrationPayuExpress: typeof userRegistrationPayuExpress;
    PayPaypalExpress: typeof PayPaypalExpress;
    foodOrderPayUExpress: typeof handToPayu;
    hideProgressSpinnerForPayU: typeof hideBusy;
  }
}
declare module '../../platform/host' {
  interface HostMethods {
    /** Runs PayU's checkout, and answers by `paypalExpressReturn`. */
    openPayU(
      amount: string,
      orderId: string,
      appId: string,
      firstName: string,
      lastName: string,
      email: string,
      phone: string,
      key: string,
      salt: string,
      serviceHost: string,
    ): void;
  }
}

const userRegistrationPaypalExpress = (): Promise<void> => payAtGateway('paypal');
const userRegistrationPayuExpress = (): Promise<void> => payAtGateway('payu');

/** The order is sent first, unpaid; the gateway itself tells the service of the payment. Both register under one word. */
function payAtGateway(gateway: ExpressGateway): Promise<void> {
  return payOnce(async (order) => {
    // Written before the first wait, because `PayPaypalExpress` learns only from this entry that
    // the order goes to PayU.
    if (gateway === 'payu') persistent.set('payu', 'payu');
    // Must come before the registration: without an account this throws, and nothing has been
    // registered or submitted yet.
    order.account = await needAccount(gateway);
    await askService(registrationCall(order, { detail: 'paypal_express' }));
    // `holdBusy()` runs here, as soon as `submitAs` has returned its promise; what it returns is
    // called once that promise settles, whether the order succeeded or failed.
    await submitAs(gateway, PAYMENT_CODES.express).finally(holdBusy());
  });
}

/** The order has arrived: the host shows PayPal's checkout, or PayU's for the shop. */
export function PayPaypalExpress(business?: string): void {
  if (persistent.get('payu') === 'payu') return handToPayu();
  const order = orderInHand();
  // The order is noted as awaiting the host before the checkout opens, and the id that comes back
  // goes into the notify address.
  const { orderId } = awaitHost(order, 'express');
  const app = keptText('applicationID');
  // An account passed as `business` wins, then the one fetched for this order, then the stored
  // one. With order id 17 and app id a1 the notify path ends in `/orderId/17/appId/a1`, which is
  // how the gateway's message names the order.
  void openPaypal(
    [
      ['business', business ?? (order.account ?? knownAccount('paypal')).id],
      raw(order.paypalForm),
      ['cancel_return', serviceAddress('/paypalmobile/cancel')],
      ['notify_url', serviceAddress(`/paypalmobile/notify/orderId/${orderId}/appId/${app}`)],
      ['return', serviceAddress('/paypalmobile/success')],
    ],
    { address: isTestOwner() ? settings.paypalSandboxCheckout : settings.paypalCheckout },
  );
}

/** An empty entry would be part of every address. */
export const isTestOwner = (): boolean =>
  settings.paypalTestOwners.some((owner) => owner.trim() !== '' && keptText('owneremail').includes(owner));

function handToPayu(): void {
  const order = orderInHand();
  // The general account record under PayU's terms: `id` holds the key and `secret` the salt, as
  // `ACCOUNTS.payu` fills them.
  const { id: key, secret: salt } = order.account ?? knownAccount('payu');
  const payer = jsonIn(order.payer);
  // Set before the host is called, since `paypalExpressReturn` reads it when the answer arrives.
  commerce.isFromPayUPayment = true;
  // The choice is used up here; left in place, it would send the next PayPal order to PayU as
  // well.
  persistent.set('payu', '');
  // Has to precede `openPayU`, so that an answer finds a payment waiting for it.
  awaitHost(order, 'express');
  try {
    toaster.openPayU(
      amountOf(order),
      order.id,
      keptText('applicationID'),
      textAt(payer, 'name'),
      'lastName',
      order.email,
      textAt(payer, 'phone'),
      key,
      salt,
      keptText('reseller'),
    );
  } catch {
    // The error itself may quote the credential.
    console.error('The host could not open PayU');
    // The call threw, so the two notes made above are taken back: the flag is lowered and the
    // waiting payment is settled as declined.
    commerce.isFromPayUPayment = false;
    settledBy('express', 'decline');
  }
  // Reached after a failure too, so the busy sign does not stay over the screen.
  hideBusy();
}

expose({
  userRegistrationPaypalExpress,
  userRegistrationPayuExpress,
  PayPaypalExpress,
  foodOrderPayUExpress: handToPayu,
  hideProgressSpinnerForPayU: hideBusy,
});
