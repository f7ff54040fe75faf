/*
 * Asks the food service for the charges of a cart and the restaurant's rules, and leaves the
 * results in the persistent stores and the shared commerce state. Callers get no figures back:
 * they wait for the promise and then read the stores. Each request first puts its own amounts to
 * "0", so a charge that the reply lacks counts as nothing instead of keeping its last value.
 * Discount, tax and rules come in one JSON reply; delivery is a separate request, made with a
 * total that already contains the first results.
 */
import { chargeDocument } from '../../commerce/charges/chargeDocument';
import { askCharge } from '../../commerce/charges/drawing';
import { storeMiscTaxes } from '../../commerce/charges/miscTax';
import { chargeOf, totalField } from '../../commerce/charges/totals';
import { type AmountText, amountIn, twoDecimals } from '../../commerce/money';
import { ask } from '../../commerce/service';
import { commerce } from '../../commerce/state';
import { textIn } from '../../platform/definition';
import { expose } from '../../platform/operations';
import { appIdField } from '../../platform/service';
import { persistent } from '../../platform/stores';
import { type StoreHours, storeHours } from './storeHours';

declare module '../../platform/operations' {
  interface Operations {
    getAllData: typeof getAllData;
    getDeliveryCharges: typeof getDeliveryCharges;
  }
}
declare module '../../platform/stores' {
  // The keys follow from RULES, as do the members of the reply and the loop in storeRules, so a
  // rule added to that list is typed, read and stored without further changes.
  interface PersistentKeys extends Record<(typeof RULES)[number], string> {
    minOrderValue: string;
    /** HHMM numbers joined by ",", one for each window of opening. */
    storeOpenTimmings: string;
    workingHour: string;
    storeClosingTimmings: string;
  }
}

/** Stored as received; one that the reply lacks as "undefined", which no test takes for a value. */
const RULES = [
  'min_order_apply',
  'preferred_deliverytime_required',
  'delivery_min_duration',
  'pickup_min_duration',
  'max_delivery_distance',
  'max_delivery_unit',
] as const;

/** Texts with an entry for each store, joined by "|||||". A `close_time` holds working hours, not a time of day. */
type StoreList =
  `store_${'address' | 'latitude' | 'longitude' | `${'operation_' | ''}${'open' | 'close'}_time`}`;

export interface ChargesReply extends Partial<Record<(typeof RULES)[number] | StoreList, AmountText>> {
  discount?: { discountPrice?: AmountText; discountRate?: string } | 'none' | null;
  tax?: { taxPrice?: AmountText; taxRate?: string } | 'none' | null;
  misctax?: unknown;
  minorder?: { amount?: AmountText } | 'none' | null;
}

/** Asks for the charges of a subtotal and the restaurant's rules, and stores them. */
const getAllData = (grossTotal: number): Promise<void> =>
  askCharges(grossTotal, (reply) => {
    storeDiscountRate(reply);
    storeTimes(reply);
  });

/**
 * The callback runs last, after the amounts and rules are stored, and gets the whole reply. It is
 * the place for what only some callers keep, such as the opening hours.
 */
export function askCharges(grossTotal: number, storeMore: (reply: ChargesReply) => void): Promise<void> {
  persistent.set('fooddiscount', '0');
  persistent.set('foodtax', '0');
  return askCharge(
    async () =>
      JSON.parse(await ask('food-soap', 'foodCombinedJson', [appIdField(), totalField(grossTotal)])),
    (reply: ChargesReply) => {
      // JSON may also be a bare text or number; such a reply is refused before any of it is
      // stored.
      if (typeof reply !== 'object') throw new Error('The reply holds no charges');
      storeAmounts(reply, grossTotal);
      storeRules(reply);
      storeMore(reply);
    },
  );
}

function storeAmounts({ discount, tax, misctax }: ChargesReply, grossTotal: number): void {
  if (isSet(discount)) {
    // Price and rate go to chargeOf together with the subtotal, and only the resulting amount is
    // stored here. The raw pair is kept by storeDiscountRate, for the note beside the row.
    persistent.set(
      'fooddiscount',
      twoDecimals(chargeOf(grossTotal, discount.discountPrice, discount.discountRate)),
    );
  }
  if (isSet(tax)) persistent.set('foodtax', twoDecimals(chargeOf(grossTotal, tax.taxPrice, tax.taxRate)));
  storeMiscTaxes(misctax);
}

function storeDiscountRate({ discount }: ChargesReply): void {
  // Without a discount the earlier pair stays stored. Its row is not seen then, because the amount
  // is "0" and showPaymentDetailsFood hides such rows.
  if (!isSet(discount)) return;
  persistent.set('discountPricecharge', String(discount.discountPrice ?? ''));
  persistent.set('discountRate', discount.discountRate ?? '');
}

function storeRules(reply: ChargesReply): void {
  const minimum = isSet(reply.minorder) ? reply.minorder.amount : 0;
  // A minimum of zero, "none" or no entry removes the key, so that no earlier minimum lives on.
  if (amountIn(minimum) > 0) persistent.set('minOrderValue', String(minimum));
  else persistent.remove('minOrderValue');
  for (const rule of RULES) persistent.set(rule, String(reply[rule]));
  // The three lists belong together by position. A reply without addresses leaves all of them as
  // they were.
  if (entriesOf(reply.store_address).length === 0) return;
  commerce.storeaddressList = entriesOf(reply.store_address);
  commerce.storeaddressLat = entriesOf(reply.store_latitude);
  commerce.storeaddressLong = entriesOf(reply.store_longitude);
}

/** Orders are checked against the hours of customer servicing where there are any; the pop-up shows both kinds. */
export function storeTimes(reply: ChargesReply, hoursOf: typeof storeHours = storeHours): void {
  // With openings "9:30 AM|||||6:00 PM" and working hours "3:00|||||4:30", storeHours gives the
  // stored lists "930,1800", "300,430" and "1230,2230".
  const store = timesOf(reply.store_open_time, reply.store_close_time);
  const servicing = timesOf(reply.store_operation_open_time, reply.store_operation_close_time);
  // One kind is taken whole: openings of one are never paired with working hours of the other.
  const { opening, working } = servicing.opening.length > 0 ? servicing : store;
  // Paired by position. An opening without a partner passes undefined, which storeHours takes as
  // 24 hours: 930 then closes at 3330.
  const windows = opening.map((time, i) => hoursOf(time, working[i]));
  const listOf = (member: keyof StoreHours) => windows.map((hours) => hours[member]).join(',');
  persistent.set('storeOpenTimmings', listOf('opening'));
  persistent.set('workingHour', listOf('working'));
  persistent.set('storeClosingTimmings', listOf('closing'));
  commerce.storeOpenTimearryview = store.opening;
  commerce.storeWorkingTimearryview = store.working;
  commerce.storeOperactiontOpenTimearryview = servicing.opening;
  commerce.storeOperactiontWorkingTionimearryview = servicing.working;
}

function timesOf(openings: AmountText, workingHours: AmountText) {
  const opening = entriesOf(openings);
  // Working hours mean nothing without an opening time, so they are dropped with it.
  return { opening, working: opening.length > 0 ? entriesOf(workingHours) : [] };
}

/**
 * Zero counts as set. The service's "none" and an empty text do not, and the type guard lets
 * callers read members afterwards.
 */
const isSet = <Value>(value: Value | 'none' | null | undefined): value is Value =>
  value !== undefined && value !== null && value !== 'none' && value !== '';

const entriesOf = (list: AmountText): string[] => (isSet(list) ? String(list).split('|||||') : []);

/** Asks for the delivery charge of a total, and stores it. A percentage is counted from the total that the service names. */
export function getDeliveryCharges(total: number, keepsRate = true): Promise<void> {
  persistent.set('fooddelivery', '0');
  return askCharge(
    () => chargeDocument('food-soap', 'foodDeliveryCharge', 'Free Shipping', total),
    (charge) => {
      // With no charge in the document, the "0" from above stands.
      if (!charge) return;
      const [price, rate] = [textIn(charge, 'deliveryPrice'), textIn(charge, 'deliveryRate')];
      persistent.set('fooddelivery', twoDecimals(chargeOf(textIn(charge, 'grossTotal'), price, rate)));
      // The pair feeds the note beside the delivery row; a caller that passes false leaves the
      // stored pair untouched.
      if (!keepsRate) return;
      persistent.set('deliveryPricecaharge', price);
      persistent.set('deliveryRate', rate);
    },
  );
}

expose({ getAllData, getDeliveryCharges });
