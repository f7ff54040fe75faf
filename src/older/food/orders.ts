/** My Orders and the reviews. */

import { text } from '../../catalogue/quorvel_language';
import { inCents, twoDecimals } from '../../commerce/money';
import type { OrderHistory } from '../../commerce/myOrders/historyTable';
import { askOrders } from '../../commerce/myOrders/orderHistory';
import { givenLine, nothingThere } from '../../commerce/myOrders/orderMarkup';
import { itemSubtotal, orderTotal } from '../../commerce/myOrders/pastOrders';
import { foodModule } from '../../food/account/module';
import { foodOrders, orderSections } from '../../food/account/orders';
import { foodReviews } from '../../food/account/reviews';
import { hideBusy } from '../../platform/busy';
import { nativeAlert } from '../../platform/dialogs';
import { html, tap } from '../../platform/markup';
import { checkNetworkConnection } from '../../shell/alerts';
import { currentUser } from '../../shell/start/userCheck';
import { amountLine } from '../../ui';
import { reviewWords } from '../words';
import { emptyCart } from './cart';
import { expose } from './expose';
import { showSignInForm } from './signIn';

/**
 * Also serves as the way back after a review. Signed-out customers get the sign-in form instead,
 * and the orders are asked for only if the network check passes.
 */
async function myOrders(): Promise<void> {
  foodModule.closeMenu();
  if (!currentUser()) return showSignInForm();
  if (checkNetworkConnection()) await askOrders(foodOrders, currentUser());
}

// The shared foodOrders object is changed in place, so whatever draws from it uses these versions.
// This has to happen before the first orders are asked for, which is why it runs on import.
Object.assign(foodOrders, {
  noOrders() {
    const toMenu = { label: text.place_order_food, tap: tap('categoriesListView') };
    return nothingThere(['Your Order is', text.eemptyg_mcom], 'place order now', toMenu, '');
  },
  noItems: emptyCart,
  note: (order) => `(Total: ${order.noOfProducts} Products)`,
  /** The total may lie below 0. */
  sections: (order) =>
    orderSections(order, {
      method: order.paymentMethod,
      transactionId: '',
      total: twoDecimals(orderTotal(order)),
      tipLabel: text.Tip,
      deliveryHeading: 'Delivery Address',
    }),
  // An empty custom option yields false instead of a line. Otherwise the text is split behind each
  // bar, which stays with its part: "a|b" becomes "a|" and "b", each followed by a place where the
  // line may break.
  itemLines: (item) => [
    givenLine('Type:', item.foodType),
    amountLine('Quantity:', item.quantity),
    amountLine(`${text.price_food}:`, item.currency + item.price),
    amountLine(`${text.subtotal_food}:`, item.currency + inCents(itemSubtotal(item))),
    item.custom_option !== '' &&
      amountLine(
        'custom option:',
        item.custom_option.split(/(?<=\|)/).map((pair) => html`${pair}<wbr>`),
      ),
  ],
  // "Reorder" opens the page of the dish and puts nothing into the cart itself.
  itemButtons: ({ productId }) => [
    { label: 'Post Review', tap: tap('postReviewOfProductUIfood', productId), plain: true },
    { label: 'Reorder', tap: tap('openDetailPage', productId) },
  ],
} satisfies Partial<OrderHistory>);

// A function, so that the text is looked up when the reviews are shown and not on import, before
// other words may have been loaded.
foodReviews.words = () => reviewWords(text.no_reviews_avalaible_food);

/**
 * Runs once the thanks for a review are dismissed. It clears the busy sign first, then loads the
 * orders without waiting for them.
 */
function alertDismissed_food(): void {
  hideBusy();
  void myOrders();
}

expose({
  myOrders,
  alertDismissed_food,
  successFormSubmitDir_food: () =>
    nativeAlert('Your Review Submitted Successfully', 'Success', text.okkk_food, alertDismissed_food),
});
