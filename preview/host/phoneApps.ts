/** The stand-in phone's dialler, mail program and map: what the app hands them, and nothing more. */
import { html, type Markup } from '../../src/platform/markup';
import type { StandInHost } from '../host';
import { openViewer } from './viewers';
import { coverPage, websiteFrame } from './websiteView';

/** What each request opens, by the text before its data. */
const requests: Record<string, (data: string) => void> = {
  'showtel:': (number) => openViewer('Phone', note('Calling', number)),
  'showmailto:': (address) => openViewer('Mail', note('New mail to', address)),
  'sms:': (data) => {
    // `sms:123?&body=Hello` gives `123` and `Hello`; without the separator all of it is the number
    // and the message stays empty.
    const [number = '', message = ''] = data.split('?&body=');
    openViewer('Messages', note(`To ${number}`, message));
  },
  'maplocation:': (place) => openViewer('Map', mapOf(place)),
  'gpslocation:1': (place) => coverPage(mapOf(place), 'page'),
};

/** Follows a request of the app; whatever is for another app changes nothing. */
export function followAppRequest(request: string): void {
  // No prefix begins another, so at most one of them opens something and the loop needs no exit.
  for (const [prefix, open] of Object.entries(requests)) {
    if (request.startsWith(prefix)) open(request.slice(prefix.length));
  }
}

/**
 * Needs a host whose `methods` are already filled, since `installHost` assigns that object as a
 * whole. Methods are looked up by name at each call, so those added here answer from then on.
 */
export function installPhoneApps(host: StandInHost): void {
  host.methods.callSkype = (id: string) => openViewer('Skype', note('Calling', id));
  host.methods.switchToNativeDeviceApp = (address: string) => openViewer('Video', websiteFrame(address));
  host.methods.openTheWebsiteOnNewPage = (page: string) => openViewer('Browser', documentFrame(page));
  host.methods.showDirectoryOnMap = (place: string) =>
    openViewer('Map', mapOf(place.replace('mappagedir:', '')));
}

/**
 * Takes latitude, longitude and name with `&&` between them; missing parts become empty. Commas in
 * the name arrive as a word: `Quay 3commaseprator Harbour` shows as `Quay 3, Harbour`.
 */
function mapOf(place: string): HTMLElement {
  const [latitude = '', longitude = '', name = ''] = place.split('&&');
  const map = note(`${latitude}, ${longitude}`, name.replaceAll('commaseprator', ','));
  // Set after `note`, which assigns the whole style. `openViewer` and `coverPage` only append to
  // it, so the picture stays.
  map.style.background = 'url(images/demo/street-map.png) center / cover';
  return map;
}

function documentFrame(page: string): HTMLElement {
  const frame = document.createElement('iframe');
  // The page is markup and not an address, hence `srcdoc` where `websiteFrame` may use `src`.
  frame.srcdoc = page;
  return frame;
}

export function note(small: string, large: string): HTMLElement {
  const screen = document.createElement('div');
  screen.style.cssText = 'display:flex;align-items:flex-end;padding:16px';
  screen.innerHTML = words(small, large).toString();
  return screen;
}

const words = (small: string, large: string): Markup =>
  html`<p style="flex:1;margin:0;padding:20px;border-radius:16px;background:#fff;color:#24202c;overflow-wrap:anywhere">${small}<br><b style="font-size:20px">${large}</b></p>`;
