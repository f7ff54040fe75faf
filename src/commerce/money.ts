import { plainDigits, twoDigits } from '../platform/digits';
import { expose } from '../platform/operations';
import { barePrice } from '../platform/prices';
import { type PersistentKeys, persistent } from '../platform/stores';

declare module '../platform/operations' {
  interface Operations {
    formatCurrency: typeof formatCurrency;
  }
}

/** An amount as stores, replies and fields hold it. */
export type AmountText = string | number | null | undefined;

/** The number that a text begins with, also as an owner writes it: "1,250.00", "12,50", "€4". NaN when there is none. */
export const numberIn = (text: AmountText): number => Number.parseFloat(barePrice(String(text)));

/** As `numberIn`, but what is no number counts as 0: no sum may become "NaN". */
export function amountIn(text: AmountText): number {
  const amount = numberIn(text);
  return Number.isFinite(amount) ? amount : 0;
}

export const storedAmount = (key: keyof PersistentKeys & string): number => amountIn(persistent.get(key));

/** The whole number that a text begins with; NaN when there is none. */
export const wholeIn = (text: AmountText): number => Number.parseInt(plainDigits(String(text)), 10);

/** "12.50". Rounds the exact value of the number, so 1.005 gives 1.00. */
export const twoDecimals = (amount: AmountText): string =>
  amountIn(amount).toFixed(2).replace('-0.00', '0.00');

/** The number that `twoDecimals` writes; as a text it is the shortest one, such as 7.8 or 22. */
export const inCents = (amount: AmountText): number => Number(twoDecimals(amount));

/** Frees a result of what binary sums leave: 29.99 less 20 % is 23.992, and not 23.991999999999997. */
export const withoutNoise = (amount: number): number => Number(amount.toFixed(9));

/** "1,234.50", for display only: it doesn't read back as a number. Unlike `twoDecimals` it rounds 1.005 up. */
export function formatCurrency(num: AmountText, decimal: number): string {
  const given = Number(String(num).replace(/[$,]/g, ''));
  const amount = Number.isFinite(given) ? given : 0;
  const cents = Math.floor(Math.abs(amount) * 100 + 0.50000000001);
  const units = String(Math.floor(cents / 100)).replace(/\B(?=(\d{3})+$)/g, ',');
  const fraction = decimal === 1 ? `.${twoDigits(cents % 100)}` : '';
  return `${amount < 0 ? '-' : ''}${units}${fraction}`;
}

expose({ formatCurrency });
