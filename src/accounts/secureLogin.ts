/*
 * Signs a user in with the user service and decides what follows from the reply. A success stores
 * the account and the password first; then the secure sign-in goes through the check of the
 * password's age, while the plain one goes straight on. A refusal is offered to a pending Facebook
 * sign-up before the login page shows a message.
 */
import { text } from '../catalogue/quorvel_language';
import { hideBusy, showBusy } from '../platform/busy';
import { toaster } from '../platform/host';
import { call, expose } from '../platform/operations';
import { persistent } from '../platform/stores';
import { fieldIn, hideMessage, showMessage, shownBlock } from './accountBlock';
import { UNVERIFIED, WRONG } from './classicLogin';
import { CheckUserPasswordStatus } from './passwordExpiry';
import { signUpPendingFacebook } from './pendingFacebook';
import { goOnSignedIn, keepAccount, keepPassword, markRefused, markSignedIn, tellNoAnswer } from './signedIn';
import { askUserService, deviceOfApp, type Members } from './userService';

declare module '../platform/operations' {
  interface Operations {
    authAdvancePassLogin: typeof authAdvancePassLogin;
  }
}

declare module '../platform/host' {
  interface HostMethods {
    /** Tells the host the signed-in user's number at the user service, for notifications. */
    getLoginUserId(id: string): void;
  }
}

declare module '../platform/stores' {
  interface PersistentKeys {
    /** "true" when the news have sent the user to sign in. */
    newssettingsAdvanceAutoLogin: string;
  }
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
  showBusy();
  // Only "1" picks the secure members; null or "0" picks the plain ones.
  const request = (isSecure ? secureMembers : plainMembers)(applicationId, email, password);
  // A failed request becomes null, so it ends like a missing reply and not as a refusal.
  const reply = await askUserService('login', request).catch(() => null);
  if (!reply) return tellNoAnswer();
  if (reply.status !== 'success') return refuse(block, reply.msg.trim());

  keepAccount(reply, email);
  keepPassword(password);
  markSignedIn({ user: email });
  toaster.getLoginUserId(reply.userId ?? '');
  // No user is passed on, so the check reads the stored one; that is why the account and the
  // password are kept above. It goes on by itself once the password is young enough or has been
  // changed.
  if (isSecure) return CheckUserPasswordStatus(reply);
  returnToNews();
  goOnSignedIn();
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
  // The mark works once: it is set back below, so a later sign-in doesn't add the class again.
  if (persistent.get('newssettingsAdvanceAutoLogin') !== 'true') return;
  document.body.classList.add('news');
  persistent.set('newssettingsAdvanceAutoLogin', 'false');
}

function refuse(block: ParentNode, message: string): void {
  hideBusy();
  // When this takes over, the sign-in isn't marked as refused and no message appears.
  if (signUpPendingFacebook()) return;
  markRefused();
  // The message was trimmed by the caller, so spaces around it don't spoil this comparison or the
  // next.
  if (message === UNVERIFIED) {
    for (const name of ['EmailId', 'Password']) {
      const field = fieldIn(block, name);
      if (field) field.value = '';
    }
    return call('showConfirmationPage');
  }
  // Other messages are shown as the service wrote them. One of blanks only is empty by now and
  // falls through to the general text.
  const known = message === WRONG ? text.invalidusernameorpassword : message;
  showMessage(block, 'logemailmsg', known || text.ppleasetryagain_code);
}

expose({ authAdvancePassLogin });
