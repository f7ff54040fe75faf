import { FOOD_CART, restoreCurrency } from '../../commerce/cart/slots';
import { drawCheckout, enterAgain } from '../../commerce/checkout/typedEntries';
import { CHECKOUT_HOLDER } from '../../commerce/order/handOff';
import { ALL_METHODS, labelsIn, type Method, PICK_UP } from '../../commerce/payment/methods';
import { ask } from '../../commerce/service';
import { commerce } from '../../commerce/state';
import type { Markup } from '../../platform/markup';
import { call, expose } from '../../platform/operations';
import { appIdField } from '../../platform/service';
import { persistent, session } from '../../platform/stores';
import { laterHere } from '../../platform/visits';
import { checkNetworkConnection } from '../../shell/alerts';
import { loadScreen } from '../../shell/loadScreen';
import { showTabBar } from '../../shell/navigation/tabBar';
import { showFoodScreen } from '../frame/header';
import { deliveryForm } from './deliveryForm';
import { confirmPickUp } from './pickUp';
import { pickUpForm } from './pickUpForm';
import { getDeliveryDistance } from './stores';

declare module '../../platform/operations' {
  interface Operations {
    checkoutView: typeof checkoutView;
    deliveryType: typeof deliveryType;
  }
}

/** "2" confirms a pick-up, no value shows the pick-up tab, any other opens the checkout. */
export function checkoutView(value?: string): Promise<unknown> | undefined {
  if (value === '2') return confirmPickUp();
  if (value) return openCheckout((labels) => chooseForm(waysIn(labels), deliveryForm));
  call('deliveryType', '0');
  return undefined;
}

/** Asks which ways of paying the restaurant has: they tell whether it delivers, and whether one can pick up. */
export async function openCheckout(draw: (labels: string) => void): Promise<void> {
  persistent.set('CheckOutViewOpen', 'food');
  // The address book goes by it, and the last order has removed it.
  persistent.set('payTypeFoodOrEcom', 'food');
  if (!checkNetworkConnection()) return;
  showTabBar();
  await loadScreen({ load: () => ask('food-soap', 'foodPaymentMethodLabel', [appIdField()]), draw });
}

interface Ways {
  delivery: boolean;
  pickUp: boolean;
}

/** A restaurant delivers when a delivery can be paid there; `methods` are those of the payment screen that follows. */
export function waysIn(reply: string, methods: readonly Method[] = ALL_METHODS): Ways {
  const labels = labelsIn(reply);
  return { delivery: methods.some((method) => labels.has(method)), pickUp: labels.has(PICK_UP) };
}

export function chooseForm({ delivery, pickUp }: Ways, form: (withTabs: boolean) => Markup): void {
  if (pickUp && !delivery) {
    call('deliveryType', '1');
    return;
  }
  session.set('foodcheckout', '1');
  showForm(() => form(pickUp));
  void call('getCountry', 'checkout')?.then(enterAgain);
  getDeliveryDistance();
}

/** Draws the pick-up form: "0" with the tabs, "1" alone. */
function deliveryType(value: string): void {
  showForm(() => pickUpForm(value === '0'));
}

export function showForm(form: () => Markup): void {
  commerce.first += 1;
  restoreCurrency(FOOD_CART);
  drawCheckout('food', () => showFoodScreen(form(), { inPlaceOf: '#checkout', holder: CHECKOUT_HOLDER }));
  void call('getStoreAdd')?.then(enterAgain);
  laterHere(() => call('openShedulePopup12'), 1000);
}

expose({ checkoutView, deliveryType });
