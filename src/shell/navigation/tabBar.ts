/** Who needs the place of the tab bar gets it here. In the other layouts there is none, and nothing happens. */
import { all, hide, show } from '../../platform/elements';
import { refreshPageHeight, removeFooterBars } from '../../platform/pages';
import { persistent, session } from '../../platform/stores';
import { whenLeft } from '../../platform/visits';
import { onTabBar } from '../layout';

/** The bar is fixed, or scrolls through all home entries. Some screens let one that scrolls stay. */
const BARS = { any: '#footerbootom', fixed: '.app_navigation_bottom' } as const;
type Kind = keyof typeof BARS;

export function showTabBar(): void {
  show(BARS.any);
  refreshPageHeight();
}

export function hideTabBar(kind: Kind = 'any'): void {
  hide(BARS[kind]);
  refreshPageHeight();
}

/** Hides the tab bar for as long as the user stays on the shown screen. */
export function hideTabBarHere(kind?: Kind): void {
  hideTabBar(kind);
  whenLeft(showTabBar);
}

/** Keeps the bar as it is: marked where the user is, or out of sight. The answer gives it back like that. */
export function keepTabBar(): () => void {
  const isHidden = document.getElementById('footerbootom')?.hidden;
  const marked = all('.bottomClass.ui-btn-active').map(({ id }) => id);
  const more = session.get('openPageIndex');
  return () => {
    for (const tab of all('.bottomClass')) tab.classList.toggle('ui-btn-active', marked.includes(tab.id));
    if (more === null) session.remove('openPageIndex');
    else session.set('openPageIndex', more);
    if (isHidden) hideTabBarHere();
    else showTabBar();
  };
}

/** Takes the tab bar away for a whole module: the next home screen builds it anew. */
export function takeTabBar(): void {
  if (!onTabBar()) return;
  persistent.set('hidebootomforce', 'true');
  removeFooterBars();
}
