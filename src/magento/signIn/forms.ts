import { type Check, isMissing, isNoNumber, passes } from '../../commerce/account/checks';
import { flash, notice } from '../../commerce/account/notices';
import { type OwnForm, ownForm, typedSignUp } from '../../commerce/account/ownForms';
import { shownForm } from '../../commerce/addresses/shownForm';
import { html, tap } from '../../platform/markup';
import { pause } from '../../platform/pause';
import { appIdField } from '../../platform/service';
import { checkNetworkConnection } from '../../shell/alerts';
import { checkEmail } from '../../shell/checkEmail';
import type { Field } from '../../ui';
import { alertError, errorBox, NOTICE_TIME, passesInBox, refuseInBox, successBox } from '../frame/messages';
import { showStoreScreen } from '../frame/screens';
import { sendToStore } from '../store/faults';
import { storeCall } from '../store/requests';
import { askUsers, checkMagentologin, userMagentoAdd } from './accountSync';

const toSignUp = { question: 'Do not have an account?', label: 'Sign up Now', tap: tap('magentoSignUpView') };
const toSignIn = {
  question: 'Already have an account?',
  label: 'Sign In',
  tap: tap('loginEcommerceMagento'),
};

/** A field of the type "email" would trim what is typed. */
const emailField = (id: string): Field => ({
  id,
  label: 'Email ID',
  autocomplete: 'email',
  attributes: html`inputmode="email" autocapitalize="off"`,
});

const longEnough = (password: string, field: string): Check => [
  password.length < 6,
  'Please enter 6 or more characters. Leading or trailing spaces will be ignored',
  field,
];

export function loginEcommerceMagento(): void {
  const form: OwnForm = {
    title: 'Sign In',
    send: { label: 'Login', tap: tap('checkMagentoUserLogin') },
    links: [
      { label: 'Forgot your password?', tap: tap('ecomForgotPassViewMagento') },
      { ...toSignUp, question: html`<span class="magento-or quiet">OR</span>${toSignUp.question}` },
    ],
  };
  const password: Field = {
    id: 'loginpass',
    label: 'Password',
    type: 'password',
    autocomplete: 'current-password',
  };
  showStoreScreen(
    { place: 'signIn', id: 'EcomLogin', menu: 'signIn', way: 'home' },
    ownForm(form, [emailField('loginid'), password]),
  );
}

export async function checkMagentoUserLogin(): Promise<void> {
  const form = shownForm();
  const [email, password] = [form.value('loginid'), form.value('loginpass')];
  const checks: Check[] = [
    [!checkEmail(email), 'Invalid Email Address...', 'loginid'],
    [isMissing(password, 'Password'), 'Please Enter Password', 'loginpass'],
    longEnough(password, 'loginpass'),
  ];
  if (passes(form, checks, alertError)) await checkMagentologin(email, password);
}

export function magentoSignUpView(): void {
  if (!checkNetworkConnection()) return;
  const fields: Field[] = [
    { id: 'fname', label: 'Name', autocomplete: 'given-name' },
    emailField('emailId'),
    { id: 'pNo', label: 'Phone No', type: 'tel', autocomplete: 'tel' },
    { id: 'pass', label: 'Password', type: 'password', autocomplete: 'new-password' },
    { id: 'cpass', label: 'Confirm  Password', type: 'password', autocomplete: 'new-password' },
  ];
  const body = ownForm(
    { title: 'Sign Up Now', send: { label: 'Sign Up', tap: tap('addMagentoUser') }, links: [toSignIn] },
    fields.map((field) => ({ ...field, required: true })),
    html`${errorBox('cart-MSG')}${notice('cart-MSG2', 'cart_success2')}`,
  );
  showStoreScreen({ place: 'signUp', id: 'EcomSignup', way: 'signIn' }, body);
}

export async function addMagentoUser(): Promise<void> {
  const form = shownForm();
  const { name, email, phone, password, again } = typedSignUp(form);
  const isComplete = passesInBox(form, 'cart-MSG', [
    [isMissing(name, 'First Name'), 'Please Enter First Name.', 'fname'],
    [!checkEmail(email), 'Please Enter Valid Email Id.', 'emailId'],
    [isMissing(phone, 'Phone Number'), 'Please Enter Phone Number.', 'pNo'],
    [isNoNumber(phone), 'Please Enter Valid Phone Number.', 'pNo'],
    [isMissing(password, 'Password'), 'Please Enter Password', 'pass'],
    [again !== password, 'Confirm Password do not match', 'cpass'],
  ]);
  if (isComplete && passes(form, [longEnough(password, 'pass')], alertError))
    await userMagentoAdd(name, phone, email, password);
}

export function ecomForgotPassView(): void {
  if (!checkNetworkConnection()) return;
  const body = ownForm(
    {
      title: 'Forgot Password',
      send: { label: 'Reset Password', tap: tap('sendEcomPasswordMagento') },
      links: [toSignUp, toSignIn],
    },
    [emailField('loginid')],
    html`${errorBox('cart-MSG')}${successBox('cart-MSG1', 'We have sent an email to your email id')}`,
  );
  showStoreScreen({ place: 'password', id: 'EcomForgotPass', way: 'signIn' }, body);
}

const UNKNOWN = 'Email id does nit exist.';

/** Resets both passwords: the store's only where the service has reset its own. */
export async function sendEcomPassword(): Promise<void> {
  const form = shownForm();
  const email = form.value('loginid');
  const refuse = (message: string) => refuseInBox(form, 'cart-MSG', message, 'loginid');
  if (!checkEmail(email)) return refuse('Uh-oh, inValid email ID.');
  await sendToStore('new password', async (isHere) => {
    const isKnown = (await askUsers('forgetPassword', appIdField(), ['email', email])) === 'success';
    if (!isKnown) return refuse(UNKNOWN);
    const { fault } = await storeCall('mobile_customer.forgotpassword', { email });
    if (fault !== null) return refuse(UNKNOWN);
    flash(form.element('cart-MSG1'), NOTICE_TIME);
    await pause(NOTICE_TIME + 2000);
    if (isHere()) loginEcommerceMagento();
  });
}
