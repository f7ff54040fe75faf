import { hostRequest, toaster } from '../platform/host';
import { call } from '../platform/operations';
import { secrets } from '../platform/protectedStore';
import { persistent } from '../platform/stores';
import { keepMember } from './sessionKeys';

const REMOVED = ['loginemail', 'newsuserid', 'user_id', 'userIdForAdvanceLogin'] as const;
const EMPTIED = ['socialemail', 'userLocation', 'uProfilePic'] as const;

/**
 * What the "Yes" of a module's logout question does: the stores and the host forget the user, with his password and his
 * picture. Unlike `logoutFromApp` it doesn't start the app again: the module draws its own home.
 */
export function signOutInModule(): void {
  for (const key of REMOVED) persistent.remove(key);
  for (const key of EMPTIED) persistent.set(key, '');
  keepMember('');
  secrets.remove('loginpassword');
  secrets.set('socialpassword', '');
  endUserSession();
}

/** Nobody is signed in afterwards, but what the app's login page and the other modules have kept stays. */
export function endUserSession(): void {
  for (const key of ['fooduserid', 'ecomuserid', 'foodEcomUserId'] as const) persistent.remove(key);
  persistent.set('userName', '');
  persistent.set('isLogin', null);
  persistent.set('userLoginStatus', 'false');
  call('forgetCustomer');
  toaster.setUserStatus('');
  toaster.setLoginStatus('');
  toaster.setloyalityEmail('');
  hostRequest('removeWebSite:');
}
