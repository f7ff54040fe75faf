import { text } from '../../catalogue/quorvel_language';
import { jsonIn, textAt } from '../../platform/json';
import { expose } from '../../platform/operations';
import type { ServiceCall } from '../../platform/service';
import { keptText, persistent } from '../../platform/stores';
import { alertPopUp } from '../../shell/alerts';
import { afterStart } from '../../shell/start/afterStart';
import { orderCall, readOrder } from './order';
import { forgetUnanswered } from './orderIds';
import { unpaid } from './orderRecords';
import { type OwedCall, owedCalls, sendOwed } from './owedCalls';
import { cartMark, type Till, tillOf, tills } from './tills';

declare module '../../platform/operations' {
  interface Operations {
    settleOrders: typeof settleOrders;
    tellOrderReceived: typeof tellOrderReceived;
  }
}
declare module '../../platform/stores' {
  interface PersistentKeys {
    /** The caller and the `foodRandomId` of a finished order. It counts until the clean-up has removed that id. */
    placedOrder: string;
    /** The `cartMark` of that order. */
    placedCart: string;
  }
}

/** Ends a payment on its result screen. */
export function endPayment(till: Till, isPlaced: boolean): void {
  if (isPlaced) markPlaced(till);
  till.showResult(isPlaced ? 'Success' : 'decline');
}

/** From here on the cart is bought, also if the app is closed before the result was seen. */
export function markPlaced(till: Till): void {
  persistent.set('placedOrder', `${till.caller} ${keptText('foodRandomId')}`);
  persistent.set('placedCart', cartMark(till));
  forgetUnanswered();
}

/** Whose order is finished while its cart is still there. */
export function placedTill(): Till | undefined {
  const [caller = '', id] = keptText('placedOrder').split(' ');
  return id && id === persistent.get('foodRandomId') ? tillOf(caller) : undefined;
}

/** Sends the order of a card that is charged. */
export async function finishOwedOrder(owed: OwedCall): Promise<void> {
  const isEarlier = !isHandedOver(owed);
  const hasArrived = await sendOwed(owed);
  endPayment(tills[owed.caller], hasArrived);
  if (hasArrived && isEarlier) tellOrderReceived(destinationOf(owed));
}

/** Whether it is what the checkout has handed over last. The customer may have filled that in anew, for the same cart. */
function isHandedOver({ caller, call }: OwedCall): boolean {
  const textsOf = ({ fields }: ServiceCall) =>
    JSON.stringify(fields.filter(([name]) => name !== 'payment' && name !== 'orderId'));
  return textsOf(call) === textsOf(orderCall(readOrder(tills[caller]), { payment: unpaid('cod') }));
}

/** Where it goes, in one line. */
function destinationOf({ call }: OwedCall): string {
  const shipping = jsonIn(String(call.fields.find(([name]) => name === 'shipping')?.[1]));
  const parts = ['name', 'address', 'city', 'zip', 'state', 'country'].map((part) => textAt(shipping, part));
  return parts.filter((part) => part.trim()).join(', ');
}

/** At the start of the app: finishes what the last run has left of an order. */
function settleOrders(): void {
  persistent.remove('successonback');
  // A pick-up that was cut off may be sent again: it keeps its id.
  persistent.remove('pickUpdublicate');
  // A host may have reported the payment of a cart that its customer has gone on filling.
  const placed = placedTill();
  if (placed && cartMark(placed) === keptText('placedCart')) placed.clear();
  sendOwedCalls();
}

/** In the background. The customer was told that his order had failed, so he is told when it has arrived after all. */
export function sendOwedCalls(): void {
  for (const owed of owedCalls()) {
    void sendOwed(owed).then((hasArrived) => {
      if (hasArrived && owed.cart) tellPlaced(tills[owed.caller], owed.cart, destinationOf(owed));
    });
  }
}

/** Ends an order away from its result screen. A cart that has changed since stays. */
export function tellPlaced(till: Till, cart: string, destination = ''): void {
  if (cart === cartMark(till)) till.clear();
  afterStart(() => tellOrderReceived(destination), ['tellOrderReceived', destination]);
}

/** With a destination it was an earlier order, which the customer must not take for the one that he is about to place. */
function tellOrderReceived(destination = ''): void {
  const message = destination ? `${text.earlier_order_pay}\n\n${destination}` : text.yourorderwuccessfu_food;
  alertPopUp(text.wwvereceivedourorder_food, message);
}

expose({ tellOrderReceived, settleOrders });
