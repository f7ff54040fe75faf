import { makeWayFor } from '../../accounts/formerUser';
import { signOutInModule } from '../../accounts/moduleLogout';
import { expose } from '../../platform/operations';
import { serviceAddress } from '../../platform/service';
import { keptText, persistent } from '../../platform/stores';
import { currentUser } from '../../shell/start/userCheck';
import { forgetUnconfirmedOrder } from '../order/unconfirmed';
import { ask } from '../service';
import { commerce, setMenuEntries } from '../state';

declare module '../../platform/stores' {
  interface PersistentKeys {
    /** The customer whom the shop's service confirmed last; a logout leaves it. */
    appUserEmail: string;
    /** "1" after a sign-in, "2" after a logout. */
    ecomlogincheck: string;
    foodlogincheck: string;
    logincheck: string;
  }
}

/** A customer as the shop's service knows him. Food ordering uses the same accounts. */
interface Customer {
  id: string;
  name: string;
  /** An address, or empty. */
  picture: string;
}

export type Refusal = 'NotExist' | 'wrong password';

/** Has the service confirm a customer. Rejects on a reply that is neither a refusal nor a customer. */
export async function askCustomer(email: string, password: string): Promise<Customer | Refusal> {
  const appid = keptText('applicationID');
  const user = currentUser();
  const reply = await ask('ecomm-soap', 'EcommUserLogin', [
    ['email', email],
    ['password', password],
    ['appid', appid],
  ]);
  if (currentUser() !== user) throw new Error('The user has changed meanwhile');
  if (reply === 'NotExist' || reply === 'wrong password') return reply;
  const { id, name, profileImage } = JSON.parse(reply);
  if (id === undefined || id === null) throw new Error('The reply names no customer');
  const hasPicture =
    typeof profileImage === 'string' && profileImage !== `media/user_space/${appid}/userprofile/`;
  return {
    id: String(id),
    name: String(name ?? ''),
    picture: hasPicture ? serviceAddress(`/${profileImage}`) : '',
  };
}

export function keepCustomer(email: string, { id, name, picture }: Customer): void {
  makeWayFor(email);
  for (const key of ['ecomuserid', 'fooduserid', 'appUserEmail'] as const) persistent.set(key, email);
  persistent.set('ecomlogincheck', '1');
  persistent.set('foodlogincheck', '1');
  persistent.set('userName', name);
  persistent.set('foodEcomUserId', id);
  persistent.set('uProfilePic', picture);
  setMenuEntries(true);
}

/** The "Yes" of both modules' logout questions. */
export function signOutCustomer(signOut = signOutInModule): void {
  persistent.set('logincheck', '2');
  persistent.set('ecomlogincheck', '2');
  signOut();
}

/** Follows every logout in the app: both modules have the next user confirmed anew. */
function forgetCustomer(): void {
  commerce.loginstatusfood = '0';
  commerce.alreadyLoggedIn = false;
  setMenuEntries(false);
  persistent.remove('saveEcomOrders');
  persistent.remove('pickUpSignup');
  forgetUnconfirmedOrder();
}

expose({ forgetCustomer });
