import { text } from '../../catalogue/quorvel_language';
import { hideBusy } from '../../platform/busy';
import { childrenIn, textIn } from '../../platform/definition';
import { html, tap } from '../../platform/markup';
import { expose } from '../../platform/operations';
import { serviceAddress } from '../../platform/service';
import { session } from '../../platform/stores';
import { appendHtml } from '../../shell/appendHtml';
import { clearAttachments } from '../fields/attachments';
import { drawField, type FormField, type FormRules, fieldsIn } from '../fields/formFields';
import { control } from '../fields/shownControls';
import { formState } from '../formState';
import { loadFields, sentForm } from '../sending/formRequests';
import { drawAppointment } from './appointmentFields';
import { checkTimeAgain } from './appointmentTime';
import { useSchedule } from './weeklySchedule';

declare module '../../platform/operations' {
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
  if (sentForm()) await load(1, ownFields);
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

/** The owner's own fields in the form that was drawn last. */
export let ownFields: FormField[] = [];

async function load(level: 1 | 2, known: FormField[] | null): Promise<void> {
  const settings = appointmentSettings();
  if (!settings) return hideBusy();
  const call = {
    method: 'getAppCustomFormDetails',
    namespace: serviceAddress('/services/app-user-soap#getCustomLoginForm'),
    // An answer that is no list stands for a form without fields of its own.
    read: (answer: string) => fieldsIn(answer) ?? [],
  };
  await loadFields(call, known, (fields) => draw(settings, fields, level));
}

function draw(settings: Element, fields: FormField[], level: 1 | 2): void {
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
    more: fields.map((field, n) => drawField(field, n, appointmentRules)),
    send: 'postAppointmentDataNew',
  });
  appendHtml(form, 2, level);
  control('txtDate')?.addEventListener('input', checkTimeAgain);
}

expose({ showAppointmentPage });
