/*
 * Checks the food delivery form, and the shop's form, before payment goes on. PayNow builds the
 * field checks from the form as it stands, and only an open food checkout adds the minimum, time
 * and distance rules in RULES. The two distance rules read stored limits: one compares a distance
 * measured elsewhere, the other asks for a road route and brings its length into the stored unit.
 */
import { text } from '../../catalogue/quorvel_language';
import type { Address, AddressKind, AddressMember } from '../../commerce/addresses/address';
import { FIELD_IDS, typedAddress } from '../../commerce/addresses/addressForm';
import type { ShownForm } from '../../commerce/addresses/shownForm';
import { shipsElsewhere } from '../../commerce/addresses/shownForm';
import { type FieldCheck, failedCheck, isCountry, isFilled } from '../../commerce/checkout/fieldChecks';
import { checkAndPay } from '../../commerce/checkout/payNow';
import { amountIn, storedAmount } from '../../commerce/money';
import { checkFoodDelivery, type DeliveryRules } from '../../food/checkout/deliveryChecks';
import { type RouteLength, routeFrom } from '../../food/checkout/distance';
import { checkDeliveryTime } from '../../food/checkout/timeChecks';
import { KILOMETRES_PER_MILE } from '../../platform/outside/maps';
import { keptText } from '../../platform/stores';
import { checkEmail } from '../../shell/checkEmail';
import { expose } from './expose';
import { TIME_RULES } from './storeTime';

/** The button of the delivery form, and of the shop's. */
const PayNow = (): Promise<boolean> =>
  checkAndPay((form) => {
    const checkFields = () => failedCheck(fieldChecks(form), form.value);
    return keptText('CheckOutViewOpen') === 'food'
      ? checkFoodDelivery(form, checkFields, RULES)
      : checkFields();
  });

const RULES: DeliveryRules = {
  minimumOf: 'gtotal1',
  time: (form) => checkDeliveryTime(form, TIME_RULES),
  async distance(measuring) {
    // A limit of 0 or less turns the rule off, and the measuring is then not waited for.
    const limit = storedAmount('max_delivery_distance');
    if (limit <= 0 || amountIn(await measuring) <= limit) return undefined;
    return { title: 'Delivery', message: 'Please check delivery location or enter valid delivery location.' };
  },
  /** The free-delivery distance is a limit here, and counts along the road. */
  async route(form) {
    if (!keptText('foodDeliveryDist')) return undefined;
    const route = await routeFrom(typedAddress(shipsElsewhere(form) ? 'Shipping' : 'Billing', form));
    // Any status but OK counts as out of reach, so an address without a route is refused as well.
    // A length equal to the limit still passes.
    if (route.status === 'OK' && lengthOf(route.distance) <= storedAmount('foodDeliveryDist'))
      return undefined;
    const message = text.dddddeliveryiotavailableinyourlocation_food;
    return { title: text.ssorry_food, message, button: text.okkk_food };
  },
};

/** In the unit of the free-delivery distance. The reply's text is for people, and written in their way. */
export function lengthOf({ value, text = '' }: RouteLength = {}): number {
  // The value is in metres: 3057.7536 gives 3.0577536 km, or 1.9 miles.
  if (value !== undefined) {
    const kilometres = value / 1000;
    return keptText('calculateNearByInUnits') === 'kms' ? kilometres : kilometres / KILOMETRES_PER_MILE;
  }
  // A comma before exactly three digits groups thousands, so "1,234 km" gives 1234. Any other
  // comma is a decimal sign, so "0,9 km" gives 0.9.
  const length = amountIn(text.replace(/,(?=\d{3}(?!\d))/g, '').replace(',', '.'));
  // Only a bare m or ft after the digits is converted: "850 m" gives 0.85 and "528 ft" gives 0.1.
  // In "7.6 km" a k stands before the m, so the number stays.
  return length / (/\d\s*m$/.test(text) ? 1000 : /\d\s*ft$/.test(text) ? 5280 : 1);
}

/** Any phone number will do. */
function fieldChecks(form: ShownForm): FieldCheck[] {
  const billing = addressChecks('Billing');
  const email = check('bemail', text.ppleasenterlidailddress_food);
  // Position 2 counts on the order of FIELD_IDS. The test for a filled field stands before the one
  // for a well-formed address, so an empty field is reported as blank.
  billing.splice(2, 0, email, { ...email, passes: checkEmail, title: text.invalid_email_id_food });
  return shipsElsewhere(form) ? [...billing, ...addressChecks('Shipping')] : billing;
}

function addressChecks(kind: AddressKind): FieldCheck[] {
  const isBilling = kind === 'Billing';
  const messages: Address = {
    name: isBilling ? text.ppleasnterrstame_food : text.ppleaseenterfirsname_food,
    phone: text.ppppleasnteridhonember_food,
    address: text.pppleasntetreetress_food,
    city: text.pplleasenterourity_food,
    state: text.pppllleasenterterovince_food,
    zip: text.eenteipostalode_food,
    country: isBilling ? text.ppleasnterountry_food : text.ppppppleasenteountry_food,
  };
  // The checks follow the order of FIELD_IDS. The later spreads replace the title or test that
  // check() has set, so they must stay behind it.
  return Object.entries(FIELD_IDS[kind]).map(([member, id]) => ({
    ...check(id, messages[member as AddressMember]),
    ...(member === 'phone' && { title: text.iiiiinvalihoneumber_food }),
    ...(member === 'country' && { passes: isCountry }),
  }));
}

const check = (field: string, message: string): FieldCheck => ({
  field,
  message,
  passes: isFilled,
  title: text.bblankfield_food,
  button: text.okkk_food,
});

expose({ PayNow });
