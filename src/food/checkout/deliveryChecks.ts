/*
 * Decides whether a food delivery may go on, answering with a refusal or with undefined when
 * nothing stands against it. The minimum order, the store, the time and the distance come first;
 * once they pass, the wished time is written into the stored instructions, and the typed fields
 * and the route follow. A variant passes its own DeliveryRules to replace the minimum, time,
 * distance or route check while the order stays the same.
 */
import { text } from '../../catalogue/quorvel_language';
import { typedAddress } from '../../commerce/addresses/addressForm';
import type { ShownForm } from '../../commerce/addresses/shownForm';
import type { Refusal } from '../../commerce/checkout/fieldChecks';
import { expose } from '../../platform/operations';
import { keptText, persistent } from '../../platform/stores';
import { type Compared, meetsMinimum } from '../cart/minimumOrder';
import { clockTime, fourDigits } from '../cart/storeHours';
import { address_to_lat_lng, checkDistance, checkRoute } from './distance';
import { isTimeRequired } from './formParts';
import { checkStoreChoice } from './stores';
import { checkDeliveryTime, type TimeRefusal } from './timeChecks';

/** The checks that a variant makes in its own way. */
export interface DeliveryRules {
  minimumOf: Compared;
  time(form: ShownForm): TimeRefusal | undefined;
  distance: typeof checkDistance;
  route(form: ShownForm): Promise<Refusal | undefined>;
}

const DELIVERY: DeliveryRules = {
  minimumOf: 'subtotal',
  time: checkDeliveryTime,
  distance: checkDistance,
  // Reads the address anew when called, which is after the distance may have been awaited. A
  // rejection from the maps service passes through to the caller and isn't turned into a refusal.
  route: (form) => checkRoute(typedAddress('Billing', form)),
};

/** The checks of a delivery, in their order; the first refusal wins. */
export async function checkFoodDelivery(
  form: ShownForm,
  checkFields: () => Refusal | undefined,
  rules = DELIVERY,
): Promise<Refusal | undefined> {
  const { address, city, state, zip, country } = typedAddress('Billing', form);
  // Started but not awaited: only the distance check waits for it. The call also resets and
  // refills commerce.finaldistance, so it has an effect even where no time is required.
  const measuring = address_to_lat_lng(address, city, state, zip, country, form.value('pickUpAddress'));
  const refusal =
    checkMinimum(rules) ?? checkStoreChoice(form) ?? (await checkTimeAndDistance(rules, form, measuring));
  if (refusal) return refusal;
  storeTimeLine(form);
  return checkFields() ?? rules.route(form);
}

function checkMinimum({ minimumOf }: DeliveryRules): Refusal | undefined {
  if (meetsMinimum(minimumOf)) return undefined;
  const message = text.miordervalueis_food + keptText('minOrderValue');
  return { message, title: text.ssorry_food, button: text.okkk_food };
}

/** The distance limit holds for timed deliveries only. It comes before the faults that the store's hours find. */
async function checkTimeAndDistance(
  rules: DeliveryRules,
  form: ShownForm,
  measuring: Promise<string> | undefined,
) {
  if (!isTimeRequired()) return undefined;
  const refusal = rules.time(form);
  // These two end the check without waiting for the maps. Another time refusal is held back: if
  // the distance is refused too, the distance is what the customer reads.
  if (refusal?.kind === 'too soon' || refusal?.kind === 'no time') return refusal;
  return (await rules.distance(measuring)) ?? refusal;
}

/** The restaurant reads the wished time in the order's comment. */
function storeTimeLine(form: ShownForm): void {
  const time = clockTime(form.value('pickUpTime'));
  const digits = Number.isNaN(time) ? '' : fourDigits(time);
  // Digits "0930" give "09:30"; a time that can't be read leaves just the colon.
  const line = ` Delivery /Pickup Time:-${digits.slice(0, 2)}:${digits.slice(2, 4)} Hours`;
  // Starts from the form's text, not the stored one, so a repeated check overwrites the stored
  // value.
  persistent.set('instructionsText', `${form.value('instructionsText')}\n${line}`);
}

expose({ checkFoodDelivery });
