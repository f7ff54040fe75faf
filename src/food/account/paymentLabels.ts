import { labelEntries } from '../../commerce/payment/methods';
import { ask } from '../../commerce/service';
import { appIdField } from '../../platform/service';
import { session } from '../../platform/stores';
import { fail } from '../../shell/alerts';

/** By the word that an order names its payment with: the key of its label in the service's reply, and in the store. */
const METHODS = [
  { word: 'cod', given: 'cod', kept: 'codpaymenttype' },
  { word: 'credit_card', given: 'cc', kept: 'ccpaymenttype' },
  { word: 'pu', given: 'pu', kept: 'pupaymenttype' },
  { word: 'paypal', given: 'paypal', kept: 'paypalpaymenttype' },
  { word: 'ccPhone', given: 'cc_phone', kept: 'cc_phonepaymenttype' },
  { word: 'payu_money', given: 'payu_money', kept: 'payu_moneypaymenttype' },
] as const;

declare module '../../platform/stores' {
  /** The labels of the payment methods; empty where the owner has none. */
  interface SessionKeys extends Record<(typeof METHODS)[number]['kept'], string> {}
}

/** Nobody waits for it: a list that is drawn earlier shows the words themselves. */
export function askPaymentLabels(): void {
  ask('food-soap', 'foodPaymentMethodLabel', [appIdField()]).then((reply) => {
    const labels = new Map(labelEntries(reply));
    for (const { given, kept } of METHODS) session.set(kept, labels.get(given) ?? '');
  }, fail);
}

export function paymentLabel(word: string): string {
  const method = METHODS.find((known) => known.word === word);
  return (method && session.get(method.kept)) || word;
}
