/*
 * Tests the store's catalogue in two ways. The tables call the price and option functions
 * directly; the other tests open the whole store, act through taps, typing and named operations,
 * and read the texts on the screen. In those, `store.answer` sets what a resource replies and
 * `store.sent` lists what was asked of it, so an answer must be set before the step that requests
 * it.
 */
import { expect, test } from 'vitest';
import { until } from '../../../test/phone';
import { openStore, part, sees, tapOn, texts, type } from '../../../test/rooms/magento';
import { call } from '../../platform/operations';
import { optionLabel, priceWith } from './options';
import { currentPrice } from './productRows';

/**
 * Reads the screen anew at each call, so it is called only after `sees` has waited for the list.
 */
const names = () => texts('#food_pro_list .ui-row-title');

test('A category with categories redraws the home; one without lists what is in stock, and leaves the home as it was', async () => {
  const store = await openStore();
  for (const category of ['Beans', 'All our roasts', 'Single farms']) {
    // Each tap loads the next level, so the row has to appear before it can be tapped. The first
    // two categories have categories of their own; "Single farms" has none and opens the product
    // list.
    await until(category, () => texts('#prolist .ui-row-title').includes(category));
    tapOn(category);
  }
  await sees('Ethiopia Guji');
  expect([texts('#product_pageHeader'), names()]).toEqual([['Single farms'], ['Ethiopia Guji']]);
  // Compared as text, so the order of the keys counts as well as their values.
  expect(store.sent('mobile_category.productlist').at(-1)).toBe(
    '{"categoryId":"2112","sort":"name","sorttype":"desc","page":"1"}',
  );
  call('onBackKeyDown');
  await sees('Kenya Nyeri');
  expect(texts(':is(#catHeading, #magentoCatName)')).toEqual(['All our roasts', 'Products']);

  // "Continue Shopping" must not take a category without categories for a lost connection.
  call('ecomHomePageMagento');
  // The chosen category is still "Single farms", so the home must ask for the top level, where
  // "Gifts" is. The empty list of dialogs shows that no connection warning came up.
  await sees('Gifts');
  expect(store.dialogs()).toEqual([]);
});

test("A search sends the text of its own screen as typed, and shows the store's texts as texts", async () => {
  const store = await openStore();
  type({ txtSearch: 'cup' });
  call('openSearchProductMagento');
  await sees('Travel cup');
  // The id holds both kinds of quotes, the name holds markup and the description an entity, so
  // each would show if it were handled wrongly. The name is exactly 25 signs long with its tags
  // and is cut to 20.
  store.answer('mobile_product.productlist', [
    { product_id: `1'"`, name: '<b>A name of 25 signs</b>', price: 5, description: '<p>Fresh &amp; hot</p>' },
  ]);
  type({ txtSearch: '"a" & <b>' });
  call('openSearchProductMagento');
  await sees('Fresh & hot');
  expect(names()).toEqual(['<b>A name of 25 sign']);
  // Index 1 is the second search; the first one, for "cup", is at 0.
  expect(JSON.parse(store.sent('mobile_product.productlist')[1]!)).toEqual({
    name: '"a" & <b>',
    sort: '',
    sort_type: '',
    page: '1',
  });
});

// The special price counts only when it is lower: 25 against 20 is ignored, and so is an empty
// one. The result has two decimals either way.
test.each([
  ['19.9900', '19.5000', '19.50'],
  ['20', '25', '20.00'],
  ['20', '19.5', '19.50'],
  ['20', '', '20.00'],
])('A row of the price %s and the special price "%s" shows %s', (price, special_price, shown) => {
  expect(currentPrice({ price, special_price })).toBe(shown);
});

// An option holds its label, a percentage and an amount, parted by `###`. On 20, an amount of 5
// makes 25 and 10 percent makes 22; empty parts add nothing. "50% Cotton" shows that a percent
// sign in the label isn't taken for a percentage. The second choice, "select", leaves the price
// alone.
test.each([
  ['Red###0###5', 'Red,$5.00', 25],
  ['50% Cotton###0###5', '50% Cotton,$5.00', 25],
  ['Big###10###0', 'Big,$10%', 22],
  ['Plain######', 'Plain,$0.00', 20],
])('The option %s reads %s and makes 20 into %d', (option, label, price) => {
  expect([optionLabel(option), priceWith(20, [option, 'select'])]).toEqual([label, price]);
});

test('The quantity stays within the stock of this product, not of the one before', async () => {
  const store = await openStore();
  await store.showProduct('203');
  // Runs the step and reads the field at once. The steps build on each other, so their order in
  // the arrays matters.
  const after = (step: () => unknown) => {
    step();
    return part('#quantity')?.value;
  };
  // The stock is 3: 7 is cut to 3, plus stays there, minus gives 2, a typed 0 becomes 1, and the
  // slider's 100 ends at 3 again.
  expect([
    after(() => type({ quantity: '7' })),
    after(() => call('plusButtonMagento')),
    after(() => call('minusButton')),
    after(() => type({ quantity: '0' })),
    after(() => type({ slider: '100' })),
  ]).toEqual(['3', '3', '2', '1', '3']);
  // A missing stock and a stock of zero both mean no limit, so 7 stays and plus makes 8, although
  // the product opened before had a limit of 3.
  for (const stock of [{}, { qty: '0.0000' }] as Record<string, string>[]) {
    store.answer('mobile_product.productdetail', {
      product_id: 9,
      price: 19.99,
      special_price: 15,
      type_id: 'simple',
      ...stock,
    });
    await store.showProduct('9');
    expect([
      after(() => type({ quantity: '7' })),
      after(() => call('plusButtonMagento')),
      after(() => type({ slider: '100' })),
      ...texts('.magento-prices > *'),
    ]).toEqual(['7', '8', '101', '$19.99', '$ 15.00']);
  }
});

test('An option adds to the special price of a product that has one', async () => {
  const store = await openStore();
  store.answer('mobile_product.productdetail', {
    product_id: 9,
    price: 20,
    special_price: 15,
    type_id: 'configurable',
    options: [{ label: 'Size', big: 'Big###10###0' }],
  });
  await store.showProduct('9');
  type({ dropdown_selection0: 'Big###10###0' });
  // 10 percent is taken from the special price: 15 and 1.50 make 16.50, where the usual price of
  // 20 would give 22. The crossed-out price is left out by the selector.
  expect(texts('.magento-prices > :not(.former)')).toEqual(['$16.50']);
});
