import type { TextName } from '../../catalogue/quorvel_language';
import { isNoNumber } from '../account/checks';
import { wholeIn } from '../money';

/** As typed. A card is never stored and never logged. */
export type Card = Record<'type' | 'number' | 'month' | 'year' | 'code' | 'holder', string>;

export type CardCheck = readonly [isWrong: (card: Card) => boolean, refusal: TextName];

/** In the order in which they are made. They catch slips of the finger; whether a card is valid, its bank knows. */
export const CARD_CHECKS = {
  number: [
    ({ number }) => isNoNumber(number) || number.length < 15 || number.length > 16,
    'ppleaseentervalidumber_food',
  ],
  month: [({ month }) => month === '' || wholeIn(month) > 12, 'ppleaseentervalidxpairyonth_food'],
  year: [({ year }) => year === '' || wholeIn(year) < 2016, 'ppleaseentervalidxpairyear_food'],
  code: [({ code }) => isNoNumber(code) || code.length < 3, 'pppleaseentervalidode_food'],
  holder: [({ holder }) => !isNoNumber(holder), 'ppleaseentervalidardolderame_food'],
} satisfies Record<string, CardCheck>;

export const cardRefusal = (
  card: Card,
  checks: readonly CardCheck[] = Object.values(CARD_CHECKS),
): TextName | undefined => checks.find(([isWrong]) => isWrong(card))?.[1];

/** A card's type, by the first digits of its number: each network has its own. */
export function cardType(number: string): 'visa' | 'mastercard' | 'amex' | 'discover' {
  if (/^3[47]/.test(number)) return 'amex';
  if (/^6(?:011|4[4-9]|5)/.test(number)) return 'discover';
  const head = Number(number.slice(0, 4));
  const isMastercard = (head >= 5100 && head < 5600) || (head >= 2221 && head <= 2720);
  return isMastercard ? 'mastercard' : 'visa';
}

/** The text of a `CardPaymentDetail`. */
export function cardDetail({ type, number, month, year, code, holder }: Card): string {
  const [firstName, lastName = ''] = holder.split(' ');
  return JSON.stringify({
    type,
    number,
    expireMonth: month,
    expireYear: year,
    cvv2: code,
    firstName,
    lastName,
  });
}
