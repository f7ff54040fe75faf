/**
 * The way that the user has come: one screen a level, each on a page of the start page. A page that is needed for a later
 * screen is set aside with the earlier one on it, as the user has left it, and comes back with the back key.
 */
import { addClasses, all } from '../../platform/elements';
import type { Markup } from '../../platform/markup';
import { activePage, showPage } from '../../platform/pages';
import { session } from '../../platform/stores';
import { leaveScreen } from '../../platform/visits';
import { state } from '../state';

declare module '../../platform/stores' {
  interface SessionKeys {
    /** The level of the page shown last; 0 is the home screen. */
    pageLevel: string;
    /** The number of the page that shows a level. A level that the way back passes over has none. */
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

/** The number of the page that a holder lies on. */
const pageOf = (holder: ContainerNumber): number => (holder === '' ? 2 : Number(holder) + 1);

/** Draws a screen into its holder, in the theme's size, and records it for the back key; returns the page's id. */
export function drawScreen(
  html: Markup,
  pageNo: ContainerNumber,
  pageLevel: number | string,
  size: string | null,
): string {
  if (!document.getElementById(`contentHolder${pageNo}`))
    throw new Error(`The start page has no contentHolder${pageNo}`);
  const [level, page] = [Number(pageLevel), pageOf(pageNo)];
  leaveScreen();
  makeRoom(page, level);
  const holder = document.getElementById(`contentHolder${pageNo}`) as HTMLElement;
  holder.innerHTML = html.toString();
  addClasses(holder, size);
  holder.classList.toggle('themed', holder.querySelector('.ui-screen, .ui-panes, .ui-header') !== null);
  session.set('pageLevel', String(level));
  session.set(`pageContainer${level}`, String(page));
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

/**
 * The level for a screen that a tap opens: one above the screen in view, to which the back key then returns. It takes
 * the place of the topmost screens that hold an element of `inPlaceOf`. The first screen of a page has level 1, whatever
 * was in view before.
 */
export function nextLevel(inPlaceOf?: string): number {
  if (state.isPageNew) return 1;
  let level = levelInView() + 1;
  for (let below = levelBelow(level); below > 0; below = levelBelow(level)) {
    if (!inPlaceOf || !holds(screenAt(below), inPlaceOf)) break;
    level = below;
  }
  return level;
}

const holds = (page: HTMLElement | null, selector: string): boolean =>
  page !== null && (page.matches(selector) || page.querySelector(selector) !== null);

/**
 * The level of the screen in view. Some ways back only show an earlier page and leave `pageLevel` as it is, which then
 * names one further on.
 */
export function levelInView(): number {
  const level = Number(session.get('pageLevel')) || 0;
  const page = activePage();
  if (page?.id === 'page1') return 0;
  for (let at = level; at > 0; at--) if (page && screenAt(at) === page) return at;
  return level;
}

/** The level to which the way back leads from that one; 0 is the home screen. A cover that was left is passed over. */
export function levelBelow(level: number): number {
  let below = level - 1;
  while (below > 0 && (!screenAt(below) || screenAt(below) === screenAt(below - 1))) below--;
  return Math.max(0, below);
}

/** The host shows something over the screen in view, such as a website: that is a level of its own, on the same page. */
export function coverScreen(): void {
  const level = levelInView();
  session.set(`pageContainer${level + 1}`, session.get(`pageContainer${level}`));
  session.set('pageLevel', String(level + 1));
}

/** The topmost level on the way whose screen holds such an element. */
export function levelWith(selector: string): number | undefined {
  let level = levelInView();
  while (level > 0 && !holds(screenAt(level), selector)) level = levelBelow(level);
  return level || undefined;
}

/** The page with a level's screen. */
export const screenAt = (level: number): HTMLElement | null =>
  setAside().find((page) => page.dataset.level === String(level)) ??
  document.getElementById(`page${session.get(`pageContainer${level}`)}`);

/** Makes a level's screen ready to be shown again, and answers the id of its page. */
export function bringBack(level: number): string {
  const id = `page${session.get(`pageContainer${level}`)}`;
  const [earlier, later] = [screenAt(level), document.getElementById(id)];
  if (earlier && later && earlier !== later) {
    moveIds(later, earlier);
    // The later page may still be sliding out. The next screen that is drawn removes it.
    later.dataset.level = String(level + 1);
    delete earlier.dataset.level;
  }
  return id;
}

/** Goes back to an earlier screen at once. */
export function returnToLevel(level: number): void {
  session.set('pageLevel', String(level));
  showPage(bringBack(level), 'slide-fade', true);
}

/** Goes back by one screen at once; a first screen stays. */
export function returnToScreenBelow(): void {
  const level = levelBelow(levelInView());
  if (level > 0) returnToLevel(level);
}

/** The pages that wait for the way back to lead to them, which have no ids meanwhile. */
const setAside = (): HTMLElement[] => all('.page[data-level]');

/** So many pages wait at most. On a longer way the oldest screens are passed over. */
const KEPT = 20;

/** Clears a page for the screen of a level. */
function makeRoom(page: number, level: number): void {
  const present = state.isPageNew ? 0 : levelInView();
  // No way leads back to the screens above, nor to what an earlier way has left at the levels between.
  for (const earlier of setAside()) {
    const at = Number(earlier.dataset.level);
    if (at >= level || at > present) earlier.remove();
  }
  for (let between = present + 1; between < level; between++) session.remove(`pageContainer${between}`);
  const element = document.getElementById(`page${page}`);
  for (let below = levelBelow(level); element && below > 0; below = levelBelow(below)) {
    if (screenAt(below) !== element) continue;
    for (let cover = below + 1; cover < level && screenAt(cover) === element; cover++)
      session.remove(`pageContainer${cover}`);
    return putAside(element, below);
  }
}

function putAside(page: HTMLElement, level: number): void {
  const fresh = document.createElement('div');
  const holder = document.createElement('div');
  fresh.className = 'page';
  holder.className = page.firstElementChild?.matches('.black') ? 'page-content black' : 'page-content';
  fresh.append(holder);
  moveIds(page, fresh);
  page.dataset.level = String(level);
  page.before(fresh);
  const [oldest, ...others] = setAside().sort((a, b) => Number(a.dataset.level) - Number(b.dataset.level));
  if (!oldest || others.length < KEPT) return;
  session.remove(`pageContainer${Number(oldest.dataset.level)}`);
  oldest.remove();
}

/** Hands the ids of a page and its holder on to another page. */
function moveIds(from: HTMLElement, to: HTMLElement): void {
  const pairs = [
    [from, to],
    [from.firstElementChild, to.firstElementChild],
  ] as const;
  for (const [giver, taker] of pairs) {
    if (giver && taker) taker.id = giver.id;
    giver?.removeAttribute('id');
  }
}

/** The whole way of a page that an owner's link leaves, from its first screen to the one in view. */
export type Way = { level: number; container: string | null; page: HTMLElement }[];

/** Sets the way aside: the next page begins one of its own. */
export function leaveWay(): Way {
  const way: Way = [];
  for (let level = levelInView(); level > 0; level = levelBelow(level)) {
    const page = screenAt(level);
    if (page) way.unshift({ level, container: session.get(`pageContainer${level}`), page });
  }
  // At the level of the home screen no later screen removes these pages.
  for (const { page } of way) {
    if (page.id) putAside(page, 0);
    else page.dataset.level = '0';
  }
  return way;
}

/** Makes a way that was left the present one again, and answers the level to which it leads. */
export function returnToWay(way: Way): number {
  for (const page of setAside()) if (page.dataset.level !== '0') page.remove();
  const kept = way.filter(({ page }) => page.isConnected);
  for (const { level, container, page } of kept) {
    page.dataset.level = String(level);
    session.set(`pageContainer${level}`, container);
  }
  return kept.at(-1)?.level ?? 0;
}

/** Removes the pages of all ways that were left: nothing leads back to them any more. */
export function forgetWays(): void {
  for (const page of setAside()) if (page.dataset.level === '0') page.remove();
}
