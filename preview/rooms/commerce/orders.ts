/** The stand-in service's order book: the order calls write it, the gateways mark it, My Orders reads it. */
import type { Address } from '../../../src/commerce/addresses/address';
import { stateOf, type World } from '../../world';

export type Seller = 'food' | 'shop';

export interface BookedOrder {
  orderId: string;
  email: string;
  /** Milliseconds since 1970. */
  placedAt: number;
  currency: string;
  lines: { productId: string; name: string; qty: string; price: string; custom_option: string }[];
  /** All with two decimals. */
  charges: Record<'subtotal' | 'discount' | 'delivery' | 'tax' | 'total' | 'coupon' | 'tip', string>;
  /** A JSON list of the extra taxes, or empty. */
  miscTax: string;
  billing: Address;
  shipping: Address;
  /** "cod", "credit_card", "paypal_express", "payu_money", "stripe", "ccPhone" or "pickup". */
  paymentMethod: string;
  /** "processing", or "Success" once it is paid. */
  status: string;
  /** The gateway's id of the payment; empty without one. */
  transactionId: string;
  comment: string;
}

/** The orders of food ordering or of the shop, the oldest first. */
export const orderBook = (world: World, seller: Seller): BookedOrder[] =>
  stateOf(world, `${seller}-orders`, (): BookedOrder[] => []);

/** The newest first. */
export const ordersOf = (world: World, seller: Seller, email: string): BookedOrder[] =>
  orderBook(world, seller)
    .filter((order) => order.email.toLowerCase() === email.toLowerCase())
    .reverse();

export const findOrder = (world: World, orderId: string): BookedOrder | undefined =>
  [...orderBook(world, 'food'), ...orderBook(world, 'shop')].find((order) => order.orderId === orderId);
