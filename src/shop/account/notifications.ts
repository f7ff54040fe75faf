import { text } from '../../catalogue/quorvel_language';
import { drawDocument } from '../../commerce/catalogue/loading';
import { nothingThere } from '../../commerce/myOrders/orderMarkup';
import { itemsIn } from '../../commerce/myOrders/pastOrders';
import { elementsIn, textIn } from '../../platform/definition';
import { html, type Markup } from '../../platform/markup';
import { expose } from '../../platform/operations';
import { keptText } from '../../platform/stores';
import { row, screen } from '../../ui';
import { shopModule } from './module';

declare module '../../platform/operations' {
  interface Operations {
    mcomNotifications: typeof mcomNotifications;
  }
}

/** One notice for each product of the order list that was fetched last. */
async function mcomNotifications(): Promise<void> {
  shopModule.closeMenu();
  const address = keptText('saveEcomOrders');
  if (address) await drawDocument(address, (list) => show(notices(list)));
  else show([]);
}

/** The document that was fetched last may be that of one order's items, which gives no notices. */
const show = (rows: Markup[]): void => shopModule.show(rows.length > 0 ? screen({}, rows) : noNotices());

const noNotices = (): Markup =>
  nothingThere(
    [text.nnnotificationggg_mcom, `${text.eeeeemptygggg_mcom}!`],
    text.ttthereisnonotificationlistgggggg_mocom,
  );

/** An order without details of its own has those of the order before it. A cancelled one is not on its way. */
function notices(list: Document): Markup[] {
  let details: Element | undefined;
  return elementsIn(list, 'orderDetail').flatMap((order) => {
    details = elementsIn(order, 'otherDetail').pop() ?? details;
    const [id, date] = [textIn(details, 'orderId'), textIn(details, 'orderDate')];
    if (/cancel/i.test(textIn(order, 'status'))) return [];
    return itemsIn(order).map(({ productName, quantity }) => {
      const line = [
        quantity,
        text.iiiiteminyourordergggg_mcom,
        id,
        text.hhhhasbeenshippedbysellerggggg_mcom,
      ].join(' ');
      return row({ icon: 'icon-bell', title: productName, detail: html`${line}<br><time>${date}</time>` });
    });
  });
}

expose({ mcomNotifications });
