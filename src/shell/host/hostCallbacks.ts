import { hostRequest } from '../../platform/host';
import { expose } from '../../platform/operations';
import { persistent, session } from '../../platform/stores';
import { alertPopUp } from '../alerts';
import { clearBadge } from '../header/badge';
import { onBackKeyDown } from '../navigation/backKey';

/** Operations that the page never calls: the host calls them by name, with an answer or a command (HOST.md). */
const hostCallbacks = {
  /** Where the user is, for food ordering. */
  setFoodLatLng(lat: number | string, lng: number | string): void {
    session.set('foodlatitude', String(lat));
    session.set('foodlongitude', String(lng));
  },

  /** The auto-update switch of the host's update screen. */
  autoUpdateApp(status: string): void {
    persistent.set('autoUpdate', String(status));
  },

  updateUserProfile(userName: string, userNumber: string): void {
    persistent.set('profileName', userName);
    persistent.set('profileNumber', userNumber);
  },

  clearNotificationBedge: clearBadge,

  /** Shows a message and leaves the page that it is about. */
  showAlert(message: string): void {
    alertPopUp('Message', message);
    onBackKeyDown();
  },

  rateAndShare(): void {
    hostRequest('rateandshare:');
  },

  isPortrait: (): boolean => window.innerHeight > window.innerWidth,

  // Hosts call these too; the page has nothing to do.
  updateXML(_flag: boolean): void {},
  updateLocalXML(): void {},
};

type HostCallbacks = typeof hostCallbacks;

declare module '../../platform/operations' {
  interface Operations extends HostCallbacks {}
}

declare module '../../platform/host' {
  interface HostRequests {
    /** Open the host's screen for rating and sharing the app. */
    'rateandshare:': true;
  }
}

declare module '../../platform/stores' {
  interface SessionKeys {
    foodlatitude: string;
    foodlongitude: string;
  }
}

expose(hostCallbacks);
