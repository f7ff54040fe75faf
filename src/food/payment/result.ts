import { text } from '../../catalogue/quorvel_language';
import { isFormOutdated } from '../../commerce/checkout/checkoutForm';
import { CHECKOUT_HOLDER, checkoutForm } from '../../commerce/order/handOff';
import { readOrder } from '../../commerce/order/order';
import { sendOwedCalls } from '../../commerce/order/outcome';
import { failureMessage, leaveForOrders, orderResult } from '../../commerce/order/resultScreen';
import { tills } from '../../commerce/order/tills';
import { sendPaidOrder } from '../../commerce/payment/paymentScreen';
import { hide } from '../../platform/elements';
import { type Markup, tap } from '../../platform/markup';
import { call, expose } from '../../platform/operations';
import { persistent } from '../../platform/stores';
import { whenLeft } from '../../platform/visits';
import { showScreenAgain } from '../../shell/navigation/screens';
import { button } from '../../ui';
import { reopenFood } from '../account/reopen';
import { showFoodScreen } from '../frame/header';

declare module '../../platform/operations' {
  interface Operations {
    successView: typeof successView;
    cancelOrder: typeof cancelOrder;
    retryOder: typeof retryOder;
  }
}

/** The end of a food order. Only "Success" is one; a `paymentType` marks an order by phone. */
function successView(paymentResult: string, paymentType?: string): void {
  const isPlaced = paymentResult === 'Success';
  hide('mainbackfoodecom');
  const pageName = 'foodSuccess';
  if (!isPlaced) return showFoodScreen(failedScreen(), { pageName });
  // No way back leads to the checkout or the payment of an order that was placed.
  showFoodScreen(placedScreen(Boolean(paymentType)), { pageName, level: 2 });
  persistent.set('successonback', 'true');
  // The header's cart button and a notification leave this screen too.
  whenLeft(endOrder);
}

/** Once only: the header's back button can bring the result up again, when the cart holds something new. */
function endOrder(): void {
  if (persistent.get('successonback') === 'true') call('SetClearDataCartview');
  persistent.remove('successonback');
}

/** An older script words these otherwise. */
export const resultWords = {
  placed: () => ({ line: text.your_order_food, message: text.Thank_you_order_food }),
  placedByPhone: () => ({ line: text.wwvereceivedourorder_food, message: text.mail_follows_pay }),
  goOn: () => text.continue_food,
};

const placedScreen = (isByPhone: boolean): Markup =>
  orderResult({
    isPlaced: true,
    ...(isByPhone ? resultWords.placedByPhone() : resultWords.placed()),
    buttons: button({ id: 'pay', label: resultWords.goOn(), tap: tap('paymentSuccess') }),
  });

const failedScreen = (): Markup =>
  orderResult({
    isPlaced: false,
    line: `${text.wwearesorry_food}!`,
    message: failureMessage(tills.food),
    buttons: [
      button({ id: 'can', label: text.cccancel_food, plain: true, tap: tap('cancelOrder') }),
      button({ id: 'retry', label: text.rrretry_food, tap: tap('retryOder') }),
    ],
  });

/** Continue, and the back key on the result of an order that went through. */
function paymentSuccess(): void {
  endOrder();
  leaveForOrders(() => call('myOrders'));
}

/** Gives the order up and keeps the cart. */
function cancelOrder(): void {
  persistent.remove('ubilling');
  persistent.remove('ushipping');
  persistent.remove('OrderPayment');
  sendOwedCalls();
  if (persistent.get('payTypeFoodOrEcom') === 'food') reopenFood();
  else call('getEcommerceData', 0);
}

function retryOder(): void {
  if (sendPaidOrder(tills.food)) return;
  if (readOrder(tills.food).isPickUp) returnToPickUpForm();
  else call('paymentTypeView', persistent.get('payTypeFoodOrEcom'));
}

/**
 * Shows the form as the customer has left it, also where a sign-in has led him to the module's home since. It can be gone
 * by now, or drawn for another cart.
 */
export function returnToPickUpForm(): void {
  if (!checkoutForm().element('pickUpTimeFood') || isFormOutdated(tills.food)) return tills.food.showCart();
  showScreenAgain(CHECKOUT_HOLDER, '.order-result, #pickUpTimeFood');
}

expose({ successView, paymentSuccess, cancelOrder, retryOder });
