import { beforeEach, describe, expect, test } from 'vitest';
import { hurryTime } from '../../../test/ownTime';
import { type Phone, until } from '../../../test/phone';
import { productPage, replaced, settled, stored, summary, type } from '../../../test/rooms/carts';
import { planDocument, sentTo, shown, startCafe } from '../../../test/rooms/catalogue';
import { fillCart, store } from '../../../test/rooms/commerce';
import { cartLines, FOOD_CART, optionPairs, SHOP_CART } from '../../commerce/cart/slots';
import { cartMark, tills } from '../../commerce/order/tills';
import { html } from '../../platform/markup';
import { call } from '../../platform/operations';
import { showPreviousPage } from '../../platform/pages';
import { openScreen } from '../../shell/appendHtml';
import { onBackKeyDown } from '../../shell/navigation/backKey';

beforeEach(hurryTime);

let phone: Phone;
beforeEach(() => {
  phone = startCafe();
});

const lines = () =>
  cartLines(FOOD_CART).map((line) =>
    `${line.n}: ${line.quantity} × ${line.price} ${optionPairs(line)}`.trim(),
  );
const planCharges = (reply: object) =>
  phone.plan({ method: 'foodCombinedJson', answer: JSON.stringify(reply), keep: true });

describe('adding', () => {
  const choices = ['Box, 6 pcs', 'Box, 12 pcs'].map((title) => ({ title, amount: 0, label: title }));
  const options = [
    { id: '1', title: 'Sauce', required: '0', choices },
    { id: '2', title: 'Size', required: '1', choices },
  ];
  const add = (price: string, quantity: string, chosen = [0, 1], offered = options) => {
    productPage(price, quantity, offered, chosen);
    call('cart_add');
  };
  beforeEach(() => store({ productid: '7', productName: 'Dumplings', currency: 'USD', quantity: '5' }));

  test('the same choice merges up to the stock at the price now shown; another choice or a deleted line opens a slot', () => {
    replaced('bindCart');
    add('4', '2.5');
    add('€1,009.00', '4');
    add('6', '1', [0, 2]);
    call('deleteFromCart', 2);
    add('6', '1', [0, 2]);
    expect(lines()).toEqual(['1: 5 × 1009.00 Size:Box  6 pcs', '3: 1 × 6.00 Size:Box  12 pcs']);
  });

  test('lines whose options have other names are apart, whatever their values', () => {
    replaced('bindCart');
    const yes = [{ title: 'Yes', amount: 1, label: 'Yes,+1' }];
    const extras = ['Cheese', 'Bacon'].map((title) => ({ id: title, title, required: '0', choices: yes }));
    add('11', '1', [1, 0], extras);
    const mark = cartMark(tills.food);
    add('11', '1', [0, 1], extras);
    expect(lines()).toEqual(['1: 1 × 11.00 Cheese:Yes', '2: 1 × 11.00 Bacon:Yes']);
    call('deleteFromCart', 1);
    expect(cartMark(tills.food)).not.toBe(mark);
  });

  test.each([
    ['4', '0.5', [0, 1], 'Please Select Atleast one Quantity'],
    ['4', '', [0, 1], 'Please Select Atleast one Quantity'],
    ['4', '1', [1, 0], 'Please select Size'],
    ['-1.00', '1', [0, 1], ''],
  ])('price %j, quantity %j and choices %j add nothing', (price, quantity, chosen, alert) => {
    add(price, quantity, chosen);
    expect(stored('cart')).toEqual([null]);
    expect(phone.dialogs().join()).toContain(alert);
  });

  test('a dish on back order is ordered alone, once the customer has given up the other lines', async () => {
    const answered = async (label: string) => {
      add('4', '2');
      phone.press(label);
      await until('the answer', () => !document.querySelector('dialog'));
      return lines().join();
    };
    fillCart(FOOD_CART, {}, {});
    store({ backorder: '1' });
    await call('bindCart');
    expect(shown('.cart-line')).toHaveLength(2);
    replaced('bindCart');
    expect(await answered('Cancel')).toBe('1: 1 × 10.00,2: 1 × 10.00');
    expect(await answered('Yes')).toBe('3: 2 × 4.00 Size:Box  6 pcs');
    add('4', '1');
    store({ productid: '8', backorder: '0' });
    expect(await answered('Cancel')).toBe('3: 3 × 4.00 Size:Box  6 pcs');
    expect(await answered('Yes')).toBe('4: 2 × 4.00 Size:Box  6 pcs');
  });

  test('after an order the next line takes slot 1, and no old slot comes back', () => {
    fillCart(FOOD_CART, {}, {});
    store({ discountType: 'flat', tipAmount: '10' });
    call('SetClearDataCartview');
    add('4', '1');
    expect(lines()).toHaveLength(1);
    expect(stored('discountType', 'tipAmount')).toEqual([null, null]);
  });
});

test('a cart of exactly 40.00 has the free delivery that begins there', async () => {
  planCharges({});
  fillCart(FOOD_CART, { price: '10.20', quantity: 3 }, { price: '4.10' }, { price: '5.30' });
  await call('bindCart');
  expect(summary()).toEqual(['Subtotal=USD 40.00', 'Grand Total=USD 40.00']);
  expect(sentTo(phone, 'foodCombinedJson')).toEqual(['gTotal=40']);
});

describe('the cart', () => {
  beforeEach(() => fillCart(FOOD_CART, { price: '8.00', quantity: 2, stock: '3' }, { price: '4.00' }));

  test('shows and stores every charge', async () => {
    planCharges({
      discount: { discountPrice: '10', discountRate: 'Percentage' },
      tax: { taxPrice: 5, taxRate: 'Percentage' },
      misctax: [{ status: '1', taxType: 'Box', taxAmount: '0.50', taxRate: 'Flat' }],
    });
    planDocument(
      phone,
      'foodDeliveryCharge',
      '<grossTotal>30</grossTotal><deliveryPrice>10</deliveryPrice><deliveryRate>Percentage</deliveryRate>',
    );
    store({ discountType: 'flat', couponDiscount: '1.5', tipAmount: '10', currency: 'EUR' });
    await call('bindCart');
    expect(summary()).toEqual([
      'Subtotal=USD 20.00',
      'Delivery Charge=(10%) USD 3.00',
      'Tax=USD 1.00',
      'Box=(0.50F) USD 0.50',
      'Discount=(10%) USD 2.00',
      'Coupon=USD 1.50',
      'Grand Total=USD 23.00',
    ]);
    expect([...sentTo(phone, 'foodCombinedJson'), ...sentTo(phone, 'foodDeliveryCharge')]).toEqual([
      'gTotal=20',
      'gTotal=19',
    ]);
    const slider = shown('#tipSliderRange')[0] as HTMLInputElement;
    slider.value = '20';
    slider.dispatchEvent(new Event('input'));
    expect(stored('gtotal1', 'Zeronewgtotal', 'tipCharges', 'couponAmount')).toEqual([
      '25.00',
      '25',
      '4',
      '1.50',
    ]);
    expect(shown('#grandTotalfood')[0]?.textContent).toBe('USD 25.00');
  });

  test.each([
    ['', 'F', '5.00'],
    ['Fixed', 'F', '5.00'],
    ['Percentage', '%', '1.00'],
  ])('a charge of the rate %j is marked with %j', async (rate, mark, amount) => {
    planCharges({ discount: { discountPrice: '5', discountRate: rate } });
    const price = `<grossTotal>20</grossTotal><deliveryPrice>5</deliveryPrice><deliveryRate>${rate}</deliveryRate>`;
    planDocument(phone, 'foodDeliveryCharge', price);
    await call('bindCart');
    expect(summary()).toEqual(
      expect.arrayContaining([
        `Delivery Charge=(5${mark}) USD ${amount}`,
        `Discount=(5${mark}) USD ${amount}`,
      ]),
    );
  });

  test('"+" stops at the stock and "-" at 1; totals and badge follow, down to the empty cart', async () => {
    await call('bindCart');
    for (const position of [1, 1, 2]) {
      shown('.ui-stepper button')[position]?.click();
      await settled();
    }
    expect(stored('quantity1', 'quantity2', 'subtotal')).toEqual(['3', '1', '28.00']);
    expect(shown('.subValue')[0]?.textContent).toBe('4');
    for (const n of [1, 2]) call('deleteFromCart', n);
    expect([shown('.cart-empty').length, shown('.subValue').length]).toEqual([1, 0]);
    expect(shown('.cart-empty')[0]?.textContent).toContain('Your cart is Empty');
  });

  test('quick taps on "+" all count while the charges are on their way, and only the checkout waits', async () => {
    const checkout = replaced('checkoutView');
    phone.plan({ method: 'foodCombinedJson', held: true });
    void call('bindCart');
    await until('the request', () => sentTo(phone, 'foodCombinedJson').length);
    for (let taps = 0; taps < 6; taps++) shown('.cart-line:nth-child(2) button:last-child')[0]?.click();
    expect(shown('.subValue')[0]?.textContent).toBe('9');
    call('continueCheckout');
    phone.release();
    await until('the checkout', () => checkout.mock.calls.length);
    expect([...sentTo(phone, 'foodCombinedJson'), ...stored('quantity2', 'subtotal')]).toEqual([
      'gTotal=20',
      'gTotal=44',
      '7',
      '44.00',
    ]);
  });

  test('a cart that was left before its totals came has them on return', async () => {
    phone.plan({ method: 'foodCombinedJson', held: true });
    void call('bindCart');
    call('openDetailPage', '103');
    phone.release();
    await until('the dish', () => shown('#productPrice').length);
    showPreviousPage();
    await until('the total', () => shown('#grandTotalfood')[0]?.textContent);
  });

  test('a cart that comes up again after another one has the tip that was given there', async () => {
    await call('bindCart');
    openScreen(html`<p>A dish</p>`);
    await call('bindCart');
    call('tipChange', 20);
    for (const seen of [() => shown('p').length, () => shown('#grandTotalfood')[0]?.textContent]) {
      onBackKeyDown();
      await until('the screen below', seen);
    }
    await settled();
    expect([shown('#grandTotalfood')[0]?.textContent, ...stored('tipCharges')]).toEqual(['USD 28.80', '4']);
  });

  test('a quantity typed in edit mode outlasts a step or a deletion elsewhere, and is totalled before the checkout', async () => {
    const checkout = replaced('checkoutView');
    await call('bindCart');
    call('showeditOnCart');
    for (const [quantity, tap, subtotal] of [
      ['5', () => shown('.ui-stepper button')[0]?.click(), '28.00'],
      ['4', () => call('continueCheckout'), '24.00'],
      ['3', () => call('deleteFromCart', 1), '12.00'],
    ] as const) {
      type({ qty2: quantity });
      shown('#qty2')[0]?.dispatchEvent(new Event('change'));
      tap();
      await settled();
      expect(stored('quantity2', 'subtotal')).toEqual([quantity, subtotal]);
    }
    expect(checkout).not.toHaveBeenCalled();
  });

  test.each([
    [{ minorder: { amount: '20' } }, ''],
    [{ minorder: { amount: '20.01' } }, 'Min. order value is 20.01'],
    [{ minorder: { amount: '50' }, min_order_apply: 'no' }, ''],
    [{ minorder: { amount: '0' }, min_order_apply: 'yes' }, ''],
    [{ minorder: 'none' }, ''],
  ])('with the rules %j "Pay Now" says %j, whatever the minimum was before', async (rules, alert) => {
    const checkout = replaced('checkoutView');
    store({ minOrderValue: '60' });
    planCharges(rules);
    await call('bindCart');
    call('continueCheckout');
    expect(checkout).toHaveBeenCalledTimes(alert ? 0 : 1);
    expect(phone.dialogs().join()).toContain(alert);
  });

  test.each([
    { method: 'foodCombinedJson', status: 500 },
    { method: 'foodCombinedJson', answer: 'null' },
    { method: 'foodDeliveryCharge', answer: 'Oops' },
  ])('after %j "Pay Now" draws the cart again before it goes on', async (failure) => {
    const checkout = replaced('checkoutView');
    phone.plan(failure);
    await call('bindCart');
    expect(summary().join()).not.toMatch(/NaN|null|undefined/);
    call('continueCheckout');
    await settled();
    expect(checkout).not.toHaveBeenCalled();
    call('continueCheckout');
    expect(checkout).toHaveBeenCalledOnce();
    expect(stored('gtotal1')).toEqual(['24.80']);
  });

  test.each(['foodCombinedJson', 'foodDeliveryCharge'])(
    'after a lost %s "Pay Now" goes on at once where the total is the one shown',
    async (method) => {
      const checkout = replaced('checkoutView');
      phone.plan({ method, status: 500 });
      planCharges({});
      phone.plan({ method: 'foodDeliveryCharge', answer: '', keep: true });
      await call('bindCart');
      call('continueCheckout');
      await settled();
      expect([checkout.mock.calls.length, sentTo(phone, method).length]).toEqual([1, 2]);
    },
  );

  test.each(['', 'null', 'none'])('the delivery charge %j is none', async (answer) => {
    const checkout = replaced('checkoutView');
    phone.plan({ method: 'foodDeliveryCharge', answer });
    await call('bindCart');
    call('continueCheckout');
    expect([checkout.mock.calls.length, ...stored('fooddelivery')]).toEqual([1, '0']);
  });

  test('"Pay Now" totals the cart again when a line was added since it was drawn', async () => {
    const checkout = replaced('checkoutView');
    await call('bindCart');
    fillCart(FOOD_CART, { price: '5.00' });
    call('continueCheckout');
    await settled();
    expect([checkout.mock.calls.length, ...stored('subtotal')]).toEqual([0, '25.00']);
  });

  test('a coupon counts once its document was read; a refused or unreadable one leaves it', async () => {
    const apply = async (code: string) => {
      type({ couponCodeee: code });
      call('showCouponPage');
      await settled();
      return [phone.dialogs().at(-1), ...stored('couponAmount')].join();
    };
    await call('bindCart');
    expect(await apply('HARBOUR10')).toMatch(/Successfully Added.*2\.00$/s);
    expect(await apply('رمضان٢٠')).toMatch(/Successfully Added.*4\.00$/s);
    expect(await apply('SUMMER')).toMatch(/Coupon Not Valid.*4\.00$/s);
    for (const idle of [
      '<discountType>flat</discountType>',
      '<couponDiscount>5</couponDiscount>',
      '<discountType>flat</discountType><couponDiscount>-5</couponDiscount>',
    ]) {
      planDocument(phone, 'foodCoupon', idle);
      expect(await apply('IDLE')).toMatch(/Coupon Not Valid.*4\.00$/s);
    }
    await apply('ONTHEHOUSE');
    expect(stored('gtotal1', 'Zeronewgtotal')).toEqual(['0.00', '0']);
  });

  test("a reply that comes late changes nothing of the shop's cart, and the shop nothing of this one", async () => {
    const misctax = [{ status: 1, taxType: 'Late', taxAmount: 9, taxRate: 'Flat' }];
    fillCart(SHOP_CART, { price: '50' });
    phone.plan({ method: 'foodCombinedJson', answer: JSON.stringify({ misctax }), held: true });
    const food = call('bindCart');
    await until('the request', () => sentTo(phone, 'foodCombinedJson').length);
    await call('ecomCart_View');
    phone.release();
    await food;
    expect(stored('currency', 'taxType0', 'Zeronewgtotal')).toEqual(['EUR', 'Recycling levy', '62.15']);
    phone.plan({ method: 'foodCombinedJson', status: 500 });
    await call('bindCart');
    expect(summary()).toEqual([
      'Subtotal=USD 20.00',
      'Delivery Charge=(2.50F) USD 2.50',
      'Grand Total=USD 22.50',
    ]);
  });
});
