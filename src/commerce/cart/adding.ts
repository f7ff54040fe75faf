import { nativeAlert } from '../../platform/dialogs';
import { alertDismissed } from '../../shell/alerts';
import { numberIn } from '../money';
import { chosenOptions, productPart } from '../product/options';
import { type Cart, type CartSlot, liveSlots, type SlotTexts } from './slots';

/** The alert for a required option that has no choice; the option's name follows the message. */
export interface OptionAlert {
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
  Math.trunc(numberIn(productPart<HTMLInputElement>('#quantity')?.value));

/** With the chosen options. */
export const shownPrice = (): number => numberIn(productPart('#productPrice')?.textContent);

/** The live line into which an add merges: the same product with the same values. Names and price don't count. */
export const lineLike = (cart: Cart, added: SlotTexts): CartSlot | undefined =>
  liveSlots(cart).find(
    (slot) => slot.productId === added.productId && slot.optionValues === added.optionValues,
  );
