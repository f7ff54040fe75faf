import { text } from '../catalogue/quorvel_language';
import { showBusyFor } from '../platform/busy';
import { textIn } from '../platform/definition';
import { hostPlugin } from '../platform/host';
import { html } from '../platform/markup';
import { expose } from '../platform/operations';
import { settings } from '../platform/settings';
import { persistent } from '../platform/stores';
import { alertPopUp, tellNoAnswer } from '../shell/alerts';
import { appendHtml } from '../shell/appendHtml';
import { restoreLanguage } from '../shell/language';
import { pageSection } from '../shell/pageTypes';
import { drawAppointment, readAppointment } from './appointments/appointmentFields';
import './appointments/appointmentTime';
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
  const remark = textIn(section, 'appremark');
  const more = labelled(remark, true, html`<textarea id="txtRemark" aria-label="${remark}"></textarea>`);
  const form = { id: 'appointmentIdClass', date: 'show', more, send: 'postValueToServer' } as const;
  appendHtml(drawAppointment(section, form), '', 1);
}

/** Asks for the date of the appointment, after which the time has to be chosen again. */
export async function show(): Promise<void> {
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

/** The confirm button. Nothing is said of an appointment that the host delivers; any other comes back into the form. */
export async function postValueToServer(): Promise<void> {
  const { fields, values, mistake } = readAppointment((text) => text);
  if (mistake) {
    markField(mistake.field);
    return alertPopUp(text.alert_ment, mistake.message);
  }
  const fill = (texts: readonly string[]) => {
    for (const [i, field] of fields.entries()) field.value = texts[i] ?? '';
  };
  showBusyFor(2000);
  // An emptied form can't be sent a second time.
  fill([]);
  if (await isDelivered([persistent.get('applicationID'), ...values, '1', 'Android'])) return;
  // Nothing that the user has typed since is lost either.
  if (fields.every((field) => !field.value)) fill(values);
  tellNoAnswer();
}

const isDelivered = (appointment: unknown[]): Promise<boolean> =>
  new Promise((answer) => {
    setTimeout(answer, settings.requestWait, false);
    hostPlugin(
      'appointmentServiceCall',
      '',
      appointment,
      () => answer(true),
      () => answer(false),
    );
  });

expose({ getApointment, show, postValueToServer, cb });
