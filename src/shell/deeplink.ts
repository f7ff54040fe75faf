import { text } from '../catalogue/quorvel_language';
import { elementsIn, sectionIn, textIn } from '../platform/definition';
import { toaster } from '../platform/host';
import { html, tap } from '../platform/markup';
import { expose } from '../platform/operations';
import { session } from '../platform/stores';
import { alertPopUp, checkNetworkConnection } from './alerts';
import { appendHtml } from './appendHtml';
import { returnImageHtml } from './iconMarkup';
import { restoreLanguage } from './language';
import { state } from './state';

declare module '../platform/operations' {
  interface Operations {
    openInnerDeepLinkWeb: typeof openInnerDeepLinkWeb;
  }
}

declare module '../platform/host' {
  interface HostMethods {
    /** Opens a link in the app that it belongs to. */
    openDeepLinkURL(link: string): void;
  }
}

/** The page of links into other apps. A single link opens at once. */
export function getdeeplink(indexval: number): void {
  restoreLanguage();
  if (!checkNetworkConnection()) return;
  session.remove('singlePage');
  const rows = elementsIn(sectionIn(state.masterData, 'deeplink', indexval), 'deeplinkFieldrow').filter(
    (row) => textIn(row, 'deeplinkDeviceType') === 'Android',
  );
  const [first] = rows;
  if (!first) alertPopUp(text.warning_deeplink, `${text.deeplinkingurlnoadded}!`);
  else if (rows.length === 1) {
    session.set('singlePage', 'true');
    setTimeout(() => openInnerDeepLinkWeb(textIn(first, 'deeplinkUrl')), 10);
  } else setTimeout(() => appendHtml(html`${rows.map(linkRow)}`, '', 1), 100);
}

const linkRow = (row: Element) =>
  html`<a class="audio_list" href="#" ${tap('openInnerDeepLinkWeb', textIn(row, 'deeplinkUrl'))}>${returnImageHtml(
    textIn(row, 'deeplinkAppLogo'),
  )} <span>${textIn(row, 'deeplinkAppName')}</span></a>`;

export function openInnerDeepLinkWeb(link: string): void {
  toaster.openDeepLinkURL(link);
}

expose({ getdeeplink, openInnerDeepLinkWeb });
