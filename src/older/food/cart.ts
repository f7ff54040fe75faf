/*
 * Draws the older food cart on top of the current one: it changes labels, the choice of charge
 * rows and the rules of edit mode, and leaves lines, quantities and sums to the shared cart.
 * `bindCart` opens the screen, `bindCartView` fills it with lines and totals, and `followEditMode`
 * then brings the controls in line with the editing state.
 */
import { text } from '../../catalogue/quorvel_language';
import { shownParts, showParts } from '../../commerce/cart/shownCart';
import { noProducts } from '../../commerce/catalogue/productBox';
import { miscTaxRows } from '../../commerce/charges/miscTax';
import { summaryRow } from '../../commerce/charges/summaryRows';
import { twoDecimals } from '../../commerce/money';
import { commerce } from '../../commerce/state';
import { backOrders } from '../../food/cart/backOrders';
import { drawLines, foodCartScreen, foodLine, openCart } from '../../food/cart/cartView';
import { passMinimum } from '../../food/cart/minimumOrder';
import { hideeditOnCart, isEditing, showeditOnCart } from '../../food/cart/quantities';
import { applyTip, drawTotals, foodRows, tipRow } from '../../food/cart/totals';
import { html, type Markup, tap } from '../../platform/markup';
import { persistent } from '../../platform/stores';
import { expose } from './expose';

// Set on loading, for the shared back orders as a whole.
backOrders.standAlone = false;

/**
 * The current screen is copied at each opening, nested parts included, so its own objects keep
 * their labels.
 */
function bindCart(): Promise<void> | undefined {
  const current = foodCartScreen();
  const screen = {
    ...current,
    className: 'older-food-cart',
    coupon: { ...current.coupon, hint: 'Enter coupon code' },
    goOn: { ...current.goOn, label: 'Continue Shopping' },
    pay: { ...current.pay, label: text.proceed_to_pay_food },
  };
  return openCart(screen, emptyCart());
}

export const emptyCart = (): Markup =>
  noProducts(text.cartemptyg_mcom + text.eemptyg_mcom, {
    icon: '',
    hint: text.additemnowg_mcom,
    button: { label: text.continue_shopping_mcom, tap: tap('categoriesListView') },
  });

function bindCartView(): Promise<void> {
  const totalled = drawLines(
    (slot) => ({ ...foodLine(slot), quantityLabel: 'qty : ' }),
    (subtotal) => drawTotals(subtotal, chargeRows),
  );
  // Has to follow the drawing, because it looks up the lines on screen. It doesn't wait for the
  // totals, whose promise goes to the caller.
  followEditMode();
  return totalled;
}

/** Lines are deleted and quantities typed in edit mode only, and the checkout waits for its end. */
function followEditMode(): void {
  showParts('.cart-delete', isEditing());
  for (const field of shownParts('.cart-line input')) field.toggleAttribute('readonly', !isEditing());
  // While editing, the footer's buttons are disabled; `continueCheckout` checks the same state for
  // calls that come another way.
  for (const proceed of shownParts('#footer-nav button')) proceed.toggleAttribute('disabled', isEditing());
}

function chargeRows(): Markup {
  const { subtotal, tax, discount, delivery, coupon, total } = foodRows();
  // An empty note drops the rate from these three rows. Subtotal and tax keep theirs.
  const withoutRates = [discount, delivery, coupon].map((row) => summaryRow({ ...row, note: '' }));
  return html`${[subtotal, tax].map(summaryRow)}${miscTaxRows(commerce.grandTotal)}
${withoutRates}${tipRow('Tip')}${summaryRow(total)}`;
}

expose({
  bindCart,
  bindCartView,
  /** The cart shows a total below 0 as it is; what leaves the app stops at 0 (`payable`). */
  tipChange: (percent) => persistent.set('gtotal', twoDecimals(applyTip(percent, (total) => total))),
  // The shared function switches the state first; asked earlier, `isEditing` would still give the
  // old one.
  showeditOnCart() {
    showeditOnCart();
    followEditMode();
  },
  /** One tap on "Done" is enough, also after a deletion. */
  hideeditOnCart() {
    // Cleared beforehand, so the shared function already runs with "false".
    persistent.set('DeleteCalled', 'false');
    hideeditOnCart();
  },
  continueCheckout() {
    if (!isEditing()) passMinimum('gtotal1');
  },
});
