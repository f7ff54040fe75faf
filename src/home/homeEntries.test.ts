import { expect, test } from 'vitest';
import { loadStyles } from '../../test/phone';
import { startHome } from '../../test/rooms/home';

test.each<Record<string, string>>([
  { layout: 'matrix', layoutHeader: 'YES' },
  { layout: 'matrix', layoutHeader: 'YES', layoutOption: 'rounded' },
  { layout: 'matrix', layoutOption: 'rounded' },
  { layout: 'matrix2' },
  { layout: 'bottom' },
  { layout: 'list' },
  { layout: 'imglist' },
  { layout: 'slidemenu' },
])('Titles that the theme hides are there for readers of the screen alone: %o', async (settings) => {
  startHome('AB', { ...settings, hideLayout: 'text' });
  await loadStyles('structure', 'newUiCSS', 'matrix-list');
  const entry = Array.from(document.querySelectorAll('a')).find((link) => link.textContent?.trim() === 'A');
  const title = entry?.querySelector('span');
  const { clipPath, display } = getComputedStyle(title as Element);
  expect([clipPath, display === 'none']).toEqual(['inset(50%)', false]);
});
