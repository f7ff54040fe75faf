/*
 * Takes the host's answer to an express payment and decides what is left to do. The answer is
 * first matched with the waiting payment. A paid food order that the service has not been given is
 * then sent from here, while any other outcome is marked and shown to the customer.
 */
import { expose } from '../../platform/operations';
import { keptRecord, persistent } from '../../platform/stores';
import { hostHasAnswered } from '../../shell/host/hostAnswers';
import { settledBy } from '../order/hostPayment';
import { isCurrent, markPaidAtHost, showHostResult } from '../order/hostResult';
import { orderCall } from '../order/order';
import { wasSent } from '../order/orderIds';
import type { PaymentMethodRecord } from '../order/orderRecords';
import { finishOwedOrder } from '../order/outcome';
import { owe } from '../order/owedCalls';
import { goOnPaying } from '../order/payOnce';
import { isFood } from '../order/tills';
import { commerce } from '../state';

declare module '../../platform/operations' {
  interface Operations {
    paypalExpressReturn: typeof paypalExpressReturn;
    payPalWhenPaymentComplite: typeof payPalWhenPaymentComplite;
  }
}

/** The host's answer after PayPal or PayU; only "Success" is a payment. */
function paypalExpressReturn(returnValue: string): void {
  hostHasAnswered('payment');
  // Read and lowered at once, even if no payment turns out to be waiting, so the flag counts for a
  // single answer.
  const wasPayu = commerce.isFromPayUPayment;
  commerce.isFromPayUPayment = false;
  const payment = settledBy('express', returnValue);
  if (!payment) return;
  // Works out whether the order has already gone to the service. It must stay above the removal of
  // `paypaldublicate`, which is one of its three signs.
  const wasHandedOver = wasPayu || persistent.get('paypaldublicate') === 'paypal' || wasSent(payment.orderId);
  const isPaid = payment.state === 'paid';
  if (isPaid && !wasPayu) persistent.remove('paypaldublicate');
  // The late sending works on the order in hand, hence the demand that this payment is the current
  // one.
  if (isPaid && !wasHandedOver && payment.caller === 'food' && isCurrent(payment))
    return void payPalWhenPaymentComplite();
  markPaidAtHost(payment);
  showHostResult(payment, returnValue);
}

/** Sends a food order that is paid although the service never took it. */
function payPalWhenPaymentComplite(): Promise<void> {
  return goOnPaying(async (order) => {
    const payment = keptRecord<PaymentMethodRecord>('paymentMethodForPaypal');
    // Checked again because this operation is also exposed and can be called by itself. An order
    // already sent is not sent twice.
    if (!isFood(order.till) || !payment || wasSent(order.id)) return;
    // The call is recorded as owed first, and that record is what `finishOwedOrder` works from.
    await finishOwedOrder(
      owe({ id: order.id, caller: 'food', cart: order.cart, call: orderCall(order, { payment }) }),
      true,
    );
  });
}

expose({ paypalExpressReturn, payPalWhenPaymentComplite });
