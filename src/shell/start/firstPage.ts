import { call } from '../../platform/operations';
import { state } from '../state';

/**
 * The page that the home screen opens by itself. The home build asks for it, at once or after a moment (ms); whoever
 * opens a page of his own in its place cancels it.
 */
export function openFirstPage(after = 0): void {
  if (withheld) return;
  if (after === 0) call('openPage', 0);
  else waiting = setTimeout(() => call('openPage', 0), after);
}

let waiting: ReturnType<typeof setTimeout> | undefined;
let withheld = false;

export function cancelFirstPage(): void {
  clearTimeout(waiting);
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
