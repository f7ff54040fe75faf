import { webAddress } from '../platform/addresses';
import { hideBusy } from '../platform/busy';
import { show } from '../platform/elements';
import { hostRequest, toaster } from '../platform/host';
import { html } from '../platform/markup';
import { expose } from '../platform/operations';
import { refreshPageHeight } from '../platform/pages';
import { persistent, session } from '../platform/stores';
import { openScreen } from '../shell/appendHtml';
import { onSlideMenu, onTabBar } from '../shell/layout';
import { pictureAt } from '../shell/look/screenValue';
import { levelInView } from '../shell/navigation/way';
import { state } from '../shell/state';

declare module '../platform/host' {
  interface HostMethods {
    /** Opens a PDF in the host's reader. */
    goToPdfReader(address: string, flag: string): void;
    showAndHideAdView(shown: boolean | 'false'): void;
  }
  interface HostRequests {
    /** Write a mail to an address. */
    'showmailto:': true;
    /** Show an address in the website view: below the header bar, and with a tab bar above that. */
    show: true;
    bottom: true;
    /** Show it on the whole screen; with "singlePageId" it is the app's only page. */
    fullscreenwesite: true;
    fullscreenwesitesinglePageId: true;
    /** The app's only page, below the header bar. */
    fullscreenwesitesinglePageIdforheaderbottom: true;
    /** A website has opened over the slide menu's page. */
    'slidemenuissue:zeroindex': true;
  }
}

/**
 * Opens an address in the host's website view, on top of an empty page that the back key returns from. The address may
 * carry "@@@@@" and a flag for the host behind it. Mail addresses ("mailto://…") go to the mail program and PDFs to the
 * host's reader.
 */
export function openWebPage(link: string): void {
  if (link.startsWith(MAIL)) return hostRequest('showmailto:', link.slice(MAIL.length));
  const hasTabs = onTabBar();
  const address = webAddress(link);
  // The reader is a screen of its own: the page behind it stays, and the back key has nothing to return from.
  if (isPdf(address, hasTabs)) {
    toaster.goToPdfReader(address, 'NO');
    hideBusy();
  } else {
    showEmptyPage();
    if (hasTabs) showAboveTabs(address);
    else showBelowHeader(address);
  }
  if (onSlideMenu()) {
    setTimeout(() => hostRequest('slidemenuissue:zeroindex'), 1000);
  }
}

const MAIL = 'mailto://';

const isPdf = (address: string, hasTabs: boolean): boolean =>
  hasTabs ? address.slice(address.lastIndexOf('.') + 1).includes('pdf') : address.includes('.pdf');

/** The website view lies over this page. */
function showEmptyPage(): void {
  const holder = document.getElementById('contentHolder7');
  const background = session.get('appBackground') ?? '';
  // A background without a dot is a colour.
  if (holder && background.includes('.')) {
    holder.style.backgroundImage = pictureAt(background.split(',')[0] as string);
    holder.style.backgroundSize = '100% 100%';
  }
  const place = state.isDailymotionVideoPlaying ? 4 : 7;
  openScreen(html``, { holder: place, inPlaceOf: `#contentHolder${place}` });
  // From a page that is a website the way leads to the home, also where the page is a tab.
  if (levelInView() === 1) session.set('openPageIndex', 'false');
}

function showAboveTabs(address: string): void {
  const isOnlyPage = session.get('singlePageId') !== null;
  session.remove('singlePageId');
  if (session.get('navigationBarType') === 'none') {
    hostRequest(isOnlyPage ? 'fullscreenwesitesinglePageId' : 'fullscreenwesite', address);
  } else if (isOnlyPage) {
    persistent.set('showheader', 'showheader');
    hostRequest('fullscreenwesitesinglePageIdforheaderbottom', address);
  } else {
    show('mainback');
    hostRequest('bottom', address);
  }
}

function showBelowHeader(address: string): void {
  if (state.mobileADS) hideAds();
  hostRequest('show', state.navigationCheck ? address : `${address}@@@@@true`);
}

function hideAds(): void {
  state.mobileADS = false;
  refreshPageHeight();
  toaster.showAndHideAdView(false);
}

expose({ openWebPage });
