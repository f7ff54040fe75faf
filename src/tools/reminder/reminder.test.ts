import { beforeEach, expect, onTestFinished, test, vi } from 'vitest';
import { type Phone, startPhone, until } from '../../../test/phone';
import { noticed } from '../../../test/screens';
import { all, byId } from '../../platform/elements';
import { html } from '../../platform/markup';
import { call } from '../../platform/operations';
import { persistent } from '../../platform/stores';
import { appendHtml } from '../../shell/appendHtml';
import { getReminder } from './reminder';

let phone: Phone;

beforeEach(async () => {
  phone = startPhone({ definition: '<appId>4711</appId>' });
  // The dashes matter: requests are expected to carry this id as "abc".
  persistent.set('deviceUUID', 'a-b-c');
  await getReminder(0);
});

/**
 * Hidden rows are left out, since a row that is being deleted is hidden before the service has
 * answered.
 */
const rows = () => all('.active-window:not([hidden])').map((row) => row.textContent?.trim());
/**
 * Fields come as pairs of name and value, so a comparison with `Object.entries` checks their order
 * as well.
 */
const sent = (method: string) =>
  phone
    .received()
    .filter((call) => call.method === method)
    .map(({ fields }) => fields);
const control = (id: string) => byId<HTMLInputElement>(id)!;
const ZONE = expect.stringMatching(/^GMT[+-]\d{4} \(.+\)$/);

function fill(values: Record<string, string>, ...ticks: string[]): void {
  for (const [id, value] of Object.entries(values)) control(id).value = value;
  // The same value can occur in several forms, so only the visible form of the visible section is
  // searched. Ticks are real clicks, made in the order given.
  for (const tick of ticks)
    all(`section:not([hidden]) > form:not([hidden]) input[value="${tick}"]`)[0]!.click();
}

const NEEDED = { txttitle: 'Rent <due>', txtphonenumber: '555', txtmessage: 'Pay', remianderTime: '09:30' };
const WEEK = ['sunday', 'monday', 'tuesday', 'wednesday', 'thursday', 'friday', 'saturday'];

// Each row gives the ticks, then the type, days, month and date that must be sent. Days go out in
// the order of the week, however they were ticked, and all seven become "Everyday". A day ticked
// before "monthly" is dropped. The date comes from `dateidmonth` (15) for a monthly reminder and
// from `dateid` (31) for a yearly one.
test.each([
  [['daily', 'wednesday', 'monday'], 'daily', 'monday,wednesday', '', ''],
  [['daily', ...WEEK], 'daily', 'Everyday', '', ''],
  [['monday', 'monthly'], 'monthly', '', '', '15'],
  [['yearly'], 'yearly', '', 'february', '31'],
  [['everyday'], '', 'Everyday', 'february', '31'],
])('A reminder with %j is added once, and saved again as it is', async (ticks, type, day, month, date) => {
  byId('addreminderbtn')!.click();
  fill(
    { ...NEEDED, dateidmonth: '15', dateid: '31', month: 'february', remianderDateafter: '2024-03-05' },
    ...ticks,
  );
  phone.plugins.Contacts = (_service, _action, _args, success) => success({ phones: ['+1 (٥٥٥) ٠١٠-٠١٩٩'] });
  await call('doContactPicker');
  // Both calls start before an answer has come, yet only one request may go out.
  await Promise.all([call('sendDataMessage'), call('sendDataMessage')]);
  const who = { appId: '4711', deviceId: 'abc', title: 'Rent <due>', phone: '555,5550100199', type };
  const when = { reminderDay: day, reminderMonth: month, reminderDate: date, reminderTime: '09:30' };
  const rest = { ...when, timezone: ZONE, repeat: '0', message: 'Pay' };
  expect(sent('addReminderJson')).toEqual([Object.entries({ ...who, afterDate: '2024-03-05', ...rest })]);
  expect(rows()).toEqual([
    'Order the beansdaily,monday,thursdayTime:-  08:05',
    `Rent <due>${type},${day}${date}${month}Time:-  09:30`,
  ]);
  all('.edit-btn')[1]!.click();
  // The start date can be read but not changed in an edit form, and the update below is sent
  // without `afterDate`.
  expect(control('remianderDateafter-2')).toMatchObject({ value: '2024-03-05', readOnly: true });
  await call('updatedataAllRemiander', '2');
  expect(sent('updateReminderJson')).toEqual([Object.entries({ id: '2', ...who, ...rest })]);
});

// `getTimezoneOffset` counts minutes west of Greenwich, so the sign turns round: 300 is five hours
// behind, GMT-0500, and -330 is five and a half ahead, GMT+0530.
test.each([
  [300, 'GMT-0500'],
  [-330, 'GMT+0530'],
])('A repeated reminder from %i minutes west is set for %s', async (minutes, zone) => {
  const offset = vi.spyOn(Date.prototype, 'getTimezoneOffset').mockReturnValue(minutes);
  onTestFinished(() => offset.mockRestore());
  call('AddReminder');
  fill(NEEDED);
  control('repeats').click();
  await call('sendDataMessage');
  expect(Object.fromEntries(sent('addReminderJson')[0]!)).toMatchObject({
    timezone: expect.stringContaining(zone),
    repeat: '1',
  });
});

test('A form that is opened again shows the type that it sends', () => {
  call('AddReminder');
  fill({}, 'monthly');
  call('CancelRemiandermain');
  call('AddReminder');
  // Cancelling doesn't undo the choice of type, so the pane on show must still be the monthly one.
  expect(all('#adddataid [data-pane]:not([hidden])').map(({ dataset }) => dataset.pane)).toEqual(['monthly']);
});

test('A reminder that is written while another is on its way stays, and is sent', async () => {
  call('AddReminder');
  fill(NEEDED);
  phone.plan({ method: 'addReminderJson', answer: 'success', held: true });
  const sending = call('sendDataMessage');
  await until('the first', () => sent('addReminderJson').length === 1);
  call('CancelRemiandermain');
  call('AddReminder');
  // Only the title is typed anew; the other required fields still hold their text, or the later
  // sending would be refused.
  fill({ txttitle: 'Water' });
  await phone.release();
  await sending;
  // The late answer belongs to the first reminder, so it must neither close the form nor empty it.
  expect([byId('adddataid')?.hidden, control('txttitle').value]).toEqual([false, 'Water']);
  await call('sendDataMessage');
  // The title is the third field, after the ids of the app and the device.
  expect(sent('addReminderJson').map((fields) => fields[2]?.[1])).toEqual(['Rent <due>', 'Water']);
  expect(byId('adddataid')?.hidden).toBe(true);
});

test('A reminder that was added is not offered again when the new list is lost', async () => {
  call('AddReminder');
  fill(NEEDED);
  // The reminder itself is accepted and only the reload of the list fails. The form must be
  // emptied all the same, or a second tap would add the reminder twice.
  phone.plan({ method: 'getAllReminderJson', status: 500 });
  await call('sendDataMessage');
  call('AddReminder');
  expect([sent('addReminderJson').length, control('txttitle').value]).toEqual([1, '']);
  expect([phone.dialogs(), await noticed()]).toEqual([[], 'Done. It will show here later.']);
});

test.each(Object.keys(NEEDED))('No reminder is sent without %s', async (id) => {
  call('AddReminder');
  fill({ ...NEEDED, [id]: '' });
  await call('sendDataMessage');
  expect([phone.dialogs(), sent('addReminderJson')]).toEqual([
    [expect.stringContaining('Required field')],
    [],
  ]);
});

test('A form that lacks something or isn’t taken keeps what was typed', async () => {
  const alert = vi.spyOn(window, 'alert').mockImplementation(() => {});
  call('editdataAllRemiander', '1');
  // Fields of an edit form carry the reminder's id as a suffix, so several forms can stand in one
  // page.
  fill({ 'txtmessage-1': '' });
  await call('updatedataAllRemiander', '1');
  expect([phone.dialogs().join(), sent('updateReminderJson')]).toEqual([
    expect.stringContaining('Required field'),
    [],
  ]);
  fill({ 'txtmessage-1': 'Three sacks' });
  phone.plan({ method: 'updateReminderJson', status: 500 });
  await call('updatedataAllRemiander', '1');
  expect([alert.mock.calls, byId('editlist')?.hidden, control('txtmessage-1').value]).toEqual([
    [['errer']],
    false,
    'Three sacks',
  ]);
});

test('A row and a switch return when the service keeps the reminder as it was', async () => {
  const box = all('.switch-ui input')[0] as HTMLInputElement;
  const flip = () => call('thisCheckbox', box, '1');
  phone.plan({ method: 'updateStatusJson', status: 500 });
  await flip();
  expect(box.checked).toBe(true);
  // The box is on again after the failed flip, so three quick flips send 0, 1, 0 and leave it off.
  // The first 0 expected below is the one that failed.
  await Promise.all([flip(), flip(), flip()]);
  expect([box.checked, sent('updateStatusJson').map((fields) => fields.at(-1)?.[1])]).toEqual([
    false,
    ['0', '0', '1', '0'],
  ]);
  phone.plan({ method: 'deleteReminderJson', status: 500 });
  const deleting = call('deleteRemiander', '1');
  // Checked before the answer is awaited: the row goes at once and comes back only when the
  // service refuses.
  expect(rows()).toEqual([]);
  await deleting;
  expect(rows()).toHaveLength(1);
  await call('deleteRemiander', '1');
  expect([all('.active-window'), phone.dialogs().at(-1)]).toEqual([
    [],
    expect.stringContaining('your reminder is deleted'),
  ]);
  // With a word in place of an empty list the page opens, for the first reminder.
  appendHtml(html`the home screen`, '', 1);
  await getReminder(0);
  expect([rows(), byId('addreminderbtn')]).toEqual([[], expect.anything()]);
});

test.each([
  ['adddataid', 'txttitle', () => call('AddReminder')],
  ['editlist', 'txttitle-1', () => call('editdataAllRemiander', '1')],
])('A form in %s that was opened while the list was on its way stays as it is', async (section, id, open) => {
  // Entries that are null or have no id are skipped, so four entries give two rows.
  phone.plan({ method: 'getAllReminderJson', answer: '[{"id":1},null,{"id":null},{"id":2}]', held: true });
  const saving = call('updatedataAllRemiander', '1');
  // The first request for the list was made before the test began; the second follows the saved
  // update.
  await until('the request for the list', () => sent('getAllReminderJson').length === 2);
  open();
  fill({ [id]: 'Half a tho' });
  await phone.release();
  await saving;
  expect([byId(section)?.hidden, control(id).value, rows().length]).toEqual([false, 'Half a tho', 2]);
});

// One reply isn't JSON and the other is JSON but no list; neither may empty the page.
test.each(['failure', '{"status":0}'])('The reply %s leaves the list as it was', async (answer) => {
  phone.plan({ method: 'getAllReminderJson', answer });
  await getReminder(0);
  expect(rows()).toHaveLength(1);
});

test('A device without an id makes one, and keeps it', async () => {
  persistent.set('deviceUUID', null);
  await getReminder(0);
  await getReminder(0);
  // The first request is skipped because it still carried the id set before the test. The next two
  // must share one new id of 32 hex digits without dashes.
  const [, first, second] = sent('getAllReminderJson').map((fields) => fields[1]?.[1]);
  expect([first, second]).toEqual([expect.stringMatching(/^[\da-f]{32}$/), first]);
});
