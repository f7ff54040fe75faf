import { givenIn } from '../../platform/definition';
import { channels, inkOn, isLight, liftBelow } from '../../shell/look/colours';
import { state } from '../../shell/state';

/**
 * Hands the theme's colours to the style sheets: the text's, of which surfaces and lines are a tint, the opposite
 * shades of pages and home entries, which keep them readable on pictures, and the buttons'.
 */
export function setPalette(): void {
  const setting = (name: string): string | null => givenIn(state.masterData, name);
  const theme = document.documentElement.style;
  const text = setting('pageTextColor') ?? '#fff';
  theme.setProperty('--ink', channels(text).join(' '));
  theme.setProperty('--shade', shadeOf(text));
  theme.setProperty('--nav-shade', shadeOf(setting('navTextColor') ?? '#fff'));
  theme.setProperty('--danger', isLight(text) ? '#ff8591' : '#c8102e');
  theme.setProperty('--good', isLight(text) ? '#6fdc9c' : '#17703c');
  theme.setProperty('--lift', liftBelow(text));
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

/** Black behind light colours, white behind dark ones. */
const shadeOf = (colour: string): string => (isLight(colour) ? '0 0 0' : '255 255 255');
