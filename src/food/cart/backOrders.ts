import { text } from '../../catalogue/quorvel_language';
import { type CartSlot, cartLines, FOOD_CART } from '../../commerce/cart/slots';
import { wholeIn } from '../../commerce/money';
import { pressedButton } from '../../platform/dialogs';
import { persistent } from '../../platform/stores';
import { stayingHere } from '../../platform/visits';

/** An older script sells a dish on back order like any other. */
export const backOrders = { standAlone: true };

/** The lines that can't be ordered together with the shown dish, which may be one of the cart's already. */
export function linesInTheWay(like?: CartSlot): CartSlot[] {
  if (!backOrders.standAlone) return [];
  const isAlone = isOnBackOrder('backorder');
  return cartLines(FOOD_CART).filter(({ n }) => n !== like?.n && (isAlone || isOnBackOrder(`backorder${n}`)));
}

const isOnBackOrder = (key: 'backorder' | `backorder${number}`): boolean => wholeIn(persistent.get(key)) > 0;

/** Whether the customer gives these lines up for the shown dish. */
export async function givesUp(lines: readonly CartSlot[]): Promise<boolean> {
  const isHere = stayingHere();
  const names = lines.map((line) => line.name).join('\n');
  const pressed = await pressedButton(
    `${text.ordered_alone_food}\n\n${names}`,
    text.cart_food,
    `${text.cccancel_food},${text.replace_food}`,
  );
  return pressed === 2 && isHere();
}
