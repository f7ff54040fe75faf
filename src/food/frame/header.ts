import { commerce } from '../../commerce/state';
import { html, type Markup } from '../../platform/markup';
import { call } from '../../platform/operations';
import { appendHtml } from '../../shell/appendHtml';
import type { ContainerNumber } from '../../shell/navigation/screens';

/** Shows a screen below the module's header bar. */
export function showFoodScreen(screen: Markup, holder: ContainerNumber, level: number, word = 'food'): void {
  appendHtml(html`${commerce.foodHeader}${screen}`, holder, level, word);
  call('resetFoodHeader', level);
}
