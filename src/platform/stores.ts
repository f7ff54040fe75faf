import { jsonIn } from './json';

/**
 * The web view's two stores of text values by key. Each module declares its keys beside the code that
 * owns them:
 *
 *   declare module './stores' { interface PersistentKeys { layout: string } }
 *
 * A numbered family is declared by its pattern: [key: `pageContainer${number}`]: string.
 * Both stores hold some equal names with different meanings, so there is no access to "either".
 */
export interface PersistentKeys {
  /** The running app definition, kept since the last update. */
  xml: string;
}
export interface SessionKeys {
  /** The text of the running app definition. */
  xml: string;
}

export interface Store<Keys> {
  /** The stored text; null when the key was never written. */
  get<Key extends keyof Keys & string>(key: Key): Keys[Key] | null;
  /** Stores a text; null is stored as the text "null". What a full store can't take lasts until the page is left. */
  set<Key extends keyof Keys & string>(key: Key, value: Keys[Key] | null): void;
  remove(key: keyof Keys & string): void;
  clear(): void;
}

/** The persistent values that found no space. */
const withoutRoom = new Map<string, string>();

/** Survives a restart of the app. */
export const persistent = storeIn<PersistentKeys>(() => localStorage, withoutRoom);

/** The text of a persistent key; empty when there is none, for which the text "null" can stand too. */
export function keptText(key: keyof PersistentKeys & string): string {
  const value: string | null = persistent.get(key);
  return value === null || value === 'null' ? '' : value;
}

/** A record that the app itself has stored as JSON; null when there is none, or none that can be read. */
export function keptRecord<Kept>(key: keyof PersistentKeys & string): Kept | null {
  return jsonIn<Kept>(keptText(key)) ?? null;
}

/** For what the user takes as saved: a full store keeps the former value, and the answer is false. */
export function keepForGood<Key extends keyof PersistentKeys & string>(
  key: Key,
  value: PersistentKeys[Key],
): boolean {
  try {
    localStorage.setItem(key, String(value));
  } catch {
    return false;
  }
  // An earlier value that found no space would hide this one.
  persistent.set(key, value);
  return true;
}

/** For texts that mean nothing without each other: where one of them finds no room, all last until the page is left. */
export function setTogether(
  values: readonly (readonly [key: keyof PersistentKeys & string, value: string])[],
): void {
  // Outdated ones make room, and must not be there at the next start.
  for (const [key] of values) persistent.remove(key);
  for (const [key, value] of values) persistent.set(key, value);
  if (!values.some(([key]) => withoutRoom.has(key))) return;
  for (const [key, value] of values) {
    localStorage.removeItem(key);
    withoutRoom.set(key, value);
  }
}

/** Lives until the app is closed. */
export const session = storeIn<SessionKeys>(() => sessionStorage);

/** Values that find no space are held in `overflow`: without them the back key or a sign-in would go by outdated ones. */
function storeIn<Keys>(area: () => Storage, overflow = new Map<string, string>()): Store<Keys> {
  return {
    get: (key) => (overflow.get(key) ?? area().getItem(key)) as never,
    set(key, value) {
      overflow.delete(key);
      try {
        area().setItem(key, String(value));
      } catch {
        overflow.set(key, String(value));
        console.warn(`No space left to store ${key}`);
      }
    },
    remove(key) {
      overflow.delete(key);
      area().removeItem(key);
    },
    clear() {
      overflow.clear();
      area().clear();
    },
  };
}
