/** An event's time is that of its place. So its text is taken apart, and never read in the phone's time zone. */
import { getMonthLoyalty } from '../../shell/monthNames';
import type { EventKind } from './eventRows';

/** Spelt as the published apps show them. */
const WEEKDAYS = ['Sunday', 'Monday', 'Tueday', 'Wednesday', 'Thrusday', 'Friday', 'Saturday'];

export function badgeOf(start: string): { month: string; day: string; year: string; time: string } {
  const { year, month, day, time } = partsOf(start);
  return { month: getMonthLoyalty(month, 'full').trim(), day, year, time: time.slice(0, 5) };
}

/** The two lines of the detail. Only Eventbrite's name the day of the month, and an end. */
export function dateLines(
  start: string,
  stop: string,
  zone: string,
  kind: EventKind,
): [date: string, time: string] {
  const { year, month, day, time } = partsOf(start);
  const weekday =
    year && WEEKDAYS[new Date(Date.UTC(Number(year), Number(month) - 1, Number(day))).getUTCDay()];
  const capitals = getMonthLoyalty(month, 'full').trim();
  const monthName = capitals.charAt(0) + capitals.slice(1).toLowerCase();
  if (kind !== 'Eventbrite') return [joined([weekday, monthName, year], ' '), time];
  return [
    joined([weekday, monthName, day, year, zone && `(${zone})`], ' '),
    time && joined([twelveHours(time), twelveHours(partsOf(stop).time)], ' To '),
  ];
}

/** Of "2015-03-05 19:30:00" and "2015-03-05T19:30:00+05:30"; what can't be read is empty. */
function partsOf(written: string): { year: string; month: string; day: string; time: string } {
  const [, year = '', month = '', day = '', time = ''] =
    /^(\d{4})-(\d\d?)-(\d\d?)(?:[ T](\d\d:[\d:]+))?/.exec(written.trim()) ?? [];
  return { year, month, day, time };
}

function twelveHours(time: string): string {
  const hour = Number(time.slice(0, 2));
  return time && `${hour % 12 || 12}${time.slice(2, 5)}${hour < 12 ? ' AM' : ' PM'}`;
}

export const joined = (parts: (string | undefined)[], between: string): string =>
  parts.filter(Boolean).join(between);
