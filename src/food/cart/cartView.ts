/*
 * Shows the food cart: a screen with its lines, or a panel that leads back to the menu when no
 * line is stored. Opening picks one of the two by the stored lines, then hands over to the drawing
 * step, which can also run alone to redraw a cart on show. Drawing reads the slots, fills the rows
 * and passes their subtotal to a function that gets the charges. Screen, line layout and totals
 * come in as parameters, so the exported functions can serve another look of the same cart.
 */
import { text } from '../../catalogue/quorvel_language';
import { type CartLine, type CartScreen, cartScreen, emptyCart } from '../../commerce/cart/cartMarkup';
import { drawCartLines, fillPart, linesToDraw, shownParts, showParts } from '../../commerce/cart/shownCart';
import { type CartSlot, cartLines, FOOD_CART, shownOptions, subtotalOf } from '../../commerce/cart/slots';
import { beginDrawing, endDrawing } from '../../commerce/charges/drawing';
import { amountIn } from '../../commerce/money';
import { drawer } from '../../platform/drawer';
import { show } from '../../platform/elements';
import { type Markup, on, tap, thisElement } from '../../platform/markup';
import { call, expose } from '../../platform/operations';
import { persistent } from '../../platform/stores';
import { onSlideMenu } from '../../shell/layout';
import { hideTabBar } from '../../shell/navigation/tabBar';
import { shortened } from '../catalogue/boxes';
import { showFoodScreen } from '../frame/header';
import { drawTotals } from './totals';

declare module '../../platform/operations' {
  interface Operations {
    bindCart: typeof bindCart;
    bindCartView: typeof bindCartView;
  }
}

/** Opens the cart, or the panel that says it is empty. */
function bindCart(_origin?: string): Promise<void> | undefined {
  return openCart(foodCartScreen(), emptyFoodCart());
}

/**
 * Gives undefined when the empty panel is shown, as nothing is left to draw; otherwise the promise
 * of bindCartView.
 */
export function openCart(screen: CartScreen, empty: Markup): Promise<void> | undefined {
  call('closeFoodMenu');
  show('mainbackfoodecom');
  if (onSlideMenu()) drawer.close();
  if (cartLines(FOOD_CART).length === 0) {
    // Both selectors are needed: the panel may follow a cart whose last line has gone, or an
    // earlier empty panel.
    showFoodScreen(empty, { inPlaceOf: `.${screen.className}, .cart-empty` });
    return undefined;
  }
  // A cart that is shown stays where it is scrolled to.
  if (shownParts(`.${screen.className}`).length === 0) {
    // A deletion leaves the edit mode on, for the cart that it was made in.
    persistent.set('DeleteCalled', 'false');
    showFoodScreen(cartScreen(screen));
  }
  hideTabBar();
  return call('bindCartView');
}

/** Draws the lines, then asks for their charges and draws the totals. */
const bindCartView = (): Promise<void> => drawLines(foodLine, drawTotals);

export async function drawLines(
  lineOf: (slot: CartSlot) => CartLine,
  total: (subtotal: number) => Promise<unknown>,
): Promise<void> {
  const lines = linesToDraw(FOOD_CART);
  const hasLines = lines.length > 0;
  // Begun before the first part changes, and ended once on either path: below for a cart without
  // lines, otherwise by the total function, which has to call endDrawing itself as drawTotals
  // does.
  beginDrawing(FOOD_CART);
  if (hasLines) drawCartLines(lines, lineOf);
  else fillPart('#user_tab1', noLines());
  showParts('#editoncart, .cart-details, #footer-nav', hasLines);
  // While a deletion's edit mode lasts, a redraw must keep this very word, since isEditing
  // compares the control's text with it.
  if (persistent.get('DeleteCalled') === 'true') fillPart('#editoncart', 'Done');
  if (hasLines) await total(subtotalOf(lines));
  else {
    // The counterpart of the "1" that drawTotals stores, which is not reached without lines.
    persistent.set('checkoutFlag', '0');
    endDrawing(FOOD_CART);
  }
}

export const foodCartScreen = (): CartScreen => ({
  className: 'food-cart',
  zeroQuantity: 'Quantity should be greater than zero',
  edit: { label: text.edit_mcom, tap: tap('showeditOnCart') },
  total: { label: `${text.total_payable_amount_food}:`, id: 'grandTotalfood' },
  coupon: {
    id: 'couponCodeee',
    hint: text.enter_your_coupon_code_if_you_have_one_food,
    label: text.apply_coupon_code_food,
    tap: tap('showCouponPage'),
  },
  details: text.payment_details_food,
  goOn: { label: text.continue_shopping_food, tap: tap('goToHomePageFood') },
  pay: { label: text.pay_now_food, tap: tap('continueCheckout') },
});

/**
 * What remains of the slot after the named members goes to shownOptions as the note. The number n
 * ties the step, typing and delete controls to their slot.
 */
export const foodLine = ({ n, productId, name, price, currency, ...options }: CartSlot): CartLine => ({
  name: shortened(name),
  note: shownOptions(options),
  price: `${currency} ${amountIn(price)}`,
  quantityLabel: `${text.qty_food}: `,
  onOpen: tap('openDetailPage', productId),
  onStep: tap('foodQuantityManage', thisElement, n, price),
  onTyped: on('change', 'foodQuantityTyped', n),
  onDelete: tap('deleteFromCart', n),
});

const noLines = (): Markup =>
  emptyCart({
    heading: text.cartemptyg_mcom + text.eemptyg_mcom,
    line: text.additemnowg_mcom,
    goOn: toMenu(),
  });

const emptyFoodCart = (): Markup =>
  emptyCart({
    heading: `${text.your_cart_is_food.trim()} ${text.empty_food}`,
    line: text.add_items_to_it_now_food,
    goOn: toMenu(),
  });

const toMenu = () => ({ label: text.continue_shopping_food, tap: tap('categoriesListView') });

expose({ bindCart, bindCartView });
