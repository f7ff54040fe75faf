/*
 * Fetches a customer's past orders, or the items of one order, and puts them on screen. Both take
 * two stages: `askFor` asks the service, whose reply names a document, and hands that address to a
 * handler from the `OrderHistory` table; `showOrders` and `showItems` then load such a document
 * and draw it. Emptiness can surface at either stage, as a reply that says so or as a document
 * without entries, and both end in `showNothing`.
 */
import { all } from '../../platform/elements';
import type { Markup } from '../../platform/markup';
import { activePage } from '../../platform/pages';
import { pause } from '../../platform/pause';
import { appIdField, type ServiceField } from '../../platform/service';
import { keptText, persistent } from '../../platform/stores';
import { startCarousel } from '../../platform/widgets/carousel';
import { isRightToLeft } from '../../shell/language';
import { fillByAndBy } from '../../ui';
import type { CustomerModule } from '../account/customerModule';
import { drawDocument, loadStep } from '../catalogue/loading';
import { ask } from '../service';
import type { OrderHistory } from './historyTable';
import { itemSlides, orderEntry, orderList } from './orderMarkup';
import { itemsIn, ordersIn } from './pastOrders';

declare module '../../platform/stores' {
  interface PersistentKeys {
    /** The address of the document that the shop's order screens were given last: a list, or one order's items. */
    saveEcomOrders: string;
  }
}

/**
 * The kept id steps in only when the table has no `userId` or it yields null or undefined; an
 * empty string from it is sent as it is.
 */
export const askOrders = (history: OrderHistory, emailId: string): Promise<void> =>
  askFor(
    history,
    history.listMethod,
    [appIdField(), ['userId', history.userId?.() ?? keptText('foodEcomUserId')], ['emailId', emailId]],
    history.listArrived,
    history.noOrders,
  );

export const askItems = (history: OrderHistory, orderId: string, appId: string): Promise<void> =>
  askFor(
    history,
    history.itemsMethod,
    [
      ['appId', appId],
      ['orderId', orderId],
    ],
    history.itemsArrived,
    history.noItems,
  );

/** The service gets this long to write the document that its reply names (ms). */
const WRITING_TIME = 1000;

async function askFor(
  { module }: OrderHistory,
  method: string,
  fields: ServiceField[],
  arrived: (address: string) => unknown,
  nothing: () => Markup,
): Promise<void> {
  async function load(): Promise<string | null> {
    const reply = await ask(module.service, method, fields);
    // Only this exact text means empty, and it skips the pause because there is no document to
    // wait for. Any other reply is taken for an address.
    if (reply === 'no order exists') return null;
    await pause(WRITING_TIME);
    return reply;
  }
  await loadStep(load, (address) => {
    // Leaving here also skips the store, so after an empty answer `saveEcomOrders` keeps whatever
    // address it held before.
    if (address === null) return showNothing(module, nothing());
    // The notifications are the shop's, and read it.
    if (module.word === 'ecom') persistent.set('saveEcomOrders', address);
    return arrived(address);
  });
}

/** The shop's list of orders follows a review that was posted. */
const AFTER_REVIEW = { inPlaceOf: '.post-review' };

/** The screen without orders or items, whose header bar offers only the way back. */
function showNothing(module: CustomerModule, screen: Markup): void {
  module.show(screen, AFTER_REVIEW);
  // Looked up at once, on the page just shown: a lookup inside the timer could hit a page that was
  // opened in the meantime.
  const buttons = all('[id="localEcomCart"]', activePage() ?? document);
  setTimeout(() => {
    for (const button of buttons) button.hidden = true;
  }, 500);
}

export async function showOrders(history: OrderHistory, address: string): Promise<void> {
  await drawDocument(address, (list) => {
    const orders = ordersIn(list);
    if (orders.length === 0) return showNothing(history.module, history.noOrders());
    history.module.show(orderList(history), AFTER_REVIEW);
    // The list has to be shown first, because the place for the entries is sought in the page that
    // is then active.
    const place = activePage()?.querySelector('.order-history > .ui-screen-body');
    fillByAndBy(place, orders, (order) => orderEntry(history, order));
  });
}

export async function showItems(history: OrderHistory, address: string): Promise<void> {
  await drawDocument(address, (order) => {
    const items = itemsIn(order);
    if (items.length === 0) return showNothing(history.module, history.noItems());
    history.module.show(itemSlides(history, items));
    const slides = activePage()?.querySelector<HTMLElement>('.order-items');
    // A single item has nothing to slide to, so it stays without a carousel.
    if (!slides || slides.childElementCount < 2) return;
    setTimeout(() => {
      // The customer may have left within the half second, and slides that are out of the document
      // are not started.
      if (slides.isConnected) startCarousel(slides, { speed: 300, dots: 300, rightToLeft: isRightToLeft() });
    }, 500);
  });
}
