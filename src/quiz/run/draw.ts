import { expose } from '../../platform/operations';

declare module '../../platform/operations' {
  interface Operations {
    UniqueRandom: typeof UniqueRandom;
  }
}

/** So many of a list, in a random order; all of them when the size is 0 or no number. */
export function draw<Item>(list: readonly Item[], size = 0): Item[] {
  const drawn = arrayShuffle(list);
  return size >= 1 ? drawn.slice(0, size) : drawn;
}

export function arrayShuffle<Item>(list: readonly Item[]): Item[] {
  const drawn = [...list];
  for (let last = drawn.length - 1; last > 0; last--) {
    const other = Math.floor(Math.random() * (last + 1));
    [drawn[last], drawn[other]] = [drawn[other] as Item, drawn[last] as Item];
  }
  return drawn;
}

const given = new Set<number>();

const UniqueRandom = {
  /** A whole number from 0 to one less than `maxNum`; none comes again before all have come. */
  generate(maxNum: number): number {
    if (given.size >= maxNum) given.clear();
    let number: number;
    do number = Math.round(Math.random() * (maxNum - 1));
    while (given.has(number));
    given.add(number);
    return number;
  },
};

expose({ UniqueRandom });
