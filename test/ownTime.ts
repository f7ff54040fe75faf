import { vi } from 'vitest';
import { realTimeout } from './leftovers';

/**
 * Stops the page's time for this test, so that it moves only by `pass`. Requests go on: `settled` waits for their
 * results, and fails with what it is after ten seconds.
 */
export function stopTime(): void {
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout', 'Date'] });
}

/** For a test about "today", which must not run into midnight. Timers go on. */
export const holdDate = (): void => void vi.setSystemTime(new Date(2024, 5, 12, 12));

export const pass = (time: number): void => void vi.advanceTimersByTime(time);

/** With a step (ms), the page's time moves on by so much at every look. */
export async function settled(what: string, holds: () => unknown, step = 0): Promise<void> {
  const end = performance.now() + 10_000;
  while (!holds()) {
    if (performance.now() > end) throw new Error(`Waited in vain for: ${what}`);
    await new Promise((go) => realTimeout(go, 5));
    pass(step);
  }
}
