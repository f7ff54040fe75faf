import { hostRequest, toaster } from '../platform/host';
import { persistent } from '../platform/stores';
import { clearSessionKeys, forgetPasswords } from './formerUser';

/**
 * What the "Yes" of a module's logout question does: the stores and the host forget the user, with his password and his
 * picture. Unlike `logoutFromApp` it doesn't start the app again: the module draws its own home.
 */
export function signOutInModule(): void {
  persistent.remove('loginemail');
  forgetPasswords();
  endUserSession();
}

/** Nobody is signed in afterwards, but what was typed on the app's login page stays. */
export function endUserSession(): void {
  clearSessionKeys();
  toaster.setUserStatus('');
  toaster.setLoginStatus('');
  hostRequest('removeWebSite:');
}
