/*
 * Opens real dialogs in the page and leaves them by button or back key, then checks what the
 * callbacks were told. A dialog closes at once, but its `close` event comes later, so the tests
 * wait before they look at the answers.
 */
import { expect, test } from 'vitest';
import { startPhone, until } from '../../test/phone';
import { nativeAlert, nativeConfirm } from './dialogs';
import { onBackKey } from './hostEvents';

const backKey = () => document.dispatchEvent(new Event('backbutton'));

test('Dialogs show texts as they are, split button labels at commas and answer with the number of the button', async () => {
  const phone = startPhone();
  const answers: unknown[] = [];
  // The ASCII comma decides: the list is split there alone, and the Arabic comma stays inside the
  // second label.
  nativeConfirm('Really?', 'Shop', 'نعم,لا، شكرا', (button) => answers.push(button));
  nativeAlert('<b>Line 1</b>\nLine 2', 'A & B', 'OK', () => answers.push('dismissed'));
  expect(phone.dialogs()).toEqual([
    expect.stringMatching(/^Shop\s+Really\?\s+نعم\s*لا، شكرا$/),
    expect.stringMatching(/^A & B\s+<b>Line 1<\/b>\sLine 2\s+OK$/),
  ]);
  phone.press('OK');
  await until('the first answer', () => answers.length === 1);
  phone.press('لا، شكرا');
  await until('both answers', () => answers.length === 2);
  // Without an ASCII comma the Arabic one splits the list, which makes this label the second
  // button.
  nativeConfirm('Really?', 'Shop', 'لا، نعم', (button) => answers.push(button));
  phone.press('نعم');
  await until('the answer to an Arabic list', () => answers.length === 3);
  expect(answers).toEqual(['dismissed', 2, 2]);
  expect(document.querySelector('dialog')).toBeNull();
});

test('A message that is open is not opened again; whoever waits for its end is told, and another one comes', async () => {
  const phone = startPhone();
  const told: string[] = [];
  const tell = (name: string, message = 'No connection') =>
    nativeAlert(message, 'Alert', 'OK', () => told.push(name));
  tell('first');
  tell('other', 'No answer');
  // It has the same title, message and button as the first, so it joins that dialog's end, and two
  // dialogs stand for three callers.
  tell('second');
  expect(phone.dialogs()).toHaveLength(2);
  phone.press('OK');
  phone.press('OK');
  // The equal alert is already closed, though its callers may not have been told yet, so this one
  // opens anew. It stays open and is missing from the names below.
  tell('later');
  expect(phone.dialogs()).toHaveLength(1);
  await until('the dismissals', () => told.length === 3);
  expect(told.sort()).toEqual(['first', 'other', 'second']);
});

test('The back key leaves the open dialog, and only then reaches the page', async () => {
  startPhone();
  const happened: unknown[] = [];
  const handler = () => happened.push('back');
  onBackKey(handler);
  // Given twice, the handler must still run once for one key press: the expected list holds a
  // single 'back'.
  onBackKey(handler);
  nativeConfirm('Really?', 'Shop', 'Yes,No', (button) => happened.push(button));
  backKey();
  await until('the answer', () => happened.length > 0);
  backKey();
  expect(happened).toEqual([0, 'back']);
});
