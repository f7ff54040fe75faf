import { call } from '../../platform/operations';
import { session } from '../../platform/stores';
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

/** The session before this one had expired, and this one has not been of use yet. */
let isRenewed = false;

/** Enters the store anew when the reply says that the session is over. Never twice in a row: that would not end. True if it does. */
export function renewExpired({ fault }: Reply): boolean {
  const hasExpired = fault?.includes('Session expired. Try to relogin.') ?? false;
  if (hasExpired) session.remove('magentoSessionId');
  isRenewed = hasExpired && !isRenewed;
  const renews = isRenewed;
  if (renews) call('magento');
  return renews;
}

interface Filling {
  load(): Promise<Reply>;
  draw(reply: Reply): unknown;
  /** An expired session leads to a new one, and so to the store's home. */
  renews?: boolean;
  failed?(error: unknown): unknown;
}

/** Fills a part of a screen from the store, without the overlay. A fault is told; a lost request leaves the part as it is, with a notice. */
export async function fillFromStore(into: Element | undefined, filling: Filling): Promise<void> {
  if (!into) return;
  const { load, draw, renews, failed } = filling;
  const isShown = () => into.closest('.page.shown') !== null;
  await loadScreen({
    quiet: true,
    into,
    load: () => withWaitingLine(load()),
    failed: failed ?? ((error) => (isShown() ? tellLost : logFailure)(error)),
    draw(reply) {
      // A screen that was left keeps its markup, but must neither alert nor lead back into the store.
      if (isShown()) isRefused(reply);
      if (isShown() && renews) renewExpired(reply);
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
