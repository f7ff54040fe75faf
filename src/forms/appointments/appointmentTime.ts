import { addTexts, text } from '../../catalogue/quorvel_language';
import { expose } from '../../platform/operations';
import { alertPopUp } from '../../shell/alerts';
import { askTime, dateText, startOfToday } from '../fields/fieldPickers';
import { control, fill } from '../fields/shownControls';
import { formState } from '../formState';
import { isInOpeningHours } from './weeklySchedule';

const ownTexts = {
  appointmentcanttimeslot_mentwithcurrentTime:
    'Appointment cannot be set in current time. Please choose another time slot or check our schedule.',
};

declare module '../../catalogue/quorvel_language' {
  interface CatalogueTexts extends Record<keyof typeof ownTexts, string> {}
}

declare module '../../platform/operations' {
  interface Operations {
    time: typeof time;
    timeDispley: typeof timeDispley;
  }
}

addTexts(ownTexts);

/** Asks for the time of the appointment, which has to fit its date. */
async function time(): Promise<void> {
  timeDispley(await askTime());
}

/** Takes the picker's answer. */
function timeDispley(picked: string): void {
  const field = control('txtTime');
  if (picked !== 'cancel' && field && fits(picked)) fill(field, picked);
}

/**
 * Checks a time that was chosen before another date, or long ago, once more. One that doesn't fit any more is taken out, and
 * the answer is false.
 */
export function checkTimeAgain(): boolean {
  const field = control('txtTime');
  if (!field?.value || fits(field.value)) return true;
  field.value = '';
  return false;
}

/** Whether the appointment can be at that time; if not, the user is told why. */
function fits(picked: string): boolean {
  const refusal = refusalOf(picked);
  if (refusal) alertPopUp(text.eerrorgg_ment, refusal);
  return !refusal;
}

function refusalOf(picked: string): string | undefined {
  const chosen = control('txtDate')?.value;
  const date = chosen || formState.ApointDate;
  if (!date) return text.pleaseselectadatebeforetimegg_ment;
  // The day may have passed while the form was open. `ApointDate` may be another form's, so it isn't checked.
  if (chosen && new Date(chosen) < startOfToday()) return text.Appointmentdateisnotalidgg_ment;
  const moment = new Date(`${date} ${picked}`);
  const now = new Date(new Date().setSeconds(0, 0));
  const isToday = date === dateText(now);
  if (formState.appointmentShedule) {
    const isFree = isInOpeningHours(moment) && !(isToday && moment < now);
    return isFree ? undefined : text.appointmentcanttimeslot_mentwithcurrentTime;
  }
  if (!isToday || moment > now) return undefined;
  return moment < now ? text.appointmentpasttime_ment : text.appointmentcurrenttime_memt;
}

expose({ time, timeDispley });
