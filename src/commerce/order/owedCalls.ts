import { askService, type ServiceCall } from '../../platform/service';
import { keptRecord, persistent } from '../../platform/stores';
import { holdsBought } from './boughtLines';
import { type Caller, cartMark, type Till } from './tills';

declare module '../../platform/stores' {
  interface PersistentKeys {
    /** A JSON list of `OwedCall`. */
    owedCalls: string;
  }
}

/**
 * What the service must still hear of money that was taken: the order call of a charged card, the notice of a Stripe
 * payment. It is kept whole, also across restarts, until it has arrived. It holds no card.
 */
export interface OwedCall {
  id: string;
  caller: Caller;
  call: ServiceCall;
  /** The `cartMark` of the order that an order call sends. A notice has none. */
  cart?: string;
}

export const owedCalls = (): OwedCall[] => keptRecord<OwedCall[]>('owedCalls') ?? [];

export function owe(owed: OwedCall): OwedCall {
  persistent.set('owedCalls', JSON.stringify([...others(owed), owed]));
  return owed;
}

/** The order that is paid already and still in the cart, whole or in part. */
export const owedOrder = (till: Till): OwedCall | undefined =>
  owedCalls().find(({ cart }) => cart === cartMark(till)) ??
  owedCalls().find(({ cart = '' }) => holdsBought(till, cart));

const underWay = new Map<string, Promise<boolean>>();

/** The ids for whose reply somebody has come to wait. */
const awaited = new Set<string>();

/** Answers whether the call has arrived. Who asks while it is under way waits for the same request. */
export function sendOwed(owed: OwedCall): Promise<boolean> {
  if (underWay.has(owed.id)) awaited.add(owed.id);
  const sending = underWay.get(owed.id) ?? send(owed).finally(() => underWay.delete(owed.id));
  underWay.set(owed.id, sending);
  return sending;
}

/** Answers whether the call has arrived and nobody else tells that. */
export async function sendInBackground(owed: OwedCall): Promise<boolean> {
  if (underWay.has(owed.id)) return false;
  const hasArrived = await sendOwed(owed);
  return !awaited.delete(owed.id) && hasArrived;
}

async function send(owed: OwedCall): Promise<boolean> {
  if (!owedCalls().some(({ id }) => id === owed.id)) return true;
  try {
    await askService(owed.call);
  } catch {
    return false;
  }
  if (owed.cart) persistent.set('sentOrderId', owed.id);
  if (others(owed).length > 0) persistent.set('owedCalls', JSON.stringify(others(owed)));
  else persistent.remove('owedCalls');
  return true;
}

const others = ({ id }: OwedCall): OwedCall[] => owedCalls().filter((owed) => owed.id !== id);
