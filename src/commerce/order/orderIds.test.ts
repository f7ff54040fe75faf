/*
 * Covers when a repeated attempt to pay keeps the first one's order id, and when the customer is
 * told that an order may have arrived. Both rest on the record that an order call leaves while its
 * outcome is unknown.
 */
import { describe, expect, test } from 'vitest';
import { fillCart } from '../../../test/rooms/commerce';
import { type Customer, customerAtCheckout } from '../../../test/rooms/payments';
import { slotAt, writeSlot } from '../cart/slots';
import { type Caller, tills } from './tills';

const MINUTE = 60_000;

describe.each<Caller>(['food', 'ecom'])('%s', (caller) => {
  const { methods, cart } = tills[caller];

  // The number counts the different ids in two calls. The limit is 30 minutes, so 29 keeps the id
  // and 31 draws a fresh one; a changed cart does so at once.
  test.each<[string, (customer: Customer) => unknown, number]>([
    ['29 minutes later is the same order', (customer) => customer.wait(29 * MINUTE), 1],
    ['31 minutes later is another order', (customer) => customer.wait(31 * MINUTE), 2],
    ['with a further line is another order', () => fillCart(cart, {}), 2],
    [
      'with another option is another order',
      () => writeSlot(cart, { ...slotAt(cart, 1), optionValues: 'Small' }),
      2,
    ],
  ])('after an order call without a reply, an attempt %s', async (_, meanwhile, ids) => {
    const customer = customerAtCheckout(caller);
    customer.line.loseReply(methods.order);
    await customer.pay('cash');
    await meanwhile(customer);
    await customer.pay('cash');
    const sent = customer.sent(/Order$/).map(({ orderId }) => orderId);
    // The number of calls matters too: a second attempt that sent nothing would also leave one id.
    expect([sent.length, new Set(sent).size]).toEqual([2, ids]);
  });

  test.each([
    [[500], false],
    [[502], true],
    [[504], true],
    // The refusal of a repetition says nothing about the first call.
    [[504, 500], true],
  ])('after the statuses %j the order may have arrived: %s', async (statuses, isInDoubt) => {
    const customer = customerAtCheckout(caller);
    for (const status of statuses) {
      customer.phone.plan({ method: methods.order, status });
      await customer.pay('cash');
    }
    // A missing element gives undefined, which fails even where false is expected.
    expect(document.getElementById('mess')?.textContent?.includes('may have arrived')).toBe(isInDoubt);
  });
});
