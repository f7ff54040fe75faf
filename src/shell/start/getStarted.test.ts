/*
 * Checks what `getStarted` makes of an app definition: the lists of home entries, the sign-in
 * flag, the wait for the terms and the repair of the slide menu. Most tests go through `start`,
 * which boots a phone with the definition and counts the calls of `getIndexData`, the last step of
 * `startNow`.
 */
import { expect, test, vi } from 'vitest';
import { smallDefinition } from '../../../test/definition';
import { startPhone } from '../../../test/phone';
import { persistent } from '../../platform/stores';
import { state } from '../state';
import { getStarted } from './getStarted';

/** Starts with a definition; what the host was told, and whether the home screen was built. */
function start(definition: string) {
  // A new mock for each start, so `built` counts the home screens of that start alone.
  const getIndexData = vi.fn();
  Object.assign(window, { getIndexData });
  const phone = startPhone({ definition });
  getStarted();
  return { phone, built: getIndexData.mock.calls.length };
}

test('Each home entry knows how many earlier ones have its page type', () => {
  start(smallDefinition({ pageid: 'textpage,formbuilder,textpage,about, about,textpage' }));
  // The third "textpage" has two earlier ones, hence 2. " about" keeps its leading space and so
  // doesn't count as a repeat of "about".
  expect(state.PageIndex).toEqual([0, 0, 1, 0, 0, 2]);
});

// There are three pages. With more pieces than pages, a comma before a space belongs to the title;
// "Food, Contact, News" has just three pieces, so it is split there and keeps its spaces. A
// missing title becomes empty.
test.each([
  ['Food, Drinks,Contact,News', ['Food, Drinks', 'Contact', 'News']],
  ['Bread, Cakes, Tarts,Contact,News', ['Bread, Cakes, Tarts', 'Contact', 'News']],
  ['Food, Contact, News', ['Food', ' Contact', ' News']],
  ['Food,Contact', ['Food', 'Contact', '']],
])('Each page has its own title in the list "%s"', (pageNewid, titles) => {
  start(smallDefinition({ pageid: 'menu,contact,news', pageNewid }));
  expect(state.PageName).toEqual(titles);
});

test.each<
  [string, { login?: string; autoLogin?: string }, { flag: string; open?: string; host?: unknown[] }]
>([
  ['that says nothing about it', {}, { flag: '', open: 'true', host: ['true'] }],
  ['that is open', { autoLogin: 'false' }, { flag: 'false', open: 'true' }],
  ['that is closed', { autoLogin: 'true' }, { flag: 'true' }],
  ['with a setting of its own', { login: 'true', autoLogin: 'false' }, { flag: 'true' }],
  ['whose own setting is blank', { login: ' ', autoLogin: 'false' }, { flag: 'false', open: 'true' }],
])('An app %s asks for a sign-in accordingly', (_, settings, { flag, open, host }) => {
  const { phone } = start(smallDefinition(settings));
  expect(state.loginText).toBe(flag);
  expect(persistent.get('userLoginStatus')).toBe(open ?? null);
  // Only a definition without `autoLogin` tells the host. In the other rows no call is found, and
  // both sides are undefined.
  expect(phone.calls.find(({ name }) => name === 'setLoginStatus')?.args).toEqual(host);
});

test('The home screen waits until the terms are accepted', () => {
  const definition = smallDefinition(
    {},
    '<Termcondition indexval="0"><content>Be kind</content></Termcondition>',
  );
  expect(start(definition).built).toBe(0);
  persistent.set('tncvisibilestatus', '1');
  expect(start(definition).built).toBe(1);
});

test('The slide menu gets its header bar back after a module took it away', () => {
  startPhone({ page: 'index2', definition: smallDefinition({ layout: 'slidemenu' }) });
  const menu = document.getElementById('mainmenu') as HTMLElement;
  const bars = () => document.querySelectorAll('header.bar #open-left').length;
  persistent.set('layout', 'slidemenu');
  menu.innerHTML = '<a>Story</a>';
  getStarted();
  // Nothing was taken away yet, so the old entry stays in the menu.
  expect([bars(), menu.childElementCount]).toEqual([1, 1]);

  document.querySelector('header.bar')?.remove();
  persistent.set('hidebootomforce', 'true');
  getStarted();
  // The mark "true" stands for a module that took the bars: the menu is emptied, one header
  // returns and the mark is reset.
  expect([bars(), menu.childElementCount, persistent.get('hidebootomforce')]).toEqual([1, 0, 'false']);
});
