import { toaster } from '../platform/host';
import { secrets } from '../platform/protectedStore';
import { askService } from '../platform/service';
import { settings } from '../platform/settings';
import { keptText, persistent } from '../platform/stores';
import { state } from './state';

declare module '../platform/stores' {
  interface PersistentKeys {
    /** The signed-in user: an e-mail address or a phone number. */
    fooduserid: string;
    loginemail: string;
    /** "1" when a new account has to confirm its e-mail address. */
    emailverification: string;
    /** "true" while the user is signed in through Facebook. */
    fromfacebookloginstatus: string;
  }
}

/** Who is signed in, as every module knows the user: an e-mail address or a phone number; empty for nobody. */
export const currentUser = (): string => keptText('fooduserid');

/** Asks the service whether the user whom the host still holds may go on; without an answer in time he may. */
export async function checkUserLoginStatus(): Promise<void> {
  const isSignedIn = hasUser() && toaster.getLoginStatus() === 'true';
  const ask = persistent.get('fromfacebookloginstatus') === 'true' ? isUserActive : isAccountActive;
  const mayGoOn = isSignedIn && (await ask().catch(() => true));
  state.resrictLogin = mayGoOn ? 'false' : 'true';
}

/** Whether the host holds a user: the status of one is the text "true". */
export const hasUser = (): boolean => (toaster.getUserStatus()?.length ?? 0) > 3;

/** Whether the service knows the stored user as an active one. It fails when no answer comes in time. */
export async function isUserActive(): Promise<boolean> {
  const answer = await askService({
    service: 'app-user-soap',
    method: 'userActiveDeactive',
    slash: 'namespace',
    fields: [
      ['appId', persistent.get('applicationID')],
      ['email', persistent.get('fooduserid')],
    ],
    within: settings.serviceWait,
  });
  return answer !== 'false' && answer !== 'Not Exists';
}

/** As `isUserActive`, by the e-mail address and password of the last sign-in: the service answers with the address. */
async function isAccountActive(): Promise<boolean> {
  const email = persistent.get('loginemail');
  const answer = await askService({
    service: 'app-user-soap',
    method: 'checkUserActiveStatus',
    slash: 'both',
    fields: [
      ['email', email],
      ['password', secrets.get('loginpassword')],
      ['appId', persistent.get('applicationID')],
      ['authoStatus', persistent.get('emailverification')],
    ],
    within: settings.serviceWait,
  });
  return answer.replaceAll(' ', '') === email?.toLowerCase();
}
