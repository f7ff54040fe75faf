/*
 * Shows the cart, lets its quantities be edited and its lines removed, and guards the way to the
 * coupon and the checkout. A change that the store answers ends in getCartList, which fetches the
 * lines, draws them and then reads the totals. The shared totalsSettled stands for the latest
 * listing or change, and leaveCartMagento waits for it before a screen shows the stored totals.
 * Whether the cart is being edited is read from the edit button itself, which says "Done" as long
 * as the lines are open.
 */
import { type ShownForm, shownForm } from '../../commerce/addresses/shownForm';
import { wholeIn } from '../../commerce/money';
import { commerce } from '../../commerce/state';
import { all } from '../../platform/elements';
import { html, type Markup, tap } from '../../platform/markup';
import { call } from '../../platform/operations';
import { pause } from '../../platform/pause';
import { persistent, session } from '../../platform/stores';
import { stayingHere } from '../../platform/visits';
import { slide } from '../../platform/widgets/slide';
import { checkNetworkConnection } from '../../shell/alerts';
import { onTabBar } from '../../shell/layout';
import { hideTabBarHere } from '../../shell/navigation/tabBar';
import { button, emptyState, heading } from '../../ui';
import { flashAs, successBox } from '../frame/messages';
import { showStoreScreen, storeScreen } from '../frame/screens';
import { withWaitingLine } from '../frame/waitingLine';
import { alertMessage, fillFromStore, isRefused, sendToStore } from '../store/faults';
import { client } from '../store/keys';
import { hasLines, quoteCall, quoteId } from '../store/quote';
import { type Reply, recordOf, recordsIn } from '../store/replies';
import { logFailure, storeCall } from '../store/requests';
import { CART_NOTICE_TIME, cartLine } from './lines';
import {
  emptyTotals,
  forgetTotals,
  getMagentoDeliveryCharges,
  getTotalCartPrice,
  totalsCard,
} from './totals';

const WAIT = 1000;
const NO_REPLY = 'Network connection problem!';
const goOn = { label: 'Continue Shopping', tap: tap('ecomHomePageMagento') };

/** Ends when the stored totals are those of the quote as it was changed last. */
let totalsSettled: Promise<unknown> = Promise.resolve();

/** For a change of the quote that ends in a new listing. */
export function settleTotals<Result>(change: Promise<Result>): Promise<Result> {
  // The kept promise swallows a failure, so that waiting for it can't fail; the caller gets the
  // change itself and still learns of the failure.
  totalsSettled = change.catch(() => {});
  return change;
}

/** The cart lives on the store: every showing lists it anew. */
export async function cart_viewMagento(): Promise<void> {
  if (!checkNetworkConnection()) return;
  const isHere = stayingHere();
  await withWaitingLine(pause(WAIT));
  // Who has gone elsewhere during the wait must not have the cart put over the new screen.
  if (!isHere()) return;
  showStoreScreen({ place: 'cart', menu: 'cart' }, emptyCartScreen());
  if (onTabBar()) {
    persistent.set('bottomHide', 'ture');
    hideTabBarHere('fixed');
  }
  // Not awaited: the empty screen is up and the lines follow. The listing is registered in
  // totalsSettled before this call returns, so an early tap on a way out already has something to
  // wait for.
  getCartList();
}

/** Its buttons wait for the lines, which the store can refuse to list. */
function emptyCartScreen(): Markup {
  const edit = button({
    id: 'editoncart1',
    label: 'Edit',
    compact: true,
    plain: true,
    tap: tap('showeditOnCartmagento'),
    attributes: html`hidden`,
  });
  const coupon = button({
    id: 'apply_coupon',
    label: 'Apply Coupon Code',
    plain: true,
    tap: tap('leaveCartMagento', 'coupon_Magento'),
  });
  const checkout = button({
    id: 'magentoCheckout',
    label: 'Checkout',
    tap: tap('leaveCartMagento', 'checkout_viewMagento'),
    attributes: html`disabled`,
  });
  return storeScreen(
    [
      html`<div class="ui-line magento-title">${heading('Shopping Cart', { classes: 'ui-grow' })}${edit}</div>`,
      successBox('cart-MSG1', 'Product successfully Added In Your Cart.', 'cart_message'),
      html`<div id="user_tab1"></div>`,
      totalsCard('PAYMENT DETAILS', { id: 'user_tab3', attributes: html`hidden` }, coupon),
    ],
    html`<div class="cart-footer">${button({ ...goOn, plain: true })}${checkout}</div>`,
  );
}

/** Both screens show the stored totals, so they wait for those that are on their way. */
export async function leaveCartMagento(to: 'coupon_Magento' | 'checkout_viewMagento'): Promise<void> {
  const isHere = stayingHere();
  await totalsSettled;
  // The state is checked after the wait, because a listing can turn out empty and a lost update
  // opens the lines again. The coupon asks only that the user is still here; the checkout also
  // needs lines, and none being edited.
  if (isHere() && (to === 'coupon_Magento' || (hasLines() && !isEditing(shownForm())))) call(to);
}

export function getCartList(cart: ShownForm = shownForm()): Promise<void> {
  const listing = fillFromStore(cart.element('user_tab1'), {
    load: () => quoteCall('mobile_cart.cartlist', (quote) => quote),
    draw: (reply) => drawCart(cart, reply),
    failed() {
      // A cart that has been left raises no message and leaves the totals alone.
      if (!isShown(cart)) return;
      forgetTotals(cart);
      alertMessage(NO_REPLY);
    },
  });
  totalsSettled = listing;
  return listing;
}

async function drawCart(cart: ShownForm, reply: Reply): Promise<void> {
  const lines = recordsIn(reply, 'product_id', 'name');
  const isEmpty = lines.length === 0;
  const holder = cart.element('user_tab1') as HTMLElement;
  // The lines are about to be replaced, so quantities typed but not sent are kept by field id and
  // put back after the drawing. A number typed into qty203 thus survives the removal of product
  // 213.
  const typed = new Map(isEditing(cart) ? quantityFields(cart).map(({ id, value }) => [id, value]) : []);
  // An empty cart and a quantity that can't be read both count as "0".
  persistent.set('cart_number', String((!isEmpty && wholeIn(recordOf(reply.pairs).items_qty)) || 0));
  session.set('magentocheckoutFlag', isEmpty ? '0' : '1');
  // During editing the checkout stays shut even with lines, as the store doesn't know the typed
  // quantities yet.
  offerCheckout(cart, !isEmpty && !isEditing(cart));
  for (const id of ['user_tab3', 'editoncart1']) cart.element(id)?.toggleAttribute('hidden', isEmpty);
  holder.innerHTML = html`${isEmpty ? noLines() : lines.map(cartLine)}`.toString();
  if (isEmpty) {
    emptyTotals(cart);
    return flashAs('error', cart.element('cart-MSG1'), CART_NOTICE_TIME, 'No Products Added');
  }
  commerce.cartItemsArray = lines.map((line) => Number(line.product_id));
  session.set('magentocurrency', '$');
  // A removal leaves the other lines as they were being edited.
  if (isEditing(cart)) openControls(cart, true, 0);
  for (const field of quantityFields(cart)) field.value = typed.get(field.id) ?? field.value;
  // Totals that overtook the shipping method would be too low.
  await Promise.all([getMagentoDeliveryCharges(), pause(250)]);
  await getTotalCartPrice(cart);
}

const offerCheckout = (cart: ShownForm, isOffered: boolean): void =>
  void cart.element('magentoCheckout')?.toggleAttribute('disabled', !isOffered);

const noLines = (): Markup =>
  emptyState({
    icon: 'icon-cart',
    title: 'There is no Item in the cart',
    text: '',
    button: { ...goOn, classes: 'cart-update-btn2' },
  });

/**
 * A reply can come after the user has left, so this looks at the page around the given cart and
 * not at the form shown now.
 */
const isShown = (cart: ShownForm): boolean => Boolean(cart.element('user_tab1')?.closest('.page.shown'));

const isEditing = (cart: ShownForm): boolean => cart.element('editoncart1')?.textContent === 'Done';

const inLines = (cart: ShownForm, selector: string): HTMLElement[] =>
  all(selector, cart.element('user_tab1') ?? new DocumentFragment());

const quantityFields = (cart: ShownForm) => inLines(cart, '.qty') as HTMLInputElement[];

/**
 * A duration of 0 is for lines just redrawn, whose controls were open before; without one, slide
 * uses its own.
 */
function openControls(cart: ShownForm, open: boolean, duration?: number): void {
  for (const control of inLines(cart, '.for-editing')) slide(control, open, duration);
  for (const field of quantityFields(cart)) {
    field.readOnly = false;
    field.classList.add('bordered');
  }
}

/** The button that reads "Edit" and "Done" in turn. */
export function showeditOnCartmagento(): void {
  const cart = shownForm();
  if (!isEditing(cart)) return startEditing(cart);
  openControls(cart, false);
  // The checkout can be offered before the update has gone out, since hideeditOnCartMagento
  // registers the change at once and leaveCartMagento waits for it.
  offerCheckout(cart, true);
  hideeditOnCartMagento();
}

function startEditing(cart: ShownForm): void {
  openControls(cart, true);
  offerCheckout(cart, false);
  cart.element('editoncart1')?.replaceChildren('Done');
}

/** Sends the quantities, also when the user has left meanwhile. */
export function hideeditOnCartMagento(): Promise<void> {
  // Taken before the wait, so the quantities come from this cart and go to its quote whatever
  // screen is shown later.
  const [cart, quote] = [shownForm(), Number(quoteId())];
  const edit = cart.element('editoncart1');
  const update = async () => {
    // Disabled during the wait, so a second tap on "Done" can't send the quantities twice.
    edit?.setAttribute('disabled', '');
    await pause(WAIT);
    edit?.removeAttribute('disabled');
    // This ends the editing before the new listing is drawn; with "Done" still there, drawCart
    // would open the lines again and keep the checkout shut.
    edit?.replaceChildren('Edit');
    // The product is read from the field's id: qty203 with a value of 3 gives product 203 and
    // quantity 3. A value that isn't readable as a whole number is sent as 0.
    const lines = quantityFields(cart).map(({ id, value }) => ({
      quoteId: quote,
      product_id: Number(id.slice('qty'.length)),
      qty: wholeIn(value) || 0,
    }));
    const reply = await storeCall('mobile_cart.update', lines).catch(logFailure);
    if (reply) isRefused(reply);
    // After a refusal too, the listing brings back the quantities that the store holds. Only a
    // lost request gets past this line.
    if (reply) return getCartList(cart);
    // The lines show quantities that the store doesn't have: they stay open for another "Done", and the checkout shut.
    if (isShown(cart)) startEditing(cart);
    alertMessage(NO_REPLY);
  };
  // The change covers the wait, the update and the listing after it, so a checkout tapped right
  // after "Done" gets the new totals.
  return settleTotals(withWaitingLine(update()));
}

export function deleteFromCartMagento(itemId: string): Promise<void> {
  const cart = shownForm();
  // The line's id is part of the key, which keeps the removals of two lines apart.
  return sendToStore(`removal ${itemId}`, async () => {
    // A refusal doesn't end the removal: the cart is listed anew either way. A lost request skips
    // the listing.
    isRefused(await storeCall('mobile_cart.remove', [{ quoteId: quoteId(), itemId, store: client.storeId }]));
    await getCartList(cart);
  });
}

export async function bindeditCartMagento(): Promise<void> {
  const isHere = stayingHere();
  // The lines must be there first, because editing opens only the controls that are already drawn.
  await getCartList();
  if (isHere()) showeditOnCartmagento();
}
