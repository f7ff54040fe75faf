import { expect, test } from 'vitest';
import { persistent, session } from './stores';

test('Each store keeps its own texts; a missing key reads null, a stored null reads "null"', () => {
  expect(persistent.get('AppName')).toBeNull();
  persistent.set('AppName', null);
  persistent.set('layout', '');
  persistent.set('xml', 'kept');
  session.set('xml', 'running');
  expect([persistent.get('AppName'), persistent.get('layout')]).toEqual(['null', '']);
  expect([persistent.get('xml'), session.get('xml')]).toEqual(['kept', 'running']);
  session.clear();
  expect([persistent.get('xml'), session.get('xml')]).toEqual(['kept', null]);
});

test('A write that finds no space leaves the earlier value and lets the caller go on', () => {
  persistent.set('xml', 'earlier');
  persistent.set('xml', 'x'.repeat(11_000_000));
  expect(persistent.get('xml')).toBe('earlier');
});
