/*
 * Feeds `jsonListIn` replies of many shapes and expects the records that have a `name`, in order,
 * or an empty list.
 */
import { expect, test } from 'vitest';
import { jsonListIn, recordWith } from './json';

const [one, two] = [{ name: 'one' }, { name: 'two' }];

// `{}` has no key that isn't a number, so it counts as a list without entries.
test.each([
  ['a list', [one, two], [one, two]],
  ['a list with what is no entry', [null, one, '', [], { message: 'none' }, two], [one, two]],
  ['a list with gaps', { 2: one, 5: null, 10: two }, [one, two]],
  ['a single entry', one, [one]],
  ['an empty list', {}, []],
  ['a message', { message: 'No entries' }, []],
  ['a word', 'none', []],
  ['nothing', null, []],
])('The entries of %s', (_what, value, entries) => {
  expect(jsonListIn(JSON.stringify(value), recordWith('name'))).toEqual(entries);
});
