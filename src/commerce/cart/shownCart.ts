import { all } from '../../platform/elements';
import { type Content, html } from '../../platform/markup';
import { activePage } from '../../platform/pages';
import { slide } from '../../platform/widgets/slide';
import { fill } from '../catalogue/loading';
import { wholeIn } from '../money';
import { commerce } from '../state';
import { type CartLine, cartLine } from './cartMarkup';
import {
  type Cart,
  type CartSlot,
  cartLines,
  linesText,
  setQuantity,
  slotAt,
  stockLeft,
  withinStock,
} from './slots';

/** The elements on the shown page. Both carts and both checkouts use the same ids, and those that were left stay. */
export const shownParts = (selector: string): HTMLElement[] => all(selector, activePage() ?? document);

export function fillPart(selector: string, content: Content): void {
  for (const part of shownParts(selector)) part.innerHTML = html`${content}`.toString();
}

export function showParts(selector: string, shown: boolean): void {
  for (const part of shownParts(selector)) part.hidden = !shown;
}

export const shownField = (id: string): HTMLInputElement | undefined =>
  shownParts(`#${id}`)[0] as HTMLInputElement | undefined;

export function fillField(id: string, value: string | number): void {
  const field = shownField(id);
  if (field) field.value = String(value);
}

/** The cart of each cart screen, by the screen's amounts, and its lines as they were drawn last. */
const drawn = new WeakMap<Element, { cart: Cart; lines: string }>();

/** The amounts of the cart screen that was drawn last: coupon, tip and totals are stored as they stand there. */
let drawnLast: Element | undefined;

/**
 * The cart in view, if it has to be drawn again: its lines have changed, it was left before its totals had come, or another
 * cart screen was drawn since, where the coupon or the tip may have changed.
 */
export function outdatedCart(): Cart | undefined {
  const [amounts] = shownParts('.cart-details');
  const shown = amounts && drawn.get(amounts);
  if (!shown) return undefined;
  const isOutdated =
    amounts !== drawnLast ||
    shown.lines !== linesText(shown.cart) ||
    amounts.getAttribute('aria-busy') === 'true';
  return isOutdated ? shown.cart : undefined;
}

/** The lines to draw, each lowered to its stock first. */
export function linesToDraw(cart: Cart): CartSlot[] {
  const lines: CartSlot[] = [];
  for (const line of cartLines(cart)) {
    line.quantity = withinStock(line.quantity, stockLeft(line, lines));
    setQuantity(cart, line.n, line.quantity);
    lines.push(line);
  }
  commerce.cartItemsArray = lines.map((line) => line.n);
  for (const amounts of shownParts('.cart-details')) {
    drawn.set(amounts, { cart, lines: linesText(cart) });
    drawnLast = amounts;
  }
  return lines;
}

/** Where only quantities have changed, the lines stay, and with them the button that is being tapped. */
export function drawCartLines(lines: readonly CartSlot[], lineOf: (slot: CartSlot) => CartLine): void {
  for (const place of shownParts('#user_tab1'))
    fill(
      place,
      lines.map((slot) => cartLine(slot, lineOf(slot))),
    );
  for (const { n, quantity } of lines) showQuantity(n, quantity);
}

function showQuantity(n: number, quantity: number): void {
  fillField(`qty${n}`, quantity);
  const field = shownField(`qty${n}`);
  if (field) field.style.minWidth = `${String(quantity).length + 1}ch`;
}

/** The "-" or "+" of line n: never below 1, never above the stock. */
export function stepLine(cart: Cart, button: HTMLElement, n: number): void {
  const shown = wholeIn(shownField(`qty${n}`)?.value) || 0;
  const lowered = shown > 1 ? shown - 1 : shown;
  const left = stockLeft(slotAt(cart, n), cartLines(cart));
  const quantity = button.textContent?.trim() === '+' ? withinStock(shown + 1, left) : lowered;
  setQuantity(cart, n, quantity);
  showQuantity(n, quantity);
}

/** Sets a typed quantity below 1 back to 1, and tells why. True when it did. */
export function mendZeroQuantity(n: number): boolean {
  if (wholeIn(shownField(`qty${n}`)?.value) > 0) return false;
  fillField(`qty${n}`, 1);
  flashMessage('cart-MSG2');
  return true;
}

export function flashMessage(id: string): void {
  for (const message of shownParts(`#${id}`)) {
    slide(message, true);
    setTimeout(() => slide(message, false), 2500);
  }
}
