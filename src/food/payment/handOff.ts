import { buyerIn, checkoutForm, type HandOffRules, writeHandOff } from '../../commerce/order/handOff';
import { type Buyer, inOneLine } from '../../commerce/order/handOffRecords';
import { tills } from '../../commerce/order/tills';
import { call, expose } from '../../platform/operations';
import { persistent } from '../../platform/stores';

declare module '../../platform/operations' {
  interface Operations {
    addOrder: typeof addOrder;
  }
}

/** Of a delivery and of a pick-up. */
export const FOOD_HAND_OFF: HandOffRules = {
  till: tills.food,
  pricesPlainLines: true,
  item: (appName) => `Payment of Product order for ${appName}`,
};

/** Turns the cart and the delivery form into an order, and opens the payment screen for it. */
function addOrder(): void {
  const buyer = deliveryBuyer();
  writeHandOff(FOOD_HAND_OFF, buyer);
  persistent.set('userName', buyer.billing.name);
  call('paymentTypeView', 'food');
}

export function deliveryBuyer(): Buyer {
  const form = checkoutForm();
  return { ...buyerIn(form), deliveryFrom: inOneLine(form.value('pickUpAddress')) };
}

expose({ addOrder });
