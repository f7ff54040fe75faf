/** The dates of stamp cards have the day first; those of the points card have the month first. */

import { plainDigits, twoDigits } from '../../platform/digits';
import { getMonthLoyalty } from '../../shell/monthNames';

export function startOf(written: string): { day: string; month: string; year: string } {
  const [day = '', month = '', year = ''] = written.trim().split(written.includes('-') ? '-' : '/');
  return { day, month, year };
}

/** "25-Dec-2016"; what is no such date stays as it is. */
export function endText(written: string): string {
  const [day, month, year] = written.trim().split('/');
  return year === undefined ? written.trim() : `${day}-${getMonthLoyalty(month)}-${year}`;
}

/**
 * The instants between which a card takes stamps: from the beginning of its start date to the end of its last day, or
 * for a year. A date that can't be read gives NaN, which lies before and after nothing.
 */
export function validityWindow(from: string, to: string): [validFrom: number, validTo: number] {
  const { day, month, year } = startOf(from);
  const end = to.split('/');
  return [
    midnight([day, month, year]),
    end.length === 3 ? midnight(end, { days: 1 }) : midnight([day, month, year], { years: 1 }),
  ];
}

function midnight(date: string[], later: { days?: number; years?: number } = {}): number {
  const [day = NaN, month = NaN, year = NaN] = date.map((part) => Number.parseInt(plainDigits(part), 10));
  return new Date(year + (later.years ?? 0), month - 1, day + (later.days ?? 0)).getTime();
}

/** "05/03/2016" */
export const writtenDate = (date: Date): string =>
  [date.getDate(), date.getMonth() + 1, date.getFullYear()].map(twoDigits).join('/');
