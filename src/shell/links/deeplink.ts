/*
 * Turns the link rows of a definition page into links that the host opens in other apps.
 * `getdeeplink` filters the rows and hands them to `showLinks`, which draws tiles or runs the only
 * link. Either way the link goes through the exposed operation `openInnerDeepLinkWeb` to the host.
 */
import { text } from '../../catalogue/quorvel_language';
import { elementsIn, textIn } from '../../platform/definition';
import { toaster } from '../../platform/host';
import { expose } from '../../platform/operations';
import { session } from '../../platform/stores';
import { alertPopUp, checkNetworkConnection } from '../alerts';
import { restoreLanguage } from '../language';
import { pageSection } from '../pageTypes';
import { showLinks } from './linkList';

declare module '../../platform/operations' {
  interface Operations {
    openInnerDeepLinkWeb: typeof openInnerDeepLinkWeb;
  }
}

declare module '../../platform/host' {
  interface HostMethods {
    /** Opens a link in the app that it belongs to. */
    openDeepLinkURL(link: string): void;
  }
}

/** The page of links into other apps. A single link opens at once. */
export function getdeeplink(indexval: number): void {
  restoreLanguage();
  if (!checkNetworkConnection()) return;
  // `showLinks` sets this mark for a single link and doesn't take it off for a list, so one left
  // by an earlier page has to go first.
  session.remove('singlePage');
  const rows = elementsIn(pageSection('deeplink', indexval), 'deeplinkFieldrow').filter(
    (row) => textIn(row, 'deeplinkDeviceType') === 'Android',
  );
  if (rows.length === 0) return alertPopUp(text.warning_deeplink, `${text.deeplinkingurlnoadded}!`);
  const links = rows.map((row) => ({
    icon: textIn(row, 'deeplinkAppLogo'),
    label: textIn(row, 'deeplinkAppName'),
    open: () => ['openInnerDeepLinkWeb', textIn(row, 'deeplinkUrl')] as const,
  }));
  showLinks(links, { tile: 'audio_list', singleAfter: 10, listAfter: 100, marksSingle: true });
}

function openInnerDeepLinkWeb(link: string): void {
  toaster.openDeepLinkURL(link);
}

expose({ getdeeplink, openInnerDeepLinkWeb });
