/*
 * Starts an app whose first entry is a directory and lets a test walk through it. The builders at
 * the top make the XML for definitions and planned replies; startDirectory puts the app on its
 * home screen, and enter or enterSignedIn leads into the directory. Steps that change the screen
 * go through draws, which waits for new content, so that the readers after it don't see the old
 * screen. The texts and directoryState are shared by all tests and are put back after each one
 * that called startDirectory.
 */
import { onTestFinished, vi } from 'vitest';
import { demoUser } from '../../preview/rooms/accounts/users';
import { text } from '../../src/catalogue/quorvel_language';
import { directoryState } from '../../src/directory/directoryState';
import { all } from '../../src/platform/elements';
import { secrets } from '../../src/platform/protectedStore';
import { persistent } from '../../src/platform/stores';
import { copySettings } from '../../src/shell/definition/settingsTable';
import { onBackKeyDown } from '../../src/shell/navigation/backKey';
import { openPage } from '../../src/shell/navigation/openPage';
import { startNow } from '../../src/shell/start/getStarted';
import { state } from '../../src/shell/state';
import { smallDefinition } from '../definition';
import { type Phone, startPhone, until } from '../phone';
import { isBusy } from '../screens';
import '../../src/start/main';

/**
 * Values go in unescaped, so one that holds markup becomes child elements: { a: 1, b: 2 } gives
 * "<a>1</a><b>2</b>".
 */
export const xml = (values: Record<string, string | number>): string =>
  Object.entries(values)
    .map(([name, value]) => `<${name}>${value}</${name}>`)
    .join('');

/**
 * What stands in `more` is ready XML and follows the fields inside the record.
 */
export const record = (values: Record<string, string | number>, more = ''): string =>
  `<record>${xml(values)}${more}</record>`;

/**
 * Without records this is an empty directory element, the reply of a service that found nothing.
 */
export const reply = (...records: string[]): string => `<directory>${records.join('')}</directory>`;

export const CATEGORIES = 'getCategoryListXml';
export const LISTINGS = 'getDirectoryListWithSubCategoryXmlNew';

const EVERYTHING_ON = {
  dirListingVersion: 1,
  defaultDistance: 'km',
  reviewSetting: 1,
  formSetting: 1,
  isSearch: 'true',
  checkonEnable: 1,
  isLocationSearch: 'true',
  addListing: 'true',
};

interface Options {
  /** Changes to the directory's section, and to the app's settings. */
  page?: Record<string, string | number>;
  app?: Record<string, string>;
  sections?: string;
}

/**
 * Taken once, when the module loads and before a test can change them. The state is cloned deeply,
 * so that changes to nested values don't reach the copy.
 */
const [firstTexts, firstState] = [{ ...text }, structuredClone(directoryState)];

/**
 * The home screen of an app whose first entry is the harbour guide, on a phone that lies in the harbour. Time runs, and
 * `pass` lets a test skip some.
 */
export function startDirectory({ page, app, sections = '' }: Options = {}): Phone {
  // Just the timeouts are faked, and they also move on with real time. performance.now stays real,
  // so the patience of `until` is measured in true time and isn't used up by `pass`.
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'], shouldAdvanceTime: true, advanceTimeDelta: 5 });
  const position = { coords: { latitude: 53.2695, longitude: -9.0516 } } as GeolocationPosition;
  // The position is handed over at once, within the call, so no test has to wait for it.
  vi.spyOn(navigator.geolocation, 'getCurrentPosition').mockImplementation((found) => found(position));
  onTestFinished(() => {
    vi.useRealTimers();
    vi.restoreAllMocks();
    Object.assign(text, firstTexts);
    // Cloned once more, or the next test would change the kept copy itself. Assigning into the
    // same object keeps it valid for the modules that imported it.
    Object.assign(directoryState, structuredClone(firstState));
  });
  const entries = {
    pageid: 'services,textpage',
    pageNewid: 'Guide,Story',
    iconName: 'icon-map,icon-home',
    pageIdentifierBecon: 'services_1_1,textpage_1_1',
    autoLoadFirstPage: 'NO',
    owneremail: 'owner@shop.example',
    ownerName: 'Olga',
    ...app,
  };
  // The changes come after the defaults: { reviewSetting: 0 } replaces that one value and leaves
  // the others on.
  const section = `<services indexval="0">${xml({ ...EVERYTHING_ON, ...page })}</services>`;
  const phone = startPhone({ definition: smallDefinition(entries, section + sections) });
  // Kept across the copying of the settings, so that the store still names this test's service
  // afterwards.
  const host = persistent.get('reseller');
  if (state.masterData) {
    copySettings(state.masterData, 'firstLaunch');
    copySettings(state.masterData, 'launch');
  }
  persistent.set('reseller', host);
  startNow();
  return phone;
}

export const pass = (time: number): Promise<unknown> => vi.advanceTimersByTimeAsync(time);

/**
 * Lasts until the mocks are restored at the end of a test that called startDirectory.
 */
export const goOffline = (): void => void vi.spyOn(navigator, 'onLine', 'get').mockReturnValue(false);

/** As the app's own sign-in leaves it. */
export function storeUser(email = demoUser.email, password = demoUser.password): void {
  persistent.set('fooduserid', email);
  persistent.set('loginemail', email);
  secrets.set('loginpassword', password);
}

/**
 * With :is, each part of a list such as "b, h1" stays bound to the shown page; joined plainly, the
 * second part would match on hidden pages too.
 */
export const shown = (selector: string): HTMLElement[] => all(`.page.shown :is(${selector})`);

export const textsOf = (selector: string): string[] => shown(selector).map((one) => one.textContent.trim());

/** Does a step, and waits for the screen that it draws. */
export async function draws(step: () => unknown): Promise<void> {
  // The elements are noted before the step and compared by identity. A step that only alters
  // existing elements therefore doesn't count as drawing and fails once the patience is over.
  const before = all('.page-content > *');
  step();
  await until(
    'another screen',
    () => shown('.page-content > *').some((one) => !before.includes(one)) && !isBusy(),
  );
}

export const enter = (): Promise<void> => draws(() => openPage(0));

/** Enters as the demo user, and waits until the directory knows her. */
export async function enterSignedIn(): Promise<void> {
  // The user is stored before entering, so that the directory finds her when it opens.
  storeUser();
  await enter();
  await until('the confirmed user', () => directoryState.globchangepass === 'block' && !isBusy());
}

/** The controls of the shown screen that call an operation. */
export const controls = (operation: string): HTMLElement[] => shown(`[onclick*="window.${operation}("]`);

/**
 * `at` picks among several controls of the same operation, from 0; if there is none at that place,
 * this throws.
 */
export const press = (operation: string, at = 0): void => controls(operation)[at]!.click();

export const opens = (operation: string, at = 0): Promise<void> => draws(() => press(operation, at));

/** Opens the first category, which answers with these records. */
export function openList(phone: Phone, ...records: string[]): Promise<void> {
  // The reply has to be planned before the tap that asks for it.
  phone.plan({ method: LISTINGS, answer: reply(...records) });
  return opens('createDirSubDetailService');
}

export const rowNames = (): string[] => textsOf('.directory-listings b');

export const detailName = (): string => textsOf('.directory-detail h1').join();

/**
 * Moves the faked clock on by 150 ms, so that timers which the back key starts within that time
 * have run.
 */
export async function back(): Promise<void> {
  onBackKeyDown();
  await pass(150);
}

/** The fields of every call of a method, each as "name=value". */
export const sent = (phone: Phone, method: string): string[][] =>
  phone
    .received()
    .filter((call) => call.method === method)
    .map(({ fields }) => fields.map((field) => field.join('=')));

export const hostCalls = (phone: Phone, method: string): unknown[][] =>
  phone.calls.filter(({ name }) => name === method).map(({ args }) => args);

/** Waits for an alert, closes it and tells its words. */
export async function alerted(phone: Phone): Promise<string> {
  // Reads the top dialog before closing it, with line breaks turned into single blanks. The last
  // wait compares all native dialogs in the document with the open ones; they are equal once the
  // closed one has been removed.
  await until('an alert', () => phone.dialogs().length > 0);
  const words = phone.dialogs().at(-1)!.replace(/\s+/g, ' ');
  phone.press('OK');
  await until('its end', () => all('dialog.native-dialog').length === phone.dialogs().length);
  return words;
}
