import { text } from '../../catalogue/quorvel_language';
import { holdBusy } from '../../platform/busy';
import { type Content, html, type Markup } from '../../platform/markup';
import { laterHere } from '../../platform/visits';
import { returnToFirstScreen } from '../../shell/navigation/way';
import { heading, icon, screen } from '../../ui';
import { mayHaveArrived } from './orderIds';
import { owedOrder } from './owedCalls';
import type { Till } from './tills';

interface OrderResult {
  isPlaced: boolean;
  /** Stands above the line; food ordering's result has no heading. */
  heading?: string;
  line: string;
  message: Content;
  buttons: Content;
}

/** The look of both result screens. */
export function orderResult({ isPlaced, heading: title, line, message, buttons }: OrderResult): Markup {
  return screen({ classes: `order-result ${isPlaced ? 'placed' : 'failed'}`, bottom: buttons }, [
    html`<div class="order-result-mark">${icon(isPlaced ? 'icon-ok' : 'icon-attention')}</div>`,
    title
      ? [heading(title), html`<p id="message" dir="auto"><b>${line}</b></p>`]
      : heading(line, { id: 'message' }),
    html`<p id="mess" class="quiet" dir="auto">${message}</p>`,
  ]);
}

/** The failure's message. Who has paid already, or whose order may have arrived, is warned not to do it again. */
export function failureMessage(till: Till): Markup {
  const warning = owedOrder(till)
    ? text.charged_already_pay
    : mayHaveArrived(till) && text.may_have_arrived_pay;
  return html`${text.not_processed_pay}${warning && html`<br><br><b>${warning}</b>`}`;
}

/** Back to the module's first screen; the header's back button no longer leads to the checkout or the payment. */
export const returnToModuleHome = returnToFirstScreen;

/** The way from a finished order to the list of orders. */
export function leaveForOrders(openOrders: () => void, showMeanwhile?: () => void): void {
  returnToModuleHome();
  showMeanwhile?.();
  const release = holdBusy();
  laterHere(() => {
    release();
    openOrders();
  }, 1000);
}
