import { hideBusy } from '../platform/busy';
import type { Markup } from '../platform/markup';
import { expose } from '../platform/operations';
import { session } from '../platform/stores';
import { manageBackForHideHearder } from './header/headerButtons';
import { headerForInnerPages } from './header/innerHeader';
import { type ContainerNumber, drawScreen, showScreen } from './navigation/screens';
import { nextLevel } from './navigation/way';

declare module '../platform/operations' {
  interface Operations {
    appendHtml: typeof appendHtml;
  }
}

export interface Opening {
  /**
   * The level, where that isn't the one above the screen in view: 1 for a module's home, to which all other screens lead
   * back.
   */
  level?: number;
  /**
   * A selector. The screen takes the place of the one in view if that holds such an element: because it is the same screen,
   * drawn again, or because that one is done with, as a form that was sent. So do further screens below that one.
   */
  inPlaceOf?: string;
  /** For code that looks its screen up in a certain holder. */
  holder?: ContainerNumber;
  /** As for `appendHtml`. */
  pageName?: string;
}

/** Shows a screen that a tap opens. The way back from it leads to the screen in view, which stays as the user has left it. */
export function openScreen(
  screen: Markup,
  { inPlaceOf, holder, pageName, level = nextLevel(inPlaceOf) }: Opening = {},
): void {
  appendHtml(screen, holder ?? (level === 1 ? '' : 2), level, pageName);
}

/**
 * Shows a page's first screen (holder '', level 1), or one at a fixed place: it draws it into a numbered holder, records its
 * level for the back key and shows its page. A page name ("food", "ecom", "news" …) marks the pages of modules with a menu
 * of their own.
 */
export function appendHtml(
  html: Markup,
  pageNo: ContainerNumber,
  pageLevel: number | string,
  pageName?: string,
): void {
  if (session.get('hideHeaderBar') === 'true') headerForInnerPages(html, pageNo, pageLevel, pageName);
  else {
    const page = drawScreen(html, pageNo, pageLevel, session.get('appPageCsize'));
    manageBackForHideHearder('', pageLevel, pageName);
    showScreen(page);
  }
  session.remove('ereaderPage');
  hideBusy();
}

expose({ appendHtml });
