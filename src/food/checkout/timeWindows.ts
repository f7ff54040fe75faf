/** Whether a wished time of delivery or pick-up suits the store. Times are HHMM numbers of the phone's clock. */
import { later } from '../cart/storeHours';

export interface TimeWindow {
  opening: number;
  /** Above 2400 in the night after midnight. */
  closing: number;
}

export interface TimeWish {
  /** NaN when none was chosen. */
  time: number;
  now: Date;
  /** The minutes that the kitchen needs. */
  lead: number;
  /** A null stands for hours that aren't known: any time that isn't too soon will do. */
  windows: readonly (TimeWindow | null)[];
  /** Otherwise a time is only refused for being too soon. */
  required: boolean;
  /** No time is too soon. */
  exempt?: boolean;
  /** The first time that a window serves; by the clock, unless a variant counts otherwise. */
  readyAt?(opening: number, lead: number): number;
}

export type TimeFault =
  { kind: 'too soon' | 'no time' | 'outside' } | { kind: 'after opening'; opening: number };

/** The windows are tried in their order until one accepts; of those that don't, the last one tells why. */
export function timeFault(wish: TimeWish): TimeFault | undefined {
  const { time, now, lead, windows, required, exempt, readyAt = later } = wish;
  const earliest = later(now.getHours() * 100 + now.getMinutes(), lead) % 2400;
  // The first hour after midnight always belongs to the day before.
  const wished = time < 60 ? time + 2400 : time;
  let fault: TimeFault | undefined;
  for (const window of windows) {
    const at = window ? placeIn(window, wished, earliest) : { time: wished, earliest };
    if (at && at.time < at.earliest && !exempt) return { kind: 'too soon' };
    if (!window) fault = undefined;
    else if (at && (isAllDay(window) || at.time >= readyAt(window.opening, lead))) return undefined;
    else if (at) fault = { kind: 'after opening', opening: window.opening };
    else if (required && Number.isNaN(time)) return { kind: 'no time' };
    else fault = { kind: 'outside' };
  }
  return required ? fault : undefined;
}

/** The wished and the earliest time as this window counts them; undefined when the wish lies outside it. */
function placeIn(window: TimeWindow, wished: number, earliest: number) {
  const { opening, closing } = window;
  if (wished <= closing - 2400 && wished < opening) {
    return { time: wished + 2400, earliest: earliest <= closing - 2400 ? earliest + 2400 : earliest };
  }
  const isWithin = wished >= opening && wished <= (isAllDay(window) ? 2459 : closing);
  return isWithin ? { time: wished, earliest } : undefined;
}

const isAllDay = ({ opening, closing }: TimeWindow): boolean => opening === 0 && closing === 2400;

/** From the two stored lists. A closing time of less than two characters is none. */
export function windowsIn(openings: string, closings: string): (TimeWindow | null)[] {
  const opening = openings.split(',');
  return closings
    .split(',')
    .map((closing, i) =>
      closing.trim().length < 2 ? null : { opening: Number(opening[i]) || 0, closing: Number(closing) },
    );
}

/** "09:00 AM", "17:30 PM". */
export function openingText(opening: number): string {
  const time = opening > 2400 ? opening - 2400 : opening;
  const digits = String(time).padStart(4, '0');
  return `${digits.slice(0, 2)}:${digits.slice(2)} ${time < 1200 ? 'AM' : 'PM'}`;
}
