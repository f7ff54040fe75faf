/*
 * Checks how a directory opens: the settings and texts it takes over, the page an index stands
 * for, and what happens without data, position or network. Most tests start the app through
 * startDirectory with a changed page or app, plan the service's answers, enter the directory and
 * compare the stores, requests and screen.
 */
import { expect, test, vi } from 'vitest';
import { until } from '../../test/phone';
import {
  alerted,
  back,
  CATEGORIES,
  draws,
  enter,
  goOffline,
  hostCalls,
  LISTINGS,
  opens,
  pass,
  reply,
  sent,
  shown,
  startDirectory,
  textsOf,
  xml,
} from '../../test/rooms/directory';
import { isBusy, level } from '../../test/screens';
import { text } from '../catalogue/quorvel_language';
import { all } from '../platform/elements';
import { call } from '../platform/operations';
import { activePage } from '../platform/pages';
import { persistent, session } from '../platform/stores';
import { getService } from './services';

// Each row gives the page's setting, the session key and the value expected there. Blanks around a
// value are ignored but its case counts: " miles " gives MI, while "Miles" gives KM.
test.each([
  [{ defaultDistance: ' miles ' }, 'distanceUnits', 'MI'],
  [{ defaultDistance: 'Miles' }, 'distanceUnits', 'KM'],
  [{ dirMapDisplay: ' 0 ' }, 'dirMapDisplay', 'false'],
  [{ listingShare: '' }, 'listingShare', 'true'],
  [{ reviewSetting: '' }, 'reviewSetting', 'false'],
  [{ formSetting: ' ' }, 'fornBuilderSetting', 'false'],
  [{ defaultImgEnable: 0 }, 'defaultImgEnable', '1'],
  [{ dirListingVersion: '' }, 'defaultImgEnable', '0'],
] as const)('The section %o sets %s to %s', async (page, key, value) => {
  startDirectory({ page });
  await getService(0);
  expect(session.get(key)).toBe(value);
});

test('A page replaces its own texts, under their elements’ names', async () => {
  // The names of the elements differ from those of the texts: LogOut fills LogOutTxt and Bookmarks
  // fills BookmarksDir, whereas an element called LogoutTxt changes nothing. An empty element
  // keeps the text there was, and alert_services can't be replaced by a page.
  const LanguageSettings = xml({
    Home: 'Start',
    Filter: '',
    LogOut: 'Bye',
    LogoutTxt: 'No',
    Bookmarks: 'Saved',
    no_saved_bookmarks_services: 'None',
    alert_services: 'No',
  });
  startDirectory({ page: { LanguageSettings } });
  await getService(0);
  expect(text).toMatchObject({
    Home: 'Start',
    Filter: 'Filter',
    LogOutTxt: 'Bye',
    LogoutTxt: 'Logout',
    BookmarksDir: 'Saved',
    no_saved_bookmarks_services: 'None',
    alert_services: 'Alert',
  });
});

// Index 1 is services_4_9 because the news page between the directories isn't counted. Index 2 is
// beyond the two visible directories, so the invisible page with that number in its identifier is
// taken.
test.each([
  [1, 'services_4_9'],
  [2, 'services_1_3'],
])('The directory number %i is the page %s, visible or not', async (indexval, identifier) => {
  const app = {
    pageIdentifierBecon: 'services_1_1,news_1_1,services_4_9',
    invisiblePageIdentifierBecon: 'services_1_3',
  };
  const phone = startDirectory({ app });
  await getService(indexval);
  expect(sent(phone, CATEGORIES)).toEqual([['appId=7', `dirPageId=${identifier}`, 'count=3000', 'pageNo=1']]);
  expect(persistent.get('directoryOpen')).toBe('true');
});

test('A directory stays itself when the one of a beacon was lost above it', async () => {
  const app = { invisiblePageIdentifierBecon: 'services_1_3' };
  const phone = startDirectory({ app, sections: '<services indexval="2"></services>' });
  await enter();
  // The beacon's directory fails while loading. The tap that follows must still ask with the
  // identifier of the directory underneath, not with the one that was lost.
  phone.plan({ method: CATEGORIES, status: 500 });
  call('openBeaconPage', 'services_1_3');
  await alerted(phone);
  await draws(() => shown('.directory-category')[0]?.click());
  expect(sent(phone, LISTINGS)[0]).toContain('dirPageId=services_1_1');
});

test('The location settings are offered once, and a second entry leaves one town search', async () => {
  const phone = startDirectory();
  // The location is reported as off at both entries, so only the flag in the session keeps the
  // settings from being offered again.
  phone.methods.isLocationEnabled = () => false;
  await getService(0);
  await getService(0);
  expect(hostCalls(phone, 'openLocationSetting')).toHaveLength(1);
  expect(all('.location-popup')).toHaveLength(1);
});

test('Categories show their names, counts and pictures', async () => {
  const phone = startDirectory({ page: { dirDefaultImg: 'images/own.png' } });
  // The service's address for "no picture" contains the reseller, so it is put together from the
  // store once the app has started.
  const noImage = `http://${persistent.get('reseller')}/images/no-image.jpg`;
  // The number shown is listTotal, so Pubs reads 7 and not 3, and Default, without one, shows
  // none. The category without a name is left out. The "no picture" address gives way to the
  // page's own default picture, and a blank icon to the logo.
  const categories = [
    { categoryName: 'Pubs', totalDirCat: 3, listTotal: 7, catIcon: noImage },
    { categoryName: '', totalDirCat: 1, listTotal: '', catIcon: '' },
    { categoryName: 'Default', totalDirCat: 0, listTotal: '', catIcon: ' ' },
  ];
  phone.plan({
    method: CATEGORIES,
    answer: reply(...categories.map((one) => `<catList>${xml(one)}</catList>`), xml({ serviceslist: 4 })),
  });
  await enter();
  expect(textsOf('.directory-category')).toEqual(['Pubs7', 'Default']);
  expect(shown('img').map((image) => image.getAttribute('src'))).toEqual([
    'images/own.png',
    'images/logo.png',
  ]);
});

// The three ways to get no categories: the service's own word for nothing, an error status and a
// reply that can't be parsed.
test.each([{ answer: 'No Category available' }, { status: 500 }, { answer: '<broken' }])(
  'When no categories come (%o), the home screen stays with its bars',
  async (planned) => {
    // Errors logged on the way are expected here, so they are kept out of the test's output.
    vi.spyOn(console, 'error').mockImplementation(() => {});
    const phone = startDirectory({ app: { layout: 'bottom' } });
    phone.plan({ method: CATEGORIES, ...planned });
    await getService(0);
    // Lets delayed work run first, so the check would also notice a screen, a bar or a busy sign
    // changed late.
    await pass(1000);
    expect([activePage()?.id, all('.bar').length, isBusy(), persistent.get('directoryOpen')]).toEqual([
      'page1',
      2,
      false,
      'false',
    ]);
  },
);

test.each([
  ['its first screen', CATEGORIES, () => getService(0)],
  ['a new listing', CATEGORIES, () => call('getDirectoryCatIdForListingAddUpdate', 0)],
  ['the own listings', 'directoryGetMobileAddList', () => call('updateListing')],
])('A directory that has nothing for %s says so', async (_, method, open) => {
  const phone = startDirectory();
  persistent.set('isLogin', 'nora@quorvel.example');
  phone.plan({ method, answer: 'No Category available' });
  await open();
  // Comparing the whole array proves that exactly one notice appears, not merely that one is among
  // others.
  expect(all('.ui-toast').map(({ textContent }) => textContent)).toEqual(['Data not availaible']);
});

test('The back key leaves a directory that is the first tab, and the bars return', async () => {
  startDirectory({ app: { layout: 'bottom', autoLoadFirstPage: 'YES' } });
  // The app opens this directory by itself as its first tab, so the test waits for the categories
  // instead of entering.
  await until('the categories', () => shown('.directory-category').length);
  expect(all('footer.bar')).toHaveLength(0);
  await back();
  await pass(1000);
  expect([activePage()?.id, level(), all('.bar').length, isBusy()]).toEqual(['page1', 0, 2, false]);
});

test('Without a position the fallback is stored, and one alert tells it', async () => {
  const phone = startDirectory();
  // The home screen asks for a position as well, as the next test shows; the wait lets that finish
  // before the refusal is put in place.
  await pass(10);
  phone.methods.getCompleteAddressString = (latitude: string) => `Near ${latitude}`;
  // Refuses at once by calling the failure callback with an empty error, so nothing may depend on
  // the error's content.
  vi.mocked(navigator.geolocation.getCurrentPosition).mockImplementation((_, failed) =>
    failed?.({} as GeolocationPositionError),
  );
  await enter();
  await draws(() => call('MainMenu'));
  expect([session.get('localLongitude'), textsOf('.directory-town')]).toEqual([
    '77.3188020',
    ['Near 28.5935650'],
  ]);
  expect(await alerted(phone)).toContain('location services');
  // Once the first alert is dealt with no second one may be open, although the directory has been
  // entered and the main menu opened.
  expect(phone.dialogs()).toEqual([]);
});

// The fallback position is stored in both cases, but a refusal is told only where a map is among
// the pages.
test.each([
  ['textpage,textpage', 0],
  ['textpage,map', 1],
])(
  'The home of the pages %s asks for the position, and a refusal raises %i alerts',
  async (pageid, alerts) => {
    const phone = startDirectory({ app: { pageid } });
    vi.mocked(navigator.geolocation.getCurrentPosition).mockImplementation((_, failed) =>
      failed?.({} as GeolocationPositionError),
    );
    await pass(10);
    expect([session.get('localLongitude'), phone.dialogs().length]).toEqual(['77.3188020', alerts]);
  },
);

test('What was seen opens again without a network; a broken or missing copy costs only itself', async () => {
  const phone = startDirectory();
  const file = (name: string) => `/data/data/com.apps.quorvel/dir_${name}_pageNo1.xml`;
  await enter();
  // Goes down two levels, from a category through a subcategory, so that the replies on that path
  // are stored.
  await opens('createDirSubDetailService');
  await opens('createDirSubDetailService');
  // A screen is drawn before its reply is stored, so seeing the list isn't enough: the file itself
  // has to be there before the network goes.
  await until('the last file', () => phone.files.read(file('Sub_cat_detail_11')));
  // Cuts a stored copy short, so that it exists but can't be parsed.
  phone.files.write(file('cat_detail_2'), '<directory><rec');
  // Compared with the count at the end, to prove that the offline part sent no request at all.
  const asked = phone.received().length;

  goOffline();
  await draws(() => getService(0));
  // One of these categories has the broken copy and the other has none. Each must end in an alert
  // and leave the directory usable for the next tap.
  for (const category of [1, 2]) {
    shown('.directory-category')[category]?.click();
    expect(await alerted(phone)).toContain('NO INTERNET CONNECTION');
  }
  await opens('createDirSubDetailService');
  await opens('createDirSubDetailService');
  await opens('createServiceDetail');
  // The detail comes from the stored list, two levels down, and dirCatId has followed the path
  // there.
  expect([session.get('dirCatId'), textsOf('.directory-detail h1')]).toEqual(['11', ['Pilot’s Rest']]);
  expect(phone.received()).toHaveLength(asked);
});
