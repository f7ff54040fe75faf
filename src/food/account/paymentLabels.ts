import { LABELLED, labelKeyOf, labelsIn, type Method, PICK_UP } from '../../commerce/payment/methods';
import { ask } from '../../commerce/service';
import { appIdField } from '../../platform/service';
import { session } from '../../platform/stores';
import { fail } from '../../shell/alerts';

declare module '../../platform/stores' {
  /** The labels of the payment methods; empty where the owner has none. */
  interface SessionKeys extends Record<`${Method | typeof PICK_UP}paymenttype`, string> {}
}

/** Nobody waits for it: a list that is drawn earlier shows the words themselves. */
export function askPaymentLabels(): void {
  ask('food-soap', 'foodPaymentMethodLabel', [appIdField()]).then((reply) => {
    const labels = labelsIn(reply);
    for (const key of [...LABELLED, PICK_UP] as const)
      session.set(`${key}paymenttype`, labels.get(key) ?? '');
  }, fail);
}

export function paymentLabel(word: string): string {
  const key = labelKeyOf(word);
  return (key && session.get(`${key}paymenttype`)) || word;
}
