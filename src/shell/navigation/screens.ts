import { addClasses, hide } from '../../platform/elements';
import type { Markup } from '../../platform/markup';
import { showPage } from '../../platform/pages';
import { leaveScreen } from '../../platform/visits';
import { addScreen, isPageComing, nextLevel } from './way';

/** The start page's holders for screens, by the number that ends their ids; that of the first level has none. */
const HOLDERS = ['', 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 14, 15, 16, 17, 18, 19, 20, 21, 22, 23, 25] as const;

export type ContainerNumber = (typeof HOLDERS)[number];

/** For modules that keep a holder for each of their levels. */
export function holderOf(level: number): ContainerNumber {
  const holder = HOLDERS.find((number) => number === (level === 1 ? '' : level));
  if (holder === undefined) throw new Error(`There is no holder for level ${level}`);
  return holder;
}

/** The number of the page that a holder lies on. */
const pageOf = (holder: ContainerNumber): number => (holder === '' ? 2 : Number(holder) + 1);

/** Draws a screen into its holder, in the theme's size, and adds it to the way; returns the page's id. */
export function drawScreen(
  html: Markup,
  pageNo: ContainerNumber,
  pageLevel: number | string,
  size: string | null,
): string {
  const id = `contentHolder${pageNo}`;
  if (!document.getElementById(id)) throw new Error(`The start page has no ${id}`);
  const [isFirst, page] = [isPageComing(), pageOf(pageNo)];
  addScreen(page, Number(pageLevel));
  leaveScreen();
  // The buttons belong to the page before, and stay after a tap that opens nothing.
  if (isFirst) for (const button of ['bookmark', 'shopmenu', 'mainbackfoodecom', 'mainback']) hide(button);
  const holder = document.getElementById(id) as HTMLElement;
  holder.innerHTML = html.toString();
  addClasses(holder, size);
  const isThemed = holder.querySelector('.ui-screen, .ui-panes, .ui-header, .quorvel-login') !== null;
  holder.classList.toggle('themed', isThemed);
  return `page${page}`;
}

/** Shows a screen that has just been drawn. Its page has kept the place to which an earlier screen was scrolled. */
export function showScreen(page: string): void {
  showPage(page, 'slide-fade');
  const shown = document.getElementById(page);
  // Scrolling lays the screen out. Panes leave the page nothing to scroll, and are laid out anew when they start.
  if (!shown?.querySelector('.ui-panes')) shown?.scrollTo(0, 0);
}

/**
 * Shows what still stands in a holder, as the user has left it. It takes the place of the topmost screens that hold an
 * element of `inPlaceOf`.
 */
export function showScreenAgain(holder: ContainerNumber, inPlaceOf: string): void {
  const page = pageOf(holder);
  addScreen(page, nextLevel(inPlaceOf));
  showPage(`page${page}`, 'slide-fade', true);
}
