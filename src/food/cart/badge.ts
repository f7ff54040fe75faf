import { cartLines, FOOD_CART } from '../../commerce/cart/slots';
import { all } from '../../platform/elements';
import { expose } from '../../platform/operations';
import { persistent } from '../../platform/stores';

declare module '../../platform/operations' {
  interface Operations {
    cartqty: typeof cartqty;
  }
}

/** Shows the units in the cart on every header bar of food ordering. */
export function cartqty(): void {
  const units = cartLines(FOOD_CART).reduce((sum, line) => sum + line.quantity, 0);
  for (const badge of all('.foodHeader .subValue')) {
    // The cart is cleared only when the result is left, but what has been ordered no longer waits in it.
    const isOrdered = badge.closest('.page')?.querySelector('.order-result.placed');
    badge.hidden = units === 0 || Boolean(isOrdered);
    badge.textContent = String(units);
  }
  if (units > 0) persistent.set('checkoutFlag', '1');
}

expose({ cartqty });
