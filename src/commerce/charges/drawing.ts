import { persistent } from '../../platform/stores';
import { stayingHere } from '../../platform/visits';
import { tellNoAnswer } from '../../shell/alerts';
import { type Cart, cartLines, restoreCurrency } from '../cart/slots';

declare module '../../platform/stores' {
  interface PersistentKeys {
    /** The count key of the cart whose extra taxes are stored. */
    miscTaxCart: string;
  }
}

/** One drawing of a cart: its lines, the requests for its charges, its totals. */
interface Drawing {
  hasFailed: boolean;
  /** The lines that were totalled, once they are. */
  lines?: string;
}

let latest: Drawing | undefined;

/** Starts a drawing. Replies for earlier ones, of either cart, are dropped from now on. */
export function beginDrawing(cart: Cart): void {
  latest = { hasFailed: false };
  restoreCurrency(cart);
  // Should this cart's list fail to come, the other's must not stand in for it.
  if ((persistent.get('miscTaxCart') ?? cart.count) !== cart.count) persistent.remove('noOfTax');
  persistent.set('miscTaxCart', cart.count);
}

/** Call it before a wait; the answer tells whether the same drawing is still on the screen. */
export function stayingDrawn(): () => boolean {
  const [drawing, isHere] = [latest, stayingHere()];
  return () => drawing === latest && isHere();
}

/** Asks for a charge and stores it, unless its drawing is over by then. A failure leaves the drawing incomplete. */
export async function askCharge<Reply>(
  ask: () => Promise<Reply>,
  store: (reply: Reply) => void,
): Promise<void> {
  const [drawing, isDrawn] = [latest, stayingDrawn()];
  try {
    const reply = await ask();
    if (isDrawn()) store(reply);
  } catch {
    if (drawing) drawing.hasFailed = true;
  }
}

/** The totals are stored. True when they hold every charge. */
export function endDrawing(cart: Cart): boolean {
  if (latest) latest.lines = linesText(cart);
  return latest?.hasFailed === false;
}

/** Whether the stored totals hold every charge and belong to the lines that would be ordered now. */
export const totalsStand = (cart: Cart): boolean =>
  latest?.hasFailed === false && latest.lines === linesText(cart);

/** In place of a checkout whose totals don't stand. The customer sees the new total first, or hears why there is none. */
export async function drawAgain(draw: () => unknown): Promise<void> {
  const isHere = stayingHere();
  await draw();
  if (isHere() && latest?.hasFailed) tellNoAnswer();
}

const linesText = (cart: Cart): string =>
  JSON.stringify([cart.count, cartLines(cart).map((line) => [line.productId, line.price, line.quantity])]);
