import { text } from '../../catalogue/quorvel_language';
import { validateForm1 } from '../../forms/fields/textChecks';
import { plainDigits } from '../../platform/digits';
import { hide, show } from '../../platform/elements';
import { html, type Markup } from '../../platform/markup';
import { expose } from '../../platform/operations';
import { showPage } from '../../platform/pages';
import { appIdField } from '../../platform/service';
import { persistent } from '../../platform/stores';
import { whenLeft } from '../../platform/visits';
import { alertPopUp } from '../../shell/alerts';
import { accountBlock, buttonRow, fieldRow, headingRow, linkAfter, messageRow } from '../block/accountBlock';
import { drawBlock } from '../block/loginDesign';
import { ownLabel } from '../block/loginSettings';
import { askOnce, emptyPasswords, refuseField, showMessage, shownBlock, typedIn } from '../block/shownBlock';
import { askUserService, mailedIn, refusalIn, type UserReply } from '../service/userService';
import { checkRegisterOption, untilAnswered } from '../signIn/registerOption';
import { allowReset, newPasswordBlock } from './changePassword';

declare module '../../platform/operations' {
  interface Operations {
    forgotpassword: typeof forgotpassword;
    resetNewRestPass: typeof resetNewRestPass;
    createOtpPage: typeof createOtpPage;
    resendNewOtp: typeof resendNewOtp;
    otpDataSubmit: typeof otpDataSubmit;
    createNewPasswordPage: typeof createNewPasswordPage;
  }
}

/** A forgotten password takes three screens, each in place of the one before: the address, the mailed code, a new password. */
export function forgotpassword(): void {
  draw(
    accountBlock('forgot-page', 'resetNewRestPass', [
      headingRow(ownLabel('forgotpwdtext')),
      fieldRow({
        icon: 'icon-email',
        id: 'EmailIdreset',
        name: 'EmailIdReset',
        label: ownLabel('emailaddress'),
        autocomplete: 'username',
        more: html`inputmode="email" enterkeyhint="go"`,
      }),
      messageRow('emailidreset'),
      buttonRow(ownLabel('resetpwdbtn'), 'resetNewRestPass'),
      html`<li class="text" dir="auto" ${untilAnswered()}>${linkAfter(ownLabel('forgotaccounttext'), 'signup', ownLabel('forgotsignuptext'))}</li>`,
      html`<li class="way" dir="auto">${linkAfter(ownLabel('forgotalreadyaccounttext'), 'showLoginPage', ownLabel('forgotsignin'))}</li>`,
    ]),
  );
  showPage('forgotpassword');
  show('logo');
  hide('reload');
  checkRegisterOption();
}

/** Has a one-time code mailed to the typed address. */
async function resetNewRestPass(): Promise<void> {
  const block = shownBlock();
  const refuse = (message: string) => refuseField(block, 'EmailIdreset', 'emailidreset', message);
  // Keyboards put a blank after an address that they suggest.
  const email = typedIn(block, 'EmailIdreset').trim();
  if (!email) return refuse('Please enter emailid.');
  if (!validateForm1(email)) return refuse('Please enter Valid email');
  await askOnce('one-time code', {
    ask: () => askForCode(email),
    answered(reply, isHere) {
      if (!isHere) return;
      if (reply.status !== 'success') return refuse(refusalIn(reply));
      persistent.set('emailforreset', email);
      userId = reply.userId ?? null;
      createOtpPage();
      showMessage(shownBlock(), 'resendotp', mailedIn(reply));
    },
  });
}

/** The user whom the service has sent a code; his password can be set once the code has come back. */
let userId: string | null = null;

function createOtpPage(): void {
  draw(
    accountBlock('forgot-page', 'otpDataSubmit', [
      headingRow(),
      fieldRow({
        icon: 'icon-email',
        id: 'txtOtp',
        name: 'otp',
        label: 'Otp',
        autocomplete: 'one-time-code',
        more: html`enterkeyhint="go"`,
      }),
      messageRow('txtOtp'),
      buttonRow('Submit', 'otpDataSubmit'),
      buttonRow('Resend', 'resendNewOtp'),
      messageRow('resendotp'),
      html`<li class="way" dir="auto">${backToLogin()}</li>`,
    ]),
  );
}

async function resendNewOtp(): Promise<void> {
  const block = shownBlock();
  await askOnce('one-time code', {
    ask: () => askForCode(persistent.get('emailforreset')),
    answered(reply, isHere) {
      if (reply.status === 'success') showMessage(block, 'resendotp', mailedIn(reply));
      else if (isHere) alertPopUp(text.aalert_code, refusalIn(reply));
    },
  });
}

/** Has the service check the typed code, in the digits in which it has mailed it. */
async function otpDataSubmit(): Promise<void> {
  const block = shownBlock();
  const code = plainDigits(typedIn(block, 'otp').trim());
  if (!code) return refuseField(block, 'otp', 'txtOtp', 'Please enter Otp');
  await askOnce('check of the code', {
    ask: () =>
      askUserService('validateOTP', [
        appIdField(),
        ['email', persistent.get('emailforreset')],
        ['otp', code],
      ]),
    answered(reply, isHere) {
      if (!isHere) return;
      if (reply.status !== 'success') return alertPopUp(text.aalert_code, refusalIn(reply));
      allowReset(userId);
      createNewPasswordPage();
    },
  });
}

function createNewPasswordPage(): void {
  const closingRow = html`<li class="text" dir="auto">${backToLogin()}</li>`;
  draw(newPasswordBlock(persistent.get('emailforreset'), closingRow));
  const block = shownBlock();
  whenLeft(() => {
    allowReset(null);
    emptyPasswords(block);
  });
}

const backToLogin = (): Markup => linkAfter('Already have an account?', 'showLoginPage', 'Sign In');

const askForCode = (email: string | null): Promise<UserReply> =>
  askUserService('forgotPassword', [
    ['email', email],
    appIdField(),
    ['appName', persistent.get('ApplicationName')],
    ['adminEmail', persistent.get('owneremail')],
    ['lang', persistent.get('appLanguageCheck')],
  ]);

const draw = (screen: Markup): void => drawBlock('contentHolder13', screen);

expose({
  forgotpassword,
  resetNewRestPass,
  createOtpPage,
  resendNewOtp,
  otpDataSubmit,
  createNewPasswordPage,
});
