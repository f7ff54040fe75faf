import { text } from '../../catalogue/quorvel_language';
import { typedAddress } from '../../commerce/addresses/addressForm';
import type { ShownForm } from '../../commerce/addresses/shownForm';
import type { Refusal } from '../../commerce/checkout/fieldChecks';
import { call, expose } from '../../platform/operations';
import { keptText, persistent } from '../../platform/stores';
import { meetsMinimum } from '../cart/minimumOrder';
import { digitsOf } from '../cart/storeHours';
import { checkDistance, checkRoute } from './distance';
import { isTimeRequired } from './formParts';
import { checkStoreChoice } from './stores';
import { checkDeliveryTime } from './timeChecks';

/** The checks of a delivery, in their order; the first refusal wins. */
export async function checkFoodDelivery(
  form: ShownForm,
  checkFields: () => Refusal | undefined,
): Promise<Refusal | undefined> {
  const billing = typedAddress('Billing', form);
  const { address, city, state, zip, country } = billing;
  const measuring = call(
    'address_to_lat_lng',
    address,
    city,
    state,
    zip,
    country,
    form.value('pickUpAddress'),
  );
  const refusal = checkMinimum() ?? checkStoreChoice(form) ?? (await checkTimeAndDistance(form, measuring));
  if (refusal) return refusal;
  storeTimeLine(form);
  return checkFields() ?? checkRoute(billing);
}

function checkMinimum(): Refusal | undefined {
  if (meetsMinimum('subtotal')) return undefined;
  const message = text.miordervalueis_food + keptText('minOrderValue');
  return { message, title: text.ssorry_food, button: text.okkk_food };
}

/** The distance limit holds for timed deliveries only. It comes before the faults that the store's hours find. */
async function checkTimeAndDistance(form: ShownForm, measuring: Promise<string> | undefined) {
  if (!isTimeRequired()) return undefined;
  const refusal = checkDeliveryTime(form);
  if (refusal?.kind === 'too soon' || refusal?.kind === 'no time') return refusal;
  return (await checkDistance(measuring)) ?? refusal;
}

/** The restaurant reads the wished time in the order's comment. */
export function storeTimeLine(form: ShownForm): void {
  const digits = digitsOf(form.value('pickUpTime').trim().replace(/^\d:/, '0$&'));
  const line = ` Delivery /Pickup Time:-${digits.slice(0, 2)}:${digits.slice(2, 4)} Hours`;
  persistent.set('instructionsText', `${form.value('instructionsText')}\n${line}`);
}

expose({ checkFoodDelivery });
