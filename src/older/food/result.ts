/*
 * Gives the food result page its older wording and offers the operation that clears a food order.
 * The words are written into the shared resultWords object as the module loads, so importing it is
 * enough to change them.
 */
import { forgetOrder } from '../../commerce/order/clearing';
import { tills } from '../../commerce/order/tills';
import { forgetPayuCredential } from '../../commerce/payment/gatewaySettings';
import { ORDER_KEYS } from '../../food/cart/reset';
import { resultWords } from '../../food/payment/result';
import { call } from '../../platform/operations';
import { PLACED } from '../words';
import { expose } from './expose';

declare module '../../platform/stores' {
  interface PersistentKeys extends Record<(typeof UNNUMBERED)[number], string> {}
}

// Changes the object in place, since other modules hold the same reference. Entries not named here
// keep their current words.
Object.assign(resultWords, {
  placed: () => ({ line: 'Your Order was successful!', message: PLACED.paid }),
  placedByPhone: () => ({ line: "We've received your order", message: PLACED.byPhone }),
  goOn: () => 'Continue',
} satisfies typeof resultWords);

/** Earlier versions of this script wrote them; a phone may hold them. */
const UNNUMBERED = [
  ...['productId', 'status', 'foodconfigTitleProduct', 'foodconfigValueProduct'],
  ...['foodAvailquantity', 'foodPaymentId'],
] as const;

/**
 * Forgets the order under the current keys and the older ones, all but 'pickUpdublicate', which
 * the filter holds back. `cartqty` is called last, when the keys have been dealt with.
 */
function SetClearDataCartview(): void {
  const keys = [...ORDER_KEYS, ...UNNUMBERED].filter((key) => key !== 'pickUpdublicate');
  forgetOrder(tills.food, keys);
  forgetPayuCredential();
  call('cartqty');
}

expose({ SetClearDataCartview });
