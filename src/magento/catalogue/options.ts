import { amountIn, twoDecimals } from '../../commerce/money';
import type { Pair } from '../store/replies';

/** What an option set shows while nothing is chosen. */
export const NO_CHOICE = 'select';

export interface OptionSet {
  caption: string;
  /** Each option's key, and its label, percentage and amount joined by "###". */
  options: Pair[];
}

/** A configurable product's nested entries: "label" opens a set, "<attribute key>label" names a key, all else is an option. */
export function optionsIn(entries: readonly Pair[]): { sets: OptionSet[]; attributeKeys: string[] } {
  const sets: OptionSet[] = [];
  const attributeKeys: string[] = [];
  for (const [key, value] of entries) {
    if (key === 'label') sets.push({ caption: value, options: [] });
    else if (key.includes('label')) attributeKeys.push(key.slice(0, key.indexOf('label')));
    else if (value !== '') sets.at(-1)?.options.push([key, value]);
  }
  return { sets, attributeKeys };
}

/** The percent field alone decides what an option adds: a label may hold a percent sign too. */
function fieldsOf(option: string): { label: string; percent: number; amount: number } {
  const [label = '', percent, amount] = option.split('###');
  return { label, percent: amountIn(percent), amount: amountIn(amount) };
}

export function optionLabel(option: string): string {
  const { label, percent, amount } = fieldsOf(option);
  return `${label},$${percent === 0 ? twoDecimals(amount) : `${percent}%`}`;
}

export const priceWith = (base: number, chosen: readonly string[]): number =>
  chosen
    .map(fieldsOf)
    .reduce((price, { percent, amount }) => price + (percent === 0 ? amount : (base * percent) / 100), base);
