import { hideBusy } from '../../platform/busy';
import { call, expose } from '../../platform/operations';
import { keptRecord, persistent } from '../../platform/stores';
import { type HostPayment, settledBy } from '../order/hostPayment';
import { orderCall } from '../order/order';
import { wasSent } from '../order/orderIds';
import type { PaymentMethodRecord } from '../order/orderRecords';
import { finishOwedOrder, markPlaced } from '../order/outcome';
import { owe } from '../order/owedCalls';
import { goOnPaying, isPaying } from '../order/payOnce';
import { isFood, tills } from '../order/tills';
import { commerce } from '../state';

declare module '../../platform/operations' {
  interface Operations {
    paypalExpressReturn: typeof paypalExpressReturn;
    payPalWhenPaymentComplite: typeof payPalWhenPaymentComplite;
  }
}

/** The host's answer after PayPal or PayU; only "Success" is a payment. */
function paypalExpressReturn(returnValue: string): void {
  const wasPayu = commerce.isFromPayUPayment;
  commerce.isFromPayUPayment = false;
  const payment = settledBy('express', returnValue);
  if (!payment) return;
  const wasHandedOver = wasPayu || persistent.get('paypaldublicate') === 'paypal' || wasSent(payment.orderId);
  const isPaid = payment.state === 'paid';
  if (isPaid && !wasPayu) persistent.remove('paypaldublicate');
  if (isPaid && !wasHandedOver && payment.caller === 'food' && isCurrent(payment))
    void call('payPalWhenPaymentComplite');
  else showHostResult(payment, returnValue);
}

/** A payment is always shown. A refusal is of no interest once the customer has gone on to another attempt. */
export function showHostResult(payment: HostPayment, result: string): void {
  const till = tills[payment.caller];
  hideBusy();
  if (payment.state === 'paid') markPlaced(till);
  if (payment.state === 'paid' || (isCurrent(payment) && !isPaying())) till.showResult(result);
}

const isCurrent = (payment: HostPayment): boolean => payment.orderId === persistent.get('foodRandomId');

/** Sends a food order that is paid although the service never took it. */
function payPalWhenPaymentComplite(): Promise<void> {
  return goOnPaying(async (order) => {
    const payment = keptRecord<PaymentMethodRecord>('paymentMethodForPaypal');
    if (!isFood(order.till) || !payment || wasSent(order.id)) return;
    await finishOwedOrder(
      owe({ id: order.id, caller: 'food', cart: order.cart, call: orderCall(order, { payment }) }),
    );
  });
}

expose({ paypalExpressReturn, payPalWhenPaymentComplite });
