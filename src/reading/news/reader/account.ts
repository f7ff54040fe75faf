/** The paper has no accounts of its own: its reader is the app's signed-in user. */
import { loginPageDesign } from '../../../accounts/block/loginDesign';
import { returnToGate, signOutInModule } from '../../../accounts/moduleLogout';
import { changePasswordScreen } from '../../../accounts/passwords/changePassword';
import { text } from '../../../catalogue/quorvel_language';
import { openSignInPage } from '../../../commerce/account/signInPage';
import { nativeConfirm } from '../../../platform/dialogs';
import { html, tap } from '../../../platform/markup';
import { call, expose } from '../../../platform/operations';
import { appIdField } from '../../../platform/service';
import { keptText, persistent, session } from '../../../platform/stores';
import { laterHere } from '../../../platform/visits';
import { checkNetworkConnection } from '../../../shell/alerts';
import { appendHtml } from '../../../shell/appendHtml';
import { currentUser } from '../../../shell/start/userCheck';
import { backButton, closeSideMenu, dressModuleHeaders, moduleHeader } from '../../../ui';
import { dressAsNews, undress } from '../frame';
import { askNews } from '../service';

declare module '../../../platform/operations' {
  interface Operations {
    applogin_y: typeof applogin_y;
    login_firstpage: typeof login_firstpage;
    Logout: typeof Logout;
    createNewsNewPasswordPage: typeof createNewsNewPasswordPage;
  }
}

/** Makes the signed-in user the reader, and fetches his number at the news service. */
export async function applogin_y(): Promise<void> {
  const user = currentUser();
  if (keptText('newsuserid') !== user) persistent.remove('user_id');
  persistent.set('newsuserid', user);
  if (!checkNetworkConnection()) return;
  const id = await askNews('getUserIdNews', [appIdField(), ['emailId', user]]).catch(() => null);
  if (id !== null && currentUser() === user) persistent.set('user_id', id);
}

/** Without a reader it leads to the sign-in. */
export function hasReader(wanted: 'setting' | 'comment'): boolean {
  if (keptText('newsuserid') !== '') return true;
  persistent.set('login_redirect', wanted);
  login_firstpage();
  return false;
}

/** The app's login page; after it the paper opens again at its front page. Who declines is back where he was. */
function login_firstpage(): void {
  persistent.set('newssettingsAdvanceAutoLogin', 'true');
  undress();
  openSignInPage(undefined, () => {
    persistent.set('newssettingsAdvanceAutoLogin', 'false');
    dressAsNews();
  });
}

function Logout(): void {
  nativeConfirm(text.alert_want_logout_services, text.logout_services, text.cancel_yes_services, (button) => {
    if (button === 2) signOut();
  });
}

function signOut(): void {
  signOutInModule();
  persistent.remove('ecomcartQuantitywise');
  if (returnToGate({ type: 'news', indexval: Number(session.get('indexValue')) })) return;
  // At once: a reader who opens an article before the front page is drawn again would keep the account's entries.
  call('getNavs');
  laterHere(() => call('news'), 2000);
}

function createNewsNewPasswordPage(): void {
  const header = moduleHeader({
    classes: 'hyper-local header-main news-account',
    start: backButton({ classes: 'hyper-back', tap: tap('onBackKeyDown') }),
  });
  appendHtml(html`${header}${changePasswordScreen('NEWSCHANGEPASSWORD')}`, 3, 3);
  dressModuleHeaders('.news-account');
  loginPageDesign();
  closeSideMenu();
}

expose({ applogin_y, login_firstpage, Logout, createNewsNewPasswordPage });
