/*
 * Walks through the app's navigation against a simulated host and checks where the back key leads.
 * A test starts a home screen with stubbed page entries, opens pages by position, link or tab, and
 * then presses back. It compares the page in view, the bars, the calls that the mocks received and
 * whether the app was asked to exit. Time is faked: delayed work runs when a test advances the
 * timers, mostly through settle and press, and steps without such a wait happen at the same
 * moment.
 */
import { expect, test, vi } from 'vitest';
import { startHome } from '../../../test/rooms/home';
import { shown } from '../../../test/screens';
import { forgetFormerUser } from '../../accounts/formerUser';
import { openWebPage } from '../../pages/openWebPage';
import { all } from '../../platform/elements';
import { html, tap } from '../../platform/markup';
import { call } from '../../platform/operations';
import { activePage, removeFooterBars, showPage } from '../../platform/pages';
import { pause } from '../../platform/pause';
import { session } from '../../platform/stores';
import { appendHtml, openScreen } from '../appendHtml';
import { loadScreen } from '../loadScreen';
import { getStarted, returnToHome } from '../start/getStarted';
import { state } from '../state';
import { onBackKeyDown } from './backKey';
import { closeWebsite } from './closeWebsite';
import { keepWithPage } from './keptValues';
import { openPage } from './openPage';
import { takeOver } from './takeOver';

/** An app whose pages all open by that step, once its home screen has opened what it opens by itself. */
async function appOf(layout: string, entries: string, open: (indexval: number) => void, settings = {}) {
  const phone = startHome(entries, { layout, ...settings });
  const [opened, exit] = [vi.fn(open), vi.fn()];
  phone.methods.exitApp = exit;
  vi.stubGlobal('gettextpage', opened);
  vi.stubGlobal('openPage', openPage);
  // The stubs have to be in place before this, because the home may open its first page by itself.
  // The wait that follows lets that call reach the mock before a test goes on.
  getStarted();
  await settle();
  return { opened, exit };
}

/**
 * Two seconds outlast the short delays of navigation but not a load of 5000 ms, so such a load is
 * still pending after a settle and a press, which make 4000 ms.
 */
const settle = () => vi.advanceTimersByTimeAsync(2000);
const press = () => {
  onBackKeyDown();
  return settle();
};
const firstScreen = () => appendHtml(html`first`, '', 1);

/**
 * Plays a module that takes the app over: the tab bar is gone before its screen is drawn, so the
 * way home has to bring it back.
 */
function openModule(): void {
  removeFooterBars();
  takeOver('foodordering');
  vi.stubGlobal('home', returnToHome);
  firstScreen();
}

// The last column selects the home's own entries, which must be in the document again after the
// way back.
test.each([
  ['a website as first tab', 'bottom', 'AB', () => openWebPage('https://a.example'), '#footerbootom a'],
  ['a module as first tab', 'bottom', 'AB', openModule, '#footerbootom a'],
  ['a module as only tab', 'bottom', 'A', openModule, '#footerbootom a'],
  ['a module as only tile', 'matrix', 'A', openModule, '#matrixBox a'],
  ['a module on top of the slide menu', 'slidemenu', 'AB', openModule, '#mainmenu a'],
])('The way back from %s does not open it again', async (_, layout, entries, open, entry) => {
  const { opened, exit } = await appOf(layout, entries, open);
  await press();
  // The one call is the automatic opening at the start. A second one, caused by the back key,
  // would put the user straight back into the website or module.
  expect([opened.mock.calls.length, activePage()?.id, exit.mock.calls.length]).toEqual([1, 'page1', 0]);
  expect(document.querySelector(entry)).not.toBeNull();
  await press();
  expect(exit).toHaveBeenCalledOnce();
});

test('The way back from a module in another tab leads to the first tab', async () => {
  const { opened } = await appOf('bottom', 'AB', openModule);
  openPage(1);
  await settle();
  await press();
  // Here the first tab does open anew: 0 at the start, 1 by hand, and 0 again through the back
  // key.
  expect(opened.mock.calls).toEqual([[0], [1], [0]]);
});

test('With tabs and an automatic first page, deeper pages and those behind More have their arrow', async () => {
  await appOf('bottom', 'ABCDEF', firstScreen);
  const hasArrow = () => document.getElementById('mainback')?.hidden === false;
  const seen = [hasArrow()];
  // These lie at levels 2 and 3. Back from level 3 stops at level 2, which must still show the
  // arrow, as must position 5, which is behind More.
  for (const level of [2, 3] as const) appendHtml(html`deeper`, level, level);
  await press();
  seen.push(hasArrow());
  openPage(5);
  await settle();
  expect([...seen, hasArrow()]).toEqual([false, true, true]);
});

test('After a look at a website the first screen of a tab still ends the app', async () => {
  const { exit, opened } = await appOf('bottom', 'ABCDEF', firstScreen);
  openPage(1);
  await settle();
  openWebPage('https://a.example');
  await press();
  expect([activePage()?.textContent, exit.mock.calls.length]).toEqual(['first', 0]);
  await press();
  expect([exit.mock.calls.length, opened.mock.calls.length]).toEqual([1, 2]);
});

test('Back on the home screen calls off the page that is still loading, and only then ends the app', async () => {
  const draw = vi.fn();
  const load = () => void loadScreen({ load: () => pause(5000), draw });
  const { exit } = await appOf('list', 'AB', load);
  openPage(1);
  await settle();
  await press();
  expect(exit).not.toHaveBeenCalled();
  // By now three waits, about 6000 ms, have passed since the load began. That is beyond its 5000,
  // so the uncalled draw shows that the load was called off and not just unfinished.
  await press();
  expect([exit.mock.calls.length, draw.mock.calls.length]).toEqual([1, 0]);
});

test('Back while the directory is still loading calls it off, and the tab in view stays', async () => {
  await appOf('bottom', 'ABCDEF', firstScreen);
  const returned = vi.fn();
  vi.stubGlobal('HomeDirectory', returned);
  // The entry of this type in pageTypes is getService, so position 1 now starts the slow load
  // instead of the text page's mock.
  state.PageID[1] = 'services';
  vi.stubGlobal('getService', () => void loadScreen({ load: () => pause(5000), draw() {} }));
  openPage(1);
  await settle();
  await press();
  expect([activePage()?.textContent, returned.mock.calls.length]).toEqual(['first', 0]);
});

test.each(['bottom', 'slidemenu', 'list'])(
  'Back from the page that an owner’s link has opened leads to the link (%s)',
  async (layout) => {
    const { exit } = await appOf(layout, 'ABCDEF', firstScreen);
    const link = html`<input><a href="#" ${tap('openPage', 2)}>Book</a>`;
    openPage(5);
    await settle();
    openScreen(link);
    const typed = shown('input')[0] as HTMLInputElement;
    typed.value = 'typed';
    shown('a')[0]?.click();
    await settle();
    const arrow = document.getElementById('mainback') as HTMLElement;
    expect([activePage()?.textContent, arrow.hidden]).toEqual(['first', false]);
    arrow.click();
    await settle();
    // The stored position is 5 again, that of the page with the link, although the link itself
    // opened 2.
    expect([shown('input')[0], session.get('pageIndex')]).toEqual([typed, '5']);
    expect(exit).not.toHaveBeenCalled();
    // Whoever then opens a page by its own entry has left the way of the link.
    shown('a')[0]?.click();
    await settle();
    openPage(3);
    await settle();
    await press();
    expect(shown('input')).toEqual([]);
  },
);

/** A page with a link to another page, in an app whose pages all open by that step. */
async function linkedTo(open: () => void, { layout = 'list', ...settings }: Record<string, string> = {}) {
  const { opened, exit } = await appOf(layout, 'ABCDEF', firstScreen, settings);
  const follow = () => {
    shown('a[href]')[0]?.click();
    return settle();
  };
  openPage(5);
  await settle();
  openScreen(html`<b>Offers</b><a href="#" ${tap('openPage', 2)}>Book</a>`);
  // Swapped in once the page with the link is drawn, so the given step applies to what is opened
  // from here on.
  opened.mockImplementation(open);
  return { follow, exit, text: () => shown('b')[0]?.textContent };
}

/**
 * Gives a text for a header bar, header link or tab, such as "mainback hidden", so that two states
 * compare as plain lists. Class names count only for those not hidden.
 */
const bars = () =>
  all('header.bar, header.bar > a, #footerbootom a').map(
    ({ id, hidden, className }) => `${id} ${hidden ? 'hidden' : className.trim()}`,
  );

const marked = () => document.querySelector('.bottomClass.ui-btn-active')?.id;

test.each([
  ['the app’s header', {}],
  ['a header of its own', { navigationBarType: 'none' }],
  ['its marked tab', { layout: 'bottom' }],
])('Back from a module that a link has opened, the page has %s as before', async (_, settings) => {
  const { follow, text } = await linkedTo(() => {
    takeOver('socialnetwork');
    openScreen(html`stream`, { pageName: 'food' });
  }, settings);
  const before = bars();
  await follow();
  // Without this check the last comparison would also pass if the module had never touched the
  // bars.
  expect(bars()).not.toEqual(before);
  await press();
  expect([text(), bars()]).toEqual(['Offers', before]);
});

test('Back while a link’s page is loading only calls it off', async () => {
  const { follow, text } = await linkedTo(() => void loadScreen({ load: () => pause(5000), draw() {} }));
  const before = bars();
  await follow();
  await press();
  expect([text(), bars()]).toEqual(['Offers', before]);
  // The page with the link was drawn over the first screen of position 5, so the second press
  // comes down to that screen.
  await press();
  expect(activePage()?.textContent).toBe('first');
});

test('A load that is called off on the home leaves what was opened last', async () => {
  await appOf('list', 'AB', firstScreen);
  openPage(1);
  await settle();
  await press();
  vi.stubGlobal('gettextpage', () => void loadScreen({ load: () => pause(5000), draw() {} }));
  openPage(0);
  await settle();
  await press();
  // Position 0 was called off before it drew anything, so the stored index is that of position 1
  // again.
  expect(session.get('pageIndex')).toBe('1');
});

test('The way from a page behind More leads to the More list again, also past a module', async () => {
  const { opened } = await appOf('bottom', 'ABCDEF', firstScreen);
  call('openIndexPage');
  opened.mockImplementation(() => openScreen(html`<b>Story</b><a href="#" ${tap('openPage', 2)}>News</a>`));
  openPage(5);
  await settle();
  opened.mockImplementation(openModule);
  shown('a[href]')[0]?.click();
  await settle();
  await press();
  expect(shown('b')[0]?.textContent).toBe('Story');
  await press();
  expect([activePage()?.id, shown('#app_navigation_matrix a').length]).toEqual(['page1', 2]);
});

// The columns are the tab's step, what the user does next, the tab marked after that, and the
// exits after one more back key. The mark is on classActive4 while a page behind More is open.
test.each([
  ['that opens has the mark, and back ends the app', firstScreen, () => {}, 'classActive1', 1],
  ['that opens nothing gives it back its bars', () => {}, () => shown('b')[0]?.click(), 'classActive4', 0],
  [
    'that is called off gives it back its bars',
    () => void loadScreen({ load: () => pause(5000), draw() {} }),
    press,
    'classActive4',
    0,
  ],
])('After a website on a page behind More a tab %s', async (_, open, goOn, tab, exits) => {
  const { opened, exit } = await appOf('bottom', 'ABCDEF', () => openScreen(html`<b>Address</b>`));
  call('openIndexPage');
  openPage(5);
  await settle();
  const before = bars();
  openWebPage('https://a.example');
  await settle();
  opened.mockImplementation(open);
  document.getElementById('classActive1')?.click();
  await settle();
  expect(marked()).toBe('classActive1');
  await goOn();
  expect(marked()).toBe(tab);
  if (exits === 0) expect(bars()).toEqual(before);
  await press();
  expect(exit).toHaveBeenCalledTimes(exits);
});

test('After a website a tab that is a website itself has the mark', async () => {
  await appOf('bottom', 'ABC', firstScreen);
  openWebPage('https://a.example');
  await settle();
  state.PageID[1] = 'website';
  vi.stubGlobal('getwebsite', () => {
    // The old website closes while the new one opens, and that must not hand the mark back to the
    // former tab.
    closeWebsite();
    openWebPage('https://b.example');
  });
  document.getElementById('classActive1')?.click();
  await settle();
  expect(marked()).toBe('classActive1');
});

test('The tab of the page that a link has opened begins a new way', async () => {
  const { follow, exit } = await linkedTo(firstScreen, { layout: 'bottom' });
  await follow();
  // The link opened this same position 2. The tap on its tab drops the way back to the link, so
  // the next back key ends the app.
  document.getElementById('classActive2')?.click();
  await settle();
  await press();
  expect(exit).toHaveBeenCalledOnce();
});

test('After many links in a row the newest pages come back, and the oldest are passed over', async () => {
  let [count, back] = [0, 0];
  const { follow, text } = await linkedTo(() => {
    // The count goes up before the link is built: page 1, opened at position 2, links to 3, and
    // page 2, opened at 3, links to 2. So no page links to its own position.
    openScreen(html`<b>${++count}</b><a href="#" ${tap('openPage', 2 + (count % 2))}>Next</a>`);
  });
  for (let n = 0; n < 30; n++) await follow();
  for (; activePage()?.id !== 'page1'; back++) {
    // After the first press page 29 is due, after the second page 28, and so on without a gap
    // until the home appears.
    if (back > 0) expect(text()).toBe(String(30 - back));
    await press();
  }
  expect(back).toBeGreaterThan(15);
});

test('After a logout no way leads back to what the former user had open', async () => {
  const { follow, text } = await linkedTo(firstScreen);
  await follow();
  forgetFormerUser();
  await press();
  expect([activePage()?.id, text()]).toEqual(['page1', undefined]);
});

test('A tab that opens nothing in the app leaves the screen in view its arrow and its way back', async () => {
  const { exit } = await appOf('bottom', 'ABCDEF', firstScreen);
  openPage(5);
  await settle();
  vi.stubGlobal('gettextpage', () => {});
  openPage(1);
  await settle();
  expect(document.getElementById('mainback')?.hidden).toBe(false);
  await press();
  expect([activePage()?.id, exit.mock.calls.length]).toEqual(['page1', 0]);
});

test.each([
  ['one that has opened nothing', () => {}, () => shown('b')[0]?.click()],
  ['the way back from it', firstScreen, press],
])('What the taps of a page read beside its screens is its own again after %s', async (_, open, goOn) => {
  const values = { section: 'first' };
  keepWithPage(values);
  const { opened } = await appOf('list', 'ABC', () => {
    openScreen(html`<b>Story</b><a href="#" ${tap('openPage', 2)}>News</a>`);
  });
  openPage(1);
  await settle();
  opened.mockImplementation(() => {
    values.section = 'second';
    open();
  });
  shown('a[href]')[0]?.click();
  await settle();
  // The step changes the value before it draws, so even an opening that shows nothing leaves the
  // other page's value behind until goOn runs.
  expect(values.section).toBe('second');
  await goOn();
  expect(values.section).toBe('first');
});

test.each([
  ['the page change that follows the back key', () => onBackKeyDown(), () => {}],
  ['the closing of a website', () => showPage('page8'), closeWebsite],
])('A screen that is loading outlasts %s', async (_, before, meanwhile) => {
  await appOf('list', 'AB', firstScreen);
  firstScreen();
  // Nothing is awaited here: the delayed part of the back key runs when the load has already
  // begun, and must not call it off.
  before();
  const drawn = loadScreen({ load: () => pause(500), draw() {} });
  meanwhile();
  await settle();
  expect(await drawn).toBe(true);
});

test('A screen that is drawn right after the back key stays', async () => {
  await appOf('list', 'AB', firstScreen);
  firstScreen();
  onBackKeyDown();
  // Container 2 belongs to page3. It is drawn before the back key's delayed page change, which
  // must not cover it.
  appendHtml(html`next`, 2, 1);
  await settle();
  expect(activePage()?.id).toBe('page3');
});

test('The slide menu’s first page does not overtake a tap', async () => {
  startHome('AB', { layout: 'slidemenu' });
  const opened = vi.fn();
  vi.stubGlobal('gettextpage', opened);
  vi.stubGlobal('openPage', openPage);
  // There was no wait since the start, so the menu's automatic opening is still due. The tap has
  // to win over it, or the mock would also be called with 0.
  openPage(1);
  await settle();
  expect(opened.mock.calls).toEqual([[1]]);
});

test('A module’s "Home" leaves no header bar in an app that has none', () => {
  startHome('AB', { layout: 'list', navigationBarType: 'none', autoLoadFirstPage: 'NO' });
  firstScreen();
  expect(document.querySelector('header.bar')).not.toBeNull();
  returnToHome();
  expect(document.querySelector('header.bar')).toBeNull();
});

test.each(['bottom', 'slidemenu', 'list'])(
  'A link that opens its page only at the second tap is on the way back, too (%s)',
  async (layout) => {
    const { opened, exit } = await appOf(layout, 'ABCDEF', firstScreen);
    openPage(0);
    await settle();
    openScreen(html`<b>Offers</b><a href="#" ${tap('openPage', 1)}>Book</a>`);
    // The first time there is no connection.
    opened.mockImplementation(() => {});
    // The first tap runs the empty step, the second runs firstScreen. The tap that failed must not
    // keep the second one from putting the page with the link on the way back.
    for (let taps = 0; taps < 2; taps++) {
      shown('a[href]')[0]?.click();
      await settle();
      opened.mockImplementation(firstScreen);
    }
    expect(activePage()?.textContent).toBe('first');
    await press();
    expect([shown('b')[0]?.textContent, exit.mock.calls.length]).toEqual(['Offers', 0]);
  },
);

test('A link to a tab that has opened nothing leaves the way back of the page behind More as it was', async () => {
  const { opened, exit } = await appOf('bottom', 'ABCDEF', firstScreen);
  openPage(5);
  await settle();
  openScreen(html`<i>words</i><a href="#" ${tap('openPage', 1)}>Book</a>`, { inPlaceOf: '.page' });
  opened.mockImplementation(() => {});
  shown('a[href]')[0]?.click();
  await settle();
  shown('i')[0]?.click();
  await press();
  expect(exit).not.toHaveBeenCalled();
});

test('After a logout the module’s home, drawn above the first level, has nothing of the former user below it', async () => {
  const home = () => appendHtml(html`stories`, 2, 2);
  await appOf('list', 'AB', home);
  openPage(1);
  await settle();
  forgetFormerUser();
  // The module's home is at level 2 again. Back has to pass over anything remembered from before
  // the logout and show page1.
  home();
  await press();
  expect(activePage()?.id).toBe('page1');
});

test.each(['bottom', 'slidemenu'])('A key that is hit twice does not end the app (%s)', async (layout) => {
  const { exit } = await appOf(layout, 'ABCDEF', firstScreen);
  openPage(0);
  await settle();
  openScreen(html`deeper`);
  onBackKeyDown();
  // The second key comes 50 ms after the first. The first one leads from the deeper screen to the
  // first; a second one counted in full would end the app.
  await vi.advanceTimersByTimeAsync(50);
  await press();
  expect([activePage()?.textContent, exit.mock.calls.length]).toEqual(['first', 0]);
});

test('The way back from a website in a tab shows the first tab also after the More list and a module', async () => {
  const { opened } = await appOf('bottom', 'ABCDEF', firstScreen);
  call('openIndexPage');
  await settle();
  opened.mockImplementation(openModule);
  openPage(5);
  await settle();
  // Back from a module in another tab opens the first tab through the mock, so the step has to be
  // a plain screen again before the key is pressed.
  opened.mockImplementation(firstScreen);
  await press();
  expect(activePage()?.textContent).toBe('first');
  opened.mockImplementation(() => openWebPage('https://a.example'));
  openPage(1);
  await settle();
  opened.mockImplementation(firstScreen);
  await press();
  expect(activePage()?.textContent).toBe('first');
});

test.each([
  ['a tab', [1, 2, 3]],
  ['the first tab', [1, 2, 'back', 3]],
  ['a page that it links to', [1, 'link', 3]],
])('The page that comes back from under a website in %s has its own values', async (_, road) => {
  const values = { section: '' };
  keepWithPage(values);
  // Indexed by position: 0 and 2 open websites, 1 draws the list, and 3 draws nothing.
  const sections = ['website', 'list', 'website', 'player'];
  const { opened } = await appOf('bottom', 'ABCD', () => {});
  opened.mockImplementation((indexval) => {
    values.section = sections[indexval] ?? '';
    if (values.section === 'list') appendHtml(html`first<a href="#" ${tap('openPage', 2)}></a>`, '', 1);
    if (values.section === 'website') openWebPage('https://a.example');
  });
  // On the road 1, 2, 3 the value goes from list to website to player, while the list stays the
  // page in view underneath. Back on the second road leads to position 0, which is a website as
  // well.
  for (const step of road) {
    if (step === 'back') onBackKeyDown();
    else if (step === 'link') shown('a[href]')[0]?.click();
    else openPage(step);
    await settle();
  }
  // The tap on the page is what gives it back its own value, list, in place of the one set by the
  // last step.
  activePage()?.click();
  expect([activePage()?.textContent, values.section]).toEqual(['first', 'list']);
});
