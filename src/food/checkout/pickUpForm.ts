/*
 * Builds the pick-up checkout from the store list, a time block and the instructions; its button
 * calls checkoutView with "2", which starts the confirmation.
 */
import { text } from '../../catalogue/quorvel_language';
import { checkoutScreen, instructionsField } from '../../commerce/checkout/checkoutForm';
import { tills } from '../../commerce/order/tills';
import { html, type Markup, tap } from '../../platform/markup';
import { isTimeRequired, storeChoice, timeBlock, wayTabs } from './formParts';

/** With the tabs a time can always be chosen; alone the form asks for one only where the restaurant requires it. */
export function pickUpForm(withTabs: boolean, { asksForTime, link, hint, confirm } = pickUpLook()): Markup {
  // Where no time is required, the text field is hidden and the picker takes its line, still
  // filling pickUpTimeFood through foodTime.
  const time = timeBlock({
    label: 'Pickup Time',
    required: true,
    field: {
      id: 'pickUpTimeFood',
      name: 'currenttime',
      type: withTabs ? 'text' : 'time',
      hidden: !asksForTime,
    },
    link: asksForTime && link,
  });
  // Alone and with no time required, the whole block is hidden but stays in the document, because
  // confirmPickUp looks up pickUpTimeFood there.
  const form = html`${withTabs && wayTabs('pickUp')}${storeChoice(hint)}
<div ${!withTabs && !asksForTime && html`hidden`}>${time}</div>${instructionsField(text.instructions_foodorder)}`;
  return checkoutScreen(tills.food, form, { label: confirm, tap: tap('checkoutView', '2') });
}

const pickUpLook = (): { asksForTime: boolean; link: string; hint?: string; confirm: string } => ({
  asksForTime: isTimeRequired(),
  link: text.view_storetime_food,
  hint: text.please_select_pickup_location_food,
  confirm: text.confirm_food,
});
