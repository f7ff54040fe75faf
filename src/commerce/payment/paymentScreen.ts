import { hideBusy } from '../../platform/busy';
import { all } from '../../platform/elements';
import { html, type Markup } from '../../platform/markup';
import { call, expose } from '../../platform/operations';
import { appIdField } from '../../platform/service';
import { persistent } from '../../platform/stores';
import { laterHere, whenLeft } from '../../platform/visits';
import { openScreen } from '../../shell/appendHtml';
import { loadScreen } from '../../shell/loadScreen';
import { currentUser } from '../../shell/start/userCheck';
import { numberIn } from '../money';
import { readOrder } from '../order/order';
import { renewOrderId } from '../order/orderIds';
import { sendOwedCalls } from '../order/outcome';
import { owedOrder } from '../order/owedCalls';
import { isPaying, nothingPaidSince, payOnce } from '../order/payOnce';
import { isFood, type Till, tillOf } from '../order/tills';
import { ask } from '../service';
import { commerce, setMenuEntries } from '../state';
import { forgetPayuCredential } from './gatewaySettings';
import { tellNoMethods } from './methodTabs';
import { PAYMENT_HOLDER, paymentBlock, paymentElement, paymentHolder, paymentWords } from './panels';

declare module '../../platform/operations' {
  interface Operations {
    paymentTypeView: typeof paymentTypeView;
  }
}

/** The payment screen for the order that a checkout has left in the store; `caller` is "food" or "ecom". */
const paymentTypeView = (caller: string | null): void =>
  openPaymentScreen(caller, paymentBlock(paymentWords(tillOf(caller))));

/** Draws the screen and asks for its methods, unless the order is being paid, or was. What costs nothing is ordered by itself. */
export function openPaymentScreen(caller: string | null, block: Markup): void {
  const till = tillOf(caller);
  hideBusy();
  if (isPaying() || sendPaidOrder(till)) return;
  if (readOrder(till).isPickUp) return till.showCart();
  sendOwedCalls();
  renewOrderId(till);
  persistent.set('payTypeFoodOrEcom', caller);
  // What is stored may be the other module's account, and its telephone number.
  persistent.remove('paypalClientId');
  persistent.remove('ccPhoneNo');
  commerce.stripeCheckfood = false;
  commerce.stripeCheck = false;
  setMenuEntries(currentUser() !== '');
  openScreen(html`${till.header()}${block}`, {
    inPlaceOf: '.order-result, #paymentView',
    holder: PAYMENT_HOLDER,
    pageName: 'food',
  });
  till.styleHeader();
  whenLeft(emptyCardFields);
  // The header's back button can bring this screen up again, for another visit.
  paymentElement('payCard')?.addEventListener('focusin', () => whenLeft(emptyCardFields));
  whenLeft(forgetPayuCredential);
  void loadScreen({
    quiet: true,
    load: () => ask(till.service, till.methods.labels, [appIdField()]),
    draw(labels) {
      call(isFood(till) ? 'checkPaymentTypeFoodNew' : 'checkPaymentType', labels);
      paymentElement('paymentView')?.removeAttribute('hidden');
    },
    failed: (error) => tellNoMethods(till, error),
  });
  if (!(numberIn(persistent.get(till.keys.total)) <= 0)) return;
  const isUntouched = nothingPaidSince();
  laterHere(() => isUntouched() && call('submitOrder', '1'), 1000);
}

/** Where this cart's card is charged already, only its order call is missing: sends it and answers true. */
export function sendPaidOrder(till: Till): boolean {
  if (!owedOrder(till)) return false;
  void payOnce(async () => {}, till);
  return true;
}

export function emptyCardFields(): void {
  for (const field of all('#payCard input', paymentHolder())) (field as HTMLInputElement).value = '';
}

/** An empty text counts as 0; no text, or one that is no number, doesn't. */
expose({ paymentTypeView });
