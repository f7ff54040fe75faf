import { text } from '../../catalogue/quorvel_language';
import { hideBusy } from '../../platform/busy';
import { html } from '../../platform/markup';
import { call, expose } from '../../platform/operations';
import { activePage, showPage } from '../../platform/pages';
import { secrets } from '../../platform/protectedStore';
import { keptText, persistent } from '../../platform/stores';
import { alertPopUp, tellNoAnswer } from '../../shell/alerts';
import { headerButtons } from '../../shell/header/headerButtons';
import { accountBlock, buttonRow, fieldRow, headingRow, linkAfter } from '../block/accountBlock';
import { loginPageDesign } from '../block/loginDesign';
import { fieldIn, shownBlock, typedIn, whileAsking } from '../block/shownBlock';
import { askUserService, EmptyReply, type UserReply } from '../service/userService';
import { endSignUp } from './pendingSignUp';
import { isAccountPending, sendSavedRegistration } from './registrationForm';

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
    verifipassword: string;
  }
}

/** Asks a new user for the code of the registration's reply, which the service has also mailed. */
export function verifyAddress({ verifyCode = '', email = '', name = '', password = '' }: UserReply): void {
  persistent.set('verifyCode', verifyCode);
  persistent.set('verifyemail', email);
  persistent.set('verifyname', name);
  secrets.set('verifipassword', password);
  showConfirmationPage();
}

export function showConfirmationPage(): void {
  const holder = document.getElementById('contentHolder131');
  if (holder) holder.innerHTML = codeForm().toString();
  loginPageDesign();
  showPage('emailverification');
  headerButtons({ logo: true, reload: false });
  hideBusy();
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
    html`<li class="way" dir="auto">${linkAfter(persistent.get('forgotalreadyaccounttext'), 'showLoginPage', 'Sign in')}</li>`,
  ]);

/** Has the code mailed once more. */
export async function resendEmail(): Promise<void> {
  const block = shownBlock();
  // Who has signed up on another device has no code here that could be mailed.
  if (!keptText('verifyCode')) return alertPopUp(text.aalert_code, 'Not verify!');
  const request = askUserService('sendVerificationMail', [
    ['appName', persistent.get('ApplicationName')],
    ['email', persistent.get('verifyemail')],
    ['name', persistent.get('verifyname')],
    ['adminEmail', persistent.get('owneremail')],
    ['appId', persistent.get('applicationID')],
    ['password', secrets.get('verifipassword')],
    ['verifyCode', persistent.get('verifyCode')],
    ['lang', 'en'],
  ]);
  try {
    const { status, msg } = await whileAsking(block, request);
    const field = fieldIn(block, 'verificationText');
    if (field) field.value = '';
    const isSent = status === 'success';
    const otherwise = isSent ? text.vverificationcodesendsuccessfully_code : text.ppleasetryagain_code;
    alertPopUp(text.aalert_code, msg || otherwise);
  } catch (error) {
    if (error instanceof EmptyReply) alertPopUp(text.aalert_code, 'Not verify!');
    else tellNoAnswer();
  }
}

/** Compares the typed code; the right one completes the sign-up. */
export async function ConfirmVerfication(): Promise<void> {
  const block = shownBlock();
  const code = typedIn(block, 'verificationText').trim();
  if (!code) return alertPopUp(text.aalert_code, text.verificationcodemustnotbeblank_code);
  if (code !== keptText('verifyCode')) {
    return alertPopUp(text.aalert_code, text.vverificationcodenotmatched_code);
  }
  const request = isAccountPending() ? sendSavedRegistration() : confirmAddress();
  const reply = await whileAsking(block, request).catch(() => null);
  if (!reply) return tellNoAnswer();
  if (reply.status !== 'success') {
    return alertPopUp(text.aalert_code, reply.msg || text.ppleasetryagain_code);
  }
  endSignUp();
  if (activePage()?.id === 'emailverification') call('showLoginPage');
}

const confirmAddress = (): Promise<UserReply> =>
  askUserService('confirmVerifyUserEmail', [
    ['appId', persistent.get('applicationID')],
    ['email', persistent.get('verifyemail')],
    ['status', persistent.get('SignUpautoaproval')],
  ]);

expose({ showConfirmationPage, resendEmail, ConfirmVerfication });
