import { expect, test } from 'vitest';
import { persistent, session } from './stores';

declare module './stores' {
  interface PersistentKeys {
    [key: `row${number}`]: string;
  }
}

test('Each store keeps its own texts; a missing key reads null, a stored null reads "null"', () => {
  expect(persistent.get('row1')).toBeNull();
  persistent.set('row1', null);
  persistent.set('row2', '');
  persistent.set('xml', 'kept');
  session.set('xml', 'running');
  expect([persistent.get('row1'), persistent.get('row2')]).toEqual(['null', '']);
  expect([persistent.get('xml'), session.get('xml')]).toEqual(['kept', 'running']);
  session.clear();
  expect([persistent.get('xml'), session.get('xml')]).toEqual(['kept', null]);
});

test('A write that finds no space leaves the earlier value and lets the caller go on', () => {
  persistent.set('xml', 'earlier');
  persistent.set('xml', 'x'.repeat(11_000_000));
  expect(persistent.get('xml')).toBe('earlier');
});
