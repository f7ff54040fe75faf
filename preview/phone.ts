/** Makes a browser window a phone: the stand-in host, and the ready event once the runtime has loaded. */
import './phoneSettings';
import { installHost } from './host';
import { installAccounts } from './host/accounts';
import { installAppointments } from './host/appointments';
import { installFilePicker } from './host/filePicker';
import { followPaymentRequest } from './host/payment';
import { followAppRequest, installPhoneApps } from './host/phoneApps';
import { installScanner } from './host/scanner';
import { installViewers } from './host/viewers';
import { followWebsiteRequest } from './host/websiteView';

const KEPT = 'phone:kept';

// The host keeps its values when another start page is loaded.
const host = installHost(JSON.parse(localStorage.getItem(KEPT) ?? '{}'));
installViewers(host);
installPhoneApps(host);
installFilePicker(host);
installAccounts(host);
installAppointments(host);
installScanner(host);
host.onCall = (call) => {
  if (call.kind === 'request') {
    followWebsiteRequest(call.name);
    followAppRequest(call.name);
    followPaymentRequest(call.name);
  }
  if (parent !== window) parent.hostAsked?.(call);
  setTimeout(() => localStorage.setItem(KEPT, JSON.stringify(host.kept)));
};
addEventListener('load', () => document.dispatchEvent(new Event('deviceready')));
