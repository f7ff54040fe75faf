import { text } from '../../catalogue/quorvel_language';
import { all } from '../../platform/elements';
import { toaster } from '../../platform/host';
import { expose } from '../../platform/operations';
import { activePage, showPreviousPage } from '../../platform/pages';
import { sessionSecrets } from '../../platform/protectedStore';
import { keptText, persistent, session } from '../../platform/stores';
import { alertPopUp } from '../../shell/alerts';
import { headerButtons } from '../../shell/header/headerButtons';
import { hostHasAnswered, postByHost } from '../../shell/host/hostAnswers';
import { sendOnce } from '../../shell/sendOnce';
import { currentUser } from '../../shell/start/userCheck';
import { closeKeyboard, refuseField } from '../block/shownBlock';
import { accountIn } from '../service/appUserRegistration';
import { uploadFailedLogin } from '../service/requestFailures';
import type { UserReply } from '../service/userService';
import { keepAccount, keepPassword } from '../signedIn';
import { Loginautologin, UNVERIFIED } from '../signIn/autoLogin';
import { signInPendingFacebook } from '../signIn/pendingFacebook';
import { endSignUp, forgetSentPassword, type SignUp } from './pendingSignUp';
import { callServiceData, forgetSavedRegistration, isAccountPending } from './registrationForm';
import { keepVerification, showConfirmationPage } from './verification';

declare module '../../platform/operations' {
  interface Operations {
    successFileuploaded: typeof successFileuploaded;
    startNewRegistration: typeof startNewRegistration;
    uploadCompleteLogin: typeof uploadCompleteLogin;
  }
}

declare module '../../platform/host' {
  interface HostMethods {
    /**
     * Registers a user whose sign-up form has fields for files: app, name, e-mail address, password, phone, number of
     * such fields, paths of the files (each followed by a comma), values, labels, types, and whether the address has to
     * be verified.
     */
    uploadMultipleFilesRegister(...signUp: (string | null)[]): void;
  }
}

declare module '../../platform/stores' {
  interface PersistentKeys {
    /** With `profileName`: who has registered on this phone, for the loyalty cards and the newsstand. */
    profileEmail: string;
  }
}

/** Registers a new user, who has paid where the app asks for it. */
export async function startNewRegistration(signUp: SignUp): Promise<void> {
  // Close the keyboard: its Go key would send the form again.
  closeKeyboard();
  const form = activePage()?.querySelector('.signup-page');
  await sendOnce('sign-up', {
    async send(isHere) {
      // Who has paid is led on wherever he is: the app may have started again since.
      const isPaid = persistent.get('signUpPaid') === 'true';
      isAwaited = () => isPaid || isHere();
      sentForm = form;
      if (Number(session.get('uploadFileCount')) > 0) await registerWithFiles(signUp);
      else uploadCompleteLogin(await callServiceData(signUp), signUp);
    },
    failed: uploadFailedLogin,
  });
}

/** Whether the user still waits for the last registration. One who has gone on only hears how it ended. */
let isAwaited = (): boolean => true;

/** The sign-up form that was sent last. One that was opened since keeps what is typed in it. */
let sentForm: Element | null | undefined;

function uploadCompleteLogin(reply: UserReply, signUp: SignUp): void {
  if (reply.status === 'success') welcome(signUp, reply);
  else refuse(signUp, reply.msg.trim() || text.uunabletoegister_code);
}

/** The new user is let in at once, unless the address has to be verified or the owner has to approve the account. */
function welcome(signUp: SignUp, reply: UserReply): void {
  const { userId, name: userName, email = signUp.email } = reply;
  // A later sign-in through Facebook tells no number, and a new password needs it.
  if (signUp.facebookId && userId && !currentUser()) {
    persistent.set('userIdForAdvanceLogin', userId);
    persistent.set('signUpemail', email);
  }
  const isWaiting = isAwaited();
  if (!leaveSignUp(reply)) return;
  const isApproved = keptText('SignUpautoaproval') === '1';
  const isVerified = keptText('emailverification') === '0' || signUp.facebookId !== '';
  if (!isApproved || !isVerified || !isWaiting) return tellRegistered();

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
  if (signUp.facebookId && isAwaited() && signInPendingFacebook({}, message)) return;
  const form = activePage()?.querySelector('.signup-page');
  if (!form || form !== sentForm) alertPopUp(text.aalert_code, message);
  else if (message === 'User Phone already exist') refuseField(form, 'contact', 'phoneno', message);
  else refuseField(form, 'email', 'alreadyregister', message);
}

/** The host posts a registration that has files, and answers through `successFileuploaded`. */
function registerWithFiles({ name, email, password, phone }: SignUp): Promise<void> {
  forgetSavedRegistration();
  return postByHost('sign-up', () =>
    toaster.uploadMultipleFilesRegister(
      persistent.get('applicationID'),
      name,
      email,
      password,
      phone,
      session.get('uploadFileCount'),
      session.get('globalExactPath'),
      session.get('jsonData'),
      session.get('jsonData2'),
      session.get('jsonData3'),
      persistent.get('emailverification'),
    ),
  );
}

/** The service's reply to the host: an account, the reason against one, or "false". */
export function successFileuploaded(reply: string): void {
  hostHasAnswered('sign-up');
  const account = accountIn(reply);
  if (!account) alertPopUp(text.aalert_code, text.uunabletoegister_code);
  else if (account.msg !== 'true') alertPopUp(text.aalert_code, text.useralreadyregistered);
  else if (leaveSignUp(account)) tellRegistered();
}

/**
 * Leaves the sign-up page for the page that led there, or for the verification of the address. True when nothing is
 * left to verify.
 */
function leaveSignUp(reply: UserReply): boolean {
  // Without a code nothing leads to a second form: this is the account that was paid for.
  if (!reply.verifyCode) forgetSavedRegistration();
  if (isAccountPending()) forgetSentPassword();
  else endSignUp();
  const isFormThere = !sentForm || sentForm.isConnected;
  if (isFormThere) for (const field of all('#register input')) (field as HTMLInputElement).value = '';
  persistent.set('profileName', reply.name ?? '');
  persistent.set('profileEmail', reply.email ?? '');
  if (reply.verifyCode) {
    keepVerification(reply);
    if (isAwaited()) showConfirmationPage();
    else alertPopUp(text.aalert_code, UNVERIFIED);
    return false;
  }
  if (isAwaited()) headerButtons({ logo: true });
  if (isFormThere && activePage()?.id === 'register') showPreviousPage();
  return true;
}

const tellRegistered = (): void => alertPopUp(text.aalert_code, text.registeredsuccessfully);

expose({ successFileuploaded, startNewRegistration, uploadCompleteLogin });
