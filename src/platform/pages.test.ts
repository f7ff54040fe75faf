/*
 * Drives the page framework, the look-up of ids and the pop-ups through the document, and reads
 * the outcome from classes, positions and the body's style. Each test calls `startPhone` before it
 * touches a page. Tests that ask where something lies load the `structure` styles first. Bar
 * heights can be read only after a microtask, because the framework measures at the end of the
 * running step.
 */
import { expect, test } from 'vitest';
import { pass, stopTime } from '../../test/ownTime';
import { loadStyles, startPhone, until } from '../../test/phone';
import { byId } from './elements';
import { html } from './markup';
import {
  activePage,
  addFooterBar,
  addHeaderBar,
  removeHeaderBars,
  showPage,
  showPreviousPage,
} from './pages';
import { closePopup, isPopupOpen, makePopup, openPopup } from './popups';

const holder = (id: string) => document.getElementById(id) as HTMLElement;

test('One page is shown at a time, and the way back follows the order of showing', () => {
  startPhone();
  // The second `page3` is on show already and `nowhere` has no element, so neither adds an entry:
  // the way back ends in page1, page3, page4.
  for (const page of ['page1', 'page3', 'page3', 'page4', 'nowhere']) showPage(page, 'slide');
  expect(activePage()?.id).toBe('page4');
  expect(document.querySelectorAll('.page.shown')).toHaveLength(1);
  showPreviousPage();
  expect(activePage()?.id).toBe('page3');
  showPreviousPage();
  expect(activePage()?.id).toBe('page1');
});

test('A page change that follows at once ends the one before it', () => {
  startPhone();
  stopTime();
  showPage('page1');
  showPage('page3', 'slide');
  // The first slide would end by its timer at 400 ms. The next starts at 300 and clears that
  // timer, so its classes still stand at 500; its own end comes at 700, before the 800 reached
  // last.
  pass(300);
  showPage('page1', 'slide', true);
  pass(200);
  expect(holder('page1').className).toBe('page shown changing slide reverse');
  expect(holder('page3').className).toBe('page leaving changing slide reverse');
  pass(300);
  expect([holder('page1').className, holder('page3').className]).toEqual(['page shown', 'page']);
});

test('Neither page takes a tap while they change', async () => {
  startPhone();
  await loadStyles('structure');
  const pageBelowFinger = () => document.elementFromPoint(200, 400)?.closest('.page')?.id;
  showPage('page3');
  showPage('page1', 'slide', true);
  showPage('page3', 'slide');
  // The shield that a change puts after the new page belongs to no `.page`, so the search upwards
  // from it finds none.
  expect(pageBelowFinger()).toBeUndefined();
  await until('the new page below the finger', () => pageBelowFinger() === 'page3');
});

test('The pages lie between the bars; all header bars go at once', async () => {
  startPhone();
  const room = () => ['--header', '--footer'].map((name) => document.body.style.getPropertyValue(name));
  addHeaderBar(html`<header class="bar" style="height: 50px"></header>`);
  addHeaderBar(html`<header class="bar" style="height: 40px" id="foodHeader"></header>`);
  addFooterBar(html`<footer class="bar" style="height: 60px"></footer>`);
  // The first bar has queued the measuring ahead of this continuation, so it is done by the next
  // line. The highest bar counts, not the sum: 50 and 40 give 50px.
  await Promise.resolve();
  expect(room()).toEqual(['50px', '60px']);
  removeHeaderBars();
  expect(document.querySelector('header')).toBeNull();
  await Promise.resolve();
  expect(room()).toEqual(['0px', '60px']);
});

test('A page stays where it is while one with a header of its own comes or goes', async () => {
  startPhone();
  await loadStyles('structure');
  const tops = async () => {
    await Promise.resolve();
    return ['page1', 'page3'].map((id) => holder(id).getBoundingClientRect().top);
  };
  addHeaderBar(html`<header class="bar" style="height: 48px"></header>`);
  holder('contentHolder2').innerHTML = '<header class="ui-header"></header>';
  showPage('page1');
  // Awaited only for the measuring: 48px must stand in the body's style before the next change,
  // because a leaving page is given that earlier value to keep.
  await tops();
  showPage('page3');
  expect(await tops()).toEqual([48, 0]);
  removeHeaderBars();
  expect(await tops()).toEqual([48, 0]);
  addHeaderBar(html`<header class="bar" style="height: 48px"></header>`);
  // Ends the running change, which takes page1's own value away again. The new bar and this change
  // share one measuring: the body goes from 0px to 48px, and page3 keeps 0px.
  showPage('page1', 'slide-fade', true);
  expect(await tops()).toEqual([48, 0]);
});

test('An id that stands in several holders means the one on the shown page', () => {
  startPhone();
  for (const id of ['contentHolder2', 'contentHolder3'])
    holder(id).innerHTML = `<input id="txtDate" value="${id}">`;
  showPage('page4');
  expect(byId<HTMLInputElement>('txtDate')?.value).toBe('contentHolder3');
  showPage('page3');
  expect(byId<HTMLInputElement>('txtDate')?.value).toBe('contentHolder2');
  expect(byId('quorvel')).toBeNull();
});

test('A pop-up outlives its holder until another of its id is made', () => {
  startPhone();
  showPage('page3');
  holder('contentHolder2').innerHTML = '<div id="popup-outside-page"><b id="message">First</b></div>';
  makePopup('popup-outside-page');
  openPopup('popup-outside-page');
  // The second tap on the button that has opened it
  document.querySelector<HTMLElement>('.popup-layer')?.click();
  holder('contentHolder2').innerHTML = '';
  expect(isPopupOpen('popup-outside-page')).toBe(true);
  expect(byId('message')?.offsetParent).not.toBeNull();

  // A page that was left holds one of that id too: the shown page's counts.
  holder('contentHolder1').innerHTML = '<div id="popup-outside-page">Left</div>';
  holder('contentHolder2').innerHTML = '<div id="popup-outside-page">Second</div>';
  makePopup('popup-outside-page');
  expect(isPopupOpen('popup-outside-page')).toBe(false);
  openPopup('popup-outside-page');
  // The shown page has drawn no new one, and the one on the left page does not count while a layer
  // exists, so the open pop-up stays.
  makePopup('popup-outside-page');
  expect(document.querySelector('.popup-layer:not([hidden])')?.textContent).toBe('Second');
  closePopup('popup-outside-page');
  closePopup('nowhere');
  expect(isPopupOpen('popup-outside-page')).toBe(false);
});
