import { text } from '../../catalogue/quorvel_language';
import { type Check, isMissing, isNoNumber, passes } from '../../commerce/account/checks';
import { flash } from '../../commerce/account/notices';
import {
  askNewPassword,
  ownForm,
  type Registration,
  register,
  type SignUpLabels,
  signUpForm,
  typedSignUp,
} from '../../commerce/account/ownForms';
import { shownForm } from '../../commerce/addresses/shownForm';
import { tap } from '../../platform/markup';
import { call, expose } from '../../platform/operations';
import { pause } from '../../platform/pause';
import { alertPopUp, checkNetworkConnection } from '../../shell/alerts';
import { checkEmail } from '../../shell/checkEmail';
import { sendOnce } from '../../shell/sendOnce';
import { foodModule } from './module';

/** Food ordering's own account forms. Only an older script shows the sign-in form that leads to them. */
declare module '../../platform/operations' {
  interface Operations {
    checkUserLogin: typeof checkUserLogin;
    foodSignUpView: typeof foodSignUpView;
    foodForgotPassView: typeof foodForgotPassView;
    addUser: typeof addUser;
    userAdd: typeof userAdd;
    sendPassword: typeof sendPassword;
  }
}

/** The forms' checks and words. An older script changes members of it. */
export const foodForms = {
  signInChecks: (email: string, password: string): Check[] => [
    [email.length < 2, text.please_valid_email_password_food, 'loginid'],
    [password.length < 2, text.please_valid_email_password_food, 'loginpass'],
    [!checkEmail(email), text.invalid_email_id_food, 'loginid'],
  ],
  signUpChecks: ({ name, email, phone, password, again }: SignUpLabels): Check[] => [
    [isMissing(name.trim()), text.please_enter_signup_food, 'fname'],
    [!checkEmail(email), text.please_enter_valid_email_food, 'emailId'],
    [isNoNumber(phone), text.please_enter_telephone_food, 'pNo'],
    [isMissing(password.trim()), text.please_enter_signup_food, 'pass'],
    [again !== password, text.conform_password_mcom, 'cpass'],
  ],
  words: () => ({
    error: text.error_food,
    phone: text.phone_food,
    resetButton: text.submit_food,
    alert: text.alert_food,
    noAddress: text.please_enter_valid_email_food,
    reset: text.forget_password_food,
    mailed: text.your_new_password_email_food,
    unknown: text.please_enter_valid_email_food,
  }),
  resetLinks: () => [toSignIn()],
};

function checkUserLogin(): void {
  if (!checkNetworkConnection()) return;
  const form = shownForm();
  const [email, password] = [form.value('loginid'), form.value('loginpass')];
  const isValid = passes(form, foodForms.signInChecks(email.trim(), password.trim()), (message) =>
    alertPopUp(foodForms.words().error, message),
  );
  if (isValid) call('checklogin', email, password);
}

export const toSignIn = () => ({
  question: text.already_have_an_account_food,
  label: text.sign_in_food,
  tap: tap('loginFood'),
});

function foodSignUpView(): void {
  const form = { send: { label: text.sign_up_food, tap: tap('addUser') }, links: [toSignIn()] };
  const labels = {
    name: text.name_food,
    email: text.email_id_food,
    phone: foodForms.words().phone,
    password: text.password_food,
    again: text.confirm_password_food,
  };
  foodModule.show(signUpForm(form, labels));
}

export async function addUser(): Promise<void> {
  if (!checkNetworkConnection()) return;
  const form = shownForm();
  const typed = typedSignUp(form);
  const isValid = passes(form, foodForms.signUpChecks(typed), (message) =>
    flash(form.element('cart-MSG'), 3000, message),
  );
  if (!isValid) return;
  await sendOnce('food sign-up', {
    async send(isHere) {
      await pause(3000);
      if (isHere()) userAdd(typed.name, typed.phone, typed.email, typed.password);
    },
  });
}

export const foodRegistration: Registration = {
  service: 'app-user-soap',
  method: 'customerRegistration',
  taken: () => alertPopUp(foodForms.words().error, text.eemailidalreadyregisteredgg_mcom),
  signIn: () => call('loginFood'),
};

const userAdd = (name: string, phone: string, email: string, password: string): Promise<void> =>
  register(foodRegistration, { name, phone, email, password });

function foodForgotPassView(): void {
  const form = {
    title: text.forgot_password_food,
    send: { label: foodForms.words().resetButton, tap: tap('sendPassword') },
    links: foodForms.resetLinks(),
  };
  foodModule.show(ownForm(form, [{ id: 'forpassid', label: text.email_id_food, type: 'email' }]));
}

async function sendPassword(): Promise<void> {
  if (!checkNetworkConnection()) return;
  const email = shownForm().value('forpassid');
  const say = foodForms.words();
  if (!checkEmail(email)) return alertPopUp(say.alert, say.noAddress);
  await askNewPassword(email, (isKnown) => alertPopUp(say.reset, isKnown ? say.mailed : say.unknown));
}

expose({ checkUserLogin, foodSignUpView, foodForgotPassView, addUser, userAdd, sendPassword });
