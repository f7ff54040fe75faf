/** A pane of the shop's home: first the parts of its category are asked for, then its products, and both drawn at once. */

import { homePart, paneTarget } from '../../commerce/catalogue/home';
import { askThen, drawDocument, fill, loadStep } from '../../commerce/catalogue/loading';
import { categoryTile } from '../../commerce/catalogue/productBox';
import { categoriesIn, productsIn } from '../../commerce/catalogue/products';
import { documentAt } from '../../commerce/service';
import { html, type Markup, tap } from '../../platform/markup';
import { call, expose } from '../../platform/operations';
import { pause } from '../../platform/pause';
import { grid } from '../../ui';
import { pictureOrNone, shopBox } from './boxes';

declare module '../../platform/operations' {
  interface Operations {
    getCatXML: typeof getCatXML;
    parseSubCat: typeof parseSubCat;
    getCategoriesProductsEcom: typeof getCategoriesProductsEcom;
    parseCatProducts: typeof parseCatProducts;
  }
}

export const getCatXML = (categoryId: string): Promise<boolean> =>
  askThen(
    ['ecomm-soap', 'generateCategoryXml', ['parentId', categoryId]],
    (address) => call('parseSubCat', address, categoryId),
    paneTarget(paneOf(categoryId)),
  );

/** The tiles that wait for their pane's products. */
const tilesOf = new WeakMap<Element, Markup[]>();

function parseSubCat(documentAddress: string, categoryId: string): Promise<boolean> {
  const pane = paneOf(categoryId);
  const load = async () => {
    const parts = categoriesIn(await documentAt(documentAddress));
    await pause(500);
    return parts.map(({ id, name, picture }) =>
      categoryTile(name, pictureOrNone(picture), tap('openEcomListPage', id, name, pictureOrNone(picture))),
    );
  };
  const goOn = (tiles: Markup[]) => {
    if (pane) tilesOf.set(pane, tiles);
    return call('getCategoriesProductsEcom', categoryId);
  };
  return loadStep(load, goOn, paneTarget(pane));
}

const getCategoriesProductsEcom = (categoryId: string): Promise<boolean> =>
  askThen(
    ['ecomm-soap', 'listOfCategoryProductXml', ['catId', categoryId]],
    (address) => call('parseCatProducts', address, categoryId),
    paneTarget(paneOf(categoryId)),
  );

function parseCatProducts(documentAddress: string, categoryId: string): Promise<boolean> {
  const pane = paneOf(categoryId);
  const draw = (list: Document) => {
    const boxes = productsIn(list, 'product').map((product) => shopBox(product, 'pane'));
    fill(pane, html`<div class="verticle">${pane && tilesOf.get(pane)}</div>${grid(boxes)}`);
  };
  return drawDocument(documentAddress, draw, paneTarget(pane));
}

const paneOf = (categoryId: string) => homePart(`#${CSS.escape(`cat${categoryId}`)}`);

expose({ getCatXML, parseSubCat, getCategoriesProductsEcom, parseCatProducts });
