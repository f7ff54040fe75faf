import { toaster } from '../../platform/host';
import { expose } from '../../platform/operations';
import { pause } from '../../platform/pause';
import { keptText } from '../../platform/stores';
import { dated, type Order, orderCall } from '../order/order';
import { renewOrderId, sendOrder } from '../order/orderIds';
import { unpaid } from '../order/orderRecords';
import { endPayment, markPlaced, tellPlaced } from '../order/outcome';
import { payOnce } from '../order/payOnce';
import { type Route, registerUnpaid } from '../order/submitOrder';
import { cartMark, isFood, type Till, tills } from '../order/tills';
import { getCCPhoneNo } from './gatewaySettings';

declare module '../../platform/operations' {
  interface Operations {
    submitOrderCCPhone: (code: string) => Promise<void>;
    submitOrderCCPhoneEcom: (code: string) => Promise<void>;
  }
}
declare module '../../platform/host' {
  interface HostMethods {
    makeCall(number: string): void;
  }
}

export interface PhoneRules {
  till: Till;
  dial(number: string): void;
  /** How long the dialler has to come up before the result is drawn, in ms; the overlay goes after half of it. */
  resultAfter: number;
  /** In place of the result screen. */
  ended?(): void;
  routes?: Record<'registration' | 'order', Route>;
}

export const FOOD_PHONE: PhoneRules = {
  till: tills.food,
  dial: (number) => toaster.makeCall(number),
  resultAfter: 1000,
};
export const SHOP_PHONE: PhoneRules = {
  till: tills.ecom,
  dial: (number) => toaster.makeCall(number.split(',')[0] as string),
  resultAfter: 2000,
};

/** The store is called only when it has the order, which is then paid on the phone. */
export function orderByPhone(rules: PhoneRules): Promise<void> {
  const { till, resultAfter, routes, ended = () => till.showResult('Success', 'ccPhone') } = rules;
  return payOnce(async (order, liftOverlay) => {
    // The number may still be on its way, or was lost.
    const number = keptText('ccPhoneNo') ? undefined : getCCPhoneNo(till.caller);
    if (!(await sendPhoneOrder(order, routes))) return endPayment(order, false);
    markPlaced(till);
    await number;
    setTimeout(liftOverlay, resultAfter / 2);
    dialStore(rules);
    await pause(resultAfter);
    if (order.cart === cartMark(till)) ended();
    else tellPlaced(till, order.cart);
  }, till);
}

export function dialStore({ dial }: PhoneRules): void {
  try {
    if (keptText('ccPhoneNo')) dial(keptText('ccPhoneNo'));
  } catch (error) {
    // A tablet without a dialler: the order stands all the same.
    console.warn(error);
  }
}

async function sendPhoneOrder(order: Order, routes: PhoneRules['routes']): Promise<boolean> {
  const food = isFood(order.till);
  const payment = dated(order, unpaid('ccPhone', 'ccPhone'));
  if (food) order.id = renewOrderId(order.till);
  if ((await registerUnpaid(order, 'ccPhone', routes?.registration)) !== 'confirmed') return false;
  const request = orderCall(order, { payment, comment: food ? order.instructions : undefined });
  return sendOrder(order, { ...request, ...routes?.order });
}

expose({
  submitOrderCCPhone: () => orderByPhone(FOOD_PHONE),
  submitOrderCCPhoneEcom: () => orderByPhone(SHOP_PHONE),
});
