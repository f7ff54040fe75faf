/*
 * Follows launches from outside, by push notification or beacon, to the page that opens. Page
 * operations are replaced by stubs that write their name and argument to `opened`, so "getnews 2"
 * stands for the news page with index 2. Time is simulated: a push launch needs about 3.5 seconds
 * of timers, and the tests step just short of that or just past it. `start` has to run first in
 * each test, because it fills the state in which the launches look up pages.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { startPhone } from '../../../test/phone';
import { isBusy } from '../../../test/screens';
import { loadStartPage } from '../../platform/startPages';
import { persistent, session } from '../../platform/stores';
import { openInvisiblePage } from '../navigation/invisiblePages';
import { openPage } from '../navigation/openPage';
import { changeStartPage, markStarted, renewSession } from '../start/afterStart';
import { openFirstPage } from '../start/firstPage';
import { state } from '../state';
import { beconNotification, openBeaconPage } from './beacons';
import { openpagefromnotification } from './pushLaunch';

// The real functions still run but can be replaced, which the test of a changing start page needs.
vi.mock('../../platform/startPages', { spy: true });

const home = `<home><pageIdentifierBecon>about_1_1,news_1_1</pageIdentifierBecon>
<invisiblePageIdentifierBecon>newsstand_2_1,news_1_3</invisiblePageIdentifierBecon></home>
<coupon indexval="0"/><coupon indexval="1"/><coupon indexval="2"/><map indexval="0"/>`;

/** What opened, in order: the operation and its argument. */
let opened: string[];

beforeEach(() => {
  // Only these two are simulated; promises still settle by themselves, hence the async advances.
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
  opened = [];
  for (const name of ['getAboutUs', 'getnews', 'getcoupon', 'getmap', 'newsstandPage', 'loginInnerPages']) {
    vi.stubGlobal(name, (...args: unknown[]) => opened.push([name, ...args].join(' ')));
  }
});

afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

/**
 * The lists keep the order of the identifiers in `home`: "news_1_1" is second there, so position 1
 * leads to `PageID[1]`, "news", with index 0.
 */
function start(definition = '') {
  const phone = startPhone({ definition: home + definition });
  state.PageID = ['about', 'news'];
  state.PageIndex = [0, 0];
  state.PageInvisibleID = ['newsstand', 'news'];
  state.appbeaconidentifierarray = ['about_1_1', 'news_1_1'];
  return phone;
}

// The prefix decides which list is searched. "invisible_news_1_3" is found among the invisible
// pages and opens index 2, while plain "news_1_3" is not among the visible ones, so nothing opens
// and the overlay goes.
test.each([
  ['news_1_1', ['getnews 0'], '1'],
  ['invisible_news_1_3', ['getnews 2'], 'news_1_3'],
  ['news_1_3', [], null],
])('A push notification for %s', async (identifier, pages, place) => {
  start();
  openpagefromnotification(identifier);
  expect(isBusy()).toBe(true);
  // The waits add up to 10 + 2500 + 1000 = 3510 ms, so nothing may have opened yet.
  await vi.advanceTimersByTimeAsync(3500);
  expect(opened).toEqual([]);
  await vi.advanceTimersByTimeAsync(30);
  // `indexCount` is already 1, so this second notification is dropped.
  openpagefromnotification('about_1_1');
  await vi.advanceTimersByTimeAsync(9000);
  expect([opened, isBusy(), session.get('pageIndex')]).toEqual([pages, false, place]);
});

test('A push notification waits for an app that is still starting, however slow the network', async () => {
  start();
  const { masterData, PageID } = state;
  // Without a definition the first wait is 5000 ms instead of 10. It comes back after 4000 ms, but
  // the launch must go on waiting while `PageID` is empty.
  state.masterData = undefined;
  state.PageID = [];
  openpagefromnotification('news_1_1');
  await vi.advanceTimersByTimeAsync(4000);
  state.masterData = masterData;
  await vi.advanceTimersByTimeAsync(6000);
  expect(opened).toEqual([]);
  state.PageID = PageID;
  // The launch has to notice the start by itself, then takes its usual 3500 ms; the other 550 ms
  // leave room for that.
  await vi.advanceTimersByTimeAsync(4050);
  expect(opened).toEqual(['getnews 0']);
});

test.each([
  ['push notification', openpagefromnotification, 'news_1_1', 'getnews 0'],
  ['beacon', openBeaconPage, 'coupon_1_1', 'getcoupon 0'],
])(
  'The page of a %s leaves the terms free to be accepted, and opens after them',
  async (_, launch, identifier, page) => {
    start();
    // An element with this id stands for the terms on screen; removing it later stands for
    // accepting them.
    const terms = Object.assign(document.createElement('div'), { id: 'contentHolderTNC' });
    document.getElementById('contentHolder1')?.append(terms);
    launch(identifier);
    await vi.advanceTimersByTimeAsync(20_000);
    expect([opened, isBusy()]).toEqual([[], false]);
    terms.remove();
    await vi.advanceTimersByTimeAsync(4050);
    expect(opened).toEqual([page]);
  },
);

test('A start page that loads before a notification has opened its page opens it, and no later one does', async () => {
  // Nothing really loads, so the test plays the change of page itself.
  vi.mocked(loadStartPage).mockImplementation(() => {});
  start();
  openpagefromnotification('news_1_1');
  await vi.advanceTimersByTimeAsync(2000);
  changeStartPage('index2');
  // A page that unloads loses its timers. After 2000 ms the launch was still short of opening, so
  // only what the session holds can bring it back.
  vi.clearAllTimers();
  renewSession();

  const stored = { ...sessionStorage };
  start();
  // The session outlives the load, whereas `indexCount` starts again at 0; otherwise the repeated
  // launch would be dropped.
  Object.assign(sessionStorage, stored);
  state.indexCount = 0;
  markStarted();
  await vi.advanceTimersByTimeAsync(3530);
  // The launch was marked done just before its page opened, so this further start page must find
  // nothing to repeat.
  changeStartPage('index2');
  markStarted();
  state.indexCount = 0;
  markStarted();
  await vi.advanceTimersByTimeAsync(4000);
  expect(opened).toEqual(['getnews 0']);
});

test('A launch over the sign-in screen of the whole app asks for a sign-in, which returns to its page', async () => {
  const phone = start();
  // The password has changed: the host and the store still hold the user, whom the start didn't confirm.
  phone.kept.loginStatus = 'true';
  persistent.set('fooduserid', 'a@b.co');
  state.loginText = 'true';
  openBeaconPage('coupon_1_2');
  openpagefromnotification('invisible_news_1_3');
  // The beacon asks for the sign-in at once; the notification does so only after its waits, and
  // then replaces the place to return to with its own, without the prefix.
  expect(session.get('pageIndex')).toBe('coupon_1_2');
  await vi.advanceTimersByTimeAsync(4000);
  expect([opened, session.get('pageIndex')]).toEqual([['loginInnerPages', 'loginInnerPages'], 'news_1_3']);
});

test('After a visit to the shop the first invisible page stays closed', async () => {
  start();
  // With this mark set, position 0 is refused while position 1 opens as usual.
  persistent.set('hidebootomforce', 'true');
  openInvisiblePage(0);
  openInvisiblePage(1);
  await vi.advanceTimersByTimeAsync(20);
  expect(opened).toEqual(['getnews 2']);
});

// One row for each way through `openBeaconPage`. The definition has a coupon with index 2, so
// "coupon_1_3" opens. News is a type that no beacon opens, "about_1_9" has no section, and the map
// needs location to be enabled. The last page asks for a login first, yet its identifier is
// already stored as the place, because that happens before the gate.
test.each([
  ['coupon_1_3', {}, ['getcoupon 2']],
  ['news_1_1', {}, []],
  ['about_1_9', {}, []],
  ['map_1_1', { isLocationEnabled: () => false }, []],
  ['about_1_1', {}, ['loginInnerPages']],
])('The host opens the beacon page %s', async (identifier, methods, pages) => {
  const phone = start('<aboutUs indexval="0"><autoLogin>YES</autoLogin></aboutUs>');
  Object.assign(phone.methods, methods);
  openBeaconPage(identifier);
  await vi.advanceTimersByTimeAsync(0);
  expect([opened, phone.requests()]).toEqual([pages, []]);
  expect(session.get('pageIndex')).toBe(pages.length > 0 ? identifier : null);
});

const beacon = (status: string, coupon: string, page: string) =>
  `<quorbeacon><couponBeacon><uuid>AB-1</uuid><major>5</major><minor>9</minor><status>${status}</status>
<message>Cake for two</message><couponIndex>${coupon}</couponIndex><selectedPage>${page}</selectedPage></couponBeacon></quorbeacon>`;

test.each([
  ['its coupon', 'ab-1@@9@@5', beacon('1', '12', 'news_1_1'), ['getcoupon 0'], 'null'],
  ['its page', 'ab-1@@9@@5', beacon('1', '1', 'news_1_1'), ['getnews 0'], 'null'],
  ['its message', 'ab-1@@9@@5', beacon('0', '12', 'news_1_1'), ['getAboutUs 0'], 'ab-1@@9@@5'],
  ['nothing', 'ab-1@@5@@9', beacon('1', '12', 'news_1_1'), ['getAboutUs 0'], 'ab-1@@5@@9'],
])('A start from a beacon on the slide menu opens %s', async (what, launch, definition, pages, left) => {
  const phone = start(definition);
  persistent.set('layout', 'slidemenu');
  persistent.set('fromNotification', launch);
  session.set('autoLoadFirstPage', pages[0] === 'getAboutUs 0' ? 'YES' : 'NO');
  // The first page is due in 1000 ms, so a beacon's coupon or page has to cancel it before then.
  openFirstPage(1000);
  beconNotification();
  await vi.advanceTimersByTimeAsync(2000);
  expect([opened, persistent.get('fromNotification')]).toEqual([pages, left]);
  expect(phone.dialogs().join()).toContain(what === 'its message' ? 'Cake for two' : '');
  // A tab tapped afterwards must still open: the beacon cancels the automatic first page, not
  // later ones.
  openPage(1);
  await vi.advanceTimersByTimeAsync(20);
  expect(opened.at(-1)).toBe('getnews 0');
});
