/*
 * Scrolls a page to 300 px, draws through `keepingPlace`, and reads where the page then active
 * stands.
 */
import { expect, test } from 'vitest';
import { startPhone } from '../../test/phone';
import { html } from '../platform/markup';
import { activePage } from '../platform/pages';
import { appendHtml } from '../shell/appendHtml';
import { holderOf } from '../shell/navigation/screens';
import { keepingPlace } from './keepingPlace';

const LONG = html`<div style="height:5000px"></div>`;

test.each([
  ['the shown screen', 2, 300],
  ['another screen', 3, 0],
])('After drawing %s (holder %i) the reader is %i px down', (_, holder, place) => {
  startPhone();
  for (const page of document.querySelectorAll<HTMLElement>('.page'))
    page.style.cssText = 'height:400px;overflow:auto';
  appendHtml(LONG, 2, 2);
  activePage()?.scrollTo(0, 300);
  // Drawing into holder 3 makes another page active, so the saved 300 is not applied and that page
  // stays at 0.
  keepingPlace(() => appendHtml(LONG, holderOf(holder), 2));
  expect(activePage()?.scrollTop).toBe(place);
});
