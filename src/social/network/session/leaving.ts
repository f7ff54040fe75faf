/** The ways out of the social network: to the app's own menu, to the change of the password, and the logout. */

import { loginPageDesign } from '../../../accounts/block/loginDesign';
import { changePasswordScreen } from '../../../accounts/passwords/changePassword';
import { keepMember } from '../../../accounts/sessionKeys';
import { nativeConfirm } from '../../../platform/dialogs';
import { all } from '../../../platform/elements';
import { toaster } from '../../../platform/host';
import { stayingLatest } from '../../../platform/latest';
import { call, expose } from '../../../platform/operations';
import { persistent } from '../../../platform/stores';
import { laterHere, leaveScreen } from '../../../platform/visits';
import { openScreen } from '../../../shell/appendHtml';
import { onSlideMenu } from '../../../shell/layout';
import { openMainMenu } from '../../../shell/navigation/backKey';
import { isOfFacebook } from '../../../shell/start/userCheck';
import { keepDrawer } from '../frame/menus';
import { forgetStream } from '../stream/homeStream';

const operations = { goHomeFromSocial, createSocialAppNewPasswordPage, socialLogout, logOutSocial };
type Own = typeof operations;

declare module '../../../platform/operations' {
  interface Operations extends Own {}
}

declare module '../../../platform/host' {
  interface HostMethods {
    /** The member has left the social network. */
    logout(): void;
  }
}

function goHomeFromSocial(): void {
  // Elsewhere the step back that follows would take the mark at once.
  if (onSlideMenu()) persistent.set('SOCIALBACKFLAG', 'true');
  openMainMenu('socialnetwork');
}

function createSocialAppNewPasswordPage(): void {
  openScreen(changePasswordScreen('SOCIALCHANGEAPP'), { pageName: 'food' });
  loginPageDesign();
}

function socialLogout(): void {
  const isLatest = stayingLatest('social logout');
  laterHere(() => {
    if (isLatest())
      nativeConfirm('Are you sure, you want to log out?', 'Logout', 'Cancel, Yes', logOutSocial);
  }, 500);
}

function logOutSocial(button: number): void {
  if (button !== 2) return;
  leaveScreen();
  keepDrawer();
  if (onSlideMenu()) call('getIndexData');
  keepMember('');
  toaster.logout();
  // A user of Facebook has no `socialemail`, and the entry would sign him in again at once.
  const isUserOfApp = persistent.get('socialemail') !== null || isOfFacebook();
  setTimeout(() => (isUserOfApp ? call('logoutFromApp') : call('getsocialapp', '')), 100);
}

/** Nothing of a member stays for the next one, in a holder or in memory. */
function forgetMember(): void {
  for (const own of all('.social')) own.parentElement?.replaceChildren();
  forgetStream();
}

expose({ ...operations, forgetMember });
