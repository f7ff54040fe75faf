import { documentIn, elementsIn } from '../../platform/definition';

export type Pair = readonly [key: string, value: string];
export type StoreRecord = Partial<Record<string, string>>;

/** A reply of the store. Its elements count wherever they stand. */
export interface Reply {
  /** The store's message when the call has failed. */
  fault: string | null;
  /** The answer of a resource that gives one value. */
  value: string | null;
  /** Every entry of every map, in the reply's order. */
  pairs: Pair[];
  /** The maps that stand inside an item, each with its entries: the records of a list, a product's options. */
  maps: Pair[][];
  textOf(name: string): string | null;
}

/** Throws on what is no XML, such as the page of a network that wants a sign-in. */
export function readReply(text: string): Reply {
  const document = documentIn(text);
  const elements = elementsIn(document, '*');
  const textOf = (name: string) => named(elements, name)?.textContent ?? null;
  const pairs: Pair[] = [];
  const maps = new Map<Element, Pair[]>();
  for (const item of elements.filter(({ localName }) => localName === 'item')) {
    const [key, value] = ['key', 'value'].map((name) => named(Array.from(item.children), name));
    if (!key) continue;
    // A value that is a map has no text of its own: its entries follow.
    const pair: Pair = [key.textContent ?? '', value?.childElementCount ? '' : (value?.textContent ?? '')];
    pairs.push(pair);
    const map = item.parentElement;
    if (!map?.closest('item')) continue;
    if (!maps.has(map)) maps.set(map, []);
    maps.get(map)?.push(pair);
  }
  return {
    fault: textOf('faultstring'),
    value: textOf('callReturn'),
    pairs,
    maps: [...maps.values()],
    textOf,
  };
}

const named = (elements: Element[], name: string) => elements.find(({ localName }) => localName === name);

export const recordOf = (pairs: readonly Pair[]): StoreRecord => Object.fromEntries(pairs);

/** The records of a list. Each is read by itself, so one that lacks a key shifts no values into the next. */
export const recordsIn = ({ maps }: Reply, ...needed: string[]): StoreRecord[] =>
  maps.map(recordOf).filter((record) => needed.every((key) => key in record));

/** The store answers some refusals with a plain text in the place of an id. */
export const idIn = ({ value }: Reply): string | null => /^\s*(\d+)\s*$/.exec(value ?? '')?.[1] ?? null;
