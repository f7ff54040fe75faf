import { text } from '../../catalogue/quorvel_language';
import { isMissing, isNoNumber, passes } from '../../commerce/account/checks';
import { flash } from '../../commerce/account/notices';
import { askNewPassword, ownForm, register, signUpForm, typedSignUp } from '../../commerce/account/ownForms';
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

function checkUserLogin(): void {
  if (!checkNetworkConnection()) return;
  const form = shownForm();
  const [email, password] = [form.value('loginid'), form.value('loginpass')];
  const isValid = passes(
    form,
    [
      [email.trim().length < 2, text.please_valid_email_password_food, 'loginid'],
      [password.trim().length < 2, text.please_valid_email_password_food, 'loginpass'],
      [!checkEmail(email.trim()), text.invalid_email_id_food, 'loginid'],
    ],
    (message) => alertPopUp(text.error_food, message),
  );
  if (isValid) call('checklogin', email, password);
}

const toSignIn = () => ({
  question: text.already_have_an_account_food,
  label: text.sign_in_food,
  tap: tap('loginFood'),
});

function foodSignUpView(): void {
  const form = { send: { label: text.sign_up_food, tap: tap('addUser') }, links: [toSignIn()] };
  const labels = {
    name: text.name_food,
    email: text.email_id_food,
    phone: text.phone_food,
    password: text.password_food,
    again: text.confirm_password_food,
  };
  foodModule.show(signUpForm(form, labels), 3, 3);
}

async function addUser(): Promise<void> {
  if (!checkNetworkConnection()) return;
  const form = shownForm();
  const { name, email, phone, password, again } = typedSignUp(form);
  const isValid = passes(
    form,
    [
      [isMissing(name.trim()), text.please_enter_signup_food, 'fname'],
      [!checkEmail(email), text.please_enter_valid_email_food, 'emailId'],
      [isNoNumber(phone), text.please_enter_telephone_food, 'pNo'],
      [isMissing(password.trim()), text.please_enter_signup_food, 'pass'],
      [again !== password, text.conform_password_mcom, 'cpass'],
    ],
    (message) => flash(form.element('cart-MSG'), 3000, message),
  );
  if (!isValid) return;
  await sendOnce('food sign-up', {
    async send(isHere) {
      await pause(3000);
      if (isHere()) call('userAdd', name, phone, email, password);
    },
  });
}

const userAdd = (name: string, phone: string, email: string, password: string): Promise<void> =>
  register(
    {
      service: 'app-user-soap',
      method: 'customerRegistration',
      taken: () => alertPopUp(text.error_food, text.eemailidalreadyregisteredgg_mcom),
      signIn: () => call('loginFood'),
    },
    { name, phone, email, password },
  );

function foodForgotPassView(): void {
  const form = {
    title: text.forgot_password_food,
    send: { label: text.submit_food, tap: tap('sendPassword') },
    links: [toSignIn()],
  };
  foodModule.show(ownForm(form, [{ id: 'forpassid', label: text.email_id_food, type: 'email' }]), 3, 3);
}

async function sendPassword(): Promise<void> {
  if (!checkNetworkConnection()) return;
  const email = shownForm().value('forpassid');
  if (!checkEmail(email)) return alertPopUp(text.alert_food, text.please_enter_valid_email_food);
  await askNewPassword(email, (isKnown) =>
    alertPopUp(
      text.forget_password_food,
      isKnown ? text.your_new_password_email_food : text.please_enter_valid_email_food,
    ),
  );
}

expose({ checkUserLogin, foodSignUpView, foodForgotPassView, addUser, userAdd, sendPassword });
