/*
 * Shows one dish on its own page and stores it for the cart. `openDetailPage` draws an empty page
 * and stores the id, `showProductdetails` asks for the address of the dish's document,
 * `showDetail` loads it, and `showDish` stores the remaining values and fills the page. Between
 * the opening and the reply, the stored id is therefore newer than the stored name and price. A
 * variant of the page can pass `showDetail` a look of its own.
 */
import { text } from '../../catalogue/quorvel_language';
import { askThen, drawDocument, partOfPage } from '../../commerce/catalogue/loading';
import { isPriced, offerPrice, productOf } from '../../commerce/catalogue/products';
import { type Medium, mainPicture, mediaIn, mediaSlide } from '../../commerce/product/media';
import { optionsIn, showPriceWithOptions } from '../../commerce/product/options';
import {
  emptyProductPage,
  fillProductPage,
  priceLine,
  productFacts,
  productIn,
  quantityLine,
} from '../../commerce/product/productPage';
import { ownerMarkup } from '../../platform/cleaning';
import { textIn } from '../../platform/definition';
import { html, type Markup, on, tap } from '../../platform/markup';
import { call, expose } from '../../platform/operations';
import { persistent } from '../../platform/stores';
import { checkNetworkConnection } from '../../shell/alerts';
import { heading, iconButton } from '../../ui';
import { showFoodScreen } from '../frame/header';

declare module '../../platform/operations' {
  interface Operations {
    openDetailPage: typeof openDetailPage;
    showProductdetails: typeof showProductdetails;
    showDetail: typeof showDetail;
    checkConfigProductfood: typeof checkConfigProductfood;
    play_youtube_food: typeof play_youtube_food;
  }
}

export function openDetailPage(id: string): void {
  // Stops before anything is drawn or stored, so without a connection the dish stored last stays
  // as it was.
  if (!checkNetworkConnection()) return;
  const footer = [
    iconButton({
      icon: 'icon-comment',
      label: text.users_reviews_food,
      classes: 'comment',
      tap: tap('showReviewListfood', id),
    }),
    iconButton({ icon: 'icon-share', label: text.share_ui, classes: 'share', tap: tap('showMorefood') }),
  ];
  // A second try opens the same dish again, and its page then takes the place of the one that
  // failed. The id becomes part of a selector, hence the escaping.
  showFoodScreen(emptyProductPage({ id, footer, addLabel: text.add_to_cart_food, add: tap('cart_add') }), {
    inPlaceOf: `.product-detail[data-id="${CSS.escape(id)}"]`,
  });
  persistent.set('productid', id);
  showProductdetails(id);
}

/** A reply that comes after the customer has left is dropped: the cart would sell the next dish at this one's price. */
export const showProductdetails = (id: string): Promise<boolean> =>
  askThen(['food-soap', 'foodproductDetailXml', ['id', id]], (address) => call('showDetail', address), {
    blank: productFacts(),
    // The page of another dish may have been shown since, and the cart goes by the id that is stored at the opening.
    again: () => openDetailPage(id),
  });

/**
 * Reached by name through `call`, with the address alone, so the default look applies unless a
 * caller hands over another.
 */
export const showDetail = (address: string, look = DISH_LOOK): Promise<boolean> =>
  drawDocument(address, (detail) => showDish(productIn(detail), look), { blank: productFacts() });

/** What a variant of the page may have of its own. */
export interface DishLook {
  /**
   * Gets the whole record beside the media, so that a variant can draw slides from other fields of
   * the dish.
   */
  slides(media: Medium[], record: Element): Markup[];
  /** The word that is stored for the service's. The page has marks for "Veg" and "Non-Veg". */
  foodType(given: string): string;
}

const DISH_LOOK: DishLook = {
  slides: (media) => media.map((medium) => mediaSlide(medium, 'play_youtube_food')),
  foodType: (given) => given,
};

/** The kitchen sets no limit. */
const ANY_QUANTITY = '1000000000';

/**
 * Stores the dish and then fills its page, without a wait in between, so that the stored name,
 * picture and price belong to the same record.
 */
function showDish(record: Element, look: DishLook): void {
  const dish = productOf(record);
  const media = mediaIn(record, 'productImageMlt');
  const foodType = look.foodType(textIn(record, 'foodType'));
  persistent.set('backorder', textIn(record, 'backorder'));
  persistent.set('productName', dish.name);
  persistent.set('productImage', mainPicture(media));
  // The price after the reduction, without options: 2.80 for a dish of 3.50 at 20% off.
  // `checkConfigProductfood` starts from this value.
  persistent.set('price', offerPrice(dish));
  persistent.set('currency', dish.currency);
  persistent.set('productdescription', textIn(record, 'description'));
  persistent.set('foodType', foodType);
  persistent.set('quantity', ANY_QUANTITY);
  fillProductPage({
    slides: look.slides(media, record),
    facts: html`<div class="quiet" dir="auto">${textIn(record, 'catName')}</div>${heading(dish.name)}
<div class="price-line">${priceLine(`${dish.currency} `, offerPrice(dish))}${foodMark(foodType)}</div>
<div class="description prose">${ownerMarkup(textIn(record, 'description'))}</div>`,
    quantity: quantityLine(`${text.qty_food}:`),
    options: optionsIn(record),
    onChoice: on('change', 'checkConfigProductfood'),
    canBeAdded: dish.orderable && isPriced(offerPrice(dish)),
  });
  // A sold-out dish loses its options and gets a note behind the place of the add button, which
  // `canBeAdded` has withheld. A dish that is orderable but has no price gets neither button nor
  // note.
  if (dish.orderable) return;
  partOfPage('#configurableProduct')?.toggleAttribute('hidden', true);
  partOfPage('.add-holder')?.insertAdjacentHTML('afterend', '<b class="not-available">Not available</b>');
}

/**
 * Only the two exact words give a mark, with the class `veg` or `non-veg`. Any other word, an
 * empty one included, gives false and draws nothing.
 */
const foodMark = (type: string): Markup | false =>
  (type === 'Veg' || type === 'Non-Veg') &&
  html`<span class="food-mark ${type.toLowerCase()}" role="img" aria-label="${type}"></span>`;

/**
 * Starts from the stored price at each change, never from the one shown, so that earlier choices
 * do not add up.
 */
const checkConfigProductfood = (): void => showPriceWithOptions(persistent.get('price'));

/**
 * A slide without `data-youtube` hands on an empty id.
 */
function play_youtube_food(slide: HTMLElement): void {
  const id = slide.dataset.youtube ?? '';
  call('playYoutubeSong', id, id);
}

expose({ openDetailPage, showProductdetails, showDetail, checkConfigProductfood, play_youtube_food });
