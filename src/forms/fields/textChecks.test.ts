import { expect, test } from 'vitest';
import { IsNumeric1, validateForm1 } from './textChecks';

test.each([
  ['a@b.cd', true],
  ['a@b.c', false],
  ['@b.cd', false],
  ['a@.cd', false],
  ['a.b@cd', false],
  ['a b@@c.de', true],
  ['', false],
])('E-mail address "%s": %s', (text, passes) => {
  expect(validateForm1(text)).toBe(passes);
});

test.each([
  [' 12345678 ', true],
  ['+49', true],
  ['.5', true],
  ['0x1F', true],
  ['-0x1F', false],
  ['', false],
  ['  ', false],
  ['-', false],
  ['555 0199', false],
  ['1.2.3', false],
])('Number "%s": %s', (text, passes) => {
  expect(IsNumeric1(text)).toBe(passes);
});
