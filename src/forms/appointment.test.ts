/*
 * Runs the appointment page on a simulated phone that records dialogs and plugin calls. The tests
 * cover the date picker, the refusal of each field and what becomes of an appointment after
 * sending. `openPage` has to come before `fill` and `book`, which work on the controls on screen.
 * `IDS` and `FILLED` run in parallel, in the order in which the plugin receives the values.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { holdDate } from '../../test/ownTime';
import { startPhone } from '../../test/phone';
import { byId, fieldValue } from '../platform/elements';
import { html } from '../platform/markup';
import { persistent } from '../platform/stores';
import { appendHtml } from '../shell/appendHtml';
import { getApointment } from './appointment';
import { dateText } from './fields/fieldPickers';
import { control } from './fields/shownControls';

// The last test installs fake timers; left in place, they would stall whatever waits on a real
// one.
afterEach(() => void vi.useRealTimers());

function openPage() {
  const phone = startPhone({
    definition: '<appointment indexval="0"><appconfirm>Book</appconfirm></appointment>',
  });
  persistent.set('applicationID', '7');
  getApointment(0);
  return phone;
}

const IDS = ['txtDate', 'txtTime', 'txtName', 'txtEmail', 'txtPhone', 'txtRemark'];
/**
 * Values are neither trimmed nor cleaned on this page: a single space counts as a remark, and the
 * leading space brings the phone number to the eight characters required.
 */
const FILLED = ['12/31/2099', '9:05 AM', ' Nora', 'nora@a.example', ' 5550100', ' '];
const fill = (texts: readonly string[]) => {
  for (const [i, id] of IDS.entries()) control(id)!.value = texts[i] ?? '';
};
const book = () => document.querySelector<HTMLElement>('.booking > .ui-btn')?.click();

test('A new date asks for a new time; a past one and a picker that was left leave both empty', async () => {
  const phone = openPage();
  holdDate();
  const day = (offset: number) => new Date(Date.now() + offset * 86_400_000);
  const pick = async (date: Date | null) => {
    // Preset, so that an empty time afterwards proves that the date's answer cleared it.
    control('txtTime')!.value = '9:00 AM';
    byId('txtDate')?.click();
    // The form writes month/day/year, while the picker answers year-month-day. Null stands for a
    // picker that was left without a choice.
    const [month, dayOfMonth, year] = date ? dateText(date).split('/') : [];
    await phone.pick(date && `${year}-${month}-${dayOfMonth}`);
    return [fieldValue('txtDate'), fieldValue('txtTime')];
  };
  expect(await pick(day(0))).toEqual([dateText(day(0)), '']);
  expect(await pick(null)).toEqual(['', '']);
  // Leaving the picker is no mistake and brings no alert; only the past date below does.
  expect(phone.dialogs()).toEqual([]);
  expect(await pick(day(-2))).toEqual(['', '']);
  expect(phone.dialogs()).toEqual([expect.stringContaining('Appointment date is not valid.')]);
});

// Each row spoils one field of a valid form. "5550100" has seven characters and fails by length;
// "5550100x" has eight and fails by its letter.
test.each([
  [0, '', '*Date field cannot be left blank'],
  [1, '', '*Time field cannot be left blank'],
  [2, '', '*Name field cannot be left blank'],
  [3, 'nora@a', 'Enter a valid E-mail address'],
  [4, '5550100', 'Please provide a valid phone number'],
  [4, '5550100x', 'Please provide a valid phone number'],
  [5, '', '*Remark field cannot be left blank'],
])('Field %i with "%s" is marked and refused: %s', (n, typed, message) => {
  const phone = openPage();
  fill(FILLED.map((text, i) => (i === n ? typed : text)));
  book();
  expect(phone.dialogs()).toEqual([expect.stringContaining(message)]);
  expect(document.querySelector('.field-error')?.id).toBe(IDS[n]);
  expect(phone.calls.filter(({ kind }) => kind === 'plugin')).toEqual([]);
});

test('An appointment whose time has passed while the form was open is not sent', () => {
  const phone = openPage();
  // Written straight into the field, the old date passes by the picker's check, so only the check
  // at sending can catch it.
  fill(FILLED.map((text, i) => (i === 0 ? '12/31/2020' : text)));
  book();
  expect(phone.dialogs()).toEqual([expect.stringContaining('Appointment date is not valid')]);
  // The refusal costs the user the time alone; the rest of the form stays.
  expect([fieldValue('txtTime'), fieldValue('txtName')]).toEqual(['', FILLED[2]]);
  expect(phone.calls.filter(({ kind }) => kind === 'plugin')).toEqual([]);
});

test.each([
  ['delivers', 'success', false],
  ['says nothing of', undefined, false],
  ['can’t deliver', 'fail', false],
  ['can’t deliver, after the user has left,', 'fail', true],
])(
  'An appointment that the host %s is in the form again only if it wasn’t sent',
  async (_, outcome, leaves) => {
    const phone = openPage();
    phone.plugins.appointmentServiceCall = (_service, _action, _args, success, fail) => {
      // Without an outcome the plugin never answers, and the form must not take that for a
      // failure.
      if (outcome) setTimeout(outcome === 'fail' ? fail : success, 100);
    };
    vi.useFakeTimers();
    fill(FILLED);
    book();
    expect(phone.calls.at(-1)).toMatchObject({
      kind: 'plugin',
      name: 'appointmentServiceCall',
      args: ['7', ...FILLED, '1', 'Android'],
    });
    // Checked before any answer can arrive: the fields are emptied on sending, which keeps a
    // second tap from sending again.
    expect(IDS.map(fieldValue)).toEqual(IDS.map(() => ''));
    if (leaves) appendHtml(html`<p>Another page</p>`, '', 1);
    await vi.advanceTimersByTimeAsync(300_000);
    const isLost = outcome === 'fail';
    expect(phone.dialogs()).toEqual(isLost ? [expect.stringContaining('12/31/2099 9:05 AM')] : []);
    // A user who has left gets the values back only when the page is opened again.
    if (leaves) getApointment(0);
    expect(IDS.map(fieldValue)).toEqual(isLost ? FILLED : IDS.map(() => ''));
  },
);
