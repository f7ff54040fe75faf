import { expect, test } from 'vitest';
import './digits';

test.each([
  ['type="tel"', '+٤٩ ۱۲۳', '+49 123'],
  ['inputmode="numeric"', '٤٧١١', '4711'],
  ['inputmode="decimal"', '١٬٢٥٠٫٥', '1,250.5'],
  ['type="text"', 'شارع ١٢', 'شارع ١٢'],
])('In a field with %s, "%s" is read as "%s"', (attributes, typed, read) => {
  document.body.innerHTML = `<input ${attributes}>`;
  const field = document.querySelector('input')!;
  field.focus();
  document.execCommand('insertText', false, typed);
  expect(field.value).toBe(read);
  expect(field.selectionStart).toBe(read.length);
});
