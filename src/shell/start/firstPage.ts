import { drawer } from '../../platform/drawer';
import { call } from '../../platform/operations';
import { state } from '../state';
import { noteUse } from './inUse';

/**
 * The page that the home screen opens by itself. The home build asks for it, at once or after a moment (ms); whoever
 * opens a page of his own in its place cancels it.
 */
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
