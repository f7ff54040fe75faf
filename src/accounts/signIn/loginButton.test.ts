/*
 * Drives authAdvancePassLogin against a simulated phone, where a test plans the service's answer,
 * starts the sign-in and waits for its outcome. What counts afterwards is the request that went
 * out, the marks of who is signed in, and what is left in the stores and on the page. The tests
 * share the persistent and protected stores and the shell's state with the code they run, so a
 * test writes its earlier values after the phone is made and before the sign-in starts.
 */
import { expect, test } from 'vitest';
import { demoUser } from '../../../preview/rooms/accounts/users';
import { until } from '../../../test/phone';
import { askedByPage, marks, signInPhone } from '../../../test/rooms/signIn';
import { arabic } from '../../catalogue/quorvel_language';
import { secrets } from '../../platform/protectedStore';
import { persistent } from '../../platform/stores';
import { onBackKeyDown } from '../../shell/navigation/backKey';
import { state } from '../../shell/state';
import { authAdvancePassLogin } from './loginButton';

/**
 * A letter outside ASCII, a quote, a backslash and a line break: characters that are easily lost
 * or changed when a password is escaped for the request. It has to arrive unchanged.
 */
const PASSWORD = 'pä"ss\\word\n1';
const account = { userId: 12, userName: 'Nora', usermail: 'nora@b.example', phoneNo: null };
const success = JSON.stringify({ status: 'success', msg: 'Welcome', ...account });

// Names and values are matched by their position. The secure rules send deviceType twice, first as
// "android" and then as "Android", so the fields are compared as ordered pairs; an object would
// keep just one of the two.
test.each([
  [
    'the plain rules',
    '0',
    [
      'appId',
      'tokenId',
      'email',
      'password',
      'deviceId',
      'deviceToken',
      'deviceType',
      'loginType',
      'profileId',
    ],
    ['7', '', 'Nora@b.example', PASSWORD, 'stand-in-phone7', 'push-address', 'Android', 'old', ' '],
  ],
  [
    'the secure rules',
    '1',
    [
      ...['appId', 'email', 'password', 'tokenId', 'deviceType', 'profileId', 'loginType', 'deviceId'],
      ...['deviceToken', 'deviceType'],
    ],
    [
      ...['7', 'Nora@b.example', PASSWORD, '', 'android', '', 'advance', 'stand-in-phone7'],
      ...['push-address', 'Android'],
    ],
  ],
])('A sign-in by %s', async (_, secure, names, values) => {
  const phone = signInPhone();
  // Marks of an earlier user of Facebook.
  persistent.set('fromfacebookloginstatus', 'true');
  phone.plan({ method: 'login', answer: success });
  // The call isn't awaited here: the outcome of the phone is what tells that the sign-in has got
  // through.
  authAdvancePassLogin('7', 'Nora@b.example', PASSWORD, secure);
  expect(await phone.outcome()).toBe('getIndexData');
  const [request] = phone.received();
  expect(request?.fields).toEqual(names.map((name, i) => [name, values[i]]));
  // The line break in the password and the single space of the plain profileId both have to be
  // encoded, so raw white space in the body means that one of them slipped through.
  expect(request?.body).not.toMatch(/\s/);
  expect(marks(phone)).toEqual({ user: 'Nora@b.example', store: 'true', host: 'true true' });
  expect({ ...localStorage }).toMatchObject({
    userid: '12',
    userIdForAdvanceLogin: '12',
    sNUserName: 'Nora',
    signUpemail: 'nora@b.example',
    signUpcontact: '',
    socialemail: 'Nora@b.example',
    fromfacebookloginstatus: 'false',
  });
  expect(secrets.get('socialpassword')).toBe(PASSWORD);
  expect(phone.calls.find(({ name }) => name === 'getLoginUserId')?.args).toEqual(['12']);
  expect(document.querySelector('.quorvel-login')).toBeNull();
});

const refusal = (msg: string) => ({ answer: JSON.stringify({ status: 'error', msg }) });
/**
 * A refusal by the service signs out whoever was there before. Without a usable answer nothing is
 * known about the user, so the earlier marks have to stay as they were.
 */
const signedOut = { user: '', store: 'false', host: 'false ' };
const untouched = { user: 'earlier@b.example', store: null, host: 'true true' };

// The first message has white space around it, because the reply is trimmed before it is compared
// with the known ones. The blocked account checks that markup in a message is shown as plain text,
// and the empty message that a general text takes its place.
test.each([
  [
    'a wrong password',
    refusal(' Invalid username or password\n'),
    'اسم المستخدم أو كلمة المرور غير صحيحة',
    signedOut,
  ],
  ['an unverified address', refusal('Please verify your email address.'), 'showConfirmationPage', signedOut],
  ['a blocked account', refusal('Blocked <b>until</b> May'), 'Blocked <b>until</b> May', signedOut],
  ['a refusal without words', refusal(''), 'حاول مرة اخرى', signedOut],
  ['a lost connection', { status: 503 }, 'تحقق من اتصال الإنترنت', untouched],
  [
    'a reply of somebody else',
    { body: '<html>Sign in to the Wi-Fi</html>' },
    'تحقق من اتصال الإنترنت',
    untouched,
  ],
])('A sign-in with %s leaves a message and no half-made state', async (_, planned, outcome, left) => {
  const phone = signInPhone(['showConfirmationPage']);
  arabic();
  persistent.set('fooduserid', 'earlier@b.example');
  Object.assign(phone.kept, { loginStatus: 'true', userStatus: 'true' });
  phone.plan({ method: 'login', ...planned });
  authAdvancePassLogin('7', 'nora@b.example', PASSWORD, '1');
  expect(await phone.outcome()).toContain(outcome);
  expect(marks(phone)).toEqual(left);
  expect(document.querySelector('.quorvel-login')).not.toBeNull();
  expect(document.querySelector('.quorvel-loader:not([hidden])')).toBeNull();
  // The next start confirms a user by the kept password, so a failed attempt must not leave the
  // typed one there.
  expect(secrets.get('loginpassword')).toBeNull();
});

// The two addresses stand for the two ways on from a pending Facebook id: with an address
// signupforFB would be called, without one registerFBUser. Neither may happen after a wrong
// password.
test.each(['a@b.example', ''])(
  'A wrong password does not go on with a lost attempt through Facebook (address "%s")',
  async (address) => {
    const phone = signInPhone(['signupforFB', 'registerFBUser', 'loadFBUser']);
    persistent.set('fbId', 'fb-1');
    persistent.set('fbemailId', address);
    phone.plan({ method: 'login', ...refusal('Wrong') });
    await authAdvancePassLogin('7', 'nora@b.example', PASSWORD, '0');
    expect([await phone.outcome(), phone.called, marks(phone)]).toEqual(['Wrong', [], signedOut]);
  },
);

// The plain rules end with the login request, while the secure ones follow it with a check of the
// password's age. In each case it is the last request that hangs.
test.each([
  ['login', '0'],
  ['passwordexpirecheck', '1'],
])(
  'The back key during a slow %s frees the screen, and the late reply lets nobody in',
  async (method, secure) => {
    const phone = signInPhone();
    phone.plan({ method, held: true });
    const signingIn = authAdvancePassLogin('7', demoUser.email, demoUser.password, secure);
    // Without this wait the back key would come during the login request, and the second one would
    // never be tested.
    if (secure === '1') await until('the second request', () => phone.received().length === 2);
    onBackKeyDown();
    expect(document.querySelector('.quorvel-loader:not([hidden])')).toBeNull();
    phone.release();
    // The marks are read after the reply was released and the call has ended. Read earlier, they
    // would be empty just because the reply was still held.
    await signingIn;
    expect([marks(phone).user, phone.called, phone.dialogs()]).toEqual(['', [], []]);
  },
);

test('The page that asked for the sign-in opens again', async () => {
  const phone = signInPhone(['getnews']);
  askedByPage('1');
  state.PageID = ['about', 'news'];
  state.PageIndex = [0, 0];
  authAdvancePassLogin('7', demoUser.phone, demoUser.password, '1');
  expect(await phone.outcome()).toBe('getnews 0');
});

test('Without a number of his own the user can change nobody’s password', async () => {
  const phone = signInPhone();
  persistent.set('userIdForAdvanceLogin', '99');
  // The reply says success but carries no userId, so the number 99 of an earlier user has to be
  // removed instead of being taken over.
  phone.plan({ method: 'login', answer: '{"status":"success"}' });
  authAdvancePassLogin('7', 'nora@b.example', PASSWORD, '0');
  await phone.outcome();
  expect(persistent.get('userIdForAdvanceLogin')).toBeNull();
});
