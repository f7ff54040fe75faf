/*
 * Draws the home screen with the real style sheets and measures how entry titles come out.
 */
import { expect, test } from 'vitest';
import { loadStyles } from '../../test/phone';
import { startHome } from '../../test/rooms/home';

/**
 * Finds the link by its exact trimmed text, so fetch the title before changing its words.
 */
const titleOf = (name: string) =>
  Array.from(document.querySelectorAll('a'))
    .find((link) => link.textContent?.trim() === name)
    ?.querySelector('span');

test.each<Record<string, string>>([
  { layout: 'matrix' },
  { layout: 'matrix', layoutHeader: 'YES' },
  { layout: 'matrix2' },
])('A long name below an icon ends in dots after three lines: %o', async (settings) => {
  startHome('AB', settings);
  await loadStyles('structure', 'newUiCSS', 'matrix-list');
  const title = titleOf('A') as HTMLElement;
  title.textContent = 'Harbour breakfast '.repeat(9);
  // The text is 162 characters long; content taller than its box proves that lines were really cut
  // off.
  const isCut = title.scrollHeight > title.clientHeight;
  expect([isCut, getComputedStyle(title).webkitLineClamp]).toEqual([true, '3']);
});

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
  // An inset of 50% from each side leaves nothing visible, while display "none" would also hide
  // the title from screen readers.
  const { clipPath, display } = getComputedStyle(titleOf('A') as Element);
  expect([clipPath, display === 'none']).toEqual(['inset(50%)', false]);
});
