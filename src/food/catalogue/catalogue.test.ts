/*
 * Drives the food catalogue's screens on a simulated phone: each test starts the café, opens a
 * screen through its operation and compares the text drawn with what is expected. The service's
 * answers are set ahead with `planDocument` and `phone.plan`, and `sentTo` reads back what was
 * asked of it. Screens fill in only after replies arrive, so a test awaits the operation's
 * promise, or polls with `until` where the operation returns nothing to await.
 */
import { expect, test, vi } from 'vitest';
import { until } from '../../../test/phone';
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
import { isBusy } from '../../../test/screens';
import { chosenOptions } from '../../commerce/product/options';
import { all, byId } from '../../platform/elements';
import { persistent } from '../../platform/stores';
import { onBackKeyDown } from '../../shell/navigation/backKey';
import { showFoodProducts } from './categoryList';
import { openDetailPage, showProductdetails } from './detail';
import { categoriesListView } from './home';
import { FeaturedProductsFood, offeredProductsFood } from './selections';
import { opensubcategorylistPage } from './subCategory';

/**
 * `openDetailPage` returns no promise. The price is drawn with the facts of the reply, so its
 * presence tells that the dish has arrived.
 */
const dishShown = () => until('the dish', () => shown('#productPrice').length);

test('The home lists the first category, and another one into its own slide when its tab is tapped', async () => {
  const phone = startCafe();
  categoriesListView();
  expect(await boxesShown()).toContain('20%OFF|Filter of the day|EUR 2.80 EUR 3.50|+Add');
  const [first, , third] = shown('#foodCategories > *');
  // The first category's list is already there, so this tap must not ask for it again: the
  // requests checked at the end hold 11 once.
  first?.click();
  third?.click();
  await until('the bakery', () => shown('[data-id="13"] .product_box').length);
  expect(shown('[data-id="13"] :is(.category-tile, .product_box)').map(partsOf)).toEqual([
    'Whole loaves',
    'Butter croissant|EUR 3.20|+Add',
    '25%OFF|Carrot cake|EUR 3.60 EUR 4.80|+Add',
    'Cinnamon bun|EUR 3.80',
  ]);
  // The second category was skipped and never asked for: a list is loaded when its tab is reached,
  // not with the home.
  expect(sentTo(phone, 'foodSubCategoryProductNewXml')).toEqual(['parentId=11', 'parentId=13']);
});

test('A list in groups has headings and short plain names; a failure leaves it, and an empty one says so', async () => {
  const phone = startCafe();
  categoriesListView();
  await boxesShown();
  // The name has 43 signs once its entities are read: three of an escaped tag and 40 letters. Cut
  // to 30 it keeps the tag, shown as plain text, and 27 letters.
  const group = `<appData><productList><productDetail><productName>&lt;b>${'n'.repeat(40)}</productName></productDetail></productList></appData>`;
  // Two groups in one document: the category's name is expected as a heading before the second one
  // only.
  planDocument(phone, 'foodSubCategoryProductNewXml', group + group);
  await showFoodProducts('11', 'Coffee');
  // The failed load must leave the list of the call before, so the names checked below still come
  // from the two groups.
  phone.plan({ method: 'foodSubCategoryProductNewXml', answer: 'nonsense' });
  await showFoodProducts('11', 'Coffee');
  const name = `<b>${'n'.repeat(27)}`;
  expect(shown(':is(.box-name, .categoriesNameList)').map((part) => part.textContent)).toEqual([
    name,
    'Coffee',
    name,
  ]);
  planDocument(phone, 'foodSubCategoryProductNewXml', '<appData/>');
  await showFoodProducts('11', 'Coffee');
  // The dialogs are checked last, so that the nonsense answer above is covered too: neither it nor
  // the empty list may open one.
  expect([shown('[data-id="11"] .ui-empty').map(partsOf), phone.dialogs()]).toEqual([
    ['There is no product added'],
    [],
  ]);
});

test('A restaurant without categories says so; a service that fails leaves a line in their place', async () => {
  const phone = startCafe();
  const told = vi.spyOn(window, 'alert').mockImplementation(() => {});
  planDocument(phone, 'generateFoodCategoryXml', '');
  categoriesListView();
  await until('the alert', () => told.mock.calls.length);
  expect(told).toHaveBeenCalledWith('Category Not Added yet.');
  phone.plan({ method: 'generateFoodCategoryXml', status: 500 });
  categoriesListView();
  await until('the line', () => shown('.no-answer').length);
  // A request that fails must take the busy sign away as well, or the customer could not reach the
  // button.
  expect(isBusy()).toBe(false);
  // The button asks for the categories once more, and this time the service's usual answer fills
  // the home.
  shown('.no-answer button')[0]?.click();
  expect(await boxesShown()).toContain('Espresso|EUR 2.80|+Add');
});

test('Featured dishes, offers and a sub-category are screens of their own', async () => {
  const phone = startCafe();
  await FeaturedProductsFood();
  expect(await boxesShown()).toContain('Flat white|EUR 4.20|+Add');
  // Here the service replies with a sentence and not with the address of a document, so the screen
  // is drawn empty without loading anything.
  phone.plan({ method: 'offeredProductList', answer: 'no offered products available' });
  await offeredProductsFood();
  expect(shown('.ui-empty').map(partsOf)).toEqual(['Products Empty !|There is no featured products']);
  await opensubcategorylistPage('13');
  // The same bun had no add button on the home. This list marks each dish as orderable, so it gets
  // one here.
  expect(await boxesShown()).toContain('Cinnamon bun|EUR 3.80|+ Add');
  await opensubcategorylistPage('99');
  expect(shown('.ui-empty').map(partsOf)).toEqual(['EMPTY LIST']);
});

test('A search needs a keyword, sends it as typed, and shows only what the last one found', async () => {
  const phone = startCafe();
  categoriesListView();
  search(byId('txtSearch'), '');
  expect(phone.dialogs().join()).toContain('Please enter a keyword to search');
  phone.press('OK');
  search(byId('txtSearch'), ' <tea> ');
  // The second search starts before the first is answered. The boxes must be those of the lemonade
  // alone.
  search(byId('txtSearch'), 'lemonade');
  expect(await boxesShown()).toEqual(['Mint lemonade|EUR 3.60|+ Add']);
  // The boxes may be there before the first search is on record, so both requests are awaited
  // before their contents are checked.
  await until('both', () => sentTo(phone, 'foodSearchXml').length === 2);
  expect(sentTo(phone, 'foodSearchXml')).toContain('search= <tea> ');
  search(byId('txtSearch'), 'pizza');
  await until('no result', () => shown('.ui-empty').length);
  expect(shown('.ui-empty').map(partsOf)).toEqual(['No Products Exists|try another keyword']);
});

test("A dish's page stores it for the cart and prices its options", async () => {
  startCafe();
  openDetailPage('103');
  // Until the reply is there the page has no add button, since the cart would find no price stored
  // for this dish.
  expect(shown('#addtocartid')).toEqual([]);
  await dishShown();
  const stored = (['productid', 'productName', 'price', 'currency', 'quantity', 'productImage'] as const).map(
    (key) => persistent.get(key),
  );
  // The stored price is the reduced 2.80, not the 3.50 it is reduced from.
  expect(stored).toEqual([
    '103',
    'Filter of the day',
    '2.80',
    'EUR',
    '1000000000',
    'images/demo/goods/filter-coffee.png',
  ]);
  // Large, none, then Large again: 2.80 + 1 = 3.80, back to 2.80, and 3.80 once more. A sum that
  // built on the price shown would drift upwards.
  const prices = [2, 0, 2].map((position) => {
    choose(shown('select')[0], position);
    return byId('productPrice')?.textContent;
  });
  expect(prices).toEqual(['3.80', '2.80', '3.80']);
  expect(chosenOptions()).toMatchObject([
    { title: 'Size', required: true, choice: { title: 'Large', amount: 1 } },
  ]);
  expect(shown(':is(#addtocartid, .food-mark.veg)')).toHaveLength(2);
});

test('A dish that is sold out can be seen and enlarged, but not added', async () => {
  startCafe();
  openDetailPage('123');
  await dishShown();
  expect(shown(':is(#addtocartid, #quantity, .not-available)').map((part) => part.textContent)).toEqual([
    'Not available',
  ]);
  shown('[data-image]')[0]?.click();
  expect(all('.pinchZoom')).toHaveLength(1);
  // The first step back closes the enlarged picture only, and the dish's page stays beneath it.
  onBackKeyDown();
  expect([all('.pinchZoom').length, shown('.product-detail').length]).toEqual([0, 1]);
});

test('The late reply for one dish neither fills nor prices the next', async () => {
  const phone = startCafe();
  planDocument(
    phone,
    'foodproductDetailXml',
    '<product><productName>Old</productName><price>1</price></product>',
    300,
  );
  const late = showProductdetails('1');
  // Dish 1 must already be waiting for its document when the next dish opens. Otherwise its reply
  // could be dropped at an earlier step, and the later one would go untested.
  await until('its document', () =>
    phone.received().some(({ method }) => method.startsWith('generated/planned')),
  );
  openDetailPage('102');
  await Promise.all([late, dishShown()]);
  // Both the stored values and the page are compared, since a late reply could spoil either one
  // alone.
  expect([persistent.get('productName'), persistent.get('price'), byId('productPrice')?.textContent]).toEqual(
    ['Espresso', '2.80', '2.80'],
  );
});
