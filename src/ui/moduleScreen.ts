import type { Markup } from '../platform/markup';
import { activePage } from '../platform/pages';
import { session } from '../platform/stores';
import { appendHtml } from '../shell/appendHtml';
import type { ContainerNumber } from '../shell/navigation/screens';

/**
 * A screen may stand several levels below the one it is opened from, as a product below the home. The levels between
 * get that screen's page, or the back key would show what an earlier visit has left there.
 */
export function showModuleScreen(screen: Markup, holder: ContainerNumber, level: number, word: string): void {
  const shown = activePage()?.id.replace('page', '');
  let isBetween = false;
  for (let above = 1; shown && above < level; above++) {
    if (isBetween) session.set(`pageContainer${above}`, shown);
    isBetween ||= session.get(`pageContainer${above}`) === shown;
  }
  appendHtml(screen, holder, level, word);
}
