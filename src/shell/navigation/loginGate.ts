import { text } from '../../catalogue/quorvel_language';
import { holdBusy } from '../../platform/busy';
import { valueIn } from '../../platform/definition';
import { nativeAlert } from '../../platform/dialogs';
import { toaster } from '../../platform/host';
import { call } from '../../platform/operations';
import { persistent, session } from '../../platform/stores';
import { stayingHere } from '../../platform/visits';
import { alertDismissed } from '../alerts';
import { currentUser, isGuest, isUserActive } from '../start/userCheck';
import { state } from '../state';

interface Gate {
  /** What the sign-in opens when `pageIndex` doesn't hold the page that asked. */
  returnTo?: string;
  /** Tells a blocked user why the page stays closed. */
  explain?: boolean;
}

/**
 * Opens a page for those who may see it. Who has to sign in gets the sign-in page, which returns through
 * `openPage(pageIndex)`; a user whom the service reports as blocked is signed out.
 */
export async function loginGate(section: Element | null, open: () => void, gate: Gate = {}): Promise<void> {
  if (!isSignedIn() && needsSignIn(section)) return askSignIn(gate.returnTo);
  const isHere = stayingHere();
  if (await isBlocked()) signOutBlocked(gate);
  else if (isHere()) open();
}

/** The host's word alone doesn't count: it is also "true" in apps that ask nobody to sign in. */
export const isSignedIn = (): boolean =>
  toaster.getLoginStatus() === 'true' && currentUser() !== '' && !isGuest();

/** Whether the sign-in screen of the whole app stands in place of the home screen. */
export const isAppLocked = (): boolean => state.loginText === 'true' && state.resrictLogin === 'true';

/** Shows the sign-in page, which then opens that page: a home position or a page identifier. */
export function askSignIn(returnTo?: string): void {
  if (returnTo !== undefined) session.set('pageIndex', returnTo);
  call('loginInnerPages');
}

export const needsSignIn = (section: Element | null): boolean =>
  state.loginText === 'true' || valueIn(section, 'autoLogin') === 'YES';

/** Without an answer in time the user may go on. Users of the social network's sign-in aren't checked. */
async function isBlocked(): Promise<boolean> {
  if (currentUser() === '' || persistent.get('fromfacebookloginstatus') === 'true') return false;
  return !(await isUserActive()
    .catch(() => true)
    .finally(holdBusy()));
}

function signOutBlocked({ returnTo, explain }: Gate): void {
  if (explain) {
    nativeAlert(state.checkmsgonlognblockbyadmin, text.aalert_code, text.ookk_code, alertDismissed);
  }
  persistent.remove('fooduserid');
  call('logoutFromApp');
  askSignIn(returnTo);
}
