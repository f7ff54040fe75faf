import { text } from '../../catalogue/quorvel_language';
import { html, type Markup } from '../../platform/markup';
import { call, expose } from '../../platform/operations';
import { activePage } from '../../platform/pages';
import { appIdField } from '../../platform/service';
import { persistent } from '../../platform/stores';
import { whenLeft } from '../../platform/visits';
import { alertPopUp } from '../../shell/alerts';
import { currentUser } from '../../shell/start/userCheck';
import { state } from '../../shell/state';
import { accountBlock, buttonRow, headingRow, messageRow, passwordRow } from '../block/accountBlock';
import {
  askOnce,
  emptyPasswords,
  hideMessage,
  refuseField,
  shownBlock,
  typedPassword,
} from '../block/shownBlock';
import { askUserService, loginType, refusalIn } from '../service/userService';
import { keepPassword } from '../signedIn';
import { signInPendingFacebook } from '../signIn/pendingFacebook';
import { gradesPassword, passwordMeter } from './passwordRules';

declare module '../../platform/operations' {
  interface Operations {
    changeNewPassword: typeof changeNewPassword;
    // Where the modules return to
    ecomCategories: () => void;
    categoriesListView: () => void;
    getDirectoryCat: () => void;
    news: () => void;
  }
}

declare module '../../platform/stores' {
  interface PersistentKeys {
    /** The address for which a one-time code was asked. */
    emailforreset: string;
  }
}

/**
 * The change-password screen of a module, named by its return flag: a successful change leads back into the module. Call
 * `loginPageDesign` once it is drawn.
 */
export const changePasswordScreen = (module: ReturnFlag): Markup =>
  // The return flag stands in the screen itself, so that it ends with the screen and steers no later change.
  newPasswordBlock(currentUser(), html`<li hidden data-return="${module}"></li>`);

/** Asks for the user's new password; `changeNewPassword` sends it. */
export const newPasswordBlock = (user: string | null, closingRow?: Markup): Markup =>
  accountBlock('forgot-page', 'changeNewPassword', [
    headingRow(),
    // By this field a password manager knows whose password is being changed.
    html`<li hidden><input name="username" autocomplete="username" value="${user}"></li>`,
    passwordRow('newpasswprd', 'New password', 'new-password', gradesPassword, 'newpassword'),
    passwordMeter(),
    messageRow('newpassword'),
    passwordRow('newconpasswprd', 'Confirm password', 'new-password', undefined, 'newconpassword'),
    messageRow('newconpassword'),
    buttonRow('Submit', 'changeNewPassword'),
    ...(closingRow ? [closingRow] : []),
  ]);

/** The modules' return flags, with the way back into the module. */
const RETURNS = {
  ECOMCHANEPASS: () => call('ecomCategories'),
  FOODORDERCHANGEPASS: () => call('categoriesListView'),
  SERVICESCHANGEPASS: () => call('getDirectoryCat'),
  SOCIALCHANGEAPP: () => call('getsocialapp', ''),
  NEWSCHANGEPASSWORD: () => call('news'),
};
type ReturnFlag = keyof typeof RETURNS;

/** The user whose one-time code was accepted: the reset sets a new password for this one, and only once. */
let resetUser: string | null = null;

export function allowReset(userId: string | null): void {
  resetUser = userId;
}

/** Sends the new password of the shown screen. */
async function changeNewPassword(): Promise<void> {
  const block = shownBlock();
  const [password, again] = [typedPassword(block, 'newpasswprd'), typedPassword(block, 'newconpasswprd')];
  state.isSecureAuthenticationActive = persistent.get('isSecureAuthenticationActive') ?? '';
  for (const place of ['newpassword', 'newconpassword']) hideMessage(block, place);
  if (!password) return refuseField(block, 'newpasswprd', 'newpassword', 'Please enter password');
  if (password !== again) {
    return refuseField(block, 'newconpasswprd', 'newconpassword', 'password does not match');
  }
  const flag = (Object.keys(RETURNS) as ReturnFlag[]).find((name) =>
    block.querySelector(`[data-return="${name}"]`),
  );
  const isReset = activePage()?.id === 'forgotpassword';
  const userId = isReset ? resetUser : persistent.get('userIdForAdvanceLogin');
  whenLeft(() => emptyPasswords(block));
  await askOnce('new password', {
    ask: () =>
      askUserService('changePasswordOTP', [
        appIdField(),
        ['userId', userId],
        ['cpassword', password],
        ['password', password],
        ['appName', persistent.get('ApplicationName')],
        ['adminEmail', persistent.get(flag ? 'fooduserid' : 'emailforreset')],
        ['lang', persistent.get('appLanguageCheck')],
        ['loginType', loginType()],
      ]),
    answered(reply, isHere) {
      if (reply.status !== 'success') return alertPopUp(text.aalert_code, refusalIn(reply));
      if (userId !== null && userId === persistent.get('userIdForAdvanceLogin')) keepPassword(password);
      resetUser = null;
      emptyPasswords(block);
      if (isHere) leave(flag);
    },
  });
}

/** After a reset the user still has to sign in; the home screen of some layouts is empty until a page has opened. */
function leave(flag: ReturnFlag | undefined): void {
  if (!flag) return call('showLoginPage');
  const isOfFacebook = persistent.get('fromfacebookloginstatus') === 'true';
  if (!(isOfFacebook && signInPendingFacebook())) RETURNS[flag]();
}

expose({ changeNewPassword });
