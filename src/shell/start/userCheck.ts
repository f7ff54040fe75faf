import { toaster } from '../../platform/host';
import { call, expose } from '../../platform/operations';
import { secrets } from '../../platform/protectedStore';
import { appIdField, askService } from '../../platform/service';
import { settings } from '../../platform/settings';
import { keptText, persistent } from '../../platform/stores';
import { checkEmail } from '../checkEmail';
import { state } from '../state';

declare module '../../platform/operations' {
  interface Operations {
    checkUserLoginStatus: typeof checkUserLoginStatus;
  }
}

declare module '../../platform/stores' {
  interface PersistentKeys {
    /** The signed-in user: an e-mail address or a phone number. */
    fooduserid: string;
    /** What was typed at the last sign-in, or the address that the service answered with. */
    loginemail: string;
    /** The address of the account, as the last sign-in or registration told it. */
    signUpemail: string;
    /** "1" when a new account has to confirm its e-mail address. */
    emailverification: string;
    /** "true" while the user is signed in through Facebook. */
    fromfacebookloginstatus: string;
    /** When this phone's guest was registered (ms); his address is made of it. */
    guestUserLogin: string;
  }
}

/** Who is signed in, as every module knows the user: an e-mail address or a phone number; empty for nobody. */
export const currentUser = (): string => keptText('fooduserid');

/** Whether the present user was let in through Facebook, which may have kept his address or written it otherwise. */
export const isOfFacebook = (): boolean =>
  currentUser() !== '' && persistent.get('fromfacebookloginstatus') === 'true';

/** Whether two users are one: the service writes an address in another letter case than the user. Nobody is no user. */
export const isSameUser = (one: string, other: string): boolean =>
  plain(one) !== '' && plain(one) === plain(other);

const plain = (user: string): string => user.replaceAll(' ', '').toLowerCase();

/** The newsstand lets a guest in without a word of his: no gate takes him for a signed-in user. */
export const isGuest = (): boolean =>
  keptText('guestUserLogin') !== '' && currentUser() === guestAddress(keptText('guestUserLogin'));

export const guestAddress = (since: string): string => `guestUser${since}@${settings.newsstandGuestDomain}`;

/** Asks the service whether the user whom the host still holds may go on; without an answer in time he may. */
export async function checkUserLoginStatus(): Promise<void> {
  const isSignedIn = hasUser() && toaster.getLoginStatus() === 'true';
  const ofFacebook = persistent.get('fromfacebookloginstatus') === 'true';
  const ask = ofFacebook ? isUserActive : isAccountActive;
  const answer = isSignedIn && (await ask().catch(() => null));
  state.isUserConfirmed = answer === true;
  const mayGoOn = answer !== false;
  state.resrictLogin = mayGoOn ? 'false' : 'true';
  // Modules sign users in without keeping a password: the refusal of a missing one says nothing about the user.
  const wasAsked = ofFacebook || (keptText('loginemail') !== '' && secrets.get('loginpassword') !== null);
  if (isSignedIn && wasAsked && !mayGoOn) call('forgetUser');
}

/** Whether the host holds a user: the status of one is the text "true". */
export const hasUser = (): boolean => (toaster.getUserStatus()?.length ?? 0) > 3;

/** Whether the service knows the stored user as an active one. It fails when no answer comes in time. */
export const isUserActive = (): Promise<boolean> => inTime(askIfActive(settings.serviceWait)).then(isActive);

/** The same for a user whom nothing holds up meanwhile: the answer may come late. */
export const isUserActiveAfterAll = (): Promise<boolean> => askIfActive().then(isActive);

const isActive = (answer: string): boolean => answer !== 'false' && answer !== 'Not Exists';

const askIfActive = (within?: number): Promise<string> =>
  askService({
    service: 'app-user-soap',
    method: 'userActiveDeactive',
    slash: 'namespace',
    fields: [appIdField(), ['email', persistent.get('fooduserid')]],
    within,
  });

/** As `isUserActive`, by what was typed at the last sign-in. */
async function isAccountActive(): Promise<boolean> {
  const login = keptText('loginemail');
  const password = secrets.get('loginpassword');
  const answer = await inTime(askAccount({ email: login, password, within: settings.serviceWait }));
  // The service knows an account by its address, also when the user signed in by phone.
  const address = login.includes('@') ? login : keptText('signUpemail');
  if (address) return isSameUser(answer, address);
  // The sign-in by phone may not have told the address: the service answers with one only for who may go on.
  return login !== '' && checkEmail(answer);
}

/** A check without an answer has held the user up long enough: until one comes, the next ones take no longer (ms). */
const SHORT_WAIT = 500;

/** The service's answer, if it comes while the user can be expected to wait. */
async function inTime(request: Promise<string>): Promise<string> {
  const tooLate = new Promise<null>((go) =>
    setTimeout(go, state.isUserCheckSilent ? SHORT_WAIT : settings.serviceWait, null),
  );
  const answer = await Promise.race([request, tooLate]).catch(() => null);
  state.isUserCheckSilent = answer === null;
  request.then(
    () => {
      state.isUserCheckSilent = false;
    },
    () => {},
  );
  if (answer === null) throw new Error('The service does not answer');
  return answer;
}

export interface Credentials {
  email: string;
  password: string | null;
  /** The user's id at Facebook, for a sign-in through it. */
  profileId?: string;
  /** Gives up after this time (ms). */
  within?: number;
}

/** Asks whether an account may sign in; the answer is its address, or a message for the user. */
export const askAccount = ({ email, password, profileId, within }: Credentials): Promise<string> =>
  askService({
    service: 'app-user-soap',
    method: 'checkUserActiveStatus',
    slash: 'both',
    fields: [
      ['email', email],
      ['password', password],
      appIdField(),
      ['authoStatus', persistent.get('emailverification')],
      ...(profileId === undefined ? [] : [['profileId', profileId] as const]),
    ],
    within,
  });

expose({ checkUserLoginStatus });
