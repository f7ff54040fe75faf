import { text } from '../../catalogue/quorvel_language';
import { textIn } from '../../platform/definition';
import { plainDigits } from '../../platform/digits';
import { html, tap } from '../../platform/markup';
import { expose } from '../../platform/operations';
import { pagesBody } from '../../platform/pages';
import { closePopup, makePopup, openPopup } from '../../platform/popups';
import { formState } from '../formState';

declare module '../../platform/operations' {
  interface Operations {
    openPopupShedule: typeof openPopupShedule;
    closePopupAppoint: typeof closePopupAppoint;
    openShedulePopup: typeof openShedulePopup;
  }
}

/**
 * Takes over the schedule of an appointment form. It binds every appointment until another form is drawn; a form
 * without one leaves all days and hours open.
 */
export function useSchedule(settings: Element): void {
  const isOn = Number(textIn(settings, 'scheduleStatus')) === 1;
  const list = (name: string) => {
    const entries = textIn(settings, name).trim();
    return isOn && entries ? entries.split(',') : [];
  };
  formState.appointmentShedule = isOn ? 1 : 0;
  formState.appointOnOff = list('appSched');
  formState.appointmentStartTimeArray = list('startAppoint');
  formState.appointmentEndTimeArray = list('endAppoint');
}

/** A day that the schedule doesn't list is open. */
export const isOpenOn = (weekday: number): boolean => Number(formState.appointOnOff[weekday] ?? 1) !== 0;

/**
 * Whether the moment lies in the hours of its weekday, or in the night hours of an open day before it. The first and the
 * last minute are included.
 */
export function isInOpeningHours(moment: Date): boolean {
  const midnight = new Date(moment.toDateString());
  const dayBefore = new Date(midnight);
  dayBefore.setDate(dayBefore.getDate() - 1);
  const { opens, closes } = hoursOf(midnight) ?? {};
  const night = isOpenOn(dayBefore.getDay()) ? hoursOf(dayBefore)?.closes : undefined;
  return (
    (opens && closes && moment >= opens && moment <= closes) ||
    (night !== undefined && night > midnight && moment <= night)
  );
}

/** When the place opens on a date, and when it closes after that. */
function hoursOf(date: Date): { opens: Date; closes: Date } | undefined {
  const [opens, closes] = hoursOn(date.getDay()).map(
    (time) => new Date(`${date.toDateString()} ${plainDigits(time)}`),
  );
  if (!opens || !closes) return undefined;
  // Midnight and later belong to the next day.
  if (closes <= opens) closes.setDate(closes.getDate() + 1);
  return { opens, closes };
}

/** When a weekday opens and closes, such as "9:00 AM" and "5:30 PM"; nothing when the schedule doesn't tell. */
function hoursOn(weekday: number): string[] {
  const { appointmentStartTimeArray: starts, appointmentEndTimeArray: ends } = formState;
  const times = [starts[weekday], ends[weekday]].filter((time) => time?.trim());
  return times.length < 2 ? [] : times.map((time) => String(time).replace('-', ':').replace('-', ' '));
}

const POPUP = 'popup-outside-page2';

/** Shows the week. Other modules have pop-ups of the same id, so it is built each time. */
function openPopupShedule(): void {
  openShedulePopup();
  openPopup(POPUP);
}

/** Builds the pop-up of the week, closed. */
function openShedulePopup(): void {
  const days = [
    text.sun_builder,
    text.mon_builderr,
    text.tue_builder,
    text.wed_builder,
    text.thu_builder,
    text.fri_builder,
    text.sat_builder,
  ];
  const rows = days.map((name, day) => {
    const isOpen = Number(formState.appointOnOff[day]) === 1;
    const hours = html`<td class="open"><bdi dir="ltr">${hoursOn(day).join(' - ')}</bdi></td>`;
    return html`<tr><th scope="row">${name}</th>${isOpen ? hours : html`<td class="closed">${text.closed_builder}</td>`}</tr>`;
  });
  pagesBody().insertAdjacentHTML(
    'beforeend',
    html`<div id="${POPUP}" class="schedule" hidden><a id="closePop" href="#" aria-label="${text.close_ui}" ${tap('closePopupAppoint')}>X</a><h2>${text.schedule_builder}</h2><table>${rows}</table></div>`.toString(),
  );
  makePopup(POPUP);
}

function closePopupAppoint(): void {
  closePopup(POPUP);
}

expose({ openPopupShedule, closePopupAppoint, openShedulePopup });
