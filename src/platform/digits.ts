/** Numbers in the written forms that several rooms need. */

/** The same text with the digits of Arabic and Persian, and their decimal and thousands signs, as those of English. */
export const plainDigits = (text: string): string =>
  text
    .replace(/[٠-٩۰-۹]/g, (digit) => String(digit.charCodeAt(0) & 15))
    .replaceAll('٫', '.')
    .replaceAll('٬', ',');

/**
 * The telephone number in a text of a stranger, empty when there is none. "*" and "#" would make it a command to the
 * phone's network, such as to forward all calls, so what they part is no number together.
 */
export function phoneNumberIn(text: string): string {
  // Small letters belong to a number only after the prefix of a free one, as in "1-800-flowers".
  const numbers =
    plainDigits(text).match(
      /[+(]{0,2}(?:[01]?[- ]?8\d\d(?:-[A-Za-z]+)+|\d)(?:-[A-Z]+\b|[\d\p{Zs}()./\p{Pd}])*/gu,
    ) ?? [];
  const digits = (number: string) => number.replace(/\D/g, '').length;
  return numbers.reduce((longest, one) => (digits(one) > digits(longest) ? one : longest), '').trim();
}

/**
 * Fields for numbers change Arabic digits while they are typed, so that no check and no request meets them. What may hold
 * letters as well, such as a coupon, is compared by the service letter by letter, and goes out as it was typed.
 */
document.addEventListener(
  'input',
  ({ target: field }) => {
    if (!(field instanceof HTMLInputElement)) return;
    const isForNumbers =
      field.type === 'tel' ||
      ['numeric', 'decimal', 'tel'].includes(field.inputMode) ||
      field.autocomplete.endsWith('postal-code');
    const plain = plainDigits(field.value);
    if (!isForNumbers || plain === field.value) return;
    const caret = field.selectionStart;
    field.value = plain;
    field.setSelectionRange(caret, caret);
  },
  true,
);

/** The browser's own number fields leave out what they don't know. */
document.addEventListener('beforeinput', (event) => {
  const { target: field, data, cancelable } = event;
  const plain = data && plainDigits(data);
  const isNumber = field instanceof HTMLInputElement && field.type === 'number';
  if (!isNumber || !plain || plain === data || !cancelable) return;
  event.preventDefault();
  document.execCommand('insertText', false, plain);
});

export const twoDigits = (number: number | string): string => String(number).padStart(2, '0');

/** How far the phone's time zone is from UTC at that moment, without a sign: "0530". */
export function zoneDigits(moment: Date): string {
  const minutes = Math.abs(moment.getTimezoneOffset());
  return twoDigits(Math.floor(minutes / 60)) + twoDigits(minutes % 60);
}

/** 32 hex digits that nobody can guess. */
export const randomHex = (): string =>
  Array.from(crypto.getRandomValues(new Uint8Array(16)), (byte) => twoDigits(byte.toString(16))).join('');
