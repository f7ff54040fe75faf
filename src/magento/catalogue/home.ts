/*
 * Draws the store's home and moves through the category tree. The place in the tree is kept in the
 * session: openListPageMagento writes it, then opens either the home again or the product list,
 * and ecomHomePageMagento reads it to choose the headings and the two loads. These fill places
 * that the screen already holds, so the screen has to be shown first.
 */
import { flash } from '../../commerce/account/notices';
import { type ShownForm, shownForm } from '../../commerce/addresses/shownForm';
import { fill } from '../../commerce/catalogue/loading';
import { html, type Markup, tap } from '../../platform/markup';
import { session } from '../../platform/stores';
import { slide } from '../../platform/widgets/slide';
import { checkNetworkConnection } from '../../shell/alerts';
import { card, icon, row, subheading } from '../../ui';
import { NOTICE_TIME, successBox } from '../frame/messages';
import { showStoreScreen, storeScreen } from '../frame/screens';
import { storeCustomer } from '../store/customer';
import { alertMessage, fillFromStore } from '../store/faults';
import type { Pair, Reply } from '../store/replies';
import { storeCall } from '../store/requests';
import { product_PageMagento } from './listPage';
import { listArguments, productList, productsOf, storeSearch } from './productRows';

/** The store's home: one level of the category tree, and the new products or those of the chosen category. */
export function ecomHomePageMagento(): void {
  if (!checkNetworkConnection()) return;
  // No chosen category means the top of the tree, with the new products below it.
  const category = session.get('magentocategoryid') ?? '';
  // After a product list the chosen category is one without categories: the store would name none.
  const isLeaf =
    category !== '' && session.get('magentocategoryName') !== session.get('magentoHeadcategoryName');
  const page = showStoreScreen(
    { place: 'home', menu: 'home' },
    storeScreen([
      storeSearch(),
      successBox('cart-MSG1', 'Login Successful', 'cart_success'),
      categoryBlock(isLeaf || !category ? 'Categories' : (session.get('magentoHeadcategoryName') ?? '')),
      subheading(category ? 'Products' : 'New Products', { id: 'magentoCatName' }),
      html`<div id="food_pro_list"></div>`,
    ]),
  );
  // At a category without categories the block goes back to the top level, while the products
  // below remain those of the chosen category. Neither load is awaited, so they run side by side
  // and may finish in either order.
  viewAllCategoriesMagento(isLeaf ? '' : category);
  if (category) listNewProductsMagento(category);
  else viewNewproductsMagento();
  if (session.get('Magentologincheck') !== '1') return;
  // Cleared before the customer is checked, so one sign-in leads to one greeting at most, even if
  // none is shown now.
  session.set('Magentologincheck', '0');
  // The service may have accepted a sign-in that the store then refused.
  if (storeCustomer()) flash(page.element('cart-MSG1'), NOTICE_TIME);
}

export function mainPageMagento(): void {
  // Only the id has to go: ecomHomePageMagento looks at the kept names only where there is an id.
  session.remove('magentocategoryid');
  ecomHomePageMagento();
}

const categoryBlock = (title: string): Markup =>
  card(
    [
      row({
        title: html`<b id="catHeading">${title}</b>`,
        end: html`<span id="show" aria-label="+">${icon('icon-plus')}</span><span id="hide" aria-label="-" hidden>${icon('icon-minus')}</span>`,
        tap: tap('toggleCategoriesMagento'),
      }),
      html`<div id="categoryList" hidden></div>`,
    ],
    { classes: 'magento-categories' },
  );

export function toggleCategoriesMagento(): void {
  const page = shownForm();
  // The icons hold the state. A hidden minus means the block is closed, so this tap opens it.
  showCategories(page, page.element('hide')?.hidden === true);
}

function showCategories(page: ShownForm, open: boolean): void {
  const list = page.element('categoryList');
  if (list) slide(list, open);
  page.element('show')?.toggleAttribute('hidden', open);
  page.element('hide')?.toggleAttribute('hidden', !open);
}

export function viewAllCategoriesMagento(magentocategoryId: string): Promise<void> {
  const page = shownForm();
  const list = page.element('categoryList');
  return fillFromStore(list, {
    load: () => storeCall('mobile_category.categorylist', magentocategoryId),
    draw({ maps }) {
      // An empty list is reported as a connection problem, so this must not be called with the id
      // of a category that has none below it.
      if (maps.length === 0) return alertMessage('Network connection problem!');
      fill(list ?? null, html`<div id="prolist">${maps.map(categoryRow)}</div>`);
      // Below a chosen category the block opens by itself; at the top level it waits for a tap.
      if (magentocategoryId) showCategories(page, true);
    },
  });
}

/** The store names a category's entries as it likes, but keeps their order. */
function categoryRow(entries: Pair[]): Markup {
  // Read by position, since the names of the entries can't be relied on. A missing flag counts as
  // "0", a category without categories.
  const [id = '', name = '', , , , , , hasCategories = '0'] = entries.map(([, value]) => value);
  return row({ title: name, tap: tap('openListPageMagento', id, name, hasCategories) });
}

export function openListPageMagento(id: string, categoryName: string, checkFlag: string | number): void {
  if (!checkNetworkConnection()) return;
  // A search that was typed without a connection is still waiting.
  session.remove('magentosearchText');
  session.set('magentocategoryid', id);
  session.set('magentocategoryName', categoryName);
  // The flag may come as text or as a number, hence the conversion. Removing the head name makes
  // it differ from the category's name, and that difference is how ecomHomePageMagento knows a
  // category without categories; the other branch sets both names alike.
  if (Number(checkFlag) === 0) {
    session.remove('magentoHeadcategoryName');
    product_PageMagento();
  } else {
    session.set('magentoHeadcategoryName', categoryName);
    ecomHomePageMagento();
  }
}

export const viewNewproductsMagento = (): Promise<void> =>
  fillHomeList('mobile_product.newproductlist', '', (reply, list) =>
    fill(list, productList(productsOf(reply))),
  );

export const listNewProductsMagento = (categoryId: string): Promise<void> =>
  fillHomeList('mobile_category.productlist', categoryId, (reply, list, title) => {
    // Descriptions are blanked for the products of a category, while the new products keep theirs.
    const products = productsOf(reply).map((product) => ({ ...product, description: '' }));
    fill(list, productList(products));
    // An empty category hides its heading too, and a later list with products brings both back.
    for (const part of [list, title]) part.hidden = products.length === 0;
  });

async function fillHomeList(
  resource: string,
  categoryId: string,
  draw: (reply: Reply, list: HTMLElement, title: HTMLElement) => void,
): Promise<void> {
  // `element` is handed to `map` without its form, so it has to work without `this` and ignore the
  // index that `map` adds.
  const [list, title] = ['food_pro_list', 'magentoCatName'].map(shownForm().element);
  if (!list || !title) return;
  // The heading changes before the request, so it already fits the list while that is loading.
  title.textContent = categoryId ? 'Products' : 'New Products';
  await fillFromStore(list, {
    load: () => storeCall(resource, listArguments(categoryId)),
    draw: (reply) => draw(reply, list, title),
  });
}
