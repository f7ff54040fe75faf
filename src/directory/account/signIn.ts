import { returnToGate, signOutInModule } from '../../accounts/moduleLogout';
import { changePasswordScreen } from '../../accounts/passwords/changePassword';
import { text } from '../../catalogue/quorvel_language';
import { openSignInPage } from '../../commerce/account/signInPage';
import { nativeConfirm } from '../../platform/dialogs';
import { html } from '../../platform/markup';
import { call, expose } from '../../platform/operations';
import { keptText, persistent, session } from '../../platform/stores';
import { isRightToLeft } from '../../shell/language';
import { placeOf } from '../../shell/navigation/dispatcher';
import { directoryState } from '../directoryState';
import { menuHide } from '../frame/menu';
import { directoryHeader, drawDirectoryScreen } from '../frame/screens';
import { directoryHome } from '../frame/wayHome';
import { DEFAULT_PICTURE, directoryUser } from './user';

declare module '../../platform/operations' {
  interface Operations {
    loginService: typeof loginService;
    logoutCallBack_service: typeof logoutCallBack_service;
    createServiceNewPasswordPage: typeof createServiceNewPasswordPage;
  }
}

declare module '../../platform/stores' {
  interface SessionKeys {
    /** "1" while the directory has a user signed in. */
    ecomlogincheck: string;
    foodlogincheck: string;
  }
}

/** Opens the app's sign-in, which enters the directory again afterwards; or asks who is signed in about leaving. */
function loginService(): void {
  if (directoryUser()) {
    const labels = isRightToLeft() ? 'إلغاء,نعم فعلا' : 'Cancel,Yes';
    return nativeConfirm(text.alert_want_logout_services, text.LogoutTxt, labels, logoutCallBack_service);
  }
  directoryHome(1);
  openSignInPage(placeOf(ownPage()));
}

/** Not by `pageIndex`, which may hold an identifier in place of the place in the list. */
const ownPage = () => ({ type: 'services' as const, indexval: directoryState.mainServiceIndex });

function logoutCallBack_service(button: number): void {
  if (button !== 2) return;
  directoryState.globchangepass = 'none';
  signOut();
  menuHide();
  returnToGate(ownPage());
}

/** On a page that anybody may use, the screen stays as it is. */
function signOut(): void {
  signOutInModule();
  for (const key of ['ecomuserid', 'fooduserid', 'foodEcomUserId', 'isLogin'] as const)
    persistent.set(key, null);
  for (const key of ['ecomlogincheck', 'foodlogincheck'] as const) session.set(key, null);
  persistent.set('local_imageURI', DEFAULT_PICTURE);
}

function createServiceNewPasswordPage(): void {
  const header = directoryHeader({ title: keptText('AppName') });
  drawDirectoryScreen(html`${header}${changePasswordScreen('SERVICESCHANGEPASS')}`);
  call('loginPageDesign');
}

expose({ loginService, logoutCallBack_service, createServiceNewPasswordPage });
