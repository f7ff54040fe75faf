import { text } from '../catalogue/quorvel_language';
import { showBusyFor } from '../platform/busy';
import { textIn } from '../platform/definition';
import { hostPlugin } from '../platform/host';
import { html } from '../platform/markup';
import { expose } from '../platform/operations';
import { activePage } from '../platform/pages';
import { persistent } from '../platform/stores';
import { alertPopUp } from '../shell/alerts';
import { appendHtml } from '../shell/appendHtml';
import { restoreLanguage } from '../shell/language';
import { pageSection } from '../shell/pageTypes';
import { currentUser } from '../shell/start/userCheck';
import { drawAppointment, readAppointment } from './appointments/appointmentFields';
import { checkTimeAgain } from './appointments/appointmentTime';
import { useSchedule } from './appointments/weeklySchedule';
import { markField } from './fields/fieldMarks';
import { labelled } from './fields/fieldMarkup';
import { askDate, type PickedDate, startOfToday, takeDate } from './fields/fieldPickers';
import { control } from './fields/shownControls';

declare module '../platform/operations' {
  interface Operations {
    show: typeof show;
    postValueToServer: typeof postValueToServer;
    cb: typeof cb;
  }
}

/** The appointment page: the host delivers what is asked for here. */
export function getApointment(index: number): void {
  restoreLanguage();
  const section = pageSection('appointment', index);
  if (!section) return;
  // This page has no hours: those of the form that was open last don't count here.
  useSchedule(section);
  const remark = textIn(section, 'appremark');
  const more = labelled(remark, true, html`<textarea id="txtRemark" aria-label="${remark}"></textarea>`);
  const form = { id: 'appointmentIdClass', date: 'show', more, send: 'postValueToServer' } as const;
  appendHtml(drawAppointment(section, form), '', 1);
  openIndex = index;
  giveBack();
}

/** Asks for the date of the appointment, after which the time has to be chosen again. */
async function show(): Promise<void> {
  const date = control('txtDate');
  if (date) cb(await askDate(date, { past: false }));
}

/** Takes the date picker's answer. */
function cb(answer: PickedDate): void {
  const [date, time] = [control('txtDate'), control('txtTime')];
  if (!date || !time) return;
  takeDate(date, answer, (picked) =>
    picked < startOfToday() ? [text.iinvalidddategg_ment, text.Appointmentdateisnotalidgg_ment] : null,
  );
  time.value = '';
}

/** The confirm button. Hosts say nothing of an appointment that they deliver; one that they can't comes back into the form. */
function postValueToServer(): void {
  const { fields, values, mistake } = readAppointment((text) => text);
  if (mistake) {
    markField(mistake.field);
    return alertPopUp(text.alert_ment, mistake.message);
  }
  if (!checkTimeAgain()) return;
  showBusyFor(2000);
  // An emptied form can't be sent a second time.
  for (const field of fields) field.value = '';
  const [index, user] = [openIndex, currentUser()];
  const appointment = [persistent.get('applicationID'), ...values, '1', 'Android'];
  hostPlugin('appointmentServiceCall', '', appointment, undefined, () => {
    undelivered.set(index, { user, values });
    alertPopUp(text.alert_ment, `${text.not_delivered_ment} ${values[0]} ${values[1]}`);
    giveBack();
  });
}

let openIndex = 0;

/** Appointments that the host could not deliver, by the page's index, until they are in its form again. */
const undelivered = new Map<number, { user: string; values: string[] }>();

/** Fills an undelivered appointment into the open form again, unless the user has typed another one since. */
function giveBack(): void {
  const lost = undelivered.get(openIndex);
  const { fields, values } = readAppointment((text) => text);
  const isShown = activePage()?.querySelector('#appointmentIdClass') && !values.some(Boolean);
  if (!lost || !isShown || lost.user !== currentUser()) return;
  for (const [i, field] of fields.entries()) field.value = lost.values[i] ?? '';
  undelivered.delete(openIndex);
}

expose({ getApointment, show, postValueToServer, cb });
