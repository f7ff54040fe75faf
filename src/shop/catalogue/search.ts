/*
 * Carries a product search from the typed keyword to the list of finds. The search field calls its
 * handler by name, and a usable keyword is stored, shown on a result screen and sent to the
 * service, whose reply is drawn as product boxes. The stored keyword marks a search that isn't
 * finished: it is written before the request and removed once a result has been drawn. The screen
 * has to be up before the request, as the result is drawn into it.
 */
import { text } from '../../catalogue/quorvel_language';
import { noProducts } from '../../commerce/catalogue/productBox';
import {
  askSearch,
  drawFound,
  followSearchField,
  keywordIn,
  type SearchField,
  searchPage,
} from '../../commerce/catalogue/search';
import { html, type Markup } from '../../platform/markup';
import { call, expose } from '../../platform/operations';
import { persistent } from '../../platform/stores';
import { showShopScreen } from '../frame/header';
import { shopBox } from './boxes';
import { catalogueWords } from './words';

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

/**
 * The handler is the name under which searchEvent is exposed below, so the two must be changed
 * together. The extra classes let the field on the result page differ from the one on the home
 * screen.
 */
export const shopSearchField = (classes = ''): SearchField => ({
  handler: 'searchEvent',
  placeholder: text.search_product_mcom,
  classes: `ecom-search ${classes}`,
});

/** Where the address book may tell that it has saved. */
export const messageStrip = (): Markup =>
  html`<div id="cart-MSG1" class="card ui-line" hidden><span class="cart_success ui-grow"></span>
<a href="#" class="er_close" onclick="event.preventDefault();this.parentElement.hidden=true">x</a></div>`;

const searchEvent = (event: Event, textBox: HTMLInputElement): void =>
  followSearchField(event, textBox, () => openSearchProduct(textBox));

function openSearchProduct(textBox: HTMLInputElement): void {
  const keyword = keywordIn(textBox);
  // Null means there is no keyword to search for; the screen, the focus and the stored keyword all
  // stay as they are.
  if (keyword === null) return;
  textBox.blur();
  persistent.set('ecomsearchText', keyword);
  showShopScreen(html`${messageStrip()}${searchPage(shopSearchField('ecom-search2'), keyword)}`, {
    inPlaceOf: '#searchResults',
    pageName: 'ecom',
  });
  searchProducts(keyword);
}

const searchProducts = (keyword: string): Promise<boolean> =>
  askSearch(['ecomm-soap', 'ecommSearchXml', ['search', keyword]], listSearchResult);

async function listSearchResult(documentAddress: string): Promise<void> {
  const title = html`${catalogueWords.emptySearch()}<br>${text.result_mcom}`;
  const nothing = noProducts(title, { hint: text.tryanother_mcom, icon: 'icon-search' });
  const found = await drawFound(documentAddress, (product) => shopBox(product, 'search'), nothing);
  // Null leaves the keyword stored, as the search has brought no result. Any other value ends the
  // search and removes it, but the menu is closed only when that value is also truthy.
  if (found !== null) persistent.remove('ecomsearchText');
  if (found) call('closeSubMenu');
}

/**
 * Drops every falsy entry, not just gaps: 0, an empty text and false go as well. The list [0, 'a',
 * null, 'b'] becomes ['a', 'b'], and the list passed in isn't changed.
 */
const cleanArray = (list: readonly unknown[]): unknown[] => list.filter(Boolean);

expose({ searchEvent, openSearchProduct, searchProducts, listSearchResult, cleanArray });
