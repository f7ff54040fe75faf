import type { Markup } from '../platform/markup';
import { stayingHere } from '../platform/visits';
import { appendHtml, openScreen } from '../shell/appendHtml';
import { type Loading, loadScreen } from '../shell/loadScreen';
import { holderOf } from '../shell/navigation/screens';
import { button, keepingPlace } from '../ui';

/** Draws a screen into the holder of its level. */
export const showAt = (level: number, screen: Markup): void => appendHtml(screen, holderOf(level), level);

/**
 * Draws a list that was opened from the screen in view, or draws it again in its place. A category of sources has a holder
 * of its own below it.
 */
export const showList = (screen: Markup, holder: 2 | 3 = 3): void =>
  openScreen(screen, { holder, inPlaceOf: `#contentHolder${holder}` });

/** Draws the shown list again with more on it, which stands where the user looked for it. */
export const showGrown = (screen: Markup): void => keepingPlace(() => showList(screen));

export const showMoreButton = (label: string, action: Markup): Markup =>
  button({ label, tap: action, classes: 'show-more' });

let isWaitingHere: (() => boolean) | undefined;

/** Loads the next page of a list. A second tap meanwhile would add the page twice. */
export async function loadFurther<Data>(loading: Loading<Data>): Promise<void> {
  if (isWaitingHere?.()) return;
  const waiting = stayingHere();
  isWaitingHere = waiting;
  await loadScreen(loading);
  if (isWaitingHere === waiting) isWaitingHere = undefined;
}
