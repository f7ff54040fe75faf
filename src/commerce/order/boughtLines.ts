import { jsonListIn } from '../../platform/json';
import { type CartSlot, cartLines, deleteSlot, setQuantity } from '../cart/slots';
import { cartMark, lineMark, type Till } from './tills';

/** Whether the cart holds anything of an order, which is named by its `cartMark`. */
export const holdsBought = (till: Till, order: string): boolean => boughtIn(till, order).length > 0;

/** What the cart still holds of that order, for people: "2 Flat white, 1 Cinnamon bun". */
export const namesBought = (till: Till, order: string): string =>
  boughtIn(till, order)
    .map(([{ name }, quantity]) => `${quantity} ${name}`)
    .join(', ');

/** Takes an order out of the cart. What the customer has added since then stays, and is the only thing that he still pays. */
export function takeOut(till: Till, order: string): void {
  if (order !== cartMark(till)) {
    for (const [line, quantity] of boughtIn(till, order)) {
      if (line.quantity > quantity) setQuantity(till.cart, line.n, line.quantity - quantity);
      else deleteSlot(till.cart, line.n);
    }
    if (cartLines(till.cart).length > 0) return;
  }
  till.clear();
}

/** The lines of the cart that are in the order, with the quantities that were bought. A line's price may have changed since. */
function boughtIn(till: Till, order: string): [CartSlot, quantity: number][] {
  const [caller, ...bought] = jsonListIn<ReturnType<typeof lineMark>>(order, () => true);
  if (String(caller) !== till.caller) return [];
  const lines = cartLines(till.cart);
  const isSame = ([id, , , ...options]: ReturnType<typeof lineMark>, line: CartSlot) => {
    const [lineId, , , ...lineOptions] = lineMark(line);
    return id === lineId && String(options) === String(lineOptions);
  };
  return bought.flatMap((mark) => {
    const line = lines.find((candidate) => isSame(mark, candidate));
    return line ? [[line, Number(mark[1])]] : [];
  });
}
