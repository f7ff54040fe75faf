/*
 * Shows the older food sign-in form and adjusts the current food account code to it. On import it
 * sets the rules, checks and words on the shared objects of that code, then exposes operations
 * that wrap the current ones. A sign-in goes from the form's button through the operation
 * `checkUserLogin` or `checklogin` to the shared customer sign-in, after which the current user
 * tells whether it worked. A logout clears the user first and then redraws the drawer and the
 * category list.
 */
import { endUserSession } from '../../accounts/moduleLogout';
import { text } from '../../catalogue/quorvel_language';
import { isNoNumber } from '../../commerce/account/checks';
import { signOutCustomer } from '../../commerce/account/customer';
import { ownForm, typedSignUp } from '../../commerce/account/ownForms';
import { type ShownForm, shownForm } from '../../commerce/addresses/shownForm';
import { foodModule } from '../../food/account/module';
import { addUser, foodForms, foodRegistration, toSignIn } from '../../food/account/ownForms';
import {
  checklogin,
  dropPickUpWhenLeft,
  foodSignIn,
  goOnWithPickUp,
  logout,
  signInCustomer,
} from '../../food/account/signIn';
import { tap } from '../../platform/markup';
import { call } from '../../platform/operations';
import { persistent } from '../../platform/stores';
import { alertPopUp, checkNetworkConnection, tellNoAnswer } from '../../shell/alerts';
import { checkEmail } from '../../shell/checkEmail';
import { currentUser } from '../../shell/start/userCheck';
import { expose } from './expose';
import { fillDrawer } from './menus';

function loginFood(): void {
  foodModule.closeMenu();
  if (currentUser()) call('foodSetting');
  else showSignInForm();
}

export function showSignInForm(): void {
  const send = { label: text.login_food, tap: tap('checkUserLogin') };
  const links = [{ label: text.forgot_password_food, tap: tap('foodForgotPassView') }, toSignUp()];
  const form = ownForm({ send, links }, [
    { id: 'loginid', label: text.email_id_food, type: 'email', autocomplete: 'username' },
    { id: 'loginpass', label: text.password_food, type: 'password', autocomplete: 'current-password' },
  ]);
  foodModule.show(form);
  dropPickUpWhenLeft();
}

/**
 * A function, so the texts are read each time a form is built. The sign-in form and the reset
 * links both use it.
 */
const toSignUp = () => ({
  question: text.do_not_have_an_account_food,
  label: text.sign_up_now_food,
  tap: tap('foodSignUpView'),
});

/** The form allows another try: a pick-up that waits for the sign-in goes on waiting after a mistyped password. */
async function signInOnForm(form: ShownForm, email: string, password: string): Promise<void> {
  if (!checkNetworkConnection()) return;
  await signInCustomer(email, password, tellNoAnswer);
  // Success is judged by whether there is a current user now, which is why the sign-in has to be
  // awaited first. Without one, the typed password stays in the form.
  if (!currentUser()) return;
  goOnWithPickUp();
  // The form stays in its holder, where the next user could bring it up.
  form.clear('loginpass');
}

/**
 * Blanks around the text don't count: ' a ' is short, with a length of 1 after trimming, and 'ab'
 * is not.
 */
const isShort = (typed: string): boolean => typed.trim().length < 2;
const NO_CREDENTIALS = 'Please Enter valid Email and Password  ';

// These assignments alter the shared rules of the current sign-in and registration, so they hold
// from the import on.
foodSignIn.keepsPassword = false;
foodSignIn.tellWrongPassword = () =>
  alertPopUp(`${text.eeerrorgg_mcom} !`, text.yyyouhaveenteredwrongpasswordggg_mcom);
foodRegistration.lastName = 'foodorder';

// Each row holds a condition that is true for a fault, the message, and the id of the field
// concerned.
foodForms.signInChecks = (email, password) => [
  [isShort(email), NO_CREDENTIALS, 'loginid'],
  [isShort(password), NO_CREDENTIALS, 'loginpass'],
  [!checkEmail(email), 'Invalid Email Address...', 'loginid'],
  [password === 'Password', 'Please Enter Password', 'loginpass'],
];
// An empty phone is no fault here: isShort('') is true, so isNoNumber is not asked about it.
foodForms.signUpChecks = ({ name, email, phone, password, again }) => [
  [name === 'First Name', 'Please Enter First Name.', 'fname'],
  [!checkEmail(email), 'Please Enter Valid Email Id.', 'emailId'],
  [phone === 'Phone Number', 'Please Enter Phone Number.', 'pNo'],
  [!isShort(phone) && isNoNumber(phone), 'Please Enter Valid Phone Number.', 'pNo'],
  [password === 'Password', 'Please Enter Password', 'pass'],
  [again !== password, 'Confirm Password do not match', 'cpass'],
];
foodForms.words = () => ({
  error: 'Error',
  phone: text.phone_Dir,
  resetButton: 'forgot password',
  alert: 'Alert',
  noAddress: 'Please enter valid email id.',
  reset: 'Forget Password?',
  mailed: 'your new password has been emailed  to you.',
  unknown: 'Please enter a valid email id.',
});
foodForms.resetLinks = () => [toSignUp(), toSignIn()];

/** The credentials of the app's login page stay, and no `autoLogin` leads out of the page. */
function logOutCallBackfood(button: number): void {
  // Only 2 goes on, the place of "Yes" in the 'No, Yes' labels given to `logout` below.
  if (button !== 2) return;
  signOutCustomer(endUserSession);
  persistent.set('isLogin', '');
  fillDrawer();
  call('categoriesListView');
}

expose({
  loginFood,
  // The shown form decides: one with a `loginpass` field is signed in here, otherwise the imported
  // function does it. A method's name is not in scope in its own body, so the inner `checklogin`
  // is the import and not a recursion.
  checklogin(email, password) {
    const form = shownForm();
    return form.element('loginpass') ? signInOnForm(form, email, password) : checklogin(email, password);
  },
  // Name, email and password need two characters each before the imported addUser runs. The phone
  // is not among them; its rows are in signUpChecks.
  async addUser() {
    const { name, email, password } = typedSignUp(shownForm());
    if (![name, email, password].some(isShort)) await addUser();
    else if (checkNetworkConnection()) alertPopUp('Alert', 'Please enter sign up details.');
  },
  logout: () => logout('Are you sure, you want to log out?', 'Logout', 'No, Yes'),
  logOutCallBackfood,
});
