import { commerce } from '../../commerce/state';
import { html, type Markup } from '../../platform/markup';
import { call } from '../../platform/operations';
import { appendHtml } from '../../shell/appendHtml';
import type { ContainerNumber } from '../../shell/navigation/screens';

/** Shows a screen below the module's header bar. */
export function showShopScreen(screen: Markup, holder: ContainerNumber, level: number, word = 'food'): void {
  appendHtml(html`${commerce.ecomHeader}${screen}`, holder, level, word);
  call('resetEcomHeader', level);
}
