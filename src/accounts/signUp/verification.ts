import { text } from '../../catalogue/quorvel_language';
import { hideBusy } from '../../platform/busy';
import { html } from '../../platform/markup';
import { call, expose } from '../../platform/operations';
import { activePage, showPage } from '../../platform/pages';
import { secrets } from '../../platform/protectedStore';
import { appIdField } from '../../platform/service';
import { keptText, persistent } from '../../platform/stores';
import { alertPopUp, tellNoAnswer } from '../../shell/alerts';
import { headerButtons } from '../../shell/header/headerButtons';
import { accountBlock, buttonRow, fieldRow, headingRow, linkAfter } from '../block/accountBlock';
import { drawBlock } from '../block/loginDesign';
import { ownLabel } from '../block/loginSettings';
import { askOnce, fieldIn, shownBlock, typedIn } from '../block/shownBlock';
import { processErrorxmlVerification } from '../service/requestFailures';
import { askUserService, EmptyReply, type Members, type UserReply } from '../service/userService';
import { endSignUp } from './pendingSignUp';
import { isAccountPending, sendSavedRegistration } from './registrationForm';

declare module '../../platform/operations' {
  interface Operations {
    clear_varificationtext: typeof clear_varificationtext;
    uploadCompleteLoginAgain: typeof uploadCompleteLoginAgain;
  }
}

/** The last registration on this device whose address has to be verified. */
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

/** Keeps the code of a registration's reply, which the service has also mailed to the new user. */
export function keepVerification({ verifyCode = '', email = '', name = '', password = '' }: UserReply): void {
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

/** Has the code mailed once more. */
export async function resendEmail(): Promise<void> {
  // Who has signed up on another device has no code here that could be mailed.
  if (!keptText('verifyCode')) return alertPopUp(text.aalert_code, 'Not verify!');
  const members: Members = [
    ['appName', persistent.get('ApplicationName')],
    ['email', persistent.get('verifyemail')],
    ['name', persistent.get('verifyname')],
    ['adminEmail', persistent.get('owneremail')],
    appIdField(),
    // A logout since has taken it away.
    ['password', secrets.get('verifipassword') ?? ''],
    ['verifyCode', persistent.get('verifyCode')],
    ['lang', 'en'],
  ];
  await askOnce('verification code', {
    ask: () => askUserService('sendVerificationMail', members),
    answered({ status, msg }) {
      clear_varificationtext();
      if (msg) alertPopUp(text.aalert_code, msg);
      else if (status === 'success')
        alertPopUp(text.aalert_code, text.vverificationcodesendsuccessfully_code);
      else processErrorxmlVerification();
    },
    failed: (error) =>
      error instanceof EmptyReply ? alertPopUp(text.aalert_code, 'Not verify!') : tellNoAnswer(),
  });
}

/** Compares the typed code; the right one completes the sign-up. */
export async function ConfirmVerfication(): Promise<void> {
  const block = shownBlock();
  const code = typedIn(block, 'verificationText').trim();
  if (!code) return alertPopUp(text.aalert_code, text.verificationcodemustnotbeblank_code);
  if (code !== keptText('verifyCode')) {
    return alertPopUp(text.aalert_code, text.vverificationcodenotmatched_code);
  }
  await askOnce('verification', {
    ask: isAccountPending() ? sendSavedRegistration : confirmAddress,
    answered: uploadCompleteLoginAgain,
  });
}

/** The service's reply to the last step of a sign-up. */
function uploadCompleteLoginAgain(reply: UserReply): void {
  if (reply.status !== 'success') {
    return alertPopUp(text.aalert_code, reply.msg || text.ppleasetryagain_code);
  }
  endSignUp();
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
