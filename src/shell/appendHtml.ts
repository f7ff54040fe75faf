import { hideBusy } from '../platform/busy';
import type { Markup } from '../platform/markup';
import { expose } from '../platform/operations';
import { session } from '../platform/stores';
import { manageBackForHideHearder } from './header/headerButtons';
import { headerForInnerPages } from './header/innerHeader';
import { type ContainerNumber, drawScreen, showScreen } from './navigation/screens';

declare module '../platform/operations' {
  interface Operations {
    appendHtml: typeof appendHtml;
  }
}

/**
 * Shows a module's screen: draws it into a numbered holder (the empty text is the holder `contentHolder` of level 1),
 * records its level for the back key and shows its page. A page name ("food", "ecom", "news" …) marks the pages of
 * modules with a menu of their own.
 */
export function appendHtml(
  html: Markup,
  pageNo: ContainerNumber,
  pageLevel: number | string,
  pageName?: string,
): void {
  if (session.get('hideHeaderBar') === 'true') headerForInnerPages(html, pageNo, pageLevel, pageName);
  else {
    manageBackForHideHearder('', pageLevel, pageName);
    showScreen(drawScreen(html, pageNo, pageLevel, session.get('appPageCsize')));
  }
  session.remove('ereaderPage');
  hideBusy();
}

expose({ appendHtml });
