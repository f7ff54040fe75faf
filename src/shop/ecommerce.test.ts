/*
 * Runs the shop and its food ordering counterpart on a simulated phone. A test starts the café
 * app, puts the stores or the cart in a given state, and then opens a page or calls an operation
 * by name. What it checks is the outcome a user or a later screen would meet: visible elements,
 * dialogs, requests and stored values. Screens that load are awaited with `until`, while checks
 * made directly after a call concern what happens before any reply.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { until } from '../../test/phone';
import { shown, startCafe } from '../../test/rooms/catalogue';
import { fillCart, store } from '../../test/rooms/commerce';
import { signInToApp } from '../../test/rooms/customer';
import { text } from '../catalogue/quorvel_language';
import { deleteSlot, FOOD_CART, SHOP_CART } from '../commerce/cart/slots';
import { drawer } from '../platform/drawer';
import { all } from '../platform/elements';
import { html } from '../platform/markup';
import { call } from '../platform/operations';
import { secrets } from '../platform/protectedStore';
import { persistent } from '../platform/stores';
import { openScreen } from '../shell/appendHtml';
import { onBackKeyDown } from '../shell/navigation/backKey';
import { openPage } from '../shell/navigation/openPage';
import { getEcommerceData } from './ecommerce';
import { showShopScreen } from './frame/header';

// Undoes the stubbed `checkEcomlogin` and the faked `navigator.onLine`; a test that follows would
// otherwise still be offline.
afterEach(() => {
  vi.unstubAllGlobals();
  vi.restoreAllMocks();
});

const INES = 'ines@quorvel.example';

test('A shop in the first tab takes the bars, and the back key brings them back without opening it again', async () => {
  startCafe({ layout: 'bottom', pageid: 'ecommerce,textpage,textpage,textpage' });
  openPage(0);
  // Both conditions are needed: the bars go in `enterShop`, and the home must have been drawn as
  // well before the back key is tried.
  await until('the take-over', () => shown('.mcom-home').length && all('.bar').length === 0);
  onBackKeyDown();
  await until('the tab bar', () => all('footer.bar').length);
  expect([all('.mcom-home, .sub-menu'), persistent.get('ecomOpen')]).toEqual([[], 'false']);
});

// The number is the shop's place in `pageid`. In the first row the shop is page 0 itself, and
// leaving it ends with the menu open on the left; in the second a text page holds that place, and
// the menu stays closed.
test.each([
  ['ecommerce,textpage', 0, 'left'],
  ['textpage,ecommerce', 1, 'closed'],
])(
  'The slide menu of %s opens after the shop only if no page follows by itself',
  async (pageid, shop, side) => {
    startCafe({ layout: 'slidemenu', pageid, pageNewid: 'A,B' });
    openPage(shop);
    await until('the shop', () => shown('.mcom-home').length);
    call('homeecom');
    expect(drawer.state()).toBe(side);
  },
);

test('The app keeps its bars while the sign-in is under way, and the home that follows a failure takes them', async () => {
  const phone = startCafe({ layout: 'bottom' });
  signInToApp();
  // The failed request ends in `goOnUnconfirmed`, which enters the shop without a customer.
  phone.plan({ method: 'EcommUserLogin', status: 500 });
  getEcommerceData(0);
  // Checked without waiting, while the sign-in is still unanswered: the bars may go only in
  // `enterShop`.
  expect(all('footer.bar')).toHaveLength(1);
  await until('the take-over', () => shown('.mcom-home').length && all('.bar').length === 0);
});

test('Without a network the shop stays shut and the app keeps its bars', () => {
  const phone = startCafe({ layout: 'bottom' });
  vi.spyOn(navigator, 'onLine', 'get').mockReturnValue(false);
  getEcommerceData(0);
  expect(phone.dialogs()).toHaveLength(1);
  // The index is '0' although the shop stays shut, because `openShopPage` stores it before it
  // looks at the network.
  expect([all('footer.bar').length, all('.mcom-home').length, persistent.get('ecommerceIndex')]).toEqual([
    1,
    0,
    '0',
  ]);
});

test.each(['showOfferProducts', 'getFeaturedProducts'] as const)(
  'Without a network %s says so',
  async (list) => {
    const phone = startCafe();
    vi.spyOn(navigator, 'onLine', 'get').mockReturnValue(false);
    await call(list);
    // One dialog and an empty list of requests: the network is checked before anything is sent.
    expect([phone.dialogs().length, phone.received()]).toEqual([1, []]);
  },
);

// The password counts only if `loginemail` equals the current user, here always INES. The second
// row fails on that comparison, the third on the empty password.
test.each([
  ["the user's own password", INES, 'secret', true],
  ["an earlier user's password", 'tomas@quorvel.example', 'secret', false],
  ['no password', INES, '', false],
])('With %s the shop signs in first, or else draws its home', (_, owner, password, signsIn) => {
  startCafe();
  const signIn = vi.fn();
  // The stub records the call and does nothing more, so when the shop signs in no home follows and
  // the expected count is 0.
  vi.stubGlobal('checkEcomlogin', signIn);
  persistent.set('fooduserid', INES);
  persistent.set('loginemail', owner);
  secrets.set('loginpassword', password);
  getEcommerceData(0);
  expect([signIn.mock.calls, shown('.mcom-home').length]).toEqual(
    signsIn ? [[[INES, password]], 0] : [[], 1],
  );
});

// Food's calling text has to come from the `_ecom` wording, 'Ring', and not from its `_mcom`
// neighbour, 'Call'. Only `instructions_mcom` is also expected in the store, being the one text
// copied by default.
test("A page's wording reaches the menu and food ordering's twins", () => {
  const wording =
    '<home_mcom>Start</home_mcom><instructions_mcom>Notes</instructions_mcom>' +
    '<you_can_order_by_calling_ecom>Ring</you_can_order_by_calling_ecom><you_can_order_by_calling_mcom>Call</you_can_order_by_calling_mcom>' +
    '<confirm_ecom>Agree</confirm_ecom>';
  startCafe({}, `<ecommerce indexval="0"><LanguageSettings>${wording}</LanguageSettings></ecommerce>`);
  getEcommerceData(0);
  shown('.ecomHeader a')[0]?.click();
  // These are a guest's entries. Notifications are part of the menu but hidden, so `shown` leaves
  // them out.
  expect(
    shown('.ui-menu-entry')
      .map((entry) => entry.textContent)
      .join(),
  ).toBe('Start,Login/Sign Up,Offers,Featured Product,Terms and conditions,Privacy policy');
  expect([
    text.you_can_order_by_calling_food,
    text.confirm_food,
    persistent.get('instructions_mcom'),
  ]).toEqual(['Ring', 'Agree', 'Notes']);
  // The search box is away while the menu is open, and `closeSubMenu` has to bring it back.
  expect(shown('.ecom-search')).toEqual([]);
  shown('#left-navs .close')[0]?.click();
  expect([shown('.ecom-search').length, shown('#left-navs').length]).toEqual([1, 0]);
});

test('After a logout without a network the menu offers the sign-in, and names nobody', async () => {
  const phone = startCafe();
  store({ fooduserid: INES, userName: 'Ines' });
  getEcommerceData(0);
  // Looked up anew at each call, since `renewMenus` replaces the element and a kept reference
  // would still show the old menu.
  const menu = () => document.querySelector('#left-navs')?.textContent;
  expect(menu()).toMatch(/Ines.*Logout/s);
  vi.spyOn(navigator, 'onLine', 'get').mockReturnValue(false);
  // Button 2 is the one that confirms the logout; another button would leave the customer's menu
  // as it is.
  call('logoutCallBack', 2);
  expect(phone.dialogs()).toHaveLength(1);
  // The lookahead rejects the name anywhere in the text, and the `s` flag lets the dot cross line
  // breaks.
  expect(menu()).toMatch(/^(?!.*Ines).*Login/s);
});

test.each([
  ['food', '.foodHeader', FOOD_CART, () => call('getFoodorderingData', 0)],
  ['the shop', '.ecomHeader', SHOP_CART, () => getEcommerceData(0)],
] as const)('The badge of %s follows the cart on the screens that stand already', (_, header, cart, open) => {
  startCafe();
  fillCart(cart, {});
  open();
  const badge = () => shown(`${header} .subValue`).map((count) => count.textContent);
  expect(badge()).toEqual(['1']);
  // Clearing has to reach the header that is already drawn: the badge goes from '1' to none, and
  // after two new lines to '2', with no screen opened in between.
  call(cart === FOOD_CART ? 'SetClearDataCartview' : 'removeitem_new');
  expect(badge()).toEqual([]);
  fillCart(cart, {}, {});
  call(cart === FOOD_CART ? 'cartqty' : 'resetEcomHeader');
  expect(badge()).toEqual(['2']);
});

test('An inner screen has the back button, and its badge counts lines', () => {
  startCafe();
  // Two lines are filled and the second is deleted. The one left has quantity 3, yet the badge
  // must read 1. Link id and text are joined below, hence 'localEcomCart1'.
  fillCart(SHOP_CART, { quantity: 3 }, {});
  deleteSlot(SHOP_CART, 2);
  showShopScreen(html`inner`);
  expect(shown('.ecomHeader a').map((link) => link.id + link.textContent)).toEqual([
    'localEcomback',
    'localEcomCart1',
  ]);
});

test.each([
  ['dish', 'openDetailPage', '103', 'SetClearDataCartview', 'productName', 'goBackFromOrderPageFood'],
  ['product', 'openEcomDetailPage', '201', 'removeitem_new', 'ecomproductName', 'goBackFromOrderPageEcom'],
] as const)(
  'A %s that the back arrow brings up after another can be added again',
  async (_, open, id, clear, name, goBack) => {
    startCafe();
    call(open, id);
    await until('the product', () => shown('#productPrice').length);
    // Read before the clearing, which removes this key. Going back must write the same name again,
    // or the product could not be put in the cart from the screen that returns.
    const known = persistent.get(name);
    openScreen(html`Another`);
    call(clear);
    call(goBack);
    await until('its name', () => persistent.get(name));
    expect([persistent.get(name), shown('#addtocartid').length]).toEqual([known, 1]);
  },
);

test.each([
  ['dish', 'openDetailPage', 'foodproductDetailXml', '103', '101', 'productid'],
  ['product', 'openEcomDetailPage', 'productDetailXml', '201', '202', 'EcomProductId'],
] as const)(
  'A %s that was lost, and is tried again after another, goes by its own id',
  async (_, open, method, id, other, key) => {
    const phone = startCafe();
    // The reply names a document that cannot be loaded, so the first attempt ends in the notice
    // with its retry button.
    phone.plan({ method, answer: `http://${persistent.get('reseller')}/generated/lost.xml` });
    call(open, id);
    await until('the notice', () => shown('.no-answer button').length);
    call(open, other);
    await until('the other one', () => shown('#productPrice').length);
    onBackKeyDown();
    await until('the notice again', () => shown('.no-answer button').length);
    shown('.no-answer button')[0]?.click();
    await until('the product', () => shown('#productPrice').length);
    // Opening the other product has overwritten the stored id, for instance 201 with 202. The
    // retry must put 201 back, in the store as well as on the screen.
    expect([persistent.get(key), shown(`.product-detail[data-id="${id}"]`).length]).toEqual([id, 1]);
  },
);
