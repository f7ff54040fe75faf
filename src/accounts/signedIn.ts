import { hideBusy, showBusy } from '../platform/busy';
import { all } from '../platform/elements';
import { toaster } from '../platform/host';
import { showPage } from '../platform/pages';
import { secrets } from '../platform/protectedStore';
import { persistent, session } from '../platform/stores';
import { loadData } from '../shell/code';
import { openPage } from '../shell/navigation/openPage';
import { currentUser } from '../shell/start/userCheck';
import { forgetFormerUser, makeWayFor } from './formerUser';
import { keepCardHolder, keepMember } from './sessionKeys';

declare module '../platform/host' {
  interface HostMethods {
    setUserStatus(text: string): void;
    /** Tells the host the signed-in user's number at the user service, for notifications. */
    getLoginUserId(id: string): void;
    /** "true" when a notification has started the app. */
    getFromNotification(): string;
    /** Opens the host's list of notifications. */
    openNotificationListActivity(): void;
  }
}

/** Who was let in: by an e-mail address or a phone number, or by Facebook. */
interface SignedIn {
  user: string;
  throughFacebook?: boolean;
}

/** Marks the user as signed in, for the modules, for the next start and for the host. */
export function markSignedIn({ user, throughFacebook = false }: SignedIn): void {
  persistent.set('fooduserid', user);
  persistent.set('loginemail', user);
  persistent.set('fromfacebookloginstatus', String(throughFacebook));
  persistent.set('userLoginStatus', 'true');
  toaster.setLoginStatus('true');
  toaster.setUserStatus('true');
}

/** Takes the marks of a signed-in user back: the service refused him. */
export function markRefused(): void {
  if (currentUser()) forgetFormerUser();
  persistent.remove('fooduserid');
  persistent.set('userLoginStatus', 'false');
  toaster.setLoginStatus('false');
  toaster.setUserStatus('');
}

/** Keeps what the user service told about the account of a user who is let in by this address or number. */
export function keepAccount(
  { userId = '', userName = '', usermail = '', phoneNo = '' }: Account,
  login: string,
): void {
  makeWayFor(login);
  persistent.set('loginemail', login);
  // When the service tells no number, an earlier user's must not stay: the next new password would become his.
  if (userId) persistent.set('userIdForAdvanceLogin', userId);
  else persistent.remove('userIdForAdvanceLogin');
  keepMember(userId, userName);
  persistent.set('LOGINUSERNAME', userName);
  persistent.set('signUpemail', usermail);
  persistent.set('signUpcontact', phoneNo);
  persistent.set('socialemail', login);
}

/** A user whose password the service has accepted. */
export interface KnownUser {
  /** The service's reply. */
  account: Account;
  /** The e-mail address or the phone number that was typed. */
  login: string;
  password: string;
}

type Account = Readonly<Record<string, string | undefined>>;

export function letIn({ account, login, password }: KnownUser): void {
  keepAccount(account, login);
  keepPassword(password);
  keepCardHolder(login);
  markSignedIn({ user: login });
  toaster.getLoginUserId(account.userId ?? '');
}

/** Keeps the user's password, for the check at the next start and for the modules' own sign-ins. */
export function keepPassword(password: string): void {
  secrets.set('loginpassword', password);
  secrets.set('socialpassword', password);
}

/**
 * Leaves the account screens: for the page that asked for the sign-in, else for a new start of the app. The home screen
 * brings back the slide menu that the login page had locked.
 */
export function goOnSignedIn(): void {
  for (const block of all('.quorvel-login')) block.remove();
  const asking = session.get('fromInnerPages') === 'true' ? session.get('pageIndex') : null;
  if (asking !== null) {
    hideBusy();
    return openPage(asking);
  }
  if (toaster.getFromNotification() === 'true') toaster.openNotificationListActivity();
  showPage('page1', 'slide');
  showBusy();
  loadData();
}
