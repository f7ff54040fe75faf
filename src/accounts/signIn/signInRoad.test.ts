/*
 * Starts the whole app on a simulated phone and walks through its login page as a user would, by
 * filling the visible inputs and clicking. The tests follow the road from loadData to the home
 * screen, through a second start, and back again by the back key. Every step waits for something
 * on the screen before the next one, since the screens are drawn asynchronously.
 */
import { expect, test } from 'vitest';
import { demoUser } from '../../../preview/rooms/accounts/users';
import { smallDefinition } from '../../../test/definition';
import { startPhone, until } from '../../../test/phone';
import { shown } from '../../../test/screens';
import { activePage } from '../../platform/pages';
import { openProtectedStores, secrets } from '../../platform/protectedStore';
import { loadData } from '../../shell/code';
import { onBackKeyDown } from '../../shell/navigation/backKey';
import { askSignIn } from '../../shell/navigation/loginGate';
import { state } from '../../shell/state';
import '../../start/main';

/**
 * Each digit picks the character at its own position, so "5" becomes "٥". These are digits and not
 * letters, so the login button treats the text as a phone number and turns it back to plain
 * digits.
 */
const inArabicDigits = demoUser.phone.replace(/\d/g, (digit) => '٠١٢٣٤٥٦٧٨٩'.charAt(Number(digit)));

/** Fills the login page in view, and sends it. */
function signIn(user: string): void {
  // Relies on the order on the page: the first visible input takes the login, the second the
  // password. If one is missing, the value goes to a throwaway object and the test fails at its
  // next wait.
  const [name, password] = shown('input') as HTMLInputElement[];
  Object.assign(name ?? {}, { value: user });
  Object.assign(password ?? {}, { value: demoUser.password });
  shown('.button a')[0]?.click();
}

test.each([demoUser.phone, inArabicDigits])(
  'With the phone number %s into the app and through its next start, the password stays out of sight',
  async (number) => {
    const definition = smallDefinition({ autoLogin: 'true', addvanceLogin: '1', autoLoadFirstPage: 'NO' });
    const phone = startPhone({ definition });
    await openProtectedStores();
    const isHome = () => document.getElementById('contentHolder1')?.textContent?.includes('Story');
    const field = (name: string) => document.querySelector<HTMLInputElement>(`#page1 [name=${name}]`);
    loadData();
    await until('the login page', () => field('Password'));
    signIn(number);
    await until('the home screen', isHome);

    // Another start: the service confirms a user who signed in by phone.
    state.resrictLogin = 'true';
    // The story of the first start has to go, or the wait for the second home screen would be over
    // at once.
    document.getElementById('contentHolder1')?.replaceChildren();
    loadData();
    await until('the home screen again', isHome);
    expect(state.resrictLogin).toBe('false');

    expect(secrets.get('loginpassword')).toBe(demoUser.password);
    // The places where the password could be read: both web stores, the markup of the page and the
    // calls to the host. The protected store still has to give it back, as the line above checks.
    const seen = [
      { ...localStorage },
      { ...sessionStorage },
      document.documentElement.outerHTML,
      phone.calls,
    ];
    expect(JSON.stringify(seen)).not.toContain(demoUser.password);
    const wire = phone.received().filter(({ service }) => service === 'Appuser');
    // Both requests belong to the sign-in by hand. The second start must add no further request to
    // this service.
    expect(wire.map(({ method }) => method)).toEqual(['login', 'passwordexpirecheck']);
    expect(wire.map(({ body }) => body).join()).not.toContain(demoUser.password);
  },
);

test('Back from a page that has asked for the sign-in leads to the home, with its button for messages', async () => {
  startPhone({ definition: smallDefinition({ autoLogin: 'true' }) });
  await openProtectedStores();
  const hasMessages = () => document.getElementById('reload')?.hidden === false;
  loadData();
  await until('the header of the whole app’s sign-in', () => document.getElementById('reload'));
  askSignIn('0');
  // The header was already there for the app's own sign-in; a sign-in asked for by a page hides
  // the button for messages.
  expect(hasMessages()).toBe(false);
  signIn(demoUser.email);
  await until('the page', () => activePage()?.id === 'page2');
  onBackKeyDown();
  await until('the home screen', () => activePage()?.id === 'page1');
  expect([shown('.fixedList').length, hasMessages()]).toEqual([1, true]);
});

test.each([
  ['list', 'the change of an expired password', '#oldnewpasswprd'],
  ['slidemenu', 'the change of an expired password', '#oldnewpasswprd'],
  ['list', 'a sign-up that began there', '.signup-page'],
])('In the layout %s, back from %s leads to the app’s own sign-in and its bar', async (layout, _, left) => {
  const page = layout === 'slidemenu' ? 'index2' : 'index';
  const definition = smallDefinition({ autoLogin: 'true', addvanceLogin: '1', layout });
  const phone = startPhone({ page, definition });
  // This answer makes the app ask for a new password instead of letting the user in.
  phone.plan({ method: 'passwordexpirecheck', answer: '46' });
  await openProtectedStores();
  loadData();
  await until(
    'the login page and its bar',
    () => document.getElementById('reload') && shown('.login-page')[0],
  );
  const buttons = () => ['mainback', 'reload'].map((id) => document.getElementById(id)?.hidden);
  signIn(demoUser.email);
  await until('the change', () => shown('#oldnewpasswprd')[0]);
  // For the first two rows the change of the password is itself the screen to leave. The third has
  // to follow the link to the sign-up first.
  if (!shown(left)[0]) shown('.text a')[0]?.click();
  await until('what is left', () => shown(left)[0]);
  onBackKeyDown();
  await until('the login page again', () => shown('.login-page')[0]);
  // Both buttons are hidden again, because nothing lies behind the app's own sign-in to go back to
  // or reload.
  expect(buttons()).toEqual([true, true]);
});
