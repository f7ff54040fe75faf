/**
 * The way that the user has come: the home, and each screen above it up to the one in view. This record alone tells where he
 * is and where the back key leads. The stored keys are written from it, for hosts and owners' markup.
 */
import { activePage, PAGE_SHOWN, showPage } from '../../platform/pages';
import { session } from '../../platform/stores';
import { state } from '../state';
import { bringBack, clearAside, isAside, setAside } from './asidePages';
import { keepBars } from './keptBars';
import { keepValues } from './keptValues';
import { markOpenPage } from './openMarks';
import { keepTabBar } from './tabBar';

declare module '../../platform/stores' {
  interface SessionKeys {
    /** The level of the screen in view; 0 is the home. */
    pageLevel: string;
    /** The number of the start page's page that has shown a level last. */
    [page: `pageContainer${number}`]: string;
    /** What was opened last: a position among the home entries, or the identifier of a page without one. */
    pageIndex: string;
  }
}

/** A page of the app, which a home entry or a link has opened. It has any number of screens. */
interface OpenPage {
  type?: string | undefined;
  /** What `pageIndex` says of it. */
  place: string | null;
  /** Puts back what its taps read beside its screens. */
  restoreValues?: (() => void) | undefined;
}

interface Screen {
  ofPage: OpenPage;
  /** 0 is the home, and 1 a page's first screen. */
  level: number;
  /** The page of the start page that shows it, and the number in that one's id. */
  element: HTMLElement;
  number: number;
  /** Puts the bars around it back, as the user has left them. */
  restoreBars?: (() => void) | undefined;
}

let way: Screen[] = [];

/** Whose screen each page of the start page shows, also when it is no longer on the way. */
const drawnBy = new WeakMap<HTMLElement, OpenPage>();

/** The page that is about to open, and the screens that it will stand on. Until it draws one, the page before it is in view. */
let coming: { page: OpenPage; below: Screen[] } | undefined;

function screens(): Screen[] {
  if (!way[0]?.element?.isConnected) endWay();
  return way;
}

const inView = (): Screen => screens().at(-1) as Screen;
const ofPageInView = (): Screen[] => screens().filter(({ ofPage }) => ofPage === inView().ofPage);

/** Whoever shows the home ends the way that was there. */
export function endWay(): void {
  const element = document.getElementById('page1') as HTMLElement;
  way = [{ ofPage: { place: session.get('pageIndex') }, level: 0, element, number: 1 }];
  writeKeys();
}

document.addEventListener(PAGE_SHOWN, () => {
  if (activePage()?.id === 'page1') endWay();
});

function writeKeys(): void {
  const { level, number } = inView();
  session.set('pageLevel', String(level));
  if (level > 0) session.set(`pageContainer${level}`, String(number));
  markOpenPage(typeInView());
}

function writePlace({ place }: OpenPage): void {
  if (place === null) session.remove('pageIndex');
  else session.set('pageIndex', place);
}

function returnTo(page: OpenPage): void {
  writePlace(page);
  page.restoreValues?.();
  page.restoreValues = undefined;
}

// Where the user is

export const levelInView = (): number => inView().level;

/** The page type of the screen in view. A big module that was entered past its home entry says itself that it is open. */
export function typeInView(): string | undefined {
  const { level, ofPage } = inView();
  return level > 0 ? (state.takeOver?.by ?? ofPage.type) : undefined;
}

/** Whether the way leads from the screen in view to the home, if that isn't in view itself. */
export const isFirstOfWay = (): boolean => screens().length <= 2;

export const isFirstOfPage = (): boolean => ofPageInView().length === 1;

/** Whether a link of another page has led to the page in view. */
export const cameByLink = (): boolean => screens().length > ofPageInView().length + 1;

/** The topmost level of the page in view whose screen holds such an element. */
export const levelWith = (selector: string): number | undefined =>
  ofPageInView()
    .reverse()
    .find((screen) => holds(screen, selector))?.level;

const holds = ({ element }: Screen, selector: string): boolean =>
  element.matches(selector) || element.querySelector(selector) !== null;

/**
 * The level for a screen that a tap opens: one above the screen in view, to which the back key then returns. It takes
 * the place of the topmost screens that hold an element of `inPlaceOf`, but never that of the home.
 */
export function nextLevel(inPlaceOf?: string): number {
  if (coming) return 1;
  let level = levelInView() + 1;
  for (const screen of ofPageInView().reverse()) {
    if (!inPlaceOf || screen.level === 0 || !holds(screen, inPlaceOf)) break;
    level = screen.level;
  }
  return level;
}

// To another page

export const isPageComing = (): boolean => coming !== undefined;

/** A page is about to open. A link in the page in view leaves that on the way; a tab, a notification or a beacon doesn't. */
export function beginPage(page: OpenPage): void {
  leaveBars();
  const { ofPage } = inView();
  // The home has none of its own: there the settings that were read last hold.
  if (!coming && levelInView() > 0) ofPage.restoreValues = keepValues(ofPage.type);
  const tapped = window.event?.target;
  const isTapped = tapped instanceof Element;
  // A module's screens go with its bars.
  const isLink = isTapped && tapped.closest('.page.shown') !== null && !state.takeOver;
  // The page opens again by itself, as after its sign-in.
  const isAgain = !isTapped && page.place === session.get('pageIndex');
  const stays = (screen: Screen) => isLink || (isAgain && screen.ofPage !== ofPage);
  coming = { page, below: screens().filter((screen) => screen.level === 0 || stays(screen)) };
}

/** What was to come doesn't: it opens nothing in the app, or the user has gone back. The screen in view has its bars again. */
export function callOffPage(): void {
  const { restoreBars, ofPage } = inView();
  inView().restoreBars = undefined;
  if (coming) returnTo(ofPage);
  coming = undefined;
  restoreBars?.();
}

// Who taps on the screen in view goes on from there: the page that he had opened has not come.
document.addEventListener(
  'click',
  ({ target }) => {
    if (target instanceof Element && target.closest('.page.shown')) callOffPage();
  },
  true,
);

// To another screen

/** What comes next may change the bars: those of the screen in view are kept for the way back. */
export function leaveBars(): void {
  inView().restoreBars ??= keepBars();
}

/** A screen is about to be drawn on the page of that number. It takes the place of those of its own page from that level on. */
export function addScreen(number: number, level: number): void {
  leaveBars();
  const here = inView();
  const { page, below } = coming ?? {
    page: here.level > 0 ? here.ofPage : { place: session.get('pageIndex') },
    below: screens().filter((screen) => screen.ofPage !== here.ofPage || screen.level < level),
  };
  coming = undefined;
  // What the host has shown over a screen has gone with it.
  way = below.filter(({ element }, at) => element !== below[at - 1]?.element);
  const shownOn = () => document.getElementById(`page${number}`) as HTMLElement;
  if (way.some(({ element }) => element === shownOn())) setAside(shownOn());
  way.push({ ofPage: page, level, element: shownOn(), number });
  drawnBy.set(shownOn(), page);
  const aside = way.filter(({ element }) => isAside(element));
  if (aside[KEPT]) passOver(aside[0] as Screen);
  clearAside(way.map(({ element }) => element));
  writeKeys();
}

/** So many pages are set aside at most. On a longer way the oldest screens are passed over. */
const KEPT = 20;

/** The page in view keeps its first screen, and other pages lose what lies below. */
function passOver(oldest: Screen): void {
  const { ofPage } = inView();
  const isBelow = (at: number) => at > 0 && at < way.indexOf(oldest);
  way = way.filter((screen, at) => screen !== oldest && !(isBelow(at) && screen.ofPage !== ofPage));
}

/** The host shows something over the screen in view, such as a website: the next step back leads to that screen. */
export function coverScreen(): void {
  const isCovered = screensBelow().at(-1)?.element === inView().element;
  if (isCovered) return;
  way = [...screens(), { ...inView(), level: levelInView() + 1 }];
  writeKeys();
}

/** No way leads back any more to what was open before the screen in view. */
export function forgetWay(): void {
  const home = screens().slice(0, 1);
  if (coming) coming.below = home;
  if (levelInView() > 0) way = [...home, inView()];
}

/** The screen in view has nothing to show any more, and what this element still shows takes its place. */
export function standIn(element: HTMLElement | null): void {
  if (!element || levelInView() === 0) return;
  const { ofPage: gone } = inView();
  const ofPage = drawnBy.get(element) ?? gone;
  // The back key keeps no values of the page that it leaves. Those that the next page has kept are nearly the same.
  ofPage.restoreValues ??= gone.restoreValues;
  Object.assign(inView(), { ofPage, element, number: Number(element.id.slice('page'.length)) });
}

/** The earlier screens of the page in view are done with: the way back passes over them. */
export function forgetScreensBelow(): void {
  const done = ofPageInView().slice(0, -1);
  way = screens().filter((screen) => !done.includes(screen));
}

// Back

export const screensBelow = (): Screen[] => screens().slice(0, -1);

/** Goes back by one screen at once; a page's first screen stays. */
export function returnToScreenBelow(): void {
  if (!isFirstOfPage()) returnAlong();
}

/** Goes back to the first screen of the page in view. */
export function returnToFirstScreen(): void {
  const above = ofPageInView().slice(1);
  returnAlong(screens().filter((screen) => !above.includes(screen)));
}

/** Shows the last of these screens with its bars, as the user has left it. */
export function returnAlong(kept = screensBelow()): void {
  const screen = kept.at(-1);
  if (!screen) return;
  const { element, number, level, ofPage, restoreBars } = screen;
  // If another page is about to open, its tab stays marked, and only a step that calls it off marks the screen's own.
  screen.restoreBars = coming && restoreBars;
  const restoreTabBar = coming && keepTabBar();
  way = kept;
  if (level > 0 && !coming) returnTo(ofPage);
  bringBack(element, number);
  writeKeys();
  showPage(element.id, 'slide-fade', true);
  restoreBars?.();
  restoreTabBar?.();
}
