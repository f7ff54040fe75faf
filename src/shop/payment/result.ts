/*
 * Shows how a shop order ended and leads the user on from there. The functions are registered as
 * operations at the end, so taps and other modules reach them by name. successViewEcom draws one
 * of two result pages, and the button on both runs clearAllHistory, which tries sendPaidOrder
 * before it leaves for the orders. paymentSuccessEcom and cancelOrderEcom draw no result: they
 * drop the stored addresses and move to another screen.
 */
import { text } from '../../catalogue/quorvel_language';
import { owedOrder } from '../../commerce/order/owedCalls';
import {
  failureMessage,
  leaveForOrders,
  orderResult,
  returnToModuleHome,
} from '../../commerce/order/resultScreen';
import { tills } from '../../commerce/order/tills';
import { sendPaidOrder } from '../../commerce/payment/paymentScreen';
import { showBusy } from '../../platform/busy';
import { hide } from '../../platform/elements';
import { html, type Markup, tap } from '../../platform/markup';
import { call, expose } from '../../platform/operations';
import { persistent } from '../../platform/stores';
import { button } from '../../ui';
import { shopHeader, showBelowHeader, showShopScreen } from '../frame/header';
import { continueShopping, reopenShop } from '../frame/navigation';
import { removeitem_new } from './clearing';

declare module '../../platform/operations' {
  interface Operations {
    successViewEcom: typeof successViewEcom;
    clearAllHistory: typeof clearAllHistory;
    clearAllHistoryAfter: () => void;
    paymentSuccessEcom: typeof paymentSuccessEcom;
    cancelOrderEcom: typeof cancelOrderEcom;
    retryOderEcom: typeof retryOderEcom;
    thankYouCall: typeof thankYouCall;
  }
}

/** The end of a shop order. Only "Success" is one; a `kind` marks an order by phone. */
function successViewEcom(result: string, kind?: string): void {
  // The match is exact, so any other word, "success" in small letters included, leads to the
  // failure page and leaves the cart alone.
  const isPlaced = result === 'Success';
  hide('mainbackfoodecom');
  if (isPlaced) removeitem_new();
  showShopResult(isPlaced ? placedScreen(Boolean(kind)) : failedScreen());
}

function showShopResult(result: Markup): void {
  showBelowHeader(shopHeader({ fixed: true, back: tap('clearAllHistoryAfter') }), result, { level: 2 });
}

/** An older script words these otherwise. */
export const resultWords = {
  thanks: () => `${text.Thank_mcom} ${text.You_mcom}!`,
  placed: () => ({
    line: `${text.your_order_was_successful_mcom}!`,
    message: text.thank_you_for_your_Order_mcom,
  }),
  placedByPhone: () => ({ line: text.we_received_order_mcom, message: text.message_show_mcom }),
  sorry: () => `${text.sorry_mcom}!`,
  goOn: () => text.Continue_My_Orders_mcom,
};

/**
 * Both wordings return an object with line and message, so the spread fills these two fields
 * whichever is chosen.
 */
const placedScreen = (isByPhone: boolean): Markup =>
  orderResult({
    isPlaced: true,
    heading: resultWords.thanks(),
    ...(isByPhone ? resultWords.placedByPhone() : resultWords.placed()),
    buttons: button({ label: resultWords.goOn(), tap: tap('clearAllHistory') }),
  });

function failedScreen(): Markup {
  // An order that is still owed changes only the label to a retry. The tap stays the same, because
  // clearAllHistory calls sendPaidOrder first.
  const isCharged = Boolean(owedOrder(tills.ecom));
  return orderResult({
    isPlaced: false,
    heading: resultWords.sorry(),
    line: `${text.wwearesorrygg_com}!`,
    message: failureMessage(tills.ecom),
    buttons: button({
      label: isCharged ? text.rrretry_food : resultWords.goOn(),
      tap: tap('clearAllHistory'),
    }),
  });
}

/** The page's one button. The cart stays as it is: a success has emptied it already. */
function clearAllHistory(): void {
  // A truthy answer ends the tap here; without this return the user would be taken to the orders
  // as well.
  if (sendPaidOrder(tills.ecom)) return;
  leaveForOrders(() => call('myOrdersEcom'));
}

/**
 * The stored cart is removed last, so it is still there when myOrdersEcom is called, while the
 * addresses are already gone.
 */
function paymentSuccessEcom(): void {
  forgetAddresses();
  call('myOrdersEcom');
  persistent.remove('ecomcart');
}

/**
 * Unlike paymentSuccessEcom this leaves the stored cart, so the reopened shop can still find it.
 */
function cancelOrderEcom(): void {
  forgetAddresses();
  showBusy();
  reopenShop();
}

function forgetAddresses(): void {
  persistent.remove('ecomushipping');
  persistent.remove('ecomubilling');
}

/**
 * The payment type is read at the moment of the retry, not when the page was drawn.
 */
const retryOderEcom = (): void => call('paymentTypeView', persistent.get('payTypeFoodOrEcom'));

function thankYouCall(): void {
  const buttons = [
    button(continueShopping()),
    button({ label: 'Go to Home', plain: true, tap: tap('homeecom') }),
  ];
  const page = orderResult({
    isPlaced: true,
    line: 'Thank you',
    message: text.thank_you_for_your_Order_mcom,
    buttons,
  });
  showShopScreen(html`${page}${call('ecomSubMenu')}`);
}

expose({
  successViewEcom,
  clearAllHistory,
  clearAllHistoryAfter: returnToModuleHome,
  paymentSuccessEcom,
  cancelOrderEcom,
  retryOderEcom,
  thankYouCall,
});
