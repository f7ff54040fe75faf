/** Clock times and durations are HHMM numbers: 21:05 is 2105. The night after midnight counts on from 2400. */
import { wholeIn } from '../../commerce/money';
import { plainDigits, twoDigits } from '../../platform/digits';
import { expose } from '../../platform/operations';

declare module '../../platform/operations' {
  interface Operations {
    convert_to_24h: typeof convert_to_24h;
  }
}

/** One window of opening, as the texts that are stored. */
export interface StoreHours {
  opening: string;
  working: string;
  closing: string;
}

/** From an opening time ("9:30 AM", "09:30") and working hours ("8:45"). Without them a store is open all day. */
export function storeHours(opensAt = '', worksFor = ''): StoreHours {
  const opening = isBlank(opensAt)
    ? '0'
    : /[ap]m/i.test(opensAt)
      ? convert_to_24h(opensAt)
      : digitsOf(opensAt);
  const working = isBlank(worksFor) ? '2400' : digitsOf(worksFor);
  return {
    opening,
    working,
    closing: String(later(wholeIn(opening) || 0, minutesOf(wholeIn(working) || 0))),
  };
}

/** "9:05 PM" gives "2105", "12:30 AM" gives "030". What holds no time opens at midnight. */
function convert_to_24h(text: string): string {
  const [, hour = '0', minutes = '0', meridian = ''] =
    /(\d+)(?::(\d+))?(?::\d+)?\s*([ap])?/i.exec(plainDigits(text)) ?? [];
  const hours = meridian
    ? (Number(hour) % 12) + (/p/i.test(meridian) || Number(hour) > 12 ? 12 : 0)
    : Number(hour);
  return `${hours}${twoDigits(Number(minutes))}`;
}

/** A typed time of day, such as "19:30", "7:30 PM" or "٧:٣٠ م"; NaN for what is none. */
export function clockTime(typed: string): number {
  const plain = plainDigits(typed.trim())
    .replace(/ص(باح\S*)?\.?$/, 'am')
    .replace(/م(ساء\S*)?\.?$/, 'pm');
  const parts = /^([01]?\d|2[0-3])(?:[:.]?([0-5]\d))?\s*(?:([ap])\.?m\.?)?$/i.exec(plain);
  const [, hour = '', minutes = '', meridian = ''] = parts ?? [];
  if (!minutes && !meridian) return Number.NaN;
  return Number(convert_to_24h(`${hour}:${minutes || '00'} ${meridian}`));
}

/** A time moved on by some minutes; it may pass 2400. */
export function later(time: number, minutes: number): number {
  const sum = minutesOf(time) + minutes;
  return Math.floor(sum / 60) * 100 + (sum % 60);
}

/** "0905" for 905. */
export const fourDigits = (time: number): string => String(time).padStart(4, '0');

/** "09:30" gives "0930". */
const digitsOf = (time: string): string => plainDigits(time).replace(':', '');

const minutesOf = (time: number): number => Math.floor(time / 100) * 60 + (time % 100);
const isBlank = (entry: string): boolean => ['', 'none'].includes(entry.trim());

expose({ convert_to_24h });
