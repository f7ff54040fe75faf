/** Whether a new load of this start page would take something from the user. */
import { isAnythingBeingSent } from '../sendOnce';
import { state } from '../state';

/** Since this start page was loaded the user has touched the phone, or something was opened or sent for him. */
export const isInUse = (): boolean => state.isInUse || isAnythingBeingSent();

export function noteUse(): void {
  state.isInUse = true;
}

// A screen reader taps by `click` alone.
for (const sign of ['pointerdown', 'keydown', 'click', 'backbutton']) {
  window.addEventListener(sign, noteUse, { capture: true, passive: true });
}
