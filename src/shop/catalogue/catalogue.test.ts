/*
 * Tests the shop's catalogue from the single product box up to whole screens: home, category,
 * search, offers and the product's page. The box is drawn alone, with the operations behind its
 * taps replaced by recorders. The other tests run against the service that `startCafe` sets up,
 * where `plan` and `planDocument` prepare an answer and `sentTo` lists the requests a method
 * received. Screens load without being awaited in many places, so `until` and `boxesShown` have to
 * come before what is expected of them.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { loadStyles, until } from '../../../test/phone';
import {
  boxesShown,
  choose,
  partsOf,
  planDocument,
  search,
  sentTo,
  shown,
  startCafe,
} from '../../../test/rooms/catalogue';
import { cartLines, SHOP_CART } from '../../commerce/cart/slots';
import type { Product } from '../../commerce/catalogue/products';
import { all, byId } from '../../platform/elements';
import { activePage } from '../../platform/pages';
import { persistent } from '../../platform/stores';
import { shopBox } from './boxes';
import { openEcomListPage, showEcomProducts } from './categoryList';
import { openEcomDetailPage, showEcomProductdetails } from './detail';
import { ecomCategories, homeWaits } from './home';
import { getCatXML } from './pane';
import { getFeaturedProducts, showOfferProducts } from './selections';

/**
 * Tests change `homeWaits` in place, so its values are copied here and written back into the same
 * object after each test. A wait of 60 seconds left behind would hold up the tests that follow.
 */
const waits = { ...homeWaits };
afterEach(() => {
  Object.assign(homeWaits, waits);
  vi.unstubAllGlobals();
});

/**
 * The apostrophe and the angle brackets are there on purpose: the name has to pass through the
 * markup and the tap's arguments and reach the cart unchanged.
 */
const shirt: Product = {
  id: '7',
  name: "Men's <shirt>",
  picture: '',
  currency: 'EUR',
  price: '9.99',
  offered: true,
  discount: '10',
  stock: '4',
  hasOptions: false,
  orderable: true,
};
/**
 * The arguments "+ Add" has to pass on, in order, for a product without options.
 */
const added = (picture: string, price: string, stock = '4') => [
  'add',
  '7',
  shirt.name,
  picture,
  price,
  'EUR',
  stock,
];

// Each row gives the list, what differs from the shirt, and the one call a tap may make. The shirt
// costs 9.99 less 10 per cent, which is 8.991: the pane writes 8.99, while the category list keeps
// 8.991. A discount of 150 leaves a price below zero, so there is no button. Search ignores both
// offer and stock and passes on 'null' as the stock, and the offers list applies the discount even
// to a product not marked as offered.
test.each([
  ['pane', {}, added('images/no-image.png', '8.99')],
  ['pane', { stock: '0' }, undefined],
  ['pane', { stock: '0', hasOptions: true }, ['open', '7']],
  ['pane', { price: '', hasOptions: true }, undefined],
  ['category', { picture: 'null' }, added('images/no-image.png', '8.991')],
  ['category', { hasOptions: true }, ['open', '7']],
  ['category', { price: '29.99', discount: '20' }, added('images/no-image.png', '23.992')],
  ['category', { stock: 'many' }, undefined],
  ['category', { stock: '٤' }, added('images/no-image.png', '8.991', '٤')],
  ['category', { price: '' }, undefined],
  ['category', { discount: '150' }, undefined],
  ['search', { stock: '0' }, added('', '9.99', 'null')],
  ['offers', { offered: false }, added('', '8.99')],
  ['featured', {}, added('', '9.99')],
] as const)('In the %s list, the button of a product with %j does only %j', (list, differences, expected) => {
  const calls: unknown[] = [];
  vi.stubGlobal('addTocartEcommorce', (...args: string[]) => calls.push(['add', ...args]));
  vi.stubGlobal('openEcomDetailPage', (id: string) => calls.push(['open', id]));
  document.body.innerHTML = String(shopBox({ ...shirt, ...differences }, list));
  // Where no button is expected there is nothing to click, and the list of calls stays empty.
  all('.box-add')[0]?.click();
  expect(calls).toEqual(expected ? [expected] : []);
});

// The shirt is marked as offered here, so it is the unusable discount alone that must keep the
// mark and the second price away.
test.each(['', '0', 'soon'])('An offer of %j per cent has no mark, and its price once', (discount) => {
  document.body.innerHTML = `${shopBox({ ...shirt, discount }, 'pane')}`;
  expect(all('.product_box').map(partsOf)).toEqual([`${shirt.name}|EUR9.99|+ Add`]);
});

test('The home fills its first pane while the strip still waits', async () => {
  startCafe();
  // Far longer than the test runs, so whatever appears cannot have waited for the strip.
  homeWaits.strip = 60_000;
  ecomCategories();
  // 13.00 less 15 per cent is 11.05.
  expect(await boxesShown()).toContain('15 % OFF|Night Watch Decaf|EUR11.05 EUR13.00|+ Add');
  expect(shown('#cat21 .verticle').map(partsOf)).toEqual(['All our roasts']);
  expect(shown('.carousel')).toEqual([]);
});

test('A tap before the carousels are due sets them up, once, and counts', async () => {
  startCafe();
  Object.assign(homeWaits, { strip: 60_000, pane: 0 });
  ecomCategories();
  await boxesShown();
  const tab = shown('#mcomNavSlider > *')[1];
  // Only the press, without the click: this alone has to set up the carousel. The click that
  // follows must still load the tab's pane, and must not set up a second track.
  tab?.dispatchEvent(new PointerEvent('pointerdown', { bubbles: true }));
  expect(shown('.carousel-track')).toHaveLength(1);
  tab?.click();
  await until('the cups', () => shown('#cat22 .product_box').length);
  expect([shown('.carousel-track').length, tab?.className]).toEqual([1, 'active']);
});

test('Once the strip moves, a tab loads its pane; a home that was drawn over loads nothing', async () => {
  const phone = startCafe();
  Object.assign(homeWaits, { strip: 0, pane: 0 });
  ecomCategories();
  // Draws over the first home at once. Since category 21 is asked for only once below, the first
  // home must have given up before its pane loaded.
  ecomCategories();
  await until('the strip', () => shown('.carousel').length);
  shown('#mcomNavSlider > *')[1]?.click();
  await until('the cups', () => shown('#cat22 .product_box').length);
  expect(shown('#mcomNavSlider > *').map((link) => link.className)).toEqual(['prev', 'active', 'next', '']);
  // Sorted, so the test does not depend on the order in which the two requests went out.
  expect(sentTo(phone, 'listOfCategoryProductXml').sort()).toEqual(['catId=21', 'catId=22']);
});

test('The parts of a pane and its products are asked for side by side, and once', async () => {
  const phone = startCafe();
  Object.assign(homeWaits, { strip: 0, pane: 0 });
  ecomCategories();
  await until('the strip', () => shown('.carousel').length);
  await boxesShown();
  expect(sentTo(phone, 'generateCategoryXml')).toEqual(['parentId=undefined', 'parentId=21']);
  expect(sentTo(phone, 'listOfCategoryProductXml')).toEqual(['catId=21']);
  // With the answer for the parts held back, the request for the products can only appear if it
  // does not wait for them. Loading one after the other would never get past the next `until`.
  phone.plan({ method: 'generateCategoryXml', held: true });
  const loading = getCatXML('22');
  await until('the products', () => sentTo(phone, 'listOfCategoryProductXml').includes('catId=22'));
  phone.release();
  await loading;
  expect(all('#cat22 .product_box')).toHaveLength(3);
});

test.each([
  ['offers', showOfferProducts],
  ['featured', getFeaturedProducts],
  ['search', () => search(byId('txtSearch'), 'a')],
  ['category', () => openEcomListPage('211', 'Roasts')],
])(
  '"+ Add" in the list %s asks first what has to be chosen, and sells what has no options',
  async (_, open) => {
    const phone = startCafe();
    ecomCategories();
    await boxesShown();
    // The option is marked as required in both cases; only its rows differ. With no row there is
    // nothing to choose, so the product has to go straight into the cart.
    const withRows = (json: string) =>
      `<customoptions><option><option_req>1</option_req><option_row>${json}</option_row></option></customoptions>`;
    const addFirst = async (options: string) => {
      void open();
      // The second round starts on the product's page, so this waits until that page is gone.
      // Otherwise the tap could come before the list is back.
      await until('the list', () => shown('.box-add').length && !shown(':is(.pan, .product-detail)').length);
      planDocument(phone, 'productDetailXml', `<product>${options}<quantity>3</quantity></product>`);
      shown('.box-add')[0]?.click();
      await until('the next screen', () => shown(':is(.product-detail, .cart)').length);
      return shown('.cart').length;
    };
    // The entries are evaluated in order, so the cart's lines are counted after the tap has led to
    // the next screen.
    expect([await addFirst(withRows('[{"row_title":"Large"}]')), cartLines(SHOP_CART).length]).toEqual([
      0, 0,
    ]);
    // The stock of 3 comes from the product's own document, planned above, and shows that it was
    // read before the sale.
    expect([await addFirst(withRows('[]')), cartLines(SHOP_CART)[0]?.stock]).toEqual([1, '3']);
  },
);

test('Of a category of 100 products only what the customer reaches is drawn, also when one has changed', async () => {
  const phone = startCafe();
  // How much the customer reaches depends on the height of the boxes, so the real styles are
  // needed.
  await loadStyles('structure', 'newUiCSS', 'appPages');
  openEcomListPage('211', 'Roasts');
  await boxesShown();
  const products = Array.from(
    { length: 100 },
    (_, i) => `<product><status>1</status><id>${i}</id></product>`,
  );
  planDocument(phone, 'ecommSubCategoryProductXml', `<subcategory>${products.join('')}</subcategory>`);
  await showEcomProducts('211');
  const atFirst = shown('.product_box').length;
  expect(atFirst).toBeLessThan(50);
  // Well past the end of what is drawn, which has to bring in more boxes.
  activePage()?.scrollTo(0, 100_000);
  await until('more products', () => shown('.product_box').length > atFirst);
  const reached = shown('.product_box').length;
  // The same category without its first product. The changed list must be drawn at least as far as
  // the customer had scrolled, and not start again from the top.
  planDocument(
    phone,
    'ecommSubCategoryProductXml',
    `<subcategory>${products.slice(1).join('')}</subcategory>`,
  );
  await showEcomProducts('211');
  expect(shown('.product_box').length).toBeGreaterThanOrEqual(reached);
});

test("A category's list is narrowed here and sorted by the service, in the order chosen last", async () => {
  const phone = startCafe();
  const names = () =>
    shown('.box-name')
      .map((name) => name.textContent)
      .join();
  openEcomListPage('211', 'Roasts');
  await boxesShown();
  // Narrows the four products to two without a new request: the next call to the service is only
  // the second.
  choose(shown('#cat_list')[0], 2);
  expect(names()).toBe('Ethiopia Guji,Kenya Nyeri');
  // The answer to the earlier order is an empty document that comes late. Were it drawn, the list
  // would lose its products.
  planDocument(phone, 'ecommSubCategoryProductXml', '', 300);
  const earlier = showEcomProducts('211', 'pricelowtohigh');
  await until('the earlier call', () => sentTo(phone, 'ecommSubCategoryProductXml').length === 2);
  choose(shown('#searchpopup')[0], 1);
  // Waits for the earlier call as well, so the names below are read after its answer had its
  // chance to replace the later one.
  await Promise.all([earlier, until('the order', () => names().startsWith('Kenya'))]);
  expect(names()).toBe('Kenya Nyeri,Ethiopia Guji,Night Watch Decaf,Harbour Blend');
  expect(sentTo(phone, 'ecommSubCategoryProductXml').map((fields) => fields.split('sortby=')[1])).toEqual([
    '',
    'pricelowtohigh',
    'pricehightolow',
  ]);
  // After a failed request the list keeps its order, and the select box goes back to the choice
  // that order belongs to.
  phone.plan({ method: 'ecommSubCategoryProductXml', status: 500 });
  choose(shown('#searchpopup')[0], 2);
  await until('the notice', () => document.querySelector('.ui-toast'));
  expect([names().slice(0, 5), (shown('#searchpopup')[0] as HTMLSelectElement).selectedIndex]).toEqual([
    'Kenya',
    1,
  ]);
});

test('A category whose products are all withdrawn has neither of its boxes', async () => {
  planDocument(
    startCafe(),
    'ecommSubCategoryProductXml',
    '<subcategory><product><status>0</status></product></subcategory>',
  );
  openEcomListPage('211', 'Roasts');
  await until('the message', () => shown('.ui-empty').length);
  // The empty second list means that neither the box for narrowing nor the one for sorting is
  // drawn.
  expect([shown('.ui-empty').map(partsOf), shown('select')]).toEqual([['There is no product added'], []]);
});

test("A search from the menu's field keeps its keyword until the list is drawn", async () => {
  startCafe();
  ecomCategories();
  search(document.querySelector('#left-navs input'), 'pour-over');
  // Read right after the search, before its answer: the keyword has to be stored by then, and gone
  // once the list is drawn.
  expect(persistent.get('ecomsearchText')).toBe('pour-over');
  expect(await boxesShown()).toEqual(['Pour-over set|EUR34.00|+ Add']);
  expect(persistent.get('ecomsearchText')).toBeNull();
});

test('Offers and featured products: a list, an empty screen, or after a failure the screen that was there', async () => {
  const phone = startCafe();
  await showOfferProducts();
  // An answer that is no address counts as a failure, so the offers drawn before must still be
  // there. The plan further down is a proper answer that there are none, and leads to the empty
  // screen.
  phone.plan({ method: 'getFeaturedProductXml', answer: 'no address' });
  await getFeaturedProducts();
  expect(await boxesShown()).toContain('20 % OFF|Pour-over set|EUR27.20 EUR34.00|+ Add');
  phone.plan({ method: 'offeredProductList', answer: 'no offered products available' });
  await showOfferProducts();
  expect(shown('.ui-empty').map(partsOf)).toEqual([
    'Products  Empty!!|There is no offered product.|Continue Shopping',
  ]);
});

test("A product's page: options, the stock's limit and the whole description", async () => {
  const phone = startCafe();
  // A stored address alone does not make a customer signed in: the request below still carries
  // `null`.
  persistent.set('appUserEmail', 'signed-out@quorvel.example');
  openEcomDetailPage(201);
  await until('the product', () => shown('#addtocartid').length);
  expect(sentTo(phone, 'productDetailXml')).toEqual(['emailId=null&id=201']);
  choose(shown('select')[1], 2);
  expect([
    byId('productPrice')?.textContent,
    persistent.get('ecomprice'),
    persistent.get('ecomquantity'),
  ]).toEqual(['23.50', '12.50', '40']);
  const quantity = byId<HTMLInputElement>('quantity')!;
  // The stock of the chosen option is 40. A keyup brings 41 down to 40 and -2 up to 0, but leaves
  // an empty field empty, so that a new number can be typed.
  const limited = ['41', '-2', ''].map((typed) => {
    quantity.value = typed;
    quantity.dispatchEvent(new KeyboardEvent('keyup'));
    return quantity.value;
  });
  expect(limited).toEqual(['40', '0', '']);
  // The description is cut off and ends in dots until the tap on `.more` shows it to its end.
  expect(byId('pDiscription')?.textContent).toMatch(/fig\. \.\.\.$/);
  shown('.more')[0]?.click();
  expect(byId('pDiscription')?.textContent).toMatch(/within the week\.$/);
});

test('An option adds to the price after the offer', async () => {
  const phone = startCafe();
  const rows = JSON.stringify({ 2: { row_title: 'Large', row_price: '2', row_pricetype: 'p' } });
  const option = `<customoptions><option><option_row>${rows}</option_row></option></customoptions>`;
  const offer = '<price>20</price><offered>1</offered><offeredDiscount>25</offeredDiscount>';
  planDocument(phone, 'productDetailXml', `<product>${offer}<quantity>3</quantity>${option}</product>`);
  await showEcomProductdetails('7');
  choose(shown('select')[0], 1);
  // 20 less 25 per cent is 15, and the option adds 2. Adding it before the offer would give 22
  // less 25 per cent, or 16.50.
  expect(byId('productPrice')?.textContent).toBe('17.00');
});

test('A product that is gone is told as such; after a lost request its page can load again', async () => {
  const phone = startCafe();
  // An empty document means that the product is gone. The answer planned further down is a lost
  // request instead, and brings a button that loads the page again.
  planDocument(phone, 'productDetailXml', '');
  await showEcomProductdetails('201');
  expect(shown('.ui-empty').map(partsOf)).toEqual(['Data not found.']);
  phone.plan({ method: 'productDetailXml', answer: 'no address' });
  openEcomDetailPage('201');
  await until('the notice', () => shown('.no-answer button').length);
  shown('.no-answer button')[0]?.click();
  await until('the product', () => shown('#addtocartid').length);
});

test.each([
  ['<price>5</price><quantity>0</quantity>', true],
  ['<price/><quantity>3</quantity>', false],
])('A product with %s cannot be added', async (fields, isSoldOut) => {
  const phone = startCafe();
  planDocument(phone, 'productDetailXml', `<product>${fields}<wishlist>1</wishlist></product>`);
  await showEcomProductdetails('7');
  // The add button is missing in both cases, but the mark of the wish list is still shown.
  expect([shown('#addtocartid').length, shown('.like.on').length]).toEqual([0, 1]);
  // Only a stock of zero is announced by an alert; for the product without a price the missing
  // button is all that is checked.
  if (isSoldOut) await until('the alert', () => phone.dialogs().join().includes('Quantity Out of Stock'));
});
