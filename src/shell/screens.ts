import { addClasses } from '../platform/elements';
import type { Markup } from '../platform/markup';
import { session } from '../platform/stores';

declare module '../platform/stores' {
  interface SessionKeys {
    /** The level of the page shown last; 0 is the home screen. */
    pageLevel: string;
    /** The number of the page that shows a level. */
    [page: `pageContainer${number}`]: string;
  }
}

/** The number that ends a holder's id; the holder of the first level has none. */
export type ContainerNumber = number | '' | `${number}`;

/** Draws a screen into its holder, in the theme's size, and records it for the back key; returns the page's id. */
export function drawScreen(
  html: Markup,
  pageNo: ContainerNumber,
  level: number | string,
  size: string | null,
): string {
  const holder = document.getElementById(`contentHolder${pageNo}`);
  const page = pageNo === '' ? 2 : Number(pageNo) + 1;
  if (holder) {
    holder.innerHTML = html.toString();
    addClasses(holder, size);
    holder.parentElement?.scrollTo(0, 0);
  }
  session.set('pageLevel', String(level));
  session.set(`pageContainer${Number(level)}`, String(page));
  return `page${page}`;
}
