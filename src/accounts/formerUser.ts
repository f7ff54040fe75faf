/** What the modules know of a user goes with him: at every logout, and when another one is let in without one. */
import { toaster } from '../platform/host';
import { call } from '../platform/operations';
import { secrets, sessionSecrets } from '../platform/protectedStore';
import { keptText, persistent, session } from '../platform/stores';
import { forgetWay } from '../shell/navigation/way';
import { currentUser, isSameUser } from '../shell/start/userCheck';
import { keepMember } from './sessionKeys';
import { forgetFreeSignUp } from './signUp/pendingSignUp';

const REMOVED = [
  ...['fooduserid', 'ecomuserid', 'foodEcomUserId', 'appUserEmail', 'userEmail', 'userPhnNo'],
  ...['userIdForAdvanceLogin', 'LOGINUSERNAME', 'signUpemail', 'signUpcontact', 'emailforreset'],
  ...['newsuserid', 'user_id', 'dirOwnCopies'],
  // The points card asks for nothing but the address, and enrols who is signed in by the kept name and number.
  ...['loyalityCardUserEmail', 'loyalityXMLData', 'profilePhoneNo'],
  ...['profileName', 'profileEmail', 'profileNumber'],
  ...['local_imageURI_CurrentPic', 'edit_page_imageURI', 'chatScreenName'],
] as const;

const EMPTIED = [
  ...['socialemail', 'userName', 'userLocation', 'uProfilePic'],
  // The picture of the chat rooms, and one that waits to be sent: the next user would go by this one's face.
  ...['Image_url', 'local_imageURI'],
] as const;

/**
 * The carts stay, which are the phone's, and so does what an order or a purchase needs until it has arrived: money has
 * been paid for it. The host's own marks are the caller's to take back.
 */
export function forgetFormerUser(): void {
  for (const key of REMOVED) persistent.remove(key);
  for (const key of EMPTIED) persistent.set(key, '');
  persistent.set('isLogin', null);
  session.remove('memberCode');
  secrets.set('socialpassword', '');
  keepMember('');
  call('forgetCustomer');
  toaster.setloyalityEmail('');
  forgetWay();
}

/** Signs the user out of the stores, with the sign-ins of all modules and that through Facebook. */
export function clearSessionKeys(): void {
  forgetFormerUser();
  for (const key of ['fbId', 'fbemailId', 'fbuserName', 'SignUp'] as const) persistent.set(key, '');
  // A sign-up can still be confirmed without its password.
  secrets.remove('verifipassword');
  forgetFreeSignUp();
  persistent.set('userLoginStatus', 'false');
  persistent.set('fromfacebookloginstatus', 'false');
}

/** Forgets the passwords and addresses by which the modules sign the app's user in. */
export function forgetPasswords(): void {
  secrets.remove('loginpassword');
  for (const key of ['passwordforautologin', 'signUppassword'] as const) sessionSecrets.remove(key);
  for (const key of ['emailforautologin', 'signUpemail', 'signUpcontact'] as const) session.remove(key);
}

/**
 * The first step of every sign-in: takes away what the stores hold of another user. What a guest has entered stays, because
 * he is the one who signs in.
 */
export function makeWayFor(user: string): void {
  const isOwn = (kept: string) => isSameUser(kept, user);
  if (isOwn(currentUser())) return;
  if (!isOwn(keptText('loginemail'))) secrets.remove('loginpassword');
  if (!currentUser()) return;
  // A sign-up writes the new user's name and address before it lets him in.
  const ofSignUp = isOwn(keptText('profileEmail')) ? (['profileEmail', 'profileName'] as const) : [];
  const kept = ofSignUp.map((key) => [key, keptText(key)] as const);
  forgetFormerUser();
  for (const [key, value] of kept) persistent.set(key, value);
}
