/*
 * Shows the dishes of one sub-category on a screen of their own. `opensubcategorylistPage` draws
 * placeholders and asks for the address of the list; `listopensubcategorylistPageFood` loads the
 * document and fills the same container. Both find that container through `shownList`, so the
 * screen must be drawn before either looks for it.
 */
import { askThen, drawDocument, fill, fillLongList, partOfPage } from '../../commerce/catalogue/loading';
import { placeholders } from '../../commerce/catalogue/productBox';
import { productOf } from '../../commerce/catalogue/products';
import { ownerMarkup } from '../../platform/cleaning';
import { elementsIn } from '../../platform/definition';
import { fieldValue } from '../../platform/elements';
import { html } from '../../platform/markup';
import { call, expose } from '../../platform/operations';
import { showFoodScreen } from '../frame/header';
import { emptyLists, foodBox } from './boxes';

declare module '../../platform/operations' {
  interface Operations {
    opensubcategorylistPage: typeof opensubcategorylistPage;
    listopensubcategorylistPageFood: typeof listopensubcategorylistPageFood;
    showcat: typeof showcat;
  }
}

export function opensubcategorylistPage(subCategoryId: string): Promise<boolean> {
  // Drawn before the request, because `shownList` below has to find the new container.
  showFoodScreen(html`<div class="food_pro_list">${placeholders()}</div>`);
  return askThen(
    ['food-soap', 'foodSubCategoryProductNewXml', ['parentId', subCategoryId]],
    (address) => call('listopensubcategorylistPageFood', address),
    { into: shownList() },
  );
}

/** This list offers every dish; the dish's own page tells when it is sold out. */
export function listopensubcategorylistPageFood(address: string): Promise<boolean> {
  // Found once and kept while the document loads, so the dishes go into the container that was
  // there when loading began.
  const into = shownList();
  const draw = (list: Document) => {
    // Copies the dish with `orderable` set, so a box lacks its add button only when the dish has
    // no price.
    const boxOf = (dish: Element) => foodBox({ ...productOf(dish), orderable: true }, 'subCategory');
    // Takes the records and a way to draw one, not finished boxes, so the drawing of a long list
    // is left to `fillLongList`.
    fillLongList(into, {
      records: elementsIn(list, 'productDetail'),
      boxOf,
      empty: emptyLists.subCategory(),
    });
  };
  return drawDocument(address, draw, { into });
}

/**
 * Null when the page has no such list.
 */
const shownList = (): Element | null => partOfPage('.food_pro_list');

/** Shows the list that is stored under the name chosen in `cat_list`. No screen has that box, and none stores lists. */
function showcat(): void {
  fill(
    document.querySelector('.page.shown .food_pro_list'),
    ownerMarkup(localStorage.getItem(fieldValue('cat_list')) ?? ''),
  );
}

expose({ opensubcategorylistPage, listopensubcategorylistPageFood, showcat });
