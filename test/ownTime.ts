import { inject, onTestFinished, vi } from 'vitest';
import { isAsking, realTimeout } from './leftovers';

/**
 * Stops the page's time for this test, so that it moves only by `pass`. Requests go on: `settled` waits for their
 * results, and fails with what it is when the run's patience is at its end.
 */
export function stopTime(): void {
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout', 'Date'] });
}

/**
 * Lets the page's timers run ten times as fast, for a test that would only sit out its delays. While a request is under
 * way they keep their pace, so that no delay overtakes a reply which it usually follows.
 */
export function hurryTime(): void {
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
  const ticks = setInterval(() => pass(isAsking() ? 5 : 50), 5);
  onTestFinished(() => clearInterval(ticks));
}

/** For a test about "today", which must not run into midnight. Timers go on. */
export const holdDate = (): void => void vi.setSystemTime(new Date(2024, 5, 12, 12));

export const pass = (time: number): void => void vi.advanceTimersByTime(time);

/** With a step (ms), the page's time moves on by so much at every look. */
export async function settled(what: string, holds: () => unknown, step = 0): Promise<void> {
  const end = performance.now() + inject('patience');
  while (!holds()) {
    if (performance.now() > end) throw new Error(`Waited in vain for: ${what}`);
    await new Promise((go) => realTimeout(go, 5));
    pass(step);
  }
}
