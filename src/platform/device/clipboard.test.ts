/*
 * Takes `copyText` through its first way and its fallback, with the clipboard refusing and the
 * copy command replaced.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { copyText } from './clipboard';

afterEach(() => vi.restoreAllMocks());

test('The whole text is copied also where the web view refuses its clipboard; a second refusal is a failure', async () => {
  vi.spyOn(navigator.clipboard, 'writeText').mockRejectedValue(new Error('not allowed'));
  // `push` answers the new length, so the replaced command notes the selection and reports
  // success.
  const copied: string[] = [];
  // A real copy needs a tap.
  const copy = vi
    .spyOn(document, 'execCommand')
    .mockImplementation(() => copied.push(String(getSelection())) > 0);
  await copyText('SAVE 10%\nnow');
  expect(copied).toEqual(['SAVE 10%\nnow']);
  copy.mockReturnValue(false);
  await expect(copyText('SAVE')).rejects.toThrow();
  expect(document.querySelector('textarea')).toBeNull();
});
