/*
 * Takes a simulated phone through the sign-up, from a filled form to an account, a refusal or a
 * mailed code, and checks requests, messages, pages and what the stores keep. A test first sets up
 * its phone with the app's settings, plans unusual replies before the request they are meant for,
 * then types and sends. Sending doesn't wait for the outcome, so the tests await a page or a
 * message before they look at the result. Where the host registers the user, the test itself hands
 * over the service's reply.
 */
import { expect, onTestFinished, test } from 'vitest';
import { VERIFY_CODE } from '../../../preview/rooms/accounts/AppuserRegister';
import { demoUser } from '../../../preview/rooms/accounts/users';
import { until } from '../../../test/phone';
import { ida, type SignUpPhone, signUpPhone } from '../../../test/rooms/signUp';
import { CONNECTION_LOST, isBusy, shown } from '../../../test/screens';
import { secrets } from '../../platform/protectedStore';
import { settings } from '../../platform/settings';
import { persistent } from '../../platform/stores';
import { onBackKeyDown } from '../../shell/navigation/backKey';
import { currentUser } from '../../shell/start/userCheck';
import { clearSessionKeys } from '../formerUser';
import { successFileuploaded } from './registration';
import { callServiceData } from './registrationForm';
import { signup } from './signUpPage';
import '../signIn/facebook';

/**
 * Fills the form with Ida's details, of which `typed` replaces some, and sends it. It returns
 * before the reply is there.
 */
function signUp(phone: SignUpPhone, typed: Partial<typeof ida> = {}): void {
  phone.type({ ...ida, ...typed });
  phone.send();
}
/**
 * Keeps the order and any repeated name, both of which matter to the comparison and would be lost
 * in an object.
 */
const fieldNames = (form: [string, string][]) => form.map(([name]) => name);

test('A new user is let in at once, and the password stands in the protected stores alone', async () => {
  const phone = await signUpPhone({ loginpassword: 'Password' });
  // The blanks around the address must not reach the service: the form below has to carry the bare
  // `ida.email`.
  signUp(phone, { email: ' ida@b.example ' });
  await phone.home();
  const form = await phone.registration();
  expect(fieldNames(form)).toEqual([
    ...['actionType', 'name', 'appId', 'email', 'password', 'appName', 'appOnwerEmail', 'phone'],
    ...['formFields', 'formData', 'formLabel', 'profileId', 'lang', 'deviceId', 'deviceToken'],
    ...['authorizedEmail', 'saveStatus', 'verifyStatus', 'deviceType', 'autoApproved', 'uniquePhone'],
    ...['emailVarification', 'loginType'],
  ]);
  expect(Object.fromEntries(form)).toMatchObject({
    ...{ email: ida.email, password: ida.password, deviceId: 'stand-in-phone7', loginType: 'old' },
  });
  expect(phone.kept).toMatchObject({ loginStatus: 'true', userStatus: 'true' });
  // The id has to be digits, whichever number the new account gets.
  expect([currentUser(), persistent.get('userIdForAdvanceLogin')]).toEqual([
    ida.email,
    expect.stringMatching(/^\d+$/),
  ]);
  expect([persistent.get('profileName'), persistent.get('profileEmail')]).toEqual([
    ida.customname,
    ida.email,
  ]);
  expect([secrets.get('loginpassword'), secrets.get('socialpassword')]).toEqual([ida.password, ida.password]);
  // The copies cover both plain stores, the markup and the calls to the host. What is typed into
  // an input is not part of `outerHTML`, so this finds a password written into the page as text or
  // attribute.
  const plain = [{ ...localStorage }, { ...sessionStorage }, document.documentElement.outerHTML, phone.calls];
  expect(JSON.stringify(plain)).not.toContain(ida.password);
});

// An empty message means that no dialog is awaited. Without approval `welcome` tells of the
// account and stops; with a code `leaveSignUp` opens the verification and returns false.
test.each([
  ['approval of the owner', { autoAproval: '0' }, 'Registered Successfully', 'page1'],
  ['a verified address', { emailVerification: '1' }, '', 'emailverification'],
])('A new user who needs %s is not signed in', async (_, rules, message, page) => {
  const phone = await signUpPhone(rules);
  signUp(phone);
  await until('the next page', () => phone.page() === page);
  if (message) expect(await phone.told()).toContain(message);
  // The password is gone either way: `leaveSignUp` calls `endSignUp` or `forgetSentPassword`, and
  // both remove it.
  expect([currentUser(), persistent.get('userid'), secrets.get('PAYUPASSWORD')]).toEqual(['', null, null]);
  expect([phone.kept.loginStatus, isBusy()]).toEqual(['', false]);
});

// The columns are the planned reply, what is typed differently, and the message. An empty plan
// leaves the judgement to the simulated service.
test.each([
  ['a known address', {}, { email: demoUser.email }, 'User Email already exist'],
  ['a known phone number', {}, { contact: demoUser.phone }, 'User Phone already exist'],
  ['a lost connection', { status: 503 }, {}, CONNECTION_LOST],
  ['a reply of somebody else', { body: '<html>Sign in to the Wi-Fi</html>' }, {}, CONNECTION_LOST],
  ['a refusal without words', { body: '{"status":"error"}' }, {}, 'Unable to Register !'],
])('After %s the form is as it was filled and can be sent again', async (_, planned, typed, message) => {
  const phone = await signUpPhone({ enableUniquePhone: '1' });
  if (Object.keys(planned).length > 0) phone.plan({ method: 'userRegistrationSave', ...planned });
  signUp(phone, typed);
  expect(await phone.told()).toContain(message);
  expect([phone.page(), isBusy(), currentUser()]).toEqual(['register', false, '']);
  // A failure told in a dialog has to be closed first; a message within the form leaves nothing to
  // press.
  if (phone.dialogs().length > 0) phone.press('OK');
  // The same phone gets through now, so the failed attempt blocks nothing and its planned reply
  // served a single request.
  signUp(phone);
  await phone.home();
});

test('With the secure sign-in a weak password is not sent, and its rules are shown', async () => {
  const phone = await signUpPhone({ addvanceLogin: '1' });
  // Small letters and digits, but no capital. It is typed into both password fields, so that a
  // mismatch can't be the reason for the refusal.
  const weak = 'coffee12';
  signUp(phone, { password: weak, cpassword: weak });
  expect((document.querySelector('#register li.passwordCharLeft') as HTMLElement).innerText).toContain(
    'uppercase',
  );
  expect(phone.registrations()).toHaveLength(0);
  signUp(phone);
  await phone.home();
  expect(Object.fromEntries(await phone.registration()).loginType).toBe('advance');
});

/**
 * The field is not mandatory, so the form can be sent without a file: the host then gets the count
 * "1" and an empty path.
 */
const upload = { fieldType: 'uploadPicture', fieldLebal: 'Photo', mandatory: 0 };
const account = { msg: 'true', name: 'Ida', email: ida.email, password: ida.password };

// "false" and unreadable text yield no account; a `msg` other than the text "true" counts as a
// user already registered. An empty `verifyCode` ends the sign-up, while "012" leads to the
// verification.
test.each([
  ['an account', JSON.stringify({ ...account, verifyCode: '' }), 'Registered Successfully', 'page1'],
  ['a code', JSON.stringify({ ...account, verifyCode: '012' }), '', 'emailverification'],
  ['"false"', 'false', 'Unable to Register !', 'register'],
  ['a known phone number', '{"msg":"User Phone already exist"}', 'User Already Registered !', 'register'],
  ['nothing readable', '<html>', 'Unable to Register !', 'register'],
])('The host registers a user with files; the service answers with %s', async (_, reply, message, page) => {
  const phone = await signUpPhone({}, [upload]);
  signUp(phone);
  // Looked up without waiting: the host has to be called before `phone.send` returns.
  const call = phone.calls.find(({ name }) => name === 'uploadMultipleFilesRegister');
  expect(call?.args).toEqual([
    ...['7', 'Ida', ida.email, ida.password, ida.contact, '1', ''],
    ...['{"0":""}', '{"0":"Photo"}', '{"0":"uploadPicture"}', '0'],
  ]);
  successFileuploaded(reply);
  if (message) expect(await phone.told()).toContain(message);
  await until('the end of the overlay', () => !isBusy());
  expect(phone.page()).toBe(page);
  // The leading zero shows that the code is kept as text; as a number it would come back as 12.
  expect(persistent.get('verifyCode')).toBe(page === 'emailverification' ? '012' : null);
});

// With "0" the code confirms the account that was already sent; with "1" the whole form is sent a
// second time.
test.each([
  ['0', 'confirmVerifyUserEmail', 1],
  ['1', 'userRegistrationSave', 2],
])('The mailed code completes the sign-up (%s: by %s)', async (authorized, method, forms) => {
  const phone = await signUpPhone({ emailVerification: '1', authorized });
  signUp(phone);
  await until('the code', () => phone.page() === 'emailverification');
  const answers: string[] = [];
  const send = async (code: string) => {
    phone.type({ verificationText: code });
    phone.send();
    answers.push(await phone.told());
    phone.press('OK');
  };
  await send('');
  await send('35790');
  // The sign-up isn't lost with the connection.
  phone.plan({ method, status: 500 });
  await send(VERIFY_CODE);
  phone.plan({ method, answer: '{"status":"error","msg":"Try later"}' });
  await send(VERIFY_CODE);
  // Picks the message out of the dialog's text: the first line with a blank in it, which passes
  // over one-word lines such as a button's.
  expect(answers.map((answer) => answer.split('\n').find((line) => line.includes(' ')))).toEqual([
    ...['Verification code must not be blank.', 'Verification code not matched.'],
    ...[CONNECTION_LOST, 'Try later'],
  ]);
  phone.type({ verificationText: ` ${VERIFY_CODE}` });
  phone.send();
  await until('the login page', () => phone.page() === 'page1');
  const sent = phone.registrations();
  // The blank and the wrong code send no form. The right code is sent three times, failing twice,
  // so the second way makes 1 + 3 = 4 forms.
  expect(sent).toHaveLength(forms === 1 ? 1 : 4);
  const second = Object.fromEntries(sent.at(-1) ?? []);
  expect([second.saveStatus, second.loginType]).toEqual(forms === 1 ? ['0', 'old'] : ['1', undefined]);
  // Whoever is verified leaves neither code nor password behind.
  expect(Object.keys(localStorage).filter((key) => key.startsWith('verify'))).toEqual([]);
  expect(PASSWORDS.map(secrets.get)).toEqual([null, null]);
});

/**
 * May stand below the test that uses it, because test bodies run after the whole module has been
 * evaluated.
 */
const PASSWORDS = ['verifipassword', 'PAYUPASSWORD'] as const;

test('The code is mailed once more, to a user who has one', async () => {
  const phone = await signUpPhone({ emailVerification: '1' });
  signUp(phone);
  await until('the code', () => phone.page() === 'emailverification');
  const resend = async () => {
    Array.from(document.querySelectorAll('a'))
      .find((link) => link.textContent === 'Resend code')
      ?.click();
    const answer = await phone.told();
    phone.press('OK');
    return answer;
  };
  expect(await resend()).toContain(VERIFY_CODE);
  const { fields } = phone.received().at(-1) as { fields: unknown };
  // Compared in order. `appName` and `adminEmail` go out as the word "null" rather than being left
  // out.
  expect(fields).toEqual([
    ...[
      ['appName', 'null'],
      ['email', ida.email],
      ['name', 'Ida'],
      ['adminEmail', 'null'],
      ['appId', '7'],
    ],
    ...[
      ['password', ida.password],
      ['verifyCode', VERIFY_CODE],
      ['lang', 'en'],
    ],
  ]);
  // A logout takes the password alone: the sign-up can still be confirmed.
  clearSessionKeys();
  expect(await resend()).toContain(VERIFY_CODE);
  expect(phone.received().at(-1)?.fields).toContainEqual(['password', '']);
  expect(PASSWORDS.map(secrets.get)).toEqual([null, null]);
  phone.plan({ method: 'sendVerificationMail', body: ' ' });
  expect(await resend()).toContain('Not verify!');
  // Without a kept code there is nothing to mail again, and the user gets the same message as
  // after a blank reply.
  persistent.remove('verifyCode');
  expect(await resend()).toContain('Not verify!');
});

test('The back key during a slow registration frees the screen; the user only hears of the account', async () => {
  const phone = await signUpPhone();
  phone.plan({ method: 'userRegistrationSave', delay: 200 });
  signUp(phone);
  // A second tap while the first request is under way; the count of 1 at the end shows that it
  // sent nothing.
  phone.send();
  onBackKeyDown();
  expect([phone.page(), isBusy()]).toEqual(['page1', false]);
  expect(await phone.told()).toContain('Registered Successfully');
  expect([phone.registrations().length, currentUser()]).toEqual([1, '']);
});

test('A sign-up that has arrived leaves the form that was opened since as it is', async () => {
  const phone = await signUpPhone();
  phone.plan({ method: 'userRegistrationSave', held: true });
  signUp(phone);
  onBackKeyDown();
  await signup();
  phone.type({ ...ida, email: 'next@b.example' });
  // This attempt is turned away before its form is noted as `sentForm`, so the late reply still
  // belongs to the first form. That one has left the page, and `leaveSignUp` therefore neither
  // clears fields nor goes back.
  phone.send();
  expect(await phone.told()).toContain('still');
  phone.press('OK');
  phone.release();
  expect(await phone.told()).toContain('Registered Successfully');
  const [email] = shown('[id=email]') as HTMLInputElement[];
  expect([phone.page(), email?.value]).toEqual(['register', 'next@b.example']);
});

test('A registration goes to the operator’s own host for it', async () => {
  const phone = await signUpPhone();
  // Takes the address that answers on this phone before `reseller` is changed to another. Success
  // then proves that the registration went by `registrationHost`.
  settings.registrationHost = persistent.get('reseller') ?? '';
  // The settings object is shared by the tests of this module, so the host is reset even when an
  // expectation fails.
  onTestFinished(() => void Object.assign(settings, { registrationHost: '' }));
  persistent.set('reseller', `${settings.registrationHost}/elsewhere`);
  const { customname: name, email, password } = ida;
  const reply = await callServiceData({ name, email, password, phone: '', facebookId: '' });
  expect([reply.status, phone.registrations().length]).toEqual(['success', 1]);
});
