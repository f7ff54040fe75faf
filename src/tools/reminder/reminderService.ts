/** The service keeps the reminders of each app and device, and sends their messages. */
import { textIn } from '../../platform/definition';
import { deviceId } from '../../platform/device/deviceId';
import { zoneDigits } from '../../platform/digits';
import { jsonIn, listIn, recordWith, words } from '../../platform/json';
import { askService, type ServiceField } from '../../platform/service';
import { keptText, persistent } from '../../platform/stores';
import { state } from '../../shell/state';

const MEMBERS = [
  'id',
  'title',
  'phone',
  'type',
  'afterDate',
  'day',
  'month',
  'date',
  'time',
  'repeat',
  'message',
  'status',
] as const;

export type Reminder = Record<(typeof MEMBERS)[number], string>;

/** What a form says. */
export type Draft = Omit<Reminder, 'id' | 'status'>;

/** Undefined for a word, with which the service may answer where there is none. It fails for a list that can't be read. */
export async function fetchReminders(): Promise<Reminder[] | undefined> {
  const reply = await ask('getAllReminderJson', [appField(), deviceField()]);
  const list = jsonIn(reply);
  if (list === undefined && /^\s*[[{<]/.test(reply)) throw new Error('The list of reminders can’t be read');
  return readList(list);
}

export const addReminder = (draft: Draft) =>
  ask('addReminderJson', [appField(), deviceField(), ...fieldsOf(draft)]);

/** The after date stays what it was when the reminder was added. */
export const updateReminder = (id: string, draft: Draft) =>
  ask('updateReminderJson', [
    ['id', id],
    appField(),
    deviceField(),
    ...fieldsOf(draft).filter(([name]) => name !== 'afterDate'),
  ]);

export const deleteReminder = (id: string) => ask('deleteReminderJson', [['id', id], deviceField()]);

/** The answer is the new list, if the service sends one. */
export async function switchReminder(id: string, status: '0' | '1'): Promise<Reminder[] | undefined> {
  return readList(jsonIn(await ask('updateStatusJson', [['id', id], deviceField(), ['status', status]])));
}

function readList(list: unknown): Reminder[] | undefined {
  // Without an id a record could be neither changed nor deleted.
  const records = listIn(list, recordWith('id'))?.filter(({ id }) => words(id) !== '');
  return records?.map((record) => {
    const reminder = Object.fromEntries(MEMBERS.map((name) => [name, words(record[name])])) as Reminder;
    return { ...reminder, day: reminder.day.replace(/, *$/, '') };
  });
}

const fieldsOf = (draft: Draft): ServiceField[] => [
  ['title', draft.title],
  ['phone', draft.phone],
  ['type', draft.type],
  ['afterDate', draft.afterDate],
  ['reminderDay', draft.day],
  ['reminderMonth', draft.month],
  ['reminderDate', draft.date],
  ['reminderTime', draft.time],
  ['timezone', timeZoneText(new Date())],
  ['repeat', draft.repeat],
  ['message', draft.message],
];

/** Such as "GMT-0500 (EST)". */
function timeZoneText(now: Date): string {
  const west = now.getTimezoneOffset();
  const parts = new Intl.DateTimeFormat('en-US', { timeZoneName: 'short' }).formatToParts(now);
  const name = parts.find(({ type }) => type === 'timeZoneName')?.value ?? 'GMT';
  return `GMT${west > 0 ? '-' : '+'}${zoneDigits(now)} (${name})`;
}

const ask = (method: string, fields: ServiceField[]) =>
  askService({ service: 'reminder-soap', method, fields });

const appField = (): ServiceField => ['appId', textIn(state.masterData, 'appId')];

/** Devices without an id would all share one list, with its phone numbers and messages. */
function deviceField(): ServiceField {
  if (keptText('deviceUUID') === '') {
    persistent.remove('deviceUUID');
    persistent.set('deviceUUID', deviceId());
  }
  return ['deviceId', keptText('deviceUUID').replaceAll('-', '')];
}
