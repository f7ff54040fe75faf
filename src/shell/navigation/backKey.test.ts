/*
 * Presses the back key on simulated phones and checks where it leads: a page up, the home screen,
 * a module's own operation, or the end of the app. `phoneOn` sets up the layout and the home
 * entries and stubs the operations, and `goDown` then builds the pages to return from. The outcome
 * is read from the record of calls, the page in view and the session's `pageLevel`. Steps between
 * pages take time, so many tests wait for the page before they go on.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { startPhone, until } from '../../../test/phone';
import { html } from '../../platform/markup';
import { activePage, addHeaderBar, showPage } from '../../platform/pages';
import { persistent, session } from '../../platform/stores';
import { appendHtml } from '../appendHtml';
import { headerBar } from '../header/headerBar';
import { headerButtons } from '../header/headerButtons';
import type { PageType } from '../pageTypes';
import { state } from '../state';
import { onBackKeyDown } from './backKey';
import { holderOf } from './screens';
import { takeOver } from './takeOver';
import { returnToScreenBelow } from './way';

// Stubbed globals outlive a test, and a stub left behind would write into the record of an earlier
// phone.
afterEach(() => vi.unstubAllGlobals());

const MODULE_OPERATIONS = [
  'paymentSuccess',
  'saveNotes',
  'editNotes',
  'readUnread_news',
  'homeecom',
  'home',
  'homeNews',
  'HomeDirectory',
  'openIndexPage',
] as const;

/** A phone on a layout, with the home entries of those types, and a record of what the back key calls. */
function phoneOn(layout: string, entries: string[] = ['about', 'menu'], settings = '') {
  const phone = startPhone({ definition: `<home>${settings}</home>` });
  persistent.set('layout', layout);
  state.PageID = entries;
  const called: string[] = [];
  for (const name of MODULE_OPERATIONS) {
    // Name and arguments become one string, so a call of `editNotes` with the id n7 is recorded as
    // "editNotes n7".
    vi.stubGlobal(name, (...args: string[]) => called.push([name, ...args].join(' ')));
  }
  phone.methods.exitApp = () => called.push('exit');
  addHeaderBar(headerBar({ suffix: '', title: 'Shop' }));
  headerButtons({ logo: true });
  showPage('page1');
  return { phone, called };
}

/** Opens pages down to a level, each in the holder of its level. */
function goDown(levels: number, position: number | string = 0): void {
  // The position of the home entry that the pages were opened from: a number for an entry of the
  // home screen, or a text such as "news_1_1" for a page without a tab.
  session.set('pageIndex', String(position));
  for (let level = 1; level <= levels; level++) {
    appendHtml(html`<p>Level ${level}</p>`, holderOf(level), level);
  }
}

const visible = () =>
  ['logo', 'mainback', 'mainbackfoodecom', 'shopmenu', 'reload', 'bookmark'].filter(
    (id) => document.getElementById(id)?.hidden === false,
  );

// The columns are the layout, the levels opened, the position of the entry, further settings of
// the definition, and the one call expected. Positions count from 0, so 3 is the fourth tab and
// still ends the app, while 4 leads to `openIndexPage` unless the tab bar scrolls.
test.each<[string, string, number, number, Record<string, string>, string]>([
  ['right after the start', 'list', 0, 0, {}, 'exit'],
  ['on the slide menu', 'slidemenu', 1, 0, {}, 'exit'],
  ['on one of the first tabs', 'bottom', 1, 3, {}, 'exit'],
  ['on a page behind the first tabs', 'bottom', 1, 4, {}, 'openIndexPage'],
  ['in a tab bar that scrolls', 'bottom', 1, 4, { moreBottomScroll: 'YES' }, 'exit'],
  ['where "No" is written another way', 'bottom', 1, 0, { moreBottomScroll: 'No' }, 'exit'],
])('At the first level, %s', (_, layout, levels, position, settings, outcome) => {
  const elements = Object.entries(settings).map(([name, value]) => `<${name}>${value}</${name}>`);
  const { called } = phoneOn(layout, undefined, elements.join(''));
  goDown(levels, position);
  onBackKeyDown();
  expect(called).toEqual([outcome]);
});

test('It goes up level by level, shows the buttons of each, and ends the app at the home screen', async () => {
  const { phone, called } = phoneOn('list');
  goDown(3);
  const seen: unknown[] = [];
  for (const page of ['page3', 'page2', 'page1']) {
    onBackKeyDown();
    // The page changes some time after the press, and the level and buttons are read once it is in
    // view.
    await until(page, () => activePage()?.id === page);
    seen.push([session.get('pageLevel'), ...visible()]);
  }
  // A page's number is one above its level: three levels down the user is on page4, and the first
  // press shows page3 at level 2.
  expect(seen).toEqual([
    ['2', 'mainback', 'mainbackfoodecom', 'reload'],
    ['1', 'mainback', 'reload'],
    ['0', 'logo', 'reload'],
  ]);
  expect(phone.requests()).toEqual(Array(3).fill('removewebsitewithoutads:'));
  // The second press of a hasty finger.
  onBackKeyDown();
  // At the home screen a press would end the app, but this one comes while the step back is still
  // running and has no effect. Once `isGoingBack` is off, the same press gives "exit".
  expect(called).toEqual([]);
  await until('the end of the step back', () => !state.isGoingBack);
  onBackKeyDown();
  expect(called).toEqual(['exit']);
});

// From page4 one tap leads to page3 and the key on to page2; two taps lead to page2 and the key on
// to page1.
test.each([
  [1, 'page2'],
  [2, 'page1'],
])('After %d taps on a module’s back arrow the key goes on from the screen in view', async (taps, page) => {
  phoneOn('list');
  goDown(3);
  for (let tap = 0; tap < taps; tap++) returnToScreenBelow();
  onBackKeyDown();
  await until(page, () => activePage()?.id === page);
});

test('In an app without a header bar, the bar of a deeper page goes with it', async () => {
  phoneOn('bottom');
  session.set('hideHeaderBar', 'true');
  goDown(2);
  expect(document.getElementById('mainback2')?.hidden).toBe(false);
  document.getElementById('mainback2')?.click();
  await until('the tab’s page', () => activePage()?.id === 'page2');
  expect(document.querySelector('header.bar')).toBeNull();
});

test('A level that no page was drawn for gives way to the home screen', async () => {
  phoneOn('list');
  // Nothing was drawn for levels 1 to 3, so there is no page one level up, and the key has to end
  // at level 0 instead of 3.
  appendHtml(html`<p>Deep</p>`, 4, 4);
  onBackKeyDown();
  await until('the home screen', () => activePage()?.id === 'page1');
  expect([session.get('pageLevel'), ...visible()]).toEqual(['0', 'logo', 'reload']);
});

test('In a tab bar a page without a tab returns to the first tab, or to the More list when that is open', async () => {
  phoneOn('bottom');
  const opened = vi.fn();
  // The first entry of `phoneOn` is "about", and a call of this function shows that its tab has
  // been opened.
  vi.stubGlobal('getAboutUs', opened);
  goDown(1, 'news_1_1');
  onBackKeyDown();
  await until('the first tab', () => opened.mock.calls.length === 1);
  const home = document.getElementById('contentHolder1') as HTMLElement;
  // A section in the first holder stands for the open More list, and the same press now leads to
  // page1 instead of the first tab.
  home.innerHTML = '<section>More</section>';
  goDown(1, 'news_1_1');
  onBackKeyDown();
  await until('the More list', () => activePage()?.id === 'page1');
});

test.each<[PageType, number, string, string]>([
  ['ecommerce', 1, 'homeecom', 'ecomOpen'],
  ['foodordering', 1, 'home', 'foododring'],
  ['news', 2, 'homeNews', 'newsOpen'],
  ['services', 1, 'HomeDirectory', 'directoryOpen'],
])('The first screen of %s returns through the module’s own home', (type, level, outcome, mark) => {
  const { called } = phoneOn('list');
  takeOver(type);
  appendHtml(html`First`, '', level);
  appendHtml(html`Deeper`, 3, level + 1);
  const isOpen = () => localStorage.getItem(mark);
  onBackKeyDown();
  // The first press only goes from the deeper screen to the module's first one, so no home is
  // called yet and the module still counts as open.
  expect([called, isOpen()]).toEqual([[], 'true']);
  onBackKeyDown();
  expect(called).toEqual([outcome]);
  // The stubbed home shows no page, so the test goes to page1 itself before it reads the mark
  // again.
  showPage('page1');
  expect(isOpen()).toBe('false');
});

test('The result of an order takes the key', () => {
  const { called } = phoneOn('list');
  goDown(3);
  persistent.set('successonback', 'true');
  onBackKeyDown();
  // The level stays at 3: the key calls `paymentSuccess` and doesn't go up as well.
  expect([called, session.get('pageLevel')]).toEqual([['paymentSuccess'], '3']);
});

test('An open article takes one press: its marks are refreshed, then the page goes up', async () => {
  phoneOn('list');
  // The stub presses the key again once the marks are done. That second pass has to go up from
  // level 3 to 2 without calling the refresh again.
  vi.stubGlobal('readUnread_news', () => onBackKeyDown());
  goDown(3);
  session.set('newsDetailsId', '17');
  onBackKeyDown();
  await until('the list of news', () => activePage()?.id === 'page3');
  expect(session.get('pageLevel')).toBe('2');
});

test.each([
  ['saves a note', 'notevalue', 'Milk', true, ['saveNotes']],
  ['keeps a note on screen', 'notevalue', 'Milk', false, []],
  ['saves a changed note', 'notevalueedit', 'Milk', true, ['editNotes n7']],
  ['leaves an empty note', 'notevalue', '', true, ['up']],
])('The question about an open note %s', (_, field, note, answer, outcome) => {
  const { called } = phoneOn('list');
  const question = vi.spyOn(window, 'confirm').mockReturnValue(answer);
  // The two flags tell a new note from a changed one, and exactly one of them is set for each row,
  // by the field that the note stands in.
  state.addnotesflag = field === 'notevalue';
  state.editnotesflag = !state.addnotesflag;
  state.editid = 'n7';
  appendHtml(html`<p>Notes</p>`, '', 1);
  appendHtml(html`<textarea id="${field}">${note}</textarea>`, 3, 2);
  onBackKeyDown();
  // Going up calls none of the stubs, so it is added to the record by hand when the level has
  // dropped from 2 to 1.
  if (session.get('pageLevel') === '1') called.push('up');
  expect(called).toEqual(outcome);
  // An empty note is left without a question.
  expect(question).toHaveBeenCalledTimes(note ? 1 : 0);
  question.mockRestore();
});
