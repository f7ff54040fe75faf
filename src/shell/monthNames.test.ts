/*
 * Checks month names for plain and Arabic digits, and the blank for what is no month.
 */
import { expect, test } from 'vitest';
import { getMonthLoyalty } from './monthNames';

test.each([
  ['05', 'full', 'MAY'],
  ['٠٥', 'full', 'MAY'],
  [12, undefined, 'Dec'],
  ['', 'full', ' '],
  ['13', undefined, ' '],
])('the month %j for %s is %j', (value, usage, name) => {
  expect(getMonthLoyalty(value, usage)).toBe(name);
});
