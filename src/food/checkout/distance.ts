import { text } from '../../catalogue/quorvel_language';
import type { Address } from '../../commerce/addresses/address';
import type { Refusal } from '../../commerce/checkout/fieldChecks';
import { type AmountText, amountIn, numberIn, twoDecimals } from '../../commerce/money';
import { commerce } from '../../commerce/state';
import { call, expose } from '../../platform/operations';
import { askMaps, geocode, KILOMETRES_PER_MILE, milesBetween } from '../../platform/outside/maps';
import { keptText, session } from '../../platform/stores';

declare module '../../platform/operations' {
  interface Operations {
    address_to_lat_lng: typeof address_to_lat_lng;
    distanceFromCurrent_food: typeof distanceFromCurrent_food;
  }
}
declare module '../../platform/stores' {
  interface SessionKeys {
    /** A copy of `finaldistance`. */
    totaldistance: string;
  }
}

/** The straight distance from an address to a store, in the unit of the limit; empty when the address isn't found in time. */
export async function address_to_lat_lng(
  street: string,
  city: string,
  state: string,
  zip: string,
  country: string,
  store: string,
): Promise<string> {
  commerce.finaldistance = '';
  const position = await geocode([street, city, state, zip, country].join(','));
  const unit = keptText('max_delivery_unit').startsWith('m') ? 'M' : 'K';
  return (
    (position && call('distanceFromCurrent_food', position.latitude, position.longitude, store, unit)) ?? ''
  );
}

const PER_MILE: Record<string, number> = { K: KILOMETRES_PER_MILE, N: 0.8684 };

/** In kilometres for "K", nautical miles for "N", else miles. A store that isn't listed lies at 0, 0. */
export function distanceFromCurrent_food(
  latitude: AmountText,
  longitude: AmountText,
  store: string,
  unit: string,
): string {
  const at = commerce.storeaddressList.lastIndexOf(store);
  const miles = milesBetween(
    { latitude: amountIn(commerce.storeaddressLat[at]), longitude: amountIn(commerce.storeaddressLong[at]) },
    { latitude: amountIn(latitude), longitude: amountIn(longitude) },
  );
  commerce.finaldistance = twoDecimals(miles * (PER_MILE[unit] ?? 1));
  session.set('totaldistance', commerce.finaldistance);
  return commerce.finaldistance;
}

/** Waits for the distance only where there is a limit. A distance below 1, or none, is never refused. */
export async function checkDistance(measuring: Promise<string> | undefined): Promise<Refusal | undefined> {
  const limit = numberIn(keptText('max_delivery_distance'));
  if (Number.isNaN(limit)) return undefined;
  const distance = amountIn(await measuring);
  if (distance < 1 || distance <= limit) return undefined;
  return { title: text.delivery_food, message: text.please_check_delivery_food };
}

/** Where the restaurant has a free-delivery distance, there has to be a road to the customer; its length doesn't count. */
export async function checkRoute(address: Address): Promise<Refusal | undefined> {
  if (!keptText('foodDeliveryDist') || (await routeFrom(address))?.status === 'OK') return undefined;
  return { title: text.sorry_food, message: text.delivery_is_location_food, button: text.ok_food };
}

export interface Route {
  status?: string;
  distance?: { text?: string; value?: number };
}

/** Undefined when the maps service fails. */
export function routeFrom({ address, city, state, country }: Address): Promise<Route | undefined> {
  return askMaps<{ rows: { elements: Route[] }[] }>('/maps/api/distancematrix/json', {
    origins: [address, city, state, country].join('+'),
    destinations: keptText('storeAdd'),
    units: keptText('calculateNearByInUnits') === 'kms' ? 'metric' : 'imperial',
    mode: 'DRIVING',
  })
    .then((reply) => reply.rows[0]?.elements[0])
    .catch(() => undefined);
}

expose({ address_to_lat_lng, distanceFromCurrent_food });
