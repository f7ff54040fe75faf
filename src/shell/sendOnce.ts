import { text } from '../catalogue/quorvel_language';
import { holdBusy } from '../platform/busy';
import { stayingHere } from '../platform/visits';
import { alertPopUp, tellNoAnswer } from './alerts';

export interface Sending {
  /** Sends, and shows the result. `isHere` tells whether the user is still on the screen: draw nothing otherwise. */
  send(isHere: () => boolean): Promise<unknown>;
  /**
   * Follows a lost request, also when the user has left the screen: he must not take the thing as sent. Without this step
   * the shared alert shows.
   */
  failed?(error: unknown): unknown;
  /** Sends without the busy overlay, as for a like. */
  quiet?: boolean;
}

/** What is being sent, each with the question whether the user is still on the screen that he sent it from. */
const underWay = new Map<string, () => boolean>();

/**
 * Sends something that must not arrive twice. From the tap until `send` has ended, another call for the same thing
 * (`what`, such as "review of 5" or "like 17") sends nothing, whatever alerts and screens come between. A second tap is
 * passed over; who has left and comes with something new is told to wait, and keeps it. Answers whether it was sent, and
 * never rejects.
 */
export async function sendOnce(
  what: string,
  { send, failed = tellNoAnswer, quiet }: Sending,
): Promise<boolean> {
  const isSecondTap = underWay.get(what);
  if (isSecondTap) {
    if (!isSecondTap()) alertPopUp(text.aalert_code, text.still_sending_code);
    return false;
  }
  const isHere = stayingHere();
  underWay.set(what, isHere);
  const release = quiet ? undefined : holdBusy();
  try {
    await send(isHere);
    return true;
  } catch (error) {
    failed(error);
    return false;
  } finally {
    underWay.delete(what);
    release?.();
  }
}

const lastChanges = new Map<string, Promise<unknown>>();

/** For changes of one record: a later one goes out when the one before it has ended, and so is the one that stays. */
export function inOrder<Reply>(record: string, change: () => Promise<Reply>): Promise<Reply> {
  const turn = Promise.resolve(lastChanges.get(record)).then(change, change);
  lastChanges.set(record, turn);
  return turn;
}

export const isBeingSent = (what: string): boolean => underWay.has(what);
export const isAnythingBeingSent = (): boolean => underWay.size > 0;

/** Each test begins as on a freshly loaded page. */
export function forgetSendings(): void {
  underWay.clear();
  lastChanges.clear();
}
