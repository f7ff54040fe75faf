/*
 * Changes how many of each product the shop's cart holds, by the line buttons, by typing or by
 * deletion, and has the totals drawn again. The buttons act on the stored line at once, while a
 * typed number is only corrected in its field until `hideeditOnCartEcom` stores it. The stored
 * flag `ecomDeleteCalled` links a deletion to the next run of `hideeditOnCartEcom`, which reads
 * and clears it.
 */
import { text } from '../../catalogue/quorvel_language';
import { fillField, fillPart, mendZeroQuantity, shownField, stepLine } from '../../commerce/cart/shownCart';
import {
  cartLines,
  deleteSlot,
  SHOP_CART,
  setQuantity,
  slotAt,
  withinStock,
} from '../../commerce/cart/slots';
import { drawTotalsSoon } from '../../commerce/charges/drawing';
import { wholeIn } from '../../commerce/money';
import { call, expose } from '../../platform/operations';
import { persistent } from '../../platform/stores';
import { ecommMiscTax } from './charges';

declare module '../../platform/operations' {
  interface Operations {
    deleteEcomFromCart: typeof deleteEcomFromCart;
    ecomQuantityManage: typeof ecomQuantityManage;
    onQuantityChange: typeof onQuantityChange;
    outputUpdate: typeof outputUpdate;
    sumOfProductQuantity: typeof sumOfProductQuantity;
    showeditOnCartEcom: typeof showeditOnCartEcom;
    hideeditOnCartEcom: typeof hideeditOnCartEcom;
  }
}

function deleteEcomFromCart(id: number): void {
  deleteSlot(SHOP_CART, id);
  persistent.set('ecomDeleteCalled', 'true');
  call('ecomCart_View', 'fromdelete');
}

/** The "-" and "+" of the line in slot `id`. */
function ecomQuantityManage(obj: HTMLElement, id: number, _productprice?: string): void {
  // The step comes before the totals, which have to count the new quantity.
  stepLine(SHOP_CART, obj, id);
  drawTotalsSoon(SHOP_CART);
}

/** Keeps a typed quantity between 1 and the stock; the stored one stays. `productId` is a slot's number. */
function onQuantityChange(productId: number): void {
  if (!mendZeroQuantity(productId)) outputUpdate(shownField(`qty${productId}`)?.value ?? '', productId);
}

function outputUpdate(value: string | number, id: number): void {
  // With a stock of 5, a typed 7 that `withinStock` lowers to 5 is replaced, since 5 < 7. A typed
  // 3 stays below the limit and is written back just as it was typed.
  const allowed = withinStock(wholeIn(value), slotAt(SHOP_CART, id).stock);
  fillField(`qty${id}`, allowed < wholeIn(value) ? allowed : value);
}

/** The sum of the entries that read as numbers; false for what is no list. */
const sumOfProductQuantity = (input: unknown): number | false =>
  Array.isArray(input) && input.reduce((sum: number, entry) => sum + (Number(entry) || 0), 0);

/** The shop's quantities change by their buttons only. */
function showeditOnCartEcom(): void {}

function hideeditOnCartEcom(): void {
  for (const { n } of cartLines(SHOP_CART)) {
    const typed = wholeIn(shownField(`qty${n}`)?.value);
    // Zero is stored too. A negative number or NaN fails the comparison, and the line keeps its
    // stored quantity.
    if (typed >= 0) setQuantity(SHOP_CART, n, typed);
  }
  const afterDeletion = persistent.get('ecomDeleteCalled') === 'true';
  fillPart('#editoncart', afterDeletion ? 'Done' : text.edit_mcom);
  if (afterDeletion) persistent.set('ecomDeleteCalled', 'false');
  // Runs after the loop, so that the new drawing and its charges start from the quantities just
  // stored.
  ecommMiscTax();
}

expose({
  deleteEcomFromCart,
  ecomQuantityManage,
  onQuantityChange,
  outputUpdate,
  sumOfProductQuantity,
  showeditOnCartEcom,
  hideeditOnCartEcom,
});
