/*
 * Drives the cart from the product page to the checkout against a simulated store. Each test opens
 * a store of its own, acts through named operations, taps and typed fields, and then checks the
 * requests sent, the screen and the stored values. Opening the cart ends before its lines and
 * totals have arrived, so many tests wait for a text, a message or the totals before they check.
 * Refusals, losses and special answers are set up before the step that meets them.
 */
import { expect, test } from 'vitest';
import { loadStyles, until } from '../../../test/phone';
import { openStore, part, sees, tapOn, texts, type } from '../../../test/rooms/magento';
import { all } from '../../platform/elements';
import { call } from '../../platform/operations';
import { persistent, session } from '../../platform/stores';

type Store = Awaited<ReturnType<typeof openStore>>;
/**
 * Hidden amounts are left out, so the lists compared below hold what the user sees, in the order
 * of the screen.
 */
const amounts = () => texts('.ui-amount:not([hidden]) > bdi');
/**
 * The request alone would be too early a sign, so the stored titles must have stopped being an
 * empty list as well. The count runs from the opening of the store, not from the previous step.
 */
const listed = (store: { calls(method: string): unknown[] }, times: number) =>
  until(
    'the totals',
    () => store.calls('cart.totals').length === times && session.get('cart_Total_Price_Title') !== '[]',
  );

test('A configurable product needs every choice, and a double tap adds it once', async () => {
  const store = await openStore();
  await store.showProduct('211');
  await call('cart_addMagento');
  await store.told('please select a Glaze');
  part<HTMLSelectElement>('#dropdown_selection0')!.selectedIndex = 2;
  // Two calls in the same turn act as the double tap; the single request body below shows that the
  // second one was dropped.
  await Promise.all([call('cart_addMagento'), call('cart_addMagento')]);
  await sees('Stoneware mug');
  // Entry 2 of the list belongs to label 1, because the list starts with an entry for no choice.
  const key = Reflect.get(window, 'dropdown_label_array')[1];
  expect(store.sent('mobile_cart.addcart')).toEqual([
    `[{"quoteId":501,"product_id":211,"super_attribute":{"Glaze":${key}},"qty":"1"}]`,
  ]);
});

test.each([
  ['a customer', true],
  ['a guest', false],
])(
  'A quote that the store has dropped gives way to a new one of %s, once, and the product is in it',
  async (_who, asCustomer) => {
    const store = await openStore({ asCustomer });
    // The quote set here isn't one that the store made, so the add has to replace it on the way.
    session.set('quote_id', '31');
    if (asCustomer) persistent.set('Loginquote_id', '31');
    await store.showProduct('203');
    await call('cart_addMagento');
    await listed(store, 1);
    // Two quotes in all: the one made while the store opened and the one that replaces 31. More
    // would mean that the replacement was repeated.
    expect([part('#qty203')?.value, store.dialogs(), store.calls('mobile_cart.create').length]).toEqual([
      '1',
      [],
      2,
    ]);
    // Only a customer's quote is also kept under the login key, and there it must follow the
    // replacement.
    expect(persistent.get('Loginquote_id')).toBe(asCustomer ? session.get('quote_id') : null);
    expect(session.get('quote_id')).not.toBe('31');
  },
);

test('A new quote whose addresses the store refuses is given up, so the next tap makes another', async () => {
  const store = await openStore();
  session.set('quote_id', '31');
  await store.showProduct('203');
  // The addresses are sent for a quote just made, so this refusal meets the replacement of 31 and
  // not the product.
  store.refuse('mobile_cart_customer.addresses', 'Try later');
  await call('cart_addMagento');
  await store.told('Sorry ! Quote does not exist.');
  await store.fillCart('203');
  expect(part('#qty203')?.value).toBe('1');
  // Quote 502 is the one whose addresses were refused, so the cart filled afterwards must belong
  // to another.
  expect(session.get('quote_id')).not.toBe('502');
});

test('A virtual product is added like a simple one', async () => {
  const store = await openStore();
  store.answer('mobile_product.productdetail', {
    product_id: '203',
    name: 'Gift card',
    price: '20',
    type_id: 'virtual',
  });
  await store.showProduct('203');
  await call('cart_addMagento');
  // Both ids are text here, as simpleLine sends them; for a configurable product they go as
  // numbers.
  expect(store.sent('mobile_cart.addcart')).toEqual(['[{"quoteId":"501","product_id":"203","qty":"1"}]']);
});

test('A cart that the store refuses to list has no button that does nothing', async () => {
  const store = await openStore();
  store.refuse('mobile_cart.cartlist', 'No.');
  await call('cart_viewMagento');
  await store.told('Sorry ! No.');
  // Buttons that are hidden, sit in something hidden or are disabled don't count, which leaves
  // those that a user could tap.
  const live = all('.page.shown .ui-btn').filter(
    (one) => !one.hidden && !one.closest('[hidden]') && !one.matches(':disabled'),
  );
  // The edit and coupon buttons stay hidden and the checkout disabled, because only the drawing of
  // a listed cart changes them.
  expect(live.map((one) => one.textContent)).toEqual(['Continue Shopping']);
});

test("Without a quote one is made first; the stock is kept apart from the shop's", async () => {
  const store = await openStore();
  session.remove('quote_id');
  await store.fillCart('203');
  // Quote 501 was removed above, so the add makes 502 and sends addresses for it.
  expect(store.sent('mobile_customer_address.create')[0]).toContain('"quoteId":"502"');
  expect(store.sent('mobile_cart.addcart')).toEqual(['[{"quoteId":"502","product_id":"203","qty":"1"}]']);
  expect([localStorage.ecomAvailquantity203, persistent.get('magentoAvailquantity203')]).toEqual([
    undefined,
    '3',
  ]);
});

test('The chosen quantity reaches the store, and its line shows the price of all', async () => {
  const store = await openStore();
  await store.showProduct('203');
  type({ quantity: '2' });
  await call('cart_addMagento');
  await listed(store, 1);
  // Two at 16.00 make the 32.00 of the line.
  expect([part('#qty203')?.value, ...texts('.magento-figures bdi')]).toEqual(['2', '$16.00', '$32.00']);
});

test("A line's quantity has the colour of its price, which is light in a dark theme", async () => {
  const store = await openStore();
  await store.fillCart('203');
  await loadStyles('appPages');
  const figures = part<HTMLElement>('.magento-figures')!;
  figures.style.color = 'rgb(240, 240, 240)';
  // Browsers give form fields a text colour of their own, so the input has the colour of its
  // surroundings only if the styles make it inherit.
  expect(getComputedStyle(figures.querySelector('input')!).color).toBe(figures.style.color);
});

test('A lost add is told and opens no cart', async () => {
  const store = await openStore();
  store.plan({ method: 'mobile_cart.addcart', status: 500 });
  await store.showProduct('203');
  await call('cart_addMagento');
  // The missing element belongs to the cart screen, so its absence shows that the cart wasn't
  // opened.
  expect([store.alert.mock.calls, part('#user_tab1')]).toEqual([[['err']], null]);
});

test('The totals wait for a slow shipping method, and are read total by total', async () => {
  const store = await openStore();
  const shipping = 'mobile_cart_shipping.setshippingmethod';
  // A held answer stays away until release(), which lets the test look at the time in between.
  store.plan({ method: shipping, held: true, answer: '' });
  const totals = {
    'Gift wrap': 2,
    Subtotal: 1234.5,
    'Discount (X)': -5,
    'Shipping & Handling (Other)': 9,
    'Grand Total': 1240.5,
  };
  store.answer(
    'cart.totals',
    Object.entries(totals).map(([title, amount]) => ({ title, amount })),
  );
  await store.showProduct('203');
  // Not awaited, as the test has to go on while the shipping method is still held.
  void call('cart_addMagento');
  await until('the shipping method', () => store.calls(shipping).length);
  // The cart asks for its totals only after the delivery charges have been dealt with, so there
  // must be no such request yet.
  expect(store.calls('cart.totals')).toEqual([]);
  store.release();
  await sees('$1240.5');
  expect(amounts()).toEqual(['$1234.5', '$-5.00', '$1240.5']);
  // The coupon screen shows the stored totals, so the same three amounts must appear there.
  await call('leaveCartMagento', 'coupon_Magento');
  expect([texts('h1.ui-heading'), amounts()]).toEqual([['Coupon'], ['$1234.5', '$-5.00', '$1240.5']]);
});

test('Editing keeps to the stock, survives a removal, and the checkout shows its totals', async () => {
  const store = await openStore();
  await store.fillCart('203', '213');
  tapOn('Edit');
  const after = (button: 'sliderMinusButton' | 'sliderPlusButton') => {
    part(`[onclick*="${button}("]`)?.click();
    return part('#qty203')?.value;
  };
  // Minus stops at 1, plus goes on to 2, and the second minus comes back to 1.
  expect((['sliderMinusButton', 'sliderPlusButton', 'sliderMinusButton'] as const).map(after)).toEqual([
    '1',
    '2',
    '1',
  ]);
  // More than the stock of 3 is typed, and the field is expected to hold 3 in the end.
  type({ qty203: '9' });
  // The lines are still being edited, so this call must leave the cart on screen.
  await call('leaveCartMagento', 'checkout_viewMagento');
  part('#deleteButton213')?.click();
  // The third request for totals is the one that follows the removal.
  await listed(store, 3);
  expect([part('#qty213'), part('#qty203')?.value, part('#sliderdiv203')?.hidden]).toEqual([
    null,
    '3',
    false,
  ]);
  tapOn('Done');
  // Done offers the checkout again before the update is sent; the tap has to wait for the update,
  // the new listing and its totals.
  tapOn('Checkout');
  await sees('Checkout Page');
  expect(store.sent('mobile_cart.update')).toEqual(['[{"quoteId":501,"product_id":203,"qty":3}]']);
  // Three at 16.00 make 48.00, and with 5.00 and 2.64 the total comes to 55.64.
  expect([amounts(), persistent.get('cart_number')]).toEqual([['$48.00', '$5.00', '$2.64', '$55.64'], '3']);
});

test('The plus of a line whose product has no stock, such as a download, adds one', async () => {
  const store = await openStore();
  store.answer('mobile_product.productdetail', { product_id: '203', qty: '0.0000', type_id: 'downloadable' });
  await store.fillCart('203');
  tapOn('Edit');
  part('[onclick*="sliderPlusButton("]')?.click();
  tapOn('Done');
  // The second request for totals follows the update that Done has sent.
  await listed(store, 2);
  expect(part('#qty203')?.value).toBe('2');
});

test('Quantities that the store has not got stay in edit mode; lost totals leave no former ones', async () => {
  const store = await openStore();
  await store.fillCart('203');
  store.plan({ method: 'mobile_cart.update', status: 500 });
  tapOn('Edit');
  type({ qty203: '2' });
  tapOn('Done');
  // This tap falls into the wait before the update, when the button is disabled, so just one
  // update is counted below.
  tapOn('Done');
  await call('leaveCartMagento', 'checkout_viewMagento');
  await store.told('Network connection problem!');
  expect([store.calls('mobile_cart.update').length, part('#qty203')?.value]).toEqual([1, '2']);

  // Now the update arrives and the totals are lost: the checkout opens, but with empty amounts.
  store.plan({ method: 'cart.totals', status: 500 });
  tapOn('Done');
  await call('leaveCartMagento', 'checkout_viewMagento');
  expect([texts('h1.ui-heading'), amounts()]).toEqual([['Checkout Page'], ['', '']]);
});

test('An empty cart asks for no totals and offers no checkout', async () => {
  const store = await openStore();
  await call('cart_viewMagento');
  await sees('There is no Item in the cart');
  // Drawing ends early for a cart without lines, before any totals are asked for.
  expect([session.get('magentocheckoutFlag'), texts('#editoncart1'), store.calls('cart.totals')]).toEqual([
    '0',
    [],
    [],
  ]);
});

test('Only a coupon that the store takes leads back to the cart', async () => {
  const store = await openStore();
  await store.fillCart('203');
  call('coupon_Magento');
  store.refuse('mobile_cart.addcoupon', 'Quote does not exist.');
  // The order counts: the empty code is turned away without using up the refusal set above, which
  // then meets the single space.
  for (const [couponCode, told] of [
    ['', 'Please enter the coupon code'],
    [' ', 'Quote does not exist.'],
    ['nope', 'This coupan code is not'],
    ['رمضان٢٠', 'coupan applied successfully.'],
  ] as const) {
    type({ couponCode });
    await call('getMagentoDiscountCoupon');
    await store.told(told);
  }
  await sees('$-1.60');
});

test('Who goes back at once after a coupon pays the store’s new total', async () => {
  const store = await openStore();
  await store.fillCart('203');
  const before = part('#gtotal')?.textContent;
  call('coupon_Magento');
  type({ couponCode: 'harbour10' });
  // Not awaited, so the back key is pressed while the coupon is still on its way.
  void call('getMagentoDiscountCoupon');
  call('onBackKeyDown');
  await sees('Shopping Cart');
  await call('leaveCartMagento', 'checkout_viewMagento');
  expect([texts('h1.ui-heading'), amounts().includes('$-1.60')]).toEqual([['Checkout Page'], true]);
  expect(amounts().at(-1)).not.toBe(before);
});

test.each([
  ['mobile_cart.addcart', (store: Store) => store.showProduct('203').then(() => call('cart_addMagento'))],
  [
    'mobile_cart.update',
    (store: Store) =>
      store.fillCart('203').then(() => {
        tapOn('Edit');
        tapOn('Done');
      }),
  ],
] as const)('What the store says against a %s is told', async (resource, act) => {
  const store = await openStore();
  store.refuse(resource, 'The requested quantity is not available.');
  await act(store);
  await store.told('Sorry ! The requested quantity is not available.');
  // A refused add opens the cart all the same, and a refused update lists it anew.
  await sees('Shopping Cart');
});

test('A cart that was left while it was edited, or has lines since the last run, can be reached', async () => {
  const store = await openStore({ asCustomer: true });
  const ways = () => texts('#checkOutBtn');
  await store.fillCart('203');
  tapOn('Edit');
  await store.showProduct('213');
  expect(ways()).toEqual(['Checkout']);
  // Clearing the session and opening the store again acts as a new run of the app, in which only
  // persistent values are left.
  sessionStorage.clear();
  await store.open();
  await store.showProduct('213');
  expect(ways()).toEqual(['Checkout']);
});

test("The look-ups keep the amount of the store's document, or 0", async () => {
  await openStore();
  await Promise.all([call('getecomDiscountMagento', 100), call('getecomtaxMagento', 20000)]);
  expect([session.get('ecomdiscount'), session.get('ecomtax')]).toEqual(['0', '1,100.00']);
});
