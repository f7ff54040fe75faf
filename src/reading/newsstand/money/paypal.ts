/** The checkout at PayPal, which tells the service of the payment itself. */
import { text } from '../../../catalogue/quorvel_language';
import { isTestOwner } from '../../../commerce/payment/express';
import { expose } from '../../../platform/operations';
import { barePrice } from '../../../platform/prices';
import { serviceAddress } from '../../../platform/service';
import { settings } from '../../../platform/settings';
import { keptText, persistent, session } from '../../../platform/stores';
import { openPaypal, planFields } from '../../../shell/host/paypal';
import { currentUser } from '../../../shell/start/userCheck';
import { tell } from '../menus';
import { getPageIdentifierNewsstand, openIndex } from '../section';
import type { Bought } from './storeResult';

declare module '../../../platform/operations' {
  interface Operations {
    paypalExpressNewsStand: typeof paypalExpressNewsStand;
  }
}

declare module '../../../platform/stores' {
  interface SessionKeys {
    /** Of the checkout under way: once, monthly or yearly. */
    subscriptionPeriod: 'O' | 'M' | 'Y';
  }
  interface PersistentKeys {
    /** The order id of the last checkout. */
    unicDeviceIdWithTime: string;
    /** What the last checkout is for, as JSON (`Bought`): its answer names nothing, and may come after a restart. */
    newsstandCheckout: string;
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
  const kind = session.get('subType') || 'edition';
  const term = PERIODS[kind];
  const orderId = `${persistent.get('deviceUUID')}${new Date().getSeconds()}`.replaceAll('.', '');
  const order = `appId/${keptText('applicationID')}/orderId/${orderId}/subscriptionPeriod/${term}`;
  const pageId = getPageIdentifierNewsstand(openIndex());
  void openPaypal(
    [
      ...planFields({ business, paymentFor: 'Payment for ', price, currency, term }),
      ['cancel_return', serviceAddress('/paypalmobile/newsstand-cancel')],
      ['notify_url', serviceAddress(`/paypalmobile/iap-purchase-notify/${order}/pageId/${pageId}`)],
      ['return', serviceAddress('/paypalmobile/newsstand-success')],
    ],
    {
      address: isTestOwner() ? settings.paypalSandboxCheckout : settings.paypalCheckout,
      writeDown() {
        session.set('subscriptionPeriod', term);
        persistent.set('unicDeviceIdWithTime', orderId);
        const editionId = session.get('productEditionId') ?? '';
        const bought: Bought = { user: currentUser(), index: openIndex(), editionId, kind };
        persistent.set('newsstandCheckout', JSON.stringify(bought));
      },
    },
  );
}

/** The owner's price, such as "4.50" or "1,200"; null for a text that is none. */
export function priceIn(written: string): number | null {
  const price = barePrice(written);
  return /^(\d+\.?\d*|\.\d+)$/.test(price) ? Number(price) : null;
}

expose({ paypalExpressNewsStand });
