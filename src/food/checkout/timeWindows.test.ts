/*
 * Pins down how store hours and typed times become HHMM numbers, and which wishes `timeFault`
 * refuses. The tables go from reading text, through judging a wish at a fixed present time, to
 * naming an opening time in a message. Wishes are built from the same comma-separated lists that
 * the checkout reads, so `windowsIn` is tested along the way.
 */
import { expect, test } from 'vitest';
import { clockTime, storeHours } from '../cart/storeHours';
import { openingText, type TimeWish, timeFault, windowsIn } from './timeWindows';

// The third column holds opening, working time and closing. A closing time runs past 2400 instead
// of wrapping: 2000 and 600 give 2600. Without a readable working time the store is open for 2400.
test.each([
  ['9:30 AM', '8:45', '930 845 1815'],
  ['8:00 PM', '6:00', '2000 600 2600'],
  ['12:30 AM', '1:30', '030 130 200'],
  ['12:00pm', '1:00', '1200 100 1300'],
  ['9 PM', '2:00', '2100 200 2300'],
  ['09:30', '08:00', '0930 0800 1730'],
  ['٩:٣٠ PM', '۸:۴۵', '2130 845 3015'],
  ['٠٩:٣٠', '٠٨:٠٠', '0930 0800 1730'],
  [' ', 'none', '0 2400 2400'],
  ['7:00 AM', undefined, '700 2400 3100'],
])('a store that opens at %j for %j', (opening, working, stored) => {
  expect(Object.values(storeHours(opening, working)).join(' ')).toBe(stored);
});

// A marker doesn't shift an hour that is already past noon, so "17:30 PM" stays 1730. A number
// followed by some other word is no time.
test.each<[string, number]>([
  ['19:45', 1945],
  ['9:05', 905],
  ['0905', 905],
  ['7:45 PM', 1945],
  ['7 p.m.', 1900],
  ['12:30am', 30],
  ['17:30 PM', 1730],
  ['١٤:٣٠', 1430],
  ['٧:٣٠ م', 1930],
  ['7:30 م.', 1930],
  ['9 صباحًا', 900],
  ['9 مارس', Number.NaN],
  ['12:75', Number.NaN],
  ['25:00', Number.NaN],
  ['soon', Number.NaN],
  ['', Number.NaN],
])('the time %j is read as %d', (typed, time) => {
  // `toBe` compares with `Object.is`, so NaN equals NaN here.
  expect(clockTime(typed)).toBe(time);
});

/**
 * Splits HHMM: 1230 gives 12 hours and 30 minutes. The date is built in local time because
 * `timeFault` reads local hours, so the zone of the machine doesn't matter.
 */
const at = (time: number) => new Date(2024, 0, 15, Math.floor(time / 100), time % 100);
const NONE = Number.NaN;

// The columns are openings, closings, present time, lead, wished time, expected kind and changes
// to the wish. The last window to refuse gives the reason: 1110 is 'after opening' for the window
// from 1100, but the one from 1700 turns that into 'outside'.
test.each<[string, string, number, number, number, string | undefined, Partial<TimeWish>?]>([
  ['1100,1700', '1400,2200', 900, 30, 1230, undefined],
  ['1100,1700', '1400,2200', 900, 30, 1500, 'outside'],
  ['1100,1700', '1400,2200', 900, 30, 1710, 'after opening'],
  ['1100,1700', '1400,2200', 900, 30, 1110, 'outside'],
  ['1100,1700', '1400,2200', 900, 30, NONE, 'no time'],
  ['1130', '2200', 900, 45, 1215, undefined],
  ['1130', '2200', 900, 45, 1200, 'after opening'],
  ['900', '2200', 1245, 30, 1314, 'too soon'],
  ['900', '2200', 1245, 30, 1315, undefined],
  ['900', '2200', 1245, 30, 1314, undefined, { exempt: true }],
  // Around midnight
  ['900', '2359', 2330, 45, 1000, undefined],
  ['2000', '2500', 2100, 30, 30, undefined],
  ['2000', '2359', 2100, 30, 30, 'outside'],
  ['1800', '2600', 2100, 30, 130, undefined],
  ['1800', '2600', 2100, 30, 201, 'outside'],
  ['1800', '2600', 100, 30, 115, 'too soon'],
  ['0', '2400', 2100, 30, 30, undefined],
  ['0', '2400', 2300, 90, 115, undefined],
  ['0', '2400', 2100, 20, 130, undefined],
  ['0', '2400', 1300, 20, 230, 'too soon'],
  ['500', '2000', 1900, 20, 530, 'too soon'],
  ['1800', '2600', 300, 30, 100, undefined],
  ['1800', '2600', 2330, 30, 2335, 'too soon'],
  ['1800', '2600', 2330, 45, 10, 'too soon'],
  ['1800', '2600', 20, 30, 5, 'too soon'],
  ['1800', '2600', 145, 30, 130, 'too soon'],
  ['1800', '2600', 20, 30, 1900, undefined],
  ['0', '600', 2200, 30, 30, undefined],
  // Without hours, and where no time is required
  ['', '', 1200, 30, 1300, undefined],
  ['', '', 1200, 30, 1215, 'too soon'],
  ['', '', 1200, 30, NONE, 'no time'],
  ['0', '2359', 1200, 30, NONE, undefined, { required: false }],
  ['0', '2359', 1200, 30, 1215, 'too soon', { required: false }],
  ['0', '2359', 2100, 10, 130, undefined, { required: false }],
])(
  'open %j to %j, at %i with %i minutes of lead, %d is refused as %s',
  (openings, closings, now, lead, time, kind, more) => {
    // Two empty lists give a single null window, which stands for unknown hours.
    const windows = windowsIn(openings, closings);
    // `more` is spread last so that a row can override `required`.
    expect(timeFault({ time, now: at(now), lead, windows, required: true, ...more })?.kind).toBe(kind);
  },
);

// The wish wraps at midnight: at 23:45 it is 00:15, which must count as tomorrow. A failure lists
// the refused minutes of the day.
test('a kitchen that never closes takes an order for half an hour later at every minute of the day', () => {
  const { opening, closing } = storeHours('12:00 AM', '24:00');
  const clock = (minutes: number) => (Math.floor(minutes / 60) % 24) * 100 + (minutes % 60);
  const refused = Array.from({ length: 1440 }, (_, minute) => minute).filter((minute) =>
    timeFault({
      time: clock(minute + 30),
      now: at(clock(minute)),
      lead: 20,
      windows: windowsIn(opening, closing),
      required: true,
    }),
  );
  expect(refused).toEqual([]);
});

// The suffix is added to a 24-hour time, hence "17:30 PM". 2430 loses 2400 first and becomes
// "00:30 AM".
test('an opening time is named with four digits', () => {
  expect([900, 1730, 2430].map(openingText)).toEqual(['09:00 AM', '17:30 PM', '00:30 AM']);
});
