import { text } from '../../catalogue/quorvel_language';
import { textIn } from '../../platform/definition';
import { html, tap } from '../../platform/markup';
import { expose } from '../../platform/operations';
import { serviceAddress } from '../../platform/service';
import { session } from '../../platform/stores';
import { tellNoAnswer } from '../../shell/alerts';
import { clearAttachments } from '../fields/attachments';
import { drawField, type FormField, type FormRules, fieldsIn } from '../fields/formFields';
import { control } from '../fields/shownControls';
import { formIn, formState, shownSection, useSection } from '../formState';
import { placeForm } from '../placeForm';
import { loadFields, type SentForm } from '../sending/formRequests';
import { drawAppointment } from './appointmentFields';
import { checkTimeAgain } from './appointmentTime';
import { useSchedule } from './weeklySchedule';

declare module '../../platform/operations' {
  interface Operations {
    showAppointmentPage: typeof showAppointmentPage;
    customAppointmentFieldsget: typeof customAppointmentFieldsget;
    processSuccessxmlAppointmentForm: typeof processSuccessxmlAppointmentForm;
    processErrorxmlAppointmentForm: typeof processErrorxmlAppointmentForm;
  }
}

/**
 * Opens the appointment form of the open section: what every appointment needs, and the owner's own fields, which the
 * service supplies. 1 means that the form was chosen from the list of forms.
 */
export const showAppointmentPage = (_multiPage?: 0 | 1, section = shownSection()): Promise<void> =>
  customAppointmentFieldsget(section);

/** Shows the form again, empty, when it was sent. A user who has left it isn't called back. */
export async function showEmptyAppointment(sent: SentForm): Promise<void> {
  if (sent.isShown()) await customAppointmentFieldsget(shownSection(), JSON.stringify(ownFields));
}

/** The settings of the appointment form on screen. */
export const appointmentSettings = (): Element | undefined => formIn(formState, 'appointment');

export const appointmentRules: FormRules = {
  select: (chosen) => chosen.value.trim(),
  firstIsHint: true,
  tested: 'filled',
};

/** The owner's own fields in the form that was drawn last. */
export let ownFields: FormField[] = [];

async function customAppointmentFieldsget(section = shownSection(), known?: string): Promise<void> {
  if (!formIn(section, 'appointment')) return;
  await loadFields({
    method: 'getAppCustomFormDetails',
    namespace: serviceAddress('/services/app-user-soap#getCustomLoginForm'),
    section,
    known,
    draw: (reply) => processSuccessxmlAppointmentForm(reply, section),
    failed: processErrorxmlAppointmentForm,
  });
}

function processErrorxmlAppointmentForm(): void {
  tellNoAnswer();
}

function processSuccessxmlAppointmentForm(reply: string, section = shownSection()): void {
  const settings = formIn(section, 'appointment');
  if (!settings) return;
  // An answer that is no list stands for a form without fields of its own.
  const fields = fieldsIn(reply) ?? [];
  useSection(section);
  for (const name of ['submissionSuccessMsg', 'submissionErrorMsg'] as const) {
    formState[name] = textIn(settings, name);
  }
  session.set('ActualSelectorFor', '');
  clearAttachments();
  useSchedule(settings);
  ownFields = fields;
  const scheduleLink = html`<a class="schedule-link" href="#" ${tap('openPopupShedule')}>${text.checkschedule_builder}</a>`;
  const form = drawAppointment(settings, {
    id: 'appDiv',
    date: 'show1',
    besideTime: formState.appointmentShedule === 1 && scheduleLink,
    more: html`<div id="customAppointmentTags">${fields.map((field, n) => drawField(field, n, appointmentRules))}</div>`,
    send: 'postAppointmentDataNew',
  });
  placeForm(form);
  control('txtDate')?.addEventListener('input', checkTimeAgain);
}

expose({
  showAppointmentPage,
  customAppointmentFieldsget,
  processSuccessxmlAppointmentForm,
  processErrorxmlAppointmentForm,
});
