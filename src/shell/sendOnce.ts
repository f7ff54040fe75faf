import { holdBusy } from '../platform/busy';
import { stayingHere } from '../platform/visits';
import { tellNoAnswer } from './alerts';

export interface Sending {
  /** Sends, and shows the result. `isHere` tells whether the user is still on the screen: draw nothing otherwise. */
  send(isHere: () => boolean): Promise<unknown>;
  /** Also when the user has left, who must not take the thing as done. Without it the shared alert shows. */
  failed?(error: unknown): unknown;
  /** Without the overlay, as for a like. */
  quiet?: boolean;
}

const underWay = new Set<string>();

/**
 * Sends something that must not arrive twice. From the tap until `send` has ended, another call for the same thing
 * (`what`, such as "review" or "like 17") does nothing, whatever alerts and screens come between. Answers whether it
 * was sent, and never rejects.
 */
export async function sendOnce(
  what: string,
  { send, failed = tellNoAnswer, quiet }: Sending,
): Promise<boolean> {
  if (underWay.has(what)) return false;
  underWay.add(what);
  const release = quiet ? undefined : holdBusy();
  try {
    await send(stayingHere());
    return true;
  } catch (error) {
    failed(error);
    return false;
  } finally {
    underWay.delete(what);
    release?.();
  }
}

export const isBeingSent = (what: string): boolean => underWay.has(what);

/** As on a freshly loaded page. */
export const forgetSendings = (): void => underWay.clear();
