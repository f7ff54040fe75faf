/*
 * Opens each picker without awaiting it, works the input in its dialog, leaves the dialog, and
 * only then awaits the answer. The promise settles when the dialog closes, so awaiting it earlier
 * would hang.
 */
import { expect, test } from 'vitest';
import { holdDate } from '../../../test/ownTime';
import { startPhone, until } from '../../../test/phone';
import '../hostEvents';
import { pickDate, pickTime } from './pickers';

const buttons = { name: 'When', ok: 'OK', cancel: 'Cancel' };
/**
 * Looked up afresh at every call, because each picker builds its own input.
 */
const field = () => document.querySelector<HTMLInputElement>('dialog input') as HTMLInputElement;

// Hour 0 and hour 12 both leave 0 after `% 12`, which becomes 12; AM or PM comes from the hour
// being below 12.
test.each([
  ['00:05', '12:05 AM'],
  ['09:30', '9:30 AM'],
  ['12:00', '12:00 PM'],
  ['23:59', '11:59 PM'],
  ['', 'cancel'],
])('The time %s is answered as "%s"', async (picked, answer) => {
  const phone = startPhone();
  const time = pickTime({ start: new Date(2024, 0, 1, 8, 5), ...buttons });
  expect(field().value).toBe('08:05');
  field().value = picked;
  phone.press('OK');
  expect(await time).toBe(answer);
});

test('A date is answered as the start of its day; past days are offered only where they are asked for', async () => {
  const phone = startPhone();
  const birth = pickDate({ start: new Date(1999, 11, 31, 23, 59), past: true, ...buttons });
  expect([field().value, field().min]).toEqual(['1999-12-31', '']);
  field().value = '2000-02-29';
  phone.press('OK');
  expect(await birth).toEqual(new Date(2000, 1, 29));

  holdDate();
  const today = new Date();
  const visit = pickDate({ start: today, past: false, ...buttons });
  // `min` comes from the picker's own clock reading and the value from `start`, so they match only
  // within one day.
  expect(field().min).toBe(field().value);
  phone.press('OK');
  expect(await visit).toEqual(new Date(today.getFullYear(), today.getMonth(), today.getDate()));
});

test('Leaving a picker by its button or by the back key is "cancel"', async () => {
  const phone = startPhone();
  const date = pickDate({ start: new Date(), past: true, ...buttons });
  phone.press('Cancel');
  expect(await date).toBe('cancel');
  const time = pickTime({ start: new Date(), ...buttons });
  await until('the picker', field);
  document.dispatchEvent(new Event('backbutton'));
  expect(await time).toBe('cancel');
});
