/**
 * The user's visit to the screen that is shown. It ends when another screen is drawn or shown, with the back key, and
 * with a tap on a home entry; coming back to the same screen is another visit.
 */
let visit: (() => void)[] = [];

export function leaveScreen(): void {
  const ended = visit;
  visit = [];
  for (const step of ended) step();
}

/** Runs a step when this visit ends: for the timers, listeners and overlays of a screen. */
export const whenLeft = (step: () => void): void => void visit.push(step);

/** Call it before a wait; the answer tells whether the user is still on the same visit. */
export function stayingHere(): () => boolean {
  const before = visit;
  return () => visit === before;
}
