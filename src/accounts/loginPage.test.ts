import { expect, test } from 'vitest';
import { smallDefinition } from '../../test/definition';
import { repliesIn } from '../../test/leftovers';
import { loadStyles, type Phone, startPhone, until } from '../../test/phone';
import { secrets } from '../platform/protectedStore';
import { persistent, session } from '../platform/stores';
import { onBackKeyDown } from '../shell/navigation/backKey';
import { state } from '../shell/state';
import { getLoginPage, headerLoginFood, loginInnerPages, showLoginPage } from './loginPage';

function openLogin(enableUniquePhone = '1'): Phone {
  const phone = startPhone({ definition: smallDefinition({ enableUniquePhone }) });
  persistent.set('applicationID', '7');
  loginInnerPages();
  return phone;
}

const page = () => document.querySelector('#page26.shown .login-page') as HTMLFormElement;
const messages = () =>
  Array.from(page().querySelectorAll<HTMLElement>('.account-message:not([hidden])'), (one) => one.innerText);

function logIn(user: string, password: string): void {
  page().EmailId.value = user;
  page().Password.value = password;
  page().requestSubmit();
}

test.each([
  ['0', ' ', 'x', 'Email/Phone field can not blank'],
  ['1', '', '', 'Email/Phone field can not blank'],
  ['0', 'nora@example', 'x', 'Please enter Valid email'],
  ['0', '5550100', 'x', 'Please enter Valid email'],
  ['1', '5550100', ' ', 'Password field can not blank'],
])('With unique phones "%s", "%s" and "%s" are refused: %s', (unique, user, password, message) => {
  const phone = openLogin(unique);
  logIn(user, password);
  expect(messages()).toEqual([message]);
  expect(phone.received().filter(({ method }) => method === 'login')).toEqual([]);
});

test('The sign-in stands on the ground of the theme', () => {
  openLogin();
  expect(page().closest('.page-content')?.classList.contains('themed')).toBe(true);
});

test.each(['5550100', 'نورة٢٠'])('"%s" signs in, without the blanks around it', async (email) => {
  const phone = openLogin();
  logIn('', '');
  phone.plan({ method: 'login', answer: '{"status":"error","msg":"Closed"}' });
  logIn(` ${email} `, ' Sour dough ');
  await until('the refusal', () => messages().includes('Closed'));
  expect(messages()).toEqual(['Closed']);
  const login = phone.received().find(({ method }) => method === 'login');
  expect(Object.fromEntries(login?.fields ?? [])).toMatchObject({ email, password: 'Sour dough' });
  expect([persistent.get('loyalityCardUserEmail'), secrets.get('loginpassword')]).toEqual([
    null,
    'Sour dough',
  ]);
});

test('A signed-in user’s own login stays for the next start when another sign-in fails', async () => {
  const phone = openLogin();
  persistent.set('fooduserid', 'tom@b.example');
  persistent.set('loginemail', 'tom@b.example');
  secrets.set('loginpassword', 'Toms-own-1');
  phone.plan({ method: 'login', status: 500 });
  logIn('nora@b.example', 'Coffee-12');
  await until('the message', () => phone.dialogs().length > 0);
  expect([persistent.get('loginemail'), secrets.get('loginpassword')]).toEqual([
    'tom@b.example',
    'Toms-own-1',
  ]);
});

test.each([
  [{ answer: 'true' }, false, 'true'],
  [{ answer: 'True' }, true, 'false'],
  [{ answer: '' }, true, 'false'],
  [{ status: 500 }, false, null],
])('The sign-up is offered by the service’s word: %o', async (reply, isOffered, stored) => {
  const phone = startPhone({ definition: smallDefinition() });
  await loadStyles('structure', 'appPages');
  phone.plan({ method: 'checkAppRegister', held: true, ...reply });
  loginInnerPages();
  const row = () => page().querySelector('.text') as HTMLElement;
  const isSeen = () => row().checkVisibility({ visibilityProperty: true });
  const height = row().offsetHeight;
  expect(isSeen()).toBe(false);
  phone.release();
  await repliesIn();
  // Nothing moves under the user's finger.
  expect([isSeen(), row().offsetHeight]).toEqual([isOffered, height]);
  expect(persistent.get('registerStatus')).toBe(stored);
  loginInnerPages();
  expect(row().hidden).toBe(stored === 'true');
});

test('Other screens lead back to the login page that is in use', () => {
  openLogin();
  session.remove('fromInnerPages');
  showLoginPage();
  expect(document.querySelector('.page.shown')?.id).toBe('page1');
  session.set('fromInnerPages', 'true');
  showLoginPage();
  expect(document.querySelector('.page.shown')?.id).toBe('page26');
});

test.each(['list', 'bottom'])(
  'Back from a sign-in that a page has asked for leads to that of the whole app (%s)',
  async (layout) => {
    startPhone({ definition: smallDefinition() });
    persistent.set('layout', layout);
    session.set('pageIndex', '5');
    state.loginText = 'true';
    const home = document.getElementById('contentHolder1') as HTMLElement;
    home.innerHTML = getLoginPage().toString();
    loginInnerPages();
    onBackKeyDown();
    await until('the home', () => home.closest('.page.shown'));
    expect(home.querySelector('.login-page')).not.toBeNull();
  },
);

test('A module’s sign-in has a header bar with the way back alone', () => {
  openLogin();
  headerLoginFood();
  const links = Array.from(
    document.querySelectorAll<HTMLElement>('header.bar a:not([hidden])'),
    (link) => link.id,
  );
  expect(links).toEqual(['mainback']);
});
