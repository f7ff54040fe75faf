/*
 * Plays the host's answer after a Facebook sign-in and follows it through the service to the home
 * page, a new account, the code page or the details form. LoginWithFBUserID stores what Facebook
 * told and asks for a sign-in; a refusal leads on to signupforFB, which registers with the stored
 * values or with those typed. The tests therefore check stores, requests and pages together, and
 * wait for a page or message before reading them, since the helper returns while the request is
 * still under way.
 */
import { expect, test } from 'vitest';
import { VERIFY_CODE } from '../../../preview/rooms/accounts/AppuserRegister';
import { demoUser } from '../../../preview/rooms/accounts/users';
import { until } from '../../../test/phone';
import { type SignUpPhone, signUpPhone } from '../../../test/rooms/signUp';
import { secrets } from '../../platform/protectedStore';
import { persistent } from '../../platform/stores';
import { onBackKeyDown } from '../../shell/navigation/backKey';
import { currentUser } from '../../shell/start/userCheck';
import { showLoginPage } from '../loginPage';
import { meetsPasswordRules } from '../passwords/passwordRules';
import { markSignedIn } from '../signedIn';
import { LoginWithFBUserID } from './facebook';
import { signInPendingFacebook } from './pendingFacebook';

/** A phone with the login page, to which Facebook has answered. */
async function facebookPhone(name: string, email: string, settings: Record<string, string> = {}) {
  const phone = await signUpPhone(settings);
  // The login page comes first because the sign-in reads its password field from the document.
  showLoginPage();
  LoginWithFBUserID(name, email, 'fb-1');
  return phone;
}
/**
 * Gives the latest registration's fields by name, or an empty object if none was sent.
 */
const lastForm = (phone: SignUpPhone) => Object.fromEntries(phone.registrations().at(-1) ?? []);

test('A user of Facebook whom the service knows is let in', async () => {
  const phone = await facebookPhone('Nora', demoUser.email);
  await phone.home();
  expect(phone.registrations()).toHaveLength(0);
  const check = phone.received().find(({ method }) => method === 'checkUserActiveStatus');
  expect(check?.fields.map(([name]) => name)).toEqual([
    ...['email', 'password', 'appId', 'authoStatus', 'profileId'],
  ]);
  expect([currentUser(), persistent.get('fromfacebookloginstatus'), persistent.get('fbUserLogin')]).toEqual([
    ...[demoUser.email, 'true', 'FB'],
  ]);
});

test('A new user of Facebook gets an account whose password nobody can guess', async () => {
  const phone = await facebookPhone('Ida', 'ida@b.example', { addvanceLogin: '1' });
  await phone.home();
  const form = lastForm(phone);
  // The app's own fields belong to the sign-up page, so keepNoFields leaves formData as an empty
  // JSON object.
  expect([form.name, form.email, form.formData]).toEqual(['Ida', 'ida@b.example', '{}']);
  expect(meetsPasswordRules(form.password ?? '')).toBe(true);
  expect(form.password).not.toContain('ida');
  // The made password is shown to nobody, so the stored copy must be the very one that was
  // registered.
  expect(secrets.get('loginpassword')).toBe(form.password);
  expect(currentUser()).toBe('ida@b.example');
  // By this number she can choose a password of her own.
  expect(persistent.get('userIdForAdvanceLogin')).toMatch(/^\d+$/);
});

test('Who has to verify the address first can choose a password of her own, too', async () => {
  const phone = await facebookPhone('Ida', 'ida@b.example', { emailVerification: '1' });
  await until('the code page', () => phone.page() === 'emailverification');
  phone.type({ verificationText: VERIFY_CODE });
  phone.send();
  await until('the login page', () => phone.page() === 'page1');
  // This second answer signs in an account that now exists. The number survives only because letIn
  // finds the address equal to the kept signUpemail; for another address it would be removed.
  LoginWithFBUserID('Ida', 'ida@b.example', 'fb-1');
  await phone.home();
  expect(persistent.get('userIdForAdvanceLogin')).toMatch(/^\d+$/);
});

test('Facebook told no address: the form asks for it, and comes back as it was filled with the refusal', async () => {
  const phone = await facebookPhone('Ida', '');
  await until('the form', () => phone.page() === 'page26');
  const typed = () =>
    Array.from(document.querySelectorAll<HTMLInputElement>('#page26 [name]'), (field) => field.value);
  // The values stand in the form's order: name, address, phone. Only the name came from Facebook.
  expect(typed()).toEqual(['Ida', '', '']);
  // The empty address fails validateForm1, so signupforFB stops with a message before it registers
  // anything.
  phone.send();
  expect(await phone.told()).toContain('*Please Enter a valid Email');
  phone.press('OK');

  // The service doesn't connect this account with Facebook.
  phone.plan({ method: 'checkUserActiveStatus', answer: 'Invalid username or password', keep: true });
  // The name isn't typed again; it keeps its prefilled value and must return with the other two
  // after the refusal.
  phone.type({ fbemail: demoUser.email, fbcontact: '555' });
  phone.send();
  expect(await phone.told()).toBe('User Email already exist');
  expect(typed()).toEqual(['Ida', demoUser.email, '555']);
  // An address that was only typed must not let the user into its owner's account.
  const checks = phone.received().filter(({ method }) => method === 'checkUserActiveStatus');
  // Both checks carry the empty address that Facebook gave, although demoUser.email was typed
  // before the second.
  expect(checks.map(({ fields }) => Object.fromEntries(fields).email)).toEqual(['', '']);
  onBackKeyDown();
  expect(phone.page()).toBe('page1');
});

test('A user whom Facebook didn’t let in is told so', async () => {
  const phone = await signUpPhone();
  LoginWithFBUserID('', '', '');
  expect(await phone.told()).toContain('Facebook do not authenticate you');
  // With an empty id loadFBUser returns before signInByService, so the one request counted isn't a
  // sign-in for this user.
  expect([currentUser(), phone.received().length]).toEqual(['', 1]);
});

test('An attempt through Facebook that was left doesn’t replace a user who has signed in by a password since', async () => {
  await signUpPhone();
  persistent.set('fbId', 'fb-1');
  // Signing in without throughFacebook must outweigh the fbId that is still stored.
  markSignedIn({ user: 'tom@quorvel.example' });
  expect(signInPendingFacebook()).toBe(false);
});
