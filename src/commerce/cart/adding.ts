import { nativeAlert } from '../../platform/dialogs';
import { alertDismissed } from '../../shell/alerts';
import { partOfPage } from '../catalogue/loading';
import { numberIn, wholeIn } from '../money';
import { chosenOptions } from '../product/options';
import {
  type Cart,
  type CartSlot,
  cartLines,
  type SlotTexts,
  slotCount,
  withinStock,
  writeSlot,
} from './slots';

/** The alert for a required option that has no choice; the option's name follows the message. */
interface OptionAlert {
  message: string;
  title: string;
  button: string;
}

/** What is chosen on the product page. Undefined, after the alert, while a required option has no choice. */
export function optionTexts(
  alert: OptionAlert,
): Pick<SlotTexts, 'optionTitles' | 'optionValues'> | undefined {
  const options = chosenOptions();
  const missing = options.find((option) => option.required && !option.choice);
  if (missing) {
    nativeAlert(alert.message + missing.title, alert.title, alert.button, alertDismissed);
    missing.list?.scrollIntoView({ block: 'center' });
    return undefined;
  }
  const chosen = options.flatMap(({ title, choice }) => (choice ? [{ title, value: choice.title }] : []));
  return {
    optionTitles: joined(chosen.map((option) => option.title)),
    optionValues: joined(chosen.map((option) => option.value)),
  };
}

/** Names and values pair by position, so a comma within one would shift all later pairs. */
const joined = (texts: string[]): string => texts.map((text) => text.replaceAll(',', ' ')).join(',');

/** Of a fraction only the whole part is ordered, as only that is paid. */
export const typedQuantity = (): number =>
  Math.trunc(numberIn(partOfPage<HTMLInputElement>('#quantity')?.value));

/** With the chosen options. */
export const shownPrice = (): number => numberIn(partOfPage('#productPrice')?.textContent);

/** The line into which an add merges: the same product with the same choice. The price doesn't count. */
export const lineLike = (cart: Cart, added: SlotTexts): CartSlot | undefined =>
  cartLines(cart).find(
    (line) =>
      line.productId === added.productId &&
      line.optionTitles === added.optionTitles &&
      line.optionValues === added.optionValues,
  );

/**
 * Adds to the line that is like it, or opens one, and answers its slot. All pieces of a line cost what the customer has
 * just seen. Where no stock is known now, the former one stays.
 */
export function addLine(cart: Cart, quantity: number, added: SlotTexts): number {
  const like = lineLike(cart, added);
  const n = like?.n ?? slotCount(cart) + 1;
  const stock = like && Number.isNaN(wholeIn(added.stock)) ? like.stock : added.stock;
  writeSlot(cart, {
    ...added,
    n,
    stock,
    quantity: like ? withinStock(like.quantity + quantity, stock) : quantity,
  });
  return n;
}
