/*
 * Tests the shop's cart from the add buttons to the checkout form, by calling operations by name
 * and checking what is stored, shown and sent. A typical test plans the server's answers where the
 * usual ones don't suit, fills the cart and opens it with `ecomCart_View`. Replies come in later,
 * so the tests wait with `until`, `settled` or the call's own promise before they look at amounts.
 */
import { beforeEach, describe, expect, onTestFinished, test, vi } from 'vitest';
import { hurryTime } from '../../../test/ownTime';
import { loadStyles, type Phone, until } from '../../../test/phone';
import { BILLING, productPage, replaced, settled, stored, summary, type } from '../../../test/rooms/carts';
import { planDocument, sentTo, shown, startCafe } from '../../../test/rooms/catalogue';
import { fillCart, store } from '../../../test/rooms/commerce';
import { typed } from '../../../test/rooms/customer';
import { cartLines, SHOP_CART } from '../../commerce/cart/slots';
import { readOrder } from '../../commerce/order/order';
import { tills } from '../../commerce/order/tills';
import { call } from '../../platform/operations';
import { persistent, session } from '../../platform/stores';

beforeEach(hurryTime);

/**
 * Started anew before each test, since planned answers, received requests and dialogs are all
 * reached through it.
 */
let phone: Phone;
beforeEach(() => {
  phone = startCafe();
});

/**
 * Plans an answer without a charge for each of the four requests, each in a wording of its own.
 * They are kept, because a changed cart asks for its charges again.
 */
function planNoCharges(): void {
  const words = {
    ecommMiscTaxJson: '[]',
    ecommDiscount: 'No Discount',
    ecommTax: '',
    ecommShippingCharge: 'Free Shipping',
  };
  for (const [method, answer] of Object.entries(words)) phone.plan({ method, answer, keep: true });
}

test("adds merge by product; a list's add has the row's own stock, not that of the product shown last", async () => {
  // C is the product shown last, with a stock of 0. A list's add that took this stock for its own
  // would find A sold out.
  store({ ecomproductId: 'C', ecomproductName: 'Cup', ecomquantity: '0' });
  call('addTocartEcommorce', 'A', 'Beans', '', '16.50', 'EUR', '9');
  call('addTocartEcommorce', 'B', 'Sticker', '', '0', 'EUR');
  // "16,50" with a comma is the same price as "16.50", so this raises A to 2 units. B is sold at
  // 0, while X with an empty price adds no line.
  call('addTocartEcommorce', 'A', 'Beans', '', '16,50', 'EUR', '9');
  call('addTocartEcommorce', 'X', 'No price', '', '', 'EUR');
  store({ ecomquantity: '3' });
  // Asks for 2 and then 3 units of a stock of 3, so the line ends at 3 and not at 5.
  for (const quantity of ['2', '3']) {
    productPage('23.00', quantity);
    call('addToCartEcom');
  }
  const lines = () =>
    cartLines(SHOP_CART).map((line) => `${line.productId} ${line.quantity} × ${line.price}`);
  expect(lines()).toEqual(['A 2 × 16.5', 'B 1 × 0', 'C 3 × 23']);
  // An add opens the cart only after a delay of 500 ms, so the totals have to be awaited. Opening
  // it must leave the lines as they were.
  await until('the totals', () => summary().length);
  expect(lines()[2]).toBe('C 3 × 23');
  // The subtotal is 2 × 16.5 + 1 × 0 + 3 × 23 = 102. B came without a stock and isn't the product
  // shown last, so its slot 2 holds "null", which sets no limit.
  expect(stored('ecomsubtotal', 'ecomcartQuantitywise', 'ecomAvailquantity2')).toEqual([
    '102.00',
    '3',
    'null',
  ]);
});

test('what finds no room brings nothing of an earlier order into the next start, and takes no line that is stored', () => {
  fillCart(SHOP_CART, { productId: 'T', name: 'Tea', price: '3' });
  // Leftovers of an earlier order in slot 2, the one that the next new line will take.
  store({ ecomproductName2: 'Cup', ecomprice2: '9', ecomquantity2: '7' });
  // From here on each write to local or session storage throws, while reading and removing still
  // work.
  const full = vi.spyOn(Storage.prototype, 'setItem').mockImplementation(() => {
    throw new DOMException('Full', 'QuotaExceededError');
  });
  // The real `setItem` comes back before the stores are cleared. Clearing is needed as the stores
  // hold lines that the storage never took, which would reach the next test.
  onTestFinished(() => {
    full.mockRestore();
    for (const store of [persistent, session]) store.clear();
  });
  call('addTocartEcommorce', 'T', 'Tea', '', '3', 'EUR', '9');
  call('addTocartEcommorce', 'A', 'Beans', '', '16.50', 'EUR', '9');
  expect(cartLines(SHOP_CART)).toMatchObject([{ quantity: 2 }, { name: 'Beans', price: '16.5' }]);
  // Read past the stores, because this is all that a next start would find: Tea as it was first
  // stored, and nothing left of the Cup with which Beans could be mixed up.
  const { ecomproductName1, ecomprice1, ecomproductName2, ecomprice2, ecomquantity2 } = localStorage;
  expect([ecomproductName1, ecomprice1]).toEqual(['Tea', '3']);
  expect([ecomproductName2, ecomprice2, ecomquantity2]).toEqual([undefined, undefined, undefined]);
  // A slot without a price is no line, so only Beans remains.
  persistent.remove('ecomprice1');
  expect(cartLines(SHOP_CART)).toHaveLength(1);
});

test('a line whose options find no room is not there without them at the next start', () => {
  // Taken before the spy is set, since the mock would otherwise call itself without end. It is a
  // plain `function` because it needs the storage as its `this`.
  const { setItem } = Storage.prototype;
  const full = vi.spyOn(Storage.prototype, 'setItem').mockImplementation(function (this: Storage, key, text) {
    // Only the options fail to be stored; the other keys are written as usual.
    if (key.startsWith('ecomconfig')) throw new DOMException('Full', 'QuotaExceededError');
    setItem.call(this, key, text);
  });
  onTestFinished(() => {
    full.mockRestore();
    persistent.clear();
  });
  fillCart(SHOP_CART, { price: '6.2', optionTitles: 'Milk', optionValues: 'Oat' });
  expect(cartLines(SHOP_CART)).toMatchObject([{ price: '6.2', optionValues: 'Oat' }]);
  // The price is missing from the storage although the running cart shows it. Without that, the
  // next start would offer the line with its options lost.
  expect(localStorage.ecomprice1).toBeUndefined();
});

test('all lines of a product share its stock', async () => {
  store({ ecomproductId: 'C', ecomproductName: 'Cup', ecomquantity: '3' });
  const choices = ['Red', 'Blue', 'Green'].map((title) => ({ title, amount: 0, label: title }));
  // `colour` counts the choices from 1, so 1 picks Red.
  const add = async (colour: number, quantity: string) => {
    productPage('23.00', quantity, [{ id: '1', title: 'Colour', required: '1', choices }], [colour]);
    call('addToCartEcom');
    await settled();
    return cartLines(SHOP_CART).map((line) => `${line.optionValues} ${line.quantity}`);
  };
  expect(await add(1, '2')).toEqual(['Red 2']);
  // Red holds 2 of the 3 in stock, so of the 3 Blue ones asked for only 1 is added.
  expect(await add(2, '3')).toEqual(['Red 2', 'Blue 1']);
  // Button 1 is the "+" of the first line. Red stays at 2, as Blue has the last unit, and for the
  // same reason Green gets no line at all.
  shown('.ui-stepper button')[1]?.click();
  await settled();
  expect(await add(3, '1')).toEqual(['Red 2', 'Blue 1']);
  expect(phone.dialogs().join()).toContain('Quantity Out of Stock');
});

test('the coupon comes off before the extra taxes, and shipping is counted from the total before it', async () => {
  fillCart(SHOP_CART, { price: '1000', quantity: 2 });
  store({ ecomdiscountType: 'percentage', ecomcouponDiscount: '10.00' });
  planDocument(
    phone,
    'ecommShippingCharge',
    '<shippingPrice>1</shippingPrice><shippingRate>Percentage</shippingRate>',
  );
  await call('ecomCart_View');
  // Discount and tax are asked for the subtotal of 2000. The coupon takes 10% of it, 200, and the
  // levy is 1% of the remaining 1800. Shipping is asked for 2000 + 270 + 18 − 100 − 200 = 1988, of
  // which 1% is 19.88, and together they make 2007.88.
  expect(summary()).toEqual([
    'Sub Total=EUR 2000.00',
    'Tax (+13.5%)=EUR 270.00',
    'Recycling levy=(1%) EUR 18.00',
    'Discount (-)=EUR 100.00',
    'Delivery Charge  (+)=EUR 19.88',
    'Coupon=EUR200.00',
    'Grand Total=EUR 2,007.88',
  ]);
  const asked = ['ecommDiscount', 'ecommTax', 'ecommShippingCharge'].flatMap((method) =>
    sentTo(phone, method),
  );
  expect(asked).toEqual(['gTotal=2000', 'gTotal=2000', 'gTotal=1988']);
  // The total is stored both plain and with a thousands comma, so `ecomgtotal` can't be read as a
  // number as it stands.
  expect(stored('ecomnewgtotal', 'Zeronewgtotal', 'ecomgtotal')).toEqual(['2007.88', '2007.88', '2,007.88']);
  call('ecomContinueCheckout');
  // The levy has to be the same in the cart, at the checkout and in the order.
  expect(summary()).toContain('Recycling levy=(1%) EUR 18.00');
  expect(readOrder(tills.ecom).miscTax).toContain('"tax":"18.00"');
});

test('an amount below 1 is shown like any other', async () => {
  planDocument(phone, 'ecommDiscount', '<discountPrice>0.75</discountPrice>');
  fillCart(SHOP_CART, { price: '4' });
  await call('ecomCart_View');
  expect(summary()).toContain('Discount (-)=EUR 0.75');
});

test('the rows add up to the total, also with a coupon of 2.355', async () => {
  fillCart(SHOP_CART, { price: '23.55' });
  store({ ecomdiscountType: 'percentage', ecomcouponDiscount: '10.00' });
  await call('ecomCart_View');
  // 10% of 23.55 is 2.355, shown as 2.35, and the rows give 23.55 + 3.18 + 0.21 + 4.90 − 2.35 =
  // 29.49. A coupon row of 2.36 would leave them a cent apart from the total.
  expect(summary()).toEqual([
    'Sub Total=EUR 23.55',
    'Tax (+13.5%)=EUR 3.18',
    'Recycling levy=(1%) EUR 0.21',
    'Delivery Charge  (+)=EUR 4.90',
    'Coupon=EUR2.35',
    'Grand Total=EUR 29.49',
  ]);
});

test('without charges only the totals show, and at half a cent they show what is charged', async () => {
  planNoCharges();
  // The binary number for 1.005 lies slightly below it, so in cents it is 1.00 and not 1.01. Both
  // rows have to agree on that.
  fillCart(SHOP_CART, { price: '1.005' });
  await call('ecomCart_View');
  expect(summary()).toEqual(['Sub Total=EUR 1.00', 'Grand Total=EUR 1.00']);
  expect(stored('ecomdiscountAmount', 'ecomTaxAmount', 'ecomcheckoutFlag')).toEqual(['0', '0.00', '1']);
});

// In floating point 0.7 + 0.1 gives 0.7999999999999999, which must go out as 0.8. The second case
// shows that a total isn't cut to cents before it is sent.
test.each([
  [['0.7', '0.1'], '0.8'],
  [['11.36625'], '11.36625'],
])('the charges of %j are asked for a total of %s', async (prices, total) => {
  planNoCharges();
  fillCart(SHOP_CART, ...prices.map((price) => ({ price })));
  await call('ecomCart_View');
  for (const method of ['ecommDiscount', 'ecommTax', 'ecommShippingCharge'])
    expect(sentTo(phone, method)).toEqual([`gTotal=${total}`]);
});

// "null" is valid JSON but no list, and the next two don't parse at all. None of them may count as
// a failed request, so a single tap has to open the checkout.
test.each([
  ['ecommMiscTaxJson', 'null'],
  ['ecommMiscTaxJson', ''],
  ['ecommMiscTaxJson', 'No Tax'],
  ['ecommDiscount', 'none'],
])('the answer of %s %j means that there is none', async (method, answer) => {
  const checkout = replaced('ecomcheckoutView');
  fillCart(SHOP_CART, {});
  phone.plan({ method, answer });
  await call('ecomCart_View');
  call('ecomContinueCheckout');
  expect(checkout).toHaveBeenCalledOnce();
});

test('what depends on no other reply is asked for at once, and quick taps on "+" bring one further round', async () => {
  const checkout = replaced('ecomcheckoutView');
  const asked = () => phone.received().flatMap(({ method }) => (/^ecomm/.test(method) ? [method] : []));
  const first = ['ecommMiscTaxJson', 'ecommDiscount', 'ecommTax'];
  fillCart(SHOP_CART, { price: '10' });
  for (const method of first) phone.plan({ method, answer: '', held: true });
  // Not awaited, since the answers are held back until `release` and the call would not finish
  // before that.
  void call('ecomCart_View');
  await until('the first round', () => asked().length === 3);
  // Sorted, because the order in which the three go out doesn't matter. Shipping is missing, as it
  // needs the total that the others lead to.
  expect(asked().sort()).toEqual([...first].sort());
  for (let taps = 0; taps < 6; taps++) shown('.ui-stepper button')[1]?.click();
  phone.release();
  await settled();
  // The first round sent 3 requests and never reached shipping, and one full round of 4 makes 7.
  // Six taps on top of 1 unit give 7, at 10 each.
  expect([asked().length, ...stored('ecomquantity1', 'ecomsubtotal')]).toEqual([7, '7', '70.00']);
  call('ecomContinueCheckout');
  expect(checkout).toHaveBeenCalledOnce();
});

test('of a long cart only what is near the screen is painted', async () => {
  // The styles are needed because they decide what is left unpainted; with `contentVisibilityAuto`
  // the check is false for content that the browser skips for being off screen.
  await loadStyles('appPages');
  fillCart(SHOP_CART, ...Array.from({ length: 60 }, () => ({})));
  void call('ecomCart_View');
  const isPainted = (line?: HTMLElement) =>
    line?.querySelector('h3')?.checkVisibility({ contentVisibilityAuto: true });
  await until('the lines', () => isPainted(shown('.cart-line')[0]) && !isPainted(shown('.cart-line')[59]));
});

// Both pizzas would read "Pizza(Yes)", so they name their options, while the shirt keeps its bare
// values.
test("a line's chosen values stand behind its name, with their options only where two lines would read the same", async () => {
  fillCart(
    SHOP_CART,
    { name: 'Shirt', optionTitles: 'Size,Wrap', optionValues: 'Large,Ribbon' },
    { name: 'Pizza', optionTitles: 'Cheese', optionValues: 'Yes' },
    { name: 'Pizza', optionTitles: 'Bacon', optionValues: 'Yes' },
  );
  await call('ecomCart_View');
  expect(shown('.cart-line h3').map((name) => name.textContent)).toEqual([
    'Shirt(Large,Ribbon)',
    'Pizza(Cheese: Yes)',
    'Pizza(Bacon: Yes)',
  ]);
});

test.each([
  ['ecommMiscTaxJson', 3],
  // Without a discount the total is the one that the customer has seen.
  ['ecommDiscount', 2],
  ['ecommTax', 3],
  ['ecommShippingCharge', 3],
])(
  'while %s fails the footer draws the cart again and says why; the tap number %i opens the checkout',
  async (method, opening) => {
    const checkout = replaced('ecomcheckoutView');
    fillCart(SHOP_CART, {});
    // The first failure meets the opening of the cart and the second meets the first tap. The
    // second tap gets its amounts: without a discount it opens the checkout at once, otherwise the
    // customer sees the changed total first and taps a third time.
    for (const _ of [1, 2]) phone.plan({ method, status: 500 });
    await call('ecomCart_View');
    expect(stored('ecomcheckoutFlag')).toEqual([null]);
    for (let taps = 0; taps < opening; taps++) {
      // Checked before each tap, so a checkout that opens too early fails the test as well.
      expect(checkout).not.toHaveBeenCalled();
      call('ecomContinueCheckout');
      await settled();
    }
    expect([phone.dialogs().length, checkout.mock.calls.length]).toEqual([1, 1]);
  },
);

test('a line that is sold out is not ordered, and a cart of such lines opens no checkout', async () => {
  const checkout = replaced('ecomcheckoutView');
  fillCart(SHOP_CART, { stock: '0' });
  await call('ecomCart_View');
  call('ecomContinueCheckout');
  expect(checkout).not.toHaveBeenCalled();
  fillCart(SHOP_CART, {});
  replaced('paymentTypeView');
  call('addecomOrder');
  // Only the line that can be sold is in the order, with a quantity of 1.
  expect(stored('ecomudetails')).toEqual(['[{"productId":"102","qty":"1","custom_option":""}]']);
});

test('a coupon follows the subtotal, outlasts a refused one, and is forgotten with the last line', async () => {
  planNoCharges();
  fillCart(SHOP_CART, { price: '50', quantity: 2 });
  await call('ecomCart_View');
  // An empty code, one that is accepted and one that has expired. The last must not undo the one
  // before it.
  for (const couponCode of ['', 'HARBOUR10', 'SUMMER']) {
    type({ couponCode });
    await call('applyEcomCoupon');
  }
  expect(phone.dialogs().join()).toMatch(/Please enter coupon code.*successfully applied.*Coupon Expire/s);
  shown('.ui-stepper button')[1]?.click();
  await settled();
  // The "+" makes it 3 × 50 = 150, of which the 10% coupon takes 15, leaving 135.
  expect(stored('ecomcouponAmount', 'ecomnewgtotal')).toEqual(['15.00', '135']);
  shown('#deleteButton1')[0]?.click();
  await settled();
  // Emptying the cart also clears the coupon's type, so it can't come off a later cart, and the
  // missing flag says that no total is ready for a checkout.
  expect(stored('ecomcart', 'ecomdiscountType', 'ecomcheckoutFlag')).toEqual(['0', '', null]);
  expect(shown('.cart-details, #footer-nav')).toEqual([]);
});

describe('the checkout', () => {
  async function openForm() {
    fillCart(SHOP_CART, {});
    await call('ecomCart_View');
    call('ecomContinueCheckout');
    // The form is filled only once the country field is there, as `BILLING` would otherwise find
    // nothing to set.
    await until('the countries', () => shown('#bCountry').length);
    type(BILLING);
  }

  // A case with two faults shows which is checked first: the name before the phone number, the
  // e-mail before the city. A blank counts as no name, and numbers of 7 or 12 digits or with a
  // space inside are refused.
  test.each([
    [{ bfname: ' ', bpNo: '' }, 'Please Enter Name'],
    [{ bpNo: '' }, 'Please Enter Valid Telephone number'],
    [{ bpNo: '1234567' }, 'Please enter valid phone number!'],
    [{ bpNo: '123456789012' }, 'Please enter valid phone number!'],
    [{ bpNo: '1234 5678' }, 'Please enter valid phone number!'],
    [{ bemail: 'ada@', bCity: '' }, 'Please Enter Valid Email Address'],
    [{ bZip: '' }, 'Please Enter Zip/Postal Code'],
    [{ bCountry: 'Select' }, 'Please Enter Country'],
  ])('refuses %j', async (typed, alert) => {
    const pay = replaced('payAfterValidate');
    await openForm();
    type(typed);
    await call('PayNow');
    expect(phone.dialogs()).toEqual([expect.stringContaining(alert)]);
    expect(pay).not.toHaveBeenCalled();
  });

  test("checks another shipping address only when it is asked for, and none of food ordering's rules", async () => {
    const pay = replaced('payAfterValidate');
    store({ minOrderValue: '500', preferred_deliverytime_required: 'yes', foodDeliveryDist: '3' });
    await openForm();
    type({ instructionsText: 'Ring twice' });
    await call('PayNow');
    shown('#showBillingAddress')[0]?.click();
    await until('the tick', () => shown('#show_billing_address:checked').length);
    await call('PayNow');
    // Payment starts once, from the first `PayNow`. The second comes after the tick, finds the
    // shipping name empty and is refused.
    expect(pay.mock.calls).toEqual([['ecom']]);
    expect(phone.dialogs().join()).toContain('Please Enter Name');
    expect(stored('instructionsText')).toEqual(['Ring twice']);
  });

  test('still ships to the other address after a look at the cart', async () => {
    await openForm();
    shown('#showBillingAddress')[0]?.click();
    type({ sCity: 'Lund', sCountry: 'SE' });
    await call('ecomCart_View');
    call('ecomContinueCheckout');
    const form = () => typed('bCity', 'sCity', 'sCountry').join();
    // Looks at the fields afresh at each try, until the billing city and both shipping entries are
    // back.
    await until('the entries', () => form() === `${BILLING.bCity},Lund,SE`);
    await until('the tick', () => shown('#show_billing_address:checked').length);
  });

  // A user known by an e-mail address can't change it in the form, while one known by a phone
  // number still has to be able to enter one.
  test.each([
    ['nora@quorvel.example', true],
    ['5550100199', false],
  ])('for the user %s the e-mail field is fixed: %s', async (fooduserid, isFixed) => {
    store({ fooduserid });
    await openForm();
    expect((shown('#bemail')[0] as HTMLInputElement).readOnly).toBe(isFixed);
  });
});
