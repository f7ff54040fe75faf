import { cartLines, FOOD_CART } from '../../commerce/cart/slots';
import { whenTotalled } from '../../commerce/charges/drawing';
import { storedAmount } from '../../commerce/money';
import { nativeAlert } from '../../platform/dialogs';
import { call, expose } from '../../platform/operations';
import { keptText, persistent } from '../../platform/stores';
import { alertDismissed } from '../../shell/alerts';
import { showTabBar } from '../../shell/navigation/tabBar';

declare module '../../platform/operations' {
  interface Operations {
    continueCheckout: typeof continueCheckout;
  }
}

/** The cart's "Pay Now". */
const continueCheckout = (): void => passMinimum('subtotal');

/** Opens the checkout when all charges are known and the amount under that key meets the minimum. */
export function passMinimum(amount: Compared): void {
  showTabBar();
  if (cartLines(FOOD_CART).length === 0) return;
  whenTotalled(FOOD_CART, () => {
    if (meetsMinimum(amount)) call('checkoutView', '1');
    else nativeAlert(`Min. order value is ${keptText('minOrderValue')}`, 'Sorry', 'OK', alertDismissed);
  });
}

export type Compared = 'subtotal' | 'gtotal1';

/** An owner may keep the amount of a minimum that he has switched off. */
export const meetsMinimum = (amount: Compared): boolean =>
  persistent.get('min_order_apply') === 'no' ||
  storedAmount('minOrderValue') <= Math.max(storedAmount(amount), 0);

expose({ continueCheckout });
