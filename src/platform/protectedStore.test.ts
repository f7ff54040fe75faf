/*
 * Follows a secret through memory, cipher and `localStorage` across restarts. A restart is a new
 * instance of the module with empty memory, while the storage and the key in the browser's
 * database stay, so what it reads has been deciphered from the store. Writing goes on after `set`
 * returns, hence the waits.
 */
import { expect, onTestFinished, test, vi } from 'vitest';
import { pass, stopTime } from '../../test/ownTime';
import { until } from '../../test/phone';
import { pause } from './pause';

let starts = 0;

/** The module as a newly started app has it: another address makes the browser load it anew. */
const load = (): Promise<typeof import('./protectedStore')> =>
  import(/* @vite-ignore */ `./protectedStore.ts?start=${++starts}`);

async function restart() {
  const store = await load();
  await store.openProtectedStores();
  return store;
}

const written = () => Object.keys(localStorage).length;

test('A secret survives a restart, and nothing of it can be read in the store', async () => {
  const first = await restart();
  first.secrets.set('loginpassword', 'Pässword-1');
  expect(first.secrets.get('loginpassword')).toBe('Pässword-1');
  await until('the stored secret', written);
  expect(JSON.stringify(localStorage)).not.toMatch(/ssword-1/);
  const second = await restart();
  expect(second.secrets.get('loginpassword')).toBe('Pässword-1');
  expect(second.sessionSecrets.get('loginpassword')).toBeNull();
});

test('The value written last wins, and a removed one stays removed', async () => {
  const { secrets } = await restart();
  for (const value of ['a', 'b', 'c']) secrets.set('loginpassword', value);
  await until('the stored secret', written);
  expect((await restart()).secrets.get('loginpassword')).toBe('c');
  secrets.set('loginpassword', 'd');
  secrets.remove('loginpassword');
  // The cipher call for "d" may still be running when the value is removed. This gives it time to
  // end; it must then find its entry gone and write nothing.
  await pause(50);
  expect((await restart()).secrets.get('loginpassword')).toBeNull();
});

test('A secret that is set before the store is open is kept too, and damage costs only the damaged value', async () => {
  const store = await load();
  store.secrets.set('loginpassword', 'early');
  // `atob` drops the blanks and makes 9 bytes of the 12 letters, too few to decipher. The
  // rejection becomes null for this entry alone, and the entry itself stays in the store.
  localStorage.setItem('protected:broken', 'no cipher text');
  await store.openProtectedStores();
  await until('the stored secret', () => written() === 2);
  expect((await restart()).secrets.get('loginpassword')).toBe('early');
});

test('What needs the secrets goes on without them when the database stays silent', async () => {
  const silent = vi.spyOn(indexedDB, 'open').mockReturnValue({} as IDBOpenDBRequest);
  onTestFinished(() => silent.mockRestore());
  const store = await load();
  // Time has to stop before the opening, so that the limit of 10 seconds is set on the clock that
  // `pass` moves.
  stopTime();
  const opening = store.openProtectedStores();
  const step = vi.fn();
  store.whenSecretsOpen(step);
  pass(10_000);
  await opening;
  expect(step).toHaveBeenCalledOnce();
});
