import { leaveForOrders, orderResult } from '../../commerce/order/resultScreen';
import { showNothing } from '../../commerce/orders/orderHistory';
import { forgetPayuCredential } from '../../commerce/payment/gatewaySettings';
import { foodModule } from '../../food/account/module';
import { foodOrders } from '../../food/account/orders';
import { ORDER_KEYS } from '../../food/cart/reset';
import { showFoodScreen } from '../../food/frame/header';
import { failedScreen } from '../../food/payment/result';
import { hide } from '../../platform/elements';
import { type Markup, tap } from '../../platform/markup';
import { call } from '../../platform/operations';
import { persistent } from '../../platform/stores';
import { button } from '../../ui';
import { PLACED } from '../words';
import { expose } from './expose';

declare module '../../platform/stores' {
  interface PersistentKeys extends Record<(typeof UNNUMBERED)[number], string> {}
}

/** Only Continue clears the cart: the back key returns to the screen before, and leaves every key. */
function successView(result: string, paymentType?: string): void {
  hide('mainbackfoodecom');
  showFoodScreen(result === 'Success' ? placedScreen(paymentType) : failedScreen(), 10, 7, 'foodSuccess');
}

const placedScreen = (byPhone?: string): Markup =>
  orderResult({
    isPlaced: true,
    line: byPhone ? "We've received your order" : 'Your Order was successful!',
    message: byPhone ? PLACED.byPhone : PLACED.paid,
    buttons: button({ id: 'pay', label: 'Continue', tap: tap('paymentSuccess') }),
  });

function paymentSuccess(): void {
  call('SetClearDataCartview');
  leaveForOrders(
    () => call('myOrders'),
    () => showNothing(foodModule, foodOrders.noOrders()),
  );
}

/** Earlier versions of this script wrote them; a phone may hold them. */
const UNNUMBERED = [
  ...['productId', 'status', 'foodconfigTitleProduct', 'foodconfigValueProduct'],
  ...['foodAvailquantity', 'foodPaymentId'],
] as const;

function SetClearDataCartview(): void {
  for (const key of [...ORDER_KEYS, ...UNNUMBERED]) if (key !== 'pickUpdublicate') persistent.remove(key);
  forgetPayuCredential();
}

expose({ successView, paymentSuccess, SetClearDataCartview });
