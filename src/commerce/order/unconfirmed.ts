import { type PersistentKeys, persistent } from '../../platform/stores';
import { isHostPaying } from './hostPayment';
import { mayHaveArrived } from './orderIds';
import { owedCalls } from './owedCalls';
import { isPaying } from './payOnce';
import { tills } from './tills';

/** What the checkout has left of the buyer. Without it a payment screen that is still there leads back to the cart. */
const OF_BUYER: (keyof PersistentKeys)[] = [
  ...(['OrderEmailId', 'LastNamePayment', 'billingAddressPayment'] as const),
  ...(['OrderPayment', 'paypalFormHtml'] as const),
  ...Object.values(tills).flatMap(({ keys }) => [keys.billing, keys.shipping]),
];

/** At a logout, takes away the buyer of an order that was never confirmed. An order that is on its way keeps what it needs. */
export function forgetUnconfirmedOrder(): void {
  const isUnderWay =
    isPaying() || isHostPaying() || owedCalls().length > 0 || Object.values(tills).some(mayHaveArrived);
  if (isUnderWay) return;
  for (const key of OF_BUYER) persistent.remove(key);
}
