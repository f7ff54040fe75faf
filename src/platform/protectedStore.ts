import { pause } from './pause';
import type { Store } from './stores';

/**
 * Secrets of the user (passwords, merchant salts). They are kept enciphered with a key that page code can
 * use but not read, and held in memory while the page runs, so that they are read at once like other keys.
 * Without the browser's cipher (a page from an insecure address) they last as long as the page.
 */
export interface ProtectedKeys {
  /** The password of the last sign-in. */
  loginpassword: string;
}

interface Area {
  storage: () => Storage;
  values: Map<string, string>;
}

const areas: Area[] = [
  { storage: () => localStorage, values: new Map() },
  { storage: () => sessionStorage, values: new Map() },
];

/** Survives a restart of the app. */
export const secrets = protectedIn(areas[0] as Area);

/** Lives until the app is closed. */
export const sessionSecrets = protectedIn(areas[1] as Area);

const PREFIX = 'protected:';
let key: CryptoKey | undefined;

/** A web view whose database stays silent must not keep the result of a payment from the user for longer (ms). */
const LONGEST_READING = 10_000;

/** Reads the secrets into memory; the start of the app waits for it. */
export function openProtectedStores(): Promise<void> {
  opening = Promise.race([readSecrets(), pause(LONGEST_READING)]).finally(() => {
    opening = undefined;
  });
  return opening;
}

let opening: Promise<void> | undefined;

/** Runs a step once the secrets are read, which a slow web view may do only after the start. */
export function whenSecretsOpen(step: () => void): void {
  if (opening) opening.then(step, step);
  else step();
}

async function readSecrets(): Promise<void> {
  try {
    key = await cipherKey();
  } catch {
    return console.warn('Without a cipher, protected values last only until the page is left');
  }
  for (const area of areas) {
    const { storage, values } = area;
    for (const entry of values.keys()) keep(area, entry);
    for (const name of Object.keys(storage()).filter((name) => name.startsWith(PREFIX))) {
      const text = await decipher(storage().getItem(name) ?? '').catch(() => null);
      // Meanwhile the page may have set the value anew, or removed it.
      if (text !== null && !values.has(name) && storage().getItem(name) !== null) values.set(name, text);
    }
  }
}

function protectedIn(area: Area): Store<ProtectedKeys> {
  const { storage, values } = area;
  return {
    get: (name) => (values.get(PREFIX + name) ?? null) as never,
    set(name, value) {
      values.set(PREFIX + name, String(value));
      keep(area, PREFIX + name);
    },
    remove(name) {
      values.delete(PREFIX + name);
      storage().removeItem(PREFIX + name);
    },
    clear() {
      for (const name of values.keys()) storage().removeItem(name);
      values.clear();
    },
  };
}

/** Writes a value from memory into the store; one that is set before the store is open follows at the opening. */
async function keep({ storage, values }: Area, entry: string): Promise<void> {
  const text = values.get(entry);
  if (!key || text === undefined) return;
  try {
    const enciphered = await encipher(text, key);
    // Only the latest value may reach the store, whichever cipher call ends last.
    if (values.get(entry) === text) storage().setItem(entry, enciphered);
  } catch {
    console.warn('A protected value lasts only until the page is left');
  }
}

async function encipher(text: string, key: CryptoKey): Promise<string> {
  const start = crypto.getRandomValues(new Uint8Array(12));
  const data = await crypto.subtle.encrypt(
    { name: 'AES-GCM', iv: start },
    key,
    new TextEncoder().encode(text),
  );
  return btoa(String.fromCharCode(...start, ...new Uint8Array(data)));
}

async function decipher(text: string): Promise<string> {
  const bytes = Uint8Array.from(atob(text), (sign) => sign.charCodeAt(0));
  const data = await crypto.subtle.decrypt(
    { name: 'AES-GCM', iv: bytes.slice(0, 12) },
    key as CryptoKey,
    bytes.slice(12),
  );
  return new TextDecoder().decode(data);
}

/** The device's own key: made once, never readable, kept in the browser's database. */
async function cipherKey(): Promise<CryptoKey> {
  const database = await answer(openDatabase());
  const stored = await answer<CryptoKey | undefined>(
    database.transaction('keys').objectStore('keys').get('device'),
  );
  if (stored) return stored;
  const made = await crypto.subtle.generateKey({ name: 'AES-GCM', length: 256 }, false, [
    'encrypt',
    'decrypt',
  ]);
  await answer(database.transaction('keys', 'readwrite').objectStore('keys').put(made, 'device'));
  return made;
}

function openDatabase(): IDBOpenDBRequest {
  const request = indexedDB.open('quorvel-protected', 1);
  request.onupgradeneeded = () => request.result.createObjectStore('keys');
  return request;
}

function answer<Result>(request: IDBRequest<Result>): Promise<Result> {
  return new Promise((resolve, reject) => {
    request.onsuccess = () => resolve(request.result);
    request.onerror = () => reject(request.error);
  });
}
