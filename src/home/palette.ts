import { givenIn } from '../platform/definition';
import { state } from '../shell/state';

/**
 * Hands the theme's colours to the style sheets: the text's, of which surfaces and lines are a tint, the opposite
 * shade, which keeps text readable on pictures, and the buttons'.
 */
export function setPalette(): void {
  const theme = document.documentElement.style;
  const text = channels(setting('pageTextColor') ?? '#fff');
  theme.setProperty('--ink', text.join(' '));
  theme.setProperty('--shade', isLight(text) ? '0 0 0' : '255 255 255');
  const button = setting('primaryButtonBgColor');
  if (!button) return;
  theme.setProperty('--accent', button);
  const readable = isLight(channels(button)) ? '#1c1a22' : '#fff';
  theme.setProperty('--on-accent', setting('buttonTextColor') ?? readable);
}

const setting = (name: string): string | null => givenIn(state.masterData, name);

/** Red, green and blue of any colour that the web view understands. */
function channels(colour: string): number[] {
  const context = document.createElement('canvas').getContext('2d');
  if (!context) return [255, 255, 255];
  context.fillStyle = colour;
  context.fillRect(0, 0, 1, 1);
  return Array.from(context.getImageData(0, 0, 1, 1).data.slice(0, 3));
}

/** The eye takes most of a colour's lightness from its green. */
const isLight = ([red = 0, green = 0, blue = 0]: number[]): boolean =>
  red * 0.299 + green * 0.587 + blue * 0.114 > 150;
