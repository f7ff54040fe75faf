import { hideBusy } from '../../platform/busy';
import { isReadingTerms } from '../start/terms';
import { state } from '../state';

/**
 * For a page that the host opens: it comes after the home screen. On a slow network the start still waits for the service;
 * after ten seconds more there is no home to open from.
 */
export function whenStarted(next: () => void, tries = 20): void {
  // The terms come before any home. The user reads them for as long as he likes, and accepts them without the overlay.
  const isReading = isReadingTerms();
  if (!isReading && (state.PageID.length > 0 || tries === 0)) return next();
  if (isReading) hideBusy();
  setTimeout(() => whenStarted(next, isReading ? tries : tries - 1), 500);
}
