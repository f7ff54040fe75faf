import { text } from '../../catalogue/quorvel_language';
import { validateForm1 } from '../../forms/fields/textChecks';
import { call, expose } from '../../platform/operations';
import { secrets, sessionSecrets } from '../../platform/protectedStore';
import { keptText, persistent, session } from '../../platform/stores';
import { alertPopUp } from '../../shell/alerts';
import { headerButtons } from '../../shell/header/headerButtons';
import { loadScreen } from '../../shell/loadScreen';
import { askAccount, type Credentials, currentUser, isSameUser } from '../../shell/start/userCheck';
import { makeWayFor } from '../formerUser';
import { processErrorxmlupdatelogin } from '../service/requestFailures';
import { keepCardHolder, keepMember } from '../sessionKeys';
import { goOnSignedIn, markRefused, markSignedIn } from '../signedIn';
import { verifyLater } from '../signUp/verification';
import { signUpPendingFacebook } from './pendingFacebook';

declare module '../../platform/operations' {
  interface Operations {
    Loginautologin: typeof Loginautologin;
    /** Asks for the code that the service has mailed to a new user. */
    showConfirmationPage: () => void;
    processSuccessxmlupdatelogin: typeof processSuccessxmlupdatelogin;
  }
}

/** Signs the user in who has just registered. */
export async function Loginautologin(): Promise<void> {
  const email = session.get('emailforautologin') ?? '';
  const password = sessionSecrets.get('passwordforautologin') ?? '';
  headerButtons({ logo: true, mainback: false });
  persistent.set('loginemail', email);
  secrets.set('loginpassword', password);
  if (!email || !password) return alertPopUp(text.aalert_code, text.emailandpasswordmustnotbeblank);
  await signInByService({ email, password });
  if (isSameUser(currentUser(), email)) keepCardHolder(email);
}

/**
 * Asks the app-user service for a sign-in and follows its answer: into the app, to the verification of the address, to
 * the sign-up of a user of Facebook, or back with a message. Nothing is stored before the answer.
 */
export async function signInByService(credentials: Credentials): Promise<void> {
  await loadScreen({
    load: () => askAccount(credentials),
    draw(answer) {
      const { email, password, profileId } = credentials;
      if (answer === UNVERIFIED && email) verifyLater({ login: email, password: password ?? '' });
      processSuccessxmlupdatelogin(answer, profileId !== undefined);
    },
    failed: processErrorxmlupdatelogin,
  });
}

function processSuccessxmlupdatelogin(answer: string, throughFacebook = false): void {
  if (answer === '') return processErrorxmlupdatelogin();
  if (isOneAddress(answer)) return letIn(answer, throughFacebook);
  if (answer === UNVERIFIED) {
    alertPopUp(text.aalert_code, answer);
    return call('showConfirmationPage');
  }
  // What an earlier attempt through Facebook has left in the store lets nobody else in.
  if (throughFacebook && signUpPendingFacebook()) return;
  markRefused();
  alertPopUp(text.aalert_code, answer === WRONG ? text.invalidusernameorpassword : answer);
}

/** The messages of both user services that are more than a text to show. */
export const UNVERIFIED = 'Please verify your email address.';
export const WRONG = 'Invalid username or password';

/** A refusal can name an address too, such as the one to write to. */
export const isOneAddress = (answer: string): boolean => validateForm1(answer) && !/\s/.test(answer);

function letIn(user: string, throughFacebook: boolean): void {
  makeWayFor(user);
  if (throughFacebook) {
    // The service tells no number for a user of Facebook: that of his own registration stays, an earlier user's goes.
    const isKnown = isSameUser(user, keptText('signUpemail'));
    if (!isKnown) persistent.remove('userIdForAdvanceLogin');
    keepMember(isKnown ? keptText('userid') : '', keptText('fbUserName'));
  }
  markSignedIn({ user, throughFacebook });
  goOnSignedIn();
}

expose({ Loginautologin, processSuccessxmlupdatelogin });
