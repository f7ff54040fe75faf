/*
 * Checks that `copyText` still copies when the browser's clipboard refuses, by listening for the
 * copy event that a real click sets off.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { userEvent } from 'vitest/browser';
import { copyText } from './clipboard';

afterEach(() => vi.restoreAllMocks());

test('A tap copies the whole text, also where the web view has no clipboard of its own', async () => {
  vi.spyOn(navigator.clipboard, 'writeText').mockRejectedValue(new Error('not allowed'));
  const copied: unknown[] = [];
  // The selection is read during the event, when it holds the text about to be copied.
  document.addEventListener('copy', () => copied.push(String(getSelection())), { once: true });
  document.body.innerHTML = '<button type="button">Copy</button>';
  const button = document.body.firstElementChild as HTMLButtonElement;
  const done = new Promise((resolve, reject) => {
    button.onclick = () => copyText('SAVE 10%').then(resolve, reject);
  });
  await userEvent.click(button);
  await done;
  expect(copied).toEqual(['SAVE 10%']);
  // No helper field may be left on the page.
  expect(document.querySelector('textarea')).toBeNull();
});
