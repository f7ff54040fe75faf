/*
 * Drives the navigation the way a user does: screens are drawn through the shell's own functions,
 * the real back key handler is pressed, and the texts that come into view are compared. Each test
 * begins from a started phone with one first screen, opens more above it and then walks back until
 * `page1` is active. Screens are told apart by their names alone, so the expected ways are plain
 * strings, nearest screen first.
 */
import { expect, test } from 'vitest';
import { loadStyles, startPhone, until } from '../../../test/phone';
import { byId } from '../../platform/elements';
import { html, type Markup } from '../../platform/markup';
import { activePage } from '../../platform/pages';
import { session } from '../../platform/stores';
import { appendHtml, type Opening, openScreen } from '../appendHtml';
import { onBackKeyDown } from './backKey';
import { coverScreen } from './way';

const inView = () => activePage()?.textContent ?? '';
/**
 * The name is both class and text: `inPlaceOf` finds the screen by the one, `inView` reads the
 * other.
 */
const named = (name: string): Markup => html`<p class="${name}">${name}</p>`;

/** A page whose first screen has that name. */
function start(name = 'home'): void {
  startPhone({ definition: '' });
  appendHtml(named(name), '', 1);
}

function open(name: string, opening?: Opening): void {
  openScreen(named(name), opening);
}

/** What the back key leads to, press by press, until the home screen is there. */
async function wayBack(): Promise<string> {
  const seen: string[] = [];
  while (activePage()?.id !== 'page1') {
    const before = activePage();
    onBackKeyDown();
    // A step back shows its page later, so each press waits for another active page. A step that
    // stays on the same element would never end this wait.
    await until('the page below', () => activePage() !== before);
    seen.push(inView());
  }
  // The last press adds the text of `page1`, which is blank here; trimming drops it.
  return seen.join(' ').trim();
}

test('Each screen that a tap opens has its own place on the way back, also where several need one holder', async () => {
  start();
  open('product', { holder: 3 });
  open('cart');
  open('other', { holder: 3 });
  open('cart2');
  // Two screens have used holder 3, and its id has to lead to the one in use: `other` now,
  // `product` after the way back.
  expect(document.querySelector('#contentHolder3 p')?.textContent).toBe('other');
  expect(await wayBack()).toBe('other cart product home');
  expect(document.querySelector('#contentHolder3 p')?.textContent).toBe('product');
});

test('A screen comes back as it was left: typed, scrolled, and found by its ids', async () => {
  start();
  await loadStyles('structure');
  openScreen(html`<div style="height:3000px"><input id="name"></div>`);
  const field = byId<HTMLInputElement>('name');
  if (field) field.value = 'Ann';
  activePage()?.scrollTo(0, 700);
  open('next');
  expect(byId('name')).toBeNull();
  onBackKeyDown();
  // This looks for the very same input element, so a screen drawn anew from its markup would not
  // pass.
  await until('the form', () => activePage()?.contains(field));
  expect([byId<HTMLInputElement>('name')?.value, activePage()?.scrollTop]).toEqual(['Ann', 700]);
});

// The first screen has level 1 and those in `before` have 2 and 3. With two lists, `.list` matches
// 3 and then 2, so the new screen gets level 2 and only `home` lies below.
test.each<[string, string[], Opening, string]>([
  ['is drawn again', ['list', 'list'], { inPlaceOf: '.list' }, 'home'],
  ['follows a form that was sent', ['post', 'form'], { inPlaceOf: '.form' }, 'post home'],
  ['is that below a form that was sent', ['post', 'form'], { inPlaceOf: '.form, .post' }, 'home'],
  ['has a level of its own', ['cart', 'payment'], { level: 2 }, 'home'],
  ['is the first one', ['cart', 'payment'], { level: 1 }, ''],
])('A screen that %s', async (_, before, opening, way) => {
  start();
  for (const name of before) open(name);
  open('new', opening);
  // The order counts: the view is read before `wayBack` leaves it.
  expect([inView(), await wayBack()]).toEqual(['new', way]);
});

test('Who goes back and opens another screen leaves nothing of the earlier way behind', async () => {
  start();
  for (const name of ['a', 'b', 'c']) open(name);
  onBackKeyDown();
  await until('the page below', () => inView() === 'b');
  open('d');
  expect(await wayBack()).toBe('b a home');
  appendHtml(named('next page'), '', 1);
  expect([document.querySelectorAll('[data-aside]').length, await wayBack()]).toEqual([0, '']);
});

test('A website over a screen takes one press, and none once another screen has been opened', async () => {
  start();
  open('listing');
  coverScreen();
  onBackKeyDown();
  // The cover at level 3 shares the listing's element, so the active page doesn't change, and only
  // the stored level tells that the press was handled.
  await until('the level of the listing', () => session.get('pageLevel') === '2');
  coverScreen();
  open('reviews');
  expect(await wayBack()).toBe('listing home');
});

test('A very long way passes over its oldest screens', async () => {
  start();
  for (let n = 0; n < 60; n++) open(`s${n}`);
  expect(document.querySelectorAll('.page').length).toBeLessThan(60);
  const way = (await wayBack()).split(' ');
  // `s59` is in view, so the first press leads to `s58`. The page's first screen has to survive
  // although screens after it were passed over.
  expect([way[0], way.at(-1)]).toEqual(['s58', 'home']);
});
