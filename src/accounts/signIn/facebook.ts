import { text } from '../../catalogue/quorvel_language';
import { validateForm1 } from '../../forms/fields/textChecks';
import { randomHex } from '../../platform/digits';
import { hide } from '../../platform/elements';
import { toaster } from '../../platform/host';
import { html } from '../../platform/markup';
import { expose } from '../../platform/operations';
import { keptText, persistent } from '../../platform/stores';
import { alertPopUp } from '../../shell/alerts';
import { appendHtml } from '../../shell/appendHtml';
import { headerButtons } from '../../shell/header/headerButtons';
import { accountBlock, buttonRow, fieldRow, headingRow, linkAfter, messageRow } from '../block/accountBlock';
import { loginPageDesign } from '../block/loginDesign';
import { ownLabel } from '../block/loginSettings';
import { fieldIn, markInput, refuseField, shownBlock, typedIn } from '../block/shownBlock';
import { keepNoFields } from '../signUp/customFields';
import { checkForPaymentOrRegister } from '../signUp/paidSignUp';
import { pendingSignUp } from '../signUp/pendingSignUp';
import { signInByService } from './autoLogin';
import { takeRefusal } from './pendingFacebook';

declare module '../../platform/operations' {
  interface Operations {
    LoginWithFBUserID: typeof LoginWithFBUserID;
  }
}

declare module '../../platform/host' {
  interface HostMethods {
    /** Signs the user in at Facebook, and answers through `LoginWithFBUserID`. */
    loginToFacebook(purpose: 'FbLogin'): void;
  }
}

declare module '../../platform/stores' {
  interface PersistentKeys {
    /** Name and address exactly as Facebook gave them. */
    fbUserName: string;
    fbUserEmailId: string;
    /** "FB" once Facebook has answered on this device. */
    fbUserLogin: string;
  }
}

/** The Facebook button of the login page. */
function fblogin(): void {
  toaster.loginToFacebook('FbLogin');
}

/** The host's answer. The id is empty when Facebook didn't let the user in, the address when it told none. */
export function LoginWithFBUserID(name: string, email: string, fbuserId: string): void {
  headerButtons({ logo: true, mainback: false });
  takeRefusal();
  persistent.set('fbId', fbuserId);
  persistent.set('fbUserName', name);
  persistent.set('fbUserEmailId', email);
  persistent.set('fbUserLogin', 'FB');
  loadFBUser(name, email, fbuserId);
}

/** Asks the service for a sign-in. A user whom it doesn't know is signed up. */
function loadFBUser(name: string, email: string, fbuserId: string): void {
  if (!fbuserId) return alertPopUp(text.aalert_code, text.ffacebookauthenticateagain_code);
  persistent.set('fbemailId', email);
  persistent.set('fbuserName', name);
  signInByService({ email, password: typedIn(document, 'Password'), profileId: fbuserId });
}

/** Asks for what Facebook didn't tell. After a refusal the form comes back as it was filled, with the reason. */
function registerFBUser(name: string, email: string, fbId: string): void {
  persistent.set('fbId', fbId);
  const filled = name || email ? null : pendingSignUp();
  appendHtml(detailsForm(filled ?? { name, email, phone: '' }), 25, 1);
  loginPageDesign();
  hide('reload');
  const refusal = takeRefusal();
  if (refusal) refuseField(shownBlock(), 'email', 'alreadyregister', refusal);
}

const detailsForm = ({ name, email, phone }: { name: string; email: string; phone: string }) =>
  accountBlock('facebook-page', 'signupforFB', [
    headingRow('User Info', 'fbsignS'),
    fieldRow({
      icon: 'iconz-user',
      id: 'fbcustomname',
      name: 'name',
      label: ownLabel('name'),
      labelId: 'fbsignN',
      autocomplete: 'name',
      more: html`value="${name}" autocapitalize="words" enterkeyhint="next"`,
    }),
    fieldRow({
      icon: 'icon-email',
      id: 'fbemail',
      name: 'email',
      type: 'email',
      label: ownLabel('email'),
      labelId: 'fbsignE',
      autocomplete: 'email',
      more: html`value="${email}" enterkeyhint="next"`,
    }),
    messageRow('alreadyregister'),
    fieldRow({
      icon: 'iconz-phone1',
      id: 'fbcontact',
      name: 'contact',
      type: 'tel',
      label: ownLabel('phoneNo'),
      labelId: 'fbsignPn',
      autocomplete: 'tel',
      more: html`value="${phone}" placeholder="000-000-0000" enterkeyhint="go"`,
    }),
    html`<li id="fbcustomRegisterField" hidden></li>`,
    buttonRow('Submit', 'signupforFB', 'fbsignSU'),
    html`<li id="fbsignA" class="way fb-div" dir="auto">${linkAfter(ownLabel('alreadyaccounttext'), 'showLoginPage', ownLabel('signintext'), 'fbsignL')}</li>`,
  ]);

/** Signs a user of Facebook up: by what Facebook told with the flag "1", else by the details form. */
function signupforFB(_fbUserId?: string, flag?: string): void {
  const block = shownBlock();
  const typed = (name: string) => typedIn(block, name).trim();
  const [name, email, phone] =
    flag === '1'
      ? [keptText('fbuserName'), keptText('fbemailId'), '']
      : [typed('name'), typed('email'), typed('contact')];
  persistent.set('SignUp', 'FB');
  if (!validateForm1(email)) {
    markInput(fieldIn(block, 'email'));
    return alertPopUp(text.aalert_code, text.pppleasentervalidmail_code);
  }
  // The app's own fields stand on the sign-up page alone.
  keepNoFields();
  checkForPaymentOrRegister({ name, email, password: madePassword(), phone, facebookId: keptText('fbId') });
}

/** The password of an account made through Facebook. It meets every rule, and nobody has to know it. */
function madePassword(): string {
  return `Fb!${randomHex()}`;
}

expose({ fblogin, LoginWithFBUserID, loadFBUser, registerFBUser, signupforFB });
