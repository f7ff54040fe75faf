/*
 * Opens screens with `appendHtml` on a simulated phone and checks where they land, what the
 * session records and which header buttons show. The stores and `state` are filled before the
 * call, because the drawing and the header go by them. Both ways through `appendHtml` are covered:
 * the shared header bar, and a bar of the page's own when `hideHeaderBar` is "true".
 */
import { expect, test } from 'vitest';
import { loadStyles, startPhone } from '../../test/phone';
import { html } from '../platform/markup';
import { activePage, addHeaderBar, showPage } from '../platform/pages';
import { persistent, session } from '../platform/stores';
import { appendHtml } from './appendHtml';
import { headerBar } from './header/headerBar';
import { setHeaderImage } from './header/headerLook';
import { holderOf } from './navigation/screens';
import { state } from './state';

/**
 * The order here is the order in which `shownButtons` lists what it finds, so the expected texts
 * below have to keep to it.
 */
const BUTTONS = ['logo', 'mainback', 'mainbackfoodecom', 'shopmenu', 'reload', 'bookmark'];

/**
 * An id that isn't in the document gives undefined instead of false and counts as not shown. The
 * suffix serves only the search: with "2" it looks for "mainback2" but still returns "mainback".
 */
const shownButtons = (suffix = '') =>
  BUTTONS.filter((id) => document.getElementById(id + suffix)?.hidden === false).join(' ');

test('A screen fills its holder and is recorded for the back key', () => {
  startPhone({ definition: '' });
  session.set('appPageCsize', 'bigContent');
  // Text left over in the holder shows that a screen replaces the content and isn't added to it.
  document.getElementById('contentHolder3')?.append('Earlier');
  appendHtml(html`<p>First</p>`, '', 1);
  appendHtml(html`<p>Third</p>`, 3, '3');
  const holder = document.getElementById('contentHolder3');
  expect([holder?.textContent, holder?.className]).toEqual(['Third', 'page-content bigContent']);
  expect(document.getElementById('contentHolder')?.textContent).toBe('First');
  expect(activePage()?.id).toBe('page4');
  // `onBackKeyDown` builds the id of the page to return to from these records. Level 1 was drawn
  // on page2 and level 3 on page4, hence "2" and "4"; the level itself is kept as text.
  const keys = ['pageLevel', 'pageContainer1', 'pageContainer3'] as const;
  expect(keys.map((key) => session.get(key))).toEqual(['3', '2', '4']);
});

// A blank and a pair of names are both values that `classList.add` throws on when it gets them as
// one class. The size reaches the header through the definition and the page through the session,
// so both are set.
test.each([' ', 'bigContent bold'])('The size "%s" of a definition keeps no screen from opening', (size) => {
  startPhone({ definition: `<headerBarSize>${size}</headerBarSize>` });
  addHeaderBar(headerBar({ suffix: '', title: 'Shop' }));
  session.set('appPageCsize', size);
  appendHtml(html`<p>First</p>`, '', 1);
  setHeaderImage();
  expect(activePage()?.innerText).toBe('First');
});

test('A screen opens at its top, however far the last one in its page was scrolled', async () => {
  startPhone({ definition: '' });
  // `scrollTo` moves only an element that overflows a box of its own, which takes the structure
  // styles and the tall paragraph.
  await loadStyles('structure');
  const tall = html`<p style="height:3000px"></p>`;
  appendHtml(tall, '', 1);
  activePage()?.scrollTo(0, 900);
  showPage('page1');
  // Reading a box forces a layout, so the change to page1 takes effect before page2 is opened
  // again. Otherwise the two changes could merge and the scroll position would never be put to the
  // test.
  document.body.getBoundingClientRect();
  appendHtml(tall, '', 1);
  expect([activePage()?.id, activePage()?.scrollTop]).toEqual(['page2', 0]);
});

interface Place {
  layout: string;
  entries?: string[];
  position?: number;
  library?: true;
}

// With the layout "bottom", the back arrow depends on the position and the number of entries:
// position 4 shows it with the two default entries, but the logo with five.
test.each<[Place, number, string | undefined, string]>([
  [{ layout: 'bottom', position: 3 }, 1, undefined, 'logo reload'],
  [{ layout: 'bottom', position: 4 }, 1, undefined, 'mainback reload'],
  [{ layout: 'bottom', position: 4, entries: Array(5).fill('about') }, 1, undefined, 'logo reload'],
  [{ layout: 'list' }, 1, undefined, 'mainback reload'],
  [{ layout: 'list', entries: ['website'] }, 1, undefined, 'logo reload'],
  [{ layout: 'list', library: true }, 1, undefined, 'mainback bookmark'],
  [{ layout: 'list' }, 2, undefined, 'mainback mainbackfoodecom reload'],
  [{ layout: 'slidemenu' }, 1, undefined, 'reload'],
  [{ layout: 'slidemenu' }, 2, undefined, 'mainback'],
  [{ layout: 'list' }, 1, 'food', 'shopmenu reload'],
  [{ layout: 'list' }, 2, 'food', 'mainbackfoodecom'],
  [{ layout: 'slidemenu' }, 2, 'food', 'mainback'],
  [{ layout: 'bottom', position: 0 }, 1, 'socialAppLogin', 'logo reload'],
  [{ layout: 'matrix' }, 1, 'socialAppLogin', 'mainback reload'],
])('The header buttons on %o at level %i for a page named %s', (place, level, name, buttons) => {
  const { layout, entries = ['about', 'menu'], position = 0, library } = place;
  startPhone({ page: layout === 'slidemenu' ? 'index2' : 'index', definition: '' });
  // The slide menu's rows expect buttons although no bar is added for them, so these have to come
  // with the start page index2.
  if (layout !== 'slidemenu') addHeaderBar(headerBar({ suffix: '', title: 'Shop' }));
  persistent.set('layout', layout);
  session.set('pageIndex', String(position));
  state.PageID = entries;
  if (library) session.set('ereaderPage', 'true');
  appendHtml(html`<p>Page</p>`, '', level, name);
  expect(shownButtons()).toBe(buttons);
  // The mark holds for one screen: the header still finds it and shows the bookmark, then
  // `appendHtml` removes it. Left in place, it would affect the next screen too.
  expect(session.get('ereaderPage')).toBeNull();
});

test.each<[string, number, number | '', number, string | undefined, string]>([
  ['a tab', 2, '', 1, undefined, ''],
  ['a page behind a tab', 2, 2, 2, undefined, 'mainback2 reload2'],
  ['a page of the More list', 7, '', 1, undefined, 'mainback reload'],
  ['a module’s home', 2, '', 1, 'ecom', 'shopmenu reload'],
])('In an app without a header bar, the bar of %s', (_, position, holder, level, name, buttons) => {
  startPhone({ definition: '' });
  session.set('hideHeaderBar', 'true');
  session.set('pageIndex', String(position));
  persistent.set('layout', 'bottom');
  persistent.set('AppName', 'The best cakes in the town');
  addHeaderBar(html`<header class="bar" id="old"></header>`);
  appendHtml(html`<p>Page</p>`, holderOf(holder || 1), level, name);
  // Puts the holder's number behind each id, so "mainback reload" in holder 2 is compared as
  // "mainback2 reload2"; the empty holder changes nothing.
  const shown = shownButtons(String(holder)).replaceAll(/\w+/g, (id) => id + holder);
  expect(shown).toBe(buttons);
  const titles = Array.from(document.querySelectorAll('header.bar h1'), (title) => title.textContent);
  // The name has 26 characters and is cut to 25 before the dots. A tab without buttons gets no bar
  // at all, yet the old bar has to go there as well.
  expect(titles).toEqual(buttons ? ['The best cakes in the tow...'] : []);
  expect(document.getElementById('old')).toBeNull();
  expect(activePage()?.textContent).toBe('Page');
});
