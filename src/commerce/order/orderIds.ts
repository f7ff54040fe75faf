import { askService, type ServiceCall } from '../../platform/service';
import { keptRecord, persistent } from '../../platform/stores';
import { RequestError } from '../../platform/web';
import type { Order } from './order';
import { cartMark, isFood, isOrderOf, type Till } from './tills';

declare module '../../platform/stores' {
  interface PersistentKeys {
    /** The id of the last order that the service has taken. */
    sentOrderId: string;
    /** The last order call without an answer, and the last charge of a card without one: an `Unanswered` as JSON. */
    unansweredOrder: string;
    unansweredCharge: string;
  }
}

/**
 * A request without an answer may have arrived all the same. The next attempt for the same cart therefore goes under the
 * same id: by nothing else can the service know it for a repetition.
 */
interface Unanswered {
  id: string;
  cart: string;
  at: number;
}
type UnansweredKey = 'unansweredOrder' | 'unansweredCharge';

/** After this time (ms) the same lines are another order: the same lunch on the next day. */
const SAME_ORDER_FOR = 30 * 60_000;

/** Stores the id for an attempt to pay, and answers it. */
export function renewOrderId(till: Till): string {
  const charged = isFood(till) ? unansweredId('unansweredCharge', till) : undefined;
  const id = charged ?? unansweredId('unansweredOrder', till) ?? freshId();
  persistent.set('foodRandomId', id);
  return id;
}

/** The id under which a card is registered: food ordering's whole order goes by it, the shop's doesn't. */
export function renewCardOrderId(order: Order): string {
  if (isFood(order.till)) order.id = renewOrderId(order.till);
  const id = isFood(order.till) ? order.id : (unansweredId('unansweredCharge', order.till) ?? freshId());
  persistent.set(order.till.keys.cardOrderId, id);
  return id;
}

/** Sends the order call, whose reply says nothing; answers whether it has arrived. */
export async function sendOrder(order: Pick<Order, 'id' | 'cart'>, call: ServiceCall): Promise<boolean> {
  try {
    await askUnderId('unansweredOrder', order, call);
  } catch {
    return false;
  }
  persistent.set('sentOrderId', order.id);
  // No other order may take the id of this one. The customer was warned of the charge before.
  if (unansweredCharge()?.id === order.id) persistent.remove('unansweredCharge');
  return true;
}

export const wasSent = (id: string): boolean => id === persistent.get('sentOrderId');

/** Asks the service, and remembers the order's id for as long as nobody knows whether the request took effect. */
export async function askUnderId(
  key: UnansweredKey,
  { id, cart }: Pick<Order, 'id' | 'cart'>,
  call: ServiceCall,
): Promise<string> {
  const wasInDoubt = keptRecord<Unanswered>(key)?.id === id;
  persistent.set(key, JSON.stringify({ id, cart, at: Date.now() } satisfies Unanswered));
  try {
    const reply = await askService(call);
    persistent.remove(key);
    return reply;
  } catch (error) {
    if (isRefusal(error) && !wasInDoubt) persistent.remove(key);
    throw error;
  }
}

export const unansweredCharge = (): Unanswered | undefined =>
  keptRecord<Unanswered>('unansweredCharge') ?? undefined;

/** Whether the store may be preparing this cart's order, to be paid later, although the app has heard nothing. */
export const mayHaveArrived = (till: Till): boolean =>
  persistent.get('transectionId') === '1' && unansweredId('unansweredOrder', till) !== undefined;

/** A finished order leaves no doubt that the module's next one could inherit. */
export function forgetUnanswered(till: Till): void {
  for (const key of ['unansweredOrder', 'unansweredCharge'] as const) {
    if (isOrderOf(till, keptRecord<Unanswered>(key)?.cart)) persistent.remove(key);
  }
}

/**
 * The service itself has said no. 502 and 504 come from a proxy that gave up waiting for it, and a 500 with a fault or
 * another text from a program that has broken off, perhaps after it took the order or the money.
 */
export const isRefusal = (error: unknown): boolean =>
  error instanceof RequestError &&
  ![0, 502, 504].includes(error.status) &&
  !(error.status === 500 && error.reply.trim());

function unansweredId(key: UnansweredKey, till: Till): string | undefined {
  const kept = keptRecord<Unanswered>(key);
  const isSameOrder = kept?.cart === cartMark(till) && Date.now() - kept.at < SAME_ORDER_FOR;
  return isSameOrder && !wasSent(kept.id) ? kept.id : undefined;
}

let lastTime = 0;

function freshId(): string {
  lastTime = Math.max(Date.now(), lastTime + 1);
  return `qv${lastTime}`;
}
