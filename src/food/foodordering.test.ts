/*
 * Runs food ordering inside a simulated app: entry, wording, sign-in, menu, way back and sign-out,
 * then the time zone and the visitor's country. Cases that need the app build it with `startCafe`
 * and enter by `openPage` or `getFoodorderingData`. Much of the work ends in timers or replies, so
 * the tests wait with `until` or `boxesShown` before they compare. What they compare is the page's
 * elements, the stored keys and the calls or requests that went out.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { demoUser } from '../../preview/rooms/accounts/users';
import { repliesIn } from '../../test/leftovers';
import { until } from '../../test/phone';
import { boxesShown, partsOf, shown, startCafe } from '../../test/rooms/catalogue';
import { sent } from '../../test/screens';
import { text } from '../catalogue/quorvel_language';
import { getcurrentcountry } from '../commerce/frame/visitorCountry';
import { commerce } from '../commerce/state';
import { all } from '../platform/elements';
import { secrets } from '../platform/protectedStore';
import { persistent, session } from '../platform/stores';
import { onBackKeyDown } from '../shell/navigation/backKey';
import { openPage } from '../shell/navigation/openPage';
import { openDetailPage } from './catalogue/detail';
import { offeredProductsFood } from './catalogue/selections';
import { getFoodorderingData, getTimeZone } from './foodordering';
import { goBackFromOrderPageFood } from './frame/header';
import { home } from './frame/leaving';
import { showFoodMenu } from './frame/menu';

// Stubbed globals and spies are undone separately. Left in place, the false `getTimezoneOffset` or
// a stubbed `openPage` would reach the next case.
afterEach(() => {
  vi.unstubAllGlobals();
  vi.restoreAllMocks();
});

/**
 * `openFoodPage` adds this class in the callback that it hands to `takeBars`, so the class shows
 * that the callback has run.
 */
const takenOver = () => until('the take-over', () => document.body.classList.contains('food'));

test.each(['bottom', 'slidemenu', 'matrix', 'list'])(
  "The %s layout's bars go with the entry and return with the back key",
  async (layout) => {
    const phone = startCafe({ layout });
    // Sorted, because the bars that come back are compared by kind and number, not by their order
    // in the page.
    const bars = () =>
      all('.bar')
        .map((bar) => bar.tagName)
        .sort();
    const before = bars();
    openPage(1);
    await takenOver();
    expect([bars(), persistent.get('payTypeFoodOrEcom')]).toEqual([[], 'food']);
    expect(phone.requests()).toContain('iad:hide');
    expect(shown('.foodHeader a').map((link) => link.ariaLabel)).toEqual(['Menu', 'Cart']);
    onBackKeyDown();
    // The way back may go on after `onBackKeyDown` returns, so the stored flag is awaited before
    // the bars are compared.
    await until('the home', () => persistent.get('hidebootomforce') === 'false');
    expect([bars(), document.body.classList.contains('food'), shown('.foodHome')]).toEqual([
      before,
      false,
      [],
    ]);
  },
);

test('A page rewords the texts that food ordering accepts, also in Arabic, and the next page keeps them', () => {
  // One text of each sort: `cart_food` is replaced, the empty `home_food` leaves the Arabic text
  // alone, and `cood_food` is not among the accepted texts.
  const wording = '<cart_food>Basket</cart_food><home_food/><cood_food>No</cood_food>';
  startCafe(
    { lang: 'sa' },
    `<foodordering indexval="1"><autoLogin>YES</autoLogin><LanguageSettings>${wording}</LanguageSettings></foodordering>`,
  );
  getFoodorderingData('1');
  expect([text.cart_food, text.home_food]).toEqual(['Basket', 'الصفحة الرئيسية']);
  expect(text.cood_food).not.toBe('No');
  // An entry without an `autoLogin` text keeps the value already held, so the "YES" of page 1
  // outlasts this one while the stored index moves to 0.
  getFoodorderingData(0);
  expect([commerce.foodautologin, persistent.get('foodorderingIndex')]).toEqual(['YES', '0']);
});

// An empty password makes the sign-in not due, so the expected list of calls is empty.
test.each([
  ['secret', [['ines@quorvel.example', 'secret']]],
  ['', []],
])('With the password "%s" two entries sign in %j', async (password, expected) => {
  startCafe();
  const checklogin = vi.fn();
  vi.stubGlobal('checklogin', checklogin);
  persistent.set('fooduserid', 'ines@quorvel.example');
  secrets.set('loginpassword', password);
  getFoodorderingData(0);
  // Both entries set their 100 ms timer before either has fired. The first timer sets
  // `loginstatusfood` to "1", and the second then finds nothing due.
  getFoodorderingData(0);
  await boxesShown();
  expect(checklogin.mock.calls).toEqual(expected);
});

test('A customer who is confirmed late stays at the dish that he has opened', async () => {
  const phone = startCafe();
  // The sign-in's reply is held back until `release`, which leaves time to open a dish first.
  phone.plan({ method: 'EcommUserLogin', held: true });
  persistent.set('fooduserid', demoUser.email);
  secrets.set('loginpassword', demoUser.password);
  getFoodorderingData(0);
  await boxesShown();
  await until('the request', () => sent(phone, 'EcommUserLogin').length);
  openDetailPage('101');
  // Read after the dish has opened, so that a jump back to the categories would show as another
  // level.
  const level = session.get('pageLevel');
  phone.release();
  await until('the customer', () => persistent.get('isLogin') === demoUser.email);
  // Counting requests after the replies are in gives a second drawing of the categories the chance
  // to show up. The one request expected is that of the entry.
  await repliesIn();
  expect([session.get('pageLevel'), sent(phone, 'generateFoodCategoryXml').length]).toEqual([level, 1]);
});

test("The menu's entries follow the sign-in, and there is one menu at most", () => {
  startCafe();
  // Enters again before reading, so that the menu is built from the present sign-in. It is opened
  // twice on purpose: a second menu would add an element to the result.
  const entries = () => {
    getFoodorderingData(0);
    showFoodMenu();
    showFoodMenu();
    return all('#left-navs.foods-navs .ui-menu-list').map(partsOf);
  };
  const [start, end] = [
    'Home|My Shop Food|featured product|Offer product',
    'Terms and Conditions|Privacy Policy',
  ];
  expect(entries()).toEqual([`${start}|Sign In / Sign Up Now|Cart|${end}`]);
  persistent.set('fooduserid', 'ines@quorvel.example');
  expect(entries()).toEqual([`${start}|My Account|Change Password|My Orders|Cart|Logout|${end}`]);
  all('#left-navs .close')[0]?.click();
  expect(all('#left-navs')).toEqual([]);
});

// Two ways back are walked: dish 103 to the offers and on to the home, then dish 101 straight to
// the home. Both must end at level "1".
test("The back key and the header's back button go the same way", async () => {
  startCafe();
  getFoodorderingData(0);
  await takenOver();
  await offeredProductsFood();
  openDetailPage('103');
  onBackKeyDown();
  await until('the offers', () => shown('.product_box').length);
  goBackFromOrderPageFood();
  await until('the home', () => shown('.foodHome').length);
  openDetailPage('101');
  onBackKeyDown();
  await until('the home', () => shown('.foodHome').length);
  expect(session.get('pageLevel')).toBe('1');
});

// The app's setting is asked first, so "True" leads to `logoutFromApp` whatever the page says.
// With "false" the page's "YES" decides, and the page with index 1 is reopened as place "2".
test.each([
  ['True', '', 'logoutFromApp', []],
  ['false', 'YES', 'openPage', ['2']],
] as const)(
  'After a sign-out, with the app on "%s" and the page on "%s", %s follows',
  async (app, page, next, args) => {
    startCafe();
    getFoodorderingData(1);
    // Set after the entry, because `getFoodorderingData` writes both values itself.
    Object.assign(commerce, { mainautologin: app, foodautologin: page });
    const operation = vi.fn();
    vi.stubGlobal(next, operation);
    home('1');
    // `home` works in a 50 ms timer, and leaving the app adds another 200 ms.
    await until(next, () => operation.mock.calls.length);
    expect(operation.mock.calls).toEqual([args]);
  },
);

// `getTimezoneOffset` counts the minutes behind UTC, so places east of it are negative: -330 is 5
// hours 30 ahead. Zero is not below zero and takes the minus sign.
test.each([
  [-330, '+0530'],
  [240, '-0400'],
  [0, '-0000'],
])('%i minutes behind UTC is %s', (minutes, expected) => {
  vi.spyOn(Date.prototype, 'getTimezoneOffset').mockReturnValue(minutes);
  expect(getTimeZone()).toBe(expected);
});

// A reply without a country and a failed request both store an empty text.
test.each([
  [{ body: '{"countryCode":"NZ"}' }, 'NZ'],
  [{ body: '{}' }, ''],
  [{ status: 500 }, ''],
])("The visitor's country after %j is '%s'", async (reply, expected) => {
  startCafe().plan({ method: 'country/json', ...reply, keep: true });
  await getcurrentcountry();
  expect(session.get('getcurrentcountry')).toBe(expected);
});
