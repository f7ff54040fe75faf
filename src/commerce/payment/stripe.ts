import { hideBusyAfter, showBusy } from '../../platform/busy';
import { toaster } from '../../platform/host';
import { jsonIn, memberAt } from '../../platform/json';
import { call, expose } from '../../platform/operations';
import { appIdField, type ServiceCall, type ServiceField } from '../../platform/service';
import { settings } from '../../platform/settings';
import { persistent } from '../../platform/stores';
import { wholeIn } from '../money';
import { awaitHost, type HostPayment, PAYMENT_CODES, settledBy } from '../order/hostPayment';
import { markPaidAtHost, showHostResult } from '../order/hostResult';
import { endPayment } from '../order/outcome';
import { owe, sendOwed } from '../order/owedCalls';
import { goOnPaying } from '../order/payOnce';
import { submitAs } from '../order/submitOrder';
import { type Till, tills } from '../order/tills';
import { ask } from '../service';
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

/** In memory only, and only until the host has them or the payment has failed. */
let held: { charge: StripeCharge; keys: Promise<StripeKeys | null> } | undefined;

/** Sends the order, and fetches the gateway's keys meanwhile. */
function Submitstripepayment(
  cnumber: string,
  ExpairyMonth: string,
  ExpairyYear: string,
  cvvCode: string,
  cHolder: string,
  totalAmount: string,
  orderId: string,
): Promise<void> {
  return goOnPaying(async ({ till }) => {
    let timer: ReturnType<typeof setTimeout> | undefined;
    held = {
      charge: [
        cnumber,
        wholeIn(ExpairyMonth) || 0,
        wholeIn(ExpairyYear) || 0,
        cvvCode,
        cHolder,
        totalAmount,
        orderId,
      ],
      keys: new Promise((resolve) => {
        timer = setTimeout(() => resolve(fetchKeys(till)), 1000);
      }),
    };
    await submitAs('stripe', PAYMENT_CODES.stripe).finally(() => {
      clearTimeout(timer);
      held = undefined;
    });
  });
}

async function fetchKeys(till: Till): Promise<StripeKeys | null> {
  // No error is raised for a reply that is no JSON: it would quote the keys.
  const reply = jsonIn(await ask(till.service, 'getstipeclientid', [appIdField()]).catch(() => ''));
  const [clientId, secretKey] = [memberAt(reply, 'stripe_client_id'), memberAt(reply, 'stripe_secret_key')];
  return typeof clientId === 'string' && typeof secretKey === 'string' && secretKey
    ? [clientId, secretKey]
    : null;
}

/** The order has arrived: the host may charge the card. */
function GopayFormStripe(): Promise<void> {
  return goOnPaying(async (order) => {
    persistent.set('payu', '');
    const keys = await held?.keys;
    if (!held || !keys) return endPayment(order, false);
    const { currency, email } = awaitHost(order, 'stripe');
    emptyCardFields();
    showBusy();
    try {
      toaster.saveCreditCardStripe(...held.charge, ...keys, currency, email);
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
