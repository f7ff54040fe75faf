import { hide, show } from '../../platform/elements';
import { refreshPageHeight } from '../../platform/pages';
import { persistent } from '../../platform/stores';

/** The app's tab bar, where one is left, makes way for the cart's own footer. */
export function showTabBar(shown: boolean): void {
  if (persistent.get('layout') !== 'bottom') return;
  (shown ? show : hide)('footerbootom');
  refreshPageHeight();
}
