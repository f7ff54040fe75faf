/*
 * Checks the wall's poll on a simulated phone with fake timers: it stays idle until a list is
 * drawn, and after a failed request it keeps the overlay and a single timer.
 */
import { expect, onTestFinished, test, vi } from 'vitest';
import { startPhone } from '../../../test/phone';
import { showBusy } from '../../platform/busy';
import { all } from '../../platform/elements';
import { PostPages } from '../postPages';
import { armPoll, checkupdate, drawn } from './poll';

test('A failed poll leaves the overlay alone, and one poll follows however often it is armed', async () => {
  const phone = startPhone();
  vi.useFakeTimers();
  onTestFinished(() => void vi.useRealTimers());
  await checkupdate();
  expect([phone.received(), vi.getTimerCount()]).toEqual([[], 0]);

  drawn.list = new PostPages({ posts: [], pages: 1 }, () => Promise.reject());
  phone.plan({ method: 'getPosts', status: 500 });
  showBusy();
  await checkupdate();
  expect(all('.quorvel-loader')[0]?.hidden).toBe(false);
  // Counted before arming again: the failed poll has already armed the next one, so the number
  // must not change.
  const timers = vi.getTimerCount();
  armPoll();
  expect([timers > 0, vi.getTimerCount()]).toEqual([true, timers]);
});
