import { expect, test } from 'vitest';
import { demoUser } from '../../../preview/rooms/accounts/users';
import { marks, signInPhone } from '../../../test/rooms/signIn';
import { CONNECTION_LOST } from '../../../test/screens';
import { byId } from '../../platform/elements';
import { activePage } from '../../platform/pages';
import { secrets } from '../../platform/protectedStore';
import { keptText } from '../../platform/stores';
import { onBackKeyDown } from '../../shell/navigation/backKey';
import { loginInnerPages } from '../loginPage';
import { authAdvancePassLogin } from '../signIn/loginButton';
import { changeNewOldPassword } from './passwordExpiry';

const signedOut = { user: '', store: 'false', host: 'false ' };
const signedIn = { user: demoUser.email, store: 'true', host: 'true true' };
const home = 'getIndexData';

test.each([
  ['of 45', { answer: '45' }, home, signedIn],
  ['of 45.9', { answer: '45.9' }, home, signedIn],
  ['in words', { answer: '"12 days"' }, home, signedIn],
  ['of 46', { answer: '46' }, 'new password', signedOut],
  ['without a number', { answer: '{"age":3}' }, 'new password', signedOut],
  ['that is missing', { body: ' \n' }, 'No data found!', signedOut],
  ['behind a lost connection', { status: 500 }, CONNECTION_LOST, signedOut],
  ['that can’t be read', { body: 'ab12' }, CONNECTION_LOST, signedOut],
])('A password age %s', async (_, planned, outcome, left) => {
  const phone = signInPhone();
  phone.plan({ method: 'passwordexpirecheck', ...planned });
  await signIn();
  const isForced = document.querySelector('#page2.shown #newoldpasswprd');
  expect(isForced ? 'new password' : await phone.outcome()).toContain(outcome);
  expect(marks(phone)).toEqual(left);
  expect(phone.received()[1]?.fields).toEqual([['userId', demoUser.id]]);
  // Neither the next start nor a module may take him for a user whom nobody has let in.
  const kept = ['userid', 'socialemail'] as const;
  expect(kept.map(keptText)).toEqual(outcome === home ? [demoUser.id, demoUser.email] : ['', '']);
  // Whoever can't go on still has the login page.
  expect(document.querySelector('#page1 .quorvel-login') === null).toBe(outcome === home);
});

const signIn = () => authAdvancePassLogin('7', demoUser.email, demoUser.password, '1');

test('An account without an address is refused, and not with the words of its welcome', async () => {
  const phone = signInPhone();
  phone.plan({ method: 'login', answer: '{"status":"success","msg":"Welcome","userId":"12"}' });
  await signIn();
  expect(phone.dialogs()[0]).toContain('Invalid username or password');
  expect(marks(phone)).toEqual(signedOut);
});

/** Types the three passwords and submits them. */
async function submit(...typed: string[]) {
  ['oldnewpasswprd', 'newoldpasswprd', 'newoldconpasswprd'].forEach((id, i) => {
    (byId(id) as HTMLInputElement).value = typed[i] ?? '';
  });
  await changeNewOldPassword();
}

test('The forced change says what is missing, and then goes on with the new password', async () => {
  const phone = signInPhone();
  phone.plan({ method: 'passwordexpirecheck', answer: '46' });
  await signIn();
  const messages = () =>
    Array.from(
      document.querySelectorAll<HTMLElement>('#page2 .account-message:not([hidden])'),
      (m) => m.innerText,
    );
  for (const [typed, message] of [
    [[], 'Please enter old password'],
    [['a'], 'Please enter password'],
    [['a', 'New-1'], 'password does not match'],
  ] as const) {
    await submit(...typed);
    expect(messages()).toEqual([message]);
  }
  await submit('wrong', 'New-1', 'New-1');
  expect(phone.dialogs()[0]).toContain('Old password is not correct');
  phone.press('OK');
  phone.plan({ method: 'changePassword', status: 500 });
  await submit(demoUser.password, 'New-1', 'New-1');
  expect(phone.dialogs()[0]).toContain(CONNECTION_LOST);
  expect((byId('newoldpasswprd') as HTMLInputElement).value).toBe('New-1');
  phone.press('OK');

  await submit(demoUser.password, 'New-1', 'New-1');
  expect(await phone.outcome()).toBe(home);
  expect(document.querySelector('.page.shown')?.id).toBe('page1');
  expect([secrets.get('loginpassword'), secrets.get('socialpassword')]).toEqual(['New-1', 'New-1']);
  expect(marks(phone)).toEqual(signedIn);
});

test('Back from the page of an expired password leads to the sign-in, where a new one can be had', async () => {
  const phone = signInPhone();
  phone.plan({ method: 'passwordexpirecheck', answer: '46' });
  await signIn();
  onBackKeyDown();
  expect(activePage()?.querySelector('.login-page')).not.toBeNull();
  expect(phone.calls.filter(({ name }) => name === 'exitApp')).toEqual([]);
});

test('Where a page has asked for the sign-in, the next press leads on from there, also after a second attempt', async () => {
  const phone = signInPhone();
  phone.plan({ method: 'passwordexpirecheck', answer: '46', keep: true });
  loginInnerPages();
  for (let attempt = 0; attempt < 2; attempt++) {
    await signIn();
    onBackKeyDown();
    expect(activePage()?.id).toBe('page26');
  }
  onBackKeyDown();
  expect(activePage()?.id).toBe('page1');
});

test('Who leaves while the new password is on its way hears of it, and isn’t let in behind his back', async () => {
  const phone = signInPhone();
  phone.plan({ method: 'passwordexpirecheck', answer: '46' });
  await signIn();
  phone.plan({ method: 'changePassword', held: true });
  const changing = submit(demoUser.password, 'New-1', 'New-1');
  onBackKeyDown();
  phone.release();
  await changing;
  expect([phone.dialogs()[0], marks(phone)]).toEqual([
    expect.stringContaining('Password changed'),
    signedOut,
  ]);
});
