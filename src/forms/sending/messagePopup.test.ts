/*
 * Checks when a form's message popup opens and closes, and how a refused field gets and loses its
 * mark. The first test steps a fake clock to just before and just after each change; the second
 * needs no clock and works with events on the fields.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { startPhone } from '../../../test/phone';
import { byId } from '../../platform/elements';
import { html } from '../../platform/markup';
import { isPopupOpen } from '../../platform/popups';
import { appendHtml } from '../../shell/appendHtml';
import { markField } from '../fields/fieldMarks';
import { showFormMessage } from './messagePopup';

// Runs after a failed test too, so the fake clock doesn't reach the next one.
afterEach(() => void vi.useRealTimers());

test('A message shows from 2 to 8 seconds after the call, also when the form is drawn again meanwhile', () => {
  startPhone();
  // The clock is replaced before the first message, so that its timers run on the fake one.
  vi.useFakeTimers();
  const isOpen = () => isPopupOpen('popup-outside-page');
  showFormMessage('error', 'Fill in the red fields');
  // The second message takes the place of the first: only its text is found below, and its tags
  // work as markup.
  showFormMessage('success', '<b>Thank you</b>');
  appendHtml(html`<input id="0">`, 2, 1);
  // The steps add up to 1990, 2010, 7990 and 8010 ms, which is 10 ms either side of opening and
  // closing.
  vi.advanceTimersByTime(1990);
  expect(isOpen()).toBe(false);
  vi.advanceTimersByTime(20);
  expect(isOpen()).toBe(true);
  expect(
    byId('popup-outside-page')
      ?.innerText.trim()
      .split(/\s*\n\s*/),
  ).toEqual(['X', 'Thank you']);
  vi.advanceTimersByTime(5980);
  expect(isOpen()).toBe(true);
  vi.advanceTimersByTime(20);
  expect(isOpen()).toBe(false);

  showFormMessage('error', 'Again');
  // The popup is open by now, and the click closes it well before its time is up.
  vi.advanceTimersByTime(2000);
  byId('closePop')?.click();
  expect(isOpen()).toBe(false);
});

test('A marked field has the focus and loses its mark at the first touch; of several boxes the group is marked', () => {
  startPhone();
  // Both boxes share the id "1", as choices of one field; byId gives one of them, and the mark
  // goes to the group around it.
  const boxes = html`<div class="choices"><input type="checkbox" id="1"><input type="checkbox" id="1"></div>`;
  appendHtml(html`<input id="0">${boxes}`, 2, 1);
  const marked = () => document.querySelector('.field-error');
  const [field, box] = [byId('0') as HTMLElement, byId('1') as HTMLElement];
  markField(field);
  expect([document.activeElement, marked()]).toEqual([field, field]);
  // Typing is imitated by the bare event, as the value doesn't matter for taking the mark away.
  field.dispatchEvent(new Event('input'));
  expect(marked()).toBeNull();
  markField(box);
  expect(marked()?.className).toContain('choices');
  box.click();
  expect(marked()).toBeNull();
});
