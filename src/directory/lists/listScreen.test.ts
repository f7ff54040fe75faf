/*
 * Drives the directory's lists as a user would: each test starts the directory on a simulated
 * phone, enters it, opens lists and then checks the drawn rows, the stored state and what reached
 * the service or the host. Some tests plan their own records, others use the replies that the test
 * rooms bring. The steps depend on their order, since every press acts on the screen that the step
 * before has left in view. The three filter tests start from one list, built so that its entries
 * fall just on either side of a limit.
 */
import { expect, test } from 'vitest';
import { loadStyles, until } from '../../../test/phone';
import {
  alerted,
  back,
  CATEGORIES,
  controls,
  detailName,
  draws,
  enter,
  hostCalls,
  LISTINGS,
  openList,
  opens,
  pass,
  press,
  record,
  reply,
  rowNames,
  sent,
  shown,
  startDirectory,
  textsOf,
  xml,
} from '../../../test/rooms/directory';
import { level, type } from '../../../test/screens';
import { byId } from '../../platform/elements';
import { call } from '../../platform/operations';
import { activePage } from '../../platform/pages';
import { session } from '../../platform/stores';
import { directoryState } from '../directoryState';

/** So many degrees north of the phone. */
const north = (header: string, degrees: number, more = {}) =>
  record({
    listId: header,
    header,
    serlatitude: (53.2695 + degrees).toFixed(4),
    serlongitude: '-9.0516',
    ...more,
  });

/**
 * The operation is called without arguments, so the words must stand in the search field before
 * the call.
 */
function search(words: string) {
  type({ txtSearch: words });
  return draws(() => call('txtSearchFunction'));
}

test('Rows stand nearest first and those without a distance last, while slides and pins keep the reply’s order', async () => {
  const phone = startDirectory();
  await enter();
  await openList(
    phone,
    record({ listId: 1, header: 'Nowhere', serlatitude: '53.1000', serlongitude: ' ' }),
    north('Far, far', 1, { serAddressFull: 'Quay' }),
    record({ listId: 3, header: 'Rough', serlatitude: '53.2', serlongitude: '-9.05' }),
    north('Here', 0),
  );
  expect(sent(phone, LISTINGS)).toEqual([
    [
      'appId=7',
      'dirPageId=services_1_1',
      'catId=1',
      'count=3000',
      'pageNo=1',
      'searchText=',
      'searchListId=101,102,103,111,112',
      'emailUser=',
    ],
  ]);
  // Here is 0 km away and "Far, far" one degree, 111.19 km. Nowhere has a blank longitude, and
  // Rough shows no distance although it has a position. Both sort as the largest number, so they
  // come last and keep the reply's order between them.
  expect(rowNames()).toEqual(['Here', 'Far, far', 'Nowhere', 'Rough']);
  expect(textsOf('.directory-distance')).toEqual(['0.00KM', '111.19KM']);
  // Ids follow the reply and not the drawn rows, because a row finds its listing by its index in
  // the recorded list.
  expect(directoryState.filterIdArray).toEqual(['1', 'Far, far', '3', 'Here']);
  press('openMapWithMultipleAnnotation');
  press('showServicePageMapNew');
  // Nowhere has no pin but still counts, so the pins carry the indexes 1, 2 and 3. The second call
  // comes from the first drawn row, Here, whose index in the reply is 3. The comma in "Far, far"
  // is encoded, since bare commas part the values.
  expect(hostCalls(phone, 'showDirectoryOnMap').flat()).toEqual([
    'maplocationdir:54.2695,53.2,53.2695%%%-9.0516,-9.05,-9.0516%%%1,2,3%%%Far%2C%20far,Address name not available,Address name not available%%%Corner Shop%%%1%%%53.2695%%%-9.0516',
    'maplocationdir:53.2695%%%-9.0516%%%3%%%Here%%%Corner Shop%%%1%%%53.2695%%%-9.0516%%%aaa',
  ]);
});

test('A directory in miles tells its distances in miles', async () => {
  const phone = startDirectory({ page: { defaultDistance: 'miles' } });
  await enter();
  await openList(phone, north('Far', 1));
  // The same single degree as above: 111.19 km divided by 1.609 is 69.09 miles.
  expect(textsOf('.directory-distance')).toEqual(['69.09MI']);
});

test('Back from a subcategory, the category’s rows open their own listings', async () => {
  const phone = startDirectory();
  await enter();
  await opens('createDirSubDetailService');
  await opens('createDirSubDetailService');
  await opens('createServiceDetail');
  expect([level(), detailName()]).toEqual([4, 'Pilot’s Rest']);
  await back();
  await back();
  // Two steps back lead from the detail at level 4 to the category at level 2. The state shared by
  // the lists must be that of the category again, or its rows would open the subcategory's
  // listings.
  expect([session.get('dirCatId'), session.get('AppendPageNo'), directoryState.filterIdArray]).toEqual([
    '1',
    '2',
    ['101', '102', '103'],
  ]);
  press('openMapWithMultipleAnnotation');
  expect(hostCalls(phone, 'showDirectoryOnMap').join()).toContain('Oyster%20Shed');

  // A subcategory that doesn't come changes nothing either.
  phone.plan({ method: LISTINGS, answer: reply('<record> </record>') });
  // A record that holds only a blank counts as empty, so the load ends in an alert before anything
  // is drawn or recorded.
  press('createDirSubDetailService');
  expect(await alerted(phone)).toContain('No list in this category');
  // The third row must still be the category's own. The name is checked too, because
  // createDirSubDetailService stores a name that it is given before the reply has come.
  await opens('createServiceDetail', 2);
  expect([level(), detailName(), session.get('catgoryNamereview')]).toEqual([
    3,
    'Oyster Shed',
    'Eat and drink',
  ]);
});

test('In a directory of one category every way back leads to its list', async () => {
  const phone = startDirectory();
  phone.plan({
    method: CATEGORIES,
    answer: reply(
      `<catList>${xml({ categoryName: 'Default', catId: 1 })}</catList>`,
      xml({ serviceslist: 5 }),
    ),
  });
  await enter();
  const first = activePage();
  const ways = ['createServiceDetail', 'showDataReview', 'checkinPage', 'createDirSubDetailService'].map(
    (way) => () => opens(way),
  );
  // The list itself is level 1 here, so each way opens level 2, and going back must show the very
  // same page element and not a new drawing of it.
  for (const way of [...ways, () => search('kayak')]) {
    await way();
    expect(level()).toBe(2);
    await back();
    expect([level(), activePage() === first, controls('menuShow').length]).toEqual([1, true, 1]);
  }
  await search('kayak');
  await opens('createServiceDetail');
  expect([level(), detailName()]).toEqual([3, 'Seal Bay Kayaks']);
  await back();
  await back();
  // After a search and a detail on top of it, the coupon button must again find its listing in the
  // first list and not in the search's results.
  press('showDataCoupon');
  await until(
    'the coupon',
    () =>
      document.querySelector<HTMLInputElement>('.popup-layer:not([hidden]) .coupan-code')?.value === 'GUIDE5',
  );
});

const subcategory = (categoryName: string, catDetails: string) =>
  `<subCatrecord>${xml({ categoryName, catDetails, totalList: 9 })}</subCatrecord>`;

/**
 * Opens the filter over a list with edge cases. "Some" has one entry at the phone, one a degree
 * away and one without a position; "Broken" has unreadable details. "Beyond" is 0.0811 degrees
 * away, about 9.02 km, and "Within" 0.0809, about 8.99 km. "Nowhere" has no position at all.
 */
async function openFilter() {
  const phone = startDirectory();
  await enter();
  await openList(
    phone,
    subcategory('Some', JSON.stringify(['1,53.2695,-9.0516,4', '2,54.2695,-9.0516,4.5', '3'])),
    subcategory('Broken', '{'),
    north('Beyond', 0.0811, { dirRating: '4.5' }),
    north('Within', 0.0809, { dirRating: 5 }),
    record({ header: 'Nowhere' }),
  );
  await opens('filterDirectory');
  await pass(1000);
  return phone;
}

test('A list is filtered by distance on the device, subcategories and listings alike', async () => {
  const phone = await openFilter();
  type({ filterSlider: '6' });
  byId('filterSlider')?.dispatchEvent(new Event('input'));
  expect(textsOf('.directory-range > *')).toEqual(['0KM', '9KM']);
  await opens('filterSearchClick');
  // With a limit of 9 km only the first entry of "Some" passes, so its count is 1. "Broken" counts
  // 0 and is left out, and "Nowhere" fails because no comparison with NaN holds. The level stays
  // 2, as the result takes the filter's place.
  expect([textsOf('.ui-row'), rowNames(), controls('showDataCoupon'), level()]).toEqual([
    ['Some 1'],
    ['Within'],
    [],
    2,
  ]);
  // The one request is that of the list itself; filtering asks for nothing more.
  expect(sent(phone, LISTINGS)).toHaveLength(1);
  await opens('createServiceDetail');
  expect(detailName()).toBe('Within');
});

test('A filter by rating needs a rating, and stays when it keeps nothing', async () => {
  const phone = await openFilter();
  const tick = (stars: number) => shown(`[value="${stars}"]`)[0]?.click();
  shown('#filterKinds > *')[1]?.click();
  press('filterSearchClick');
  expect(await alerted(phone)).toContain('Please Select Rating');
  // No listing has one star, so drawList alerts and returns without drawing, which leaves the
  // filter screen open for another choice.
  tick(1);
  press('filterSearchClick');
  expect(await alerted(phone)).toContain('Data not availaible');
  tick(4);
  await opens('filterSearchClick');
  // A listing's rating is cut to whole stars, so "Beyond" with 4.5 passes as 4. The entries of a
  // subcategory are compared uncut: of 4 and 4.5 in "Some" only the first matches, which gives 1.
  expect([session.get('ratingFromSearch'), textsOf('.ui-row'), rowNames()]).toEqual([
    '4,1',
    ['Some 1'],
    ['Beyond'],
  ]);

  // It ends with its list.
  await back();
  // showReply clears the stored filter before it draws. Otherwise the search would still be held
  // to the ratings 4 and 1.
  await search('oyster');
  expect(rowNames()).toEqual(['Oyster Shed']);
});

// The last case does choose a rating, but one that no entry has, so that filter never gets as far
// as a drawn list.
test.each([
  ['was chosen', '#filterKinds'],
  ['was chosen after all', '#filterKinds, .ui-btn'],
  ['let anything pass', '[value="1"], .ui-btn'],
])('A filter screen on which no filter %s leaves later searches as they are', async (_, taps) => {
  const phone = await openFilter();
  shown('#filterKinds > *')[1]?.click();
  for (const control of shown(taps)) control.click();
  // A case can end without a dialog, so an alert is awaited only where one is open.
  if (phone.dialogs().length > 0) await alerted(phone);
  await back();
  // All three listings are still there, so the list under the filter screen was not drawn anew.
  expect([level(), rowNames().length]).toEqual([2, 3]);
  await search('chowder');
  expect(rowNames()).toEqual(['Pilot’s Rest']);
});

test('In a plain list no summary is higher than two lines, whatever it holds', async () => {
  const phone = startDirectory({ page: { dirListingVersion: 0 } });
  await loadStyles('structure', 'newUiCSS', 'appPages');
  await enter();
  const summary = '<![CDATA[<table height="30000000"><tr><td>Tall</td></tr></table>]]>';
  await openList(phone, record({ listId: 1, header: 'Shop', summary }));
  expect(textsOf('.directory-listings .directory-text')).toEqual(['Shop', 'Tall']);
  expect(shown('.directory-listings')[0]!.clientHeight).toBeLessThan(300);
});

test('Of 3,000 listings only what the user reaches is drawn', async () => {
  const phone = startDirectory();
  await loadStyles('structure', 'newUiCSS', 'appPages');
  await enter();
  // The distances fall as the numbers rise, so the nearest row is "No 2999" and the drawn order is
  // the reverse of the reply's.
  await openList(phone, ...Array.from({ length: 3000 }, (_, at) => north(`No ${at}`, (3000 - at) / 1000)));
  const atFirst = rowNames().length;
  expect(atFirst).toBeLessThan(50);
  activePage()?.scrollTo(0, 100_000);
  await until('more rows', () => rowNames().length > atFirst);
  await opens('createServiceDetail', atFirst);
  // Had 20 rows been drawn at first, the next would be "No 2979". It is right only if all 3,000
  // were sorted before the first rows were drawn.
  expect(detailName()).toBe(`No ${2999 - atFirst}`);
  expect(shown('.directory-detail').length).toBeLessThan(5);
});
