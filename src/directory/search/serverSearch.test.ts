/*
 * Checks the searches sent to the service and the town pop-up by driving the app as a user would,
 * then comparing the recorded requests, alerts and screens.
 */
import { expect, test } from 'vitest';
import { until } from '../../../test/phone';
import {
  alerted,
  draws,
  enter,
  goOffline,
  opens,
  pass,
  press,
  rowNames,
  sent,
  shown,
  startDirectory,
} from '../../../test/rooms/directory';
import { level, type } from '../../../test/screens';
import { all, byId } from '../../platform/elements';
import { call } from '../../platform/operations';

const SEARCH = 'getDataListingSearchXml';

/**
 * Builds the fields of one expected request in the order they are sent. The text is split at
 * blanks, so no argument but the centre, which is taken apart first, may contain one.
 */
const request = (type: string, unit: string, centre: string, rating: string, range: string, words = '') => {
  const [latitude, longitude] = centre.split(' ');
  return `serchType=${type} appId=7 dirPageId=services_1_1 count=100 pageNo=1 distanceType=${unit} latitude=${latitude} longitude=${longitude} rating=${rating} catId= minRange=0 maxRange=${range} searchText=${words}`.split(
    ' ',
  );
};
const HERE = '53.2695 -9.0516';

test('Words are searched from the menu; blanks and other keys search nothing', async () => {
  const phone = startDirectory();
  await enter();
  press('menuShow');
  const box = byId<HTMLInputElement>('searchmenu')!;
  // The blank here and the key 65 below must each send nothing; the single request expected at the
  // end proves it for both.
  type({ searchmenu: ' ' });
  box.form?.requestSubmit();
  type({ searchmenu: 'chowder' });
  call('searchEventDir', { keyCode: 65 }, box);
  await draws(() => box.form?.requestSubmit());
  expect(sent(phone, SEARCH)).toEqual([request('textSearch', '0', HERE, '0', '0', 'chowder')]);
  expect([rowNames(), level(), byId('menuservice')?.hidden]).toEqual([['Pilot’s Rest'], 2, true]);
});

test('The first screen’s filter asks the service, and tells what it misses', async () => {
  const phone = startDirectory();
  await enter();
  // The distance and rating filters send the words of the first screen's field along, which is why
  // zebra appears in both requests.
  type({ txtSearch: 'zebra' });
  await opens('filterDirectory');
  // The tabs take no taps until a second after the screen is drawn.
  await pass(1000);
  // The second unit is MI, so the untouched slider at 300 gives the maximum of 186 expected below.
  shown('#filterUnits > *')[1]?.click();
  press('filterSearchClick');
  expect(await alerted(phone)).toContain('No list in this category');
  shown('#filterKinds > *')[1]?.click();
  press('filterSearchClick');
  expect(await alerted(phone)).toContain('Rating missing!');
  expect(sent(phone, SEARCH)).toEqual([
    request('distance', 'MI', HERE, '', '186', 'zebra'),
    request('ratting', 'MI', HERE, '', '', 'zebra'),
  ]);
});

/**
 * The pop-up looks places up on keydown, so the event is dispatched once the name is in the field.
 */
const typeTown = (name: string) => {
  type({ weatherLocationDir: name });
  byId('weatherLocationDir')?.dispatchEvent(new KeyboardEvent('keydown'));
};

test('A town is searched around, within 50 km, and a slow earlier answer doesn’t replace it', async () => {
  const phone = startDirectory({ page: { defaultDistance: 'miles' } });
  await enter();
  press('searchLocationService');
  // Holds the answer for "D" back until release, so that it arrives after the one for "Kinv".
  phone.plan({ method: 'v1/public/yql', held: true });
  type({ weatherLocationDir: 'D' });
  // Called directly, not through a key, to have a promise that shows when the late answer has been
  // dealt with.
  const slow = call('weatherGeocodeDir', 'weatherLocationDir', 'weatherListDir');
  await until('the slow request', () => sent(phone, 'v1/public/yql').length);
  typeTown('Kinv');
  const offered = () => byId('weatherListDir')?.textContent.trim();
  await until('the town', () => offered() === 'Kinvara, Connacht, Ireland');
  phone.release();
  await slow;
  expect(offered()).toBe('Kinvara, Connacht, Ireland');
  await draws(() => all('#weatherListDir > *')[0]?.click());
  // The page prefers miles, yet the town search sends KM, with the town's coordinates in place of
  // the device's.
  expect(sent(phone, SEARCH)).toEqual([request('distance', 'KM', '53.1392 -8.9378', '', '50')]);
  // The dialog closes only when its slide has ended.
  await until('the pop-up shut', () => phone.dialogs().length === 0);
});

test('The town search closes when the directory is left from outside', async () => {
  const phone = startDirectory();
  await enter();
  press('searchLocationService');
  call('HomeDirectory');
  expect(phone.dialogs()).toEqual([]);
});

test('The town search tells of no match, a failure and no network', async () => {
  const phone = startDirectory();
  await enter();
  const says = (words: string) => until(words, () => byId('weatherListDir')?.textContent === words);
  typeTown('Atlantis');
  await says('The location could not be found');
  phone.plan({ method: 'v1/public/yql', status: 500 });
  typeTown('Cork');
  await says('An error has occurred');
  goOffline();
  typeTown('Cork');
  expect(await alerted(phone)).toContain('Internet connection is not available.');
});
