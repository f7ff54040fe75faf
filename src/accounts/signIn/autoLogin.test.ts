/*
 * Drives sign-ins at the app-user service with planned answers and checks where the user ends up,
 * which sign-in marks remain and what was sent. Loginautologin takes address and password from the
 * session stores and passes them to signInByService; the Facebook tests call signInByService
 * directly with a profileId. Stores are filled before each call because the code reads them on the
 * way.
 */
import { expect, test } from 'vitest';
import { marks, signInPhone } from '../../../test/rooms/signIn';
import { CONNECTION_LOST } from '../../../test/screens';
import { text } from '../../catalogue/quorvel_language';
import { sessionSecrets } from '../../platform/protectedStore';
import { persistent, session } from '../../platform/stores';
import { Loginautologin, signInByService } from './autoLogin';

const signedOut = { user: '', store: 'false', host: 'false ' };
/**
 * The null differs from the "false" of a refusal: an unverified address, an empty answer and a
 * failed request all return before markRefused.
 */
const untouched = { user: '', store: null, host: ' ' };
const signedIn = { user: 'Nora@b.example', store: 'true', host: 'true true' };

test.each([
  ['an address', { answer: 'Nora@b.example' }, 'getIndexData', signedIn],
  [
    'an unverified address',
    { answer: 'Please verify your email address.' },
    'showConfirmationPage',
    untouched,
  ],
  ['wrong credentials', { answer: 'Invalid username or password' }, 'Nothing here by that name', signedOut],
  [
    'words with an address',
    { answer: 'Blocked, write to help@shop.example' },
    'Blocked, write to',
    signedOut,
  ],
  ['nothing', { answer: '' }, CONNECTION_LOST, untouched],
  ['an error', { status: 500 }, CONNECTION_LOST, untouched],
])('A new user’s first sign-in is answered with %s', async (_, planned, outcome, left) => {
  const phone = signInPhone(['showConfirmationPage']);
  // A text unlike the service's own wording proves that the message comes from the catalogue.
  text.invalidusernameorpassword = 'Nothing here by that name';
  session.set('emailforautologin', 'nora@b.example');
  sessionSecrets.set('passwordforautologin', 'p&w');
  persistent.set('emailverification', '0');
  persistent.set('userIdForAdvanceLogin', '12');
  phone.plan({ method: 'checkUserActiveStatus', ...planned });
  Loginautologin();
  expect(await phone.outcome()).toContain(outcome);
  expect(marks(phone)).toEqual(left);
  // Only a sign-in through Facebook may drop this number, so it outlasts every row.
  expect(persistent.get('userIdForAdvanceLogin')).toBe('12');
  expect(phone.received()[0]?.fields).toEqual([
    ['email', 'nora@b.example'],
    ['password', 'p&w'],
    ['appId', '7'],
    ['authoStatus', '0'],
  ]);
});

test('A sign-in through Facebook leaves nobody else’s number behind', async () => {
  const phone = signInPhone();
  // No signUpemail is kept that matches the user let in, so letIn takes 99 for an earlier user's
  // number and removes it.
  persistent.set('userIdForAdvanceLogin', '99');
  phone.plan({ method: 'checkUserActiveStatus', answer: 'nora@b.example' });
  signInByService({ email: 'nora@b.example', password: '', profileId: 'fb-1' });
  expect(await phone.outcome()).toBe('getIndexData');
  expect(phone.received()[0]?.fields.at(-1)).toEqual(['profileId', 'fb-1']);
  expect(persistent.get('userIdForAdvanceLogin')).toBeNull();
  expect(persistent.get('fromfacebookloginstatus')).toBe('true');
});

test('A user of Facebook whom the service doesn’t know can go on with the sign-up', async () => {
  const phone = signInPhone(['signupforFB']);
  persistent.set('fbId', 'fb-1');
  persistent.set('fbemailId', 'new@b.example');
  signInByService({ email: 'new@b.example', password: '', profileId: 'fb-1' });
  // The flag 1 makes signupforFB use the kept name and address instead of a form.
  expect(await phone.outcome()).toBe('signupforFB fb-1 1');
  expect(document.querySelector('.quorvel-loader:not([hidden])')).toBeNull();
});

test('A registration that left no password asks nobody', async () => {
  const phone = signInPhone();
  session.set('emailforautologin', 'nora@b.example');
  // The missing password ends Loginautologin before signInByService, hence the dialog and no
  // request.
  await Loginautologin();
  expect(phone.dialogs()[0]).toContain('must not be blank');
  expect(phone.received()).toEqual([]);
});
