/*
 * Shows the products of one category, with a box for the sort order and, when the category has two
 * or more parts, a second box that narrows the list to one of them. Opening stores the category,
 * draws the screen with placeholders and then asks the service, whose reply fills the list on the
 * page. A new sort order sends a new request, while a choice of part only redraws from the
 * products already in memory. The list element's data-category carries the id from the opening to
 * later sorting, so the screen has to be drawn first.
 */
import { text } from '../../catalogue/quorvel_language';
import { paneTarget } from '../../commerce/catalogue/home';
import {
  askThen,
  drawDocument,
  fillLongList,
  partOfPage,
  type Target,
} from '../../commerce/catalogue/loading';
import { noProducts, placeholders } from '../../commerce/catalogue/productBox';
import { productOf } from '../../commerce/catalogue/products';
import { elementsIn, textIn } from '../../platform/definition';
import { html, type Markup, on } from '../../platform/markup';
import { expose } from '../../platform/operations';
import { persistent } from '../../platform/stores';
import { checkNetworkConnection } from '../../shell/alerts';
import { headerButtons } from '../../shell/header/headerButtons';
import { picture, selectField } from '../../ui';
import { tellLost } from '../../ui/tellLost';
import { showShopScreen, startBadgeCount } from '../frame/header';
import { closeSubMenu } from '../frame/menu';
import { shopBox } from './boxes';
import { catalogueWords } from './words';

declare module '../../platform/operations' {
  interface Operations {
    openEcomListPage: typeof openEcomListPage;
    showcatEcom: typeof showcatEcom;
    showEcomProducts: typeof showEcomProducts;
    parseShowEcomProducts: typeof parseShowEcomProducts;
  }
}

declare module '../../platform/stores' {
  interface PersistentKeys {
    /** The category whose list was opened last. */
    ecomcategoryid: string;
    /**
     * Written together with the id, so the two describe the same category.
     */
    ecomcategoryName: string;
  }
}

/**
 * Without a network the menu still closes, but the old screen stays and neither key is written.
 * The screen must be shown before the products are asked for, because the request takes the list
 * element on the page as its target.
 */
export function openEcomListPage(categoryId: string, categoryName: string, categoryImage?: string): void {
  startBadgeCount();
  closeSubMenu();
  if (!checkNetworkConnection()) return;
  headerButtons({ mainbackfoodecom: true, mainback: true, reload: false });
  persistent.set('ecomcategoryid', categoryId);
  persistent.set('ecomcategoryName', categoryName);
  showShopScreen(
    html`<h1 id="product_pageHeader" hidden>${categoryName}</h1>${categoryImage && banner(categoryName, categoryImage)}
<div class="list-filters"><div id="topfilter" class="top_toolBar">${sortBox()}</div><div class="cat-option" hidden></div></div>
<div class="food_pro_list" data-category="${categoryId}">${placeholders()}</div>`,
  );
  showEcomProducts(categoryId);
}

const banner = (name: string, address: string): Markup =>
  html`<div id="categorySlider" class="slider-mcom category-head wide">${picture(address, { shape: 'banner' })}<h2>${name}</h2></div>`;

const sortBox = (): Markup =>
  selectField({
    id: 'searchpopup',
    label: text.sortby_mcom,
    attributes: on('change', 'showcatEcom'),
    options: [
      { value: 'popularity', label: catalogueWords.firstOrder() },
      { value: 'pricehightolow', label: text.pricehighlow_mcom },
      { value: 'pricelowtohigh', label: text.pricelowhigh_mcom },
    ],
  });

/** The service sorts; the list keeps the order in which it comes. */
function showcatEcom(): void {
  // The category comes from the page and not from the stored key, so the box sorts the list it
  // stands above. If the sort box is missing, the value is undefined and the default empty key
  // applies.
  showEcomProducts(partOfPage('.food_pro_list')?.dataset.category ?? '', sortField()?.value);
}

const sortField = () => partOfPage<HTMLSelectElement>('#searchpopup');

export async function showEcomProducts(categoryId: string, sortKey = ''): Promise<boolean> {
  if (!checkNetworkConnection()) return false;
  return askThen(
    ['ecomm-soap', 'ecommSubCategoryProductXml', ['parentId', categoryId], ['sortby', sortKey]],
    parseShowEcomProducts,
    listTarget(),
  );
}

const parseShowEcomProducts = (documentAddress: string): Promise<boolean> =>
  drawDocument(documentAddress, drawList, listTarget());

/**
 * Made anew at each call, so request and drawing both look up the list that is on the page at that
 * moment. Only the lost case is added here.
 */
const listTarget = (): Target => ({ ...paneTarget(partOfPage('.food_pro_list')), kept: tellUnsorted });

/** After a lost request the list keeps its order, and the box says which one that is. */
function tellUnsorted(error: unknown): void {
  const box = sortField();
  // The customer may have left by the time a request is lost. If the box is gone or its page is no
  // longer shown, nothing is reset and nothing is told.
  if (!box?.closest('.page.shown')) return;
  // The browser has already switched the box to the new choice, so it is set back to the order
  // that drawList noted last.
  box.value = box.dataset.shown ?? '';
  tellLost(error);
}

function drawList(list: Document): void {
  // Only products whose status is exactly 1 are kept. A part can therefore end up with no products
  // and still be offered as a choice.
  const parts = elementsIn(list, 'subcategory').map((part) => ({
    name: textIn(part, 'subcatName'),
    products: elementsIn(part, 'product').filter((product) => textIn(product, 'status') === '1'),
  }));
  // Position 0 is the whole category and each part moves up by one. Two parts with 3 and 2
  // products give three choices with 5, 3 and 2 records. A product listed in both parts appears
  // twice under the first choice.
  const choices = [{ name: 'all', products: parts.flatMap((part) => part.products) }, ...parts];
  const show = (position: number) =>
    fillLongList(partOfPage('.food_pro_list'), {
      records: choices[position]?.products ?? [],
      boxOf: (product) => shopBox(productOf(product), 'category'),
      empty: noProducts(catalogueWords.emptyCategory()),
    });
  const [holder, order] = [partOfPage('.cat-option'), sortField()];
  // Noted only now that a reply has come, so a lost request can't overwrite it.
  if (order) order.dataset.shown = order.value;
  if (!holder) return;
  const options = choices.map((choice) => choice.name);
  // The box is rebuilt with every reply, and its listener goes with the old element. After a
  // change of order the list therefore starts again with the whole category.
  holder.innerHTML = selectField({ id: 'cat_list', label: text.categories_mcom, options }).toString();
  const box = holder.querySelector('select');
  // The index in the box is the index in choices, so two parts of the same name still show their
  // own products. This holds only while the options keep the order of choices.
  box?.addEventListener('change', () => show(box.selectedIndex));
  holder.hidden = parts.length < 2;
  // Sorting is offered unless the whole category is empty; the first choice holds the products of
  // all parts.
  partOfPage('#topfilter')?.toggleAttribute('hidden', choices[0]?.products.length === 0);
  show(0);
}

expose({ openEcomListPage, showcatEcom, showEcomProducts, parseShowEcomProducts });
