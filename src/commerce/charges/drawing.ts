import { call } from '../../platform/operations';
import { PAGE_SHOWN } from '../../platform/pages';
import { persistent } from '../../platform/stores';
import { laterHere, stayingHere } from '../../platform/visits';
import { tellNoAnswer } from '../../shell/alerts';
import { loadScreen } from '../../shell/loadScreen';
import { outdatedCart, shownParts } from '../cart/shownCart';
import { type Cart, FOOD_CART, linesText, restoreCurrency } from '../cart/slots';

declare module '../../platform/stores' {
  interface PersistentKeys {
    /** The count key of the cart whose extra taxes are stored. */
    miscTaxCart: string;
  }
}

/** One drawing of a cart: its lines, the requests for its charges, its totals. */
interface Drawing {
  cart: Cart;
  charges: Promise<void>[];
  hasFailed: boolean;
  /** What ends in the totals, once it has begun. */
  work?: Promise<unknown>;
  /** The lines that were totalled, once they are. */
  lines?: string;
}

let latest: Drawing | undefined;

/** Starts a drawing. Replies for earlier ones, of either cart, are dropped from now on. */
export function beginDrawing(cart: Cart): void {
  latest = { cart, charges: [], hasFailed: false };
  markAmounts(true);
  restoreCurrency(cart);
  // Should this cart's list fail to come, the other's must not stand in for it.
  if ((persistent.get('miscTaxCart') ?? cart.count) !== cart.count) persistent.remove('noOfTax');
  persistent.set('miscTaxCart', cart.count);
}

function markAmounts(areAwaited: boolean): void {
  for (const amounts of shownParts('.cart-details')) amounts.setAttribute('aria-busy', String(areAwaited));
}

/** The way back can lead to any cart screen. */
document.addEventListener(PAGE_SHOWN, () => {
  const cart = outdatedCart();
  if (cart) void drawAgain(cart);
});

/** Draws the lines that are stored, and asks for their charges. */
const drawAgain = (cart: Cart): Promise<unknown> | undefined =>
  cart === FOOD_CART ? call('bindCartView') : call('ecommMiscTax');

/** Call it before a wait; the answer tells whether the same drawing is still on the screen. */
export function stayingDrawn(): () => boolean {
  const [drawing, isHere] = [latest, stayingHere()];
  return () => drawing === latest && isHere();
}

/** Asks for a charge and stores it, unless its drawing is over by then. A failure leaves the drawing incomplete. */
export function askCharge<Reply>(ask: () => Promise<Reply>, store: (reply: Reply) => void): Promise<void> {
  const [drawing, isDrawn] = [latest, stayingDrawn()];
  const charge = ask()
    .then((reply) => {
      if (isDrawn()) store(reply);
    })
    .catch(() => {
      if (drawing) drawing.hasFailed = true;
    });
  drawing?.charges.push(charge);
  return charge;
}

/** Waits for all charges that this drawing has asked for so far. */
export const chargesAsked = (): Promise<unknown> => Promise.all(latest?.charges ?? []);

/**
 * Loads and draws the totals of the present drawing. There is no overlay: meanwhile the customer may change the lines
 * again. Only the checkout waits.
 */
export function drawTotalsOf(load: () => Promise<void>, draw: () => void): Promise<unknown> {
  const isDrawn = stayingDrawn();
  const work = loadScreen({ load, draw: () => isDrawn() && draw(), quiet: true });
  if (latest) latest.work = work;
  return work;
}

/** The totals are stored. True when they hold every charge. */
export function endDrawing(cart: Cart): boolean {
  markAmounts(false);
  if (latest) latest.lines = linesText(cart);
  return latest?.hasFailed === false;
}

/** From the last tap on a quantity to the request for the charges (ms). */
const REST = 600;

/** After a tap on a quantity, of which more may follow: the totals no longer stand, and come when the taps have stopped. */
export function drawTotalsSoon(cart: Cart): void {
  beginDrawing(cart);
  const isDrawn = stayingDrawn();
  laterHere(() => isDrawn() && drawAgain(cart), REST);
}

/**
 * Opens the checkout once the totals hold every charge, for the lines that would be ordered now. Where that changes the
 * total that the customer has seen, he sees the new one first; where a charge doesn't come, he hears why he has to wait.
 */
export function whenTotalled(cart: Cart, openCheckout: () => unknown): void {
  if (totalsStand(cart)) return void openCheckout();
  const isToCome = () => latest?.cart === cart && latest.lines === undefined;
  const isAwaited = isToCome();
  const shownTotals = () => shownParts('.cart-payable').map(({ textContent }) => textContent);
  const [seen] = shownTotals();
  void loadScreen({
    async load() {
      if (isAwaited) await latest?.work;
      if (!isAwaited || isToCome()) await drawAgain(cart);
    },
    draw() {
      if (latest?.hasFailed) tellNoAnswer();
      else if (totalsStand(cart) && (isAwaited || shownTotals().some((total) => total === seen)))
        openCheckout();
    },
  });
}

const totalsStand = (cart: Cart): boolean => latest?.hasFailed === false && latest.lines === linesText(cart);
