import { text } from '../catalogue/quorvel_language';
import { hideBusy, hideBusyAfter, showBusy } from '../platform/busy';
import { childrenIn, textIn } from '../platform/definition';
import { html, tap } from '../platform/markup';
import { expose } from '../platform/operations';
import { askService, serviceAddress } from '../platform/service';
import { persistent, session } from '../platform/stores';
import { appendHtml } from '../shell/appendHtml';
import { stayingHere } from '../shell/whereabouts';
import { drawAppointment } from './appointmentFields';
import { checkTimeAgain } from './appointmentTime';
import { clearAttachments } from './attachments';
import { drawField, type FormField, type FormRules, fieldsIn } from './formFields';
import { formState } from './formState';
import { LONGEST_SEND } from './formSubmission';
import { control } from './shownControls';
import { useSchedule } from './weeklySchedule';

declare module '../platform/operations' {
  interface Operations {
    showAppointmentPage: typeof showAppointmentPage;
  }
}

/**
 * Opens the appointment form of the open section: what every appointment needs, and the owner's own fields, which the
 * service supplies. 1 means that the form was chosen from the list of forms.
 */
export const showAppointmentPage = (multiPage?: 0 | 1): Promise<void> => load(multiPage === 1 ? 2 : 1, null);

/** Shows the form again, empty, once it was sent. A user who has left it meanwhile isn't called back. */
export async function showEmptyAppointment(): Promise<void> {
  if (control(FORM)) await load(1, ownFields);
  else hideBusy();
}

/** The `appointment` element of the open section. */
export const appointmentSettings = (): Element | undefined =>
  childrenIn(formState.currentFormSection, 'appointment')[0];

export const appointmentRules: FormRules = {
  select: (chosen) => chosen.value.trim(),
  firstIsHint: true,
  tested: 'all',
};

/** Null when the service can't be reached. An answer that is no list stands for a form without fields of its own. */
async function customAppointmentFieldsget(): Promise<FormField[] | null> {
  const reply = askService({
    service: 'form-builder-soap',
    method: 'getAppCustomFormDetails',
    namespace: serviceAddress('/services/app-user-soap#getCustomLoginForm'),
    within: LONGEST_SEND,
    fields: [
      ['appId', persistent.get('applicationID')],
      ['formNumber', formState.formbuilderPageId],
    ],
  });
  return reply.then(
    (answer) => fieldsIn(answer) ?? [],
    () => null,
  );
}

const FORM = 'appDiv';

/** The owner's own fields in the form that was drawn last. */
export let ownFields: readonly FormField[] = [];

/** Without an answer the other fields are drawn, if there are any, or the present screen stays. */
async function load(level: 1 | 2, otherwise: readonly FormField[] | null): Promise<void> {
  const settings = appointmentSettings();
  if (!settings) return hideBusy();
  showBusy();
  const isHere = stayingHere();
  const fields = (await customAppointmentFieldsget()) ?? otherwise;
  if (!isHere()) hideBusy();
  else if (fields) draw(settings, fields, level);
  else hideBusyAfter(1000);
}

function draw(settings: Element, fields: readonly FormField[], level: 1 | 2): void {
  for (const name of ['submissionSuccessMsg', 'submissionErrorMsg'] as const) {
    formState[name] = textIn(settings, name);
  }
  session.set('ActualSelectorFor', '');
  clearAttachments();
  useSchedule(settings);
  ownFields = fields;
  const scheduleLink = html`<a class="schedule-link" href="#" ${tap('openPopupShedule')}>${text.checkschedule_builder}</a>`;
  const form = drawAppointment(settings, {
    id: FORM,
    date: 'show1',
    besideTime: formState.appointmentShedule === 1 && scheduleLink,
    more: fields.map((field, n) => drawField(field, n, appointmentRules)),
    send: 'postAppointmentDataNew',
  });
  appendHtml(form, 2, level);
  control('txtDate')?.addEventListener('input', checkTimeAgain);
}

expose({ showAppointmentPage });
