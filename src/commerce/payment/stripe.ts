import { hideBusyAfter, showBusy } from '../../platform/busy';
import { toaster } from '../../platform/host';
import { call, expose } from '../../platform/operations';
import type { ServiceCall, ServiceField } from '../../platform/service';
import { settings } from '../../platform/settings';
import { persistent } from '../../platform/stores';
import { wholeIn } from '../money';
import { awaitHost, type HostPayment, PAYMENT_CODES, settledBy } from '../order/hostPayment';
import { markPaidAtHost, showHostResult } from '../order/hostResult';
import { endPayment } from '../order/outcome';
import { owe, sendOwed } from '../order/owedCalls';
import { goOnPaying } from '../order/payOnce';
import { submitAs } from '../order/submitOrder';
import { tills } from '../order/tills';
import { needStripeAccount } from './gatewaySettings';
import { emptyCardFields } from './paymentScreen';

declare module '../../platform/operations' {
  interface Operations {
    Submitstripepayment: typeof Submitstripepayment;
    GopayFormStripe: typeof GopayFormStripe;
    successFormStripe: typeof successFormStripe;
  }
}
declare module '../../platform/host' {
  interface HostMethods {
    /** Charges a card through Stripe, and answers by `successFormStripe`. */
    saveCreditCardStripe(...values: [...StripeCharge, ...StripeKeys, currency: string, email: string]): void;
  }
}

type StripeCharge = [
  number: string,
  month: number,
  year: number,
  code: string,
  holder: string,
  amount: string,
  orderId: string,
];
type StripeKeys = [clientId: string, secretKey: string];

/** In memory only, and only until the host has it or the payment has failed. */
let heldCharge: StripeCharge | undefined;

/** Sends the order, once it is certain that the money has somewhere to go. */
export function Submitstripepayment(
  cnumber: string,
  ExpairyMonth: string,
  ExpairyYear: string,
  cvvCode: string,
  cHolder: string,
  totalAmount: string,
  orderId: string,
): Promise<void> {
  return goOnPaying(async (order) => {
    order.account ??= await needStripeAccount(order.till);
    const [month, year] = [wholeIn(ExpairyMonth) || 0, wholeIn(ExpairyYear) || 0];
    heldCharge = [cnumber, month, year, cvvCode, cHolder, totalAmount, orderId];
    await submitAs('stripe', PAYMENT_CODES.stripe).finally(() => {
      heldCharge = undefined;
    });
  });
}

/** The order has arrived: the host may charge the card. */
function GopayFormStripe(): Promise<void> {
  return goOnPaying(async (order) => {
    persistent.set('payu', '');
    if (!heldCharge || !order.account) return endPayment(order, false);
    const { currency, email } = awaitHost(order, 'stripe');
    emptyCardFields();
    showBusy();
    try {
      const { id, secret } = order.account;
      toaster.saveCreditCardStripe(...heldCharge, id, secret, currency, email);
      hideBusyAfter(1000);
    } catch {
      successFormStripe('decline', '');
    }
  });
}

/** The host's answer. The notice carries no status, so the service hears of a payment only when it was made. */
function successFormStripe(statussss: string, stripepaymenttransactionid: string): void {
  const payment = settledBy('stripe', statussss);
  if (!payment) return;
  const { caller, orderId: id } = payment;
  const notice =
    payment.state === 'paid' && owe({ id, caller, call: noticeOf(payment, stripepaymenttransactionid) });
  markPaidAtHost(payment);
  showBusy();
  setTimeout(() => {
    call('closeFoodMenu');
    if (notice) void sendOwed(notice);
    showHostResult(payment, statussss);
  }, 1000);
}

function noticeOf({ caller, orderId, email, currency }: HostPayment, transactionId: string): ServiceCall {
  const fields: ServiceField[] = [
    ['orderId', orderId],
    ['name', persistent.get('applicationID')],
    ['email', email],
    ['itemdesc', settings.stripeNoticeItem],
    ['currency', currency],
  ];
  if (caller === 'food') fields.push(['transId', transactionId]);
  return { service: tills[caller].service, method: 'stripemobilepaymentnotify', fields };
}

expose({ Submitstripepayment, GopayFormStripe, successFormStripe });
