/** The two lists that the menu offers beside the categories: featured dishes, and those on offer. */
import { text } from '../../catalogue/quorvel_language';
import { askThen } from '../../commerce/catalogue/loading';
import { productsIn } from '../../commerce/catalogue/products';
import { drawSelection, NO_OFFERS, selectionScreen } from '../../commerce/catalogue/selections';
import type { Markup } from '../../platform/markup';
import { expose } from '../../platform/operations';
import { showFoodScreen } from '../frame/header';
import { closeFoodMenu } from '../frame/menu';
import { emptyLists, foodBox } from './boxes';

declare module '../../platform/operations' {
  interface Operations {
    FeaturedProductsFood: typeof FeaturedProductsFood;
    displayFeaturedProductsFood: typeof displayFeaturedProductsFood;
    offeredProductsFood: typeof offeredProductsFood;
    displayOffredProductsFood: typeof displayOffredProductsFood;
  }
}

/**
 * Closes the menu at once, before the reply, because the choice was made there. The new screen is
 * drawn only when the list has arrived.
 */
export function FeaturedProductsFood(): Promise<boolean> {
  closeFoodMenu();
  return askThen(['food-soap', 'getFeaturedProductXml'], displayFeaturedProductsFood);
}

/**
 * The title and boxes are made inside the callback, so they are built from the loaded document. An
 * empty list takes the same path and is dealt with in `show`.
 */
const displayFeaturedProductsFood = (address: string) =>
  drawSelection(address, 1000, (list) =>
    show(
      text.featured_product_food,
      productsIn(list, 'product').map((dish) => foodBox(dish, 'featured')),
    ),
  );

export function offeredProductsFood(): Promise<boolean> {
  closeFoodMenu();
  // `NO_OFFERS` is a message in the place of an address. It has to be caught here, before
  // `displayOffredProductsFood` would try to load it as a document.
  return askThen(['food-soap', 'offeredProductList'], (reply) =>
    reply === NO_OFFERS ? show('', []) : displayOffredProductsFood(reply),
  );
}

/**
 * The dishes stand under `productDetail` here, not `product`. Each is marked as offered whatever
 * its record says, because `foodBox` shows the reduction only then: a discount of 20 becomes
 * "20%OFF".
 */
const displayOffredProductsFood = (address: string) =>
  drawSelection(address, 1000, (list) =>
    show(
      text.offer_product_food,
      productsIn(list, 'productDetail').map((dish) => foodBox({ ...dish, offered: true }, 'offers')),
    ),
  );

/**
 * The third argument is false as long as there are boxes, so the empty state is made only for a
 * list without any.
 */
function show(title: string, boxes: Markup[]): void {
  showFoodScreen(selectionScreen(title, boxes, boxes.length === 0 && emptyLists.featured()));
}

// Has to stand last: the `const` functions above have no value until their own lines have run.
expose({ FeaturedProductsFood, displayFeaturedProductsFood, offeredProductsFood, displayOffredProductsFood });
