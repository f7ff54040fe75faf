/**
 * A charge without an answer may have taken the money. The service can't be asked what became of it, and it promises
 * nothing about a repetition, so only the customer can decide to pay again: he is told, with the id that the store can
 * look up.
 */
import { text } from '../../catalogue/quorvel_language';
import { hideBusy } from '../../platform/busy';
import { pressedButton } from '../../platform/dialogs';
import { persistent } from '../../platform/stores';
import { stayingHere } from '../../platform/visits';
import { alertPopUp } from '../../shell/alerts';
import { openHostPayments } from './hostPayment';
import { unansweredCharge } from './orderIds';

declare module '../../platform/stores' {
  interface PersistentKeys {
    /** The time of the last payment in doubt in spite of which the customer chose to pay. */
    acceptedDoubt: string;
  }
}

interface Doubt {
  id: string;
  at: number;
}

/** After a day (ms) the customer has had his order, or a word with the store. */
const DOUBT_LASTS = 24 * 60 * 60_000;

/** The last payment whose end nobody knows. It counts for any cart: the money may be gone all the same. */
export function paymentInDoubt(): Doubt | undefined {
  const atHost = openHostPayments().map(({ orderId, since }) => ({ id: orderId, at: since }));
  const [last] = [unansweredCharge() ?? [], atHost].flat().sort((a, b) => b.at - a.at);
  const isSettled = !last || last.at <= Number(persistent.get('acceptedDoubt'));
  return isSettled || Date.now() - last.at > DOUBT_LASTS ? undefined : last;
}

/** Asks whether the customer wants to pay in spite of the doubt. Who says yes isn't asked about that payment again. */
export async function acceptsDoubt({ id, at }: Doubt): Promise<boolean> {
  const isHere = stayingHere();
  hideBusy();
  const buttons = `${text.dont_pay_pay},${text.pay_anyway_pay}`;
  const pressed = await pressedButton(
    withReference(text.may_pay_twice_pay, id),
    text.doubt_heading_pay,
    buttons,
  );
  if (pressed !== 2 || !isHere()) return false;
  persistent.set('acceptedDoubt', String(at));
  return true;
}

export const tellChargeUnanswered = (id: string): void =>
  alertPopUp(text.doubt_heading_pay, withReference(text.charge_unanswered_pay, id));

const withReference = (message: string, id: string): string => `${message}\n\n${text.reference_pay} ${id}`;
