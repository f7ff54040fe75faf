import { alertPopUp } from '../../shell/alerts';
import { loadScreen } from '../../shell/loadScreen';
import { sendOnce } from '../../shell/sendOnce';
import { tellLost } from '../../ui/tellLost';
import { withWaitingLine } from '../frame/waitingLine';
import type { Reply } from './replies';
import { logFailure } from './requests';

export function alertMessage(message: string): void {
  alertPopUp('Alert !', message);
}

export const tellFault = (text: string): void => alertMessage(`Sorry ! ${text}`);

/** True, after telling it, when the reply is a fault. */
export function isRefused({ fault }: Reply): boolean {
  if (fault !== null) tellFault(fault);
  return fault !== null;
}

interface Filling {
  load(): Promise<Reply>;
  draw(reply: Reply): unknown;
  failed?(error: unknown): unknown;
}

/** Fills a part of a screen from the store, without the overlay. A fault is told; a lost request leaves the part as it is, with a notice. */
export async function fillFromStore(into: Element | undefined, filling: Filling): Promise<void> {
  if (!into) return;
  const { load, draw, failed } = filling;
  const isShown = () => into.closest('.page.shown') !== null;
  await loadScreen({
    quiet: true,
    into,
    load: () => withWaitingLine(load()),
    failed: failed ?? ((error) => (isShown() ? tellLost : logFailure)(error)),
    draw(reply) {
      // A screen that was left keeps its markup, but must not alert.
      if (isShown()) isRefused(reply);
      return reply.fault === null && draw(reply);
    },
  });
}

/** Ignores further taps until `send` has ended. The client shows no overlay. */
export async function sendToStore(
  what: string,
  send: (isHere: () => boolean) => Promise<unknown>,
  failed: (error: unknown) => void = tellLost,
): Promise<void> {
  await withWaitingLine(sendOnce(`magento ${what}`, { send, failed, quiet: true }));
}
