import { text } from '../../catalogue/quorvel_language';
import {
  fillField,
  fillPart,
  mendZeroQuantity,
  shownField,
  shownParts,
  stepLine,
} from '../../commerce/cart/shownCart';
import { FOOD_CART, setQuantity } from '../../commerce/cart/slots';
import { drawTotalsSoon } from '../../commerce/charges/drawing';
import { wholeIn } from '../../commerce/money';
import { commerce } from '../../commerce/state';
import { call, expose } from '../../platform/operations';
import { persistent } from '../../platform/stores';
import { slide } from '../../platform/widgets/slide';
import { cartqty } from './badge';

declare module '../../platform/operations' {
  interface Operations {
    foodQuantityManage: typeof foodQuantityManage;
    foodQuantityTyped: typeof foodQuantityTyped;
    showeditOnCart: typeof showeditOnCart;
    hideeditOnCart: typeof hideeditOnCart;
    outputUpdateFood: typeof outputUpdateFood;
    sliderPlusButtonFood: typeof sliderPlusButtonFood;
  }
}

/** The "-" and "+" of line n. */
function foodQuantityManage(button: HTMLElement, n: number, _price?: string): void {
  stepLine(FOOD_CART, button, n);
  cartqty();
  drawTotalsSoon(FOOD_CART);
}

/** The edit control: makes the quantities editable, or ends that. */
export function showeditOnCart(): void {
  for (const n of commerce.cartItemsArray) {
    for (const button of shownParts(`#deleteButton${n}`)) slide(button, Boolean(button.hidden));
    shownField(`qty${n}`)?.removeAttribute('readonly');
  }
  if (isEditing()) call('hideeditOnCart');
  else fillPart('#editoncart', 'Done');
}

export const isEditing = (): boolean => shownParts('#editoncart')[0]?.textContent === 'Done';

/** A typed quantity is stored at once: any other tap may draw the lines anew. */
function foodQuantityTyped(n: number): void {
  mendZeroQuantity(n);
  setQuantity(FOOD_CART, n, wholeIn(shownField(`qty${n}`)?.value));
}

/** The lines are always drawn again, or typed quantities would go out at the old total. */
export function hideeditOnCart(): void {
  const afterDeletion = persistent.get('DeleteCalled') === 'true';
  fillPart('#editoncart', afterDeletion ? 'Done' : text.edit_food);
  if (afterDeletion) persistent.set('DeleteCalled', 'false');
  cartqty();
  // What edit mode has opened on the lines goes with them.
  fillPart('#user_tab1', '');
  call('bindCartView');
}

const outputUpdateFood = (value: string | number, n: number): void => fillField(`qty${n}`, value);

function sliderPlusButtonFood(n: number): void {
  const raised = (wholeIn(shownField(`qty${n}`)?.value) || 0) + 1;
  for (const id of [`qty${n}`, `slider${n}`]) fillField(id, raised);
}

expose({
  foodQuantityManage,
  foodQuantityTyped,
  showeditOnCart,
  hideeditOnCart,
  outputUpdateFood,
  sliderPlusButtonFood,
});
