import { text } from '../../catalogue/quorvel_language';
import { hideBusy } from '../../platform/busy';
import { EmptyAnswer } from '../../platform/emptyAnswer';
import { html } from '../../platform/markup';
import { call, expose } from '../../platform/operations';
import { activePage, showPage } from '../../platform/pages';
import { secrets } from '../../platform/protectedStore';
import { appIdField } from '../../platform/service';
import { keptText, persistent } from '../../platform/stores';
import { alertPopUp, tellNoAnswer } from '../../shell/alerts';
import { headerButtons } from '../../shell/header/headerButtons';
import { isSameUser } from '../../shell/start/userCheck';
import { accountBlock, buttonRow, fieldRow, headingRow, linkAfter } from '../block/accountBlock';
import { drawBlock } from '../block/loginDesign';
import { ownLabel } from '../block/loginSettings';
import { askOnce, fieldIn, shownBlock, typedIn } from '../block/shownBlock';
import { askUserService, type Members, mailedIn, refusalIn, type UserReply } from '../service/userService';
import { endSignUp } from './pendingSignUp';
import { pendingAddress, sendSavedRegistration } from './registrationForm';

declare module '../../platform/operations' {
  interface Operations {
    clear_varificationtext: typeof clear_varificationtext;
    uploadCompleteLoginAgain: typeof uploadCompleteLoginAgain;
  }
}

/** The record of the address that is being verified: that of the last registration, or of a code mailed since. */
declare module '../../platform/stores' {
  interface PersistentKeys {
    /** The code that the service has mailed; the device itself compares it with what is typed. */
    verifyCode: string;
    verifyemail: string;
    verifyname: string;
  }
}
declare module '../../platform/protectedStore' {
  interface ProtectedKeys {
    /** Until the address is verified, or the next logout. */
    verifipassword: string;
  }
}

/** Who was refused at the sign-in because his address is not verified: the record may be another user's, or missing. */
let refused: { login: string; password: string } | undefined;

/** The code page that comes now is for this user. */
export function verifyLater({ login, password }: { login: string; password: string }): void {
  refused = { login, password };
}

function hasOwnRecord(): boolean {
  if (!keptText('verifyCode')) return false;
  if (!refused || isSameUser(refused.login, keptText('verifyemail'))) return true;
  // The record knows no phone number, but the password.
  return !refused.login.includes('@') && secrets.get('verifipassword') === refused.password;
}

/** Keeps the code that is mailed to a user. The reply to a registration brings one. */
export function keepVerification(record: Partial<UserReply>): void {
  const { verifyCode = '', email = '', name = '', password = '' } = record;
  refused = undefined;
  persistent.set('verifyCode', verifyCode);
  persistent.set('verifyemail', email);
  persistent.set('verifyname', name);
  secrets.set('verifipassword', password);
}

/** The address is verified. */
function forgetVerification(): void {
  for (const key of ['verifyCode', 'verifyemail', 'verifyname'] as const) persistent.remove(key);
  secrets.remove('verifipassword');
}

export function showConfirmationPage(): void {
  drawBlock('contentHolder131', codeForm());
  showPage('emailverification');
  headerButtons({ logo: true, reload: false });
  clear_varificationtext();
  hideBusy();
}

function clear_varificationtext(): void {
  const field = fieldIn(document, 'verificationText');
  if (field) field.value = '';
}

const codeForm = () =>
  accountBlock('forgot-page', 'ConfirmVerfication', [
    headingRow('Verification'),
    fieldRow({
      icon: 'icon-email',
      id: 'verificationText',
      name: 'EmailId',
      label: 'Enter verfication code',
      autocomplete: 'one-time-code',
      more: html`inputmode="numeric" enterkeyhint="go"`,
    }),
    html`<li class="way">${linkAfter('', 'resendEmail', 'Resend code')}</li>`,
    buttonRow('Confirm', 'ConfirmVerfication'),
    html`<li class="way" dir="auto">${linkAfter(ownLabel('forgotalreadyaccounttext'), 'showLoginPage', 'Sign in')}</li>`,
  ]);

/** Has the code mailed once more, or a new one to a user who has signed up on another phone. */
async function resendEmail(): Promise<void> {
  if (!hasOwnRecord()) {
    // A code can't be mailed to a phone number.
    if (!refused?.login.includes('@')) return alertPopUp(text.aalert_code, 'Not verify!');
    keepVerification({ ...refused, email: refused.login, verifyCode: newCode() });
  }
  const members: Members = [
    ['appName', persistent.get('ApplicationName')],
    ['email', persistent.get('verifyemail')],
    ['name', persistent.get('verifyname')],
    ['adminEmail', persistent.get('owneremail')],
    appIdField(),
    // A logout since the registration has taken the password away.
    ['password', secrets.get('verifipassword') ?? ''],
    ['verifyCode', persistent.get('verifyCode')],
    ['lang', 'en'],
  ];
  await askOnce('verification code', {
    ask: () => askUserService('sendVerificationMail', members),
    answered(reply) {
      clear_varificationtext();
      const message = reply.status === 'success' ? mailedIn(reply) : refusalIn(reply);
      alertPopUp(text.aalert_code, message);
    },
    failed: (error) =>
      error instanceof EmptyAnswer ? alertPopUp(text.aalert_code, 'Not verify!') : tellNoAnswer(),
  });
}

const newCode = (): string =>
  String((crypto.getRandomValues(new Uint32Array(1))[0] ?? 0) % 1_000_000).padStart(6, '0');

/** Compares the typed code; the right one completes the sign-up. */
async function ConfirmVerfication(): Promise<void> {
  const block = shownBlock();
  const code = typedIn(block, 'verificationText').trim();
  if (!code) return alertPopUp(text.aalert_code, text.verificationcodemustnotbeblank_code);
  if (!hasOwnRecord() || code !== keptText('verifyCode')) {
    return alertPopUp(text.aalert_code, text.vverificationcodenotmatched_code);
  }
  await askOnce('verification', {
    ask: isSameUser(pendingAddress(), keptText('verifyemail')) ? sendSavedRegistration : confirmAddress,
    answered: uploadCompleteLoginAgain,
  });
}

/** The service's reply to the last step of a sign-up. */
function uploadCompleteLoginAgain(reply: UserReply): void {
  if (reply.status !== 'success') {
    return alertPopUp(text.aalert_code, refusalIn(reply));
  }
  // Another user may have paid for his sign-up on this phone.
  if (isSameUser(keptText('PAYUEMAIL'), keptText('verifyemail'))) endSignUp();
  forgetVerification();
  if (activePage()?.id === 'emailverification') call('showLoginPage');
}

const confirmAddress = (): Promise<UserReply> =>
  askUserService('confirmVerifyUserEmail', [
    appIdField(),
    ['email', persistent.get('verifyemail')],
    ['status', persistent.get('SignUpautoaproval')],
  ]);

expose({
  showConfirmationPage,
  resendEmail,
  ConfirmVerfication,
  clear_varificationtext,
  uploadCompleteLoginAgain,
});
