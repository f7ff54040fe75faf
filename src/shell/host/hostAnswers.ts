import { sendOnce } from '../sendOnce';

/** What the host does for the app, such as posting a form with pictures. An operation tells how that has ended. */
const waiting = new Map<string, () => void>();

/** Several pictures take that long on a slow line (ms). */
export const LONGEST_POST = 120_000;

/** Hands an errand to the host and waits for `hostHasAnswered`. It fails when the host stays silent. */
export async function postByHost(errand: string, handOver: () => void): Promise<void> {
  if (!(await isAnswered(errand, handOver, LONGEST_POST))) throw new Error(`No answer to the ${errand}`);
}

/** On a slow phone the host's screen for a payment takes some seconds to come (ms). */
const SCREEN_COMES = 5000;

/**
 * Hands a payment to the host, once: until its screen lies over the page, or `hostHasAnswered('payment')`, no tap starts
 * another one. After that the user is back, and may pay again.
 */
export const payByHost = (handOver: () => void): Promise<boolean> =>
  sendOnce('payment by the host', { send: () => isAnswered('payment', handOver, SCREEN_COMES) });

async function isAnswered(errand: string, handOver: () => void, longest: number): Promise<boolean> {
  try {
    return await new Promise((end) => {
      setTimeout(() => end(false), longest);
      waiting.set(errand, () => end(true));
      handOver();
    });
  } finally {
    waiting.delete(errand);
  }
}

export const hostHasAnswered = (errand: string): void => waiting.get(errand)?.();

export const isWithHost = (errand: string): boolean => waiting.has(errand);
