/** The checkout at PayPal, which tells the service of the payment itself. */
import { text } from '../../../catalogue/quorvel_language';
import { isTestOwner } from '../../../commerce/payment/express';
import { expose } from '../../../platform/operations';
import { barePrice } from '../../../platform/prices';
import { serviceAddress } from '../../../platform/service';
import { settings } from '../../../platform/settings';
import { keptText, persistent, session } from '../../../platform/stores';
import { openPaypal, planFields } from '../../../shell/host/paypal';
import { tell } from '../menus';
import { getPageIdentifierNewsstand, openIndex } from '../section';

declare module '../../../platform/operations' {
  interface Operations {
    paypalExpressNewsStand: typeof paypalExpressNewsStand;
  }
}

declare module '../../../platform/stores' {
  interface SessionKeys {
    /** Of the checkout under way: once, monthly or yearly. */
    subscriptionPeriod: 'O' | 'M' | 'Y';
    /** The `indexval` of its newsstand, which the user may have left when PayPal answers. */
    paypalStandIndex: string;
  }
  interface PersistentKeys {
    /** The order id of the last checkout. */
    unicDeviceIdWithTime: string;
  }
}

const PERIODS = { edition: 'O', album: 'O', monthly: 'M', yearly: 'Y' } as const;

export function paypalExpressNewsStand(
  _i: string,
  _index: string,
  paymentAmt: string,
  currency: string,
): void {
  const [business, price] = [session.get('paypalClientId'), priceIn(paymentAmt)];
  if (!business) return tell(text.ppleaseprovidepaypalemailid_code);
  if (price === null) return tell(text.ppleaseprovidepaymentmount_code);
  const term = PERIODS[session.get('subType') || 'edition'];
  const orderId = `${persistent.get('deviceUUID')}${new Date().getSeconds()}`.replaceAll('.', '');
  session.set('subscriptionPeriod', term);
  session.set('paypalStandIndex', openIndex());
  persistent.set('unicDeviceIdWithTime', orderId);
  const order = `appId/${keptText('applicationID')}/orderId/${orderId}/subscriptionPeriod/${term}`;
  const pageId = getPageIdentifierNewsstand(openIndex());
  void openPaypal(
    [
      ...planFields({ business, paymentFor: 'Payment for ', price, currency, term }),
      ['cancel_return', serviceAddress('/paypalmobile/newsstand-cancel')],
      ['notify_url', serviceAddress(`/paypalmobile/iap-purchase-notify/${order}/pageId/${pageId}`)],
      ['return', serviceAddress('/paypalmobile/newsstand-success')],
    ],
    isTestOwner() ? settings.paypalSandboxCheckout : settings.paypalCheckout,
  );
}

/** The owner's price, such as "4.50" or "1,200"; null for a text that is none. */
export function priceIn(written: string): number | null {
  const price = barePrice(written);
  return /^(\d+\.?\d*|\.\d+)$/.test(price) ? Number(price) : null;
}

expose({ paypalExpressNewsStand });
