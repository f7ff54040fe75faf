/*
 * Checks which pictures the banner shows, and in which order, for several layouts and languages.
 */
import { expect, test } from 'vitest';
import { startHome } from '../../test/rooms/home';
import { startNow } from '../shell/start/getStarted';

test.each([
  ['en', { layout: 'matrix', layoutHeader: 'YES' }, ['a.png', 'b.png', 'c.png']],
  ['sa', { layout: 'list', layoutHeader: 'YES' }, ['c.png', 'b.png', 'a.png']],
  ['en', { layout: 'list', layoutHeader: 'NO' }, []],
  ['en', { layout: 'list', layoutHeader: 'YES', layoutOption: 'centered' }, []],
  ['en', { layout: 'list', layoutHeader: 'YES', navigationSlider: ' ' }, []],
])('The banner in the language %s %o', (lang, settings, pictures) => {
  startHome('AB', { lang, navigationSlider: 'a.png,b.png,c.png', ...settings });
  // A second build must not add the slides again.
  startNow();
  const slides = Array.from(document.querySelectorAll<HTMLElement>('#matrixHeader .item'));
  // The slice cuts url(" from the front and ") from the end, so url("a.png") becomes a.png.
  expect(slides.map((slide) => slide.style.backgroundImage.slice(5, -2))).toEqual(pictures);
});
