import { text } from '../../catalogue/quorvel_language';
import { holdBusy } from '../../platform/busy';
import { valueIn } from '../../platform/definition';
import { nativeAlert } from '../../platform/dialogs';
import { toaster } from '../../platform/host';
import { call } from '../../platform/operations';
import { persistent, session } from '../../platform/stores';
import { stayingHere } from '../../platform/visits';
import { alertDismissed } from '../alerts';
import { isOpeningByItself } from '../start/firstPage';
import { currentUser, isGuest, isOfFacebook, isUserActive, isUserActiveAfterAll } from '../start/userCheck';
import { state } from '../state';

interface Gate {
  /** What the sign-in opens when `pageIndex` doesn't hold the page that asked. */
  returnTo?: string;
  /** Tells a blocked user why the page stays closed. */
  explain?: boolean;
}

/**
 * Opens a page for those who may see it. Who has to sign in gets the sign-in page, which returns through
 * `openPage(pageIndex)`. The service is asked about a signed-in user at each page, and one whom it reports as blocked is
 * signed out. Only a page that asks for a sign-in waits for that answer.
 */
export async function loginGate(section: Element | null, open: () => void, gate: Gate = {}): Promise<void> {
  const isForUsers = needsSignIn(section);
  if (isForUsers && !isSignedIn()) return askSignIn(gate.returnTo);
  const isConfirmed = state.isUserConfirmed && isOpeningByItself();
  state.isUserConfirmed = false;
  // Who has come in through Facebook is not checked.
  const isChecked = currentUser() !== '' && !isOfFacebook();
  if (isConfirmed || !isChecked) return open();
  if (!isForUsers) {
    open();
    return signOutIfBlocked(gate);
  }
  const isHere = stayingHere();
  // Without an answer in time the user may go on.
  const isActive = await isUserActive()
    .catch(() => true)
    .finally(holdBusy());
  if (!isActive) signOutBlocked(gate);
  else if (isHere()) open();
}

/** For a page that doesn't wait: another user may have signed in by the time of the answer, and is not signed out for it. */
async function signOutIfBlocked(gate: Gate): Promise<void> {
  const user = currentUser();
  const isActive = await isUserActiveAfterAll().catch(() => true);
  if (!isActive && currentUser() === user) signOutBlocked(gate);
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

function signOutBlocked({ returnTo, explain }: Gate): void {
  if (explain) {
    nativeAlert(state.checkmsgonlognblockbyadmin, text.aalert_code, text.ookk_code, alertDismissed);
  }
  persistent.remove('fooduserid');
  call('logoutFromApp');
  askSignIn(returnTo);
}
