import { text } from '../../catalogue/quorvel_language';
import { jsonIn, textAt } from '../../platform/json';
import { expose } from '../../platform/operations';
import type { ServiceCall } from '../../platform/service';
import { keptText, persistent } from '../../platform/stores';
import { alertPopUp } from '../../shell/alerts';
import { afterStart } from '../../shell/start/afterStart';
import { namesBought, takeOut } from './boughtLines';
import { type Order, orderCall, readOrder } from './order';
import { forgetUnanswered } from './orderIds';
import { unpaid } from './orderRecords';
import { type OwedCall, owe, owedCalls, sendInBackground, sendOwed } from './owedCalls';
import { type Caller, cartMark, type Till, tillOf, tills } from './tills';

declare module '../../platform/operations' {
  interface Operations {
    settleOrders: typeof settleOrders;
    tellOrderReceived: typeof tellOrderReceived;
  }
}
declare module '../../platform/stores' {
  interface PersistentKeys {
    /** The caller and the `foodRandomId` of a finished order, which counts until the clean-up has removed that id. */
    placedOrder: string;
    /** The `cartMark` of the order in `placedOrder`. */
    placedCart: string;
  }
}

/** Ends a payment on its result screen. A notification may have led the customer away, and he may have changed the cart. */
export function endPayment({ till, cart }: Pick<Order, 'till' | 'cart'>, isPlaced: boolean): void {
  if (isPlaced && cart !== cartMark(till)) return tellPlaced(till, cart);
  if (isPlaced) markPlaced(till);
  till.showResult(isPlaced ? 'Success' : 'decline');
}

const timesPlaced = { food: 0, ecom: 0 };

/** How many orders of a module this run of the app has placed. */
export const ordersPlaced = (caller: Caller): number => timesPlaced[caller];

/** Marks the cart as bought. The mark holds also when the app is closed before the customer has seen the result. */
export function markPlaced(till: Till): void {
  timesPlaced[till.caller]++;
  persistent.set('placedOrder', `${till.caller} ${keptText('foodRandomId')}`);
  persistent.set('placedCart', cartMark(till));
  forgetUnanswered(till);
}

/** The module whose order is finished while the cart that it bought is still there. */
export function placedTill(): Till | undefined {
  const [caller = '', id] = keptText('placedOrder').split(' ');
  const till = tillOf(caller);
  const isThere = id && id === persistent.get('foodRandomId') && cartMark(till) === keptText('placedCart');
  return isThere ? till : undefined;
}

/** Sends the order of a card that is charged: that of the payment under way, or one that an attempt before has left. */
export async function finishOwedOrder(owed: OwedCall, isPresent = isHandedOver(owed)): Promise<void> {
  const [till, cart = ''] = [tills[owed.caller], owed.cart];
  if (cart !== cartMark(till)) return finishWithoutPaidLines(owed);
  const hasArrived = await sendOwed(owed);
  endPayment({ till, cart }, hasArrived);
  if (hasArrived && !isPresent) tellOrderReceived(destinationOf(owed));
}

/** The `cart` of an owed order that has left the cart. */
const NO_LINES = '[]';

/** The customer has added to a cart that is paid: what is paid leaves it, before he pays for the rest. */
async function finishWithoutPaidLines(owed: OwedCall): Promise<void> {
  const till = tills[owed.caller];
  takeOut(till, owed.cart ?? '');
  const hasArrived = await sendOwed(owe({ ...owed, cart: NO_LINES }));
  till.showCart();
  if (hasArrived) tellOrderReceived(destinationOf(owed));
  else alertPopUp(text.aalert_code, text.charged_already_pay);
}

/** Whether the checkout has handed over this owed order last. It may have been filled in anew for the same cart. */
function isHandedOver({ caller, call }: OwedCall): boolean {
  const textsOf = ({ fields }: ServiceCall) =>
    JSON.stringify(fields.filter(([name]) => name !== 'payment' && name !== 'orderId'));
  return textsOf(call) === textsOf(orderCall(readOrder(tills[caller]), { payment: unpaid('cod') }));
}

/** Where the owed order goes, in one line. */
function destinationOf({ call }: OwedCall): string {
  const shipping = jsonIn(String(call.fields.find(([name]) => name === 'shipping')?.[1]));
  const parts = ['name', 'address', 'city', 'zip', 'state', 'country'].map((part) => textAt(shipping, part));
  return parts.filter((part) => part.trim()).join(', ');
}

/** At the start of the app: finishes what the last run has left of an order. */
function settleOrders(): void {
  persistent.remove('successonback');
  // The form of a pick-up that was waiting for a sign-in is gone.
  persistent.remove('pickUpSignup');
  placedTill()?.clear();
  sendOwedCalls();
}

/** Sends what the service must still hear. Who was told that his order had failed is told when it arrives after all. */
export function sendOwedCalls(): void {
  for (const owed of owedCalls()) {
    void sendInBackground(owed).then((hasArrived) => {
      if (hasArrived && owed.cart) tellPlaced(tills[owed.caller], owed.cart, destinationOf(owed));
    });
  }
}

/** Ends an order away from its result screen. */
export function tellPlaced(till: Till, cart: string, destination = ''): void {
  const bought = namesBought(till, cart);
  takeOut(till, cart);
  afterStart(() => tellOrderReceived(destination, bought), ['tellOrderReceived', destination, bought]);
}

/** An order with a destination is an earlier one, which the customer must not take for the one that he is about to place. */
function tellOrderReceived(destination = '', bought = ''): void {
  const message = destination ? `${text.earlier_order_pay}\n\n${destination}` : text.yourorderwuccessfu_food;
  alertPopUp(text.wwvereceivedourorder_food, naming(message, bought));
}

/** A message about an order, with what was bought: the customer may be placing another order by now. */
export const naming = (message: string, bought: string): string =>
  bought ? `${message}\n\n${bought}` : message;

expose({ tellOrderReceived, settleOrders });
