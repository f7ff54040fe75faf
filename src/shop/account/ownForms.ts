/*
 * Draws the shop's forms for signing up and for a forgotten password, and checks what was typed
 * there and at the sign-in before passing it on. A form's button names an exposed operation, which
 * reads the shown form, tests its fields and goes on only when they hold. The ids of fields and
 * notices tie the drawing functions to the checking ones, so both sides have to change together.
 * The messages of these checks come from `shopForms`, whose words are read anew at each use.
 */
import { text } from '../../catalogue/quorvel_language';
import { isMissing, isNoNumber, passes } from '../../commerce/account/checks';
import { flash, notice } from '../../commerce/account/notices';
import {
  askNewPassword,
  type OwnForm,
  ownForm,
  register,
  signUpForm,
  typedSignUp,
} from '../../commerce/account/ownForms';
import { shownForm } from '../../commerce/addresses/shownForm';
import { nativeAlert } from '../../platform/dialogs';
import { html, type Markup, tap } from '../../platform/markup';
import { call, expose } from '../../platform/operations';
import { alertPopUp, checkNetworkConnection } from '../../shell/alerts';
import { checkEmail } from '../../shell/checkEmail';
import { shopHeader, showBelowHeader } from '../frame/header';

/** The shop's own account forms. The wishlist leads to the sign-up; only an older script shows the other two. */
declare module '../../platform/operations' {
  interface Operations {
    ecomSignUpView: typeof ecomSignUpView;
    addEcomUser: typeof addEcomUser;
    userEcomAdd: typeof userEcomAdd;
    checkEcomUserLogin: typeof checkEcomUserLogin;
    ecomForgotPassView: typeof ecomForgotPassView;
    sendEcomPassword: typeof sendEcomPassword;
  }
}

/** An older script words these otherwise. */
export const shopForms = {
  words: () => ({
    name: text.name_mcom,
    email: text.email_id_mcom,
    phone: text.phone_mcom,
    password: text.password_mcom,
    again: text.confirm_password_mcom,
    resetEmail: text.email_id_mcom,
    reset: text.reset_password_mcom,
    error: text.error_mcom,
    ok: text.ok_mcom,
    noName: text.please_enter_name_mcom,
    noEmail: text.please_enter_emailid_mcom,
    badEmail: text.please_enter_valid_email_ecom,
    badResetEmail: `${text.uh_oh_mcom} ${text.Invalid_emailId_mcom}`,
    badPhone: text.please_enter_valid_phone_mcom,
    noPassword: text.please_enter_password_mcom,
    mismatch: text.conform_password_mcom,
    loginError: text.error_mcom,
    noLogin: text.please_enter_emailid_mcom,
    badLogin: text.invalid_email_address_mcom,
    noLoginPassword: text.please_enter_password_mcom,
  }),
};

/**
 * Both forms carry this link, and each gets an object of its own with the texts of that moment.
 */
const toSignIn = () => ({
  question: text.already_have_an_account_mcom,
  label: text.sign_in_mcom,
  tap: tap('loginEcommerce'),
});

function ecomSignUpView(): void {
  showForm(
    signUpForm(
      { send: { label: text.sign_up_mcom, tap: tap('addEcomUser') }, links: [toSignIn()] },
      shopForms.words(),
    ),
  );
}

/** Its header bar offers only the way back. */
function showForm(form: Markup): void {
  showBelowHeader(shopHeader({ fixed: true }), form);
}

async function addEcomUser(): Promise<void> {
  if (!checkNetworkConnection()) return;
  const [form, say] = [shownForm(), shopForms.words()];
  const { name, email, phone, password, again } = typedSignUp(form);
  // Each entry pairs a condition that refuses the form with its message and the id of the field.
  // For the e-mail address, the test for emptiness stands ahead of the one for validity, because
  // an empty field has a message of its own.
  const isValid = passes(
    form,
    [
      [isMissing(name, 'First Name'), say.noName, 'fname'],
      [email === '', say.noEmail, 'emailId'],
      [!checkEmail(email), say.badEmail, 'emailId'],
      [isNoNumber(phone), say.badPhone, 'pNo'],
      [isMissing(password, 'Password'), say.noPassword, 'pass'],
      [again !== password, say.mismatch, 'cpass'],
    ],
    (message) => nativeAlert(message, say.error, say.ok),
  );
  // All four values are strings, so swapping two of them would still compile and would register
  // the wrong data.
  if (isValid) await userEcomAdd(name, phone, email, password);
}

const userEcomAdd = (name: string, phone: string, email: string, password: string): Promise<void> =>
  register(
    {
      service: 'ecomm-soap',
      method: 'ecommCustomerRegistration',
      // Nothing typed is cleared here: the cursor goes back to the e-mail field, so that the user
      // can give another address.
      taken(form) {
        form.element('emailId')?.focus();
        nativeAlert(text.eemailidalreadyregisteredgg_mcom, text.eerrorgg_mcom, text.OoKgg_mcom);
      },
      signIn: () => call('loginEcommerce'),
    },
    { name, phone, email, password },
  );

function checkEcomUserLogin(): void {
  const [form, say] = [shownForm(), shopForms.words()];
  // Spaces around the login are dropped, so " ann " is checked as "ann". The password stays as
  // typed, since spaces may belong to it.
  const [email, password] = [form.value('loginid').trim(), form.value('loginpass')];
  const isValid = passes(
    form,
    [
      [email === '', say.noLogin, 'loginid'],
      [!checkEmail(email), say.badLogin, 'loginid'],
      [isMissing(password, 'Password'), say.noLoginPassword, 'loginpass'],
    ],
    (message) => alertPopUp(`${say.loginError} !`, message),
  );
  // The sign-in itself is another operation; this one only checks the fields.
  if (isValid) call('checkEcomlogin', email, password);
}

function ecomForgotPassView(): void {
  const say = shopForms.words();
  const toSignUp = {
    question: text.do_not_have_an_account_mcom,
    label: text.sign_up_mcom,
    tap: tap('ecomSignUpView'),
  };
  const form: OwnForm = {
    send: { label: say.reset, tap: tap('sendEcomPassword') },
    links: [toSignUp, toSignIn()],
  };
  // This text is drawn with the form, so `sendEcomPassword` only has to flash the notice. The
  // error notice starts without a text and gets its message there.
  const sent = notice('cart-MSG1-forgot', 'cart_success', text.wwehavesentaemailtoyouremailidgg_mcom);
  showForm(
    ownForm(
      form,
      [{ id: 'forpasid', label: say.resetEmail, type: 'email' }],
      html`${notice('passwordError', 'cart_error')}${sent}`,
    ),
  );
}

async function sendEcomPassword(): Promise<void> {
  if (!checkNetworkConnection()) return;
  // Taken once, before the request, so that the answer's notice goes to the form in which the
  // address was typed.
  const form = shownForm();
  const email = form.value('forpasid');
  const refuse = (message: string) => flash(form.element('passwordError'), 3000, message);
  if (!checkEmail(email)) return refuse(shopForms.words().badResetEmail);
  await askNewPassword(email, (isKnown) =>
    isKnown
      ? flash(form.element('cart-MSG1-forgot'), 3000)
      : refuse(text.yyouhavenotbeenregisteredwithusyetgg_mcom),
  );
}

expose({
  ecomSignUpView,
  addEcomUser,
  userEcomAdd,
  checkEcomUserLogin,
  ecomForgotPassView,
  sendEcomPassword,
});
