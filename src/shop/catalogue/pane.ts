/** A pane of the shop's home: the parts of its category and its products are asked for side by side, and drawn at once. */

import { homePart, paneTarget } from '../../commerce/catalogue/home';
import { askThen, fillLongList, loadStep, type Target } from '../../commerce/catalogue/loading';
import { categoryTile } from '../../commerce/catalogue/productBox';
import { categoriesIn, productOf } from '../../commerce/catalogue/products';
import { ask, documentAt } from '../../commerce/service';
import { elementsIn } from '../../platform/definition';
import { html, type Markup, tap } from '../../platform/markup';
import { expose } from '../../platform/operations';
import { appIdField } from '../../platform/service';
import { pictureOrNone, shopBox } from './boxes';

declare module '../../platform/operations' {
  interface Operations {
    getCatXML: typeof getCatXML;
    parseSubCat: typeof parseSubCat;
    getCategoriesProductsEcom: typeof getCategoriesProductsEcom;
    parseCatProducts: typeof parseCatProducts;
  }
}

/** The tiles of the parts, which a pane waits for together with its products. */
const tilesOf = new WeakMap<Element, Promise<Markup[]>>();

/**
 * The parts are asked for first and not awaited, so the products' request starts at once. Their
 * promise is filed under the pane before that, because parseCatProducts looks for it there. The
 * returned promise is that of the products, and it is their step that waits for both.
 */
export function getCatXML(categoryId: string): Promise<boolean> | undefined {
  const [pane, tiles] = [paneOf(categoryId), askParts(categoryId)];
  if (pane) tilesOf.set(pane, tiles);
  // The pane tells a failure when it draws them.
  tiles.catch(() => {});
  return getCategoriesProductsEcom(categoryId);
}

/**
 * Asks for the categories under this one. The result is a promise of finished tiles, so drawing
 * the pane needs no further parsing; a category without parts gives an empty list.
 */
const askParts = (categoryId: string): Promise<Markup[]> =>
  ask('ecomm-soap', 'generateCategoryXml', [appIdField(), ['parentId', categoryId]]).then(parseSubCat);

/**
 * A tap on a tile opens that part as a product list of its own, and hands over the tile's picture
 * for the banner.
 */
async function parseSubCat(documentAddress: string): Promise<Markup[]> {
  return categoriesIn(await documentAt(documentAddress)).map(({ id, name, picture }) =>
    categoryTile(name, pictureOrNone(picture), tap('openEcomListPage', id, name, pictureOrNone(picture))),
  );
}

/**
 * The reply brings only a document address, so the category's id is bound into the next step here.
 */
const getCategoriesProductsEcom = (categoryId: string): Promise<boolean> =>
  askThen(
    ['ecomm-soap', 'listOfCategoryProductXml', ['catId', categoryId]],
    (address) => parseCatProducts(address, categoryId),
    target(categoryId),
  );

function parseCatProducts(documentAddress: string, categoryId: string): Promise<boolean> {
  // The pane is the key to its tiles. Promise.all fails as soon as either side fails, so the pane
  // never shows products without the tiles it was waiting for. Where no tiles were filed,
  // undefined passes straight through and the products are drawn alone.
  const pane = paneOf(categoryId);
  return loadStep(
    () => Promise.all([documentAt(documentAddress), pane && tilesOf.get(pane)]),
    ([list, tiles]) =>
      fillLongList(pane, {
        head: html`<div class="verticle">${tiles}</div>`,
        records: elementsIn(list, 'product'),
        boxOf: (product) => shopBox(productOf(product), 'pane'),
      }),
    target(categoryId),
  );
}

const target = (categoryId: string): Target => ({
  ...paneTarget(paneOf(categoryId)),
  // Trying again repeats both requests. A failed promise of tiles stays failed in the map, so
  // asking for the products alone would fail again on the old one.
  again: () => getCatXML(categoryId),
});

/**
 * Must build the same id as addSubCategory in the home screen. Escaping lets ids with characters
 * that mean something in a selector be found too.
 */
const paneOf = (categoryId: string) => homePart(`#${CSS.escape(`cat${categoryId}`)}`);

expose({ getCatXML, parseSubCat, getCategoriesProductsEcom, parseCatProducts });
