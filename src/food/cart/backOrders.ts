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

/** Whether the customer gives up the lines in its way. */
export async function replacesOthers(): Promise<boolean> {
  const isHere = stayingHere();
  const pressed = await pressedButton(text.ordered_alone_food, text.cart_food, text.cancel_yes_services);
  return pressed === 2 && isHere();
}
