import { text } from '../catalogue/quorvel_language';
import { wholeAddress } from '../platform/addresses';
import { elementsIn, textIn } from '../platform/definition';
import { toaster } from '../platform/host';
import { expose } from '../platform/operations';
import { session } from '../platform/stores';
import { alertPopUp, checkNetworkConnection } from '../shell/alerts';
import { restoreLanguage } from '../shell/language';
import { showLinks } from '../shell/links/linkList';
import { closeWebsite } from '../shell/navigation/closeWebsite';
import { pageSection } from '../shell/pageTypes';
import { markOldDevice } from '../shell/start/oldDevice';
import { state } from '../shell/state';
import { openProgram } from './openProgram';
import { openWebPage } from './openWebPage';

declare module '../platform/host' {
  interface HostMethods {
    /** Opens an address in the phone's own browser. */
    openWebUrl(address: string): void;
  }
}

/** The website page: links that open in the website view or in the phone's browser. */
export function getwebsite(index: number): void {
  closeWebsite();
  markOldDevice();
  restoreLanguage();
  if (!checkNetworkConnection()) return;
  session.remove('singlePage');
  const rows = elementsIn(pageSection('website', index), 'websiteFieldrow');
  const lastRow = rows.at(-1);
  if (lastRow) state.navigationCheck = textIn(lastRow, 'inAppNavigation');
  const links = rows.map((row) => ({
    icon: textIn(row, 'websiteIconName'),
    label: textIn(row, 'websitePageName'),
    open: () =>
      [
        'openInnerWebsite',
        textIn(row, 'websitePage'),
        textIn(row, 'websiteAuthCheck'),
        textIn(row, 'inAppNavigation'),
        textIn(row, 'nativeOsBrowser'),
      ] as const,
  }));
  showLinks(links, { tile: 'audio_list devicehtc', singleAfter: 10, listAfter: 100, marksSingle: true });
}

/** Shorter texts are no addresses. */
const SHORTEST_ADDRESS = 8;

/** Opens an owner's link. `navigationCheck` goes to the host behind the address; the last flag asks for the phone's browser. */
export function openInnerWebsite(
  link: string,
  _authenticationCheck = '',
  navigationCheck = '',
  flagForBrowserOpen = '',
): void {
  if (link.length < SHORTEST_ADDRESS) {
    alertPopUp(text.error_website, text.pleaseentercorrectweburl_website);
  } else if (flagForBrowserOpen === 'true') {
    toaster.openWebUrl(wholeAddress(link));
  } else if (!openProgram(link)) openWebPage(`${link}@@@@@${navigationCheck}`);
}

expose({ getwebsite, openInnerWebsite });
