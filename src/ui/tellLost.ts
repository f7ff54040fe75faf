import { text } from '../catalogue/quorvel_language';
import { EmptyAnswer } from '../platform/emptyAnswer';
import { toast } from './toast';

/**
 * The failure step of screens that raise no alert and stay as they are. Without a word the user would take his tap for
 * dead, or what he wrote as sent. Only what loads in the background may fail silently.
 */
export function tellLost(error: unknown): void {
  console.warn(`A request has failed: ${error}`);
  const isThere = error instanceof EmptyAnswer;
  const notice = toast(isThere ? text.datanotfound_blog : text.ccheckyournternetonnectioagain_code);
  // The notice must not stand over a second try that succeeds.
  addEventListener('click', () => notice.remove(), { once: true, capture: true });
}
