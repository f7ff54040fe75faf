/*
 * Drives openPage, and the login gate it leads through, on a simulated phone. Some tests load a
 * whole app definition and wait for its real screens; the others fill the page list, layout or
 * sign-in data by hand and put stubs in place of the global entry functions, so the recorded calls
 * show where a tap ended up. The phone has to be started before anything opens, because the
 * definition, the host's answers and the service's replies come from it. Where time is stopped, a
 * test must advance it itself, or the delayed entry functions are not called.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { repliesIn } from '../../../test/leftovers';
import { stopTime } from '../../../test/ownTime';
import { startPhone, until } from '../../../test/phone';
import { settings } from '../../platform/settings';
import { persistent, session } from '../../platform/stores';
import { leaveScreen } from '../../platform/visits';
import { loginGate } from './loginGate';
import '../../start/main';
import { loadData } from '../code';
import { state } from '../state';
import { openPage } from './openPage';

const appData = (layout: string) =>
  `<appData><servernamequor>x</servernamequor><reseller>y</reseller><appId>7</appId><appName>Shop</appName>
<version>1</version><lang>en</lang><layout>${layout}</layout></appData>`;
/**
 * The settings land inside the home entry itself, not in the section of the page that it opens.
 */
const home = (settings = '') =>
  `<home><pageid>deeplink</pageid><pageNewid>Apps</pageNewid><iconName>icon-a</iconName><iconPath>p/</iconPath>${settings}</home>`;
const link = (name: string) =>
  `<deeplinkFieldrow><deeplinkDeviceType>Android</deeplinkDeviceType><deeplinkAppName>${name}</deeplinkAppName></deeplinkFieldrow>`;
const links = `<deeplink indexval="0">${link('Maps')}${link('Mail')}</deeplink>`;

// A stub left on the global object would also answer for the real operation in later tests that
// load the whole app.
afterEach(() => vi.unstubAllGlobals());

/** Takes the place of an operation that the dispatcher calls by name. */
function operation(name: string) {
  const called = vi.fn();
  // The name must be the one that the page type gives as its entry; under another name the real
  // operation would run and the stub would record nothing.
  vi.stubGlobal(name, called);
  return called;
}

test('A tap on a home entry opens its page, and the back key returns to the home', async () => {
  const phone = startPhone({ definition: appData('list') + home() + links });
  loadData();
  await until('the home entry', () => document.querySelector('#page1 .fixedList'));
  document.querySelector<HTMLElement>('#page1 .fixedList')?.click();
  await until('the page', () => document.querySelector('#page2.shown'));
  expect(document.getElementById('contentHolder')?.innerText).toContain('Maps');
  // A deep link page is no website, so the dispatcher closes the host's website view first. This
  // is checked before the back key, whose step back sends a request of its own.
  expect(phone.requests()).toEqual(['removeWebSite:']);
  document.getElementById('mainback')?.click();
  await until('the home screen', () => document.querySelector('#page1.shown'));
});

/**
 * The gate compares with "YES" in the section of a page.
 */
const asks = '<autoLogin>YES</autoLogin>';

// The columns are the types on the home, the position asked for, the operation watched, the
// arguments of its calls and the requests to the host. "coupon_1_3" has no home position, so its
// last number less one gives getcoupon(2). An unknown type returns before the website is closed,
// while a map is stopped only after that.
test.each<[string, string[], number | string, string, unknown[][], string[]]>([
  ['the second of its type, by text', ['news', 'about', 'news'], '2', 'getnews', [[1]], ['removeWebSite:']],
  ['a website', ['website'], 0, 'getwebsite', [[0]], []],
  // The sign-in page would lie out of sight below the last website.
  ['a website for users', ['website', 'website'], 1, 'loginInnerPages', [[]], ['removeWebSite:']],
  ['a type without pages', ['reminder'], 0, 'getreminder', [], []],
  ['a map without a position', ['map'], 0, 'getmap', [], ['removeWebSite:']],
  ['a page without a position', [], 'coupon_1_3', 'getcoupon', [[2]], ['removeWebSite:']],
])('Opens %s', async (_, types, position, entry, calls, requests) => {
  // Only the second website asks for a sign-in, so position 0 opens freely and position 1 ends at
  // the sign-in page.
  const phone = startPhone({ definition: `<website indexval="1">${asks}</website>` });
  phone.methods.isLocationEnabled = () => false;
  state.PageID = types;
  // The first page of a type gets 0 and a later one 1: news, about, news becomes 0, 0, 1, and
  // position "2" calls getnews(1).
  state.PageIndex = types.map((type, i) => (types.indexOf(type) === i ? 0 : 1));
  const opened = operation(entry);
  stopTime();
  openPage(position);
  // The dispatcher calls the entry function 10 ms after the gate has let the page through.
  await vi.advanceTimersByTimeAsync(30);
  expect([opened.mock.calls, phone.requests()]).toEqual([calls, requests]);
  const settings = phone.calls.filter((call) => call.name === 'openLocationSetting');
  expect(settings).toHaveLength(types[0] === 'map' ? 1 : 0);
});

// Status is the host's word on the sign-in and user is the stored one; isSignedIn needs both. A
// section that asks makes the page wait for the service, so a blocked user never sees it. Without
// that, the page opens and the sign-out follows.
test.each<
  [string, { section?: string; wholeApp?: true; status?: string; user?: string; answer?: string }, string]
>([
  ['nobody is signed in', {}, 'page'],
  ['the page asks for a sign-in', { section: asks }, 'sign-in'],
  ['only the host says so', { section: asks, status: 'true' }, 'sign-in'],
  ['only the store says so', { section: asks, user: 'a@b.co' }, 'sign-in'],
  ['the user is signed in', { section: asks, status: 'true', user: 'a@b.co' }, 'page'],
  ['the whole app asks for a sign-in', { wholeApp: true }, 'sign-in'],
  [
    'the page asks for a sign-in, and the user is blocked',
    { section: asks, status: 'true', user: 'a@b.co', answer: 'Not Exists' },
    'signed out, sign-in',
  ],
  [
    'a guest may see the page, and the user is blocked',
    { status: 'true', user: 'a@b.co', answer: 'false' },
    'page, signed out, sign-in',
  ],
  ['the service answers nonsense', { user: 'a@b.co', answer: '' }, 'page'],
])('The login gate while %s', async (_, { section = '', wholeApp, status = '', user, answer }, outcome) => {
  const phone = startPhone({ definition: `<ecomm indexval="0">${section}</ecomm>` });
  phone.kept.loginStatus = status;
  if (user) persistent.set('fooduserid', user);
  // An empty answer stands for a reply that can't be understood, which the gate takes as leave to
  // go on; without any answer no reply is planned.
  if (answer !== undefined)
    phone.plan({ method: 'userActiveDeactive', ...(answer ? { answer } : { body: 'Oops' }) });
  state.loginText = wholeApp ? 'true' : '';
  // With this the app doesn't count as locked, even where the whole app asks for a sign-in.
  state.resrictLogin = 'false';
  state.PageID = ['eecommerce'];
  const steps: string[] = [];
  operation('getEcommerceMultipleData').mockImplementation(() => steps.push('page'));
  operation('loginInnerPages').mockImplementation(() => steps.push('sign-in'));
  operation('logoutFromApp').mockImplementation(() => steps.push('signed out'));
  openPage(0);
  // A refusal can overtake the page that doesn't wait for it.
  await until(outcome, () => [...steps].sort().join() === outcome.split(', ').sort().join());
  // The gate holds the loader while it waits and has to let go on each outcome, also when the
  // request fails.
  expect(document.querySelector<HTMLElement>('.quorvel-loader')?.hidden).toBe(true);
  // The sign-out operation is a stub here, so it is the gate itself that must remove the user.
  if (outcome.includes('signed out')) expect(persistent.get('fooduserid')).toBeNull();
});

// The reply is held back until the page has opened and another user is stored. The gate compares
// the user of the question with the one of the answer, and signs out only if they are the same.
test('A page that is open to guests doesn’t wait for the service, which is asked about the user all the same', async () => {
  const phone = startPhone({ definition: '' });
  persistent.set('fooduserid', 'a@b.co');
  phone.plan({ method: 'userActiveDeactive', answer: 'false', held: true });
  state.PageID = ['about', 'textpage'];
  const [opened, signedOut] = [operation('getAboutUs'), operation('logoutFromApp')];
  operation('loginInnerPages');
  openPage(0);
  await until('the page', () => opened.mock.calls.length > 0);
  await until('the request', () => phone.received().length > 0);
  // Somebody else has signed in since.
  persistent.set('fooduserid', 'c@d.co');
  phone.release();
  // Without this wait the missing sign-out would prove nothing, as the reply might not have been
  // handled yet.
  await repliesIn();
  expect([signedOut.mock.calls, persistent.get('fooduserid')]).toEqual([[], 'c@d.co']);
});

// The gate uses up the confirmation of the start at the first page, so the count stays at one
// there and rises to two with the tap.
test('The page that opens by itself takes the answer of the start, and a tap asks anew', async () => {
  const definition = appData('bottom') + home('<autoLogin>true</autoLogin>') + links;
  const phone = startPhone({ definition });
  Object.assign(phone.kept, { loginStatus: 'true', userStatus: 'true' });
  persistent.set('fooduserid', 'a@b.co');
  persistent.set('loginemail', 'a@b.co');
  phone.plan({ method: 'checkUserActiveStatus', answer: 'a@b.co' });
  const asked = () => phone.received().filter(({ service }) => service === 'app-user-soap').length;
  loadData();
  await until('the page', () => document.querySelector('#page2.shown'));
  expect(asked()).toBe(1);
  openPage(0);
  await until('the next question', () => asked() === 2);
});

test('A page whose user check is still out doesn’t open once the user has gone on', async () => {
  const phone = startPhone({ definition: '' });
  phone.plan({ method: 'userActiveDeactive', answer: 'true', keep: true });
  phone.kept.loginStatus = 'true';
  state.loginText = 'true';
  persistent.set('fooduserid', 'a@b.co');
  const open = vi.fn();
  // Not awaited yet: the gate runs as far as its question to the service and has noted the visit
  // by then, which the next step ends.
  const gate = loginGate(null, open);
  leaveScreen();
  await gate;
  expect(open).not.toHaveBeenCalled();
  // The same call without leaving opens the page, so it was the end of the visit that kept the
  // first one shut.
  await loginGate(null, open);
  expect(open).toHaveBeenCalledOnce();
});

test('A service that stays silent holds up one tap, not every one', async () => {
  const phone = startPhone({ definition: '' });
  stopTime();
  persistent.set('fooduserid', 'a@b.co');
  phone.plan({ method: 'userActiveDeactive', held: true, keep: true });
  state.PageID = ['about'];
  state.loginText = 'true';
  state.resrictLogin = 'false';
  phone.kept.loginStatus = 'true';
  const opened = operation('getAboutUs');
  openPage(0);
  await vi.advanceTimersByTimeAsync(1300);
  expect(opened).not.toHaveBeenCalled();
  // Once the wait for the service is over, the gate treats the silence as an active user.
  await vi.advanceTimersByTimeAsync(settings.serviceWait);
  expect(opened).toHaveBeenCalledOnce();
  openPage(0);
  // The service is still silent, yet the second tap needs no more than the time that was too short
  // for the first.
  await vi.advanceTimersByTimeAsync(1300);
  expect(opened).toHaveBeenCalledTimes(2);
});

test('A page that asked for a sign-in opens over a home screen that the sign-in screen had kept away', async () => {
  const phone = startPhone({ definition: appData('list') + home('<autoLogin>true</autoLogin>') + links });
  loadData();
  await until('the app asks for a sign-in', () => state.loginText === 'true');
  // Both halves of a sign-in are set by hand, in place of the sign-in page, which would then
  // return through openPage.
  phone.kept.loginStatus = 'true';
  persistent.set('fooduserid', 'a@b.co');
  openPage(0);
  await until('the page', () => document.querySelector('#page2.shown'));
  // Exactly one list: the home has to be built, but not twice.
  expect(document.querySelectorAll('#page1 .fixedList')).toHaveLength(1);
  expect(state.resrictLogin).toBe('false');
});

test('The slide menu passes over its own first request in an app that opens no page by itself', async () => {
  startPhone({ page: 'index2', definition: '' });
  persistent.set('layout', 'slidemenu');
  session.set('autoLoadFirstPage', 'NO');
  state.PageID = ['about'];
  const opened = operation('getAboutUs');
  stopTime();
  // This first call is swallowed without opening anything; the same call below goes through.
  openPage(0);
  await vi.advanceTimersByTimeAsync(30);
  expect(opened).not.toHaveBeenCalled();
  openPage(0);
  await vi.advanceTimersByTimeAsync(30);
  expect(opened).toHaveBeenCalledOnce();
});

test('The mark moves to the tab of the open page, and stays for pages of the More list', () => {
  startPhone({ definition: '' });
  persistent.set('layout', 'bottom');
  document.body.insertAdjacentHTML(
    'beforeend',
    '<a class="bottomClass" id="classActive0"></a><a class="bottomClass" id="classActive4"></a>',
  );
  const marked = () => document.querySelector('.ui-btn-active')?.id;
  // Positions 0 and 4 have a tab here. Position 5 and the identifier have none, so the mark must
  // stay where it was instead of vanishing. It is read as soon as openPage returns, so it has to
  // move without a delay.
  const marks = ['0', 4, 5, 'news_1_1'].map((position) => {
    openPage(position);
    return marked();
  });
  expect(marks).toEqual(['classActive0', 'classActive4', 'classActive4', 'classActive4']);
});
