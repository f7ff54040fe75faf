import { expect, test } from 'vitest';
import { type Customer, customerAtCheckout } from '../../../test/rooms/payments';
import { call } from '../../platform/operations';
import { activePage } from '../../platform/pages';
import { persistent } from '../../platform/stores';
import { onBackKeyDown } from '../../shell/navigation/backKey';
import { type Caller, tills } from './tills';

const press = (label: string) => (customer: Customer) => customer.press(label);
const tapInHeader = (id: string) => () => activePage()?.querySelector<HTMLElement>(`#${id}`)?.click();

test.each<[Caller, string, string, (customer: Customer) => unknown, string[], string | null]>([
  ['food', 'Success', 'Continue', press('Continue'), ['myOrders'], null],
  ['food', 'Success', 'the back key', () => onBackKeyDown(), ['myOrders'], null],
  ['food', 'Success', 'the cart button', tapInHeader('localEcomCart'), ['bindCart'], null],
  ['food', 'success', 'Cancel', press('Cancel'), ['getFoodorderingData'], '2'],
  ['food', 'decline', 'Retry', press('Retry'), [], '2'],
  ['food', 'decline', 'the back key', () => onBackKeyDown(), ['myOrders'], null],
  ['ecom', 'Success', 'the back button', tapInHeader('localEcomback'), [], null],
  ['ecom', 'decline', 'the back button', tapInHeader('localEcomback'), [], '2'],
  ['ecom', 'decline', 'its button', press('Continue My Orders'), ['myOrdersEcom'], null],
])('%s: the result "%s" is left by %s', async (caller, result, _, leave, opened, cart) => {
  const customer = customerAtCheckout(caller);
  await customer.openPayment();
  tills[caller].showResult(result);
  expect(customer.result()).toBe(result === 'Success' ? 'placed' : 'failed');
  await leave(customer);
  await customer.wait();
  expect([customer.result(), customer.opened, customer.isBusy()]).toEqual([undefined, opened, false]);
  expect([persistent.get(tills[caller].cart.count), persistent.get('successonback')]).toEqual([cart, null]);
});

test.each([
  ['Success', false],
  ['decline', true],
])('Above the food result "%s" the cart badge is seen: %s', (result, isSeen) => {
  customerAtCheckout('food');
  call('successView', result);
  expect(document.querySelector<HTMLElement>('#contentHolder10 .subValue')?.hidden).toBe(!isSeen);
});

test('An app that was closed on the result starts without the cart, and with its back key', () => {
  customerAtCheckout('food');
  call('successView', 'Success');
  call('settleOrders');
  expect([persistent.get('cart'), persistent.get('successonback'), persistent.get('ecomcart')]).toEqual([
    null,
    null,
    '2',
  ]);
});
