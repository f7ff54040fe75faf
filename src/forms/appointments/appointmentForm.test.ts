/*
 * Drives the appointment form as a user would: a simulated phone answers the request for the
 * owner's own fields, a test fills in the controls and presses the confirm button, and the
 * resulting requests, host calls, pop-ups and dialogs are compared. The answer has to be planned
 * before the form asks for it, so `openForm` prepares the phone, opens the form and then waits for
 * the date field. Settings and schedule live in shared state, which the next form that is drawn
 * replaces.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { startPhone, until } from '../../../test/phone';
import { CONNECTION_LOST, isBusy } from '../../../test/screens';
import { all, byId, fieldValue } from '../../platform/elements';
import { activePage } from '../../platform/pages';
import { persistent, session } from '../../platform/stores';
import type { FormField } from '../fields/formFields';
import { control, fill } from '../fields/shownControls';
import { getForm } from '../formbuilder';
import { formState } from '../formState';
import { showAppointmentPage } from './appointmentForm';
import { appointementDataSendSuccess } from './sendAppointment';

// A test that fails while its clock is faked would otherwise leave the later ones waiting on
// timers that don't run.
afterEach(() => void vi.useRealTimers());

/**
 * The entries run from Sunday to Saturday, so the two zeros close the weekend.
 */
const WEEK = '<scheduleStatus>1</scheduleStatus><appSched>0,1,1,1,1,1,0</appSched>';
/**
 * The trailing comma gives an eighth, empty entry when the list is split; weekdays run from 0 to
 * 6, so none reads it.
 */
const HOURS = `<startAppoint>${'9-00-AM,'.repeat(7)}</startAppoint><endAppoint>${'12-30-PM,'.repeat(7)}</endAppoint>`;

/** A phone whose only form asks for an appointment with these fields beside the fixed ones. */
function phoneWith(fields: FormField[], settings = '') {
  // The owner's address has spaces around it here, and the first test expects `ownerEmail` without
  // them.
  const phone = startPhone({
    definition: `<Formbuilder indexval="0"><formbuilderId>app</formbuilderId><formbuilderPageId>form_1</formbuilderPageId><appointment>
<appointmentEmail> owner@a.example </appointmentEmail><appointmentSubject>Visit</appointmentSubject>
<submissionSuccessMsg>Thanks</submissionSuccessMsg><submissionErrorMsg>Missing</submissionErrorMsg>${settings}</appointment></Formbuilder>`,
  });
  for (const [key, value] of Object.entries({
    applicationID: '7',
    ApplicationName: 'Café',
    owneremail: 'mara@a.example',
    ownerName: 'Mara',
  })) {
    // `Object.entries` widens the keys to string, so the cast names one of them to satisfy the
    // store's types.
    persistent.set(key as 'ownerName', value);
  }
  phone.methods.getDeviceID = () => 'device';
  phone.methods.getDeviceToken = () => 'token';
  // The answer has to last, because the form asks for its fields once more after it was sent.
  phone.plan({ method: 'getAppCustomFormDetails', answer: JSON.stringify(fields), keep: true });
  return phone;
}

async function openForm(...details: Parameters<typeof phoneWith>) {
  const phone = phoneWith(...details);
  getForm(0);
  await until('the form', () => control('txtDate'));
  return phone;
}

/**
 * The date lies far ahead, so the check for days gone by lets it through. The spaces around the
 * name show the trimming: 'Nora' is sent, while the field keeps ' Nora '.
 */
const FILLED = {
  txtDate: '12/31/2099',
  txtTime: '9:05 AM',
  txtName: ' Nora ',
  txtEmail: 'nora@a.example',
  txtPhone: '55501001',
};

function send(texts: Record<string, string> = FILLED): void {
  // The keys are ids of controls: names such as `txtDate` for the fixed fields, and 0, 1 and so on
  // for the owner's, by their place in the list.
  for (const [id, value] of Object.entries(texts)) fill(control(id)!, value);
  document.querySelector<HTMLElement>('.booking > .ui-btn')?.click();
}

/**
 * Gives undefined rather than an empty text when the pop-up isn't in the document.
 */
const message = (slot: 'errorPopup' | 'scuccessPopup') => document.getElementById(slot)?.textContent;
const marked = () => document.querySelector('.field-error')?.id;

test('An appointment is sent in this order of fields, and the form stands empty again', async () => {
  // Keys count from 1 but values from 0: `choices('In', 'Out')` has 'In' with 'v0' under 1 and
  // 'Out' with 'v1' under 2.
  const choices = (...labels: string[]) => ({
    countSubField: labels.length,
    ...Object.fromEntries(
      labels.map((label, i) => [i + 1, { subFieldLebal: label, subFieldValue: `v${i}` }]),
    ),
  });
  const phone = await openForm([
    { fieldType: 'select', fieldLebal: 'Tea & cake & more', ...choices('Choose', 'Tea', 'Cake') },
    { fieldType: 'radio', fieldLebal: 'Where?', ...choices('In', 'Out') },
  ]);
  // Index 2 is 'Cake' with the value 'v2', which is what `formData` holds under "0". The radio
  // field stays unchosen and adds no value, yet its label and kind are sent.
  control(0)!.selectedIndex = 2;
  send();
  // The form is drawn again after the thanks, so once the name is empty the pop-up can be read
  // too.
  await until('the empty form', () => fieldValue('txtName') === '');
  const [asked, sent, ...others] = phone.received();
  expect(asked?.fields).toEqual([
    ['appId', '7'],
    ['formNumber', 'form_1'],
  ]);
  expect(asked?.body).toContain('/services/app-user-soap#getCustomLoginForm"');
  // Comparing a list of pairs checks the order as well. `sendAppointment` adds the last three to
  // the seventeen fields that the host's way of sending shares.
  expect(sent?.fields).toEqual([
    ['appId', '7'],
    ['formPageId', 'form_1'],
    ['subject', 'Visit'],
    ['ownerEmail', 'owner@a.example'],
    ['appointmentDate', '12/31/2099'],
    ['appointmentTime', '9:05 AM'],
    ['userName', 'Nora'],
    ['userEmail', 'nora@a.example'],
    ['userPhone', '55501001'],
    ['userRemark', ''],
    ['status', '1'],
    ['userDeviceType', 'Android'],
    ['userDeviceId', 'device'],
    ['userDeviceToken', 'token'],
    ['formData', '{"0":"v2"}'],
    ['formLabel', '{"0":"Tea and cake & more","1":"Where?"}'],
    ['formFields', '{"0":"select","1":"radio"}'],
    ['appName', 'Café'],
    ['appOwmerEmail', 'mara@a.example'],
    ['appOwmerName', 'Mara'],
  ]);
  expect(others.map(({ method }) => method)).toEqual(['getAppCustomFormDetails']);
  expect(message('scuccessPopup')).toBe('Thanks');
});

test('A form that can have files goes to the host, which tells when it has arrived', async () => {
  const phone = await openForm([{ fieldType: 'uploadPicture' }]);
  send();
  const upload = phone.calls.at(-1);
  // Nineteen is the seventeen shared values, the number of attachment fields and the paths of the
  // files.
  expect([upload?.name, upload?.args.length]).toEqual(['uploadMultipleFilesAppointment', 19]);
  expect(upload?.args.slice(9)).toEqual(['', '1', 'Android', 'device', 'token', '{}', '{}', '{}', 1, '']);
  // Handing the form over isn't yet success, so it stays filled until the host reports back.
  expect(fieldValue('txtName')).toBe(' Nora ');
  appointementDataSendSuccess();
  await until('the empty form', () => fieldValue('txtName') === '');
});

test('A failed send keeps what was filled in', async () => {
  const phone = await openForm([]);
  // With this answer `sendAppointment` ends at the alert, before the thanks and the redrawing that
  // would empty the form.
  phone.plan({ method: 'sendAppointment', status: 500 });
  send();
  await until('the alert', () => phone.dialogs().length > 0);
  expect(phone.dialogs()).toEqual([expect.stringContaining(CONNECTION_LOST)]);
  expect([fieldValue('txtTime'), message('scuccessPopup')]).toEqual(['9:05 AM', undefined]);
});

test('While the host is silent nothing is said of a form, and it goes out once; a late answer empties no other form', async () => {
  const phone = await openForm([{ fieldType: 'uploadPicture' }]);
  const uploads = () => phone.calls.filter(({ name }) => name === 'uploadMultipleFilesAppointment').length;
  vi.useFakeTimers();
  send();
  await vi.advanceTimersByTimeAsync(10_000);
  expect([isBusy(), phone.dialogs(), message('scuccessPopup')]).toEqual([false, [], undefined]);
  // The same contents are still under way, so this press leads to a notice instead of a second
  // upload.
  send();
  await vi.advanceTimersByTimeAsync(300_000);
  expect([uploads(), phone.dialogs()]).toEqual([1, [expect.stringContaining('being sent already')]]);
  phone.press('OK');
  // Another name makes it a different appointment, which goes out although the first is still
  // unanswered.
  send({ ...FILLED, txtName: 'Ben' });
  expect(uploads()).toBe(2);
  vi.useRealTimers();

  getForm(0);
  // The old form still says 'Ben', so an empty name shows that the new one has been drawn.
  await until('the next form', () => fieldValue('txtName') === '');
  fill(control('txtName')!, 'Emil');
  await appointementDataSendSuccess();
  expect(fieldValue('txtName')).toBe('Emil');
});

test('The first field that is missing or wrong is marked', async () => {
  const phone = await openForm([
    { fieldType: 'text', fieldLebal: 'Wish', mandatory: '1' },
    { fieldType: 'phone', fieldLebal: 'Office' },
  ]);
  // This number is one digit shorter than the accepted one. The fixed fields are checked before
  // the owner's, so the empty 'Wish' isn't reached yet.
  send({ ...FILLED, txtPhone: '5550100' });
  expect([message('errorPopup'), marked()]).toEqual(['Missing', 'txtPhone']);
  send({ ...FILLED, 0: ' ' });
  expect(marked()).toBe('0');
  // An optional number can stay empty.
  send({ ...FILLED, 0: 'Tea', 1: 'x' });
  expect(phone.dialogs()).toEqual([expect.stringContaining('*Officenot valid !')]);
  expect(marked()).toBe('1');
  // The single request is the one for the fields; none of the refused forms went out.
  expect(phone.received()).toHaveLength(1);
  phone.press('OK');
  send({ ...FILLED, 0: 'Tea', 1: '' });
  await until('the appointment', () => phone.received().some(({ method }) => method === 'sendAppointment'));
});

test('The schedule is shown by its link; a form without one opens all days again', async () => {
  await openForm([], WEEK + HOURS);
  byId<HTMLElement>('appDiv')?.querySelector<HTMLElement>('.schedule-link')?.click();
  const rows = all('.schedule tr').map((row) => row.innerText.trim().split(/\s*\t\s*/));
  expect(rows.slice(0, 2)).toEqual([
    ['Sun', 'Closed'],
    ['Mon', '9:00 AM - 12:30 PM'],
  ]);
  expect([rows.length, rows[6]]).toEqual([7, ['Sat', 'Closed']]);

  // `useSchedule` has to clear the lists of the form before, as a weekday without an entry counts
  // as open.
  await openForm([]);
  expect([document.querySelector('.schedule-link'), formState.appointOnOff]).toEqual([null, []]);
});

test('A time that doesn’t fit a new date goes', async () => {
  const phone = await openForm([], WEEK + HOURS);
  const pickDate = async (day: string) => {
    byId('txtDate')?.click();
    await phone.pick(day);
  };
  // Setting the value directly raises no input event, so the time is first checked when the date
  // changes.
  control('txtTime')!.value = '9:30 AM';
  await pickDate('2099-12-31');
  expect(fieldValue('txtTime')).toBe('9:30 AM');
  control('txtTime')!.value = '1:00 PM';
  // 1:00 PM lies after closing time, 12:30 PM, so the time is emptied while the new date stays.
  await pickDate('2099-12-30');
  expect([fieldValue('txtDate'), fieldValue('txtTime')]).toEqual(['12/30/2099', '']);
  expect(phone.dialogs()).toEqual([expect.stringContaining('check our schedule')]);
});

// 'null' is an answer, though not a list, so the form opens with the fixed fields alone. A failed
// request leads to the alert and draws nothing.
test.each([
  [{ answer: 'null' }, true],
  [{ status: 500 }, false],
])('The service answers %j when it is asked for the fields: the form opens: %s', async (reply, opens) => {
  const phone = startPhone();
  phone.plan({ method: 'getAppCustomFormDetails', ...reply });
  formState.currentFormSection = new DOMParser().parseFromString(
    '<Formbuilder><appointment/></Formbuilder>',
    'text/xml',
  ).documentElement;
  await showAppointmentPage(1);
  expect(control('txtDate') !== undefined).toBe(opens);
  if (opens) expect([activePage()?.id, session.get('pageLevel')]).toEqual(['page2', '1']);
});
