/*
 * Runs the sums of both carts on plain numbers, then the stored extra taxes and the display
 * format. Rows of charges go through `foodTotals` or `shopTotals`, and `amountDue` turns the
 * result into what is charged, so a negative total is checked as 0. The extra taxes need an order
 * of calls: `calculateMiscTax` counts with the list that `storeMiscTaxes` was given last.
 */
import { expect, test } from 'vitest';
import { subtotalOf } from '../cart/slots';
import { formatCurrency } from '../money';
import { calculateMiscTax, storeMiscTaxes } from './miscTax';
import { amountDue, type Charges, chargeOf, foodCoupon, foodTotals, shopCoupon, shopTotals } from './totals';

const flat = { taxType: 'Packaging', taxAmount: '0.50', taxRate: 'Flat' };
const share = { taxType: 'Levy', taxAmount: '5', taxRate: 'Percentage' };
const charges = (given: Partial<Charges>): Charges => ({
  subtotal: 0,
  discount: 0,
  tax: 0,
  delivery: 0,
  coupon: 0,
  miscTaxes: [],
  ...given,
});

// The first row is 20 - 2 + 1 + 3 - 1.50, plus a tip of 2 and the flat 0.50, which gives 23. In
// the second, tip (40) and levy (10) come from the full 200 although the coupon takes off 100. The
// tip on 10.99 is 0.7693 and enters the total as 0.77.
test.each<[string, Partial<Charges>, number, number]>([
  [
    'every charge',
    { subtotal: 20, discount: 2, tax: 1, delivery: 3, coupon: 1.5, miscTaxes: [flat] },
    10,
    23,
  ],
  ['tip and extra tax before the coupon', { subtotal: 200, coupon: 100, miscTaxes: [share] }, 20, 150],
  ['extra taxes as they are listed', { subtotal: 1.24, miscTaxes: [share, share] }, 0, 1.36],
  ['a tip in whole cents', { subtotal: 10.99 }, 7, 11.76],
  ['a coupon above the order', { subtotal: 10, delivery: 3, coupon: 20 }, 0, 0],
])('the total of a food order: %s', (_, given, tip, total) => {
  expect(amountDue(foodTotals(charges(given), tip).total)).toBeCloseTo(total, 9);
});

test.each<[string, Partial<Charges>, number, number]>([
  ['extra tax after the coupon', { subtotal: 200, coupon: 20, miscTaxes: [share] }, 189, 189],
  ['the subtotal as it is listed', { subtotal: 0.945, tax: 0.13, delivery: 4.9 }, 1.075, 5.97],
  ['shipping last', { subtotal: 100, discount: 5, tax: 13.5, delivery: 4.9, miscTaxes: [flat] }, 109, 113.9],
  ['a coupon above the order', { subtotal: 10, coupon: 30, delivery: 4, miscTaxes: [share] }, -20, 0],
  ['no tax below 0', { subtotal: 22, coupon: 27, tax: 2.97, delivery: 4.9, miscTaxes: [share] }, -2.03, 2.87],
])('the total of a shop order: %s', (_, given, beforeShipping, total) => {
  const sums = shopTotals(charges(given));
  // Checked without `amountDue`, because this sum may be negative while the final one is still
  // above 0.
  expect(sums.beforeShipping).toBeCloseTo(beforeShipping, 9);
  expect(amountDue(sums.total)).toBeCloseTo(total, 9);
});

test('no total carries the noise of binary sums', () => {
  // An extra tax of the sum with its noise would be a cent above the one that the checkout lists.
  const subtotal = subtotalOf([
    { price: '0.10', quantity: 1 },
    { price: '0.20', quantity: 1 },
  ]);
  const given = charges({ subtotal, delivery: 0.6, miscTaxes: [share] });
  const [food, shop] = [foodTotals(given, 7), shopTotals(given)];
  // Compared exactly, since a tolerance would hide the noise. The tip comes back as 0.021, yet the
  // food total counts it as 0.02: 0.30 + 0.60 + 0.02 + 0.01 = 0.93.
  expect([food.tip, food.total, shop.beforeShipping, shop.total]).toEqual([0.021, 0.93, 0.31, 0.91]);
});

test('a coupon that covers the order to the cent leaves nothing to charge', () => {
  expect(amountDue(foodTotals(charges({ subtotal: 0.1 + 0.2, coupon: 0.3 }), 0).total)).toBe(0);
});

// The rate has to be spelt "Percentage" exactly; with a small p the figure 5 is taken as an
// amount. Text that is no number counts as 0, be it the figure or the base.
test.each([
  ['25.50', '10', 'Percentage', 2.55],
  ['25.50', '5', 'Flat', 5],
  ['25.50', '5', 'percentage', 5],
  ['25.50', 'free', 'Flat', 0],
  ['', '10', 'Percentage', 0],
])('a charge on %j of %j as %s', (base, figure, rate, amount) => {
  expect(chargeOf(base, figure, rate)).toBe(amount);
});

test.each([foodCoupon, shopCoupon])('only "percentage" in lower case makes a coupon a share', (amountOf) => {
  expect(['percentage', 'Percentage', 'flat'].map((kind) => amountOf(150, { kind, value: '10' }))).toEqual([
    15, 10, 10,
  ]);
});

test('extra taxes that are switched off leave a gap, also where an earlier list had one', () => {
  // Three active taxes come first, so a leftover of this longer list would show in the sums below
  // as an extra 0.50.
  storeMiscTaxes([flat, flat, flat].map((tax) => ({ ...tax, status: 1 })));
  storeMiscTaxes([
    { ...flat, status: '0' },
    { ...share, taxType: '<b>"Levy"', status: '1' },
  ]);
  expect([calculateMiscTax('30'), calculateMiscTax()]).toEqual(['1.50', '0.00']);
  expect(calculateMiscTax(30, 'json')).toBe(
    '[{"taxType":"<b>\\"Levy\\"","taxAmount":"5","taxRate":"Percentage","tax":"1.50"}]',
  );
  document.body.innerHTML = calculateMiscTax(30, 'cart');
  // The levy keeps its place in the list, so its row is `newTax1` although no row 0 is drawn. Its
  // name appears as text and not as markup.
  expect(Array.from(document.body.children, (row) => [row.id, row.textContent])).toEqual([
    ['newTax1', '<b>"Levy"(5%)  1.50'],
  ]);
  storeMiscTaxes('none');
  expect([undefined, 'json', 'cart'].map((page) => calculateMiscTax(30, page))).toEqual(['0.00', '', '']);
});

// The sign is kept even where the amount rounds to zero, as in "-0.00". Without decimals the cents
// are cut off and not rounded: 1999.99 becomes "1,999".
test.each([
  [1234.5, 1, '1,234.50'],
  [2500000.126, 1, '2,500,000.13'],
  ['$1,000.004', 1, '1,000.00'],
  [1.005, 1, '1.01'],
  [-0.001, 1, '-0.00'],
  ['none', 1, '0.00'],
  [1999.99, 0, '1,999'],
])('%j is displayed with decimals %i as %s', (amount, decimal, shown) => {
  expect(formatCurrency(amount, decimal)).toBe(shown);
});
