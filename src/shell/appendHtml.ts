import { hideBusy } from '../platform/busy';
import { hide, show } from '../platform/elements';
import type { Markup } from '../platform/markup';
import { expose } from '../platform/operations';
import { showPage } from '../platform/pages';
import { session } from '../platform/stores';

declare module '../platform/operations' {
  interface Operations {
    appendHtml: typeof appendHtml;
  }
}

declare module '../platform/stores' {
  interface SessionKeys {
    /** The level of the page shown last; 0 is the home screen. */
    pageLevel: string;
    /** The number of the page that shows a level. */
    [page: `pageContainer${number}`]: string;
  }
}

/**
 * Shows a module's screen: draws it into a numbered holder (the empty text is the holder `contentHolder` of level 1),
 * records its level for the back key and shows its page.
 */
export function appendHtml(
  html: Markup,
  pageNo: number | '' | `${number}`,
  pageLevel: number | string,
  _pageName?: string,
): void {
  const holder = document.getElementById(`contentHolder${pageNo}`);
  if (!holder) return;
  const page = pageNo === '' ? 2 : Number(pageNo) + 1;
  holder.innerHTML = html.toString();
  holder.parentElement?.scrollTo(0, 0);
  session.set('pageLevel', String(pageLevel));
  session.set(`pageContainer${Number(pageLevel)}`, String(page));
  hide('logo');
  show('mainback');
  showPage(`page${page}`, 'slide-fade');
  hideBusy();
}

expose({ appendHtml });
