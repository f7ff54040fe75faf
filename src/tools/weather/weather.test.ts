/*
 * Runs the weather tool from the request for a position to the drawn report, on a fake phone with
 * a stopped clock and a mocked geolocation. Because a report is drawn 2.5 seconds after it has
 * been fetched, tests first await the request and then let that time pass. They check what was
 * sent to the place service, at which page level the screens stand, and that each failure or
 * interruption lets go of the waiting state.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { pass, settled, stopTime } from '../../../test/ownTime';
import { type Phone, startPhone } from '../../../test/phone';
import { isBusy } from '../../../test/screens';
import { all, byId } from '../../platform/elements';
import { html } from '../../platform/markup';
import { call } from '../../platform/operations';
import { session } from '../../platform/stores';
import { leaveScreen } from '../../platform/visits';
import { appendHtml } from '../../shell/appendHtml';
import { toolsState } from '../toolsState';
import { weather } from './weather';
import { compassPoint } from './weatherScreens';

let phone: Phone;
/**
 * One spy serves all tests. It gets its answer anew before each, so a refusal set by one test
 * doesn't reach the next.
 */
const position = vi.spyOn(navigator.geolocation, 'getCurrentPosition');
const SERVICE = 'v1/public/yql';

beforeEach(() => {
  phone = startPhone({ definition: '' });
  stopTime();
  // Set again each time, since a test changes the unit on this shared object.
  toolsState.weatherType = 'c';
  position.mockImplementation((found) =>
    found({ coords: { latitude: 53.2, longitude: -9 } } as GeolocationPosition),
  );
});

/**
 * Undefined while the page that is shown holds no report.
 */
const report = () => all('.page.shown .weather-main')[0]?.textContent;

async function search(name: string): Promise<void> {
  byId<HTMLInputElement>('weatherLocation')!.value = name;
  await call('searchClick');
}

// Without a tools list below it the report stands at level 1 and the search at 2; with one, each
// is a level higher. The second report goes back to the level of the first, because it replaces
// that one and the search.
test.each([
  [false, ['2', '3']],
  [true, ['1', '2']],
])(
  'The weather here, then that of a searched place; as the only tool (%s) at the levels %j',
  async (isOnly, levels) => {
    if (!isOnly) appendHtml(html`<p>Tools</p>`, '', 1);
    await weather();
    expect(isBusy()).toBe(true);
    // The report is stored by now, but changeLink waits this long before drawing it, and the
    // screen stays busy meanwhile.
    pass(2500);
    expect(report()).toMatch(/GALWAY.*14oC.*High:17Low:9.*Windy:SW 18km\/h/s);
    expect(phone.received()[0]?.fields.join()).toBe(
      'q,select * from geo.placefinder where text="53.2,-9" and gflags="R",format,json,diagnostics,true,callback,',
    );
    expect([session.get('pageLevel'), isBusy()]).toEqual([levels[0], false]);
    call('openSearchPage');
    expect(session.get('pageLevel')).toBe(levels[1]);
    await search('Lisb');
    // Only a small c means Celsius, so the capital one gives Fahrenheit.
    toolsState.weatherType = 'C';
    all('#weatherList .ui-row')[0]!.click();
    // A click returns no promise to await, unlike the direct calls above.
    await settled('the report', report, 500);
    expect([report(), session.get('pageLevel')]).toEqual([expect.stringMatching(/LISBON.*82oF/s), levels[0]]);
  },
);

// An empty search drops the request too, as weatherGeocode does so before it looks at the name.
test.each([
  ['a search', () => search('')],
  ['leaving the screen', leaveScreen],
])('A report that is waited for is dropped by %s', async (_, interrupt) => {
  call('openSearchPage');
  // Left running on purpose, so that the interruption comes while the request is pending. The time
  // that passes at the end shows that no timer draws the report later.
  const asked = call('getCurrentWeather');
  await interrupt();
  await asked;
  pass(2500);
  expect(report()).toBeUndefined();
});

// Unquoted, this id would close the string and turn the condition into woeid="1" or woeid="2". A
// given id skips the lookup of a position, so the first request already asks for the weather.
test("A place's id can't add to the query", async () => {
  await call('addItemAlert', '1" or woeid="2');
  expect(phone.received()[0]?.fields[0]?.[1]).not.toContain('"1" or');
});

/**
 * The path in the reply under which placeIdAt finds the address of the lookup.
 */
const finderAt = (content: string) => JSON.stringify({ query: { diagnostics: { url: { content } } } });

// Only a refusal brings words of its own; other errors get the general message. The data address
// holds a usable woeid, yet must be turned down before it is fetched. In the last case the place
// is found, and it is the request for its weather that fails.
test.each([
  [
    'a refused position',
    () => position.mockImplementation((_, refuse) => refuse?.({} as never)),
    'Unable to retrieve',
  ],
  ['a failing service', () => phone.plan({ method: SERVICE, status: 500 }), 'An error has occurred'],
  [
    'a place finder that is not on the web',
    () =>
      phone.plan({ method: SERVICE, body: finderAt('data:text/xml,<Result><woeid>560001</woeid></Result>') }),
    'An error has occurred',
  ],
  [
    'a place without weather',
    () => phone.plan({ method: 'outside/placefinder', body: '<Result><woeid>1</woeid></Result>' }),
    'An error has occurred',
  ],
])('The tool tells of %s, and lets go of the screen', async (_, prepare, message) => {
  prepare();
  await weather();
  pass(2500);
  expect([phone.dialogs(), isBusy(), report()]).toEqual([
    [expect.stringContaining(message)],
    false,
    undefined,
  ]);
});

// The number is that of the alerts. A refused position is told in one; with the location service
// off the search opens without any, and the host is asked for its location settings instead.
test.each([
  ['a refused position', () => position.mockImplementation((_, refuse) => refuse?.({} as never)), 1],
  [
    'the location service off',
    () => {
      phone.methods.isLocationEnabled = () => false;
    },
    0,
  ],
])(
  'With %s any place can be searched for, and back from its weather leads to the tools',
  async (_, refuse, alerts) => {
    appendHtml(html`<p>Tools</p>`, '', 1);
    refuse();
    await weather();
    expect([phone.dialogs().length, phone.calls.some(({ name }) => name === 'openLocationSetting')]).toEqual([
      alerts,
      alerts === 0,
    ]);
    await search('Lisb');
    all('#weatherList .ui-row')[0]!.click();
    await settled('the report', report, 500);
    // The report took the place of the search at level 2, so one step back is the list at level 1.
    expect(session.get('pageLevel')).toBe('2');
  },
);

// Fractions are cut off, so 22.9 is still N while 23 is NE. Numbers outside 0 to 360 and plain
// words come back unchanged.
test('Degrees become points of the compass', () => {
  const degrees = ['22.9', '23', '248', '249', '291', '292', '337', '361', '-5', 'calm'];
  expect(degrees.map(compassPoint).join(' ')).toBe('N NE SW W W NW N 361 -5 calm');
});
