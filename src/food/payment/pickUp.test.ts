/*
 * Tests orders that the customer fetches himself, from the arithmetic of the charges to whole
 * passes through a checkout page. Those tests start with `customerAtCheckout`, pay by 'pickup',
 * and then look at the requests sent, the dialogs shown and whether the page is still busy.
 * Replies are planned or held before the payment starts, because registration and order go out
 * while it runs.
 */
import { expect, test } from 'vitest';
import { fillCart, store } from '../../../test/rooms/commerce';
import { customerAtCheckout } from '../../../test/rooms/payments';
import { FOOD_CART } from '../../commerce/cart/slots';
import { html } from '../../platform/markup';
import { call } from '../../platform/operations';
import { activePage, showPage } from '../../platform/pages';
import { appendHtml } from '../../shell/appendHtml';
import { goBackFromOrderPageFood } from '../frame/header';
import { pickUpCharges } from './pickUp';

// The second row leaves "7.8" without a closing zero, since the reduced total is written by
// `String`. The third would be 0 - 3 and stops at 0. The last has no delivery to take off, so its
// texts stay as they were, "25.00" and "0.00".
test.each([
  ['25.00', '3', '22', '0'],
  ['10.30', '2.50', '7.8', '0'],
  ['0.00', '3.00', '0', '0'],
  ['25', '0', '25.00', '0.00'],
])('A total of %s with a delivery of %s is picked up for %s', (total, delivery, due, sentDelivery) => {
  const charges = pickUpCharges({ total, delivery, discount: '0', tax: '0', coupon: '0', tip: '0' });
  expect([charges.total, charges.delivery]).toEqual([due, sentDelivery]);
});

test('A pick-up names the store and the time, and is charged no delivery', async () => {
  const customer = customerAtCheckout('food');
  await customer.pay('pickup');
  expect(customer.sent(/RegistrationInfo/)[0]?.shippingAddress).toContain('"totalAmount":"20"');
  // The comment begins with a line break because the store came from the list and no address was
  // typed. The total "20" has no decimals, as it was worked out anew, while the other amounts keep
  // theirs.
  expect(customer.sent(/Order$/)[0]).toMatchObject({
    discount: '{"discount":"2.00","delivery":"0","tax":"1.00","total":"20","coupon":"1.50","tip":"2.00"}',
    billing:
      '{"billShip":"Billing","name":"12 Main StSpringfield","address":"","city":"","state":"","country":"","zip":"","phone":""}',
    payment: '{"paymentId":"","paymentMethod":"pickup","paymentStatus":"Success"}',
    pickupComment: '\nPick up Time :-14:30\nAnd Instructions :-null',
  });
});

// The last two rows fail in the address lookup itself: a 500, and a reply whose body denies the
// request. Both have to be told as a connection problem, not as a wrong address. In the fourth row
// the address is found, so the check goes on to the empty time.
test.each<[Record<string, string>, string, object?]>([
  [{ pickUpAddress: '' }, 'valid address'],
  [{ pickUpAddress: 'others', pickUpText: 'Quay' }, 'valid address'],
  [{ pickUpAddress: 'others', pickUpText: '1 Nowhere Road' }, 'valid address'],
  [{ pickUpAddress: 'others', pickUpText: '1 Quay Lane', pickUpTimeFood: '' }, 'time for pickup'],
  [{ pickUpAddress: 'others', pickUpText: '1 Quay Lane' }, 'Internet connection', { status: 500 }],
  [
    { pickUpAddress: 'others', pickUpText: '1 Quay Lane' },
    'Internet connection',
    { body: '{"status":"REQUEST_DENIED","results":[]}' },
  ],
])('The form %o is refused with "%s"', async (typed, alert, reply) => {
  const customer = customerAtCheckout('food', typed);
  if (reply) customer.phone.plan({ method: 'maps/api/geocode/json', ...reply });
  store({ preferred_deliverytime_required: 'yes' });
  await customer.pay('pickup');
  expect(customer.phone.dialogs().join()).toContain(alert);
  // Neither the registration nor the order may have gone out, as both methods begin with "food".
  expect([customer.sent(/^food/), customer.isBusy()]).toEqual([[], false]);
});

test('A pick-up that the service does not confirm sends no order, and says so', async () => {
  const customer = customerAtCheckout('food');
  // An answer other than 'pickup' ends `sendPickUp` before it builds the order.
  customer.phone.plan({ method: 'foodPaymentRegistrationInfo', answer: 'error' });
  await customer.pay('pickup');
  expect([customer.sent(/Order$/), customer.result(), customer.isBusy()]).toEqual([[], undefined, false]);
  expect(customer.phone.dialogs().join()).toContain('could not be processed');
});

test('Without the form nothing is ordered', async () => {
  const customer = customerAtCheckout('food');
  // Emptying the holder takes the address fields away, so `pickUpForm` finds no form and the
  // payment ends without an alert.
  document.getElementById('contentHolder5')?.replaceChildren();
  await customer.pay('pickup');
  expect([customer.sent(/^food/), customer.isBusy()]).toEqual([[], false]);
});

test.each([
  ['at once', async () => {}],
  [
    'after a look at the cart',
    async ({ wait }: ReturnType<typeof customerAtCheckout>) => {
      call('bindCart');
      goBackFromOrderPageFood();
      await wait();
    },
  ],
  [
    "from above the module's home, to which a sign-in leads",
    async ({ pay }: ReturnType<typeof customerAtCheckout>) => {
      appendHtml(html`<p>Home</p>`, '', 1);
      await pay('pickup');
    },
  ],
])('Retry after a failed pick-up returns to its form %s', async (_, goAway) => {
  const customer = customerAtCheckout('food');
  customer.phone.plan({ method: 'foodOrder', status: 500, keep: true });
  await customer.pay('pickup');
  await goAway(customer);
  await customer.press('Retry');
  // The field must be on the active page: a form that merely remains in the document would not do.
  expect(activePage()?.querySelector('#pickUpTimeFood')).not.toBeNull();
});

test('What was added while a pick-up went out is ordered by the next one', async () => {
  const customer = customerAtCheckout('food');
  // Holding the reply keeps the first order under way while the cart gets another item.
  const letThrough = customer.line.holdReply('foodOrder');
  customer.tap('pickup');
  await customer.wait();
  fillCart(FOOD_CART, { name: 'Scone' });
  letThrough();
  await customer.wait();
  expect([customer.result(), customer.phone.dialogs().length]).toEqual([undefined, 1]);
  await customer.pay('pickup');
  // The first order has two lines and the second only the scone, so what was ordered has left the
  // cart and what was added meanwhile has stayed.
  const ordered = customer.sent(/Order$/).map(({ order }) => JSON.parse(order ?? '').length);
  expect([ordered, customer.result()]).toEqual([[2, 1], 'placed']);
});

test('No way back makes a delivery of a pick-up', async () => {
  const customer = customerAtCheckout('food');
  await customer.openPayment();
  customer.phone.plan({ method: 'foodOrder', status: 500 });
  await customer.pay('pickup');
  // The failed pick-up has registered by now. The list is compared again at the end, where one
  // more entry would mean that another way of paying took the order over.
  const registered = customer.sent(/RegistrationInfo/);
  for (const way of ['card', 'cash', 'paypal', 'phone'] as const) {
    // Every tap starts from this page again, since the one before may have led elsewhere.
    showPage('page7');
    customer.tap(way);
    await customer.wait();
  }
  call('paymentTypeView', 'food');
  await customer.wait();
  expect([customer.sent(/RegistrationInfo/), activePage()?.textContent]).toEqual([registered, 'bindCart']);
});
