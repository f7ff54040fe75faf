/*
 * Tries the checkout's rule on addresses at its limits.
 */
import { expect, test } from 'vitest';
import { validateEmail } from './checkEmail';

// "museum" is too long, "c0m" contains a digit, and the leading blank isn't trimmed.
test.each([
  ['A.b..c@x.co.uk', true],
  ['a@x.museum', false],
  ['a+b@x.org', true],
  ['a@x.c0m', false],
  [' a@x.org', false],
])('validateEmail(%j) is %s', (address, passes) => {
  expect(validateEmail(address)).toBe(passes);
});
