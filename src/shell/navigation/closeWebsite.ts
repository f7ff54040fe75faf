import { hostRequest } from '../../platform/host';
import { activePage, showPreviousPage } from '../../platform/pages';
import { session } from '../../platform/stores';
import { withinVisit } from '../../platform/visits';
import { levelInView } from './screens';

/**
 * Has the host close its website view. The page below it is empty, so the one before it comes back: what opens next may
 * be another app, or nothing at all without a connection.
 */
export function closeWebsite(): void {
  hostRequest('removeWebSite:');
  if (activePage()?.id !== 'page8') return;
  withinVisit(showPreviousPage);
  // Who goes on from there returns to it, and not to the empty page.
  session.set(`pageContainer${levelInView()}`, activePage()?.id.replace('page', '') ?? '');
}
