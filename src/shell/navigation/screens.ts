import { addClasses } from '../../platform/elements';
import type { Markup } from '../../platform/markup';
import { activePage, showPage } from '../../platform/pages';
import { session } from '../../platform/stores';
import { leaveScreen } from '../../platform/visits';
import { state } from '../state';

declare module '../../platform/stores' {
  interface SessionKeys {
    /** The level of the page shown last; 0 is the home screen. */
    pageLevel: string;
    /** The number of the page that shows a level. */
    [page: `pageContainer${number}`]: string;
  }
}

/** The start page's holders for screens, by the number that ends their ids; that of the first level has none. */
const HOLDERS = ['', 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 14, 15, 16, 17, 18, 19, 20, 21, 22, 23, 25] as const;

export type ContainerNumber = (typeof HOLDERS)[number];

/** For modules that keep a holder for each of their levels. */
export function holderOf(level: number): ContainerNumber {
  const holder = HOLDERS.find((number) => number === (level === 1 ? '' : level));
  if (holder === undefined) throw new Error(`There is no holder for level ${level}`);
  return holder;
}

/** Draws a screen into its holder, in the theme's size, and records it for the back key; returns the page's id. */
export function drawScreen(
  html: Markup,
  pageNo: ContainerNumber,
  level: number | string,
  size: string | null,
): string {
  const holder = document.getElementById(`contentHolder${pageNo}`);
  if (!holder) throw new Error(`The start page has no contentHolder${pageNo}`);
  leaveScreen();
  const page = pageOf(pageNo);
  holder.innerHTML = html.toString();
  addClasses(holder, size);
  holder.classList.toggle('themed', holder.querySelector('.ui-screen, .ui-panes, .ui-header') !== null);
  session.set('pageLevel', String(level));
  session.set(`pageContainer${Number(level)}`, String(page));
  state.isPageNew = false;
  return `page${page}`;
}

/** Shows a screen that has just been drawn. Its page has kept the place to which an earlier screen was scrolled. */
export function showScreen(page: string): void {
  showPage(page, 'slide-fade');
  const shown = document.getElementById(page);
  // Scrolling lays the screen out. Panes leave the page nothing to scroll, and are laid out anew when they start.
  if (!shown?.querySelector('.ui-panes')) shown?.scrollTo(0, 0);
}

/** The number of the page that a holder lies on. */
const pageOf = (holder: ContainerNumber): number => (holder === '' ? 2 : Number(holder) + 1);

/**
 * The level for a screen that is opened from the one in view, so that the back key returns to that one: one above it,
 * or the same when it is drawn in its place. The first screen of a page has level 1, whatever was in view before.
 */
export function nextLevel(holder: ContainerNumber): number {
  if (state.isPageNew) return 1;
  const isInPlace = activePage()?.id === `page${pageOf(holder)}`;
  return Math.max(1, levelInView() + (isInPlace ? 0 : 1));
}

/**
 * The level of the screen in view. A module's back arrow shows an earlier screen and leaves `pageLevel` as it is, which
 * then names one further on.
 */
export function levelInView(): number {
  const level = Number(session.get('pageLevel')) || 0;
  const page = activePage()?.id.replace('page', '');
  if (page === '1') return 0;
  for (let at = level; at > 0; at--) if (session.get(`pageContainer${at}`) === page) return at;
  return level;
}

/** A page is about to open. Until it has drawn a screen, that of the page before it is in view. */
export const beginPage = (): void => {
  state.isPageNew = true;
};

// Who taps on the screen in view goes on from there: the page that he had opened has not come.
document.addEventListener(
  'click',
  ({ target }) => {
    if (target instanceof Element && target.closest('.page.shown')) state.isPageNew = false;
  },
  true,
);
