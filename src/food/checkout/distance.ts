import { text } from '../../catalogue/quorvel_language';
import type { Address } from '../../commerce/addresses/address';
import type { Refusal } from '../../commerce/checkout/fieldChecks';
import { type AmountText, amountIn, numberIn, twoDecimals } from '../../commerce/money';
import { inOneLine } from '../../commerce/order/handOffRecords';
import { commerce } from '../../commerce/state';
import { expose } from '../../platform/operations';
import {
  askMaps,
  geocode,
  KILOMETRES_PER_MILE,
  milesBetween,
  type Position,
} from '../../platform/outside/maps';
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
  return (position && distanceFromCurrent_food(position.latitude, position.longitude, store, unit)) ?? '';
}

const PER_MILE: Record<string, number> = { K: KILOMETRES_PER_MILE, N: 0.8684 };

/** In kilometres for "K", nautical miles for "N", else miles; empty for a store whose place isn't known. */
function distanceFromCurrent_food(
  latitude: AmountText,
  longitude: AmountText,
  store: string,
  unit: string,
): string {
  const place = placeOf(store);
  const miles =
    place && milesBetween(place, { latitude: amountIn(latitude), longitude: amountIn(longitude) });
  commerce.finaldistance = miles === undefined ? '' : twoDecimals(miles * (PER_MILE[unit] ?? 1));
  session.set('totaldistance', commerce.finaldistance);
  return commerce.finaldistance;
}

/** The list of the form and that of the charges may break the lines of an address differently. */
function placeOf(store: string): Position | undefined {
  const at = commerce.storeaddressList.map(inOneLine).lastIndexOf(inOneLine(store));
  const [latitude, longitude] = [
    amountIn(commerce.storeaddressLat[at]),
    amountIn(commerce.storeaddressLong[at]),
  ];
  // The service writes 0 for a place that nobody has entered.
  return latitude === 0 && longitude === 0 ? undefined : { latitude, longitude };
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
  if (!keptText('foodDeliveryDist') || (await routeFrom(address)).status === 'OK') return undefined;
  return { title: text.sorry_food, message: text.delivery_is_location_food, button: text.ok_food };
}

interface Route {
  status?: string;
  distance?: RouteLength;
}

export interface RouteLength {
  text?: string;
  /** In metres. */
  value?: number;
}

/** Rejects when the maps service doesn't answer, or refuses to: that is no matter of the address. */
export async function routeFrom({ address, city, state, country }: Address): Promise<Route> {
  const reply = await askMaps<{ rows?: { elements?: Route[] }[] }>('/maps/api/distancematrix/json', {
    origins: [address, city, state, country].join('+'),
    destinations: keptText('storeAdd'),
    units: keptText('calculateNearByInUnits') === 'kms' ? 'metric' : 'imperial',
    mode: 'DRIVING',
  });
  const route = reply.rows?.[0]?.elements?.[0];
  if (!route?.status) throw new Error('The maps service has looked for no route');
  return route;
}

expose({ address_to_lat_lng, distanceFromCurrent_food });
