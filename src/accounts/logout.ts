import { showBusy } from '../platform/busy';
import { all } from '../platform/elements';
import { hostRequest, toaster } from '../platform/host';
import { expose } from '../platform/operations';
import { removeFooterBars, removeHeaderBars, showPage } from '../platform/pages';
import { persistent } from '../platform/stores';
import { loadData } from '../shell/code';
import { onSlideMenu } from '../shell/layout';
import { state } from '../shell/state';
import { clearSessionKeys, forgetPasswords } from './formerUser';

declare module '../platform/operations' {
  interface Operations {
    logoutFromApp: typeof logoutFromApp;
  }
}

declare module '../platform/host' {
  interface HostMethods {
    /** Ends the host's sign-in at Facebook. */
    disconnectFromFacebook(): void;
  }
}

/** Signs the user out of the whole app, which then starts again. */
export function logoutFromApp(): void {
  forgetUser();
  hostRequest('removeWebSite:');
  if (!onSlideMenu()) removeFooterBars();
  setTimeout(restart, 100);
}

/** Signs the user out of the host, the stores and the modules; the screen stays. */
function forgetUser(): void {
  toaster.setUserStatus('');
  toaster.setLoginStatus('');
  toaster.disconnectFromFacebook();
  clearSessionKeys();
  forgetPasswords();
}

function restart(): void {
  removeHeaderBars();
  // The slide menu's bar belongs to the start page: the start makes it anew only for this mark.
  if (onSlideMenu()) persistent.set('hidebootomforce', 'true');
  for (const holder of all(HOLDERS)) holder.replaceChildren();
  showPage('page1', 'slide');
  state.resrictLogin = 'true';
  showBusy();
  loadData();
}

/** The holders of the home screen, and of the screens that the user has seen. */
const HOLDERS = '.app_navigation_bottom, #mainmenu, #sync2, #contentHolder1, .page-content.themed';

expose({ forgetUser, logoutFromApp });
