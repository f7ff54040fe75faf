import { hide, show } from './elements';
import { laterHere, whenLeft } from './visits';

/** The busy overlay above every page lies there as long as anybody holds it, and never outlasts its screen. */
const holders = new Set<object>();

/** Raises the overlay for one piece of work; the answer lets it go. Nobody else's alert or screen takes it away. */
export function holdBusy(): () => void {
  const holder = {};
  hold(holder);
  return () => release(holder);
}

/** For waits that are no piece of work of the page, such as one for the host: any alert or `hideBusy` ends them. */
export const showBusy = (): void => hold(showBusy);
export const hideBusy = (): void => release(showBusy);
export const hideBusyAfter = (delay: number): void => laterHere(hideBusy, delay);

export const isBusy = (): boolean => holders.size > 0;

/** Raises the overlay for this long (ms). */
export function showBusyFor(time: number): void {
  showBusy();
  hideBusyAfter(time);
}

function hold(holder: object): void {
  holders.add(holder);
  show('.quorvel-loader');
  whenLeft(() => release(holder));
}

function release(holder: object): void {
  holders.delete(holder);
  if (holders.size === 0) hide('.quorvel-loader');
}
