import { leaveDialog } from './dialogs';
import { pause } from './pause';
import { leavePopup } from './popups';
import { openProtectedStores } from './protectedStore';

/** The host's events: the device is ready, the back key, a turn of the device. A second registration adds nothing. */
let ready = false;
const waiting = new Set<() => void>();

/** A web view whose database stays silent must not hold the app back for longer (ms). */
const LONGEST_OPENING = 3000;

/** Begun while the page is still loading, so that the ready event rarely has to wait for it. */
const opening = Promise.race([openProtectedStores(), pause(LONGEST_OPENING)]);

document.addEventListener('deviceready', async () => {
  await opening;
  ready = true;
  for (const handler of waiting) handler();
  waiting.clear();
});

/** Runs the handler once the device is ready: at once when it already is. */
export function onDevice(handler: () => void): void {
  if (ready) handler();
  else waiting.add(handler);
}

const backHandlers = new Set<() => void>();

// An open dialog or pop-up keeps the back key for itself: the page below must not move.
document.addEventListener('backbutton', () => {
  if (!leaveDialog() && !leavePopup()) for (const handler of backHandlers) handler();
});

export function onBackKey(handler: () => void): void {
  backHandlers.add(handler);
}

export function onTurn(handler: () => void): void {
  window.addEventListener('orientationchange', handler);
}

/** The device's orientation in degrees: 0 and 180 are portrait, 90 and -90 landscape. */
export function orientation(): number {
  const value = (window as { orientation?: unknown }).orientation;
  if (typeof value === 'number') return value;
  return window.innerHeight >= window.innerWidth ? 0 : 90;
}
