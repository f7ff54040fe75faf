/*
 * Fills one category's slide on the home with sub-category tiles and dishes. `showFoodProducts`
 * asks the service for the address of the list, `ShowFoodProducts` loads the document found there,
 * and `listOf` turns it into content. The slide is found by the category's id at each step, so
 * nothing depends on which slide is in view.
 */
import { paneTarget } from '../../commerce/catalogue/home';
import { askThen, drawDocument, fill } from '../../commerce/catalogue/loading';
import { categoryTile } from '../../commerce/catalogue/productBox';
import { productsIn } from '../../commerce/catalogue/products';
import { elementsIn, textIn } from '../../platform/definition';
import { all } from '../../platform/elements';
import { type Content, tap } from '../../platform/markup';
import { expose } from '../../platform/operations';
import { grid, subheading } from '../../ui';
import { emptyLists, foodBox, shortened } from './boxes';

declare module '../../platform/operations' {
  interface Operations {
    showFoodProducts: typeof showFoodProducts;
    ShowFoodProducts: typeof ShowFoodProducts;
  }
}

/** Loads a category's list into its slide of the home, whichever is current by then. */
export const showFoodProducts = (categoryId: string, categoryName: string): Promise<boolean> =>
  askThen(
    ['food-soap', 'foodSubCategoryProductNewXml', ['parentId', categoryId]],
    (address) => ShowFoodProducts(address, categoryId, categoryName),
    paneTarget(slideOf(categoryId)),
  );

/**
 * Looks the slide up again, because the home may have been drawn anew while the address was on its
 * way.
 */
function ShowFoodProducts(address: string, categoryId: string, categoryName: string): Promise<boolean> {
  const slide = slideOf(categoryId);
  return drawDocument(address, (list) => fill(slide, listOf(list, categoryName)), paneTarget(slide));
}

/**
 * Compares the ids as strings, so an id needs no escaping as it would in a selector. Null when the
 * home has no slide for this category.
 */
const slideOf = (categoryId: string) =>
  all('.foodProductsList').find((slide) => slide.dataset.id === categoryId) ?? null;

function listOf(list: Document, categoryName: string): Content {
  const groups = elementsIn(list, 'appData').map((group) => ({
    tiles: elementsIn(group, 'subCategoryList')
      .flatMap((parts) => elementsIn(parts, 'subCategoryDetail'))
      .map(tileOf),
    boxes: elementsIn(group, 'productList')
      .flatMap((dishes) => productsIn(dishes, 'productDetail'))
      .map((dish) => foodBox({ ...dish, name: shortened(dish.name) }, 'category')),
  }));
  // Also true for a document without any `appData`, since `every` holds for an empty array.
  if (groups.every(({ tiles, boxes }) => tiles.length + boxes.length === 0)) return emptyLists.category();
  // The first group goes without a heading. With two groups the category's name stands once,
  // between them.
  return groups.map(({ tiles, boxes }, position) => [
    position > 0 && subheading(categoryName, { classes: 'categoriesNameList' }),
    tiles,
    grid(boxes),
  ]);
}

const tileOf = (part: Element) =>
  categoryTile(
    shortened(textIn(part, 'name')),
    textIn(part, 'image'),
    tap('opensubcategorylistPage', textIn(part, 'id')),
  );

expose({ showFoodProducts, ShowFoodProducts });
