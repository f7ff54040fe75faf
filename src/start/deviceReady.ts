import { showBusy } from '../platform/busy';
import { deviceId } from '../platform/device/deviceId';
import { toaster } from '../platform/host';
import { onBackKey, onDevice, onTurn } from '../platform/hostEvents';
import { call, expose } from '../platform/operations';
import { refreshPageHeight } from '../platform/pages';
import { hasSlideMenu, querySt } from '../platform/startPages';
import { persistent } from '../platform/stores';
import { loadData } from '../shell/code';
import { hideBadge } from '../shell/header/badge';
import { fillSlideMenuUpdateIcon } from '../shell/header/headerBar';
import { onBackKeyDown } from '../shell/navigation/backKey';

declare module '../platform/operations' {
  interface Operations {
    onDeviceReady: typeof onDeviceReady;
    refreshApp: typeof refreshApp;
    closeApp: typeof closeApp;
    onBodyLoad: typeof onBodyLoad;
    backDeviceManage: typeof backDeviceManage;
  }
}

declare module '../platform/stores' {
  interface PersistentKeys {
    /** The beacon whose notification opened the app, or the text "null". */
    fromNotification: string;
  }
}

/** The start page has loaded; the rest waits for the host. */
function onBodyLoad(): void {
  onDevice(onDeviceReady);
}

/** Starts the runtime once the host is ready. It can run again: the e-book library starts the app afresh by it. */
function onDeviceReady(): void {
  const isSlideMenu = hasSlideMenu();
  const layOut = isSlideMenu ? layOutSlideMenu : layOutPages;
  setTimeout(layOut, isSlideMenu ? 50 : 40);
  onTurn(layOut);
  onBackKey(backDeviceManage);
  hideBadge();
  if (isSlideMenu) {
    refreshPageHeight();
    fillSlideMenuUpdateIcon();
    showBusy();
  }
  persistent.set('deviceUUID', deviceId());
  persistent.set('fromNotification', querySt('appid') || null);
  call('settleOrders');
  loadData();
}

const layOutPages = (): void => call('handleOrientationForViews');
const layOutSlideMenu = (): void => call('handleOrientation');
const backDeviceManage = (): void => onBackKeyDown();

/** The host asks for a look at updates and notifications. */
function refreshApp(): void {
  call('chkupd');
}

/** The host asks the app to end. */
function closeApp(): void {
  toaster.exitApp();
}

expose({ onDeviceReady, refreshApp, closeApp, onBodyLoad, backDeviceManage });
onBodyLoad();
