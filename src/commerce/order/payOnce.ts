import { text } from '../../catalogue/quorvel_language';
import { holdBusy } from '../../platform/busy';
import { alertPopUp } from '../../shell/alerts';
import { isBeingSent, sendOnce } from '../../shell/sendOnce';
import { acceptsDoubt, paymentInDoubt } from './doubt';
import { isHandOffOutdated } from './handOff';
import { isHostPaying } from './hostPayment';
import { type Order, readOrder } from './order';
import { renewOrderId, wasSent } from './orderIds';
import { finishOwedOrder, placedTill } from './outcome';
import { owedOrder } from './owedCalls';
import { currentTill, type Till } from './tills';

/** One way of paying, up to its result or its hand-off to the host. `liftOverlay` takes the overlay away before that. */
type Payment = (order: Order, liftOverlay: () => void) => Promise<unknown>;

let inHand: Order | undefined;
let paymentsStarted = 0;

/**
 * One order, one charge: every tap that pays or orders goes through here. A lost request that `pay` doesn't catch ends in
 * the shared alert, and the screen stays.
 */
export async function payOnce(pay: Payment, till: Till = currentTill(), isPickUp = false): Promise<void> {
  if (isPaying()) return;
  paymentsStarted++;
  if (isHostPaying()) return alertPopUp(text.aalert_code, text.under_way_pay);
  const owed = owedOrder(till);
  if (owed) return whilePaying(till, () => finishOwedOrder(owed));
  if (placedTill() === till) return till.showResult('Success');
  // An earlier payment screen can come up again after a pick-up, and would charge it as a delivery without an address.
  if (isHandOffOutdated(till) || readOrder(till).isPickUp !== isPickUp) return till.showCart();
  const doubt = paymentInDoubt();
  // After the question all checks are made again: the host may have answered while it was open.
  if (doubt) return (await acceptsDoubt(doubt)) ? payOnce(pay, till, isPickUp) : undefined;
  // An order that a gateway has declined stays with the service, unpaid; this attempt is another one.
  if (wasSent(readOrder(till).id)) renewOrderId(till);
  return whilePaying(till, pay);
}

/** For a later step of a payment, which the step before it calls by name and waits for. */
export async function goOnPaying(step: (order: Order) => Promise<unknown>): Promise<void> {
  await (isPaying() && inHand ? step(inHand) : whilePaying(currentTill(), step));
}

/** The order that is being paid. */
export const orderInHand = (): Order => (isPaying() && inHand) || readOrder(currentTill());

/** Whether a payment is under way at the service. The back key waits for its end too. */
export const isPaying = (): boolean => isBeingSent('payment');

/** Call it before a wait; the answer tells whether the customer has started no payment since. */
export function nothingPaidSince(): () => boolean {
  const before = paymentsStarted;
  return () => paymentsStarted === before;
}

async function whilePaying(till: Till, pay: Payment): Promise<void> {
  await sendOnce('payment', {
    quiet: true,
    async send() {
      const release = holdBusy();
      inHand = readOrder(till);
      await pay(inHand, release).finally(() => {
        inHand = undefined;
        release();
      });
    },
  });
}
