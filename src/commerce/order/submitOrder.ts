import { text } from '../../catalogue/quorvel_language';
import { call, expose } from '../../platform/operations';
import { askService, type ServiceCall } from '../../platform/service';
import { keptText, persistent } from '../../platform/stores';
import { alertPopUp, tellNoAnswer } from '../../shell/alerts';
import { currentUser, isSameUser } from '../../shell/start/userCheck';
import { type OrderWord, paidLaterBy } from '../payment/methods';
import { commerce, setMenuEntries } from '../state';
import { PAYMENT_CODES } from './hostPayment';
import { dated, type Order, orderCall, registrationCall } from './order';
import { sendOrder } from './orderIds';
import {
  asStored,
  chargesRecord,
  type PaymentMethodRecord,
  type PaymentMode,
  recordOf,
  registrationIn,
  unpaid,
} from './orderRecords';
import { endPayment, finishOwedOrder } from './outcome';
import { owe } from './owedCalls';
import { goOnPaying, payOnce } from './payOnce';
import { isFood, tills } from './tills';

declare module '../../platform/operations' {
  interface Operations {
    submitOrder: typeof submitOrder;
  }
}

/**
 * Sends the order and starts what its method needs next. The code is "1" for cash, the key of another method that is paid
 * later, one of `PAYMENT_CODES`, or the head of a card's registration.
 */
export function submitOrder(code: string): Promise<void> {
  const paidLater = paidLaterBy(code);
  if (paidLater) return payOnce((order) => orderUnpaid(order, paidLater));
  const mode = { payu: keptText('payu'), paypalTypeButton: keptText('paypalTypeButton') };
  return goOnPaying((order) => submitByMode(order, code, mode));
}

/** What an older script does otherwise with a food order. */
export const foodSubmission = {
  record: (payment: PaymentMethodRecord): PaymentMethodRecord => payment,
  /** The service has registered the signed-in customer's own order, and names his id. */
  confirmed(customerId: string, _word: OrderWord): void {
    confirmCustomer(customerId);
    persistent.set('isLogin', '1');
  },
  cashRefused: (): void => tills.food.showResult('decline'),
};

/** Writes both mode keys for every method: what an abandoned attempt has left in them must not decide this payment. */
export async function submitAs(method: keyof typeof MODES, code: string): Promise<void> {
  persistent.set('payu', MODES[method].payu);
  persistent.set('paypalTypeButton', MODES[method].paypalTypeButton);
  await call('submitOrder', code);
}

const MODES = {
  card: { payu: '', paypalTypeButton: 'paypalPro' },
  stripe: { payu: 'stripe', paypalTypeButton: 'paypalPro' },
  paypal: { payu: '', paypalTypeButton: 'paypalExpress' },
  payu: { payu: 'payu', paypalTypeButton: 'paypalExpress' },
} satisfies Record<string, PaymentMode>;

async function orderUnpaid(order: Order, word: OrderWord): Promise<void> {
  const food = isFood(order.till);
  const registered = await registerUnpaid(order, word);
  if (registered === 'confirmed') {
    const payment = dated(order, unpaid(word, word));
    const charges = food ? chargesRecord(order.charges, true, asStored) : undefined;
    endPayment(order, await sendOrder(order, orderCall(order, { payment, charges })));
  } else if (registered === 'refused') (food ? foodSubmission.cashRefused : tellRefused)();
  else if (food) endPayment(order, false);
  else tellNoAnswer();
}

export const tellRefused = (): void => alertPopUp(text.errorrr_food, text.not_processed_pay);

/** Where a variant sends a call, and under which namespace. */
export type Route = Pick<ServiceCall, 'host' | 'namespace'>;

/** Registers an order that is paid later, at the door or on the phone. The service confirms it by repeating the word. */
export async function registerUnpaid(
  order: Order,
  word: OrderWord,
  route?: Route,
): Promise<'confirmed' | 'refused' | 'lost'> {
  persistent.set('transectionId', '1');
  const inShop = {
    amount: asStored(order.charges.total),
    last: ['pickupComment', order.instructions ?? ''] as const,
  };
  const registration = registrationCall(order, { detail: word, ...(isFood(order.till) ? {} : inShop) });
  const reply = await askService({ ...registration, ...route }).then(registrationIn, () => null);
  if (reply?.payment !== word) return reply ? 'refused' : 'lost';
  if (isOwnOrder(order))
    (isFood(order.till) ? foodSubmission.confirmed : confirmCustomer)(reply.customerId, word);
  return 'confirmed';
}

async function submitByMode(order: Order, code: string, mode: PaymentMode): Promise<void> {
  const food = isFood(order.till);
  const record = recordOf(mode, code);
  const payment = dated(order, food ? foodSubmission.record(record) : record);
  const request = orderCall(order, { payment });
  persistent.set('transectionId', code);
  if (food) persistent.set('paymentMethodForPaypal', JSON.stringify(payment));

  if (payment.paymentMethod === 'credit_card' && code !== PAYMENT_CODES.express) {
    if (!food && isOwnOrder(order)) persistent.set('foodEcomUserId', registrationIn(code).customerId);
    const owed = owe({ id: order.id, caller: order.till.caller, cart: order.cart, call: request });
    return finishOwedOrder(owed, true);
  }
  if (!(await sendOrder(order, request))) {
    commerce.isFromPayUPayment = false;
    endPayment(order, false);
  } else if (mode.payu === 'stripe') await call('GopayFormStripe');
  else if (mode.payu === 'payu' && food) call('foodOrderPayUExpress');
  else {
    persistent.set('paypaldublicate', 'paypal');
    call('PayPaypalExpress');
  }
}

/** Whether the signed-in customer orders for himself. Anybody can type any address, so a typed one signs nobody in. */
const isOwnOrder = (order: Order): boolean => isSameUser(currentUser(), order.email);

export function confirmCustomer(customerId: string): void {
  persistent.set('ecomuserid', currentUser());
  persistent.set('foodlogincheck', '1');
  persistent.set('ecomlogincheck', '1');
  persistent.set('foodEcomUserId', customerId);
  setMenuEntries(true);
}

expose({ submitOrder });
