/*
 * A host's answer that comes in after the customer has moved to the other module's payment screen
 * must settle its own order only. Each case pays in one module, opens the payment screen of the
 * other, delivers the answer, and then pays there in cash.
 */
import { expect, test } from 'vitest';
import { customerAtCheckout, type Way } from '../../../test/rooms/payments';
import { call } from '../../platform/operations';
import { type Caller, tills } from './tills';

const BOUGHT = { food: /2 Flat white, 1 Cinnamon bun/, ecom: /1 Espresso machine, 4 Harbour blend/ };

function answer(way: Way, result: string): void {
  if (way === 'stripe') call('successFormStripe', result, 'ch_1');
  else call('paypalExpressReturn', result);
}

test.each<[Caller, Caller, Way, string, RegExp]>([
  ['food', 'ecom', 'stripe', 'Success', /received your order/],
  ['food', 'ecom', 'paypal', 'Success', /received your order/],
  ['ecom', 'food', 'stripe', 'Success', /received your order/],
  ['ecom', 'food', 'payu', 'Success', /received your order/],
  ['food', 'ecom', 'paypal', 'decline', /could not be processed/],
])(
  'A late answer for %s, over the payment screen of %s (%s: %s), names its order and leaves the other payment',
  async (caller, other, way, result, told) => {
    const customer = customerAtCheckout(caller);
    await customer.pay(way);
    // Typed only after the first payment has started, so finding it in the later order's shipping
    // shows that this order carries the second checkout's address.
    document.querySelector<HTMLTextAreaElement>('#bsAddress')!.value = '17 Long Road';
    call('payAfterValidate', other);
    await customer.wait();
    answer(way, result);
    await customer.wait();
    expect(customer.phone.dialogs()).toEqual([expect.stringMatching(told)]);
    expect(customer.phone.dialogs()[0]).toMatch(BOUGHT[caller]);
    await customer.answer('OK');
    customer.tap('cash');
    await customer.wait();
    expect([customer.result(), customer.opened]).toEqual(['placed', []]);
    // `more` must stay empty: a further call would mean that the other module's order had gone out
    // twice.
    const [order, ...more] = customer.sent(new RegExp(`^${tills[other].methods.order}$`));
    expect([order?.shipping, more]).toEqual([expect.stringContaining('17 Long Road'), []]);
  },
);
