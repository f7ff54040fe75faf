/*
 * Holds each built start page under its limit for the gzipped size, and checks which code counts
 * as naming a text.
 */
import { expect, test } from 'vitest';
import { startPageNames } from '../src/start/template';
import { namedIn } from '../tools/packedTexts';
import { startPageSize } from '../tools/sizes.js';

test.each(startPageNames)('%s.html loads at most 350 kB gzip', (name) => {
  expect(startPageSize('dist/www', `${name}.html`)).toBeLessThanOrEqual(350_000);
});

// A template matches by its fixed parts: `_food` fits the end of cart_food, `_mcom` doesn't.
test.each([
  ['text.cart_food', true],
  ["const LABELS = ['cart_food']", true],
  [`text[\`\${label}_food\`]`, true],
  [`text[\`ca\${middle(1)}_\${room}\`]`, true],
  ['text.clear_cart_food', false],
  [`text[\`\${label}_mcom\`]`, false],
])('With the code %s, the package keeps the text cart_food: %s', (code, isKept) => {
  expect(namedIn(code)('cart_food')).toBe(isKept);
});
