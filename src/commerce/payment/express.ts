import { hideBusy, holdBusy, showBusyFor } from '../../platform/busy';
import { toaster } from '../../platform/host';
import { raw } from '../../platform/markup';
import { expose } from '../../platform/operations';
import { sessionSecrets } from '../../platform/protectedStore';
import { askService, serviceAddress } from '../../platform/service';
import { settings } from '../../platform/settings';
import { keptText, persistent } from '../../platform/stores';
import { openPaypal } from '../../shell/host/paypal';
import { checkoutForm } from '../order/handOff';
import { awaitHost, PAYMENT_CODES, settledBy } from '../order/hostPayment';
import { amountOf, registrationCall } from '../order/order';
import { orderInHand, payOnce } from '../order/payOnce';
import { submitAs } from '../order/submitOrder';
import { commerce } from '../state';
import { type ExpressGateway, needAccount } from './gatewaySettings';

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

/**
 * The order is sent first, unpaid; the gateway itself tells the service of the payment. Both register under one word;
 * an older script does that `quiet`, without the overlay.
 */
export function payAtGateway(gateway: ExpressGateway, { quiet = false } = {}): Promise<void> {
  return payOnce(async (order, liftOverlay) => {
    if (gateway === 'payu') persistent.set('payu', 'payu');
    await needAccount(gateway);
    if (quiet) liftOverlay();
    await askService(registrationCall(order, { detail: 'paypal_express' }));
    await submitAs(gateway, PAYMENT_CODES.express).finally(holdBusy());
  });
}

/** The order has arrived: the host shows PayPal's checkout, or PayU's for the shop. */
export function PayPaypalExpress(): void {
  if (persistent.get('payu') === 'payu') return handToPayu();
  const { orderId } = awaitHost(orderInHand(), 'express');
  const app = keptText('applicationID');
  showBusyFor(1000);
  openPaypal(
    [
      ['business', keptText('paypalClientId')],
      raw(keptText('paypalFormHtml')),
      ['cancel_return', serviceAddress('/paypalmobile/cancel')],
      ['notify_url', serviceAddress(`/paypalmobile/notify/orderId/${orderId}/appId/${app}`)],
      ['return', serviceAddress('/paypalmobile/success')],
    ],
    isTestOwner() ? settings.paypalSandboxCheckout : settings.paypalCheckout,
  );
}

/** An empty entry would be part of every address. */
export const isTestOwner = (): boolean =>
  settings.paypalTestOwners.some((owner) => owner.trim() !== '' && keptText('owneremail').includes(owner));

function handToPayu(): void {
  const [order, form] = [orderInHand(), checkoutForm()];
  commerce.isFromPayUPayment = true;
  persistent.set('payu', '');
  awaitHost(order, 'express');
  try {
    toaster.openPayU(
      amountOf(order),
      order.id,
      keptText('applicationID'),
      form.value('bfname'),
      'lastName',
      order.email,
      form.value('bpNo'),
      sessionSecrets.get('payu_key') ?? '',
      sessionSecrets.get('payu_salt') ?? '',
      keptText('reseller'),
    );
  } catch {
    // The error itself may quote the credential.
    console.error('The host could not open PayU');
    commerce.isFromPayUPayment = false;
    settledBy('express', 'decline');
  }
  hideBusy();
}

expose({
  userRegistrationPaypalExpress,
  userRegistrationPayuExpress,
  PayPaypalExpress,
  foodOrderPayUExpress: handToPayu,
  hideProgressSpinnerForPayU: hideBusy,
});
