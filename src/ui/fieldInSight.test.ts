/*
 * Focuses twelve inputs in a 330 px high page, down the list and back up, and collects those that
 * something covers once focus has scrolled them into view. The stylesheet is imported because the
 * outcome depends on real layout.
 */
import { expect, test } from 'vitest';
import { startPhone } from '../../test/phone';
import { html } from '../platform/markup';
import { activePage } from '../platform/pages';
import { appendHtml } from '../shell/appendHtml';
import { button, field, screen } from '.';
import '../../styles/ui/blocks.css';

test('With the keyboard open, no field that is typed in lies under the button at the bottom', () => {
  startPhone();
  const fields = Array.from({ length: 12 }, (_, i) => field({ id: `field${i}`, label: `Field ${i}` }));
  const bottom = button({ label: 'Pay now', attributes: html`style="height:44px"` });
  appendHtml(screen({ bottom }, fields), 2, 2);
  const page = activePage() as HTMLElement;
  page.style.cssText = 'position:fixed;inset:0;height:330px;overflow:auto';
  const inputs = Array.from(page.querySelectorAll('input'));
  const hidden = [...inputs, ...inputs.slice().reverse()].filter((input) => {
    input.focus();
    const { left, top, bottom } = input.getBoundingClientRect();
    // Points 2 px inside the upper and lower edge are probed, so a half-covered field counts as
    // hidden too.
    return [top + 2, bottom - 2].some((y) => document.elementFromPoint(left + 5, y) !== input);
  });
  expect(hidden.map(({ id }) => id)).toEqual([]);
});
