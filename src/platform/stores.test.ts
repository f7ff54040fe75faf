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

test('A value that finds no space counts until the page is left, and lets the caller go on', () => {
  const large = 'x'.repeat(11_000_000);
  persistent.set('xml', 'earlier');
  persistent.set('xml', large);
  expect([persistent.get('xml') === large, localStorage.xml]).toEqual([true, 'earlier']);
  persistent.set('xml', 'later');
  expect([persistent.get('xml'), localStorage.xml]).toEqual(['later', 'later']);
  persistent.set('xml', large);
  persistent.remove('xml');
  expect(persistent.get('xml')).toBeNull();
});
