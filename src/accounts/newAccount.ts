import { text } from '../catalogue/quorvel_language';
import { all } from '../platform/elements';
import { activePage, showPreviousPage } from '../platform/pages';
import { persistent } from '../platform/stores';
import { alertPopUp } from '../shell/alerts';
import { headerButtons } from '../shell/headerButtons';
import { endSignUp } from './pendingSignUp';
import { isAccountPending } from './registrationForm';
import type { UserReply } from './userService';
import { verifyAddress } from './verification';

declare module '../platform/stores' {
  interface PersistentKeys {
    /** With `profileName`: who has registered on this phone, for the loyalty cards and the newsstand. */
    profileEmail: string;
  }
}

/**
 * The service has taken a registration: leaves the sign-up page for the page that led there, or for the verification of
 * the address. True when nothing is left to verify.
 */
export function leaveSignUp(reply: UserReply): boolean {
  if (!isAccountPending()) endSignUp();
  for (const field of all('#register input')) (field as HTMLInputElement).value = '';
  persistent.set('profileName', reply.name ?? '');
  persistent.set('profileEmail', reply.email ?? '');
  if (reply.verifyCode) {
    verifyAddress(reply);
    return false;
  }
  if (activePage()?.id === 'register') showPreviousPage();
  headerButtons({ logo: true });
  return true;
}

export const tellRegistered = (): void => alertPopUp(text.aalert_code, text.registeredsuccessfully);
