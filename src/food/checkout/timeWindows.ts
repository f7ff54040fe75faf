/** Whether a wished time of delivery or pick-up suits the store. Times are HHMM numbers of the phone's clock. */
import { fourDigits, later } from '../cart/storeHours';

interface TimeWindow {
  opening: number;
  /** Above 2400 in the night after midnight. */
  closing: number;
}

export interface TimeWish {
  /** NaN when none was chosen, or what was typed is none. */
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
  const { time, lead, windows, required, exempt, readyAt = later } = wish;
  if (required && Number.isNaN(time)) return { kind: 'no time' };
  let fault: TimeFault | undefined;
  for (const window of windows) {
    const at = window ? placeIn(window, time) : time;
    if (at !== undefined && !exempt && isTooSoon(wish, window)) return { kind: 'too soon' };
    if (!window) fault = undefined;
    else if (at !== undefined && (isAllDay(window) || at >= readyAt(window.opening, lead))) return undefined;
    else if (at !== undefined) fault = { kind: 'after opening', opening: window.opening };
    else fault = { kind: 'outside' };
  }
  return required ? fault : undefined;
}

/** The wished time as this window counts it; undefined when it lies outside. */
function placeIn({ opening, closing }: TimeWindow, time: number): number | undefined {
  return [time + 2400, time].find((at) => at >= opening && at <= closing);
}

/**
 * A wish before the present time of day is meant for later where it lies in the night that is still to come, or where
 * the kitchen can't be ready today. Otherwise it has been missed.
 */
function isTooSoon({ time, now, lead }: TimeWish, window: TimeWindow | null): boolean {
  const present = now.getHours() * 100 + now.getMinutes();
  const earliest = later(present, lead);
  // A time before 6:00 means the coming night only in the evening, and only where the kitchen may be open then. By day "2:30"
  // is a mistyped 14:30.
  const nightEnds = present < 1800 || (window && window.opening > 0) ? 60 : 600;
  const isNight = (at: number) =>
    at < nightEnds || (window !== null && at < window.opening && at <= window.closing - 2400);
  const isTomorrow = time < present && (earliest >= 2400 || (isNight(time) && !isNight(present)));
  return time + (isTomorrow ? 2400 : 0) < earliest;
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
  const digits = fourDigits(time);
  return `${digits.slice(0, 2)}:${digits.slice(2)} ${time < 1200 ? 'AM' : 'PM'}`;
}
