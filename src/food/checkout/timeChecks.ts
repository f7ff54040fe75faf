/*
 * Checks the time a customer wishes for a delivery or a pick-up, and returns a refusal with title,
 * message and form field, or undefined when the time will do. Both checks gather one wish from the
 * form, the phone's clock, the stored lead time and the store's windows, let `faultOf` judge it,
 * and then put the kind of fault into words. The rules are a parameter, so a variant can change
 * the judgement or the wording and keep the rest. Nothing is written here.
 */
import { text } from '../../catalogue/quorvel_language';
import type { ShownForm } from '../../commerce/addresses/shownForm';
import type { Refusal } from '../../commerce/checkout/fieldChecks';
import { wholeIn } from '../../commerce/money';
import { inOneLine } from '../../commerce/order/handOffRecords';
import { commerce } from '../../commerce/state';
import { isAppAmong } from '../../platform/service';
import { settings } from '../../platform/settings';
import { keptText } from '../../platform/stores';
import { clockTime } from '../cart/storeHours';
import { isTimeRequired } from './formParts';
import { openingText, type TimeFault, type TimeWish, timeFault, windowsIn } from './timeWindows';

/**
 * The kind stays with the refusal, so a caller can tell the faults apart without comparing
 * messages.
 */
export type TimeRefusal = Refusal & Pick<TimeFault, 'kind'>;

/** What a variant of the checks may have of its own. */
export interface TimeRules {
  faultOf(wish: TimeWish): TimeFault | undefined;
  /** The message for a time outside the store's hours. */
  outside(way: 'delivery' | 'pick up', windows: TimeWish['windows']): string;
  /** The title of a delivery's alerts, and the message that asks for its time. */
  deliveryWords(): { title: string; noTime: string };
}

const TIME_RULES: TimeRules = {
  faultOf: timeFault,
  outside: (way) =>
    `Your preferred ${way} time did not match to store time, Please view store time for more details`,
  deliveryWords: () => ({ title: text.delivery_time_food, noTime: text.please_enter_delivery_food }),
};

/** Only where the restaurant requires a time. */
export function checkDeliveryTime(form: ShownForm, rules = TIME_RULES): TimeRefusal | undefined {
  // Delivery reads `pickUpTime` and pick-up reads `pickUpTimeFood`. The refusal carries the same
  // name, so it points at the field that was read.
  const [field, lead] = ['pickUpTime', leadTime('delivery_min_duration')];
  // With a window from 1130 to 2200 and 45 minutes of lead, 1200 is 'after opening' and 1215 is
  // accepted.
  const fault = rules.faultOf({
    time: timeIn(form, field),
    now: new Date(),
    lead,
    windows: storeWindows(form),
    required: true,
  });
  if (!fault) return undefined;
  const { title, noTime } = rules.deliveryWords();
  const message = {
    'too soon': `We need at least ${lead} minutes to deliver.`,
    'no time': noTime,
    outside: rules.outside('delivery', storeWindows(form)),
    'after opening': `Please check delivery time. Please note delivery cannot be scheduled before ${lead} minutes from placing the order`,
  }[fault.kind];
  return { kind: fault.kind, field, title, message };
}

export function checkPickUpTime(
  form: ShownForm,
  rules = TIME_RULES,
  required = isTimeRequired(),
): Refusal | undefined {
  const [field, lead] = ['pickUpTimeFood', leadTime('pickup_min_duration')];
  // Where no time is required, one window over the whole day stands in for the store's hours. An
  // empty field then passes, and a time that was typed can still be too soon.
  const fault = rules.faultOf({
    time: timeIn(form, field),
    now: new Date(),
    lead,
    windows: required ? storeWindows(form) : [{ opening: 0, closing: 2359 }],
    required,
    exempt: isAppAmong(settings.pickUpLeadExemptApps),
  });
  if (!fault) return undefined;
  const laterThan = (start: string) => `Please select pickup time ${lead} minutes later from ${start}`;
  if (fault.kind === 'too soon') return { field, title: 'Pickup Time', message: laterThan('current time') };
  const refusal = (message: string) => ({ field, title: 'Pick up Time', message });
  if (fault.kind === 'after opening') return refusal(laterThan(`open time ${openingText(fault.opening)}`));
  // Two kinds are left here, 'outside' and 'no time'; the second gets the plain request for a
  // time.
  return refusal(
    fault.kind === 'outside'
      ? rules.outside('pick up', storeWindows(form))
      : 'Please enter a preferred pick up time',
  );
}

const timeIn = (form: ShownForm, field: string): number => clockTime(form.value(field));

/** Those of the chosen store, where the service tells the hours of each. Otherwise the stores share all windows. */
function storeWindows(form: ShownForm): TimeWish['windows'] {
  // The two stored lists are paired by position, and the windows are matched with the stores by
  // position too.
  const windows = windowsIn(keptText('storeOpenTimmings'), keptText('storeClosingTimmings'));
  const [stores, chosen] = [commerce.storeaddressList.map(inOneLine), inOneLine(form.value('pickUpAddress'))];
  // A store that opens twice a day is listed twice.
  const own = windows.filter((_, at) => stores[at] === chosen);
  // With three windows for two stores the positions prove nothing, so the wish is tried against
  // all three. The same happens when the chosen address matches no store.
  return own.length > 0 && windows.length === stores.length ? own : windows;
}

/**
 * A result of NaN becomes 0 as well. Left as NaN, it would make the comparisons in `timeFault`
 * false.
 */
const leadTime = (key: 'delivery_min_duration' | 'pickup_min_duration'): number =>
  wholeIn(keptText(key)) || 0;
