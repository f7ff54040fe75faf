/** "My Collection". Reading the service's order history is also how purchases come back to a new phone. */
import { text } from '../../../catalogue/quorvel_language';
import { all } from '../../../platform/elements';
import { jsonIn, listIn, recordWith, textAt } from '../../../platform/json';
import { type Content, type Markup, tap } from '../../../platform/markup';
import { expose } from '../../../platform/operations';
import { appIdField, askService } from '../../../platform/service';
import { checkNetworkConnection } from '../../../shell/alerts';
import { loadScreen } from '../../../shell/loadScreen';
import { getMonthLoyalty } from '../../../shell/monthNames';
import { currentUser } from '../../../shell/start/userCheck';
import { button, emptyState, markTab } from '../../../ui';
import { askToSignIn, signInReturn } from '../account/notSignedIn';
import { isBought, markBought } from '../marks';
import { catalogueMenu, showStand, tell } from '../menus';
import { sendUnsentOrders } from '../money/orders';
import { editionsOf, getPageIdentifierNewsstand, toOpen } from '../section';
import { getFileSystemNewsstand } from './openFile';
import { editionRow, shelf, shelfTitle } from './shelf';

declare module '../../../platform/operations' {
  interface Operations {
    newsstandPagePaid: typeof newsstandPagePaid;
    purchasedItems: typeof purchasedItems;
  }
}

/**
 * Three ways to the tab: without a user it asks for a sign-in, without a network it draws from the
 * phone's marks, and otherwise it asks the service. `record` also calls it, a second after an
 * order has arrived.
 */
export async function newsstandPagePaid(index: string): Promise<void> {
  signInReturn.globalIndex_newstand = index;
  if (!currentUser()) askToSignIn(1, 'newsstandPagePaid');
  else if (!checkNetworkConnection()) showMarkedEditions(index);
  else {
    getFileSystemNewsstand();
    await purchasedItems(index);
  }
  // A tapped tab marks itself, also when the catalogue stays.
  all('.newsTand-MobileTab > .active').forEach(markTab);
}

async function purchasedItems(index: string): Promise<void> {
  // Read once, before the waits: the history is asked for and marked under the same user, even if
  // another one signs in meanwhile.
  const user = currentUser();
  await loadScreen({
    async load() {
      // Orders still waiting on the phone go first, so that the history asked for next can already
      // hold them.
      await sendUnsentOrders();
      const reply = await askService({
        service: 'newsstand-soap',
        method: 'orderHistoryJson',
        fields: [appIdField(), ['pageId', getPageIdentifierNewsstand(index) || '0'], ['userEmail', user]],
      });
      // The word "null" is a valid reply and differs from an empty list. With nothing marked on
      // the phone either, null ends in a message alone, while an empty list still draws the tab
      // with its notice.
      const history = reply === 'null' ? null : editionsInHistory(reply);
      // These marks are what `showMarkedEditions` reads without a network, and what makes the
      // catalogue offer "view" in place of a price.
      for (const { id } of history ?? []) markBought(id, user);
      return history;
    },
    draw(history) {
      // The service can hear of a payment late, and then the phone alone knows of it.
      const inHistory = new Set(history?.map(({ id }) => id));
      // `load` has already marked the editions of the history, so without the second condition
      // they would be listed twice. With 7 and 9 marked and 7 in the history, only 9 is added, and
      // it stands first. Without a history the set is empty and each marked edition stays.
      const justPaid = editionsOf(index)
        .filter(({ id }) => isBought(id) && !inHistory.has(id))
        .map((edition) => ({ ...edition, file: toOpen(edition.full) }));
      const owned = [...justPaid, ...(history ?? [])];
      if (!history && owned.length === 0) return tell(text.alert_no_purchase_yet_newsstand);
      const rows = owned.map((edition) => editionRow(edition, '', opener('View', edition.file)));
      showCollection(index, [shelfTitle('Purchased issues'), rowsOrNotice(rows)], false);
    },
    failed: () => tell(text.alert_server_error_try_some_time_newsstand),
  });
}

/** Throws for a reply of any other form. */
function editionsInHistory(reply: string) {
  // Each order has its own list of editions; two orders with two and one give three entries in one
  // flat list. An order whose `orderList` can't be read as a list adds none.
  const orders = listIn(jsonIn(reply), recordWith('orderList'));
  if (!orders) throw new Error('The reply holds no orders');
  return orders.flatMap(({ orderList }) =>
    (listIn(orderList) ?? []).map((edition) => {
      // The names follow `EditionRecord`, so that `editionRow` takes these entries as well as
      // those of the definition. `file` is the pair that `toOpen` gives, address before kind.
      const value = (name: string) => textAt(edition, name);
      return {
        id: value('newsstandEditionId'),
        title: value('newsstandSubHeader'),
        summary: value('newsstandSummary'),
        image: value('newsstandImage'),
        file: [value('newsFullFile'), value('newsFullFileTypeGen')] as const,
      };
    }),
  );
}

/** Without a network, the phone's own marks tell what the user owns. */
function showMarkedEditions(index: string): void {
  // Titles and files come from the app definition here, so an edition that is marked but no longer
  // defined has no row.
  const rows = editionsOf(index)
    .filter(({ id }) => isBought(id))
    .map((edition) => {
      const [month, year] = edition.monthYear.split('-');
      // A missing part takes its dash with it: a year without a month name stands alone.
      const date = [getMonthLoyalty(month, 'full').trim(), year].filter(Boolean).join(' - ');
      return editionRow(edition, date, opener(text.preview_newsstand, toOpen(edition.full)));
    });
  showCollection(index, rowsOrNotice(rows), true);
}

const rowsOrNotice = (rows: Markup[]): Content =>
  rows.length > 0 ? rows : emptyState({ icon: 'icon-book', text: text.alert_no_purchase_yet_newsstand });

/**
 * Spreads the pair into the tap, so its order must stay address, then kind. Both are empty for a
 * file that isn't there.
 */
const opener = (label: string, file: readonly [string, string]): Markup =>
  button({ label, classes: 'newstand-mobile-botPrice', compact: true, tap: tap('checkLocalFile', ...file) });

/**
 * Draws the second tab, number 1, as the open one. Only the view without a network passes true for
 * `offersSignIn`.
 */
const showCollection = (index: string, content: Content, offersSignIn: boolean): void =>
  showStand(
    shelf(index, 1, ['View All', 'My Collection'], content),
    catalogueMenu({ hasAccount: true, offersSignIn }),
  );

expose({ newsstandPagePaid, purchasedItems });
