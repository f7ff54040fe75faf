/*
 * Runs against the real global object, so a name that one test puts there stays for the rest of
 * the file.
 */
import { expect, test } from 'vitest';
import { call, exposer, exposeValues } from './operations';

declare module './operations' {
  interface Operations {
    probeAgain: (text: string) => string;
  }
}

test('A script defines a name once; a script loaded later replaces it for every caller', () => {
  expect(call('probeAgain', 'a')).toBeUndefined();
  const expose = exposer();
  expose({ probeAgain: (text) => `first ${text}` });
  // The name is checked before the assignment, so the refused function never replaces the first.
  expect(() => expose({ probeAgain: (text) => text })).toThrow('probeAgain');
  expect(call('probeAgain', 'a')).toBe('first a');
  exposer()({ probeAgain: (text) => `second ${text}` });
  expect(call('probeAgain', 'a')).toBe('second a');
});

test('The host and the modules share one value under a global name', () => {
  const state = { probeValue: 'a' };
  // The page gets accessors, not copies: "b" is written into `state` before "c" follows it.
  exposeValues(state);
  const page = globalThis as unknown as typeof state;
  page.probeValue += 'b';
  state.probeValue += 'c';
  expect([page.probeValue, state.probeValue]).toEqual(['abc', 'abc']);
});
