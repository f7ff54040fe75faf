import { text } from '../../catalogue/quorvel_language';
import { twoDigits } from '../../platform/digits';
import { expose } from '../../platform/operations';
import { session } from '../../platform/stores';
import { pickDate, pickTime } from '../../platform/widgets/pickers';
import { alertPopUp } from '../../shell/alerts';
import { isOpenOn } from '../appointments/weeklySchedule';
import { formState } from '../formState';
import { type Control, control, fill } from './shownControls';

declare module '../../platform/operations' {
  interface Operations {
    show1: typeof show1;
    time1: typeof time1;
    cb1: typeof cb1;
    timeDispley1: typeof timeDispley1;
  }
}

declare module '../../platform/stores' {
  interface SessionKeys {
    /** The label of the date field with that number, which tells a date of birth. */
    [label: `ActualSelectorFor${number | string}`]: string;
  }
}

/** The field that the open picker is for; none for the date of the appointment. */
let dateID: number | string | undefined;

/** Asks for the date of a field; without one it is the date of the appointment. */
async function show1(field?: number | string): Promise<void> {
  dateID = field;
  const input = control(field ?? 'txtDate');
  if (input) cb1(await askDate(input, { past: true }));
}

/** Takes the date picker's answer. */
function cb1(answer: PickedDate): void {
  const input = control(dateID ?? 'txtDate');
  if (!input) return;
  const isBirth = session.get(`ActualSelectorFor${dateID ?? ''}`)?.toUpperCase() === 'DATE OF BIRTH';
  takeDate(input, answer, (date) => {
    if (isBirth) {
      const isBorn = date <= startOfToday();
      return isBorn ? null : ['Invalid Date', 'Your date of birth cannot be grater than current date'];
    }
    // A field of the owner's may ask for any day, such as that of a wedding.
    const isAllowed = dateID !== undefined || (date >= startOfToday() && isOpenOn(date.getDay()));
    return isAllowed ? null : ['Invalid Date', 'Appointment date is not valid.'];
  });
}

export type PickedDate = Date | 'cancel';

/** Opens the picker at the date that a field holds. */
export function askDate(input: Control, { past }: { past: boolean }): Promise<PickedDate> {
  const held = new Date(input.value);
  const start = Number.isNaN(held.getTime()) ? new Date() : held;
  return pickDate({ start, past, name: text.date_ui, ok: text.ookk_code, cancel: text.cancel });
}

/**
 * Fills a field with the date that the user has picked. A date that is refused, with the heading and the text of an
 * alert, leaves the field empty, and so does a picker that was left.
 */
export function takeDate(
  input: Control,
  date: PickedDate,
  refusalOf: (date: Date) => readonly [heading: string, message: string] | null,
): void {
  input.value = '';
  if (date === 'cancel') return;
  const refusal = refusalOf(date);
  if (refusal) return alertPopUp(...refusal);
  formState.ApointDate = dateText(date);
  fill(input, formState.ApointDate);
}

export const startOfToday = (): Date => new Date(new Date().setHours(0, 0, 0, 0));

/** Month/day/year, as every form writes and sends dates. */
export function dateText(date: Date): string {
  const [month, day, year] = [date.getMonth() + 1, date.getDate(), date.getFullYear()];
  return `${twoDigits(month)}/${twoDigits(day)}/${String(year).padStart(4, '0')}`;
}

/** Asks for the time of a field, which gets it on the 24-hour clock. */
async function time1(field: number | string): Promise<void> {
  dateID = field;
  if (control(field)) timeDispley1(await askTime());
}

export const askTime = (): Promise<string> =>
  pickTime({ start: new Date(), name: text.time_ui, ok: text.ookk_code, cancel: text.cancel });

/** Takes the time picker's answer. */
function timeDispley1(answer: string): void {
  const input = control(dateID ?? '');
  if (input && answer !== 'cancel') fill(input, clockTime(answer));
}

/** "9:05 PM" becomes "21:05". */
function clockTime(answer: string): string {
  const [clock = '', half] = answer.split(' ');
  const [hour = '', minutes = ''] = clock.split(':');
  const hours = half === undefined ? Number(hour) : (Number(hour) % 12) + (half === 'PM' ? 12 : 0);
  return `${hours}:${twoDigits(minutes)}`;
}

expose({ show1, time1, cb1, timeDispley1 });
