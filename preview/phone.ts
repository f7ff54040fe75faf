/** Makes a browser window a phone: the stand-in host, and the ready event once the runtime has loaded. */
import './phoneSettings';
import { installHost, type StandInHost } from './host';
import { installFilePicker } from './host/filePicker';
import { followPaymentRequest, type PaypalReturns } from './host/payment';
import { followAppRequest, installPhoneApps } from './host/phoneApps';
import { installScanner } from './host/scanner';
import { installViewers } from './host/viewers';
import { followWebsiteRequest } from './host/websiteView';

/** What the `host.ts` of a room in `preview/rooms` may export. */
interface RoomHost {
  /** Adds methods and plugin services. */
  install?(host: StandInHost): void;
  /** Hears the exact text of every request. */
  follow?(request: string): void;
  paypalReturns?: PaypalReturns;
}

const rooms = Object.values(import.meta.glob<RoomHost>('./rooms/**/host.ts', { eager: true }));
const paypalReturns: PaypalReturns = Object.assign({}, ...rooms.map((room) => room.paypalReturns));

const KEPT = 'phone:kept';

// The host keeps its values when another start page is loaded.
export const host = installHost(JSON.parse(localStorage.getItem(KEPT) ?? '{}'));
installViewers(host);
installPhoneApps(host);
installFilePicker(host);
installScanner(host);
for (const room of rooms) room.install?.(host);
host.onCall = (call) => {
  if (call.kind === 'request') {
    followWebsiteRequest(call.name);
    followAppRequest(call.name);
    followPaymentRequest(call.name, paypalReturns);
    for (const room of rooms) room.follow?.(call.name);
  }
  if (parent !== window) parent.hostAsked?.(call);
  setTimeout(keep);
};
const keep = () => localStorage.setItem(KEPT, JSON.stringify(host.kept));
// An update of the app definition arrives some time after the call.
addEventListener('pagehide', keep);
addEventListener('load', () => document.dispatchEvent(new Event('deviceready')));
