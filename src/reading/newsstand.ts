/** The newsstand: magazine editions that are free, sold one by one, as an album or by subscription. */

import { showBusy } from '../platform/busy';
import { toaster } from '../platform/host';
import { expose } from '../platform/operations';
import { persistent, session } from '../platform/stores';
import { laterHere, leaveScreen } from '../platform/visits';
import { restoreLanguage } from '../shell/language';
import { currentUser } from '../shell/start/userCheck';
import { signInReturn } from './newsstand/account/notSignedIn';
import { fillSlideMenu } from './newsstand/menus';
import { sendUnsentOrders } from './newsstand/money/orders';
import { recordStorePurchase } from './newsstand/money/storeResult';
import { openIndex, openSection } from './newsstand/section';
import { showCatalogue } from './newsstand/shelf/catalogue';
import { getFileSystemNewsstand } from './newsstand/shelf/openFile';
import './newsstand/account/myAccount';
import './newsstand/account/signUp';
import './newsstand/money/paypalResult';

export function newsstandPage(index: number | string): void {
  // What the screen before was still about to show must not take the catalogue's place.
  leaveScreen();
  restoreLanguage();
  // A guest must not go on with another newsstand's edition and price.
  if (openIndex() !== String(index)) signInReturn.globalVar4Back_newstand = 0;
  session.set('newsStandPageIndex', String(index));
  getFileSystemNewsstand();
  showBusy();
  takeUserFromHost();
  openSection(index);
  sendUnsentOrders();
  recordStorePurchase();
  laterHere(() => {
    fillSlideMenu();
    showCatalogue(index);
  }, 1000);
}

/** The host remembers the newsstand's user, but never in place of one who is signed in. */
function takeUserFromHost(): void {
  if (currentUser()) return;
  const email = toaster.getloyalityEmail();
  if (email) persistent.set('fooduserid', email);
  else toaster.setUserStatus('');
}

expose({ newsstandPage });
