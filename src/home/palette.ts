import { givenIn } from '../platform/definition';
import { channels, isLight } from '../shell/colours';
import { state } from '../shell/state';

/**
 * Hands the theme's colours to the style sheets: the text's, of which surfaces and lines are a tint, the opposite
 * shade, which keeps text readable on pictures, and the buttons'.
 */
export function setPalette(): void {
  const setting = (name: string): string | null => givenIn(state.masterData, name);
  const theme = document.documentElement.style;
  const text = setting('pageTextColor') ?? '#fff';
  theme.setProperty('--ink', channels(text).join(' '));
  theme.setProperty('--shade', isLight(text) ? '0 0 0' : '255 255 255');
  theme.setProperty('--danger', isLight(text) ? '#ff8591' : '#c8102e');
  const button = setting('primaryButtonBgColor');
  if (!button) return;
  theme.setProperty('--accent', button);
  theme.setProperty('--on-accent', setting('buttonTextColor') ?? (isLight(button) ? '#1c1a22' : '#fff'));
}
