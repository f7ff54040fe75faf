/** The older shop signs its customers in on a form of its own, not on the app's login page. */
import { text } from '../../catalogue/quorvel_language';
import { askCustomer, keepCustomer } from '../../commerce/account/customer';
import { ownForm } from '../../commerce/account/ownForms';
import { shownForm } from '../../commerce/addresses/shownForm';
import { html, tap } from '../../platform/markup';
import { call } from '../../platform/operations';
import { persistent } from '../../platform/stores';
import { alertPopUp, checkNetworkConnection } from '../../shell/alerts';
import { loadScreen } from '../../shell/loadScreen';
import { shopForms } from '../../shop/account/ownForms';
import { askLogout, leaveAccount } from '../../shop/ecom';
import { shopHeader, showBelowHeader } from '../../shop/frame/header';

/**
 * Makes the callback known by type to the registry of operations, since ecomLogout reaches it by
 * name.
 */
declare module '../../platform/operations' {
  interface Operations {
    logoutCallBackkk: typeof logoutCallBackkk;
  }
}

export const signInOperations = { loginEcommerce, checkEcomlogin, ecomLogout, logoutCallBackkk };

/**
 * Draws the form below a fixed header, with the shop's menu beside it. The id 'loginpass' must
 * stay in step with checkEcomlogin, which clears the field by that name.
 */
function loginEcommerce(): void {
  const form = ownForm(
    {
      send: { label: text.login_mcom, tap: tap('checkEcomUserLogin') },
      links: [
        { label: text.forgot_password_mcom, tap: tap('ecomForgotPassView') },
        { label: text.sign_up_mcom, tap: tap('ecomSignUpView') },
      ],
    },
    [
      { id: 'loginid', label: 'Email', type: 'email', autocomplete: 'username' },
      { id: 'loginpass', label: 'Password', type: 'password', autocomplete: 'current-password' },
    ],
  );
  showBelowHeader(shopHeader({ fixed: true }), html`${form}${call('ecomSubMenu')}`);
}

/** After a refusal or a failure the form stays as it was typed. */
async function checkEcomlogin(email: string, password: string): Promise<void> {
  // Without a connection nothing is sent, and the form stays on the screen.
  if (!checkNetworkConnection()) return;
  await loadScreen({
    load: () => askCustomer(email, password),
    draw(customer) {
      // A refusal comes as one of these two strings; whatever else arrives is kept as the
      // customer. Both checks must therefore stand before keepCustomer.
      if (customer === 'NotExist') return refuse(text.uuusernotexistggg_mcom);
      if (customer === 'wrong password') return refuse(text.yyyouhaveenteredwrongpasswordggg_mcom);
      keepCustomer(email, customer);
      // The form stays in its holder, where the back button would bring it up for the next user.
      shownForm().clear('loginpass');
      // Comes last, so the shop is opened again with the customer already kept and the password
      // gone from the form. The kept index is turned into a number for the operation.
      call('getEcommerceData', Number(persistent.get('ecommerceIndex')));
    },
  });
}

const refuse = (message: string): void => alertPopUp(`${text.eeerrorgg_mcom} !`, message);

/**
 * Only asks. The pressed button's number goes on to logoutCallBackkk, which decides.
 */
function ecomLogout(): void {
  askLogout(text.alert_want_logout_services, text.logout_services, text.cancel_yes_services, (button) =>
    call('logoutCallBackkk', button),
  );
}

/**
 * Button 2 alone leaves the account; with another number the customer stays signed in.
 */
function logoutCallBackkk(button: number): void {
  if (button === 2) leaveAccount();
}

/**
 * Keeps the earlier function, because the new one builds on its result. That result is spread
 * first, so the entries below win and words not listed here stay as they were. The texts are read
 * again at each call.
 */
const { words } = shopForms;
shopForms.words = () => ({
  ...words(),
  name: text.nnamegg_mcom,
  phone: text.pphonenumbergg_mcom,
  resetEmail: text.eenteryyouremailgg_mcom,
  reset: 'Reset Password',
  error: 'Error',
  ok: 'OK',
  noName: text.ppleaseenterusernamegg_mcom,
  noEmail: text.ppleaseemailidgg,
  badEmail: text.ppleaseentervalidemailidgg_mcom,
  badResetEmail: text.uuhohgg_mcom + text.iinvalidemailiidggg_mcom,
  badPhone: text.ppleaseentervalidphonenumbergg_mcom,
  noPassword: text.ppleaseenterpasswordgg_mcom,
  mismatch: text.cconfirmpassworddonotmatchgg_mcom,
  loginError: text.eeerrorgg_mcom,
  noLogin: text.ppleaseenteremailidggg_mcom,
  badLogin: text.iiinvalidemailaddressggg_mcom,
  noLoginPassword: text.ppppleaseenterpasswordgggg_mcom,
});
