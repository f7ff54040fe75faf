/** The two lists that the menu offers beside the categories: products on offer, and featured ones. */

import { text } from '../../catalogue/quorvel_language';
import { askThen } from '../../commerce/catalogue/loading';
import { noProducts } from '../../commerce/catalogue/productBox';
import { productsIn } from '../../commerce/catalogue/products';
import { drawSelection, NO_OFFERS, selectionScreen } from '../../commerce/catalogue/selections';
import { commerce } from '../../commerce/state';
import { html, type Markup } from '../../platform/markup';
import { expose } from '../../platform/operations';
import { checkNetworkConnection } from '../../shell/alerts';
import { shopModule } from '../account/module';
import { showShopScreen } from '../frame/header';
import { continueShopping } from '../frame/navigation';
import { shopBox } from './boxes';
import { catalogueWords, type EmptyWords } from './words';

declare module '../../platform/operations' {
  interface Operations {
    showOfferProducts: typeof showOfferProducts;
    displayOfferProducts: typeof displayOfferProducts;
    getFeaturedProducts: typeof getFeaturedProducts;
    displayFeaturedProducts: typeof displayFeaturedProducts;
  }
}

/**
 * The menu closes even without a network, while the screen then stays as it was.
 */
export async function showOfferProducts(): Promise<boolean> {
  shopModule.closeMenu();
  if (!checkNetworkConnection()) return false;
  return askThen(['ecomm-soap', 'offeredProductList'], (reply) => {
    // The service answers either with this marker or with a document address. The marker has to be
    // caught first, or it would be fetched as if it were an address.
    if (reply !== NO_OFFERS) return displayOfferProducts(reply);
    return show('', [], emptyList(catalogueWords.noOffers()));
  });
}

/**
 * Passes false where the notice for an empty list would go, since a shop without offers is told by
 * the marker before this step.
 */
const displayOfferProducts = (documentAddress: string) =>
  drawSelection(documentAddress, 0, (list) =>
    show(
      text.offers_mcom,
      productsIn(list, 'productDetail').map((product) => shopBox(product, 'offers')),
      false,
    ),
  );

/** An older script loads the featured products without the overlay. */
export const featuredLoad = { quiet: false };

export async function getFeaturedProducts(): Promise<boolean> {
  shopModule.closeMenu();
  if (!checkNetworkConnection()) return false;
  // The same settings object goes to the request here and to the drawing below. Changing its quiet
  // field, rather than replacing the object, therefore reaches both steps at their next call.
  return askThen(['ecomm-soap', 'getFeaturedProductXml'], displayFeaturedProducts, featuredLoad);
}

const displayFeaturedProducts = (documentAddress: string) =>
  drawSelection(
    documentAddress,
    1000,
    (list) => {
      const products = productsIn(list, 'product');
      // Ids and pictures lie in two lists with the same order, so one index finds both for a
      // product. Each drawing replaces both lists, and a reply without products leaves them empty.
      commerce.fProductID = products.map((product) => product.id);
      commerce.fProductImage = products.map((product) => product.picture);
      // False as soon as there is one product; otherwise the markup to show in place of the list.
      const empty = products.length === 0 && emptyList(catalogueWords.noFeatured());
      show(
        text.featured_product_mcom,
        products.map((product) => shopBox(product, 'featured')),
        empty,
      );
    },
    featuredLoad,
  );

/**
 * Takes its parameters from selectionScreen, so a change there is checked at every call here.
 */
const show = (...parts: Parameters<typeof selectionScreen>): void =>
  showShopScreen(selectionScreen(...parts));

/**
 * Nothing is put between the two parts of the heading, so a blank between them has to come with
 * the words, as the one at the end of the first part for offers does.
 */
const emptyList = ([start, end, hint]: EmptyWords): Markup =>
  noProducts(html`${start}<span>${end}</span>`, { hint, button: continueShopping() });

expose({ showOfferProducts, displayOfferProducts, getFeaturedProducts, displayFeaturedProducts });
