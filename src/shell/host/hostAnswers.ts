/** What the host posts to the service for the app, such as a form with pictures. An operation tells how that has ended. */
const waiting = new Map<string, () => void>();

/** Several pictures take that long on a slow line (ms). */
export const LONGEST_POST = 120_000;

/** Hands an errand to the host and waits for `hostHasAnswered`. It fails when the host stays silent. */
export async function postByHost(errand: string, handOver: () => void): Promise<void> {
  try {
    await new Promise<void>((answered, silent) => {
      setTimeout(silent, LONGEST_POST);
      waiting.set(errand, answered);
      handOver();
    });
  } finally {
    waiting.delete(errand);
  }
}

export const hostHasAnswered = (errand: string): void => waiting.get(errand)?.();

export const isWithHost = (errand: string): boolean => waiting.has(errand);
