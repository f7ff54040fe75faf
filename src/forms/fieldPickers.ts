import { text } from '../catalogue/quorvel_language';
import { byId } from '../platform/elements';
import { expose } from '../platform/operations';
import { pickDate, pickTime } from '../platform/pickers';
import { session } from '../platform/stores';
import { alertPopUp } from '../shell/alerts';
import { formState } from './formState';

declare module '../platform/operations' {
  interface Operations {
    show1: typeof show1;
    time1: typeof time1;
  }
}

declare module '../platform/stores' {
  interface SessionKeys {
    /** The label of the date field with that number, which tells a date of birth. */
    [label: `ActualSelectorFor${number | string}`]: string;
  }
}

/** Asks for the date of a field; without one it is the date of the appointment. */
export async function show1(field?: number | string): Promise<void> {
  const input = byId<HTMLInputElement>(String(field ?? 'txtDate'));
  if (!input) return;
  const held = new Date(input.value);
  const start = Number.isNaN(held.getTime()) ? new Date() : held;
  const label = session.get(`ActualSelectorFor${field ?? ''}`) ?? '';
  cb1(input, label, await pickDate({ start, past: true, ok: text.ookk_code, cancel: text.cancel }));
}

/** Takes the date if the field may hold it. */
function cb1(input: HTMLInputElement, label: string, date: Date | 'cancel'): void {
  input.value = '';
  if (date === 'cancel') return;
  formState.dayNameIndex = date.getDay();
  const today = new Date().setHours(0, 0, 0, 0);
  const isBirth = label.toUpperCase() === 'DATE OF BIRTH';
  const isAllowed = isBirth
    ? date.getTime() <= today
    : input.dataset.anyDate !== undefined || (date.getTime() >= today && isOpen(date.getDay()));
  if (!isAllowed) {
    return alertPopUp(
      'Invalid Date',
      isBirth ? 'Your date of birth cannot be grater than current date' : 'Appointment date is not valid.',
    );
  }
  input.value = dateText(date);
  formState.dateOfAppointment = formState.ApointDate = input.value;
}

/** A day that the weekly schedule doesn't list is open. */
const isOpen = (weekday: number): boolean => Number(formState.appointOnOff[weekday] ?? 1) !== 0;

/** Month/day/year, as every form writes and sends dates. */
export function dateText(date: Date): string {
  const [month, day, year] = [date.getMonth() + 1, date.getDate(), date.getFullYear()];
  return `${String(month).padStart(2, '0')}/${String(day).padStart(2, '0')}/${String(year).padStart(4, '0')}`;
}

/** Asks for the time of a field, which gets it on the 24-hour clock. */
export async function time1(field: number | string): Promise<void> {
  const input = byId<HTMLInputElement>(String(field));
  if (!input) return;
  const answer = await pickTime({ start: new Date(), ok: text.ookk_code, cancel: text.cancel });
  if (answer === 'cancel') return;
  input.value = formState.ApointTime = clockTime(answer);
}

/** "9:05 PM" becomes "21:05". */
function clockTime(answer: string): string {
  const [clock = '', half] = answer.split(' ');
  const [hour = '', minutes = ''] = clock.split(':');
  const hours = half === undefined ? Number(hour) : (Number(hour) % 12) + (half === 'PM' ? 12 : 0);
  return `${hours}:${minutes.padStart(2, '0')}`;
}

expose({ show1, time1 });
