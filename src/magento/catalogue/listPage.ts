/*
 * Lists the store's products for a search or a chosen category. product_PageMagento draws the
 * screen with an empty box, then showProducts asks the store and fills that box. The two share a
 * session text that openSearchProduct sets and showProducts takes out. The last two functions take
 * another path: they ask for a document and draw its finished rows at once.
 */
import { shownForm } from '../../commerce/addresses/shownForm';
import { askThen, drawDocument, fill } from '../../commerce/catalogue/loading';
import { productsIn } from '../../commerce/catalogue/products';
import { html } from '../../platform/markup';
import { keptText, session } from '../../platform/stores';
import { checkNetworkConnection } from '../../shell/alerts';
import { card, heading, row } from '../../ui';
import { showStoreScreen, storeScreen } from '../frame/screens';
import { fillFromStore } from '../store/faults';
import { storeCall } from '../store/requests';
import {
  headingWithCheckout,
  inStock,
  listArguments,
  productList,
  productsOf,
  storeSearch,
} from './productRows';

/** The products of the search that is waiting, or else of the chosen category. */
export function product_PageMagento(): void {
  if (!checkNetworkConnection()) return;
  const search = session.get('magentosearchText');
  const top = search
    ? storeSearch(JSON.parse(search).name)
    : headingWithCheckout(session.get('magentocategoryName') ?? '', 'CheckOut');
  showStoreScreen(
    { place: 'list', menu: 'products' },
    storeScreen([top, html`<div id="food_pro_list"></div>`]),
  );
  showProducts(session.get('magentocategoryid') ?? '');
}

export function showProducts(categoryId: string): Promise<void> {
  const search = session.get('magentosearchText');
  // Taken out before the request goes, so a search counts once and the next visit lists the
  // category; load still has the text in the constant.
  session.remove('magentosearchText');
  const list = shownForm().element('food_pro_list');
  return fillFromStore(list, {
    load: () =>
      search
        ? storeCall('mobile_product.productlist', search)
        : storeCall('mobile_category.productlist', listArguments(categoryId)),
    // Where the records say "1" and "0" for stock, the first stays; where all say "0", none does
    // and productList shows its empty notice.
    draw: (reply) => fill(list ?? null, productList(inStock(productsOf(reply)))),
  });
}

export function openSearchProduct(): void {
  const page = shownForm();
  const name = page.value('txtSearch');
  if (name === '') return;
  page.element('txtSearch')?.blur();
  // This text is also the request's arguments: showProducts hands it on unparsed, while
  // product_PageMagento parses it to refill the search field.
  session.set('magentosearchText', JSON.stringify({ name, sort: '', sort_type: '', page: '1' }));
  product_PageMagento();
}

/** Searches the app's own shop for its waiting text. No screen of the client leads here. */
export const searchProducts = (): Promise<boolean> =>
  askThen(['ecomm-soap', 'ecommSearchXml', ['search', keptText('ecomsearchText')]], listSearchResult);

/** The rows lead nowhere: their ids are not the store's. */
export const listSearchResult = (address: string): Promise<boolean> =>
  drawDocument(address, (found) => {
    const rows = productsIn(found, 'product').map(({ name, picture, price }) =>
      row({ picture, title: name, value: price }),
    );
    const title = heading(`Search Result for (${keptText('ecomsearchText')})`);
    showStoreScreen(
      { place: 'list', menu: 'products' },
      storeScreen([title, rows.length > 0 ? card(rows) : productList([])]),
    );
  });
