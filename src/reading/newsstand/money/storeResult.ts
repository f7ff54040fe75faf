/** How an edition becomes the user's own: paid in the store, or collected under a subscription. */
import { hideBusy } from '../../../platform/busy';
import { expose } from '../../../platform/operations';
import { persistent } from '../../../platform/stores';
import { laterHere, stayingHere } from '../../../platform/visits';
import { afterStart } from '../../../shell/start/afterStart';
import { currentUser } from '../../../shell/start/userCheck';
import { isBought, markBought, markSubscribed } from '../marks';
import { isStandShown } from '../menus';
import {
  type EditionRecord,
  editionIn,
  editionsOf,
  getPageIdentifierNewsstand,
  openIndex,
  toOpen,
} from '../section';
import { isCatalogueShown, showCatalogue } from '../shelf/catalogue';
import { newsstandPagePaid } from '../shelf/collection';
import { filePreview, getFileSystemNewsstand } from '../shelf/openFile';
import { type Order, sendOrder } from './orders';
import { endDeclinedPurchase, isPlan, markStorePurchasePaid, takePaidPurchase } from './purchase';

declare module '../../../platform/operations' {
  interface Operations {
    inappSuccess: typeof inappSuccess;
    addtoCollection: typeof addtoCollection;
  }
}

/** The store's answer: anything but "failed" means that the user has paid. */
function inappSuccess(value: string): void {
  hideBusy();
  if (value === 'failed') return endDeclinedPurchase();
  // At once, so that it counts also when the app doesn't get through its start.
  markStorePurchasePaid();
  afterStart(recordStorePurchase, ['inappSuccess', value]);
}

export function recordStorePurchase(): void {
  const purchase = takePaidPurchase();
  if (!purchase) return;
  if (isPlan(purchase.kind)) persistent.set('globalPaidCheck', 'true');
  record(purchase);
}

export type Bought = Pick<Order, 'user' | 'index' | 'editionId' | 'kind'>;

/** Marks what was paid for, or collected, as the user's own. Answers the editions. */
export function markOwned({ user, index, editionId, kind }: Bought): EditionRecord[] {
  if (isPlan(kind)) markSubscribed(getPageIdentifierNewsstand(index), user, kind === 'monthly' ? 30 : 365);
  const editions = kind === 'album' ? editionsOf(index) : [editionOf(index, editionId)];
  for (const { id } of editions) markBought(id, user);
  return editions;
}

async function addtoCollection(editionId: string): Promise<void> {
  const [user, index] = [currentUser(), openIndex()];
  // The button stays until the catalogue is drawn again.
  if (isBought(editionId)) filePreview(...toOpen(editionOf(index, editionId).full));
  else await record({ user, index, editionId, kind: 'forever', totalPrice: '', currency: 'USD' });
}

/** The marks come first: what was paid for opens, whatever becomes of the request. */
async function record(order: Order): Promise<void> {
  const { index, user } = order;
  const editions = markOwned(order);
  const single = order.kind === 'album' ? undefined : editions[0];
  const isHere = stayingHere();
  const hasArrived = await sendOrder(order, editions);
  // Another magazine that was opened meanwhile has its own prices.
  if (!isHere() || currentUser() !== user || !isStandShown() || openIndex() !== index) return;
  if (!hasArrived) {
    // The open catalogue would go on offering for sale what has been paid.
    if (isCatalogueShown()) showCatalogue(index);
    return;
  }
  laterHere(() => newsstandPagePaid(index), 1000);
  if (single?.full.source === 'url') filePreview(single.full.address, single.full.kind);
  else getFileSystemNewsstand();
}

const editionOf = (index: string, editionId: string): EditionRecord =>
  editionsOf(index)
    .filter(({ id }) => id === editionId)
    .pop() ?? { ...editionIn(null), id: editionId };

expose({ inappSuccess, addtoCollection });
