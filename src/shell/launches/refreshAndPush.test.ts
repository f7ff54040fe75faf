/*
 * Runs the update button from tap to hand-over: one request for an update, one for the
 * notifications, then a single text for the host's screen. `phone.plan` sets the answer of a
 * service method, and `handedOver` collects the texts that reached the host. The requests run in
 * real time, so the tests wait with `until` for a hand-over or for the overlay to go.
 */
import { expect, onTestFinished, test } from 'vitest';
import { startPhone, until } from '../../../test/phone';
import { call } from '../../platform/operations';
import { settings } from '../../platform/settings';
import { persistent, session } from '../../platform/stores';
import '../host/hostCallbacks';
import './refreshAndPush';

const handedOver = (phone: ReturnType<typeof startPhone>) =>
  phone.calls.filter(({ name }) => name === 'rateAndShare').map(({ args }) => args[0]);
const overlay = () => document.querySelector('.quorvel-loader:not([hidden])');
const badge = () => document.getElementById('supValueChange') as HTMLElement;

function tapped(): ReturnType<typeof startPhone> {
  const phone = startPhone({ page: 'index2' });
  persistent.set('applicationID', '7');
  return phone;
}

test('The update button hands the notifications to the host’s screen', async () => {
  const phone = tapped();
  persistent.set('appShareMessage', 'Come in');
  persistent.set('fooduserid', 'nora@b.example');
  const records = [
    { notification: 'Cake, tea', date: '1 May', url: 'u', image: 'i', id: 4, internalUrl: 'x' },
    { notification: 'Open', date: '2 May', id: 5 },
  ];
  // The part before "??" is stored as the address, and the part after it as the auto-update flag.
  phone.plan({ method: 'autoUpdateAppXml', answer: 'http://a.example/new.xml??true' });
  phone.plan({ method: 'getNotification', answer: JSON.stringify({ ...records }) });
  document.getElementById('reload')?.click();
  // A second tap while the first one is served adds nothing.
  call('chkupd');
  expect(overlay()).not.toBeNull();
  await until('the hand-over', () => handedOver(phone).length > 0);
  // A comma inside a message becomes "$1234$", because commas separate the list entries. The
  // second record has no address or picture, so "u," and "i," keep its empty place and the lists
  // stay aligned.
  const fields = ['Cake$1234$ tea,Open', '1 May,2 May', 'true', 'Come in', 'true', 'null', 'nora@b.example'];
  expect(handedOver(phone)).toEqual([
    `refreshandnot:${[...fields, 'null', 'u,', 'i,', '4,5', 'x,'].join('%%% ')}`,
  ]);
  // The flag "true" counts as news even with no unread notifications, and the badge then shows 1.
  expect([overlay(), badge().hidden, badge().textContent]).toEqual([null, false, '1']);
  expect(session.get('updatedXML')).toBe('http://a.example/new.xml');
  call('supValueFunc');
  expect([badge().hidden, badge().textContent]).toEqual([true, '1']);
});

// The third field tells the host whether there is news. Five unread notifications make it "true"
// without an update, while an update flagged "false" is no news. The unreadable notification reply
// gives empty lists and still lets the hand-over happen.
test.each([
  ['nothing new', 'No update available', 0, true, 'false'],
  ['unread notifications', 'No update available', 5, false, 'true'],
  ['an update that waits for a later day', 'http://a.example/new.xml??false', 0, true, 'false'],
])('With %s the badge and the hand-over agree', async (_, answer, unread, hidden, news) => {
  const phone = tapped();
  phone.kept.notifications = unread;
  phone.plan({ method: 'autoUpdateAppXml', answer });
  phone.plan({ method: 'getNotification', answer: '<p>Out of order</p>' });
  call('chkupd');
  await until('the hand-over', () => handedOver(phone).length > 0);
  const flag = answer.includes('??') ? 'false' : 'null';
  expect(handedOver(phone)[0]).toBe(
    `refreshandnot:${['', '', news, '', flag, 'null', 'null', 'null', '', '', '', ''].join('%%% ')}`,
  );
  expect([badge().hidden, badge().textContent]).toEqual([hidden, unread ? '5' : '']);
});

test.each(['autoUpdateAppXml', 'getNotification'])(
  'When %s fails, the user is told and the host hears nothing',
  async (method) => {
    const phone = tapped();
    phone.plan({ method, status: 500 });
    call('chkupd');
    // A failure keeps the overlay a moment longer, 1000 ms for the first request and 300 ms for
    // the second.
    await until('the end of the overlay', () => !overlay());
    expect([handedOver(phone), phone.dialogs().length]).toEqual([[], 1]);
    // The button works again.
    call('chkupd');
    // This passes only if the failed run has ended for `sendOnce`, which drops a tap while one is
    // being served.
    await until('the hand-over', () => handedOver(phone).length > 0);
  },
);

test.each(['autoUpdateAppXml', 'getNotification'])(
  'A slow %s is waited for as long as any other request',
  async (method) => {
    const phone = tapped();
    const usual = settings.serviceWait;
    settings.serviceWait = 1;
    // The settings are shared, so the old value must return even when the test fails.
    onTestFinished(() => {
      settings.serviceWait = usual;
    });
    phone.plan({ method, answer: 'No Notification', delay: 100 });
    call('chkupd');
    await until('an end', () => !overlay());
    // The overlay goes in the same step as the hand-over, so the text has arrived by now.
    expect([handedOver(phone).length, phone.dialogs()]).toEqual([1, []]);
  },
);
