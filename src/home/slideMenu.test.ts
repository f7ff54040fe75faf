/*
 * Checks the slide menu on a started home screen: the side it opens on, its width, its title and
 * its effect on the first page that opens by itself. The tests tap the real drawer button or open
 * the drawer directly, then compare the drawer's state with the requests that reached the host.
 */
import { expect, test, vi } from 'vitest';
import { startHome } from '../../test/rooms/home';
import { drawer } from '../platform/drawer';

const layout = 'slidemenu';

// The language decides the side, not the page: "sa" opens on the right on both pages.
test.each([
  ['index2', 'en', 'left'],
  ['index4', 'sa', 'right'],
  ['index2', 'sa', 'right'],
] as const)('The drawer button of %s in the language %s opens the menu on the %s', (page, lang, side) => {
  const phone = startHome('AB', { layout, lang }, { page });
  const button = document.getElementById('open-left') as HTMLElement;
  button.click();
  expect(drawer.state()).toBe(side);
  button.click();
  expect(drawer.state()).toBe('closed');
  button.click();
  // A tap on the page closes the menu that the third tap on the button opened, and the host hears
  // of it as it does from the button.
  document.getElementById('page1')?.click();
  expect(phone.requests()).toEqual([
    'slidemenuissue:fullindex',
    'slidemenuissue:zeroindex',
    'slidemenuissue:fullindex',
    'slidemenuissue:zeroindex',
  ]);
});

test('A compressed menu is 100 px wide', () => {
  startHome('AB', { layout, hideLayout: 'compress', navigationFont: 'verdana' });
  drawer.open('left');
  expect(document.getElementById('content')?.style.transform).toContain('100px');
  expect(document.getElementById('slideMenuBgColor')?.style.width).toBe('100px');
  // The class name is replaced before the navigation classes are added, so the list class must
  // come first.
  expect(document.getElementById('mainmenu')?.className).toMatch(/^app_navigation_slide_list .*verdana/);
});

// The first name keeps 25 characters. In the second, the text before the emoji has 24, and the
// emoji takes two code units, so a cut at 25 would halve it; it is dropped whole.
test.each([
  ['The Bakery Around the Corner', 'The Bakery Around the Cor...'],
  ['The Bakery in the Street🥐🍞', 'The Bakery in the Street...'],
])('The long name %s is cut in the title, but no emoji', (appName, title) => {
  startHome('AB', { layout, appName });
  expect(document.getElementById('pageTitle')?.textContent).toBe(title);
});

test('The first page that opens by itself waits for a menu that the user has opened', () => {
  const phone = startHome('AB', { layout });
  const button = document.getElementById('open-left') as HTMLElement;
  button.click();
  // Five seconds pass with the menu open and no page opens; once it is closed, entry 0 follows
  // within a second.
  vi.advanceTimersByTime(5000);
  expect([drawer.state(), phone.opened]).toEqual(['left', []]);
  button.click();
  vi.advanceTimersByTime(1000);
  expect(phone.opened).toEqual([0]);
});
