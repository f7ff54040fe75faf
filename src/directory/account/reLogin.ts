/** Whoever is signed in to the app becomes the directory's user once the service has confirmed him. */
import { isOneAddress, WRONG } from '../../accounts/signIn/autoLogin';
import { text } from '../../catalogue/quorvel_language';
import { all } from '../../platform/elements';
import { toaster } from '../../platform/host';
import { jsonIn } from '../../platform/json';
import { expose } from '../../platform/operations';
import { secrets } from '../../platform/protectedStore';
import { appIdField, askService } from '../../platform/service';
import { keptText, persistent, session } from '../../platform/stores';
import { stayingHere } from '../../platform/visits';
import { alertPopUp, checkNetworkConnection } from '../../shell/alerts';
import { askAccount, currentUser, isOfFacebook, isSameUser } from '../../shell/start/userCheck';
import { getDirectoryCatIdForListingAddUpdate } from '../contributions/listingFlows';
import { isReviewWaiting, showDataReview } from '../detail/reviews';
import { directoryState } from '../directoryState';
import { DEFAULT_PICTURE, directoryUser } from './user';
import './signIn';

declare module '../../platform/operations' {
  interface Operations {
    checkServicelogin: typeof checkServicelogin;
  }
}

const NO_LOCATION = 'My Location';

/** What was typed at the last sign-in outlives a logout, so it counts only when it is the present user's. */
export function signInStoredUser(firstScreen?: Promise<unknown>): void {
  // Takes one of three ways: a Facebook user is asked for without a password, a user whose address
  // matches the last sign-in is asked for with the stored one, and anybody else, such as a guest,
  // isn't asked for at all.
  const user = currentUser();
  if (user && !isSameUser(user, directoryUser())) forgetEarlierUser();
  const password = secrets.get('loginpassword') ?? '';
  if (isOfFacebook()) {
    // `askForFacebookUser` reads its fields from storage, so the empty password passed below isn't
    // sent to the service as this user's.
    if (!password) keepLogin(keptText('fbUserEmailId'), '');
    checkServicelogin(user, '', firstScreen);
  } else if (password && isSameUser(user, keptText('loginemail'))) {
    checkServicelogin(keptText('loginemail'), password, firstScreen);
  }
}

/**
 * Hides the change of password and clears the directory's user, so that neither outlasts a change
 * of user while the new one is unconfirmed.
 */
function forgetEarlierUser(): void {
  directoryState.globchangepass = 'none';
  if (directoryUser()) persistent.set('isLogin', null);
}

/** The sign-in runs beside the request of the first screen and holds nobody up; what waited for a sign-in opens above that. */
async function checkServicelogin(
  email: string,
  password: string,
  firstScreen?: Promise<unknown>,
): Promise<void> {
  if (!checkNetworkConnection()) return;
  // Remembered before the request, to be compared with whoever is the user when the reply comes.
  const user = currentUser();
  // Starts watching as soon as the first screen has arrived, not when the reply does. If the user
  // has moved on by then, the answer is a plain no.
  const isHere = Promise.resolve(firstScreen).then(() => (isOnFirstScreen() ? stayingHere() : () => false));
  const throughFacebook = isOfFacebook();
  // A failed request becomes an empty reply, in which `accountIn` finds no account, so the
  // function ends without an alert.
  const reply = await (throughFacebook ? askForFacebookUser() : askForUser(email, password)).catch(() => '');
  // After a sign-out or a change of user the reply belongs to somebody else. Without this line it
  // would sign him in again.
  if (currentUser() !== user) return;
  if (throughFacebook) return letFacebookUserIn(reply);
  if (reply === WRONG) {
    directoryState.globchangepass = 'none';
    return alertPopUp(text.alert_sign_alert_services, text.theusernamepasswordenteredincorrect_services);
  }
  const account = accountIn(reply);
  if (!account) return;
  // The service's spelling of the address replaces the typed one, and later comparisons start from
  // it.
  keepLogin(account.email, password);
  keepUser(account);
  directoryState.globchangepass = 'block';
  // The user is stored in any case. What has waited opens only if he is still on the first screen
  // and neither has the menu open nor is in a field.
  if ((await isHere)() && !isBusyOtherwise()) goOn();
}

const isOnFirstScreen = (): boolean => all('.page.shown .directory-list').length > 0;

/** Whoever has opened the menu or types in the search isn't called away. */
const isBusyOtherwise = (): boolean =>
  all('.hyperlocal-menu:not([hidden]), .page.shown input:focus').length > 0;

const askForUser = (email: string, password: string): Promise<string> =>
  askService({
    service: 'app-user-soap',
    method: 'checkUserActiveStatusNew',
    fields: [
      ['email', email],
      ['password', password],
      appIdField(),
      ...['authoStatus', 'tokenId', 'deviceType', 'profileId'].map((name) => [name, ''] as const),
    ],
  });

/**
 * The id goes along because the address may be empty when Facebook keeps it back.
 */
const askForFacebookUser = (): Promise<string> =>
  askAccount({ email: keptText('fbUserEmailId'), password: '', profileId: keptText('fbId') });

interface Account {
  email: string;
  name?: string | null;
  address?: string | null;
  profileImage?: string | null;
}

/**
 * The type given to `jsonIn` isn't checked at run time, so the address is tested here. An account
 * without one counts as no account.
 */
function accountIn(reply: string): Account | undefined {
  const account = jsonIn<Account>(reply);
  return typeof account?.email === 'string' && account.email !== '' ? account : undefined;
}

function letFacebookUserIn(reply: string): void {
  if (!isOneAddress(reply)) return;
  toaster.setLoginStatus('true');
  persistent.set('userLoginStatus', 'true');
  toaster.setUserStatus('true');
  // The user keeps the address he is known by in the app, even if Facebook spells it otherwise.
  // Place and picture aren't given, so `keepUser` stores the defaults.
  keepUser({ email: currentUser(), name: keptText('fbuserName') });
  for (const block of all('.quorvel-login')) block.remove();
}

function keepLogin(email: string, password: string): void {
  persistent.set('loginemail', email);
  secrets.set('loginpassword', password);
}

/**
 * Writes one address to the keys of the shop, food ordering and the directory, so all three agree
 * on the user. A missing name is stored as null, while place and picture fall back to defaults
 * even when they are empty texts.
 */
function keepUser({ email, name, address, profileImage }: Account): void {
  for (const key of ['ecomuserid', 'fooduserid', 'isLogin'] as const) persistent.set(key, email);
  for (const key of ['ecomlogincheck', 'foodlogincheck'] as const) session.set(key, '1');
  persistent.set('userName', name ?? null);
  persistent.set('userLocation', address || NO_LOCATION);
  persistent.set('local_imageURI', profileImage || DEFAULT_PICTURE);
  // The menu may be open already.
  const line = (id: string) => document.querySelector(`.hyperlocal-menu #${id}`);
  line('userName')?.replaceChildren(keptText('userName') || 'Profile Name');
  line('userLocation')?.replaceChildren(keptText('userLocation') || NO_LOCATION);
}

/** Opens what has waited for the sign-in. */
function goOn(): void {
  // At most one thing opens, in this order. The mark of a review is used up even when no review is
  // waiting, and then the next ones are tried.
  if (takes('reviewandpost', 'greview') && isReviewWaiting()) showDataReview('1', keptText('listIdForRR'));
  else if (takes('storeaddsubmitlisting', 'glisting')) getDirectoryCatIdForListingAddUpdate(0);
  else if (takes('storeaddupdatelisting', 'gupdatelisting')) getDirectoryCatIdForListingAddUpdate(1);
}

/**
 * Removes the mark as it reads it, so the same request doesn't open again at the next sign-in. A
 * key with another value is left alone: "greview" in `reviewandpost` is taken, anything else
 * stays.
 */
function takes(
  key: 'reviewandpost' | 'storeaddsubmitlisting' | 'storeaddupdatelisting',
  mark: string,
): boolean {
  const waits = persistent.get(key) === mark;
  if (waits) persistent.remove(key);
  return waits;
}

expose({ checkServicelogin });
