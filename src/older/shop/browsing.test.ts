/*
 * Tests browsing and buying in the older shop, from the menu and the home to product pages, the
 * cart and its totals. Importing the older script replaces the operations, and the tests run them
 * by name against planned answers. Outcomes are read from the page, the stored cart lines, the
 * dialogs and the requests. Where a step depends on timers or several replies, the test moves the
 * clock or waits for the final value first.
 */
import { expect, test } from 'vitest';
import { pass, stopTime } from '../../../test/ownTime';
import { until } from '../../../test/phone';
import { productPage, settled, stored, summary, type } from '../../../test/rooms/carts';
import { boxesShown, partsOf, planDocument, sentTo, shown, startCafe } from '../../../test/rooms/catalogue';
import { fillCart, store } from '../../../test/rooms/commerce';
import { SHOP, signInToApp } from '../../../test/rooms/customer';
import { text } from '../../catalogue/quorvel_language';
import { cartLines, SHOP_CART } from '../../commerce/cart/slots';
import { all } from '../../platform/elements';
import { call } from '../../platform/operations';
import { persistent } from '../../platform/stores';
import { openPage } from '../../shell/navigation/openPage';
import '../ecommerce';

/**
 * Reads only the entries that are not hidden, in page order, so a joined string checks both the
 * choice and the order.
 */
const menu = () => all('#left-navs .ui-menu-entry:not([hidden])').map((entry) => entry.textContent);

test('A stored user gets the home unconfirmed, and the page rewords only the basic texts', async () => {
  // All five texts are given under shop names, but two are read back below under their food names,
  // to see which wording is carried over.
  const wording = [
    'settings_mcom',
    'subtotal_mcom',
    'sortby_mcom',
    'place_order_mcom',
    'you_can_order_by_calling_mcom',
  ];
  const given = wording.map((name) => `<${name}>Own</${name}>`).join('');
  const phone = startCafe(
    {},
    `<ecommerce indexval="0"><LanguageSettings>${given}</LanguageSettings></ecommerce>`,
  );
  signInToApp();
  openPage(SHOP);
  await boxesShown();
  // No login request goes out, yet the home loads its category.
  expect([sentTo(phone, 'EcommUserLogin'), sentTo(phone, 'listOfCategoryProductXml')]).toEqual([
    [],
    ['catId=21'],
  ]);
  const texts = [
    text.subtotal_mcom,
    text.you_can_order_by_calling_food,
    text.sortby_mcom,
    text.place_order_food,
  ];
  // The subtotal and the calling text take the app's "Own"; the sorting and order texts don't. Of
  // the two names looked up in localStorage, only the settings text is there, and it is also the
  // "Own" in the menu.
  expect(texts.map((now) => now === 'Own')).toEqual([true, true, false, false]);
  expect([localStorage.settings_mcom, localStorage.subtotal_mcom]).toEqual(['Own', undefined]);
  expect(menu().join()).toBe(
    'Home,My Orders,Notifications,Cart,Offers,Featured Product,Wish List,Own,Logout,Terms and conditions,Privacy policy',
  );
});

test("A guest's menu has no offers; an entry leaves the search box hidden, and Home leaves the shop's home in its holder", () => {
  startCafe();
  call('getEcommerceData', 0);
  expect(menu().join()).toBe('Home,Login/Sign Up,Featured Product,Terms and conditions,Privacy policy');
  const afterTap = (selector: string) => {
    call('showEcomMenu');
    shown(selector)[0]?.click();
    return all('.ecom-search')[0]?.hidden;
  };
  // The array is evaluated from left to right: closing the menu shows the search box again, then
  // tapping the last entry hides it.
  expect([afterTap('.close'), afterTap('.ui-menu-entry:last-child')]).toEqual([false, true]);
  call('homeecom');
  expect([all('#contentHolder .mcom-home').length, all('.sub-menu').length]).toEqual([1, 0]);
});

test('The bars of an app without a header bar go on the screens of the shop alone', async () => {
  startCafe({ layout: 'slidemenu', navigationBarType: 'none' });
  // As at the start, and when the phone is turned.
  stopTime();
  // Outside the shop the reset leaves one header bar. Only after the shop has opened and its time
  // has passed are there none.
  call('resetEcomHeader');
  pass(10);
  expect(all('header.bar')).toHaveLength(1);
  call('getEcommerceData', 0);
  pass(200);
  expect(all('header.bar')).toEqual([]);
});

test('Featured products come without the overlay, and can be added when sold out', async () => {
  // A quantity of 0 makes the cup sold out, yet its box is expected to offer "+ Add".
  const product = '<product><productName>Cup</productName><price>5</price><quantity>0</quantity></product>';
  planDocument(startCafe(), 'getFeaturedProductXml', product);
  const loading = call('getFeaturedProducts');
  // Checked before the await, while the request is still open, since an overlay would be gone
  // again afterwards.
  expect(all('.quorvel-loader:not([hidden])')).toEqual([]);
  await loading;
  expect(shown('.product_box').map(partsOf)).toEqual(['Cup|5|+ Add']);
});

test('A product plays its own video in its slide, until the page is left', async () => {
  const video =
    '<option><type>video</type><videoType>custom</videoType><productImage>a.mp4</productImage></option>';
  planDocument(
    startCafe(),
    'productDetailXml',
    `<product><price>0</price><quantity>3</quantity><productImages>${video}</productImages></product>`,
  );
  await call('showEcomProductdetails', '7');
  expect(shown('.quantity-line .ui-label')[0]?.textContent).toBe('Qty:');
  call('addToCartEcom');
  // The stock is 3 but the price is 0, so it is the price that keeps the product out of the cart.
  expect(cartLines(SHOP_CART)).toEqual([]);
  const player = shown('video[controls]')[0] as HTMLVideoElement;
  let isPaused = false;
  // The player's own pause is replaced by a flag, and the play event is sent by hand, so nothing
  // has to be played. Opening the login form then counts as leaving the page.
  player.pause = () => {
    isPaused = true;
  };
  player.dispatchEvent(new Event('play'));
  call('loginEcommerce');
  expect(isPaused).toBe(true);
});

test('What is sold out by its own page, or still needs a choice, is answered by an alert', () => {
  const phone = startCafe();
  // The stored stock of 0 belongs to product 7, the same one that is added next, which leads to
  // the first alert.
  store({ ecomproductId: '7', ecomquantity: '0' });
  call('addTocartEcommorce', '7', 'Cup', '', '5', 'EUR');
  const choices = [{ title: 'Large', amount: 5, label: 'Large,+5' }];
  // This product is in stock, but its required Size has no choice made. That gives the second
  // alert, and neither attempt leaves a cart line.
  productPage('0.00', '1', [{ id: '1', title: 'Size', required: '1', choices }]);
  call('addToCartEcom');
  expect(phone.dialogs()).toEqual([
    expect.stringContaining('Quantity Out of Stock'),
    expect.stringContaining('Please select Size'),
  ]);
  expect(cartLines(SHOP_CART)).toEqual([]);
});

// The columns are the product added, its price and the stocks of the resulting lines. Product 7
// takes the stock 2 of the page looked at; product 8 has none known and gets the text 'null'; a
// price of 0.00 gives no line at all.
test.each([
  ['7', '5', ['2']],
  ['8', '5', ['null']],
  ['7', '0.00', []],
])(
  'After a look at product 7, adding %s at %s from a list gives lines with the stocks %j',
  (id, price, stocks) => {
    startCafe();
    store({ ecomproductId: '7', ecomquantity: '2' });
    call('addTocartEcommorce', id, 'Cup', '', price, 'EUR', '9');
    expect(cartLines(SHOP_CART).map(({ n }) => persistent.get(`ecomAvailquantity${n}`))).toEqual(stocks);
  },
);

test('A large coupon is taken in silence and leaves a total below 0; extra taxes name no rate', async () => {
  const phone = startCafe();
  fillCart(SHOP_CART, { price: '50' });
  // A flat tax of 2 named "Box". The summary is expected to show the name without a rate.
  const taxes = JSON.stringify([{ status: 1, taxType: 'Box', taxAmount: '2', taxRate: 'Flat' }]);
  await call('ecomCart_View');
  const answers = {
    ecommMiscTaxJson: taxes,
    ecommDiscount: 'No Discount',
    ecommTax: 'Tax Free',
    ecommShippingCharge: 'Free Shipping',
  };
  // Shipping is planned twice, and an object can't hold the same key twice, so the second answer
  // is appended as a pair.
  for (const [method, answer] of [
    ...Object.entries(answers),
    ['ecommShippingCharge', 'Free Shipping'] as const,
  ])
    phone.plan({ method, answer });
  type({ couponCode: 'ONTHEHOUSE' });
  await call('applyEcomCoupon');
  await settled();
  // Sub total 50 plus tax 2 less the coupon's 1000 gives -948. The stored total is awaited because
  // the summary is complete only when the charges have been worked out.
  await until('the total', () => stored('ecomnewgtotal')[0] === '-948');
  expect(summary()).toEqual([
    'Sub Total=EUR 50.00',
    'Box=EUR 2.00',
    'Coupon=EUR1000.00',
    'Grand Total=EUR -948.00',
  ]);
  expect(partsOf(shown('.cart-payable')[0])).toBe('Total Payable Amount|EUR -948.00');
  // No dialog appeared, and the key for a zero total was not written.
  expect([phone.dialogs(), stored('Zeronewgtotal')]).toEqual([[], [null]]);
});
