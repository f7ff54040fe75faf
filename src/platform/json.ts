/** For reading JSON from outside, which may be none, and where any value may be missing or of another type. */

/** The value of a JSON text; undefined when the text is no JSON. */
export function jsonIn<Value = unknown>(text: string): Value | undefined {
  try {
    return JSON.parse(text);
  } catch {
    return undefined;
  }
}

/** The entries of a JSON list; none when the text is anything else. */
export function jsonListIn<Entry = unknown>(text: string): Entry[] {
  const list = jsonIn(text);
  return Array.isArray(list) ? list : [];
}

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
