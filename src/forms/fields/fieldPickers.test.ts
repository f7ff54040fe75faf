/*
 * Taps date and time fields on a simulated phone, answers the picker and checks what ends up in
 * the field. The dates are counted from the current day, and the outcome depends on the field's
 * label and on the schedule in the shared `formState`.
 */
import { beforeEach, expect, test } from 'vitest';
import { holdDate } from '../../../test/ownTime';
import { startPhone } from '../../../test/phone';
import { byId } from '../../platform/elements';
import { html, tap } from '../../platform/markup';
import { appendHtml } from '../../shell/appendHtml';
import { formState } from '../formState';
import { dateText } from './fieldPickers';
import { drawField } from './formFields';
import { control } from './shownControls';

beforeEach(holdDate);

/** The appointment's own date, or a date field of that label; the answer chooses a day so many days from today. */
function dateField(label?: string) {
  const phone = startPhone();
  // Drawing also stores the label in the session, where `cb1` looks for "DATE OF BIRTH". Without a
  // label the markup goes unused, and the bare input calls `show1` with no field number, which
  // selects the appointment's rules.
  const own = drawField({ fieldType: 'date', fieldLebal: label }, 0, { select: () => '', tested: 'filled' });
  appendHtml(label ? html`${own}` : html`<input id="txtDate" ${tap('show1')}>`, 2, 1);
  const field = control(label ? 0 : 'txtDate') as HTMLInputElement;
  const day = (offset: number) => {
    const date = new Date();
    date.setDate(date.getDate() + offset);
    return date;
  };
  return async (offset: number) => {
    field.click();
    // The picker is answered year first: "03/09/2025" is picked as "2025-03-09".
    const [month, date, year] = dateText(day(offset)).split('/');
    await phone.pick(`${year}-${month}-${date}`);
    // `takeDate` empties the field before judging, so the value of an earlier pick can't pass for
    // this one.
    const taken = field.value === dateText(day(offset));
    if (!taken) phone.press('OK');
    return taken;
  };
}

test.each([
  ['An appointment', undefined, [false, true, true]],
  ['A date of birth', 'Date of Birth', [true, true, false]],
  ['Any other date', 'Born on', [true, true, true]],
])('%s: yesterday, today, tomorrow', async (_what, label, taken) => {
  formState.appointOnOff = [];
  const pick = dateField(label);
  expect([await pick(-1), await pick(0), await pick(1)]).toEqual(taken);
});

test('An appointment on a closed weekday is refused', async () => {
  const closed = new Date().getDay();
  formState.appointOnOff = Array.from({ length: 7 }, (_, day) => (day === closed ? '0' : '1'));
  const pick = dateField();
  // Seven days on is the same weekday, so it is refused like today; tomorrow is open.
  expect([await pick(0), await pick(1), await pick(7)]).toEqual([false, true, false]);
  formState.appointOnOff = [];
});

test.each([
  ['12:30', '12:30'],
  ['00:05', '0:05'],
  ['21:05', '21:05'],
])('The time %s is written as %s; leaving the picker keeps it', async (picked, written) => {
  const phone = startPhone();
  const rules = { select: () => '', tested: 'filled' } as const;
  appendHtml(html`${drawField({ fieldType: 'time', fieldLebal: 'Time' }, 0, rules)}`, 2, 1);
  byId('0')?.click();
  await phone.pick(picked);
  expect(byId<HTMLInputElement>('0')?.value).toBe(written);
  byId('0')?.click();
  // A date picker that is left empties its field, but `timeDispley1` ignores "cancel", so the time
  // stays.
  await phone.pick(null);
  expect(byId<HTMLInputElement>('0')?.value).toBe(written);
});
