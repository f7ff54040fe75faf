import { addClasses } from '../../platform/elements';
import type { Markup } from '../../platform/markup';
import { showPage } from '../../platform/pages';
import { session } from '../../platform/stores';
import { leaveScreen } from '../../platform/visits';

declare module '../../platform/stores' {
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
  leaveScreen();
  const holder = document.getElementById(`contentHolder${pageNo}`);
  const page = pageNo === '' ? 2 : Number(pageNo) + 1;
  if (holder) {
    holder.innerHTML = html.toString();
    addClasses(holder, size);
    holder.classList.toggle('themed', holder.querySelector('.ui-screen, .ui-panes, .ui-header') !== null);
  }
  session.set('pageLevel', String(level));
  session.set(`pageContainer${Number(level)}`, String(page));
  return `page${page}`;
}

/** Shows a screen that has just been drawn. Its page has kept the place to which an earlier screen was scrolled. */
export function showScreen(page: string): void {
  showPage(page, 'slide-fade');
  const shown = document.getElementById(page);
  // Scrolling lays the screen out. Panes leave the page nothing to scroll, and are laid out anew when they start.
  if (!shown?.querySelector('.ui-panes')) shown?.scrollTo(0, 0);
}
