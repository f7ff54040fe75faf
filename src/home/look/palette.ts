import { givenIn } from '../../platform/definition';
import { channels, inkOn, isLight } from '../../shell/look/colours';
import { state } from '../../shell/state';

/**
 * Hands the owner's colours to the style sheets: the text's, of which surfaces and lines are a tint, the page's and the
 * buttons'. What only depends on whether text is light or dark stands in `styles/appTheme.css`.
 */
export function setPalette(): void {
  const setting = (name: string): string | null => givenIn(state.masterData, name);
  const { style: theme, classList } = document.documentElement;
  const text = setting('pageTextColor') ?? '#fff';
  theme.setProperty('--ink', channels(text).join(' '));
  classList.toggle('dark-text', !isLight(text));
  classList.toggle('dark-entries', !isLight(setting('navTextColor') ?? '#fff'));
  theme.setProperty('--page-icon', setting('pageIconColor'));
  const page = setting('appBackground')?.trim() ?? '';
  theme.setProperty('--page', /^#[\da-f]{6}$/i.test(page) ? page : '');
  for (const [name, button] of [
    ['accent', setting('primaryButtonBgColor')],
    ['second', setting('secondaryButtonBgColor')],
  ]) {
    if (!button) continue;
    theme.setProperty(`--${name}`, button);
    theme.setProperty(`--on-${name}`, setting('buttonTextColor') ?? inkOn(button));
  }
}
