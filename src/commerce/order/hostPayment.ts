import { keptRecord, keptText, persistent } from '../../platform/stores';
import { currentUser } from '../../shell/start/userCheck';
import { type Order, readOrder } from './order';
import { type Caller, currentTill } from './tills';

declare module '../../platform/stores' {
  interface PersistentKeys {
    /** The last `HostPayment` of each gateway, as JSON. */
    hostPayments: string;
  }
}

/** PayPal and PayU answer through one callback, Stripe through another. */
type Gateway = 'express' | 'stripe';

/** The payment code with which each gateway's order is submitted. */
export const PAYMENT_CODES = { express: '12231_paypal', stripe: 'stripe_123' } as const;

/**
 * A payment that the host has taken over. Its answer names no order and can come late, twice, after a restart, or when
 * the order's keys are cleared, so all that it needs stands here.
 */
export interface HostPayment {
  gateway: Gateway;
  caller: Caller;
  orderId: string;
  /** See `cartMark`. */
  cart: string;
  email: string;
  currency: string;
  since: number;
  state: 'open' | 'declined' | 'paid';
}

/** A host that has been silent for so long (ms) no longer keeps the customer from paying: he is only warned. */
export const HOST_WAIT = 120_000;

export function awaitHost(order: Order, gateway: Gateway): HostPayment {
  return keep(openPayment(order, gateway));
}

export const openHostPayments = (): HostPayment[] =>
  Object.values(lastPayments()).filter(({ state }) => state === 'open');

export const isHostPaying = (): boolean =>
  openHostPayments().some(({ since }) => Math.abs(Date.now() - since) < HOST_WAIT);

/** The payment that an answer of the host settles; none when the answer tells nothing new. Paid stays paid. */
export function settledBy(gateway: Gateway, result: string): HostPayment | undefined {
  const state = result === 'Success' ? 'paid' : 'declined';
  const payment = lastPayments()[gateway] ?? unrecorded(gateway, state);
  if (!payment || payment.state === 'paid' || payment.state === state) return undefined;
  return keep({ ...payment, state });
}

/**
 * Where the store was full, the payment's record is missing. "Paid" is then believed only of an order that was
 * submitted for this gateway.
 */
function unrecorded(gateway: Gateway, state: HostPayment['state']): HostPayment | undefined {
  const wentThisRoad = persistent.get('transectionId') === PAYMENT_CODES[gateway];
  if (!keptText('foodRandomId') || (state === 'paid' && !wentThisRoad)) return undefined;
  return openPayment(readOrder(currentTill()), gateway);
}

const openPayment = (order: Order, gateway: Gateway): HostPayment => ({
  gateway,
  caller: order.till.caller,
  orderId: order.id,
  cart: order.cart,
  email: currentUser() || order.email,
  currency: order.currency,
  since: Date.now(),
  state: 'open',
});

const lastPayments = () => keptRecord<{ [gateway in Gateway]?: HostPayment }>('hostPayments') ?? {};

function keep(payment: HostPayment): HostPayment {
  persistent.set('hostPayments', JSON.stringify({ ...lastPayments(), [payment.gateway]: payment }));
  return payment;
}
