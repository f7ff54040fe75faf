import { labelEntries } from '../../commerce/payment/methods';
import { appIdField, ask } from '../../commerce/service';
import { session } from '../../platform/stores';
import { fail } from '../../shell/alerts';

/** By the word that an order names its payment with: the key of the owner's label in the service's reply. */
const LABEL_KEYS = {
  cod: 'cod',
  credit_card: 'cc',
  pu: 'pu',
  paypal: 'paypal',
  ccPhone: 'cc_phone',
  payu_money: 'payu_money',
} as const;

type Word = keyof typeof LABEL_KEYS;

declare module '../../platform/stores' {
  /** `codpaymenttype`, `ccpaymenttype` …: the labels of the payment methods; empty where the owner has none. */
  interface SessionKeys extends Record<`${(typeof LABEL_KEYS)[Word]}paymenttype`, string> {}
}

/** Nobody waits for it: a list that is drawn earlier shows the words themselves. */
export function askPaymentLabels(): void {
  ask('food-soap', 'foodPaymentMethodLabel', [appIdField()]).then((reply) => {
    const labels = new Map(labelEntries(reply));
    for (const key of Object.values(LABEL_KEYS)) session.set(`${key}paymenttype`, labels.get(key) ?? '');
  }, fail);
}

export const paymentLabel = (word: string): string =>
  (Object.hasOwn(LABEL_KEYS, word) && session.get(`${LABEL_KEYS[word as Word]}paymenttype`)) || word;
