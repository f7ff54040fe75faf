/*
 * Sets the shared catalogue up for the older shop by changing its exported objects in place at
 * import. Most wording is given as functions, so a text is looked up when it is needed and not
 * when this module loads.
 */
import { text } from '../../catalogue/quorvel_language';
import { shopLists } from '../../shop/catalogue/boxes';
import { shopMedia } from '../../shop/catalogue/detail';
import { homeWaits, showShopHome } from '../../shop/catalogue/home';
import { featuredLoad } from '../../shop/catalogue/selections';
import { catalogueWords } from '../../shop/catalogue/words';
import { videoSlide } from '../videoSlide';

export const catalogueOperations = { ecomCategories: showShopHome };

homeWaits.strip = 500;
featuredLoad.quiet = true;

for (const list of Object.values(shopLists)) {
  list.needsStock = false;
  list.addLabel = () => '+ Add';
}
// Must follow the loop, which would otherwise put the fixed label back.
shopLists.category.addLabel = () => `+ ${text.Add}`;

Object.assign(catalogueWords, {
  emptySearch: () => text.empty_mcom,
  firstOrder: () => text.popularityg_mcom,
  emptyCategory: () => text.msgg_mcom,
  quantity: () => 'Qty:',
  soldOut: () => [text.sorryg_mcom, text.quantityoutofstock_mcom],
  noOffers: () => [
    `${text.pproductsgg_mcom} `,
    `${text.eeeeemptygggg_mcom}!`,
    text.tthereisnofferedproductgg_mcom,
  ],
  noFeatured: () => [
    text.pproductsgg_mcom,
    `${text.eeeeemptygggg_mcom} !`,
    text.tthereisnofeatureproductgg_mcom,
  ],
} satisfies typeof catalogueWords);

/**
 * Takes the shared function out before replacing it. Calling shopMedia.slide inside the new one
 * would call itself without end.
 */
const { slide } = shopMedia;
shopMedia.slide = (medium) => (medium.kind === 'custom' ? videoSlide(medium.address) : slide(medium));
