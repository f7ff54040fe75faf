/*
 * Shows the wish list, removes products from it and handles the heart of a product page.
 * `showWishListProducts` asks for the list and passes the address in the reply to
 * `parseWishListProducts`, which draws a box for each product. A box's remove button leads to
 * `removeFromWishlist`, which ends by showing the list afresh. Users without a wish list get the
 * sign-in prompt or an alert instead.
 */
import { text } from '../../catalogue/quorvel_language';
import { askThen, drawDocument } from '../../commerce/catalogue/loading';
import { nothingThere } from '../../commerce/myOrders/orderMarkup';
import { isConnected } from '../../commerce/reviews/connection';
import { changeWishlist, hasWishlist, signInPrompt, toggleLike } from '../../commerce/reviews/likes';
import { elementsIn, textIn } from '../../platform/definition';
import { html, type Markup, tap } from '../../platform/markup';
import { call, expose } from '../../platform/operations';
import { pause } from '../../platform/pause';
import { alertPopUp, checkNetworkConnection } from '../../shell/alerts';
import { sendOnce } from '../../shell/sendOnce';
import { currentUser } from '../../shell/start/userCheck';
import { card, grid, heading, iconButton, picture, screen, showSaved } from '../../ui';
import { continueShopping } from '../frame/navigation';
import { shopModule } from './module';

declare module '../../platform/operations' {
  interface Operations {
    showWishListProducts: typeof showWishListProducts;
    parseWishListProducts: typeof parseWishListProducts;
    addLikes: typeof addLikes;
    removeFromWishlist: typeof removeFromWishlist;
  }
}

/** An older script words these otherwise. */
export const wishlistWords = {
  createAccount: () => text.create_account_mcom,
  // Typed as the parameter list of `nothingThere`, so the result can be spread straight into that
  // call.
  empty: (): Parameters<typeof nothingThere> => [
    [text.products_mcom, text.empty_mcom],
    text.there_is_no_wishlist_product_mcom,
    continueShopping(),
  ],
};

async function showWishListProducts(): Promise<void> {
  shopModule.closeMenu();
  if (!hasWishlist()) {
    return shopModule.show(prompt());
  }
  if (!isConnected()) return;
  // The reply is either this fixed sentence or the address of the list's document, so the sentence
  // has to be compared before the reply is used as an address.
  await askThen(['ecomm-soap', 'wishList', ['email', currentUser()]], (reply) =>
    reply === 'no wishlist available'
      ? shopModule.show(nothingThere(...wishlistWords.empty()), { inPlaceOf: '.wish-list' })
      : parseWishListProducts(reply),
  );
}

async function parseWishListProducts(address: string): Promise<void> {
  if (!checkNetworkConnection()) return;
  await drawDocument(address, (list) => {
    const boxes = grid(elementsIn(list, 'wishlistDetail').map(wishedBox), { classes: 'wish-list' });
    // Uses the same class as the empty list, so either can take the other's place.
    shopModule.show(screen({}, [heading(text.wishlist_mcom), boxes]), { inPlaceOf: '.wish-list' });
  });
}

function wishedBox(product: Element): Markup {
  // The product's id travels in the tap itself, so removal doesn't depend on the box's position in
  // the list.
  const remove = tap('removeFromWishlist', textIn(product, 'productId'));
  // An empty `productImage` falls back to the stock picture, because `||` also passes over an
  // empty text.
  return card(
    [
      picture(textIn(product, 'productImage') || 'images/ecom-image.png', { shape: 'square' }),
      iconButton({ icon: 'icon-cancel', label: text.remove_ui, classes: 'wishlist', tap: remove }),
      html`<div class="box-name ui-clamp" dir="auto">${textIn(product, 'productName')}</div>`,
      html`<div class="ui-price"><bdi>${textIn(product, 'currency')}${textIn(product, 'price')}</bdi></div>`,
    ],
    { classes: 'product_box' },
  );
}

/** The heart of a product page. */
const addLikes = (productId: string, heart: HTMLElement): Promise<void> =>
  toggleLike(productId, heart, () => shopModule.show(html`${prompt()}${call('ecomSubMenu')}`));

async function removeFromWishlist(productId: string): Promise<void> {
  if (!hasWishlist())
    return alertPopUp(`${text.eeeerrorggg_mcom} !`, text.missingrequiredfieldspleasereloginntragaingg_mcom);
  if (!isConnected()) return;
  // The key contains the product's id: repeated taps on one product share a key, while removals of
  // two products have different ones.
  await sendOnce(`unwish ${productId}`, {
    async send(isHere) {
      // A truthy result ends the removal without drawing the list again.
      if (await changeWishlist(productId, 'remove')) return;
      await pause(1000);
      // Asked after the pause, since the user may have gone elsewhere within that second, and the
      // list would then cover another page.
      if (isHere()) await showSaved(showWishListProducts);
    },
  });
}

const prompt = (): Markup =>
  signInPrompt(
    { label: wishlistWords.createAccount(), tap: tap('ecomSignUpView') },
    { label: text.sign_in_mcom, tap: tap('loginEcommerce') },
  );

expose({ showWishListProducts, parseWishListProducts, addLikes, removeFromWishlist });
