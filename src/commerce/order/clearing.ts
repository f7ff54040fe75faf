import { type PersistentKeys, persistent } from '../../platform/stores';
import { LABELLED } from '../payment/methods';
import { type Till, tillOf } from './tills';

/** What food ordering and the shop both write for the order in hand. */
const SHARED: ReadonlySet<keyof PersistentKeys> = new Set([
  ...['OrderPayment', 'billingAddressPayment', 'LastNamePayment', 'currency'],
  ...['instructionsText', 'handedOverComment'],
  ...['foodRandomId', 'transectionId', 'payTypeFoodOrEcom', 'CheckOutViewOpen'],
  ...['ccPhoneNo', 'paypalTypeButton', 'paypalClientId'],
  ...LABELLED,
] as const);

/**
 * Forgets an order that has ended. A payment that the host answers late can end while the customer is paying in the other
 * module: what both write is then the other order's, and stays.
 */
export function forgetOrder(till: Till, keys: readonly (keyof PersistentKeys)[]): void {
  const caller = persistent.get('payTypeFoodOrEcom');
  const isOtherPaid = caller !== null && tillOf(caller) !== till;
  for (const key of keys) if (!isOtherPaid || !SHARED.has(key)) persistent.remove(key);
  // The id that says whose order is finished has stayed: the same lines, bought anew, must not pass for it.
  if (isOtherPaid) persistent.remove('placedCart');
}
