/** For reading JSON from outside, which may be none, and where any value may be missing or of another type. */

/** The value of a JSON text; undefined when the text is no JSON. */
export function jsonIn<Value = unknown>(text: string): Value | undefined {
  try {
    return JSON.parse(text);
  } catch {
    return undefined;
  }
}

/**
 * The entries of a list from outside; undefined for what is no list. Some services write a single entry without a list
 * around it, and a list with gaps as an object with numbered keys. What is no entry is passed over.
 */
export function listIn<Entry = Record<string, unknown>>(
  value: unknown,
  isEntry: (value: unknown) => boolean = isRecord,
): Entry[] | undefined {
  const entries = Array.isArray(value) ? value : isNumbered(value) ? Object.values(value) : undefined;
  if (entries) return entries.filter(isEntry);
  return isEntry(value) ? [value as Entry] : undefined;
}

/** For lists whose records are known by a member that each of them has, and that a message in their place hasn't. */
export const recordWith =
  (name: string) =>
  (value: unknown): boolean =>
    isRecord(value) && (value[name] ?? null) !== null;

const isNumbered = (value: unknown): value is Record<string, unknown> =>
  isRecord(value) && Object.keys(value).every((key) => /^\d+$/.test(key));

/** The entries of a list that comes as JSON; none when the text is anything else. */
export const jsonListIn = <Entry = Record<string, unknown>>(
  text: string,
  isEntry?: (value: unknown) => boolean,
): Entry[] => listIn<Entry>(jsonIn(text), isEntry) ?? [];

/** For a reply that should be a word or a sentence: nothing, markup or JSON is neither, and must not pass for one. */
export const isStrayData = (reply: string): boolean => /^\s*(?:[<[{]|(?:null)?\s*$)/.test(reply);

export const isRecord = (value: unknown): value is Record<string, unknown> =>
  typeof value === 'object' && value !== null && !Array.isArray(value);

/** Ids, counts and flags come as numbers or as texts. Anything else is the empty text. */
export const words = (value: unknown): string =>
  typeof value === 'string' || typeof value === 'number' ? String(value) : '';

/** The member at the end of a path, if there is one. */
export const memberAt = (value: unknown, ...path: string[]): unknown =>
  path.reduce((owner, name) => (owner instanceof Object ? Reflect.get(owner, name) : undefined), value);

/** That member as text; empty for what is missing or no plain value. */
export const textAt = (value: unknown, ...path: string[]): string => words(memberAt(value, ...path));
