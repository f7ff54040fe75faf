/** The start of every purchase, in the phone's store or at PayPal. */
import { text } from '../../../catalogue/quorvel_language';
import { HOST_WAIT } from '../../../commerce/order/hostPayment';
import { hideBusyAfter, showBusy } from '../../../platform/busy';
import { toaster } from '../../../platform/host';
import { expose } from '../../../platform/operations';
import { keptRecord, persistent, session } from '../../../platform/stores';
import { alertPopUp, checkNetworkConnection } from '../../../shell/alerts';
import { currentUser } from '../../../shell/start/userCheck';
import { hasBuyer, type Wish } from '../account/notSignedIn';
import { isBought, subscriptionRuns } from '../marks';
import { getPageIdentifierNewsstand, openIndex, stand } from '../section';
import { closePopup } from './choices';
import { paypalExpressNewsStand } from './paypal';

declare module '../../../platform/operations' {
  interface Operations {
    buyOneEdition: typeof buyOneEdition;
    purchasePreview: typeof purchasePreview;
    purchaseSubscription: typeof purchaseSubscription;
  }
}

declare module '../../../platform/host' {
  interface HostMethods {
    /** Starts a purchase in the phone's store; `inappSuccess` tells how it ended. */
    hitInAppPurchase(product: string, publicKey: string, kind: 'managed' | 'subscription'): void;
  }
}

declare module '../../../platform/stores' {
  interface SessionKeys {
    /** The edition from which the purchase under way was started, and what was chosen in the pop-up. */
    productEditionId: string;
    subType: Kind;
  }
  interface PersistentKeys {
    /** "true" while the album is being bought. */
    PurchaseAlbum: string;
    /** The `StorePurchase` that the store has not answered yet. */
    newsstandPurchase: string;
  }
}

export type Kind = 'edition' | 'album' | 'monthly' | 'yearly';

export const isPlan = (kind: string | null): boolean => kind === 'monthly' || kind === 'yearly';

/** All that the store's answer needs. It is kept, because that may come after a restart or a change of user. */
export interface StorePurchase {
  user: string;
  index: string;
  editionId: string;
  kind: Kind;
  totalPrice: string;
  currency: string;
  /** When it was handed to the host. */
  since?: number;
  /** The store has said so, and the edition is not marked yet. */
  isPaid?: boolean;
}

/** An edition's own button. What a purchase that was broken off has left behind must not turn it into a plan or an album. */
function buyOneEdition(...wish: Wish): void {
  closePopup();
  session.remove('subType');
  persistent.set('PurchaseAlbum', 'false');
  purchasePreview(...wish);
}

/** An option of the pop-up. */
function purchaseSubscription(
  ...[i, index, paymentAmt, editionId, type, subtype, currency]: [
    ...Wish,
    type: string,
    subtype: Kind,
    currency: string,
  ]
): void {
  closePopup();
  // The catalogue that offers a plan stays for a while after it was paid.
  if (isPlan(subtype) && subscriptionRuns(getPageIdentifierNewsstand(openIndex()))) return tellOwned();
  session.set('productEditionId', editionId);
  session.set('subType', subtype);
  persistent.set('PurchaseAlbum', String(subtype === 'album'));
  if (stand.paymentTypeGlobal !== 'inApp') purchasePreview(i, index, paymentAmt, editionId, currency);
  else if (checkNetworkConnection()) askStore(type, 'subscription', paymentAmt, currency);
}

function purchasePreview(...[i, index, paymentAmt, editionId, currency]: [...Wish, currency?: string]): void {
  if (!hasBuyer([i, index, paymentAmt, editionId], 2, 'purchasePreview')) return;
  if (isBought(editionId) && !isPlan(session.get('subType'))) return tellOwned();
  if (!checkNetworkConnection()) return;
  session.set('productEditionId', editionId);
  if (stand.paymentTypeGlobal !== 'inApp')
    return paypalExpressNewsStand(i, index, paymentAmt, currencyOf(currency));
  askStore(stand.productidinapp, 'managed', paymentAmt, currency);
  // Until the store's own screen is there, the overlay takes a second tap.
  hideBusyAfter(1000);
}

const tellOwned = (): void => alertPopUp('Alert!', 'You have already purchased this Item');

const currencyOf = (own?: string): string => own || (session.get('currency') ?? '');

function askStore(
  product: string,
  kind: 'managed' | 'subscription',
  totalPrice: string,
  currency?: string,
): void {
  if (!product || !stand.globalPublicKey)
    return alertPopUp(text.alert_newsstand, text.ppleaseprovidepubliceforiap_code);
  // The answer names no purchase: a second one would take over the payment of the first.
  if (isStoreSelling()) return alertPopUp(text.alert_newsstand, text.under_way_pay);
  const since = Date.now();
  const purchase = { ...purchaseOfSession(), totalPrice, currency: currencyOf(currency), since };
  persistent.set('newsstandPurchase', JSON.stringify(purchase));
  showBusy();
  toaster.hitInAppPurchase(product, stand.globalPublicKey, kind);
}

function isStoreSelling(): boolean {
  const since = keptRecord<StorePurchase>('newsstandPurchase')?.since ?? 0;
  return Math.abs(Date.now() - since) < HOST_WAIT;
}

/** What the user has chosen to buy last. */
const purchaseOfSession = (): StorePurchase => ({
  user: currentUser(),
  index: openIndex(),
  editionId: session.get('productEditionId') ?? '',
  kind: persistent.get('PurchaseAlbum') === 'true' ? 'album' : session.get('subType') || 'edition',
  totalPrice: '',
  currency: '',
});

export function markStorePurchasePaid(): void {
  const purchase = keptRecord<StorePurchase>('newsstandPurchase');
  if (purchase) persistent.set('newsstandPurchase', JSON.stringify({ ...purchase, isPaid: true }));
}

/** What is paid already stays so. */
export function endDeclinedPurchase(): void {
  if (!keptRecord<StorePurchase>('newsstandPurchase')?.isPaid) persistent.remove('newsstandPurchase');
}

/** Ends the purchase that was paid in the store; a second answer finds none. */
export function takePaidPurchase(): StorePurchase | null {
  const purchase = keptRecord<StorePurchase>('newsstandPurchase');
  if (!purchase?.isPaid) return null;
  persistent.remove('newsstandPurchase');
  persistent.set('PurchaseAlbum', 'false');
  session.remove('subType');
  return purchase;
}

expose({ buyOneEdition, purchasePreview, purchaseSubscription });
