/*
 * Shows the results of food and shop orders to a simulated customer and checks how each screen is
 * left, which cart survives and what opens next. Most of the state is in the persistent store: a
 * placed order clears its own cart's count, while a failed one keeps it. Some tests draw the
 * result directly, others pay first or end the payment as if the app had then been closed.
 */
import { expect, test } from 'vitest';
import { fillCart, store } from '../../../test/rooms/commerce';
import { type Customer, customerAtCheckout } from '../../../test/rooms/payments';
import { html } from '../../platform/markup';
import { call } from '../../platform/operations';
import { activePage, showPreviousPage } from '../../platform/pages';
import { persistent } from '../../platform/stores';
import { appendHtml } from '../../shell/appendHtml';
import { onBackKeyDown } from '../../shell/navigation/backKey';
import { readOrder } from './order';
import { endPayment } from './outcome';
import { type Caller, tills } from './tills';

const press = (label: string) => (customer: Customer) => customer.press(label);
const tapInHeader = (id: string) => () => activePage()?.querySelector<HTMLElement>(`#${id}`)?.click();

// The result word is compared exactly: "success" in lower case shows the failure and keeps the two
// items, where "Success" clears the count to null. The third column only feeds the test's title.
test.each<[Caller, string, string, (customer: Customer) => unknown, string[], string | null]>([
  ['food', 'Success', 'Continue', press('Continue'), ['myOrders'], null],
  ['food', 'Success', 'the back key', () => onBackKeyDown(), ['myOrders'], null],
  ['food', 'Success', 'the cart button', tapInHeader('localEcomCart'), ['bindCart'], null],
  ['food', 'success', 'Cancel', press('Cancel'), ['getFoodorderingData'], '2'],
  ['food', 'decline', 'Retry', press('Retry'), [], '2'],
  ['food', 'decline', 'the back key', () => onBackKeyDown(), [], '2'],
  ['ecom', 'Success', 'the back button', tapInHeader('localEcomback'), [], null],
  ['ecom', 'decline', 'the back button', tapInHeader('localEcomback'), [], '2'],
  ['ecom', 'decline', 'its button', press('Continue My Orders'), ['myOrdersEcom'], '2'],
])('%s: the result "%s" is left by %s', async (caller, result, _, leave, opened, cart) => {
  const customer = customerAtCheckout(caller);
  await customer.openPayment();
  tills[caller].showResult(result);
  expect(customer.result()).toBe(result === 'Success' ? 'placed' : 'failed');
  await leave(customer);
  await customer.wait();
  // `leaveForOrders` holds the busy state for a second before it opens the list, so the wait above
  // must outlast it.
  expect([customer.result(), customer.opened, customer.isBusy()]).toEqual([undefined, opened, false]);
  expect([persistent.get(tills[caller].cart.count), persistent.get('successonback')]).toEqual([cart, null]);
});

test.each([
  ['Success', false],
  ['decline', true],
])('Above the food result "%s" the cart badge is seen: %s', (result, isSeen) => {
  customerAtCheckout('food');
  call('successView', result);
  expect(document.querySelector<HTMLElement>('.page.shown .subValue')?.hidden).toBe(!isSeen);
});

test.each<[Caller, boolean, (string | null)[]]>([
  ['food', true, [null, '2']],
  ['food', false, ['2', '2']],
  ['ecom', false, ['2', '2']],
])(
  '%s: an app that was closed on the result (placed: %s) starts with the carts %j',
  (caller, isPlaced, carts) => {
    // Both carts are filled here, so the expected pairs also show that a placed food order leaves
    // the shop's cart alone.
    customerAtCheckout(caller);
    store({ foodRandomId: 'qv1' });
    endPayment(readOrder(tills[caller]), isPlaced);
    // Nobody has pressed a button on the result; this call stands for the next start, which has to
    // clear up instead.
    call('settleOrders');
    expect([persistent.get('cart'), persistent.get('ecomcart')]).toEqual(carts);
    expect(persistent.get('successonback')).toBeNull();
  },
);

test.each<[Caller, string]>([
  ['food', 'Continue'],
  ['ecom', 'Continue My Orders'],
])('%s: a result that the way back brings up again ends no later cart', async (caller, label) => {
  const customer = customerAtCheckout(caller);
  await customer.pay('cash');
  appendHtml(html`<p>Menu</p>`, '', 1);
  // The scone belongs to a new cart, filled after the cash order was placed. Pressing the old
  // result's button again must leave its count at "1".
  fillCart(tills[caller].cart, { name: 'Scone' });
  showPreviousPage();
  await customer.press(label);
  expect(persistent.get(tills[caller].cart.count)).toBe('1');
});
