import { type SessionKeys, session } from '../../platform/stores';
import type { PageType } from '../pageTypes';

/** One for each group of values: it keeps them for a page of that type, and answers the step that puts them back. */
const keepers: ((type?: string) => () => void)[] = [];

/**
 * The taps of a page also read values beside its screens, and another page of its kind writes its own there, even if it opens
 * nothing but a player of the host. The values named here (all, without names) are put back when their page comes back. Name
 * a page type as `of` where other pages read the values too: they are then put back on pages of that type alone, and
 * elsewhere stay as they were set last.
 */
export function keepWithPage<Values extends object>(
  values: Values,
  names = Object.keys(values) as (keyof Values)[],
  of?: PageType,
): void {
  keepers.push((type) => {
    if (of && type !== of) return () => {};
    const kept = names.map((name) => [name, copyOfList(values[name])] as const);
    return () => {
      for (const [name, value] of kept) values[name] = value;
    };
  });
}

/** The other page may write into the list itself. */
const copyOfList = <Value>(value: Value): Value =>
  Array.isArray(value) ? (value.slice() as typeof value) : value;

/** As `keepWithPage`, for keys of the session. */
export function keepKeysWithPage(...keys: (keyof SessionKeys & string)[]): void {
  keepers.push(() => {
    const kept = keys.map((key) => [key, session.get(key)] as const);
    return () => {
      for (const [key, value] of kept) {
        if (value === null) session.remove(key);
        else session.set(key, value);
      }
    };
  });
}

/** Keeps all of them for a page of that type that is about to be left; the answer puts them back. */
export function keepValues(type?: string): () => void {
  const steps = keepers.map((keep) => keep(type));
  return () => {
    for (const restore of steps) restore();
  };
}
