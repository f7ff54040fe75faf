import { forgetOrder } from '../../commerce/order/clearing';
import { tills } from '../../commerce/order/tills';
import { forgetPayuCredential } from '../../commerce/payment/gatewaySettings';
import { LABELLED } from '../../commerce/payment/methods';
import { expose } from '../../platform/operations';
import { cartqty } from './badge';

declare module '../../platform/operations' {
  interface Operations {
    SetClearDataCartview: typeof SetClearDataCartview;
  }
}
declare module '../../platform/stores' {
  interface PersistentKeys extends Record<(typeof LEFT_OVERS)[number], string> {}
}

/** Keys that older versions and variants write; a phone may hold them. */
const LEFT_OVERS = [
  ...['fromDetailPage', 'foodflag', 'clearCart', 'flag', 'instructions_mcom'],
  ...['gtotalAmount', 'deliveryAmount', 'discountAmount', 'subtotalAmount', 'TaxAmount', 'gtotal'],
] as const;

/** The slots stay: without the count they are out of reach. So do the last order's lines and total. */
export const ORDER_KEYS = [
  ...LEFT_OVERS,
  ...[
    'cart',
    'productImage',
    'productdescription',
    'foodType',
    'quantity',
    'productName',
    'price',
    'backorder',
  ],
  ...['discountType', 'couponDiscount', 'couponAmountFood', 'couponAmount'],
  ...['subtotal', 'tipAmount', 'fooddelivery', 'fooddiscount', 'foodtax'],
  ...['ushipping', 'ubilling', 'LastNamePayment', 'billingAddressPayment', 'OrderPayment'],
  ...['foodRandomId', 'payTypeFoodOrEcom', 'CheckOutViewOpen', 'pickUpdublicate'],
  ...['ccPhoneNo', 'paypalTypeButton', 'paypalClientId'],
  ...LABELLED,
] as const;

/** Empties the cart after an order, and forgets its totals and how it was paid. */
function SetClearDataCartview(): void {
  forgetOrder(tills.food, ORDER_KEYS);
  forgetPayuCredential();
  cartqty();
}

expose({ SetClearDataCartview });
