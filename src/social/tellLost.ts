import { text } from '../catalogue/quorvel_language';
import { toast } from '../ui';

/**
 * Something that the user wrote has not arrived. Some screens look the same after a failure as after a success, and he
 * may have left meanwhile: without a word he would take it as sent. Failed loads, likes and reports stay silent.
 */
export function tellLost(error: unknown): void {
  console.warn(`Not sent: ${error}`);
  const notice = toast(text.ccheckyournternetonnectioagain_code);
  // It must not stand over a second try that succeeds.
  addEventListener('click', () => notice.remove(), { once: true, capture: true });
}
