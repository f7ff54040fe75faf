/** From the checkout forms to the payment screen, or for a pick-up straight to the order. */
import { twoDecimals } from '../../commerce/money';
import { type HandOffRules, writeHandOff } from '../../commerce/order/handOff';
import { payOnce } from '../../commerce/order/payOnce';
import { submitAs } from '../../commerce/order/submitOrder';
import { tills } from '../../commerce/order/tills';
import { orderPickUp } from '../../food/checkout/pickUp';
import { deliveryBuyer, FOOD_HAND_OFF } from '../../food/payment/handOff';
import { checkedPickUp, type PickUpRules, submitPickUp } from '../../food/payment/pickUp';
import { call } from '../../platform/operations';
import { settings } from '../../platform/settings';
import { persistent } from '../../platform/stores';
import { expose } from './expose';

const HAND_OFF: HandOffRules = {
  ...FOOD_HAND_OFF,
  paypalForm: (fields) =>
    fields.flatMap((field) =>
      field[0] === 'custom' ? [['bn', settings.paypalPartnerCode], field] : [field],
    ),
};

const PICK_UP: PickUpRules = { needsTime: () => true, reducedTotal: twoDecimals };

/** Any code but "1" is the result of a card payment, which no screen has before a pick-up. */
async function submitOrderPickUpNew(code: string): Promise<void> {
  if (!checkedPickUp(PICK_UP)) return;
  persistent.set('isFromPickUp', '1');
  await (code === '1' ? submitPickUp(PICK_UP) : payOnce(() => submitAs('card', code), tills.food, true));
}

expose({
  addOrder() {
    writeHandOff(HAND_OFF, deliveryBuyer());
    call('paymentTypeView', 'food');
  },
  addDataForPickUp: () => orderPickUp(HAND_OFF),
  submitOrderPickUpNew,
});
