/** Prices as owners write them. */
import { plainDigits } from './digits';

/** The number in an owner's price, which can stand beside its currency, as in "€12.50" and "12.50 EUR". */
export function barePrice(written: string): string {
  const price = plainDigits(String(written));
  return /\d/.test(price)
    ? plainPrice(price.replace(/^(\p{L}+\.?|[^\p{L}\d.,+-])+|(?<=\d)\D+$/gu, ''))
    : written;
}

/**
 * An owner's price as a number is written. Its last sign is the decimal one in "12,50", "1.200,50" and "1,200.50"; in
 * "1,200" and "1.234.567" the signs part the thousands.
 */
export function plainPrice(written: string): string {
  const price = written.replace(/(\d)[\s'’](?=\d{3}\b)/g, '$1').trim();
  const hasDecimalComma = /^(\d+,\d{1,2}|0,\d+|\d{1,3}(\.\d{3})+,\d+)$/.test(price);
  if (hasDecimalComma) return price.replaceAll('.', '').replace(',', '.');
  return /^\d{1,3}(\.\d{3}){2,}$/.test(price) ? price.replaceAll('.', '') : price.replaceAll(',', '');
}
