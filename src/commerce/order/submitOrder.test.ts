/*
 * Plays whole checkouts of the food and shop tills against a simulated service and phone, and
 * compares what goes out with the exact texts expected. A checkout is prepared through stored
 * values and planned replies, then paid by one method; requests, hand-offs to the host, dialogs
 * and the result screen are read back afterwards. Planned replies must be set before the step that
 * asks for them. For PayPal and Stripe the host's answer is played by calling the operation that
 * it would call.
 */
import { expect, test } from 'vitest';
import { store } from '../../../test/rooms/commerce';
import { CARD, customerAtCheckout } from '../../../test/rooms/payments';
import { call } from '../../platform/operations';
import { settings } from '../../platform/settings';
import { persistent } from '../../platform/stores';
import { type Cart, FOOD_CART, SHOP_CART } from '../cart/slots';
import { beginDrawing } from '../charges/drawing';
import { storeMiscTaxes } from '../charges/miscTax';
import { commerce } from '../state';
import { type Caller, tills } from './tills';

const ID = expect.stringMatching(/^qv\d{13}$/);
/**
 * A piece of JSON without its braces, spliced into the billing and shipping texts below. These are
 * compared as strings, so the order of the keys counts too.
 */
const ADDRESS =
  '"name":"Anna Maria Lopez","address":"4 Quay Lane","city":"Galway","state":"Connacht","country":"IE","zip":"H91","phone":"555 0100"';

test('A food order in cash is registered and then sent, with its charges as the cart stored them', async () => {
  const customer = customerAtCheckout('food');
  commerce.localtimezone = 'GMT+0530';
  // The delivery charge must reach the order as the "0" stored here, not as "0.00". The
  // registration still says USD, so this currency key does not decide a food order's currency.
  store({ fooddelivery: '0', currency: 'EUR' });
  await customer.pay('cash');
  const [registration, order] = customer.phone.received().slice(-2);
  expect(registration?.fields).toEqual([
    ['appId', '4711'],
    ['orderId', ID],
    ['paymentDetail', 'cod'],
    [
      'billingAddress',
      '{"name":"Anna Maria Lopez","email":"anna@example.org","phone":"555 0100","line1":"4 Quay Lane","city":"Galway","countryCode":"IE","postalCode":"H91","state":"Connacht"}',
    ],
    ['shipping', `{"billShip":"Shipping",${ADDRESS}}`],
    [
      'productDetail',
      '[{"name":"Flat white","qty":"2","price":"8.00","sku":"101"},{"name":"Cinnamon bun","qty":"1","price":"4.00","sku":"102"}]',
    ],
    ['shippingAddress', '{"shipping":"0.00","tax":"0.00","totalAmount":"23.00","currency":"USD"}'],
  ]);
  // The second field is taken from the registration, which proves that both calls carry the same
  // order id.
  expect(order?.fields).toEqual([
    ['appId', '4711'],
    registration?.fields[1],
    ['email', 'anna@example.org'],
    [
      'discount',
      '{"discount":"2.00","delivery":"0","tax":"1.00","total":"23.00","coupon":"1.50","tip":"2.00"}',
    ],
    [
      'order',
      '[{"productId":"101","qty":"2","custom_option":"Size:Large|Milk:Oat","price":"8.00"},{"productId":"102","qty":"1","custom_option":"","price":"4.00"}]',
    ],
    ['billing', `{"billShip":"Billing",${ADDRESS},"deliveryFrom":"12 Main StSpringfield"}`],
    ['shipping', `{"billShip":"Shipping",${ADDRESS}}`],
    [
      'payment',
      expect.stringMatching(
        /^{"paymentId":"cod","paymentMethod":"cod","paymentStatus":"processing","orderDate":"\d{10}","gmtTime":"GMT\+0530"}$/,
      ),
    ],
    ['pickupComment', ''],
    ['miscTax', '[{"taxType":"Packaging","taxAmount":"0.50","taxRate":"Flat","tax":"0.50"}]'],
  ]);
});

test('The shop authorizes a card and sells under an id of its own, then orders', async () => {
  const customer = customerAtCheckout('ecom', { sfname: 'Ben "B" O\'Neill' });
  document.getElementById('show_billing_address')?.click();
  await customer.pay('card');
  const [authorize, sale] = customer.sent(/RegistrationInfo/);
  const [order] = customer.sent(/Order$/);
  // Sale and authorization differ in nothing but the type, so they share one id. The order further
  // down has another, and refers to the sale through the last seven characters of the sale's id in
  // `paymentId`.
  expect(sale).toEqual({ ...authorize, transType: 'sale' });
  expect(authorize).toMatchObject({
    transType: 'authorize',
    paymentDetail: `{"type":"visa","number":"${CARD.cnumber}","expireMonth":"7","expireYear":"2031","cvv2":"987","firstName":"Anna","lastName":"Maria"}`,
    shippingAddress: '{"shipping":"0.00","tax":"0.00","totalAmount":"1234.50","currency":"EUR"}',
  });
  expect(order).toMatchObject({
    discount:
      '{"discount":"0.00","delivery":"4.50","tax":"30.00","total":"1234.50","coupon":"0.00","tip":"0"}',
    order:
      '[{"productId":"101","qty":"1","custom_option":"Colour:Red","price":"1150"},{"productId":"102","qty":"4","custom_option":""}]',
    payment: `{"paymentId":"PAY-${sale?.orderId?.slice(-7)}","paymentMethod":"credit_card","paymentStatus":"Success"}`,
    miscTax: '',
  });
  expect(order?.orderId).not.toBe(sale?.orderId);
  // Quotes in a typed name must be escaped on the way out; otherwise this parse would throw.
  expect(JSON.parse(order?.shipping ?? '')).toMatchObject({ name: 'Ben "B" O\'Neill', city: '' });
});

test.each<[Caller, Cart, string]>([
  ['food', SHOP_CART, 'bindCart'],
  ['ecom', FOOD_CART, 'ecomCart_View'],
])(
  '%s: once the other cart was drawn, its taxes and its total count for no order',
  async (caller, other, cart) => {
    const customer = customerAtCheckout(caller);
    await customer.openPayment();
    // Starting to draw the other cart is enough to make the open payment outdated. Nothing may be
    // registered or ordered then, and the customer is taken back to the cart of his own till.
    beginDrawing(other);
    await customer.pay('cash');
    expect([customer.sent(/Registration|Order$/), customer.opened]).toEqual([[], [cart]]);
  },
);

test('A card that the shop does not authorize is not charged', async () => {
  const customer = customerAtCheckout('ecom');
  customer.phone.plan({ method: 'ecommPaymentRegistrationInfo', answer: 'failure' });
  await customer.pay('card');
  // The list holds the authorization alone: neither a sale nor an order may follow a refusal.
  expect(customer.sent(/RegistrationInfo|Order$/)).toMatchObject([{ transType: 'authorize' }]);
  expect([customer.phone.dialogs().length, customer.isBusy()]).toEqual([1, false]);
});

test("A shop order names its discount, coupon and extra taxes, and the next one doesn't inherit the coupon", async () => {
  const customer = customerAtCheckout('ecom');
  // One percent gives 12.00, which fits goods of 1200.00, that is 1234.50 less 4.50 delivery and
  // 30.00 tax. The discount of 60.00 does not lower that base, or the levy would be 11.40.
  storeMiscTaxes([{ status: 1, taxType: 'Levy', taxAmount: '1', taxRate: 'Percentage' }]);
  // The stored total has three decimals and has to go out with two, as 1181.45.
  store({ ecomdiscountAmount: '60.00', ecomnewgtotal: '1181.454' });
  store({ ecomdiscountType: 'flat', ecomcouponDiscount: '5.00', ecomcouponAmount: '5.00' });
  await customer.pay('cash');
  expect(customer.sent(/Order$/)[0]).toMatchObject({
    discount:
      '{"discount":"60.00","delivery":"4.50","tax":"30.00","total":"1181.45","coupon":"5.00","tip":"0"}',
    miscTax: '[{"taxType":"Levy","taxAmount":"1","taxRate":"Percentage","tax":"12.00"}]',
  });
  // Both coupon keys must be gone after the order, or the next cart would be charged with this
  // coupon.
  expect([persistent.get('ecomdiscountType'), persistent.get('ecomcouponDiscount')]).toEqual([null, null]);
});

// The third user differs from the checkout's address only in a capital letter and still counts as
// the same person. Only then is the customer id from the registration's reply stored; the
// signed-in user stays as he was in each case.
test.each([
  ['a guest', null, null],
  ['a customer who typed the address of somebody else', 'ben@example.org', null],
  ['the customer himself', 'Anna@example.org', '57'],
])('An order of %s changes nobody’s sign-in', async (_, user, customerId) => {
  const customer = customerAtCheckout('food');
  if (user) store({ fooduserid: user });
  await customer.pay('cash');
  expect([persistent.get('fooduserid'), persistent.get('foodEcomUserId')]).toEqual([user, customerId]);
});

test.each<[Caller, string | undefined]>([
  ['food', 'failed'],
  ['ecom', undefined],
])('%s: cash that the service does not confirm sends no order', async (caller, result) => {
  const customer = customerAtCheckout(caller);
  const method = caller === 'food' ? 'foodPaymentRegistrationInfo' : 'ecommPaymentRegistrationInfo';
  // The reply doesn't repeat the word for cash, which `registerUnpaid` takes as a refusal. Food
  // then shows its failure screen, while the shop stays where it is and shows an alert.
  customer.phone.plan({ method, answer: 'error' });
  await customer.pay('cash');
  expect([customer.result(), customer.sent(/Order$/), customer.isBusy()]).toEqual([result, [], false]);
  expect(document.body.textContent).toContain('Your order could not be processed');
});

// The shop registers its total as stored, 1234.5, where food has two decimals. Food dials the
// whole list of numbers, the shop only the first. Without a comment, food's order carries the word
// "null" and the shop's an empty text.
test.each<[Caller, string, string, string]>([
  ['food', '23.00', 'null', '111,222'],
  ['ecom', '1234.5', '', '111'],
])('%s: an order by phone is sent before the store is called', async (caller, total, comment, dialled) => {
  const customer = customerAtCheckout(caller);
  await customer.openPayment();
  // Read before paying, because a food order by phone goes out under another id than the screen's,
  // while the shop keeps this one.
  const screenId = persistent.get('foodRandomId');
  store({ ccPhoneNo: '111,222' });
  await customer.pay('phone');
  const [[registration], [order]] = [customer.sent(/RegistrationInfo/), customer.sent(/Order$/)];
  expect(registration?.shippingAddress).toContain(`"totalAmount":"${total}"`);
  expect([order?.orderId, order?.pickupComment]).toEqual([registration?.orderId, comment]);
  expect(order?.orderId === screenId).toBe(caller === 'ecom');
  expect(customer.phone.calls.find(({ name }) => name === 'makeCall')?.args).toEqual([dialled]);
  expect(document.getElementById('message')?.textContent).toBe("We've received your order");
});

test.each<[Caller, string, object | undefined, string[]]>([
  ['food', 'is late', undefined, ['+353 91 555 0142']],
  ['ecom', 'is late', undefined, ['+353 91 555 0142']],
  ['food', 'is lost', { status: 500 }, []],
])(
  '%s: an order by phone whose number %s never dials the one of another screen',
  async (caller, _, lost, dialled) => {
    const customer = customerAtCheckout(caller);
    store({ ccPhoneNo: '999' });
    const { phone: method } = tills[caller].methods;
    // Two losses are planned, so that a second request for the number fails as well.
    if (lost) for (const _ of [1, 2]) customer.phone.plan({ method, ...lost });
    // The reply is held before the payment screen opens, so a request made on opening is caught
    // too.
    const letThrough = lost ? () => {} : customer.line.holdReply(method);
    await customer.openPayment();
    customer.tap('phone');
    // The number arrives a second after the tap, and only then may the phone dial. The old 999
    // must not be used meanwhile, and when the number is lost nothing is dialled, although the
    // order is still placed.
    setTimeout(letThrough, 1000);
    await customer.wait(5000);
    const calls = customer.phone.calls.filter(({ name }) => name === 'makeCall');
    expect([calls.map(({ args }) => args[0]), customer.result()]).toEqual([dialled, 'placed']);
  },
);

test.each([
  ['owner@cafe.example', 'https://www.paypal.com/cgi-bin/webscr'],
  ['a.tester@quorvel.example', 'https://www.sandbox.paypal.com/cgi-bin/webscr'],
])('The PayPal page of %s goes to %s', async (owneremail, checkout) => {
  const customer = customerAtCheckout('ecom', { bfname: 'Anna "A" Lopez' });
  // The second owner's address is longer than the listed one by a prefix, so a test owner is
  // recognised by a part of his address and not by equality.
  settings.paypalTestOwners = ['', 'tester@quorvel.example'];
  store({ owneremail, AppName: 'TrovaleMX' });
  await customer.pay('paypal');
  // The page travels inside the hand-off's name, behind a prefix and URI-encoded. It is parsed as
  // a real document so that the quotes in the name are tested as a browser would read them.
  const page = decodeURI(customer.handOffs()[0]?.name.replace('foodpaypal:', '') ?? '');
  const form = new DOMParser().parseFromString(page, 'text/html').forms[0];
  const fields = Object.fromEntries(new FormData(form));
  expect(form?.action).toBe(checkout);
  expect(Object.keys(fields).join()).toMatch(
    /^business,cmd,first_name,.*,custom,cancel_return,notify_url,return$/,
  );
  // The last name is the second word of the typed name, quotes included. The notify address must
  // carry the id of the order just sent, so that PayPal's notice refers to that order.
  expect(fields).toMatchObject({
    business: 'payments@quorvel-cafe.example',
    last_name: '"A"',
    item_name: 'Payment of Product order for TrovaleMX™(4711)',
    amount: '1234.50',
    currency_code: 'EUR',
    notify_url: expect.stringContaining(`/notify/orderId/${customer.sent(/Order$/)[0]?.orderId}/appId/4711`),
  });
});

test('PayU gets the name of the checkout, not that of an account page', async () => {
  const customer = customerAtCheckout('food');
  // Puts a second pair of fields with the checkout's own ids into the document, so a lookup by id
  // alone could find Ben.
  document.getElementById('contentHolder2')!.innerHTML =
    '<input id="bfname" value="Ben"><input id="bpNo" value="1">';
  await customer.pay('payu');
  const person = ['Anna Maria Lopez', 'lastName', 'anna@example.org', '555 0100'];
  const credential = ['standInKey', 'standInSalt', persistent.get('reseller')];
  // The host takes these by position. The text "lastName" is itself the expected argument, not a
  // placeholder for a name.
  expect(customer.handOffs()[0]?.args).toEqual(['23.00', ID, '4711', ...person, ...credential]);
});

test.each<[Caller, string, string, object]>([
  ['food', '23.00', 'USD', { transId: 'ch_1' }],
  ['ecom', '1234.50', 'EUR', {}],
])(
  '%s: Stripe gets the card and the keys, and the service the notice',
  async (caller, amount, currency, more) => {
    const customer = customerAtCheckout(caller);
    await customer.pay('stripe');
    const card = [CARD.cnumber, 7, 2031, '987', CARD.cHolder];
    const keys = ['stand-in-client', 'stand-in-secret'];
    expect(customer.handOffs()[0]?.args).toEqual([
      ...card,
      amount,
      ID,
      ...keys,
      currency,
      'anna@example.org',
    ]);
    // Plays the host's answer to the hand-off; the notice to the service is due only after it.
    call('successFormStripe', 'Success', 'ch_1');
    await customer.wait();
    const { orderId } = customer.sent(/Order$/)[0] ?? {};
    expect(customer.handOffs()[0]?.args[6]).toBe(orderId);
    const notice = { orderId, name: '4711', email: 'anna@example.org', itemdesc: 'zove', currency, ...more };
    // Food's notice names the Stripe charge. The shop's must not, and the exact comparison would
    // fail if it did.
    expect(customer.sent(/notify/)).toEqual([notice]);
  },
);

test.each<[Caller, object]>([
  ['food', { answer: 'no keys' }],
  ['food', { answer: '{}' }],
  ['food', { status: 500 }],
  ['ecom', { answer: '{}' }],
])('%s: with %j for Stripe’s keys no card and no order goes out', async (caller, reply) => {
  const customer = customerAtCheckout(caller);
  // Both bad replies are used up by the two attempts below, so the third gets proper keys. A
  // failed lookup must not be remembered.
  for (const _ of [1, 2]) customer.phone.plan({ method: 'getstipeclientid', ...reply });
  for (const _ of [1, 2]) {
    await customer.pay('stripe');
    expect([customer.result(), customer.phone.dialogs().length, customer.isBusy()]).toEqual([
      undefined,
      1,
      false,
    ]);
    customer.phone.press('OK');
  }
  // The keys have to be there before the order is sent, or the service would hold an order that
  // nobody can pay.
  expect([customer.sent(/Registration|Order$/), customer.handOffs()]).toEqual([[], []]);
  await customer.pay('stripe');
  expect(customer.handOffs()).toHaveLength(1);
});

test('A lost Stripe notice is sent at the next start', async () => {
  const customer = customerAtCheckout('ecom');
  customer.phone.plan({ method: 'stripemobilepaymentnotify', status: 500 });
  await customer.pay('stripe');
  call('successFormStripe', 'Success', 'ch_1');
  await customer.wait();
  // The money is taken, so a lost notice may not turn the result into a failure.
  expect(customer.result()).toBe('placed');
  call('settleOrders');
  await customer.wait();
  // The notice was tried twice, and `send` removes the whole key once the last owed call has
  // arrived.
  expect([customer.sent(/notify/).length, persistent.get('owedCalls')]).toEqual([2, null]);
});

test('A food order that is paid although its call had failed is sent late, once', async () => {
  const customer = customerAtCheckout('food');
  customer.phone.plan({ method: 'foodOrder', status: 500 });
  await customer.pay('paypal');
  // The host reports the success twice, but the order that failed at first may be sent only once
  // more, with the same fields.
  for (const _ of [1, 2]) {
    call('paypalExpressReturn', 'Success');
    await customer.wait();
  }
  const [failed, ...late] = customer.sent(/Order$/);
  expect([late, customer.result()]).toEqual([[failed], 'placed']);
});
