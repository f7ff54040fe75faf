import { text } from '../../catalogue/quorvel_language';
import { validateForm1 } from '../../forms/fields/textChecks';
import { EmptyAnswer } from '../../platform/emptyAnswer';
import { html } from '../../platform/markup';
import { expose } from '../../platform/operations';
import { secrets } from '../../platform/protectedStore';
import { appIdField } from '../../platform/service';
import { keptText, persistent } from '../../platform/stores';
import { whenLeft } from '../../platform/visits';
import { alertPopUp, tellNoAnswer } from '../../shell/alerts';
import { openScreen } from '../../shell/appendHtml';
import { loadScreen } from '../../shell/loadScreen';
import { sendOnce } from '../../shell/sendOnce';
import {
  accountBlock,
  buttonRow,
  headingRow,
  linkAfter,
  messageRow,
  passwordRow,
} from '../block/accountBlock';
import { loginPageDesign } from '../block/loginDesign';
import {
  closeKeyboard,
  emptyPasswords,
  hideMessage,
  refuseField,
  shownBlock,
  typedPassword,
} from '../block/shownBlock';
import {
  askForValue,
  askUserService,
  loginType,
  type Members,
  refusalIn,
  type UserReply,
} from '../service/userService';
import { goOnSignedIn, type KnownUser, letIn, markRefused } from '../signedIn';
import { gradesPassword, passwordMeter } from './passwordRules';

declare module '../../platform/operations' {
  interface Operations {
    CheckUserPasswordStatus: typeof CheckUserPasswordStatus;
    createNewOldPasswordPage: typeof createNewOldPasswordPage;
    changeNewOldPassword: typeof changeNewOldPassword;
  }
}

/** A password lasts as long as this, in the service's own measure. */
const OLDEST = 45;

/**
 * The last step of a sign-in by the secure rules: who has an old password chooses a new one first. Until then nobody is
 * signed in, so that neither the back key nor a restart is a way around it. The login page is still there, for a user
 * who can't go on. Without a reply of the sign-in the stored user is asked about.
 */
export async function CheckUserPasswordStatus(login?: UserReply, user = storedUser()): Promise<void> {
  let isAnswered = false;
  whenLeft(() => isAnswered || markRefused());
  await loadScreen({
    load: () =>
      askForValue('passwordexpirecheck', [['userId', user.account.userId ?? '']]).finally(() => {
        isAnswered = true;
      }),
    draw(age) {
      const isYoung = Number.parseInt(String(age), 10) <= OLDEST;
      if (isYoung && (!login || hasAddress(login, user))) return enter(user);
      markRefused();
      // What is no number counts as too old.
      if (!isYoung) createNewOldPasswordPage(user);
      else alertPopUp(text.aalert_code, text.invalidusernameorpassword);
    },
    failed(error) {
      markRefused();
      if (error instanceof EmptyAnswer) alertPopUp(text.aalert_code, 'No data found!');
      else tellNoAnswer();
    },
  });
}

/** An account needs an address; the reply to a sign-in by phone number may leave it out. */
const hasAddress = ({ usermail = '' }: UserReply, { login }: KnownUser): boolean =>
  validateForm1(usermail) || (usermail === '' && !login.includes('@'));

function enter(user: KnownUser): void {
  waiting = undefined;
  letIn(user);
  goOnSignedIn();
}

const storedUser = (): KnownUser => ({
  account: {
    userId: keptText('userIdForAdvanceLogin'),
    userName: keptText('LOGINUSERNAME'),
    usermail: keptText('signUpemail'),
    phoneNo: keptText('signUpcontact'),
  },
  login: keptText('loginemail'),
  password: secrets.get('loginpassword') ?? '',
});

/** The user who is let in once he has chosen a new password. Kept in memory alone: a restart asks for the sign-in again. */
let waiting: KnownUser | undefined;

/** Asks for the old password and a new one. */
function createNewOldPasswordPage(user = storedUser()): void {
  waiting = user;
  openScreen(forcedChange());
  loginPageDesign();
}

const forcedChange = () =>
  accountBlock('forgot-page', 'changeNewOldPassword', [
    headingRow(),
    passwordRow('oldnewpasswprd', 'Old password', 'current-password'),
    messageRow('oldnewpasswprd'),
    passwordRow('newoldpasswprd', 'New password', 'new-password', gradesPassword),
    passwordMeter(),
    messageRow('newoldpasswprd'),
    passwordRow('newoldconpasswprd', 'Confirm password', 'new-password'),
    messageRow('newoldconpasswprd'),
    buttonRow('Submit', 'changeNewOldPassword'),
    html`<li class="text"><p>${linkAfter("I don't have an account yet", 'signup', 'Sign up Now')}</p></li>`,
  ]);

/** Sends the new password; then the sign-in goes on. */
export async function changeNewOldPassword(): Promise<void> {
  const block = shownBlock();
  const [old, password] = [typedPassword(block, 'oldnewpasswprd'), typedPassword(block, 'newoldpasswprd')];
  for (const name of ['oldnewpasswprd', 'newoldpasswprd', 'newoldconpasswprd']) hideMessage(block, name);
  const refuse = (name: string, message: string) => refuseField(block, name, name, message);
  if (!old) return refuse('oldnewpasswprd', 'Please enter old password');
  if (!password) return refuse('newoldpasswprd', 'Please enter password');
  if (password !== typedPassword(block, 'newoldconpasswprd')) {
    return refuse('newoldconpasswprd', 'password does not match');
  }
  const user = waiting ?? storedUser();
  const members: Members = [
    appIdField(),
    ['userId', user.account.userId ?? ''],
    ['cpassword', old],
    ['password', password],
    ['appName', persistent.get('ApplicationName')],
    ['adminEmail', user.login],
    ['lang', persistent.get('appLanguageCheck')],
    ['loginType', loginType()],
  ];
  await sendOnce('new password', {
    async send(isHere) {
      closeKeyboard();
      const reply = await askUserService('changePassword', members);
      if (reply.status !== 'success') return alertPopUp(text.aalert_code, refusalIn(reply));
      emptyPasswords(block);
      if (isHere()) enter({ ...user, password });
      else if (reply.msg) alertPopUp(text.aalert_code, reply.msg);
    },
  });
}

expose({ CheckUserPasswordStatus, createNewOldPasswordPage, changeNewOldPassword });
