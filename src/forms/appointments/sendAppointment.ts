import { text } from '../../catalogue/quorvel_language';
import { textIn } from '../../platform/definition';
import { nativeAlert } from '../../platform/dialogs';
import { toaster } from '../../platform/host';
import { expose } from '../../platform/operations';
import { appIdField, type ServiceField } from '../../platform/service';
import { persistent } from '../../platform/stores';
import { alertDismissed, tellNoAnswer } from '../../shell/alerts';
import { markField, refuseField } from '../fields/fieldMarks';
import { checkFields } from '../fields/formFields';
import { formState } from '../formState';
import { isSent, type SentForm, sendShownForm } from '../sending/formRequests';
import { type FormSubmission, formSubmission } from '../sending/formSubmission';
import { endUpload, failUpload, sendByHost } from '../sending/hostUploads';
import { showFormMessage } from '../sending/messagePopup';
import { readAppointment } from './appointmentFields';
import { appointmentRules, appointmentSettings, ownFields, showEmptyAppointment } from './appointmentForm';
import { checkTimeAgain } from './appointmentTime';

declare module '../../platform/operations' {
  interface Operations {
    postAppointmentDataNew: typeof postAppointmentDataNew;
    appointementDataSendSuccess: typeof appointementDataSendSuccess;
    appointementDataSendFail: typeof appointementDataSendFail;
    validateCustomAppointmentElements: typeof validateCustomAppointmentElements;
    alertPopupforRegister1: typeof alertPopupforRegister1;
  }
}

declare module '../../platform/host' {
  interface HostMethods {
    /**
     * Posts an appointment with its files to the service: app, page, subject, receiver, date, time, name, e-mail,
     * phone, remark, "1", "Android", device, its address for push messages, values, labels, kinds, number of attachment
     * fields, paths of the files (each followed by a comma).
     */
    uploadMultipleFilesAppointment(...appointment: (string | number | null)[]): void;
  }
}

/** The confirm button. An appointment that can have files is sent by the host. */
async function postAppointmentDataNew(): Promise<void> {
  const { values, mistake } = readAppointment((value) => value.trim());
  if (mistake) return refuseField(mistake.field, formState.submissionErrorMsg);
  if (!checkTimeAgain()) return;
  const form = validateCustomAppointmentElements();
  if (!form) return;
  const [date = '', time = '', name = '', email = '', phone = ''] = values;
  const appointment: ServiceField[] = [
    appIdField(),
    ['formPageId', formState.formbuilderPageId],
    ['subject', setting('appointmentSubject'), 'cdata'],
    ['ownerEmail', setting('appointmentEmail')],
    ['appointmentDate', date],
    ['appointmentTime', time],
    ['userName', name, 'cdata'],
    ['userEmail', email],
    ['userPhone', phone],
    ['userRemark', '', 'cdata'],
    ['status', '1'],
    ['userDeviceType', 'Android'],
    ['userDeviceId', toaster.getDeviceID()],
    ['userDeviceToken', toaster.getDeviceToken()],
    ['formData', form.values, 'cdata'],
    ['formLabel', form.labels, 'cdata'],
    ['formFields', form.types, 'cdata'],
  ];
  const send = formState.uploadFileCount > 0 ? upload : sendAppointment;
  await sendShownForm('appointment', (sent) => send(appointment, sent));
}

/** The owner's own fields; null when one is missing or wrong, which the user is told. */
function validateCustomAppointmentElements(): FormSubmission | null {
  const types = ownFields.map((field) => field.fieldType);
  const labels = ownFields.map((field) => field.fieldLebal);
  const mandatory = ownFields.map((field) => field.mandatory);
  const { values, refused } = checkFields(types, mandatory, appointmentRules);
  if (!refused) return formSubmission({ types, labels, values });
  if (refused.control) markField(refused.control);
  if (refused.fault === 'empty') alertPopupforRegister1(labels[refused.n]);
  else {
    const fault = refused.fault === 'phone' ? text.notvalid_builder : text.notvalidemail_builder;
    nativeAlert(`*${labels[refused.n] ?? ''}${fault}`, text.alert_builder, text.ok_builder, alertDismissed);
  }
  return null;
}

/** A field was left empty: the owner's message is the same for all of them. */
function alertPopupforRegister1(_label?: string): void {
  showFormMessage('error', formState.submissionErrorMsg);
}

const setting = (name: string): string => textIn(appointmentSettings(), name).trim();

async function sendAppointment(appointment: readonly ServiceField[], sent: SentForm): Promise<void> {
  const fields: ServiceField[] = [
    ...appointment,
    ['appName', persistent.get('ApplicationName')],
    ['appOwmerEmail', persistent.get('owneremail')],
    ['appOwmerName', persistent.get('ownerName')],
  ];
  const arrived = await isSent({ service: 'form-builder-soap', method: 'sendAppointment', fields });
  if (!arrived) return tellNoAnswer();
  sent.thank();
  await showEmptyAppointment(sent);
}

/** The host sends an appointment that can have files, and may call one of the two steps below when it has. */
const upload = (appointment: readonly ServiceField[], sent: SentForm): Promise<void> =>
  sendByHost(
    sent,
    (...values) => toaster.uploadMultipleFilesAppointment(...values),
    ...appointment.map(([, value]) => value),
    formState.uploadFileCount,
    formState.globalExactPath,
  );

export const appointementDataSendSuccess = (): Promise<void> => endUpload(showEmptyAppointment);
const appointementDataSendFail = failUpload;

expose({
  postAppointmentDataNew,
  appointementDataSendSuccess,
  appointementDataSendFail,
  validateCustomAppointmentElements,
  alertPopupforRegister1,
});
