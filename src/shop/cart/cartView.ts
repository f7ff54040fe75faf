import { text } from '../../catalogue/quorvel_language';
import {
  type CartLine,
  type CartScreen,
  cartMessage,
  cartScreen,
  emptyCart,
} from '../../commerce/cart/cartMarkup';
import { drawCartLines, fillPart, linesToDraw, shownParts, showParts } from '../../commerce/cart/shownCart';
import {
  type CartSlot,
  cartLines,
  restoreCurrency,
  SHOP_CART,
  shownOptions,
} from '../../commerce/cart/slots';
import { whenTotalled } from '../../commerce/charges/drawing';
import { withCurrency } from '../../commerce/charges/summaryRows';
import { html, type Markup, on, tap, thisElement } from '../../platform/markup';
import { call, expose } from '../../platform/operations';
import { persistent } from '../../platform/stores';
import { levelInView } from '../../shell/navigation/way';
import { closeSideMenu } from '../../ui';
import { resetEcomHeader, showShopScreen } from '../frame/header';
import { continueShopping } from '../frame/navigation';
import { ecommMiscTax } from './charges';

declare module '../../platform/operations' {
  interface Operations {
    ecomCart_View: typeof ecomCart_View;
    ecomContinueCheckout: typeof ecomContinueCheckout;
  }
}

/** Opens the cart. Every change is stored first and then comes here, so no total is ever edited in place. */
function ecomCart_View(_getTmp?: string): Promise<unknown> | undefined {
  return openCart(shopCartScreen());
}

export function openCart(screen: CartScreen): Promise<unknown> | undefined {
  closeSideMenu();
  persistent.set('Fromecomcart', 'true');
  // A cart that is shown stays where it is scrolled to, with its lines, while the new amounts are on their way.
  if (shownParts(`.${screen.className}`).length > 0) resetEcomHeader(levelInView());
  else {
    // A deletion leaves the edit mode on, for the cart that it was made in.
    persistent.set('ecomDeleteCalled', 'false');
    showShopScreen(cartScreen(screen));
  }
  return ecommMiscTax();
}

/** Draws the lines, or the empty cart, which starts again at slot 1 and forgets its coupon. */
export function drawLines(empty: Markup): CartSlot[] {
  const lines = linesToDraw(SHOP_CART);
  const hasLines = lines.length > 0;
  restoreCurrency(SHOP_CART);
  persistent.set('ecomcartQuantitywise', String(lines.length));
  persistent.remove('ecomcheckoutFlag');
  if (hasLines) drawCartLines(lines, (slot) => shopLine(slot, lines));
  else fillPart('#user_tab1', empty);
  showParts('#editoncart, .cart-details, #footer-nav', hasLines);
  if (persistent.get('ecomDeleteCalled') === 'true') fillPart('#editoncart', 'Done');
  if (!hasLines) {
    persistent.set('ecomcart', '0');
    persistent.set('ecomdiscountType', '');
    persistent.set('ecomcouponDiscount', '0.00');
  }
  return lines;
}

export const shopCartScreen = (): CartScreen => ({
  className: 'main-ecom-cart-div',
  zeroQuantity: text.quantityshouldbegreaterthanzerog_mcom,
  edit: { label: text.edit_mcom, tap: tap('showeditOnCartEcom') },
  total: { label: text.total_payable_amount_mcom, id: 'grandTotal' },
  coupon: shopCouponRow(text.apply_coupon_code_mcom),
  details: text.payment_details_mcom,
  goOn: continueShopping(),
  pay: { label: text.pay_now_mcom, tap: tap('ecomContinueCheckout') },
  more: html`${cartMessage('cart-MSG1', text.productsuccessfullyaddedinyourcartg_mcom)}
<a href="#" hidden ${tap('showEcomCouponPage')}></a>`,
});

export const shopCouponRow = (label: string): CartScreen['coupon'] => ({
  id: 'couponCode',
  hint: text.enter_your_coupon_code_if_you_have_one_mcom,
  label,
  tap: tap('applyEcomCoupon'),
});

const shopLine = (slot: CartSlot, lines: readonly CartSlot[]): CartLine => ({
  name: nameIn(slot, lines),
  price: withCurrency(slot.price),
  quantityLabel: `${text.qty_mcom} : `,
  onOpen: tap('openEcomDetailPage', slot.productId),
  onStep: tap('ecomQuantityManage', thisElement, slot.n, slot.price),
  onTyped: on('change', 'onQuantityChange', slot.n),
  onDelete: tap('deleteEcomFromCart', slot.n),
});

/** "Shirt(Large,Ribbon)". Only where that would be another line's name too do the values carry the names of their options. */
function nameIn(slot: CartSlot, lines: readonly CartSlot[]): string {
  const nameOf = ({ name, optionValues }: CartSlot) => (optionValues ? `${name}(${optionValues})` : name);
  const isTwofold = lines.some((other) => other.n !== slot.n && nameOf(other) === nameOf(slot));
  return isTwofold && slot.optionValues ? `${slot.name}(${shownOptions(slot)})` : nameOf(slot);
}

export const shopEmptyCart = (
  heading = text.your_cart_is_ecom + text.empty_mcom,
  line = text.add_items_to_it_now_mcom,
): Markup =>
  html`${emptyCart({ heading, line, goOn: continueShopping() })}
<button type="button" hidden ${tap('homeecom')}>${text.gotohomeg_mcom}</button>`;

/** The cart's footer. Lines that are all sold out would go out as a free order of nothing. */
function ecomContinueCheckout(): void {
  if (!cartLines(SHOP_CART).some((line) => line.quantity > 0)) return;
  whenTotalled(SHOP_CART, () => call('ecomcheckoutView'));
}

expose({ ecomCart_View, ecomContinueCheckout });
