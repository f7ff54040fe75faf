import { hostRequest, toaster } from '../platform/host';
import { call } from '../platform/operations';
import { persistent } from '../platform/stores';
import { type PageAddress, placeOf } from '../shell/navigation/dispatcher';
import { needsSignIn } from '../shell/navigation/loginGate';
import { openPage } from '../shell/navigation/openPage';
import { type PageType, pageSection } from '../shell/pageTypes';
import { passThroughHome } from '../shell/start/getStarted';
import { state } from '../shell/state';
import { clearSessionKeys, forgetPasswords } from './formerUser';

/**
 * What the "Yes" of a module's logout question does: the stores and the host forget the user, with his password and his
 * picture. Unlike `logoutFromApp` it doesn't start the app again: the module draws its own home, or `returnToGate`.
 */
export function signOutInModule(): void {
  persistent.remove('loginemail');
  forgetPasswords();
  endUserSession();
}

/**
 * For a module whose user has just signed out: where the app or the page is for signed-in users only, the sign-in takes
 * the page's place. Answers whether.
 */
export function returnToGate(page: PageAddress & { type: PageType }): boolean {
  if (!needsSignIn(pageSection(page.type, page.indexval))) return false;
  if (state.loginText === 'true') call('logoutFromApp');
  else {
    // The module's entries in the slide menu would lead round the gate.
    passThroughHome();
    openPage(placeOf(page));
  }
  return true;
}

/** Nobody is signed in afterwards, but what was typed on the app's login page stays. */
export function endUserSession(): void {
  clearSessionKeys();
  toaster.setUserStatus('');
  toaster.setLoginStatus('');
  hostRequest('removeWebSite:');
}
