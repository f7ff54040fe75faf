import { all } from '../platform/elements';
import { activePage } from '../platform/pages';

/** The sum of the prices chosen in the form on screen: of every list whose present value is a number. */
export function chosenTotal(): number {
  const lists = all('.appointment select', activePage() ?? document) as HTMLSelectElement[];
  const sum = lists.reduce((total, list) => total + priceOf(list), 0);
  // Sums of binary fractions are a hair off; what is shown, recorded and paid is one amount in cents.
  return Number(sum.toFixed(2));
}

/** Of a list with several choices only a single one counts, as it is written. */
function priceOf(list: HTMLSelectElement): number {
  if (!list.multiple) return numberIn(plainPrice(list.value));
  return list.selectedOptions.length === 1 ? numberIn(list.value) : 0;
}

const numberIn = (text: string): number => (/^\s*[+-]?(\d+\.?\d*|\.\d+)\s*$/.test(text) ? Number(text) : 0);

/** An owner's price as a number is written: "1,200" is 1200, and "12,50" is 12.50. */
export const plainPrice = (price: string): string =>
  /^\s*\d+,\d{1,2}\s*$/.test(price) ? price.replace(',', '.') : replaceCommaFromPrice(price);

/** Takes the comma of the thousands out. */
const replaceCommaFromPrice = (price: string): string => price.replace(',', '');
