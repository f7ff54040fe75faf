import { hostRequest } from '../../platform/host';
import { activePage, showPreviousPage } from '../../platform/pages';
import { withinVisit } from '../../platform/visits';
import { isFirstOfWay, returnAlong, standIn } from './way';

/**
 * Has the host close its website view. The page below it is empty, so the one before it comes back: what opens next may
 * be another app, or nothing at all without a connection.
 */
export function closeWebsite(): void {
  hostRequest('removeWebSite:');
  if (activePage()?.id !== 'page8') return;
  withinVisit(() => {
    if (!isFirstOfWay()) return returnAlong();
    showPreviousPage();
    standIn(activePage());
  });
}
