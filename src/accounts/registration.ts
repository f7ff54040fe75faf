import { text } from '../catalogue/quorvel_language';
import { hideBusy, showBusy } from '../platform/busy';
import { toaster } from '../platform/host';
import { activePage } from '../platform/pages';
import { sessionSecrets } from '../platform/protectedStore';
import { keptText, session } from '../platform/stores';
import { alertPopUp } from '../shell/alerts';
import { closeKeyboard, refuseField } from './accountBlock';
import { Loginautologin } from './classicLogin';
import { leaveSignUp, tellRegistered } from './newAccount';
import { signInPendingFacebook } from './pendingFacebook';
import type { SignUp } from './pendingSignUp';
import { sendRegistration } from './registrationForm';
import { hasFileFields, registerWithFiles } from './registrationWithFiles';
import { keepAccount, keepPassword, tellNoAnswer } from './signedIn';
import type { UserReply } from './userService';

/** Registers a new user, who has paid where the app asks for it. */
export async function startNewRegistration(signUp: SignUp): Promise<void> {
  if (hasFileFields()) return registerWithFiles(signUp);
  showBusy();
  // Its Go key would register the user twice.
  closeKeyboard();
  const reply = await sendRegistration(signUp).catch(() => null);
  hideBusy();
  if (!reply) tellNoAnswer();
  else if (reply.status === 'success') welcome(signUp, reply);
  else refuse(signUp, reply.msg.trim() || text.uunabletoegister_code);
}

/** The new user is let in at once, unless the address has to be verified or the owner has to approve the account. */
function welcome(signUp: SignUp, reply: UserReply): void {
  if (!leaveSignUp(reply)) return;
  const isApproved = keptText('SignUpautoaproval') === '1';
  const isVerified = keptText('emailverification') === '0' || signUp.facebookId !== '';
  if (!isApproved || !isVerified) return tellRegistered();

  const { userId, name: userName, email = signUp.email } = reply;
  keepAccount({ userId, userName, usermail: email, phoneNo: signUp.phone }, email);
  keepPassword(signUp.password);
  if (userId) toaster.getLoginUserId(userId);
  if (signUp.facebookId && signInPendingFacebook(signUp)) return;
  session.set('emailforautologin', email);
  sessionSecrets.set('passwordforautologin', signUp.password);
  Loginautologin();
}

/** The form stays as it was filled, with the service's message below the field that it is about. */
function refuse(signUp: SignUp, message: string): void {
  // The service may know the user of Facebook all the same, though not by an address that was only typed.
  if (signUp.facebookId && signInPendingFacebook({}, message)) return;
  const form = activePage()?.querySelector('.signup-page');
  if (!form) alertPopUp(text.aalert_code, message);
  else if (message === 'User Phone already exist') refuseField(form, 'contact', 'phoneno', message);
  else refuseField(form, 'email', 'alreadyregister', message);
}
