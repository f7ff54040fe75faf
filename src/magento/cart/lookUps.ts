/*
 * Asks the service for the discount and the tax on a total and keeps each amount in the session.
 * Both go through lookUp, which posts the total, takes the reply as the place of a document, and
 * reads the amount from that document. Failures are logged and not passed on, so callers can't
 * tell them from an amount of 0.
 */
import { chargeOf } from '../../commerce/charges/totals';
import { formatCurrency } from '../../commerce/money';
import { documentAt } from '../../commerce/service';
import { elementsIn, textIn } from '../../platform/definition';
import { appIdField } from '../../platform/service';
import { session } from '../../platform/stores';
import { checkNetworkConnection } from '../../shell/alerts';
import { logFailure, postToStore } from '../store/requests';

declare module '../../platform/stores' {
  /** What the two look-ups have found. No screen shows them: its amounts are the store's totals. */
  interface SessionKeys {
    ecomdiscount: string;
    ecomtax: string;
  }
}

export const getecomDiscount = (total: string | number): Promise<void> =>
  lookUp('discount', 'ecommDiscount', 'No Discount', total);

export const getecomtax = (total: string | number): Promise<void> =>
  lookUp('tax', 'ecommTax', 'Tax Free', total);

async function lookUp(
  kind: 'discount' | 'tax',
  method: string,
  none: string,
  total: string | number,
): Promise<void> {
  if (!checkNetworkConnection()) return;
  // Set before the request so that every later way out, a failure included, leaves 0 and not the
  // amount for an earlier total. Without a connection the function has already returned, and the
  // old amount stays.
  session.set(`ecom${kind}`, '0');
  try {
    const answer = (await postToStore(method, [appIdField(), ['gTotal', total]])).textOf('return') ?? '';
    if (answer === none) return;
    // The document of a tax calls its entries so too.
    const entry = elementsIn(await documentAt(answer), 'discount').at(-1);
    // The last entry of the document counts; a document without entries leaves the 0.
    if (!entry) return;
    // The kind completes the names of the fields: a tax is read from `taxPrice` and `taxRate`,
    // though its entry is called `discount`.
    const amount = chargeOf(
      textIn(entry, 'grossTotal'),
      textIn(entry, `${kind}Price`),
      textIn(entry, `${kind}Rate`),
    );
    session.set(`ecom${kind}`, formatCurrency(amount, 1));
  } catch (error) {
    logFailure(error);
  }
}
