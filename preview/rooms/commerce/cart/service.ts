/** The café's charges, coupons, stores and hours. */
import type { PathHandler, Service, ServiceMethod } from '../../../service/handlers';
import { documentWith, record } from '../../../service/xml';
import type { World } from '../../../world';
import { accountOf } from '../../accounts/users';

/**
 * The order matters: the lists made by ofStores are matched by position, and the first store is
 * also the one that foodConfiguration describes.
 */
const STORES = [
  {
    address: '14 Harbour Lane, Galway',
    latitude: '53.2702',
    longitude: '-9.0505',
    opens: '7:00 AM',
    hours: '14:00',
  },
  {
    address: '3 Long Walk, Galway',
    latitude: '53.2689',
    longitude: '-9.0533',
    opens: '8:30 AM',
    hours: '9:30',
  },
] as const;

/**
 * Joins one member of all the stores into a single text: 'opens' gives "7:00 AM|||||8:30 AM".
 * Every list has the stores in the same order, so the second latitude belongs to the second
 * address. No value may contain the separator itself.
 */
const ofStores = (member: keyof (typeof STORES)[number]) =>
  STORES.map((store) => store[member]).join('|||||');

/**
 * Sent whole by both foodCombinedJson and foodMiscTaxJson, so the two can't disagree. The entry
 * with status '0' goes out as well; nothing is filtered here.
 */
const FOOD_TAXES = [
  { status: '1', taxType: 'Packaging', taxAmount: '0.50', taxRate: 'Flat' },
  { status: '0', taxType: 'Holiday surcharge', taxAmount: '10', taxRate: 'Percentage' },
];

/** What the coupon field takes, in both modules. */
const COUPONS: Record<string, [discountType: string, couponDiscount: number] | 'Coupon Expire'> = {
  HARBOUR10: ['percentage', 10],
  رمضان٢٠: ['percentage', 20],
  WELCOME5: ['flat', 5],
  ONTHEHOUSE: ['flat', 1000],
  SUMMER: 'Coupon Expire',
};

const checkCoupon: ServiceMethod = ({ couponCode = '' }, world) => {
  // The code is trimmed and put in capitals before the look-up, so " harbour10 " finds HARBOUR10,
  // and a new key has to be written in capitals. Arabic letters have no case and stay as they are.
  const coupon = COUPONS[couponCode.trim().toUpperCase()] ?? 'Not a valid coupon';
  // A plain text is a refusal, expired or unknown, and goes out as it is. A pair becomes a charge
  // document: WELCOME5 sends the type flat and the discount 5. The discount is not held against
  // the total here, so ONTHEHOUSE sends its full 1000.
  return typeof coupon === 'string'
    ? coupon
    : chargeDocument(world, { discountType: coupon[0], couponDiscount: coupon[1] });
};

const food: Service = {
  // The discount starts at a total of exactly 30: 30 gets 5 percent, 29.99 gets the word 'none' in
  // place of the object. A missing total becomes NaN, which fails the comparison and also gives
  // 'none'.
  foodCombinedJson: ({ gTotal }) =>
    JSON.stringify({
      discount: Number(gTotal) >= 30 ? { discountPrice: '5', discountRate: 'Percentage' } : 'none',
      tax: { taxPrice: '9', taxRate: 'Percentage' },
      misctax: FOOD_TAXES,
      minorder: { amount: '2.50' },
      min_order_apply: 'yes',
      preferred_deliverytime_required: 'yes',
      delivery_min_duration: '20',
      pickup_min_duration: '10',
      max_delivery_distance: '15',
      max_delivery_unit: 'km',
      store_address: ofStores('address'),
      store_latitude: ofStores('latitude'),
      store_longitude: ofStores('longitude'),
      store_open_time: ofStores('opens'),
      store_close_time: ofStores('hours'),
      // The kitchen never closes, so that the preview takes an order at any hour.
      store_operation_open_time: '12:00 AM',
      store_operation_close_time: '24:00',
    }),
  foodMiscTaxJson: () => JSON.stringify(FOOD_TAXES),
  // From 40 on the answer is a plain sentence, below it a charge document, so the caller must be
  // ready for both. A total of 39.99 brings the flat 2.50.
  foodDeliveryCharge: ({ gTotal }, world) =>
    Number(gTotal) >= 40
      ? 'Free Shipping'
      : chargeDocument(world, { grossTotal: Number(gTotal), deliveryPrice: '2.50', deliveryRate: 'Flat' }),
  foodCoupon: checkCoupon,
  // Here the addresses go out as a list of objects, not as the joined text of foodCombinedJson.
  foodStoreAddress: () => JSON.stringify({ store_address: STORES.map(({ address }) => ({ address })) }),
  // Describes the first store alone, with plain values instead of joined lists.
  foodConfiguration: () =>
    JSON.stringify({
      store_address: STORES[0].address,
      store_latitude: STORES[0].latitude,
      store_longitude: STORES[0].longitude,
      free_delivery_distance: '3',
      free_delivery_unit: 'km',
    }),
};

const shop: Service = {
  ecommMiscTaxJson: () =>
    JSON.stringify([{ status: '1', taxType: 'Recycling levy', taxAmount: '1', taxRate: 'Percentage' }]),
  // A total of 100 or more gets 5 percent off; anything less, or no number at all, gets the empty
  // answer.
  ecommDiscount: ({ gTotal }, world) =>
    Number(gTotal) >= 100
      ? chargeDocument(world, { grossTotal: Number(gTotal), discountPrice: 5, discountRate: 'Percentage' })
      : // The service says "No Discount", or nothing.
        '',
  // Only the rate is sent, along with the total it belongs to; the tax itself is not worked out
  // here.
  ecommTax: ({ gTotal }, world) =>
    chargeDocument(world, { grossTotal: Number(gTotal), taxPrice: 13.5, taxRate: 'Percentage' }),
  // Works like foodDeliveryCharge with limits of its own: free from 75, and a flat 4.90 below.
  ecommShippingCharge: ({ gTotal }, world) =>
    Number(gTotal) >= 75
      ? 'Free Shipping'
      : chargeDocument(world, { grossTotal: Number(gTotal), shippingPrice: '4.90', shippingRate: 'Flat' }),
  ecommCoupon: checkCoupon,
};

const users: Service = {
  // Each detail stands in an object of its own inside a list, so a reader has to go by position or
  // search the list. An unknown user gives an empty list, not an error.
  getUserProfileDetailJson(fields, world) {
    const account = accountOf(world, fields.email);
    return JSON.stringify(
      account ? [{ name: account.name }, { email: account.email }, { phone: account.phone }] : [],
    );
  },
};

/**
 * Coupons, discounts, tax and shipping all pass through here, so they share one record name,
 * 'charge', and differ only in their members.
 */
function chargeDocument(world: World, members: Record<string, string | number>): string {
  return documentWith(world, record('charge', members));
}

/** Every address has a road to it, except on an island. */
const routes: PathHandler = (_body, _world, query) => {
  // The word may stand anywhere in the origin and in any case, so "12 Island Road" has no route
  // either. A missing origin counts as reachable. The fixed 1.2 km lies within both the free 3 km
  // and the 15 km limit that the food service sends.
  const route = /island|nowhere/i.test(query.get('origins') ?? '')
    ? { status: 'ZERO_RESULTS' }
    : { status: 'OK', distance: { text: '1.2 km', value: 1200 } };
  // The outer status stays OK even without a route; only the element tells. There is one row with
  // one element, however many places were asked for.
  return JSON.stringify({ status: 'OK', rows: [{ elements: [route] }] });
};

/**
 * The accounts have a service under the name app-user-soap too; the two have no method name in
 * common, and a new method should keep it that way.
 */
export const services = { 'food-soap': food, 'ecomm-soap': shop, 'app-user-soap': users };
export const paths = { 'maps/api/distancematrix/json': routes };
