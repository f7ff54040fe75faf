import '../../accounts/sessionKeys';
import { keptText } from '../../platform/stores';
import { currentUser } from '../../shell/start/userCheck';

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

/**
 * Whether food ordering has opened the account of the app's user (`currentUser()`). Who is signed in to the app alone
 * has no account page yet.
 */
export const isFoodCustomer = (): boolean => currentUser() !== '' && keptText('isLogin') !== '';
