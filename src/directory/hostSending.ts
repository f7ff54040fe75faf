import { byId } from '../platform/elements';
import { sendOnce } from '../shell/sendOnce';

/** What the host sends to the service, with its pictures. It tells by a callback how that has ended. */
type Errand = 'listing' | 'profile' | 'service request';

/** Several pictures take that long on a slow line (ms). */
export const LONGEST_SENDING = 120_000;

const waiting = new Map<Errand, () => void>();

/** One at a time, until `hostHasAnswered`. A host that never answers counts as a lost request; the input stays. */
export function sendByHost(errand: Errand, handOver: () => void): void {
  const send = () =>
    new Promise<void>((answered, silent) => {
      const limit = setTimeout(silent, LONGEST_SENDING);
      waiting.set(errand, () => {
        clearTimeout(limit);
        answered();
      });
      handOver();
    }).finally(() => waiting.delete(errand));
  sendOnce(`directory ${errand}`, { send });
}

/** A success is not told over another form of its kind, whose own it would seem to be. */
export function isOverAnother(sentForm: HTMLElement | null): boolean {
  const shown = sentForm && byId(sentForm.id);
  return Boolean(shown && shown !== sentForm && shown.closest('.page.shown'));
}

export const hostHasAnswered = (errand: Errand): void => waiting.get(errand)?.();

export const isWithHost = (errand: Errand): boolean => waiting.has(errand);
