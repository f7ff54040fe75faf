import { plainDigits } from '../platform/digits';
import { expose } from '../platform/operations';

declare module '../platform/operations' {
  interface Operations {
    getMonthLoyalty: typeof getMonthLoyalty;
  }
}

const MONTHS = 'January February March April May June July August September October November December'.split(
  ' ',
);

/**
 * The name of a month (1 to 12, also "03"), English in every language: "MARCH" for "full", otherwise "Mar". What is no
 * month gives one blank.
 */
export function getMonthLoyalty(value: string | number | null | undefined, usageFor?: string): string {
  const name = MONTHS[Number(plainDigits(String(value))) - 1];
  if (!name) return ' ';
  return usageFor === 'full' ? name.toUpperCase() : name.slice(0, 3);
}

expose({ getMonthLoyalty });
