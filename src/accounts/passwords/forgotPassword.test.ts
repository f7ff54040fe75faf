import { expect, test, vi } from 'vitest';
import { demoUser } from '../../../preview/rooms/accounts/users';
import { smallDefinition } from '../../../test/definition';
import { repliesIn } from '../../../test/leftovers';
import { type Phone, startPhone, until } from '../../../test/phone';
import { CONNECTION_LOST, sent } from '../../../test/screens';
import { byId } from '../../platform/elements';
import { showPage } from '../../platform/pages';
import { secrets } from '../../platform/protectedStore';
import { persistent } from '../../platform/stores';
import { changePasswordScreen } from './changePassword';
import { forgotpassword } from './forgotPassword';
import '../loginPage';

function phoneWithApp(): Phone {
  const phone = startPhone({ definition: smallDefinition() });
  persistent.set('applicationID', '7');
  return phone;
}

const block = () => document.querySelector('.page.shown .quorvel-login') as HTMLFormElement;
const fieldIds = () => Array.from(block().querySelectorAll<HTMLInputElement>('input[id]'), ({ id }) => id);
const messages = () =>
  Array.from(block().querySelectorAll<HTMLElement>('.account-message:not([hidden])'), (one) => one.innerText);

/** Fills the fields of the shown screen in their order and presses Go. */
function submit(...typed: string[]): void {
  fieldIds().forEach((id, i) => {
    (byId(id) as HTMLInputElement).value = typed[i] ?? '';
  });
  block().requestSubmit();
}

test('A forgotten password: address, code, new password', async () => {
  const phone = phoneWithApp();
  // Another user is signed in on this phone.
  persistent.set('fooduserid', 'tom@quorvel.example');
  persistent.set('userIdForAdvanceLogin', '55');
  secrets.set('loginpassword', 'Toms-own-1');
  // He has left a module's change-password screen, and an attempt through Facebook.
  openInModule('ECOMCHANEPASS');
  persistent.set('fbId', 'fb-1');
  forgotpassword();
  for (const [typed, message] of [
    ['', 'Please enter emailid.'],
    ['nora@example', 'Please enter Valid email'],
  ] as const) {
    submit(typed);
    expect(messages()).toEqual([message]);
  }
  submit('nobody@quorvel.example');
  await until('the refusal', () => messages().includes('This email id is not registered'));
  submit(`${demoUser.email} `);
  await until('the code screen', () => fieldIds().includes('txtOtp'));
  expect(messages()[0]).toContain('We have mailed you a code');

  submit('');
  expect(messages()).toContain('Please enter Otp');
  submit('1');
  await until('the refusal', () => phone.dialogs().length > 0);
  expect((byId('txtOtp') as HTMLInputElement).value).toBe('1');
  phone.press('OK');
  submit('٢٤٦٨١٠');
  await until('the new password', () => fieldIds().includes('newpasswprd'));
  submit('Coffee-99', 'Coffee-99');
  await until('the login page', () => document.querySelector('#page1.shown'));
  expect(
    ['newpasswprd', 'newconpasswprd'].map(
      (id) => document.querySelector<HTMLInputElement>(`#forgotpassword #${id}`)?.value,
    ),
  ).toEqual(['', '']);

  expect(sent(phone, 'changePasswordOTP')).toEqual([
    expect.objectContaining({ userId: demoUser.id, adminEmail: demoUser.email, password: 'Coffee-99' }),
  ]);
  expect([persistent.get('userIdForAdvanceLogin'), secrets.get('loginpassword')]).toEqual([
    '55',
    'Toms-own-1',
  ]);
});

test('An accepted code counts only on the screen that it has led to', async () => {
  const phone = phoneWithApp();
  forgotpassword();
  submit(demoUser.email);
  await until('the code screen', () => fieldIds().includes('txtOtp'));
  submit('246810');
  await until('the new password', () => fieldIds().includes('newpasswprd'));
  showPage('page1');
  showPage('forgotpassword');
  submit('Coffee-99', 'Coffee-99');
  await repliesIn();
  expect(sent(phone, 'changePasswordOTP').map(({ userId }) => userId)).not.toContain(demoUser.id);
});

test('A code can be asked for again; a lost connection is told and changes nothing', async () => {
  const phone = phoneWithApp();
  forgotpassword();
  phone.plan({ method: 'forgotPassword', status: 500 });
  submit(demoUser.email);
  await until('the message', () => phone.dialogs()[0]?.includes(CONNECTION_LOST));
  phone.press('OK');
  expect((byId('EmailIdreset') as HTMLInputElement).value).toBe(demoUser.email);
  phone.plan({ method: 'forgotPassword', answer: '{"status":"error"}' });
  submit(demoUser.email);
  await until('a refusal in words', () => messages().includes('Please try again.'));
  submit(demoUser.email);
  await until('the code screen', () => fieldIds().includes('txtOtp'));
  phone.plan({ method: 'forgotPassword', answer: '{"status":"success","msg":"Sent again"}' });
  Array.from(block().querySelectorAll('a'))
    .find((link) => link.textContent === 'Resend')
    ?.click();
  await until('the new message', () => messages().includes('Sent again'));
  expect(sent(phone, 'forgotPassword').map(({ email }) => email)).toEqual(Array(4).fill(demoUser.email));
});

test('A late answer doesn’t take a screen away that was opened since', async () => {
  phoneWithApp();
  forgotpassword();
  submit(demoUser.email);
  forgotpassword();
  await repliesIn();
  expect(fieldIds()).toEqual(['EmailIdreset']);
  expect(persistent.get('emailforreset')).toBeNull();
});

test.each([
  [demoUser.email, 'Password has been sent on your E-mail Id'],
  ['nobody@quorvel.example', 'Unable to reset your Password'],
])('The form of the start page has a password mailed to %s: %s', async (email, outcome) => {
  const phone = phoneWithApp();
  showPage('forgotpassword');
  const form = document.querySelector('#forgotpassword form') as HTMLFormElement;
  (byId('EmailIdreset') as HTMLInputElement).value = email;
  form.requestSubmit();
  await until('the outcome', () => phone.dialogs()[0]?.includes(outcome));
  expect(phone.received()[0]?.fields).toEqual([
    ['email', email],
    ['appid', '7'],
  ]);
});

/** The change-password screen of a module. */
function openInModule(module: Parameters<typeof changePasswordScreen>[0]): void {
  const screen = changePasswordScreen(module);
  (document.getElementById('contentHolder2') as HTMLElement).innerHTML = screen.toString();
  showPage('page3');
}

test('A module changes the password of its own user, also after a reset for another one', async () => {
  const phone = phoneWithApp();
  const returned: string[] = [];
  for (const name of ['categoriesListView', 'news']) vi.stubGlobal(name, () => returned.push(name));
  forgotpassword();
  submit(demoUser.email);
  await until('the code screen', () => fieldIds().includes('txtOtp'));

  persistent.set('fooduserid', 'tom@quorvel.example');
  persistent.set('userIdForAdvanceLogin', '55');
  // A screen that was left steers no later one.
  openInModule('FOODORDERCHANGEPASS');
  // Before this sign-in the user had tried it through Facebook.
  persistent.set('fbId', 'fb-1');
  openInModule('NEWSCHANGEPASSWORD');
  submit('', 'x');
  expect(messages()).toEqual(['Please enter password']);
  submit('Tea-12345', 'tea-12345');
  expect(messages()).toEqual(['password does not match']);
  phone.plan({ method: 'changePasswordOTP', answer: '{"status":"error","msg":"Too old"}' });
  submit('Tea-12345', 'Tea-12345');
  await until('the refusal', () => phone.dialogs()[0]?.includes('Too old'));
  phone.press('OK');
  expect([returned, secrets.get('loginpassword')]).toEqual([[], null]);

  phone.plan({ method: 'changePasswordOTP', answer: '{"status":"success","msg":""}' });
  submit('Tea-12345 ', 'Tea-12345');
  await until('the way back', () => returned.length > 0);
  vi.unstubAllGlobals();
  expect(returned).toEqual(['news']);
  expect([secrets.get('loginpassword'), secrets.get('socialpassword')]).toEqual(['Tea-12345', 'Tea-12345']);
  expect(
    new Set(sent(phone, 'changePasswordOTP').map(({ userId, adminEmail }) => `${userId} ${adminEmail}`)),
  ).toEqual(new Set(['55 tom@quorvel.example']));
});
