/*
 * Follows the contact page from its definition to what the host is asked. open draws the rows in a
 * given layout, tapRow taps one of them, and found gives the device a position for the map tests.
 * The section has coordinates of its own, 1.5 and 2.5, which a place without others falls back on.
 */
import { expect, test, vi } from 'vitest';
import { startPhone, until } from '../../test/phone';
import { all } from '../platform/elements';
import { activePage } from '../platform/pages';
import { persistent, session } from '../platform/stores';
import { getcontact } from './contact';

/**
 * The last argument adds fields that only some kinds have, such as the text of an SMS or a place's
 * own coordinates.
 */
const row = (kind: string, value: string, more = '') =>
  `<contactUsrow><image>${kind}</image><innerimage>icon-x</innerimage><text>Label</text><subtext>${value}</subtext>${more}</contactUsrow>`;

function open(layout: string, ...rows: string[]) {
  const phone = startPhone({
    definition: `<contactUs indexval="0"><title>T</title>${rows.join('')}<latitude>1.5</latitude><longitude>2.5</longitude></contactUs>`,
  });
  // Has to be set before the page is drawn and tapped, since the layout changes both the request
  // and what is sent of a place.
  persistent.set('layout', layout);
  getcontact(0);
  return phone;
}

/**
 * A row that isn't there is skipped silently; the missing request then fails the test.
 */
const tapRow = (n = 0) => all('.contact-page > a')[n]?.click();

const found = (latitude: number, longitude: number) =>
  vi
    .spyOn(navigator.geolocation, 'getCurrentPosition')
    .mockImplementation((success) => success({ coords: { latitude, longitude } } as GeolocationPosition));

test.each([
  ['list', row('email', 'a@b.example'), 'a@b.example', 'showmailto:a@b.example'],
  ['list', row('phone', '+1 (2)'), '+1 (2)', 'showtel:+1 (2)'],
  ['list', row('sms', '12', "<smstext>it's me &amp; you</smstext>"), '12', "sms:12?&body=it's me & you"],
  ['list', row('link', 'https://a.example/x'), 'a.example/x', 'showhttps://a.example/x'],
  ['bottom', row('link', 'www.a.example'), 'www.a.example', 'bottomhttp://www.a.example'],
])('Layout %s: %s shows %s and asks the host for %s', (layout, rows, shown, request) => {
  const phone = open(layout, rows);
  expect(all('.contact-page .value')[0]?.textContent).toBe(shown);
  tapRow();
  expect(phone.requests()).toEqual([request]);
});

test('A row of an unknown kind shows, but nothing can be tapped', () => {
  const phone = open('list', row('fax', '1'), row('skype', 'quorvel'));
  tapRow(0);
  tapRow(1);
  // Both rows are drawn, but only the one for Skype has an address to follow.
  expect(all('.contact-page > a[href]')).toHaveLength(1);
  expect(phone.calls).toMatchObject([{ name: 'callSkype', args: ['quorvel'] }]);
});

// A place marked 'latlong' goes by its own coordinates, 7 and 8, and they also become its name. An
// Arabic name is left empty in the list layout but sent in the bottom one.
test.each([
  ['list', row('map', 'Old Town'), '1.5&&2.5&&Old Town'],
  [
    'list',
    row('map', 'x', '<latitude>7</latitude><longitude>8</longitude><addressType>latlong</addressType>'),
    '7&&8&&7,8',
  ],
  ['list', row('map', 'شارع'), '1.5&&2.5&&'],
  ['bottom', row('map', 'شارع'), '1.5&&2.5&&شارع'],
])('Layout %s: the place %s goes to the map', async (layout, place, fields) => {
  found(50, 9);
  const phone = open(layout, place);
  tapRow();
  await until('the map', () => phone.requests().length);
  // The first case reads 'gpslocation:11.5&&2.5&&Old Town&&50&&9': the 1 before the fields belongs
  // to the request and not to the latitude. The device's position comes last.
  expect(phone.requests()).toEqual([`gpslocation:1${fields}&&50&&9`]);
  expect([session.get('pageLevel'), activePage()?.id]).toEqual(['2', 'page8']);
});

test('Without the device’s position a place shows without the way to it', async () => {
  // Fails a moment later and not at once, so that the loader can be seen between the tap and the
  // failure.
  vi.spyOn(navigator.geolocation, 'getCurrentPosition').mockImplementation((_, fail) =>
    setTimeout(() => fail?.({ code: 1 } as GeolocationPositionError)),
  );
  const phone = open('list', row('map', 'Old Town'));
  const isBusy = () => document.querySelector<HTMLElement>('.quorvel-loader')?.hidden === false;
  tapRow();
  expect(isBusy()).toBe(true);
  await until('the end of the wait', () => !isBusy());
  // The place is the same as with a position, but the two fields for the device are gone.
  expect(phone.calls).toMatchObject([
    { name: 'showDirectoryOnMap', args: ['mappagedir:1.5&&2.5&&Old Town'] },
  ]);
});
