import { listIn, recordWith } from '../../platform/json';
import { html, type Markup } from '../../platform/markup';
import { expose } from '../../platform/operations';
import { keptText, persistent } from '../../platform/stores';
import { type AmountText, amountIn, inCents, twoDecimals, wholeIn } from '../money';
import { rateMark, summaryRow } from './summaryRows';

declare module '../../platform/operations' {
  interface Operations {
    calculateMiscTax: typeof calculateMiscTax;
  }
}
declare module '../../platform/stores' {
  interface PersistentKeys {
    [entryKey: `${keyof MiscTaxEntry}${number}`]: string;
    /** The length of the service's list; an entry that is switched off leaves a gap. */
    noOfTax: string;
  }
}

/** One extra tax. Both carts store theirs under the same keys, each at every drawing. */
export interface MiscTaxEntry {
  /** Its name. */
  taxType: string;
  taxAmount: string;
  /** "Flat" for a fixed amount; anything else makes `taxAmount` a percentage. */
  taxRate: string;
}

/**
 * The stored extra taxes over a subtotal. Without a page name: their sum. With "json": the list for an order, or the
 * empty text. With any other: their summary rows as markup.
 */
export function calculateMiscTax(subtotal?: AmountText, pageName?: string): string {
  if (!pageName) return twoDecimals(miscTaxSum(storedMiscTaxes(), amountIn(subtotal)));
  if (pageName !== 'json') return miscTaxRows(subtotal).toString();
  if (entryCount() === 0) return '';
  return JSON.stringify(
    storedMiscTaxes().map(({ index, ...entry }) => ({
      ...entry,
      tax: twoDecimals(taxOf(entry, amountIn(subtotal))),
    })),
  );
}

/** Each tax counts as it is listed: in whole cents. */
export const miscTaxSum = (entries: readonly MiscTaxEntry[], subtotal: number): number =>
  entries.reduce((sum, entry) => sum + inCents(taxOf(entry, subtotal)), 0);

const taxOf = ({ taxAmount, taxRate }: MiscTaxEntry, subtotal: number): number =>
  taxRate === 'Flat' ? amountIn(taxAmount) : (subtotal * amountIn(taxAmount)) / 100;

/** Whether a row names the rate that its amount comes from. Those of an older script don't. */
export const miscTaxLook = { showsRate: true };

export const miscTaxRows = (subtotal: AmountText): Markup =>
  html`${storedMiscTaxes().map((entry) =>
    summaryRow({
      id: `newTax${entry.index}`,
      label: entry.taxType,
      note: miscTaxLook.showsRate ? rateMark(entry.taxAmount, entry.taxRate !== 'Flat') : '',
      amount: twoDecimals(taxOf(entry, amountIn(subtotal))),
    }),
  )}`;

export const storedMiscTaxes = (): (MiscTaxEntry & { index: number })[] =>
  Array.from({ length: entryCount() }, (_, index) => ({
    index,
    taxType: keptText(`taxType${index}`),
    taxAmount: keptText(`taxAmount${index}`),
    taxRate: keptText(`taxRate${index}`),
  })).filter((entry) => entry.taxType);

const entryCount = (): number => Math.max(wholeIn(persistent.get('noOfTax')) || 0, 0);

/** Stores the list of a service's reply in place of the one before; what is no list means no extra taxes. */
export function storeMiscTaxes(taxes: unknown): void {
  const list = listIn<Partial<MiscTaxEntry> & { status?: AmountText }>(taxes, recordWith('taxType'));
  if (!list) {
    persistent.remove('noOfTax');
    return;
  }
  list.forEach((entry, i) => {
    for (const member of ['taxType', 'taxAmount', 'taxRate'] as const) {
      if (amountIn(entry.status) > 0) persistent.set(`${member}${i}`, String(entry[member] ?? ''));
      else persistent.remove(`${member}${i}`);
    }
  });
  persistent.set('noOfTax', String(list.length));
}

expose({ calculateMiscTax });
