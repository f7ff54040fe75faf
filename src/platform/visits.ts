/**
 * The user's visit to the screen that is shown. It ends when another screen is drawn or shown, with the back key, and
 * with a tap on a home entry; coming back to the same screen is another visit.
 */
let visit: (() => void)[] = [];

let isKept = false;

export function leaveScreen(): void {
  if (isKept) return;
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

/** A timer (ms) of this visit: its step doesn't run once the user has left. */
export function laterHere(step: () => void, delay: number): void {
  const timer = setTimeout(step, delay);
  whenLeft(() => clearTimeout(timer));
}

/** A timer (ms) of an element: its step doesn't run once the element has been replaced, but does below a later screen. */
export function laterFor(part: Element, step: () => void, delay: number): void {
  setTimeout(() => part.isConnected && step(), delay);
}

/** For a page change that only completes what the user did before: what has begun to load since then goes on. */
export function withinVisit<Result>(change: () => Result): Result {
  isKept = true;
  try {
    return change();
  } finally {
    isKept = false;
  }
}
