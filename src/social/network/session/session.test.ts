/*
 * Covers how a member enters and leaves the social network: which stored credentials lead to a
 * sign-in, what each reply of the service causes, what a logout clears, and who owns the menus
 * meanwhile. The tests start a simulated phone, either bare or already signed in as Nora, and
 * drive it through the app's named operations. What they check is the requests sent, the stored
 * values and the screen. Tests that depend on delays stop the clock and move it by hand.
 */
import { expect, test, vi } from 'vitest';
import { pass, settled, stopTime } from '../../../../test/ownTime';
import { until } from '../../../../test/phone';
import { answer, openAsNora, seen, sent, startApp } from '../../../../test/rooms/network';
import { isBusy } from '../../../../test/screens';
import { keepMember } from '../../../accounts/sessionKeys';
import { drawer } from '../../../platform/drawer';
import { all, byId } from '../../../platform/elements';
import { html, tap } from '../../../platform/markup';
import { call } from '../../../platform/operations';
import { activePage } from '../../../platform/pages';
import { secrets } from '../../../platform/protectedStore';
import { persistent } from '../../../platform/stores';
import { appendHtml } from '../../../shell/appendHtml';
import { getsocialapp } from '../../socialapp';

const NORA = 'nora@quorvel.example';
/** Facebook may write the address otherwise than the service, or tell none. */
const facebook = {
  fooduserid: 'kim@fb.example',
  fbUserEmailId: 'Kim@FB.example',
  fbUserLogin: 'FB',
  fbUserName: 'Kim',
  fromfacebookloginstatus: 'true',
};

test.each([
  ['nothing stored', {}, []],
  ['the "null" of a logout', { socialemail: 'null' }, []],
  ['the credentials of an earlier user', { socialemail: NORA, fooduserid: 'other@x.example' }, []],
  [
    'the marks of an earlier user of Facebook',
    { ...facebook, fooduserid: NORA, fromfacebookloginstatus: 'false' },
    [],
  ],
  [
    "the user's credentials",
    { socialemail: NORA, fooduserid: NORA },
    [`appId=7 email=${NORA} password=Sourdough-7`],
  ],
  [
    'a user of Facebook',
    { socialemail: NORA, ...facebook },
    ['appId=7 email=kim@fb.example password= type=social name=Kim'],
  ],
])('The entry with %s', async (_, stored, requests) => {
  const phone = startApp();
  for (const [key, value] of Object.entries(stored)) localStorage.setItem(key, value);
  // Stored in every row, so a missing request is never due to a missing password.
  secrets.set('socialpassword', 'Sourdough-7');
  await getsocialapp();
  expect(sent(phone, 'signInJson')).toEqual(requests);
  await until('the screen', () => seen(requests.length > 0 ? '.social-post' : '.login-page').length > 0);
});

const BLOCKED = 'This user has been blocked. Please contact to Administrator';

// Each row holds the reply, the alert and the member id stored afterwards. The first has an id of
// 5 and still stores nothing, since a refusing message outweighs the id. The last gives its id as
// a number, which is kept as the text '5'.
test.each([
  [{ msg: BLOCKED, id: 5 }, BLOCKED, null],
  [{ msg: 'Invalid Credential' }, 'Invalid User name or password', null],
  [{ msg: 'Database down' }, undefined, null],
  [null, undefined, null],
  [{ msg: 'Welcome', id: 5 }, undefined, '5'],
])('The sign-in answered with %j', async (reply, alert, member) => {
  const phone = startApp();
  persistent.set('socialemail', NORA);
  // An earlier name that the "Welcome" reply, which has no name, must overwrite with an empty one.
  persistent.set('sNUserName', 'The one before');
  answer(phone, 'signInJson', reply);
  await getsocialapp();
  expect(document.querySelector('dialog p')?.textContent).toBe(alert);
  expect([persistent.get('userid'), isBusy()]).toEqual([member, false]);
  // A toast stands for a failure without a known reason: it is due exactly when there is neither
  // an alert nor a member, as with "Database down" and with null.
  expect(all('.ui-toast')).toHaveLength(alert || member ? 0 : 1);
  if (member) expect(persistent.get('sNUserName')).toBe('');
});

test.each([
  ['of the app', () => call('forgetUser')],
  ['of the network alone', () => keepMember('')],
])(
  'After a logout %s the next member finds nothing of the former one, and can delete none of her posts',
  async (_, logOut) => {
    const phone = await openAsNora();
    // Nora can delete one post at first, which gives the empty list for the next member its
    // meaning.
    expect(seen('[id^=staticTextdelete]')).toHaveLength(1);
    await call('EditProfile');
    // A picture is chosen but not saved, so something of Nora's is still pending when she logs
    // out.
    call('win_image_lib_edit_page', 'file:///nora.jpg');
    logOut();
    // Checked without waiting: the screens have to be emptied within the logout call itself.
    expect(all('.social')).toEqual([]);
    keepMember('1002');
    await getsocialapp();
    expect(seen('[id^=staticTextdelete]')).toEqual([]);
    await call('EditProfile');
    await call('save_edit_page');
    expect(sent(phone, 'saveprofile')).toHaveLength(1);
  },
);

// An empty `socialemail` still counts as a user of the app, because the logout compares with null.
// The Facebook row has no such key and gets there by its marks. With neither, the logout ends at
// the entry of the network.
test.each([
  [{ socialemail: '' }, 'logoutFromApp'],
  [facebook, 'logoutFromApp'],
  [{}, 'getsocialapp'],
] as const)('The logout with %j ends in %s', async (stored, end) => {
  const phone = await openAsNora();
  for (const [key, value] of Object.entries(stored)) localStorage.setItem(key, value);
  // Replaced so that the end of the logout is recorded without starting the next screen, which
  // could change the stored values checked below.
  const ended = vi.spyOn(window as unknown as Record<string, () => void>, end).mockImplementation(() => {});
  call('socialLogout');
  await until('the question', () => phone.dialogs().length > 0);
  phone.press('Yes');
  await until(end, () => ended.mock.calls.length > 0);
  expect([persistent.get('userid'), phone.calls.some(({ name }) => name === 'logout')]).toEqual(['', true]);
});

test('The member stays when the question of the logout is dismissed or cancelled', async () => {
  const phone = await openAsNora();
  // 0 stands for the dismissed question and 1 for Cancel; "Yes" is the second label and so gives
  // 2, the one number that logs out.
  for (const button of [0, 1]) call('logOutSocial', button);
  expect([persistent.get('userid'), phone.calls.some(({ name }) => name === 'logout')]).toEqual([
    '1001',
    false,
  ]);
});

test('The menu button is there after every step back, until the home screen is', async () => {
  await openAsNora();
  await call('MYProfile');
  call('onBackKeyDown');
  await until('the stream', () => seen('.composer').length > 0);
  // The first step back leads from the profile to the stream, still inside the network. The second
  // leaves it, and only then may the button be hidden.
  expect(byId('shopmenu')?.hidden).toBe(false);
  call('onBackKeyDown');
  expect([byId('shopmenu')?.hidden, persistent.get('SOCIALFLAG')]).toEqual([true, 'false']);
});

test('"Main Menu" on one of the first tabs only shuts the menu', async () => {
  const phone = await openAsNora({ layout: 'bottom' });
  call('showEcomMenu');
  const entry = seen('.sub-menu a, .sub-menu button').find((one) => one.textContent?.includes('Main Menu'));
  // A copy, since `localStorage` itself would change along with whatever the click writes.
  const marks = { ...localStorage };
  entry?.click();
  expect([seen('.sub-menu').length, seen('.composer').length, { ...localStorage }]).toEqual([0, 1, marks]);
  expect(phone.calls.map(({ name }) => name)).not.toContain('exitApp');
});

const entries = () => all('#mainmenu a').map((entry) => entry.textContent?.trim());

test.each([
  ['fails', { status: 500 }, () => settled('the notice', () => all('.ui-toast').length > 0)],
  ['is called off', { held: true }, () => call('onBackKeyDown')],
])('Where a link to the social network %s, the slide menu stays the app’s', async (_, reply, end) => {
  // The clock has to stop before the app starts, so that its timers run only when `pass` moves the
  // time.
  stopTime();
  const phone = startApp({ layout: 'slidemenu' });
  keepMember('1001');
  appendHtml(html`<a href="#" ${tap('openPage', 1)}>Meet</a>`, '', 1);
  const follow = () => {
    seen('a')[0]?.click();
    pass(100);
  };
  // Meant for the first try alone; the second one below has to reach the stream.
  phone.plan({ method: 'getLatestPostsJson', ...reply });
  follow();
  await end();
  // Gives late timers of the abandoned visit the time to replace the menu, which would show up in
  // the next check.
  pass(2000);
  expect([entries(), seen('a')[0]?.textContent]).toEqual([['A', 'B'], 'Meet']);
  // The next try has its way back, too.
  follow();
  await settled('the stream', () => seen('.social-post').length > 0);
  pass(1000);
  expect(entries()).toContain('Klusters');
  call('onBackKeyDown');
  pass(1000);
  expect([entries(), seen('a')[0]?.textContent]).toEqual([['A', 'B'], 'Meet']);
});

test('The slide menu gets the entries of the social network, and "Main Menu" gives it back, open', async () => {
  const phone = await openAsNora({ layout: 'slidemenu' });
  await until('the social menu', () => entries().includes('Klusters'));
  expect(entries()).not.toContain('Change Password');
  drawer.open('left');
  all('#mainmenu a')[0]?.click();
  expect([entries(), drawer.state(), activePage()?.id]).toEqual([['A', 'B'], 'left', 'page2']);
  // A post that is gone leads back to the stream, which is not the way into the network.
  stopTime();
  // The element is kept to tell the redrawn stream from this one, as both would match the same
  // selector.
  const stream = seen('.social')[0];
  answer(phone, 'postdetailJson', {});
  call('postpage', '7');
  await settled('the stream again', () => seen('.social')[0] !== stream);
  // The social entries would arrive with a delay, so time must pass before their absence proves
  // anything.
  pass(1000);
  expect(entries()).toEqual(['A', 'B']);
});
