/*
 * Runs `loadData` on a simulated phone, from the choice of a definition to the hand-over to the
 * home screen or to another start page. `home` waits for the hand-over and returns the first
 * entry's title, which tells which definition was used. `usedPhone` prepares the stores of a later
 * launch; what a test adds to them has to be there before `home` is called. The stores, `state`
 * and the calls to the service are checked afterwards.
 */
import { expect, onTestFinished, test, vi } from 'vitest';
import { smallDefinition, smallDocument } from '../../test/definition';
import { type Phone, startPhone, until } from '../../test/phone';
import { secrets } from '../platform/protectedStore';
import { settings } from '../platform/settings';
import { loadStartPage } from '../platform/startPages';
import { persistent, session } from '../platform/stores';
import { loadData } from './code';
import { isSignedIn } from './navigation/loginGate';
import { afterStart } from './start/afterStart';
import { currentUser } from './start/userCheck';
import { state } from './state';
import '../accounts/logout';

// The spy keeps the module's real functions; only `loadStartPage` is then emptied, so that a
// change of start page is recorded and the test's own page stays loaded.
vi.mock('../platform/startPages', { spy: true });
const restart = vi.mocked(loadStartPage).mockImplementation(() => {});

/** Starts the runtime and waits until it hands over to the home screen; the title of the first entry there. */
async function home(): Promise<string | undefined> {
  // A new mock for each call makes a second `home` in the same test wait for its own hand-over.
  const getIndexData = vi.fn();
  Object.assign(window, { getIndexData });
  loadData();
  await until('the home screen', () => getIndexData.mock.calls.length > 0);
  expect(document.querySelector('.quorvel-loader:not([hidden])')).toBeNull();
  return state.PageName[0];
}

/** A phone on which the app has run before. */
function usedPhone(definition = smallDefinition()): Phone {
  const phone = startPhone({ definition });
  // A new run begins with an empty session while the persistent store remains. A test that wants
  // something in the session has to set it after this call.
  sessionStorage.clear();
  persistent.set('applicationID', '7');
  persistent.set('appVersion', '1');
  return phone;
}

// Blank settings count as missing: the title falls back to the app's name, `resellerId` becomes
// "0" and `navigationSlider` isn't stored.
test('The first launch copies the settings of the shipped definition', async () => {
  startPhone({
    definition: smallDefinition({
      headerBarTitle: ' ',
      navigationSlider: ' ',
      resellerId: ' ',
      owneremail: 'a@b.example',
      addvanceLogin: '1',
    }),
  });
  await home();
  const stored = { ...localStorage };
  expect(stored).toMatchObject({
    appLanguageCheck: 'en',
    layout: 'list',
    appVersion: '1',
    applicationID: '7',
    applicationPackage: 'com.apps.quorvel7',
    reseller: settings.developmentServiceHost,
    AppName: 'Corner Shop',
    ApplicationName: 'Corner Shop',
    resellerId: '0',
    owneremail: 'a@b.example',
    isSecureAuthenticationActive: '1',
    fromfacebookloginstatus: 'false',
  });
  expect(stored).not.toHaveProperty('navigationSlider');
});

// The first text isn't well-formed XML; the second can be parsed but lacks its layout. Both have
// to end in the same message.
test.each([
  ['broken', '<appData>'],
  ['without a required setting', smallDefinition({ layout: null })],
])('A shipped definition that is %s leaves a clear message', async (_, definition) => {
  startPhone({ definition, page: 'index2' });
  // The loader is made visible first, so that the last check proves that a failed launch takes it
  // away.
  document.querySelector<HTMLElement>('.quorvel-loader')?.removeAttribute('hidden');
  loadData();
  await until('the message', () => document.querySelector('.page.shown .launch-failed'));
  expect(document.querySelector('.launch-failed')?.textContent).toContain('Please try again');
  expect(document.querySelector('header.bar')).toBeNull();
  expect(document.querySelector('.quorvel-loader:not([hidden])')).toBeNull();
});

/**
 * The versions of the copies kept by the host, the persistent store and the session, then the
 * stored `appVersion` and the title expected on the home screen.
 */
interface Copies {
  host?: string;
  own?: string;
  session?: string;
  version: string;
  shows: string;
}

// Versions compare as numbers: 10 is newer than 9, which a comparison of texts would turn round. A
// page's copy counts only from the stored version upwards, so own 2 loses against version 3,
// whereas a host's copy that is too old still goes before the shipped one.
test.each<[string, Copies]>([
  ["the host's copy", { host: '2', own: '1', version: '2', shows: 'Host 2' }],
  ["the host's newer copy", { host: '10', version: '9', shows: 'Host 10' }],
  ["the page's copy for an older one", { host: '9', own: '10', version: '10', shows: 'Own 10' }],
  ["the page's copy for a missing one", { own: '2', version: '2', shows: 'Own 2' }],
  ["the page's copy of an update that has waited", { own: '3', version: '2', shows: 'Own 3' }],
  [
    "the session's copy when the store was full",
    { own: '1', session: '2', version: '2', shows: 'Session 2' },
  ],
  ["the host's older copy for want of another", { host: '1', own: '2', version: '3', shows: 'Host 1' }],
  ['the shipped one when no copy is left', { own: '2', version: '3', shows: 'Story' }],
])('A later launch shows %s', async (_, { host, own, session: open, version, shows }) => {
  const phone = usedPhone();
  if (host) phone.kept.definition = smallDocument({ version: host, pageNewid: `Host ${host}` });
  if (own) persistent.set('xml', smallDocument({ version: own, pageNewid: `Own ${own}` }));
  if (open) session.set('xml', smallDocument({ version: open, pageNewid: `Session ${open}` }));
  persistent.set('appVersion', version);
  expect(await home()).toBe(shows);
});

// The stored version is 1 and the host holds 2, so the launch itself has to store the new settings
// and clear `IconDownload`.
test('An update that the last run has left to the host is whole at the next start', async () => {
  const phone = usedPhone();
  persistent.set('IconDownload', 'true');
  phone.kept.definition = smallDocument({ version: '2', headerBarTitle: 'Corner Shop 2' });
  await home();
  const kept = (['appVersion', 'AppName', 'IconDownload'] as const).map((key) => persistent.get(key));
  expect(kept).toEqual(['2', 'Corner Shop 2', null]);
});

test('A damaged or incomplete copy of the host gives way to the shipped definition', async () => {
  const phone = usedPhone();
  // One copy can't be parsed, the other can but has no `pageid`. Its title "Host" would show up if
  // it were accepted.
  for (const damaged of ['<Pages>', smallDocument({ pageid: null, pageNewid: 'Host' })]) {
    phone.kept.definition = damaged;
    expect(await home()).toBe('Story');
  }
});

test.each<
  [
    string,
    {
      answer?: string;
      status?: number;
      body?: string;
      email?: string;
      facebook?: boolean;
      refused: boolean;
    },
  ]
>([
  ['who is active', { answer: ' NORA @b.example', refused: false }],
  ['who is unknown', { answer: 'nor@b.example', refused: true }],
  ['who has no address', { answer: '', email: '', refused: true }],
  ['while the service fails', { status: 500, refused: false }],
  ['while the service answers nonsense', { body: 'Hello', refused: false }],
  ['while a network shows its sign-in page', { body: '<html><body>Sign in</body></html>', refused: false }],
  ['of Facebook who is active', { facebook: true, answer: 'true', refused: false }],
  ['of Facebook who is blocked', { facebook: true, answer: 'Not Exists', refused: true }],
])(
  'The start asks the service about a user %s',
  async (_, { facebook, email = 'Nora@b.example', refused, ...reply }) => {
    const phone = usedPhone();
    Object.assign(phone.kept, { userStatus: 'true', loginStatus: 'true' });
    persistent.set('loginemail', email);
    persistent.set('fooduserid', email);
    persistent.set('fromfacebookloginstatus', String(facebook ?? false));
    // The ampersand would split a form field if it were sent unencoded; the check of the fields
    // below expects the password whole.
    secrets.set('loginpassword', 'p&w');
    const method = facebook ? 'userActiveDeactive' : 'checkUserActiveStatus';
    phone.plan({ method, ...reply });
    await home();
    expect(state.resrictLogin).toBe(String(refused));
    // The gate and the modules go by these two, also in an app that needs no sign-in as a whole.
    expect([isSignedIn(), currentUser()]).toEqual(refused ? [false, ''] : [true, email]);
    // The fields are compared as a list of pairs, so their order counts too, and it differs
    // between the two methods.
    expect(phone.received().find((call) => call.method === method)?.fields).toEqual(
      facebook
        ? [
            ['appId', '7'],
            ['email', email],
          ]
        : [
            ['email', email],
            ['password', 'p&w'],
            ['appId', '7'],
            ['authoStatus', 'null'],
          ],
    );
  },
);

test('A silent service holds a signed-in user back only for a while', async () => {
  const phone = usedPhone();
  Object.assign(phone.kept, { userStatus: 'true', loginStatus: 'true' });
  // The answer is held back, so the start can go on only when its own wait runs out. That counts
  // like a failing service and refuses nobody.
  phone.plan({ method: 'checkUserActiveStatus', answer: 'false', held: true });
  // `settings` is shared by the tests, so the short wait is set for this launch alone and the
  // usual one put back.
  const usual = settings.serviceWait;
  settings.serviceWait = 100;
  await home();
  settings.serviceWait = usual;
  expect(state.resrictLogin).toBe('false');
});

// The text "NULL" means no banner. The plan "Free" brings ads without one, but has to match
// exactly: with a blank behind it, it doesn't.
test.each<[Record<string, string>, boolean]>([
  [{ appMobIdBanner: 'NULL', plan: 'Business' }, false],
  [{ appMobIdBanner: 'banner-1' }, true],
  [{ plan: 'Free' }, true],
  [{ plan: 'Free ' }, false],
])('Ads by the definition: %o', async (changes, shown) => {
  startPhone({ definition: smallDefinition(changes) });
  await home();
  expect(state.mobileADS).toBe(shown);
});

// The layout and the language choose the page together: "slidemenu" leads to index2 in "en" and to
// index4 in "sa".
test.each([
  ['index', 'slidemenu', 'en', 'index2'],
  ['index3', 'slidemenu', 'sa', 'index4'],
  ['index2', 'list', 'en', 'index'],
] as const)(
  'The start page %s goes on to that of the layout %s in "%s"',
  async (page, layout, lang, next) => {
    restart.mockClear();
    startPhone({ page, definition: smallDefinition({ layout, lang }) });
    loadData();
    await until('the other start page', () => restart.mock.calls.length > 0);
    // The query goes along to the next page. The entries are still empty, because the launch stops
    // here and the next page does it afresh.
    expect([restart.mock.calls, state.PageID]).toEqual([[[next, location.search]], []]);
  },
);

test('What the host reports to a start page that goes on to another one is done there, once', async () => {
  // `step` is the function handed to `afterStart`, `reported` the operation that the list names. A
  // function can't outlive a change of page, but a name and its arguments can as text, so only
  // `reported` may be called in the end.
  const [step, reported] = [vi.fn(), vi.fn()];
  vi.stubGlobal('alertPopUp', reported);
  onTestFinished(() => void vi.unstubAllGlobals());
  restart.mockClear();
  startPhone({ page: 'index2', definition: smallDefinition({ layout: 'list' }) });
  state.masterData = undefined;
  afterStart(step, ['alertPopUp', 'Paid', 'early']);
  loadData();
  await until('the other start page', () => restart.mock.calls.length > 0);
  // This report comes after the change has been decided but before the page is gone; it must be
  // kept like the early one.
  afterStart(step, ['alertPopUp', 'Paid', 'late']);

  // Stands for the change of page within one session: the entries are saved, a new phone is
  // started and they are put back before its launch.
  const stored = { ...sessionStorage };
  startPhone({ page: 'index', definition: smallDefinition({ layout: 'list' }) });
  Object.assign(sessionStorage, stored);
  await home();
  // The second launch would repeat the reports if the first hadn't removed them from the session.
  await home();
  expect(reported.mock.calls.map(([, when]) => when)).toEqual(['early', 'late']);
  expect(step).not.toHaveBeenCalled();
});
