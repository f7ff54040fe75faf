/*
 * Checks the event pages from the definition to the requests sent to the host. Most cases start a
 * simulated phone with a definition, open the page with geteventPage, then tap through it and look
 * at rows, levels, alerts and requests. Planned answers replace the phone's usual ones, whose
 * Eventbrite list has three rows. The last cases call the date and row functions directly, with no
 * phone.
 */
import { expect, test } from 'vitest';
import { type Phone, startPhone, until } from '../../../test/phone';
import { expectAlert, level, noticed, sent, shown, tapShown } from '../../../test/screens';
import { call } from '../../platform/operations';
import { persistent } from '../../platform/stores';
import { beginPage } from '../../shell/navigation/way';
import { geteventPage } from '../event';
import { badgeOf, dateLines } from './eventDates';
import { eventRows } from './eventRows';

/**
 * Writes a source's block with a single child. The child's name defaults to the kind plus
 * "Username", and sources that spell it otherwise pass their own.
 */
const block = (kind: string, value: string, field = `${kind}Username`) =>
  `<${kind}><${field}>${value}</${field}></${kind}>`;

/**
 * Opens the page at once. With a single source its list therefore loads without a tap, so answers
 * planned afterwards have to be in place before the request is served.
 */
function openEvents(kinds: string, ...blocks: string[]): Phone {
  const phone = startPhone({
    definition: `<event indexval="0"><eventId>${kinds}</eventId>${blocks.join('')}</event>`,
  });
  geteventPage(0);
  return phone;
}

// The page at index 1 has a lone source that opens by itself and fails. The first page's tile is
// tapped afterwards, to show that the failure leaves nothing behind that would shift the levels.
test('an event lies above its list, and the list above the sources, also after a page whose only source was down', async () => {
  const source = block('Eventbrite', 'first');
  const phone = startPhone({
    definition: `<event indexval="0"><eventId>Eventbrite</eventId>${source}${source}</event>
<event indexval="1"><eventId>Eventbrite</eventId>${source}</event>`,
  });
  geteventPage(0);
  await until('the sources', () => shown('.tiles a').length === 2);
  // Planned before the second page opens, so that its only request meets the failure and the later
  // tap gets the usual answer.
  phone.plan({ method: 'appEventBrite_Json', status: 500 });
  // Marks a page as coming, the state in which a lone source is opened without a tap.
  beginPage({ place: '1' });
  geteventPage(1);
  await noticed();
  await tapShown('.tiles a');
  await until('the list', () => shown('.ui-row').length === 3);
  expect(level()).toBe(2);
  await tapShown('.ui-row');
  expect(level()).toBe(3);
});

// Two organizers are on the page so that a mix-up would show: each request has to name "first",
// though "last" was the block read last.
test('the tabs ask for the organizer that was opened, and stay as they were after a failure', async () => {
  const phone = openEvents('Eventbrite', block('Eventbrite', 'first'), block('Eventbrite', 'last'));
  const marked = () => shown('[aria-selected="true"]')[0]?.textContent;
  await tapShown('.tiles a');
  await until('the list', () => shown('.ui-row').length === 3);
  // The two answers are used in turn: the first tap on the past tab fails, the second gets an
  // empty list.
  phone.plan({ method: 'appEventBrite_Json', answer: '{"error":1}' });
  phone.plan({ method: 'appEventBrite_Json', answer: '[]' });
  await tapShown('[role="tab"]', 1);
  // After the failure both the mark and the three rows have to be those of the upcoming events.
  await until('the old tab', () => marked() === 'Upcoming Events');
  expect(shown('.ui-row')).toHaveLength(3);
  await tapShown('[role="tab"]', 1);
  await expectAlert(phone, 'No Past Event Found');
  // Level 2 shows that the tab's list took the place of the old one instead of lying above it.
  expect([marked(), level()]).toEqual(['Past Events', 2]);
  expect(sent(phone, 'appEventBrite_Json').map(({ orgid, type }) => `${orgid} ${type}`)).toEqual([
    'first upcoming',
    'first past',
    'first past',
  ]);
});

// The held answer has one row and the usual one three, so the count tells which of them was drawn.
test('the answer for a tab is dropped once the other one has been asked for', async () => {
  const phone = openEvents('Eventbrite', block('Eventbrite', 'first'));
  await until('the list', () => shown('.ui-row').length === 3);
  phone.plan({ method: 'appEventBrite_Json', answer: '{"1":{"title":"Earlier"}}', held: true });
  const earlier = call('showPastEventbrite');
  // Index 1 is the second request, as opening the page has already sent the first. Waiting for it
  // makes sure that the held answer is really under way.
  await until('its request', () => sent(phone, 'appEventBrite_Json')[1]);
  phone.release();
  // The other tab is asked for right after the release, before the earlier call can go on.
  await Promise.all([earlier, call('showFutureEventbrite')]);
  expect(shown('.ui-row')).toHaveLength(3);
});

// Only Eventful counts as a source here: " Bandsintown" has a blank in front, and "constructor" is
// no key of the sources' own. So the list opens by itself and the event lies at level 2, not 3.
test('an event from outside runs nothing and commands nothing', async () => {
  const phone = openEvents(
    'Eventful, Bandsintown,constructor',
    block('Eventful', 'jazz'),
    block('Bandsintown', 'x'),
  );
  // Each value tries a different way out: tags and an apostrophe in the title, the host's
  // separators in the venue and in a link, and schemes other than http. The event also stands
  // without a list around it.
  const event = {
    title: "Nora's <i>night</i>",
    start_time: '2015-03-05 19:30:00',
    venue_address: 'Quay&&7',
    latitude: 1,
    longitude: 2,
    url: 'intent://x',
    description: `<img src="x" onerror="window.name='ran'"><a href="http://a.example/@@@@@false">a</a>
<a href="mailto:a@b.example">b</a><a href="file:///data/x">c</a><a href="sms:1">d</a>`,
  };
  phone.plan({
    method: 'outside/eventful/json/events/search',
    body: JSON.stringify({ total_items: '1', events: { event } }),
  });
  await tapShown('.ui-row');
  expect([shown('h1')[0]?.textContent, level()]).toEqual(['Noras <i>night</i>', 2]);
  // Of the four links only the mail address keeps an href. The website opens through its onclick,
  // and the file and sms links get neither.
  expect([shown('[onerror]'), shown('a[href]').map((link) => link.textContent)]).toEqual([[], ['b']]);
  // The address with "intent:" is no website, so the ticket button is missing.
  expect(shown('.ui-btn').map((button) => button.textContent)).toEqual(['Map']);
  expect(persistent.get('eventPageLink2')).toBeNull();
  await tapShown('.ui-btn');
  await tapShown('.feed-text a');
  // Separators inside a value are gone: "Quay&&7" arrives as "Quay 7", and the link's own "@@@@@"
  // doesn't add a second field to the command.
  expect(phone.requests()).toEqual(['maplocation:1&&2&&Quay 7', 'showhttp://a.example/false@@@@@true']);
});

// Three sources that find nothing by different means, all ending in the same message.
test.each([
  ['Eventful', 'outside/eventful/json/events/search', '{"total_items":"0"}'],
  ['Bandsintown', 'outside/bandsintown/artists/x/events.json', '[]'],
  ['Songkick', '', ''],
])('%s without events', async (kind, method, body) => {
  const phone = openEvents(kind, block(kind, 'x'));
  phone.plan({ method, body });
  await expectAlert(phone, 'No Data Found');
});

test.each([
  ['FacebookEvent', 'FBUserName', 'https://www.f.example/www', 'https://touch.f.example/www?v=events'],
  ['Google', 'GoogleUsername', 'id', 'dates=&showPrint=0&showTabs=0&showCalendars=0&mode=AGENDA&src=id'],
  ['bookmyshow', 'link', 'http://b.example', 'http://b.example'],
])('%s is a website', async (kind, field, value, address) => {
  // The kind is named twice, so its one block is read twice and gives two links. The page then
  // shows its sources instead of opening the only one, and the second tile is tapped.
  const phone = openEvents(`${kind},${kind}`, block(kind, value, field));
  await tapShown('.tiles a', 1);
  expect([phone.requests()[0], level()]).toEqual([expect.stringContaining(address), 2]);
});

// The hours run through 12 and 0: 19 % 12 gives 7 PM, while 0 and 12 both give 12, told apart by
// AM and PM. Without an end there is no " To ". Bandsintown's line has no day, and its time stays
// at 19:30:00 despite the offset of -07:00. Text that is no date leaves both lines empty. The
// weekdays are compared in the spelling that the app shows.
test.each([
  [
    '2015-03-05 19:30:00',
    '2015-03-05 22:00:00',
    'Eventbrite',
    'Thrusday March 05 2015 (Z)',
    '7:30 PM To 10:00 PM',
  ],
  [
    '2015-03-01 00:15:00',
    '2015-03-01 12:15:00',
    'Eventbrite',
    'Sunday March 01 2015 (Z)',
    '12:15 AM To 12:15 PM',
  ],
  ['2015-03-03 09:05:00', '', 'Eventbrite', 'Tueday March 03 2015 (Z)', '9:05 AM'],
  ['2015-03-06T19:30:00-07:00', '', 'Bandsintown', 'Friday March 2015', '19:30:00'],
  ['soon', '', 'Eventful', '', ''],
] as const)('the lines of %s', (start, stop, kind, date, time) => {
  expect(dateLines(start, stop, 'Z', kind)).toEqual([date, time]);
});

// The badge keeps the day's leading zero and cuts the seconds off.
test('the badge, and events that lack things', () => {
  expect(badgeOf('2015-03-01 19:30:00')).toEqual({ month: 'MARCH', day: '01', year: '2015', time: '19:30' });
  // Artists may be a list or a single record. The null is dropped and the empty record kept, so
  // four entries give three rows, the last with the substitute picture and an empty title.
  const reply = [
    { artists: [{ image_url: 'a' }], ticket_url: 'http:\\/\\/t' },
    { artists: { image_url: 'b' } },
    null,
    {},
  ];
  expect(eventRows(reply, 'Bandsintown')).toMatchObject([
    { imageUrl: 'a', eventUrl: 'http://t' },
    { imageUrl: 'b', cityName: '' },
    { imageUrl: 'images/bandsintownEvent.png', title: '' },
  ]);
});
