import { giveScreenBack } from '../../commerce/frame/moduleFrame';
import { commerce } from '../../commerce/state';
import { showBusyFor } from '../../platform/busy';
import { call, expose } from '../../platform/operations';
import { showPage } from '../../platform/pages';
import { persistent } from '../../platform/stores';
import { dynamicCSS } from '../../shell/look/fonts';
import { placeOf } from '../../shell/navigation/dispatcher';
import { passThroughHome, returnToHome } from '../../shell/start/getStarted';
import { state } from '../../shell/state';
import { closeFoodMenu } from './menu';

/** Leaves food ordering. After a sign-out ("1"), an app or a page that is for signed-in users only asks for one. */
export function home(fromlogout?: string | number): void {
  state.checkFlag = 'false';
  setTimeout(() => {
    closeFoodPage();
    const signedOut = String(fromlogout) === '1';
    if (signedOut && isOn(commerce.mainautologin)) leaveApp();
    else if (signedOut && isOn(commerce.foodautologin)) reopenPage();
    else returnToHome();
  }, 50);
}

export function closeFoodPage(): void {
  giveScreenBack();
  undressFood();
}

export function undressFood(): void {
  state.checkFlag = 'false';
  closeFoodMenu();
  document.body.classList.remove('food');
  dynamicCSS('');
}

/** Whether an `autoLogin` text asks for a sign-in. */
export const isOn = (autoLogin: string): boolean => ['yes', 'YES', 'Yes', 'true', 'True'].includes(autoLogin);

function leaveApp(): void {
  showPage('page1', 'slide-fade', true);
  showBusyFor(200);
  setTimeout(() => call('logoutFromApp'), 200);
}

/** The sign-in page that the page's gate shows needs the app's bars, so the home is built first. */
function reopenPage(): void {
  passThroughHome();
  call('openPage', placeOf({ type: 'foodordering', indexval: Number(persistent.get('foodorderingIndex')) }));
}

expose({ home });
