/*
 * Types into real fields to see which of them turn Arabic digits into plain ones, then picks the
 * number to dial out of free texts. Importing the module is what puts its listeners on the
 * document, so they also serve fields made later.
 */
import { expect, test } from 'vitest';
import { userEvent } from 'vitest/browser';
import { phoneNumberIn } from './digits';

test.each([
  ['type="tel"', '+٤٩ ۱۲۳', '+49 123'],
  ['inputmode="numeric"', '٤٧١١', '4711'],
  ['inputmode="decimal"', '١٬٢٥٠٫٥', '1,250.5'],
  ['autocomplete="billing postal-code"', '١٢٣٤٥', '12345'],
  ['type="number"', '١٢', '12'],
  ['type="text"', 'شارع ١٢', 'شارع ١٢'],
])('In a field with %s, "%s" is read as "%s"', async (attributes, typed, read) => {
  document.body.innerHTML = `<input ${attributes}>`;
  const field = document.querySelector('input')!;
  field.focus();
  await userEvent.keyboard(typed);
  expect(field.value).toBe(read);
  // A number field has no caret position to read; its `selectionStart` is null.
  if (field.type !== 'number') expect(field.selectionStart).toBe(read.length);
});

// The candidate with the most digits wins. In the second text, "%2A" isn't decoded: it yields 2,
// 2, 21, 2, 112 and 23, and 112 has three digits.
test.each([
  ['**21*+4912345678#', '+4912345678'],
  ['%2A%2A21%2A112%23', '112'],
  ['+49 (0)30/123 456-7', '+49 (0)30/123 456-7'],
  ['Day and night (24 h): (030) 12345', '(030) 12345'],
  ['1-800-BAKERY', '1-800-BAKERY'],
  ['Call 1-800-flowers today', '1-800-flowers'],
  ['+1-888-Go-Bakery', '+1-888-Go-Bakery'],
  ['0800-taxi', '0800-taxi'],
  ['555-1234 ext', '555-1234'],
  ['030-12812-office', '030-12812-'],
  ['12-5 pm', '12-5'],
  ['112-emergency', '112-'],
  ['٠٣٠ ١٢٣', '030 123'],
  ['ask at the desk', ''],
])('Of a stranger’s text "%s" the phone dials "%s"', (text, number) => {
  expect(phoneNumberIn(text)).toBe(number);
});
