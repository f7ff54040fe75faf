import { text } from '../../catalogue/quorvel_language';
import { validateForm1 } from '../../forms/fields/textChecks';
import { valueIn } from '../../platform/definition';
import { plainDigits } from '../../platform/digits';
import { toaster } from '../../platform/host';
import { call, expose } from '../../platform/operations';
import { secrets } from '../../platform/protectedStore';
import { persistent } from '../../platform/stores';
import { loadScreen } from '../../shell/loadScreen';
import { currentUser } from '../../shell/start/userCheck';
import { state } from '../../shell/state';
import {
  closeKeyboard,
  fieldIn,
  hideMessage,
  refuseField,
  showMessage,
  shownBlock,
  typedIn,
  typedPassword,
} from '../block/shownBlock';
import { CheckUserPasswordStatus } from '../passwords/passwordExpiry';
import { askUserService, deviceOfApp, type Members } from '../service/userService';
import { goOnSignedIn, type KnownUser, letIn, markRefused } from '../signedIn';
import { verifyLater } from '../signUp/verification';
import { UNVERIFIED, WRONG } from './autoLogin';

declare module '../../platform/operations' {
  interface Operations {
    newUserLogin: typeof newUserLogin;
    authAdvancePassLogin: typeof authAdvancePassLogin;
  }
}

declare module '../../platform/stores' {
  interface PersistentKeys {
    /** "true" when the news have sent the user to sign in. */
    newssettingsAdvanceAutoLogin: string;
  }
}

/** The login button: tests what was typed and asks the service for a sign-in. */
function newUserLogin(): void {
  const block = shownBlock();
  const [typed, password] = [typedIn(block, 'EmailId').trim(), typedPassword(block, 'Password')];
  // A phone number is kept in plain digits; an address or a name stays as it was typed at the sign-up.
  const user = /\p{L}/u.test(typed) ? typed : plainDigits(typed);
  const isSecure = persistent.get('isSecureAuthenticationActive') ?? '';
  state.isSecureAuthenticationActive = isSecure;
  // The next start confirms a signed-in user by his kept login and password: they stay until the service lets another one in.
  if (!currentUser()) {
    persistent.set('loginemail', user);
    secrets.set('loginpassword', password);
  }

  hideMessage(block, 'logemail');
  if (!user) return refuseField(block, 'EmailId', 'logemail', 'Email/Phone field can not blank');
  if (needsEmail() && !validateForm1(user))
    return refuseField(block, 'EmailId', 'logemail', 'Please enter Valid email');
  if (!password) return refuseField(block, 'Password', 'logpass', 'Password field can not blank');
  // A missing value is kept as this text, so it can't be a password.
  if (password === 'null') return;
  hideMessage(block, 'logpass');
  authAdvancePassLogin(persistent.get('applicationID') ?? '', user, password, isSecure);
}

/** Where phone numbers aren't unique, users sign in by their e-mail address alone. */
function needsEmail(): boolean {
  const setting = valueIn(state.masterData, 'enableUniquePhone');
  return setting !== null && Number(setting) === 0;
}

/** Signs the user of the login page in, by an e-mail address or a phone number; "1" stands for the secure rules. */
export async function authAdvancePassLogin(
  applicationId: string,
  email: string,
  password: string,
  isSecureAuthenticationActive: string | null,
): Promise<void> {
  const isSecure = isSecureAuthenticationActive === '1';
  const block = shownBlock();
  hideMessage(block, 'logemailmsg');
  closeKeyboard();
  const request = (isSecure ? secureMembers : plainMembers)(applicationId, email, password);
  // A user who has given up waiting is not signed in behind his back.
  await loadScreen({
    load: () => askUserService('login', request),
    draw(reply) {
      const user = { account: reply, login: email, password };
      if (reply.status !== 'success') return refuse(block, user);
      if (isSecure) return CheckUserPasswordStatus(reply, user);
      letIn(user);
      returnToNews();
      goOnSignedIn();
    },
  });
}

const secureMembers = (appId: string, email: string, password: string): Members => [
  ['appId', appId],
  ['email', email],
  ['password', password],
  ['tokenId', ''],
  ['deviceType', 'android'],
  ['profileId', ''],
  ['loginType', 'advance'],
  ['deviceId', deviceOfApp()],
  ['deviceToken', toaster.getDeviceToken()],
  ['deviceType', 'Android'],
];

const plainMembers = (appId: string, email: string, password: string): Members => [
  ['appId', appId],
  ['tokenId', ''],
  ['email', email],
  ['password', password],
  ['deviceId', deviceOfApp()],
  ['deviceToken', toaster.getDeviceToken()],
  ['deviceType', 'Android'],
  ['loginType', 'old'],
  ['profileId', ' '],
];

/** The news take their look from this class, which the login page had taken away. */
function returnToNews(): void {
  if (persistent.get('newssettingsAdvanceAutoLogin') !== 'true') return;
  document.body.classList.add('news');
  persistent.set('newssettingsAdvanceAutoLogin', 'false');
}

function refuse(block: ParentNode, user: KnownUser): void {
  const message = user.account.msg?.trim() ?? '';
  markRefused();
  if (message === UNVERIFIED) {
    for (const name of ['EmailId', 'Password']) {
      const field = fieldIn(block, name);
      if (field) field.value = '';
    }
    verifyLater(user);
    return call('showConfirmationPage');
  }
  const known = message === WRONG ? text.invalidusernameorpassword : message;
  showMessage(block, 'logemailmsg', known || text.ppleasetryagain_code);
}

expose({ newUserLogin, authAdvancePassLogin });
