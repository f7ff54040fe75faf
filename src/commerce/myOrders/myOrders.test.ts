/*
 * Drives the order histories of food ordering and the shop from the operation to the drawn page. A
 * test opens the app as a customer or a guest, plans what the service will answer, calls an
 * operation such as `myOrders`, and reads the lines on the screen. Plans have to be made before
 * the call that uses them. The later tests follow the shop's list into the notifications and draw
 * the detail of a single order.
 */
import { expect, test } from 'vitest';
import { until } from '../../../test/phone';
import { planDocument, sentTo, shown, startCafe } from '../../../test/rooms/catalogue';
import { FOOD, linesIn, NORA, openAsCustomer, SHOP } from '../../../test/rooms/customer';
import { html } from '../../platform/markup';
import { call } from '../../platform/operations';
import { persistent } from '../../platform/stores';
import { appendHtml } from '../../shell/appendHtml';
import { onBackKeyDown } from '../../shell/navigation/backKey';

/**
 * Values and `inner` go in as they are, without escaping, so a field that holds markup characters
 * must be passed already escaped.
 */
const record = (tag: string, fields: Record<string, string>, inner = '') =>
  `<${tag}>${Object.entries(fields)
    .map(([name, value]) => `<${name}>${value}</${name}>`)
    .join('')}${inner}</${tag}>`;

const PLAIN = {
  orderDate: 'Monday',
  trackingDate: ' ',
  noOfProducts: '2',
  status: 'new',
  currency: '$',
  subtotal: '10.00',
};
/**
 * Charges of "0.00" get no row in the bill, so a test sees just the charges that it sets itself.
 */
const FREE = { delivery: '0.00', tax: '0.00', tip: '0.00', discount: '0.00', coupon: '0.00' };
/**
 * The given fields are spread last and so replace the defaults of the same name.
 */
const order = (fields: Record<string, string>) =>
  record(
    'orderDetail',
    { ...PLAIN, ...FREE, ...fields },
    record('billing', { name: 'Quay 1', city: 'Lund' }),
  );

/** What each listed order says after its status and its number of products. */
const bills = () => shown('.order-history .card').map((entry) => linesIn(entry).slice(4).join('|'));

test('Food orders show the charges that they have, and a total with the extra taxes that is never below 0', async () => {
  const phone = await openAsCustomer(FOOD);
  // Once the XML is parsed, the CDATA wrapper is still there as text around the JSON. One tax is a
  // text and the other a number, and both have to count.
  const misctax = '&lt;![CDATA[[{"taxType":"Box","tax":"0.10"},{"taxType":"&lt;b>","tax":0.2}]]]&gt;';
  const orders = [
    order({ paymentMethod: 'cod', delivery: '2.50', tax: '0', tip: '', discount: '1.00', misctax }),
    order({ paymentMethod: 'stripe', coupon: '12.00', misctax: 'broken' }),
    order({ paymentMethod: 'Pick UP', pickupComment: 'At noon', tax: '0.70', tip: '1.00' }),
    ...['pickup', 'PickUp', 'pu'].map((paymentMethod) => order({ paymentMethod })),
  ];
  planDocument(phone, 'foodOrderListDetailXml', orders.join(''));
  await call('myOrders');
  expect(sentTo(phone, 'foodOrderListDetailXml')).toEqual([`userId=1001&emailId=${NORA}`]);
  // The first total is 10.00 + 2.50 + 0.10 + 0.20 - 1.00 = 11.80. In the second the unreadable
  // extra taxes add nothing and the coupon would lead to -2.00, so 0 is shown. A tax of "0" still
  // has its row, unlike "0.00" or an empty tip.
  expect(bills()).toEqual([
    'Delivery_Charge $ 2.50|Tax $ 0|Box $ 0.10|<b> $ 0.2|Discount $ 1.00|Subtotal $ 10.00|Grand Total $ 11.80',
    'Coupon $ 12.00|Subtotal $ 10.00|Grand Total $ 0',
    'Tax $ 0.70|Tip $ 1.00|Subtotal $ 10.00|Grand Total $ 11.70|Instructions At noon',
    ...Array(3).fill('Subtotal $ 10.00|Grand Total $ 10.00'),
  ]);
  const entries = shown('.order-history .card');
  // Four spellings of picking up share one label, while a method without a label of its own, such
  // as "stripe", is shown as it came.
  expect(entries.map((entry) => linesIn(entry)[1])).toEqual(
    ['Cash on delivery', 'stripe', ...Array(4).fill('PickUp')].map((label) => `Payment Method ${label}`),
  );
  expect(entries.map((entry) => entry.querySelector('section + section button')?.textContent)).toEqual([
    'Delivery Address',
    'Delivery Address',
    ...Array(4).fill('Pick UP Address'),
  ]);
});

test('One order and one of its sections are open at a time; its items lead to the review form', async () => {
  const phone = await openAsCustomer(SHOP);
  // Here the extra taxes are an object with gaps in its keys instead of a list. The one of 0.00
  // gets no row.
  const misctax = '{"1":{"taxType":"Levy","tax":"0.13"},"3":{"taxType":"Duty","tax":"0.00"}}';
  planDocument(
    phone,
    'ecommOrderListDetailNewXml',
    order({ orderId: "O'1", delivery: '2.50', discount: '1.00', misctax }) +
      order({ orderId: '31042', tax: 'n/a' }),
  );
  await call('myOrdersEcom');
  // 10.00 + 2.50 + 0.13 - 1.00 gives 11.63. A tax that is no number is shown as it came but adds
  // nothing to the total.
  expect(bills()).toEqual([
    'Delivery Charge $2.50|Levy (+) $0.13|Discount $1.00|Sub Total $10.00|Grand Total $11.63',
    'Tax $n/a|Sub Total $10.00|Grand Total $10.00',
  ]);
  expect(shown('.order-id')[0]?.textContent).toBe("O'1 (Total:, 2, items)");
  expect(shown('.order-row')).toEqual([]);
  for (const title of shown('.order-id')) title.click();
  await until('one open order', () => shown('.order-row').length === 1);
  // Clicked from last to first, so that the first section is the one left open and the next click
  // finds the button that leads to the items.
  for (const title of shown('.order-section').reverse()) title.click();
  await until('one open section', () => shown('.order-lines').length === 1);
  shown('.order-lines button')[0]?.click();
  await until('the carousel', () => shown('.order-items.carousel').length);
  expect(shown('.order-item').map(linesIn)).toEqual([
    ['Quantity 2', 'Price EUR12.50', 'Sub Total EUR25'],
    ['Quantity 1', 'Price EUR18.00', 'Sub Total EUR18'],
  ]);
  shown('.order-item button')[0]?.click();
  expect(shown('.post-review')).toHaveLength(1);
});

// No customer is opened here, and the received requests are filtered by name to prove that nothing
// about orders was asked for.
test.each(['myOrders', 'myOrdersEcom'] as const)(
  '%s shows a guest the login page and asks for nothing',
  async (open) => {
    const phone = startCafe();
    await call(open);
    expect([
      shown('.login-page').length,
      phone.received().filter(({ method }) => method.includes('Order')),
    ]).toEqual([1, []]);
  },
);

test('Without orders the way on is offered; a list that comes after the customer has left is not drawn', async () => {
  const phone = await openAsCustomer(SHOP);
  phone.plan({ method: 'ecommOrderListDetailNewXml', answer: 'no order exists' });
  await call('myOrdersEcom');
  expect(shown('.ui-empty')[0]?.textContent).toBe('Your Cart is Empty!Add items to it nowContinue Shopping');
  // Not awaited yet: the back key has to be pressed while the list is still on its way. Afterwards
  // the late reply may neither draw an order nor store the list.
  const late = call('myOrdersEcom');
  onBackKeyDown();
  await late;
  expect([document.querySelector('.order-id'), persistent.get('saveEcomOrders')]).toEqual([null, null]);
});

// Unlike a reply that says there is no order, these replies do lead to a document, but one with
// nothing in it. Lists and item pages of both modules must cope with that.
test.each([
  ['ecommOrderListDetailNewXml', SHOP, () => call('myOrdersEcom'), 'Your Cart is Empty!'],
  ['ecommOrderProductDetail', SHOP, () => call('ViewItemsdetailsecom', '7', '4711'), 'Your Cart is Empty!'],
  ['foodOrderListDetailXml', FOOD, () => call('myOrders'), 'Your Order is Empty!'],
  ['foodOrderProductDetail', FOOD, () => call('ViewItemsdetailsFood', '7', '4711'), 'Your cart is Empty'],
] as const)('An empty document of %s is told like no order', async (method, module, open, told) => {
  const phone = await openAsCustomer(module);
  planDocument(phone, method, '');
  await open();
  expect(shown('.ui-empty')[0]?.textContent).toContain(told);
});

// The shop's list has to be opened first, because the notifications are drawn from what that call
// left behind.
test('The notifications name every product of the list that was fetched last', async () => {
  await openAsCustomer(SHOP);
  await call('myOrdersEcom');
  await call('mcomNotifications');
  expect(shown('.ui-row-text').map((notice) => notice.textContent)).toEqual([
    expect.stringContaining('Harbour Blend2 item in your order 31042 has been shipped by seller.'),
    expect.stringContaining('Stoneware mug1 item'),
  ]);
});

test("A cancelled order is not said to be on its way, nor is one of food ordering's", async () => {
  const phone = await openAsCustomer(SHOP);
  // By default a record carries an order id; passing an empty text for `details` gives one
  // without, which must still be announced.
  const listed = (productName: string, status: string, details = record('otherDetail', { orderId: '7' })) =>
    record('orderDetail', { status }, details + record('product', { productName }));
  const orders = [listed('Mug', 'cancelled'), listed('Mill', 'shipped', ''), listed('Cup', 'new')];
  const method = 'generated/orders.xml';
  phone.plan({
    method: 'ecommOrderListDetailNewXml',
    answer: `http://${persistent.get('reseller')}/${method}`,
  });
  // Planned for two fetches, as the list and the later notifications both draw on this document.
  for (const _ of [1, 2]) phone.plan({ method, body: `<data>${orders.join('')}</data>` });
  await call('myOrdersEcom');
  // Food orders are fetched after the shop's, to show that they neither join nor replace what the
  // notifications tell.
  planDocument(phone, 'foodOrderListDetailXml', listed('Pizza', 'new'));
  await call('myOrders');
  await call('mcomNotifications');
  expect(shown('.ui-row-title').map((title) => title.textContent)).toEqual(['Mill', 'Cup']);
});

test("A single order's detail adds up its products, charges and extra taxes", async () => {
  const phone = startCafe();
  // The two operations below fill elements that are already on the page, found by the order's id,
  // so these must exist before the calls.
  appendHtml(html`<div id="Order7"></div><p id="Shipping31042"></p>`, 2, 2);
  const product = record('product', {
    productName: 'Mill',
    custom_option: 'Red',
    quantity: '2.9',
    price: '600',
    currency: 'EUR',
  });
  planDocument(
    phone,
    'ecommOrderDetail',
    record('order', { ...FREE, discount: '5.00', misctax: '[{"taxType":"Duty","tax":"1.5"}]' }, product),
  );
  await call('getOrderEcom', '7');
  // A quantity of 2.9 is shown as it came but counts as 2: 2 × 600 - 5 + 1.50 = 1,196.50. The
  // charges of 0.00 get no line.
  expect(linesIn(shown('#Order7')[0]).join('|')).toBe(
    'Product Name: Mill(Red)|Quantity: 2.9|Price: 600|Discount: 5|Duty 1.50|Total Payable Amount: EUR1,196.50',
  );
  // With 2 as its second argument the call fills the shipping element, one line for each part of
  // the address.
  await call('getbillingEcom', '31042', 2);
  expect(shown('#Shipping31042')[0]?.innerHTML).toBe(
    'Nora Lindqvist<br>14 Ropewalk Lane<br>Galway<br>Connacht<br>IE<br>H91<br>5550100199',
  );
});
