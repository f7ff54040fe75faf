/** The reminders page: a script of its own, which no start page loads. It is English in every language. */
import { html } from '../../platform/markup';
import { expose } from '../../platform/operations';
import { alertPopUp, checkNetworkConnection, tellNoAnswer } from '../../shell/alerts';
import { appendHtml } from '../../shell/appendHtml';
import { loadScreen } from '../../shell/loadScreen';
import { addPageType } from '../../shell/pageTypes';
import { sendOnce } from '../../shell/sendOnce';
import { tellSaved } from '../../ui';
import './formTaps';
import { readForm, showPane } from './reminderForm';
import {
  addForm,
  editForm,
  isOpen,
  redraw,
  reminderPage,
  rowOf,
  sections,
  setSwitch,
  showSection,
} from './reminderScreen';
import {
  addReminder,
  type Draft,
  deleteReminder,
  fetchReminders,
  type Reminder,
  switchReminder,
  updateReminder,
} from './reminderService';

declare module '../../platform/operations' {
  interface Operations {
    getReminder: typeof getReminder;
    AddReminder: typeof AddReminder;
    sendDataMessage: typeof sendDataMessage;
    CancelRemiandermain: typeof showList;
    editdataAllRemiander: typeof editdataAllRemiander;
    updatedataAllRemiander: typeof updatedataAllRemiander;
    CancelRemiander: (id: string) => void;
    deleteRemiander: typeof deleteRemiander;
    thisCheckbox: typeof thisCheckbox;
    getdataAllRemiandersss: typeof showList;
    getdataAllRemiander: typeof getdataAllRemiander;
  }
}

/** As the service told them last. */
let reminders: Reminder[] = [];

async function loadList(): Promise<void> {
  reminders = (await fetchReminders()) ?? reminders;
}

export async function getReminder(_index?: number): Promise<void> {
  const page = () =>
    html`<section id="main" class="ui-screen reminder-page" dir="ltr">${sections(reminders)}</section>`;
  await loadScreen({ load: loadList, draw: () => appendHtml(page(), '', 1) });
}

/** After a change the page is drawn anew where it stands: it doesn't come back over a page that was opened since. */
async function refresh(): Promise<void> {
  const page = reminderPage();
  if (!page) return;
  await loadScreen({
    quiet: true,
    into: page,
    load: loadList,
    draw: () => redraw(page, reminders),
    failed: tellSaved,
  });
}

function showList(): void {
  showSection('showalldataid');
}

async function getdataAllRemiander(): Promise<void> {
  showList();
  await loadList().catch(console.warn);
}

function AddReminder(): void {
  const form = addForm();
  // The form keeps what was chosen before.
  if (form) showPane(form, readForm(form).type || 'daily');
  showSection('adddataid');
}

async function sendDataMessage(): Promise<void> {
  const form = addForm();
  const draft = checked(form);
  if (!form || !draft || !checkNetworkConnection()) return;
  await sendOnce(`new reminder ${JSON.stringify(draft)}`, {
    quiet: true,
    async send() {
      await addReminder(draft);
      closeForm(form, draft);
      await refresh();
    },
  });
}

/** Only with what was sent: by now the user may be writing another reminder, in this form or in the next. */
function closeForm(form: HTMLFormElement, sent: Draft): void {
  if (JSON.stringify(readForm(form)) !== JSON.stringify(sent)) return;
  if (isOpen(form)) showList();
  // If the new list doesn't come, the form must not offer the same reminder again.
  if (form === addForm()) form.reset();
}

function editdataAllRemiander(id: string): void {
  showSection('editlist', String(id));
}

async function updatedataAllRemiander(id: string): Promise<void> {
  const form = editForm(id);
  const draft = checked(form);
  if (!form || !draft) return;
  await sendOnce(`reminder ${id} ${JSON.stringify(draft)}`, {
    quiet: true,
    failed: () => window.alert('errer'),
    async send() {
      await updateReminder(id, draft);
      closeForm(form, draft);
      await refresh();
    },
  });
}

function checked(form: HTMLFormElement | null): Draft | undefined {
  if (!form) return;
  const draft = readForm(form);
  if (draft.title && draft.phone && draft.time && draft.message) return draft;
  alertPopUp('Alert!', 'Required field cannot be empty');
}

/** When a row went last. The second of a double tap falls on the one that has moved up, which must stay. */
let lastDeletion = 0;
const DOUBLE_TAP = 500;

/** The row goes at once, and returns if the service still has the reminder, and so goes on sending it. */
async function deleteRemiander(id: string): Promise<void> {
  if (Date.now() - lastDeletion < DOUBLE_TAP) return;
  lastDeletion = Date.now();
  rowOf(id)?.toggleAttribute('hidden', true);
  const isDeleted = await sendOnce(`deletion of ${id}`, { quiet: true, send: () => deleteReminder(id) });
  if (!isDeleted) {
    lastDeletion = 0;
    return void rowOf(id)?.toggleAttribute('hidden', false);
  }
  reminders = reminders.filter((other) => other.id !== id);
  alertPopUp('Alert!', 'your reminder is deleted');
  await refresh();
}

/** Quick taps reach the service in their order. */
let switching = Promise.resolve();

function thisCheckbox(tapped: HTMLElement, id: string): Promise<void> {
  const status = tapped.closest('.switch-ui')?.classList.contains('on') ? '0' : '1';
  setSwitch(id, status === '1');
  switching = switching.then(async () => {
    try {
      const list = await switchReminder(id, status);
      reminders = list ?? reminders.map((other) => (other.id === id ? { ...other, status } : other));
    } catch {
      setSwitch(id, reminders.find((other) => other.id === id)?.status === '1');
      tellNoAnswer();
    }
  });
  return switching;
}

addPageType('reminder', { section: 'reminder', entry: 'getReminder' });

expose({
  getReminder,
  AddReminder,
  sendDataMessage,
  CancelRemiandermain: showList,
  editdataAllRemiander,
  updatedataAllRemiander,
  CancelRemiander: showList,
  deleteRemiander,
  thisCheckbox,
  getdataAllRemiandersss: showList,
  getdataAllRemiander,
});
