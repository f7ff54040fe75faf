/** The paper's own account forms. No screen of the app leads to them: readers sign in on the app's login page. */
import { text } from '../../../catalogue/quorvel_language';
import { isNoNumber } from '../../../commerce/account/checks';
import { askNewPassword, ownForm, signUpForm, typedSignUp } from '../../../commerce/account/ownForms';
import { shownForm } from '../../../commerce/addresses/shownForm';
import { fieldValue } from '../../../platform/elements';
import { tap } from '../../../platform/markup';
import { call, expose } from '../../../platform/operations';
import { secrets, sessionSecrets } from '../../../platform/protectedStore';
import { appIdField, askService, type ServiceField } from '../../../platform/service';
import { keptText, persistent, session } from '../../../platform/stores';
import { alertPopUp } from '../../../shell/alerts';
import { appendHtml } from '../../../shell/appendHtml';
import { checkEmail } from '../../../shell/checkEmail';
import { loadScreen } from '../../../shell/loadScreen';
import { sendOnce } from '../../../shell/sendOnce';
import { show_getComment } from './comments';
import { newsSettingShow } from './settingsPanel';

declare module '../../../platform/operations' {
  interface Operations {
    newsSignUpView: typeof newsSignUpView;
    addNewUser: typeof addNewUser;
    userAdd1: typeof userAdd1;
    newsForgotPassView: typeof newsForgotPassView;
    sendPasswordNews: typeof sendPasswordNews;
    checkUserLoginDetails1: typeof checkUserLoginDetails1;
    checklogin1: typeof checklogin1;
    checkEmailNews: typeof checkEmail;
  }
}

/**
 * These forms talk to the user service, not to the news service that askNews addresses.
 */
const askUsers = (method: string, fields: ServiceField[]) =>
  askService({ service: 'app-user-soap', method, fields });
/**
 * It returns nothing, so a caller can show the message and leave in one statement, `return
 * refuse(...)`.
 */
const refuse = (message: string): void => alertPopUp(text.error_news, message);
const toSignIn = () => [
  { question: text.alreadyhaveanaccount_news, label: text.signin_news, tap: tap('login_firstpage') },
];

function newsSignUpView(): void {
  // The star is taken off the name's label: 'Name *' becomes 'Name'.
  const labels = {
    name: text.name_news.replace('*', '').trim(),
    email: text.email_news,
    phone: text.phonenumber_news,
    password: text.password_news,
    again: text.confirmpassword_news,
  };
  appendHtml(
    signUpForm({ send: { label: text.signup_news, tap: tap('addNewUser') }, links: toSignIn() }, labels),
    5,
    3,
  );
}

/**
 * The checks run in the order of the chain and stop at the first that fails, so one message shows
 * at a time. The name is trimmed only for its check and is sent as typed.
 */
async function addNewUser(): Promise<void> {
  const { name, email, phone, password, again } = typedSignUp(shownForm());
  if (!name.trim()) refuse(text.pleaseenterfirstname_news);
  else if (!checkEmail(email)) refuse(text.pleaseentervalidemailid_news);
  else if (!phone) refuse(text.pleaseenterphonenumber_news);
  else if (isNoNumber(phone)) refuse(text.pleaseentervalidphonenumber_news);
  else if (!password) refuse(text.pleaseenterpassword_news);
  else if (password !== again) refuse(text.confirmpasswordnotmatch_news);
  else await userAdd1(name, phone, email, password);
}

const userAdd1 = (fname: string, phone: string, email: string, password: string): Promise<boolean> =>
  sendOnce('reader registration', {
    async send(isHere) {
      // Object.entries turns the object into pairs of name and value, the shape in which the
      // service takes its fields. The property names are therefore the field names of the request
      // and can't be renamed freely. The form's data has no last name, so lname is a fixed text.
      const reader = Object.entries({ email, password, fname, lname: 'foodorder', phone });
      const reply = await askUsers('customerRegistration', [appIdField(), ...reader]);
      // Only the part before the first underscore counts: 'success_12' and 'success' both pass.
      // Every other reply is reported as a name already in use.
      if (reply.split('_')[0] !== 'success') return refuse(text.someonealreadyusername_news);
      alertPopUp(text.congratulations_news, text.youaresuccessfullyregistered_news);
      // The registration stands even if the reader has left the form; only the step to the login
      // page is dropped then.
      if (isHere()) call('login_firstpage');
    },
  });

function newsForgotPassView(): void {
  const form = { send: { label: text.resetpassword_news, tap: tap('sendPasswordNews') }, links: toSignIn() };
  // sendPasswordNews reads the address by the id 'forpassid'.
  appendHtml(ownForm(form, [{ id: 'forpassid', label: text.enteryouremail_news, type: 'email' }]), 3, 3);
}

async function sendPasswordNews(): Promise<void> {
  const email = fieldValue('forpassid');
  if (!checkEmail(email)) return refuse(text.invalidemailddress_news);
  // The callback learns whether the address is known and picks the message by it.
  await askNewPassword(email, (isKnown) =>
    alertPopUp(
      text.alert_news,
      isKnown ? text.passwordresetsuccessfullpassword_news : text.youhavenotbeenregistered_news,
    ),
  );
}

/** What is not typed comes from the last sign-up, or else from the last sign-in. */
async function checkUserLoginDetails1(): Promise<void> {
  // With `||` an empty text also falls through to the next source, which `??` would not do. The
  // address and the password fall back separately.
  const email = fieldValue('loginid') || session.get('signUpemail') || keptText('loginemail');
  const password =
    fieldValue('loginpass') || sessionSecrets.get('signUppassword') || secrets.get('loginpassword');
  if (checkEmail(email) && password) await checklogin1(email, password);
  else refuse(text.invalidloginidorpassword_news);
}

const checklogin1 = (email: string, password: string): Promise<boolean> =>
  loadScreen({
    load: () =>
      askUsers('customerLogin', Object.entries({ email, password, appid: keptText('applicationID') })),
    draw(reply) {
      // Failures come as plain texts, and whatever passes these three checks is stored as the
      // reader's id. Without them 'wrong password' would end up in 'user_id'.
      if (reply === 'NotExist') return alertPopUp(text.sorry_news, text.younotregistered_news);
      if (reply === 'wrong password')
        return alertPopUp(text.sorry_news, text.pleaseentercorrectpassword_news);
      if (reply.trim() === '') return refuse(text.invalidloginidorpassword_news);
      persistent.set('user_id', reply);
      // This must be set before the redirect below. Both ways on ask hasReader, which looks at
      // 'newsuserid' and would open the sign-in again if it were still empty.
      persistent.set('newsuserid', email);
      // hasReader stored where the reader was heading. For 'comment' the article's id comes from
      // 'data' and the heading from 'news_heading'; with any other value nothing opens here.
      if (persistent.get('login_redirect') === 'comment') show_getComment(keptText('data'));
      else if (persistent.get('login_redirect') === 'setting') newsSettingShow();
    },
  });

expose({
  newsSignUpView,
  addNewUser,
  userAdd1,
  newsForgotPassView,
  sendPasswordNews,
  checkUserLoginDetails1,
  checklogin1,
  checkEmailNews: checkEmail,
});
