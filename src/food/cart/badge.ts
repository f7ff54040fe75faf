import { cartLines, FOOD_CART } from '../../commerce/cart/slots';
import { all } from '../../platform/elements';
import { expose } from '../../platform/operations';
import { persistent } from '../../platform/stores';

declare module '../../platform/operations' {
  interface Operations {
    cartqty: typeof cartqty;
  }
}

const emptied = new WeakSet<HTMLElement>();

/** Shows the units in the cart on every header bar of food ordering. A hidden badge stays so: the next bar brings its own. */
export function cartqty(): void {
  const units = cartLines(FOOD_CART).reduce((sum, line) => sum + line.quantity, 0);
  for (const badge of all('.foodHeader .subValue')) {
    // The cart is cleared only when the result is left, but what has been ordered no longer waits in it.
    const isOrdered = badge.closest('.page')?.querySelector('.order-result.placed');
    if (units > 0 && !isOrdered) badge.textContent = String(units);
    else emptied.add(badge);
    badge.hidden = emptied.has(badge);
  }
  if (units > 0) persistent.set('checkoutFlag', '1');
}

expose({ cartqty });
