/**
 * The page that the home screen opens by itself. Whether it may open again is decided here alone: the marks of
 * a return and of a left first page are written and read in this file only.
 */
import { drawer } from '../../platform/drawer';
import { call } from '../../platform/operations';
import { session } from '../../platform/stores';
import { onSlideMenu } from '../layout';
import type { PageType } from '../pageTypes';
import { state } from '../state';
import { noteUse } from './inUse';

declare module '../../platform/stores' {
  interface SessionKeys {
    /** "true" once a module has returned to the home: the slide menu then opens no page by itself. */
    EcomSubMenu: string;
    /** "true" when the directory or the shop has just returned to the home. */
    backfromMenu: string;
    /** "NO" when the home screen opens no page by itself. */
    autoLoadFirstPage: string;
  }
}

/** The home build asks for it, at once or after a moment (ms); whoever opens a page of his own in its place cancels it. */
export function openFirstPage(after = 0): void {
  if (withheld || isLeavingFirstPage()) return;
  if (after === 0) {
    isOpening = true;
    call('openPage', 0);
    isOpening = false;
  } else {
    clearTimeout(waiting);
    waiting = setTimeout(() => {
      waiting = undefined;
      // Who has opened the menu meanwhile keeps it, until he shuts it or taps an entry.
      openFirstPage(drawer.state() === 'closed' ? 0 : after);
    }, after);
  }
}

/** The slide menu opens it a moment after it is drawn. */
export function openFirstOfMenu(): void {
  if (session.get('EcomSubMenu') !== 'true') openFirstPage(1000);
}

/** Modules that return to the tab bar through a new build of the home, which must not lead into them again. */
const RETURNING = ['news', 'ecommerce', 'services'];

/** The tab bar opens it at once. */
export function openFirstTab(): void {
  const isReturn = RETURNING.includes(state.PageID[0] ?? '') && session.get('backfromMenu') === 'true';
  if (isReturn) session.set('backfromMenu', '');
  else openFirstPage();
}

/** A module has ended in its "Home". The marks stay until the next start. */
export function noteReturn(from: PageType | undefined): void {
  const isFirstShop = state.PageID[0] === 'ecommerce' && state.PageID.length > 1;
  const staysClosed = from === 'ecommerce' ? isFirstShop : WITH_RETURN.includes(from);
  if (!staysClosed) return;
  session.set('EcomSubMenu', 'true');
  if (from === 'ecommerce' || from === 'services') session.set('backfromMenu', 'true');
}

const WITH_RETURN: readonly (PageType | undefined)[] = ['news', 'services', 'socialnetwork'];

export const hasJustReturned = (): boolean => Boolean(session.get('backfromMenu'));

/** A new start: nobody comes back from a module, although a page that loads anew, as after an update, keeps the marks. */
export function forgetReturns(): void {
  state.isFirstPageOpen = false;
  for (const mark of ['EcomSubMenu', 'backfromMenu'] as const) session.remove(mark);
}

/** The slide menu asks for its first entry by itself; an app that wants none passes over that first request. */
export function isPassedOver(): boolean {
  const passed = session.get('autoLoadFirstPage') === 'NO' && state.loadPageFlag === 0 && onSlideMenu();
  if (passed) state.loadPageFlag = 1;
  return passed;
}

/** Whether a home screen that is built or shown now is the way back from the first page, which must not open again. */
export const isLeavingFirstPage = (): boolean => state.isFirstPageOpen;

/** A page opens, from that place among the home entries. The user's own tap is not overtaken by the first page. */
export function noteOpenedPage(place: number | string): void {
  if (waiting !== undefined) cancelFirstPage();
  state.isFirstPageOpen = place === 0;
  // A notification or a beacon has opened another one.
  if (place !== 0) noteUse();
}

let waiting: ReturnType<typeof setTimeout> | undefined;
let withheld = false;
let isOpening = false;

/** Whether the page that is being opened is the first one, which opens by itself. */
export const isOpeningByItself = (): boolean => isOpening;

export const isFirstPageComing = (): boolean => waiting !== undefined;

/** For a screen that stands in place of the home screen: the build that follows it asks again. */
export function dropFirstPage(): void {
  clearTimeout(waiting);
  waiting = undefined;
}

export function cancelFirstPage(): void {
  dropFirstPage();
  // The request that the dispatcher would pass over on the slide menu no longer comes.
  state.loadPageFlag = 1;
}

/** Builds the home screen, which then opens nothing by itself. */
export function withoutFirstPage(build: () => void): void {
  withheld = true;
  try {
    build();
  } finally {
    withheld = false;
  }
  cancelFirstPage();
}
