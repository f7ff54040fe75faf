/*
 * Runs the whole build of the home screen on a simulated phone, where each letter given to
 * startHome stands for one entry. The tests compare the titles drawn in each layout and the
 * positions of the pages that were opened. Openings that come late are driven by advancing the
 * timers. Several tests build a second time, by startNow or getIndexData, to show what a build
 * clears and what it must not repeat.
 */
import { expect, test, vi } from 'vitest';
import { startHome, titles } from '../../test/rooms/home';
import { drawer } from '../platform/drawer';
import { call } from '../platform/operations';
import { persistent, session } from '../platform/stores';
import { startNow } from '../shell/start/getStarted';
import { state } from '../shell/state';
import { getIndexData } from './getIndexData';

const YES = 'YES';

// The tab bar has room for four of the seven entries and puts More after them, unless it scrolls.
// Image layouts get no nav-content wrapper even when centred, and "wheel" is drawn as a list.
test.each([
  ['bottom', {}, '#footerbootom.app_navigation_bottom > a', 'ABCDMore'],
  ['bottom', { more: ' ' }, '#footerbootom.app_navigation_bottom > a', 'ABCDMore'],
  ['bottom', { more: 'Mehr', moreBottomScroll: YES }, '.app_navigation_bottom_carousel #sync2 a', 'ABCDEFG'],
  ['slidemenu', {}, '#mainmenu > a', 'ABCDEFG'],
  ['list', {}, '#app_navigation_matrix.app_navigation_list > a.fixedList', 'ABCDEFG'],
  ['imglist', {}, '.app_navigation_imglist > a', 'ABCDEFG'],
  ['imgmatrix', {}, '.app_navigation_imgmatrix > a', 'ABCDEFG'],
  ['matrix2', {}, '#matrixBox.app_navigation_matrix2 a', 'ABCDEFG'],
  ['matrix', { layoutHeader: YES }, '#app_navigation_matrix.app_navigation_matrix > a', 'ABCDEFG'],
  ['list', { layoutOption: 'Centered' }, '.app_navigation_list > .nav-content > a', 'ABCDEFG'],
  ['imgmatrix', { layoutOption: 'Centered' }, '.app_navigation_imgmatrix > a', 'ABCDEFG'],
  ['wheel', {}, '.app_navigation_list > a', 'ABCDEFG'],
])('The layout %s %o holds the home entries, also after a second build', (layout, settings, where, all) => {
  const phone = startHome('ABCDEFG', { layout, autoLoadFirstPage: 'NO', ...settings });
  expect(titles(where)).toBe(all);
  // Entries left over from the first build would show up here as doubled titles.
  startNow();
  expect(titles(where)).toBe(all);
  // The third link must open position 2. Nothing else is in the list, as the automatic opening is
  // off and no time passes for the slide menu's.
  document.querySelectorAll<HTMLElement>(where)[2]?.click();
  expect(phone.opened).toEqual([2]);
});

// Of the grids only "matrix" opens a lone page, and only without the banner setting; tab bars open
// their first page however many there are.
test.each([
  ['bottom', 'AB', {}, [0]],
  ['bottom', 'AB', { autoLoadFirstPage: 'NO' }, []],
  ['bottom', 'AB', { moreBottomScroll: YES }, [0]],
  ['matrix', 'A', {}, [0]],
  ['matrix', 'AB', {}, []],
  ['matrix2', 'A', {}, []],
  ['matrix', 'A', { layoutHeader: YES }, []],
  ['list', 'A', {}, []],
])('The layout %s with %s %o opens its first page at once, or none', (layout, entries, settings, opened) => {
  const phone = startHome(entries, { layout, ...settings });
  expect(phone.opened).toEqual(opened);
  // Long enough to catch an opening that comes late or twice.
  vi.advanceTimersByTime(3000);
  expect(phone.opened).toEqual(opened);
});

test('The slide menu opens its first page a second later, but not after the return from a module', () => {
  const phone = startHome('AB', { layout: 'slidemenu', autoLoadFirstPage: 'NO' });
  // Together with the next step this pins the delay to 1000 ms; the slide menu opens its page
  // although autoLoadFirstPage is NO.
  vi.advanceTimersByTime(999);
  expect(phone.opened).toEqual([]);
  vi.advanceTimersByTime(1);
  expect(phone.opened).toEqual([0]);
  session.set('EcomSubMenu', 'true');
  getIndexData();
  vi.advanceTimersByTime(3000);
  expect([phone.opened, session.get('EcomSubMenu')]).toEqual([[0], 'true']);
});

test('The return from a directory that stands first doesn’t lead into it again, once', () => {
  const phone = startHome('AB', { layout: 'bottom', pageid: 'services,textpage' });
  session.set('backfromMenu', 'true');
  startNow();
  // The 0 is from the start; the first rebuild adds none and uses up the mark, so the second opens
  // the page again.
  expect(phone.opened).toEqual([0]);
  startNow();
  expect(phone.opened).toEqual([0, 0]);
});

/**
 * Drags from near the left edge to the right, which would pull an enabled slide menu open.
 */
function dragDrawer(): void {
  document
    .getElementById('content')
    ?.dispatchEvent(new PointerEvent('pointerdown', { isPrimary: true, clientX: 10 }));
  window.dispatchEvent(new PointerEvent('pointermove', { clientX: 250 }));
  window.dispatchEvent(new PointerEvent('pointerup', { clientX: 250 }));
}

test('An app of one page that opens by itself has neither tab bar nor slide menu', () => {
  startHome('A', { layout: 'bottom' });
  expect(document.querySelector('footer')).toBeNull();
  startHome('A', { layout: 'slidemenu' });
  dragDrawer();
  expect(drawer.state()).toBe('closed');
});

test.each(['list', 'bottom', 'matrix', 'slidemenu'])(
  'The sign-in of the whole app stands in place of the home screen in the layout %s',
  (layout) => {
    vi.stubGlobal('getLoginPage', () => '<form id="signIn"></form>');
    const phone = startHome('AB', { layout, autoLogin: 'true' });
    const holder = document.getElementById('contentHolder1') as HTMLElement;
    // Gives the delayed steps of the build time to run, as they could draw or open something over
    // the sign-in form.
    vi.advanceTimersByTime(3000);
    // A turn of the device, which lays a grid out again.
    session.set('orientationstatus', 'another');
    call('handleOrientationForViews');
    expect(holder.innerHTML).toBe('<form id="signIn"></form>');
    expect(document.getElementById('reload')?.hidden).toBe(true);
    expect(document.querySelectorAll('a[href]:not([hidden]) .pageIcon')).toHaveLength(0);
    expect(phone.opened).toEqual([]);

    // Once the lock is lifted, a rebuild must take the form away and draw the entries.
    state.resrictLogin = 'false';
    startNow();
    expect(document.getElementById('signIn')).toBeNull();
    expect(document.querySelectorAll('a .pageIcon').length).toBeGreaterThan(0);
  },
);

test('An app that locks after its slide menu was built opens neither the menu nor the first page', () => {
  const phone = startHome('AB', { layout: 'slidemenu' });
  // The first build's timer is still running when the lock comes, so it must not open the page
  // when it ends.
  Object.assign(state, { loginText: 'true', resrictLogin: 'true' });
  getIndexData();
  vi.advanceTimersByTime(3000);
  dragDrawer();
  expect([phone.opened, drawer.state()]).toEqual([[], 'closed']);
});

test('An app whose pages are all hidden says so', () => {
  // A blank first title is what makes the build stop with a message before it draws entries.
  const phone = startHome(' ');
  expect(phone.dialogs()[0]).toMatch(/^Alert!\s+We can not access your app/);
  expect(document.querySelector('.fixedList')).toBeNull();
});

test('An Arabic app reads from right to left, and no longer once it has changed its language', () => {
  const direction = () => [
    document.documentElement.dir,
    document.body.classList.contains('sa'),
    persistent.get('appLanguage'),
  ];
  startHome('AB', { lang: 'sa' });
  expect(direction()).toEqual(['rtl', true, 'sa']);
  startHome('AB', { lang: 'en' });
  expect(direction()).toEqual(['ltr', false, null]);
});
