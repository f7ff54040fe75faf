import { text } from '../../catalogue/quorvel_language';
import { textIn } from '../../platform/definition';
import { toaster } from '../../platform/host';
import { expose } from '../../platform/operations';
import { plainPrice } from '../../platform/prices';
import { appIdField, type ServiceField } from '../../platform/service';
import { persistent } from '../../platform/stores';
import { tellNoAnswer } from '../../shell/alerts';
import { refuseField } from '../fields/fieldMarks';
import { checkFields } from '../fields/formFields';
import { control } from '../fields/shownControls';
import { formState } from '../formState';
import { isSent, type SentForm, sendShownForm } from '../sending/formRequests';
import { type FormSubmission, formSubmission } from '../sending/formSubmission';
import { endUpload, failUpload, sendByHost } from '../sending/hostUploads';
import { paymentAmount } from './amounts';
import { customRules, customSection, showEmptyForm } from './customForm';
import { PayPaypalExpressForFormbuilder, paymentRows, saved } from './formPayment';
import { takesPayment } from './paymentSettings';

declare module '../../platform/operations' {
  interface Operations {
    sendValueToServer: typeof sendValueToServer;
    sendOnServerSuccess: typeof sendOnServerSuccess;
    sendServerError: typeof sendServerError;
    saveOnServerSuccess: typeof saveOnServerSuccess;
    saveServerError: typeof saveServerError;
  }
}

declare module '../../platform/host' {
  interface HostMethods {
    /** The device's address for push messages. */
    getDeviceToken(): string;
    /**
     * Posts a form with its files to the service: app, page, receiver, subject, number of attachment fields, form,
     * values, labels, paths of the files (each followed by a comma), kinds, heading, name of the app.
     */
    uploadMultipleFiles(...form: (string | number | null)[]): void;
  }
}

declare module '../../platform/stores' {
  interface PersistentKeys {
    /** How many fields the form has that was handed to PayPal last. */
    formBuilderLength: string;
  }
}

/** The submit button: checks the fields, then saves the form for its payment or mails it. */
export async function sendValueToServer(fieldCount: number): Promise<void> {
  // Without fields there is nothing to send, unless the form is there for its payment.
  if (fieldCount === 0 && !takesPayment()) return;
  const isPaid = persistent.get('FbPaymentSuccess') === 'Success';
  const n = isPaid ? Number(persistent.get('formBuilderLength')) : fieldCount;
  const types = formState.customElementsType.slice(0, n);
  const { values, refused } = checkFields(types, formState.customElementsMandatory, customRules);
  formState.customElementsValue = values;
  if (refused) return refuseField(refused.control, messageOf[refused.fault]());

  const amount = takesPayment() && !isPaid ? amountDue() : '0';
  if (amount === null) return;
  const form = formSubmission({ types, labels: formState.customElementsLabel, values }, [
    ['deviceToken', 'Device Token', toaster.getDeviceToken()],
    ['deviceType', 'Device Type', 'android'],
    ...paymentRows(),
  ]);
  await sendShownForm('custom', async (sent, isHere) => {
    if (Number(amount) === 0) return (formState.globalimageurl.length > 1 ? upload : mail)(form, sent);
    if (!(await saveForPayment(form, amount, n))) return saveServerError();
    // A user who has left the form by the back key doesn't want to pay any more.
    if (!isHere()) return;
    saved.form = sent;
    await saveOnServerSuccess();
  });
}

const messageOf = {
  empty: () => formState.submissionErrorMsg,
  phone: () => text.ErrorPhoneField,
  email: () => text.ErrorEmailField,
};

/** The amount to pay, as the form shows it; null when it can't be paid, which the user is told. */
function amountDue(): string | null {
  const field = control('payId');
  // The form shows what will be asked for: a number, and no parts of a cent.
  if (field)
    field.value = plainPrice(field.value).replace(/^\d*\.\d{3,}$/, (typed) => Number(typed).toFixed(2));
  const amount = paymentAmount();
  const isPlain = /^(\d+\.?\d*|\.\d+)$/.test(amount);
  const currency = control('amount_currency');
  if (isPlain && currency?.value !== '') return amount;
  refuseField(isPlain ? currency : field, formState.submissionErrorMsg);
  return null;
}

/** The service keeps the form first: nobody shall pay for one that it doesn't have. */
function saveForPayment(form: FormSubmission, amount: string, fieldCount: number): Promise<boolean> {
  const requestId = `${persistent.get('applicationID')}_${Date.now()}`;
  persistent.set('formBuilderPayAmount', amount);
  persistent.set('formBuilderLength', String(fieldCount));
  persistent.set('appIdWithTimeStamp', requestId);
  const fields: ServiceField[] = [['requestId', requestId], ...messageFields(form)];
  return isSent({ service: 'form-builder-soap', method: 'saveCustomMailTemplate', fields });
}

const saveOnServerSuccess = (): Promise<void> => PayPaypalExpressForFormbuilder();

function saveServerError(): void {
  tellNoAnswer();
}

async function mail(form: FormSubmission, sent: SentForm): Promise<void> {
  const fields: ServiceField[] = [
    ...messageFields(form, [['image', '']]),
    ['enableUserEmail', setting('enableUserEmail')],
  ];
  const arrived = await isSent({ service: 'form-builder-soap', method: 'sendCustomMailTemplate', fields });
  if (!arrived) return tellNoAnswer();
  sent.thank();
  await showEmptyForm(sent);
}

const messageFields = (form: FormSubmission, more: ServiceField[] = []): ServiceField[] => [
  appIdField(),
  ['formPageId', formState.formbuilderPageId],
  ['emailId', setting('requestEmail')],
  ['subject', setting('submissionEmailSub'), 'cdata'],
  ['alertMe', setting('alertMsg')],
  ['formName', setting('customFormName'), 'cdata'],
  ['formData', form.values, 'cdata'],
  ...more,
  ['imageName', form.labels, 'cdata'],
  ['userEmail', ''],
  ['formFields', form.types, 'cdata'],
  ['mailHeadingText', formState.mailHeadingText],
  ['appName', persistent.get('AppName')],
];

const setting = (name: string): string => textIn(customSection(), name).trim();

/** The host sends a form that has files, and may call one of the two steps below when it has. */
const upload = (form: FormSubmission, sent: SentForm): Promise<void> =>
  sendByHost(
    sent,
    (...values) => toaster.uploadMultipleFiles(...values),
    persistent.get('applicationID'),
    formState.formbuilderPageId,
    setting('requestEmail'),
    setting('submissionEmailSub'),
    formState.uploadFileCount,
    setting('customFormName'),
    form.values,
    form.labels,
    formState.globalExactPath,
    form.types,
    formState.mailHeadingText,
    persistent.get('AppName'),
  );

export const sendOnServerSuccess = (): Promise<void> => endUpload(showEmptyForm);
const sendServerError = failUpload;

expose({ sendValueToServer, sendOnServerSuccess, sendServerError, saveOnServerSuccess, saveServerError });
