/*
 * Adapts the older food catalogue: words for add buttons and empty lists, the look of a dish, and
 * a category screen. Much of it works by filling shared tables on loading, which the shared lists
 * then read; the rest is handed over as arguments when an operation is called. Search word and
 * category name travel through persistent storage, from which the heading is completed after a
 * listing.
 */
import { text } from '../../catalogue/quorvel_language';
import { noProducts } from '../../commerce/catalogue/productBox';
import { storedAmount } from '../../commerce/money';
import { mediaIn, mediaSlide } from '../../commerce/product/media';
import { addLabels, emptyLists } from '../../food/catalogue/boxes';
import { type DishLook, showDetail } from '../../food/catalogue/detail';
import { xmlParser } from '../../food/catalogue/home';
import { listopensubcategorylistPageFood } from '../../food/catalogue/subCategory';
import { showFoodScreen } from '../../food/frame/header';
import { byId } from '../../platform/elements';
import { html, type Markup, tap } from '../../platform/markup';
import { call } from '../../platform/operations';
import { keptText, persistent } from '../../platform/stores';
import { checkNetworkConnection } from '../../shell/alerts';
import { button, heading, screen } from '../../ui';
import { videoSlide } from '../videoSlide';
import { expose } from './expose';

declare module '../../platform/operations' {
  interface Operations {
    openFoodListPage: typeof openFoodListPage;
  }
}
declare module '../../platform/stores' {
  interface PersistentKeys {
    foodcategoryid: string;
    foodcategoryName: string;
  }
}

// One function serves both lists.
addLabels.category = addLabels.featured = () => '+ Add';

/**
 * The blank icon leaves the words alone; a hint is optional.
 */
const inWords = (title: string, hint?: string): Markup => noProducts(title, { hint, icon: '' });

// The entries are functions, so texts are read when an empty list is shown.
emptyLists.category = () => inWords('There is no product added');
emptyLists.featured = () =>
  inWords(`${text.pproductsgg_mcom}${text.eeeeemptygggg_mcom} !`, text.tthereisnofeatureproductgg_mcom);
emptyLists.search = () => inWords(text.no_products_exists_food, text.tryanother_mcom);
emptyLists.subCategory = () => inWords(' EMPTY LIST ');

/**
 * Slides follow the order of `productImage`. A custom film takes its address from the entry of
 * `media` at the same position, so the two lists have to run in step; without such an entry the
 * address is empty.
 */
const DISH_LOOK: DishLook = {
  /** Only the restaurant's own films, and the picture of the cart line, come from `productImageMlt`. */
  slides: (media, record) =>
    mediaIn(record, 'productImage').map((medium, position) =>
      medium.kind === 'custom'
        ? videoSlide(media[position]?.address ?? '')
        : mediaSlide(medium, 'play_youtube_food'),
    ),
  // Compared to the letter: "Veg" gives "veg", "Non-Veg" gives "nonVeg", and anything else, even
  // "veg", gives no type.
  foodType: (given) => (given === 'Veg' ? 'veg' : given === 'Non-Veg' ? 'nonVeg' : ''),
};

/** A category on a screen of its own. No screen leads here, and the dishes still go into the home's pane. */
function openFoodListPage(id: string, escapedName: string): void {
  if (!checkNetworkConnection()) return;
  // The name arrives escaped, so "Main%20Dishes" becomes "Main Dishes" before it is stored and
  // shown.
  const name = unescape(escapedName);
  persistent.set('foodcategoryid', id);
  persistent.set('foodcategoryName', name);
  const toCart = { id: 'checkoutbtn', label: text.checkout_food, tap: tap('bindCart', 'mainpagefood') };
  // The cart button, and the heading's class that goes with it, appear only with a stored flag
  // above 0.
  const hasCart = storedAmount('checkoutFlag') > 0;
  const title = { id: 'product_pageHeader', classes: hasCart ? 'checkOut-BtnName' : undefined };
  // Spreading the name cuts it by whole code points, so a sign made of two units isn't split. Only
  // the heading is cut to 15; the full name is stored and passed on.
  const parts = [
    heading([...name].slice(0, 15).join(''), title),
    hasCart && button(toCart),
    html`<div id="cat-option"></div><div class="food_pro_list"></div>`,
  ];
  // The screen goes up first, so its containers exist when the dishes are asked for.
  showFoodScreen(screen({}, parts));
  call('showFoodProducts', id, name);
}

/** The heading of `openFoodListPage` tells what was listed last. */
function updateListHeading(): void {
  const [title, keyword] = [byId('product_pageHeader'), persistent.get('ecomsearchText')];
  // Only null means that no search took place; an empty keyword still counts as one. A category's
  // name is added to the heading, a search replaces it.
  if (keyword === null) title?.append(keptText('ecomcategoryName'));
  else title?.replaceChildren(`${text.searchresult_mcom}(${keyword})`);
  // Used once, or the next category listed would be headed as a search result.
  persistent.remove('ecomsearchText');
}

expose({
  xmlParser: (categories) => xmlParser(categories, 'Category Not  Added yet.'),
  showDetail: (address) => showDetail(address, DISH_LOOK),
  // `finally` completes the heading after a failed listing too, and passes the failure on to the
  // caller.
  listopensubcategorylistPageFood: (address) =>
    listopensubcategorylistPageFood(address).finally(updateListHeading),
  openFoodListPage,
});
