import { text } from '../../catalogue/quorvel_language';
import { askThen, drawDocument, fill } from '../../commerce/catalogue/loading';
import { boxesOr, noProducts } from '../../commerce/catalogue/productBox';
import { productsIn } from '../../commerce/catalogue/products';
import {
  followSearchField,
  keywordIn,
  type SearchField,
  searchPage,
  searchResults,
} from '../../commerce/catalogue/search';
import { html, type Markup } from '../../platform/markup';
import { call, expose } from '../../platform/operations';
import { persistent } from '../../platform/stores';
import { showShopScreen } from '../frame/header';
import { shopBox } from './boxes';

declare module '../../platform/operations' {
  interface Operations {
    searchEvent: typeof searchEvent;
    openSearchProduct: typeof openSearchProduct;
    searchProducts: typeof searchProducts;
    listSearchResult: typeof listSearchResult;
    cleanArray: typeof cleanArray;
  }
}

declare module '../../platform/stores' {
  interface PersistentKeys {
    /** The keyword of the search that is under way. */
    ecomsearchText: string;
  }
}

export const shopSearchField = (classes = ''): SearchField => ({
  handler: 'searchEvent',
  placeholder: text.search_product_mcom,
  classes: `ecom-search ${classes}`,
});

/** Where the address book may tell that it has saved. */
export const messageStrip = (): Markup =>
  html`<div id="cart-MSG1" class="card ui-line" hidden><span class="cart_success ui-grow"></span>
<a href="#" class="er_close" onclick="event.preventDefault();this.parentElement.hidden=true">x</a></div>`;

export const searchEvent = (event: Event, textBox: HTMLInputElement): void =>
  followSearchField(event, textBox, () => call('openSearchProduct', textBox));

export function openSearchProduct(textBox: HTMLInputElement): void {
  const keyword = keywordIn(textBox);
  if (keyword === null) return;
  textBox.blur();
  persistent.set('ecomsearchText', keyword);
  showShopScreen(
    html`${messageStrip()}${searchPage(shopSearchField('ecom-search2'), keyword)}`,
    2,
    2,
    'ecom',
  );
  call('searchProducts', keyword);
}

export const searchProducts = (keyword: string): Promise<boolean> =>
  askThen(
    ['ecomm-soap', 'ecommSearchXml', ['search', keyword]],
    (address) => call('listSearchResult', address),
    {
      into: searchResults(),
    },
  );

export function listSearchResult(documentAddress: string): Promise<boolean> {
  const into = searchResults();
  const nothing = noProducts(html`${text.empty_search_mcom}<br>${text.result_mcom}`, {
    hint: text.tryanother_mcom,
    icon: 'icon-search',
  });
  const draw = (found: Document) => {
    const boxes = productsIn(found, 'product').map((product) => shopBox(product, 'search'));
    fill(into, boxesOr(boxes, nothing));
    if (boxes.length > 0) call('closeSubMenu');
    persistent.remove('ecomsearchText');
  };
  return drawDocument(documentAddress, draw, { into });
}

export const cleanArray = (list: readonly unknown[]): unknown[] => list.filter(Boolean);

expose({ searchEvent, openSearchProduct, searchProducts, listSearchResult, cleanArray });
