import { hostRequest } from '../../platform/host';
import { activePage, showPreviousPage } from '../../platform/pages';
import { session } from '../../platform/stores';
import { withinVisit } from '../../platform/visits';
import { levelBelow, levelInView, returnToLevel } from './screens';

/**
 * Has the host close its website view. The page below it is empty, so the one before it comes back: what opens next may
 * be another app, or nothing at all without a connection.
 */
export function closeWebsite(): void {
  hostRequest('removeWebSite:');
  if (activePage()?.id !== 'page8') return;
  const level = levelInView();
  const below = levelBelow(level);
  if (below > 0) return withinVisit(() => returnToLevel(below));
  withinVisit(showPreviousPage);
  // Who goes on from the screen below the website returns to that screen, and not to the website's empty page.
  session.set(`pageContainer${level}`, activePage()?.id.replace('page', '') ?? '');
}
