/*
 * Draws the newsstand's log-in and password-reset forms and acts on the replies to them. Buttons
 * and links name their operation through `tap`, so the functions are reached by the names exposed
 * at the end. A form's values are read from the block in view, checked, and sent through
 * `askOnce`, which holds back a second request while one is under way. A log-in reply then admits
 * the user and leads to the account page, while a mailed password leads back to the form before.
 */
import { fieldRow, headingRow, passwordRow } from '../../../accounts/block/accountBlock';
import { askOnce, shownBlock, typedIn } from '../../../accounts/block/shownBlock';
import { forgetFormerUser } from '../../../accounts/formerUser';
import { mailPassword } from '../../../accounts/passwords/mailedPassword';
import { text } from '../../../catalogue/quorvel_language';
import { isStrayData } from '../../../platform/json';
import { tap } from '../../../platform/markup';
import { call, expose } from '../../../platform/operations';
import { keptText, persistent } from '../../../platform/stores';
import { tellNoAnswer } from '../../../shell/alerts';
import { checkEmail } from '../../../shell/checkEmail';
import { onBackKeyDown } from '../../../shell/navigation/backKey';
import { currentUser, hasUser } from '../../../shell/start/userCheck';
import { tell } from '../menus';
import { actionRow, admit, askUsers, linkRow, showAccountPage } from './pages';

/**
 * Gives `call` and `tap` the types of these operations. A name added here also has to be exposed
 * below, or nothing answers to it at run time.
 */
declare module '../../../platform/operations' {
  interface Operations {
    loginpageNewstand: typeof loginpageNewstand;
    Login_newstand: typeof Login_newstand;
    processSuccessxmlupdatelogin_newstand: typeof processSuccessxmlupdatelogin_newstand;
    processErrorxmlupdatelogin_newstand: typeof tellNoAnswer;
    forgotpassword_newstand: typeof forgotpassword_newstand;
    resetpass_newstand: typeof resetpass_newstand;
    processSuccessxmlupdatereset_newstand: typeof processSuccessxmlupdatereset_newstand;
    processErrorxmlupdatereset_newstand: typeof tellNoAnswer;
  }
}

const emailRow = (name: string, label: string) =>
  fieldRow({ icon: 'iconz-mail', id: name, name, type: 'email', label, autocomplete: 'username' });

function loginpageNewstand(pageName?: string): void {
  // A status without a user would lead from My Account straight back here.
  if (hasUser() && currentUser()) return call('myaccount_newstand');
  const rows = [
    headingRow(text.html_log_in_newsstand),
    emailRow('EmailId_newstand', text.html_emailid_newsstand),
    passwordRow('Password_newstand', text.html_password_newsstand, 'current-password'),
    actionRow(text.html_login_newsstand, 'login_btn', tap('Login_newstand')),
    linkRow('', text.html_forgot_pass_newsstand, tap('forgotpassword_newstand', pageName)),
    linkRow(text.html_dont_ve_account_newsstand, text.html_signup_now, tap('signup_newstand', pageName)),
  ];
  // The log-in lies at level 2 and the reset form at level 3, so going back from the reset
  // uncovers the log-in. `pageName` is handed on in the links so that the forms opened from here
  // keep it.
  showAccountPage({ level: 2, pageName, block: ['newsstand-account', 'Login_newstand', rows] });
}

async function Login_newstand(): Promise<void> {
  const block = shownBlock();
  const [email, password] = [typedIn(block, 'EmailId_newstand'), typedIn(block, 'Password_newstand')];
  if (!email || !password) return tell(text.alert_emailid_pass_cant_blank_newsstand);
  await askOnce('newsstand log-in', {
    ask() {
      // Only here: a second tap with another address must not change whom the first answer lets in.
      persistent.set('profileEmail', email);
      return askUsers('appUserLoginNew', { email, password, appid: keptText('applicationID') });
    },
    // A user who has left the form is not let in by a late reply, which is simply dropped.
    answered: (reply, isHere) => isHere && processSuccessxmlupdatelogin_newstand(reply),
  });
}

/**
 * The order of the checks matters: whatever is neither stray data nor "false" is taken as a
 * successful log-in and handed to `admit`.
 */
function processSuccessxmlupdatelogin_newstand(reply: string): void {
  // A broken reply must not let any password in.
  if (isStrayData(reply)) return tellNoAnswer();
  if (reply === 'false') {
    persistent.set('userLogin', 'false');
    // A refused log-in also ends the session of a user who was still signed in.
    if (currentUser()) forgetFormerUser();
    return tell(text.alert_usrname_or_pass_invalid_newsstand);
  }
  admit(reply);
  call('myaccount_newstand');
}

function forgotpassword_newstand(pageName?: string): void {
  const rows = [
    headingRow('Forgot Password'),
    emailRow('EmailIdreset_newstand', 'Email Id'),
    actionRow('Reset Password', 'submit_btn', tap('resetpass_newstand')),
    linkRow('Do not have an account?', 'Log In', tap('loginpageNewstand', pageName)),
  ];
  showAccountPage({
    level: 3,
    pageName,
    block: ['newsstand-account forgot-pss', 'resetpass_newstand', rows],
  });
}

async function resetpass_newstand(): Promise<void> {
  const email = typedIn(shownBlock(), 'EmailIdreset_newstand');
  if (!email) return tell(text.alert_emailid_cant_blank_newsstand);
  if (!checkEmail(email)) return tell(text.alert_enter_valid_emailid_newsstand);
  // The address is checked before this point, so a mistyped one costs no request and doesn't
  // occupy the "mailed password" slot.
  await askOnce('mailed password', {
    ask: () => mailPassword(email),
    answered: (isMailed, isHere) => processSuccessxmlupdatereset_newstand(String(isMailed), isHere),
  });
}

/**
 * The result arrives as text, so only "true" counts as sent. After a success the news is told in
 * any case, but the step back is taken only while the form is still in view; otherwise it would
 * close some other screen.
 */
function processSuccessxmlupdatereset_newstand(reply: string, isHere = true): void {
  if (reply !== 'true') return tell(text.alert_unable_reset_pass_newsstand);
  tell(text.alert_pass_sent_ur_emailid_newsstand);
  if (isHere) onBackKeyDown();
}

expose({
  loginpageNewstand,
  Login_newstand,
  processSuccessxmlupdatelogin_newstand,
  processErrorxmlupdatelogin_newstand: tellNoAnswer,
  forgotpassword_newstand,
  resetpass_newstand,
  processSuccessxmlupdatereset_newstand,
  processErrorxmlupdatereset_newstand: tellNoAnswer,
});
