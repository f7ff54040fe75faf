import { IGNORE_DRAG } from '../platform/drawer';
import { all } from '../platform/elements';
import { hostRequest, joinFields, toaster } from '../platform/host';
import { call, expose } from '../platform/operations';
import { persistent } from '../platform/stores';
import { closeSideMenu, openSideMenu } from './navigation/sideMenus';

declare module '../platform/operations' {
  interface Operations {
    showEcomMenu: typeof showEcomMenu;
    stopScroll: typeof stopScroll;
    allowScroll: typeof allowScroll;
    openTheWebsiteOnNewPage: typeof openTheWebsiteOnNewPage;
    openTheWebsite: typeof openTheWebsite;
    openEmail: typeof openEmail;
    openCall: typeof openCall;
    showHideAd: typeof showHideAd;
  }
}

declare module '../platform/host' {
  interface HostMethods {
    /** Opens the mail program with an address, a subject and a text, joined by "######". */
    sendemail(text: string): void;
  }
  interface HostRequests {
    /** Call a phone number. */
    'showtel:': true;
  }
}

/** Opens or shuts the side menu of a module. */
export function showEcomMenu(): void {
  if (closeSideMenu()) return;
  // Screens that were left keep their menus, which can't be seen.
  const menus = all('.sub-menu').filter((menu) => !menu.closest('.page:not(.shown)'));
  openSideMenu(menus.find((menu) => menu.closest('.page')) ?? menus.pop());
}

/** Keeps drags on the pages from opening the slide-out drawer. */
export function stopScroll(): void {
  for (const page of all('.page')) page.setAttribute(IGNORE_DRAG, 'true');
}

export function allowScroll(): void {
  for (const page of all('.page')) page.removeAttribute(IGNORE_DRAG);
}

/** Opens an address in the in-app web view. */
function openTheWebsiteOnNewPage(address: string): void {
  call('openInnerWebsite', address);
}

/** For links in the app owner's own markup, as the two below. */
export function openTheWebsite(address: string): void {
  if (persistent.get('hidebootomforce') === 'true') return openTheWebsiteOnNewPage(address);
  call('openWebPage', address);
}

function openEmail(address: string, subject: string, body: string): void {
  toaster.sendemail(joinFields([address, subject, body], '######'));
}

export function openCall(number: string): void {
  hostRequest('showtel:', number);
}

/** Modules call it when they open and close; the app's ads stay as they are. */
export function showHideAd(_flag: 'show' | 'hide'): void {}

expose({
  showEcomMenu,
  stopScroll,
  allowScroll,
  openTheWebsiteOnNewPage,
  openTheWebsite,
  openEmail,
  openCall,
  showHideAd,
});
