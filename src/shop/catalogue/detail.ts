/*
 * Shows the page of one product and stores what later steps need to know about it. Opening stores
 * the product's id and asks for its record; the reply first puts up an empty page, and the record
 * then fills in slides, facts, quantity and options. Persistent storage links the steps: the empty
 * page takes its id from there, an option's change takes the price, and the full description is
 * kept there while the page shows only its beginning. The id must therefore be stored before the
 * request, and the other values are replaced each time a record is drawn.
 */
import { text } from '../../catalogue/quorvel_language';
import { askThen, drawDocument, partOfPage, type Request } from '../../commerce/catalogue/loading';
import { isPriced, offerPrice, productOf } from '../../commerce/catalogue/products';
import { numberIn, wholeIn } from '../../commerce/money';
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
import { commerce } from '../../commerce/state';
import { ownerMarkup } from '../../platform/cleaning';
import { textIn } from '../../platform/definition';
import { hide } from '../../platform/elements';
import { html, type Markup, on, tap, thisElement, thisText } from '../../platform/markup';
import { call, expose } from '../../platform/operations';
import { keptText, persistent } from '../../platform/stores';
import { laterHere } from '../../platform/visits';
import { alertPopUp, checkNetworkConnection } from '../../shell/alerts';
import { currentUser } from '../../shell/start/userCheck';
import { heading, iconButton, turn } from '../../ui';
import { showShopScreen, startBadgeCount } from '../frame/header';
import { cutString } from './description';
import { catalogueWords } from './words';

declare module '../../platform/operations' {
  interface Operations {
    openEcomDetailPage: typeof openEcomDetailPage;
    showEcomProductdetails: typeof showEcomProductdetails;
    showEcomDetail: typeof showEcomDetail;
    checkConfigProduct: typeof checkConfigProduct;
    limit: typeof limit;
    play_youtube_ecom: typeof play_youtube_ecom;
  }
}

export function openEcomDetailPage(productId: string | number): void {
  startBadgeCount();
  if (!checkNetworkConnection()) return;
  hide('reload');
  // The reply hands on only a document address, so showEcomDetail reads the id back from this key.
  // Storing it after the request could show the page under the previous product's id.
  persistent.set('EcomProductId', String(productId));
  showEcomProductdetails(productId);
}

export const showEcomProductdetails = (productId: string | number): Promise<boolean> =>
  askThen(detailRequest(productId), showEcomDetail);

/** The customer's address marks what is on his wishlist. */
export const detailRequest = (productId: string | number): Request => [
  'ecomm-soap',
  'productDetailXml',
  ['emailId', currentUser() || null],
  ['id', productId],
];

/**
 * The empty page goes up before the network is checked, so it is already there if the connection
 * is lost between the two requests. A page for the same id is named as the one to replace; the id
 * is escaped because it stands inside a selector.
 */
async function showEcomDetail(documentAddress: string): Promise<boolean> {
  const id = keptText('EcomProductId');
  const footer = footerButtons(id);
  showShopScreen(
    emptyProductPage({ id, footer, addLabel: text.add_to_cart_mcom, add: tap('addToCartEcom') }),
    { inPlaceOf: `.product-detail[data-id="${CSS.escape(String(id))}"]` },
  );
  if (!checkNetworkConnection()) return false;
  return drawDocument(documentAddress, (detail) => showProduct(productIn(detail)), {
    blank: productFacts(),
    // Trying again starts from the opening and asks the service for a new document address,
    // instead of fetching the old one once more.
    again: () => openEcomDetailPage(id),
  });
}

/** An older script shows a product's own videos otherwise. */
export const shopMedia = { slide: (medium: Medium): Markup => mediaSlide(medium, 'play_youtube_ecom') };

/**
 * The class on the first button is more than styling: showProduct finds the button by it to mark a
 * product that is on the wishlist. The last button hands itself to showMore, which keeps the
 * fold's state in the button's own classes.
 */
const footerButtons = (id: string): Markup[] => [
  iconButton({
    icon: 'icon-heart',
    label: text.wishlist_mcom,
    classes: 'like',
    tap: tap('addLikes', id, thisElement),
  }),
  iconButton({
    icon: 'icon-comment',
    label: text.users_reviews_mcom,
    classes: 'comment',
    tap: tap('showReviewList', id),
  }),
  iconButton({
    icon: 'icon-down-open',
    label: text.more_ui,
    classes: 'more',
    tap: tap('showMore', thisElement),
  }),
];

function showProduct(record: Element): void {
  const product = productOf(record);
  const [description, weight] = [textIn(record, 'description'), textIn(record, 'weight_value')];
  const [media, options, price] = [mediaIn(record, 'productImage'), optionsIn(record), offerPrice(product)];
  // A stock of 0 or less counts as sold out. The product is still shown in full, but it can't be
  // added and a notice follows.
  const inStock = wholeIn(product.stock) > 0;
  persistent.set('currency', product.currency);
  persistent.set('ecomquantity', product.stock);
  persistent.set('ecomproductId', product.id);
  persistent.set('ecomproductName', product.name);
  // This is the offer price before any option is chosen, and checkConfigProduct starts from it.
  persistent.set('ecomprice', price);
  persistent.set('ecomproductImage', mainPicture(media));
  // Stored uncut, because the page gets only the first 30 pieces between blanks. A description of
  // 45 such pieces shows 30 and then three dots; showMore takes the rest from here.
  persistent.set('ecomproductdescription', description);
  persistent.set('ecomproductweight_value', weight);
  // Written only for a product without options; otherwise this method leaves the key as it stands.
  if (options.length === 0) persistent.set('ecomconfigProduct', 'false');
  // The page must already be up, since this fills the empty one that showEcomDetail has drawn.
  // Name, description and weight come from the shop's owner and may hold markup, so they pass
  // through ownerMarkup.
  fillProductPage({
    slides: media.map(shopMedia.slide),
    facts: html`${heading(ownerMarkup(product.name), { id: 'productName' })}
<div class="price-line">${priceLine(product.currency, price)}<span class="stok"></span></div>
<div id="pDiscription" class="description prose">${ownerMarkup(cutString(description, 30))}</div>`,
    quantity: quantityLine(catalogueWords.quantity(), {
      attributes: on('keyup', 'limit', thisText, product.stock),
      note: html`<div class="weight_value quiet">${ownerMarkup(cutString(weight, 30))}</div>`,
    }),
    options,
    onChoice: on('change', 'checkConfigProduct'),
    canBeAdded: inStock && isPriced(price),
  });
  // Kept as the text the service sent. Only a value that reads as 1 turns the heart on; an empty
  // text reads as 0 and leaves it off.
  commerce.saveWishList = textIn(record, 'wishlist');
  turn(partOfPage('.like'), Number(commerce.saveWishList) === 1);
  // The notice waits half a second, so the page is drawn before the message covers it.
  if (!inStock) laterHere(() => alertPopUp(...catalogueWords.soldOut()), 500);
}

const checkConfigProduct = (): void => showPriceWithOptions(persistent.get('ecomprice'));

/** Keeps the typed quantity between 0 and the stock. */
function limit(value: string, stock: string): void {
  // With a stock of 5, a typed 7 becomes 5, -2 becomes 0 and 3 stays as typed. The stock is the
  // one written into the field's handler when the page was drawn, so a later change at the service
  // isn't noticed here.
  const field = partOfPage<HTMLInputElement>('#quantity');
  if (field && numberIn(value) < 0) field.value = '0';
  else if (field && numberIn(value) > wholeIn(stock)) field.value = String(wholeIn(stock));
}

function play_youtube_ecom(slide: HTMLElement): void {
  call('playYoutubeSong', slide.dataset.youtube ?? '', '');
}

// The markup names its handlers as strings, such as limit and checkConfigProduct, so a new name
// has to be changed there as well.
expose({
  openEcomDetailPage,
  showEcomProductdetails,
  showEcomDetail,
  checkConfigProduct,
  limit,
  play_youtube_ecom,
});
