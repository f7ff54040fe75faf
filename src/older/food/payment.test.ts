/*
 * Takes a customer through the payment screen of the older script, for the food module and for the
 * shop. Each test plans the answers of the service, opens the screen or pays, and then looks at
 * what was sent, what was handed to a payment page and what is left in the store. Changed settings
 * are put back after the test, because the tests share one settings object.
 */
import { expect, onTestFinished, test, vi } from 'vitest';
import { stored } from '../../../test/rooms/carts';
import { shown } from '../../../test/rooms/catalogue';
import { store } from '../../../test/rooms/commerce';
import { type Customer, customerAtCheckout } from '../../../test/rooms/payments';
import { type Caller, tills } from '../../commerce/order/tills';
import { call } from '../../platform/operations';
import { activePage } from '../../platform/pages';
import { type Settings, settings } from '../../platform/settings';
import { onBackKeyDown } from '../../shell/navigation/backKey';
import '../foodordering';

/**
 * The copy is taken before the change, and the values go back even if the test fails.
 */
function setUp(changes: Partial<Settings>): void {
  const before = { ...settings };
  Object.assign(settings, changes);
  onTestFinished(() => void Object.assign(settings, before));
}

test.each([
  ['food', 'cod,stripe', ['eOrderCod', 'payCashOnD']],
  ['food', 'stripe', ['eOrderCod']],
  ['ecom', 'cod', ['payCashOnD']],
] as const)(
  'In %s the methods %j show %j, and nothing is ordered for free',
  async (caller, answer, parts) => {
    const customer = customerAtCheckout(caller);
    const method = `${caller}PaymentMethod`;
    customer.phone.plan({ method: `${method}Label`, answer: 'cod|Cash##stripe|Stripe' });
    customer.phone.plan({ method, answer });
    // A 0 under this key alone must not place an order. Stripe is offered and labelled as well,
    // yet nothing of it appears on the screen.
    store({ Zeronewgtotal: '0' });
    await customer.openPayment();
    expect(shown('#paymentTabs button, #paymentView .card').map((part) => part.id)).toEqual(parts);
    expect(customer.sent(/Registration/)).toEqual([]);
  },
);

test("PayPal gets the partner code, and a test owner's sandbox account", async () => {
  const customer = customerAtCheckout('food');
  setUp({ paypalTestOwners: ['qa@'], paypalSandboxAccount: 'sandbox@example.org' });
  // The owner's address contains the "qa@" from the settings, which sends the payment to the
  // sandbox account. The total of 12 goes out as 12.00.
  store({ owneremail: 'qa@example.org', gtotal1: '12', userName: 'Nora' });
  await customer.pay('paypal');
  const page = decodeURI(JSON.stringify(customer.handOffs()));
  // The partner code has to stand before the custom field, where paypalForm puts it.
  expect(page).toMatch(
    /sandbox\.paypal.*"sandbox@example.org".*"amount" value="12.00".*"bn" value="Quorvel_SP".*"custom"/,
  );
  // The order is recorded as processing under credit_card before PayPal has replied, so there is
  // no result yet.
  expect(customer.sent(/Order$/)[0]?.payment).toContain('"credit_card","paymentStatus":"processing"');
  expect([customer.result(), ...stored('userName')]).toEqual([undefined, 'Nora']);
});

test('Without the account of this module nothing goes to PayPal', async () => {
  const customer = customerAtCheckout('food');
  store({ paypalClientId: 'shop@example.org' });
  // Two failures are planned, and both are used up before the second try, which goes through. The
  // shop's own account in the store must not take the place of the missing one.
  for (const _ of [1, 2]) customer.phone.plan({ method: 'getFoodPaymentCredential', status: 500 });
  await customer.pay('paypal');
  expect([customer.sent(/Registration|Order$/), customer.handOffs(), customer.isBusy()]).toEqual([
    [],
    [],
    false,
  ]);
  await customer.pay('paypal');
  expect(customer.handOffs()).toHaveLength(1);
});

// Starting again empties the cart only if it still matches what was bought. A changed quantity
// marks it as filled anew.
test.each([
  ['as it was bought is emptied', {}, false],
  ['that was filled further stays', { quantity1: '9' }, true],
])('At the next start a cart %s', async (_, changes, stays) => {
  const customer = customerAtCheckout('food');
  await customer.pay('cash');
  store(changes);
  call('settleOrders');
  expect(stored('cart')[0] !== null).toBe(stays);
});

// The failed cash order and the way back come first, to show that the credential is still found
// for a later payment from the same visit.
test('PayU has its credential again after the way back from a failure', async () => {
  const customer = customerAtCheckout('food');
  customer.phone.plan({ method: 'foodOrder', status: 500 });
  await customer.pay('cash');
  onBackKeyDown();
  await customer.wait();
  await customer.pay('payu');
  expect(JSON.stringify(customer.handOffs())).toContain('standInSalt');
});

// The type follows from the leading digits: Mastercard has numbers from 2221 to 2720 besides those
// from 51 to 55. The spaces in the Discover number must not get in the way.
test.each([
  ['5555555555554444', 'mastercard'],
  ['2223000048400011', 'mastercard'],
  ['378282246310005', 'amex'],
  ['6011 1111 1111 1117', 'discover'],
  ['4111111111111111', 'visa'],
])('The card %s goes out as %s, though nobody can choose its type', async (cnumber, type) => {
  const customer = customerAtCheckout('food');
  await customer.openPayment();
  customer.tap('card', { cnumber });
  await customer.wait();
  expect(customer.sent(/Registration/)[0]?.paymentDetail).toContain(`"type":"${type}"`);
});

// The food module goes by gtotal1 and the shop by ecomnewgtotal, whatever Zeronewgtotal says. A
// total of 0 or less is placed as "cod" without a tap, although that method is not offered.
test.each<[Caller, object]>([
  ['food', { gtotal1: '0.00', Zeronewgtotal: '' }],
  ['food', { gtotal1: '-1.00', Zeronewgtotal: '12' }],
  ['ecom', { ecomnewgtotal: '0', Zeronewgtotal: '12' }],
])('%s: a cart for nothing (%j) is placed by itself, though only PayPal is on', async (caller, totals) => {
  const customer = customerAtCheckout(caller);
  customer.phone.plan({ method: tills[caller].methods.offered, answer: 'paypal' });
  store(totals);
  await customer.openPayment();
  await customer.wait();
  expect(customer.sent(/Order$/).map(({ payment }) => payment)).toEqual([
    expect.stringContaining('"paymentMethod":"cod"'),
  ]);
  expect([customer.result(), customer.handOffs()]).toEqual(['placed', []]);
});

test("The shop's form passes with any phone number, and reaches this payment screen", async () => {
  const customer = customerAtCheckout('ecom', { bpNo: '12' });
  // The minimum far above the cart belongs to the food rules, which PayNow leaves out for the
  // shop.
  store({ CheckOutViewOpen: 'ecom', minOrderValue: '9999' });
  void call('PayNow');
  await customer.wait();
  expect([shown('#eOrderCard').length, shown('#eOrderStripe, #card_type')]).toEqual([1, []]);
});

test('Any expiry passes, and the holder is checked before the code', async () => {
  const customer = customerAtCheckout('food');
  await customer.openPayment();
  // Holder and code are both wrong here, so the message shows which one is checked first.
  customer.tap('card', { cHolder: '', cvvCode: '1' });
  expect(customer.phone.dialogs().join()).toContain('Card Holder Name');
  // Month 13 of 1999 still leads to a placed order.
  customer.tap('card', { ExpairyMonth: '13', ExpairyYear: '1999' });
  await customer.wait();
  expect(customer.result()).toBe('placed');
});

test("The shop's sale names the development host, and its refusal ends on the shop's result", async () => {
  const customer = customerAtCheckout('ecom');
  setUp({ developmentServiceHost: 'dev.example' });
  // The first call succeeds and the second, the sale, is declined. Only the second names the
  // development host in its body.
  for (const answer of ['success', '7_57_PAYPayment_Status:Declined'])
    customer.phone.plan({ method: 'ecommPaymentRegistrationInfo', answer });
  await customer.pay('card');
  const calls = customer.phone.received().filter(({ method }) => /Registration|Order$/.test(method));
  expect(calls.map(({ body }) => body.includes('//dev.example/services/ecomm-soap#'))).toEqual([false, true]);
  expect(shown('.ecomHeader ~ .order-result.failed')).toHaveLength(1);
});

test("The shop's order by phone goes to the central host, and a second tap only dials", async () => {
  const customer = customerAtCheckout('ecom');
  // The usual host with a dot segment added. Resolving the address drops the segment, so the
  // request still arrives, while the spy sees the address as it was written and can tell it apart.
  const central = `${localStorage.reseller}/.`;
  setUp({ centralOrderHost: central });
  const opened = vi.spyOn(XMLHttpRequest.prototype, 'open');
  await customer.pay('phone');
  await customer.pay('phone');
  expect(opened.mock.calls.filter(([, address]) => String(address).includes(central))).toEqual([
    expect.arrayContaining([expect.stringContaining('#ecommOrder')]),
  ]);
  opened.mockRestore();
  expect(customer.line.accepted.map(({ body }) => body).join()).toContain(
    'food-soap#ecommPaymentRegistrationInfo',
  );
  const dialled = customer.phone.calls.filter(({ name }) => name === 'makeCall');
  // Two taps make two phone calls but a single order.
  expect([activePage()?.id, customer.sent(/Order$/).length, dialled.length]).toEqual(['page7', 1, 2]);
});

// Both ways out must open the orders once and tidy the store alike: the cart and payment id go,
// while pickUpdublicate stays.
test.each([
  ['Continue', (customer: Customer) => customer.press('Continue')],
  ['the back key', () => onBackKeyDown()],
])('%s ends an order, and never says that there was none', async (_, leave) => {
  const customer = customerAtCheckout('food');
  store({ fooduserid: 'anna@example.org', pickUpdublicate: 'true', foodPaymentId: '7' });
  await customer.pay('cash');
  await leave(customer);
  // Checked before waiting, because the text for an empty list could appear briefly while the
  // orders are still loading.
  expect(activePage()?.textContent).not.toContain('place order now');
  await customer.wait();
  expect([customer.opened, ...stored('foodEcomUserId', 'isLogin')]).toEqual([['myOrders'], '57', null]);
  expect(stored('cart', 'foodPaymentId', 'status1', 'pickUpdublicate')).toEqual([null, null, '1', 'true']);
});

// The sold items are still stored after the call, and leaving the page with the back key removes
// them. Otherwise they would be part of the next order.
test('What the shop has sold by phone joins no new order', async () => {
  const customer = customerAtCheckout('ecom');
  await customer.pay('phone');
  expect(stored('ecomcart')).toEqual(['2']);
  onBackKeyDown();
  expect(stored('ecomcart')).toEqual([null]);
});
