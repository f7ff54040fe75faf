/*
 * Turns the service's XML into plain records of orders and items, and works out their sums.
 * Reading keeps the amounts as the texts that the service wrote; they become numbers only in the
 * sum functions, so a screen can show the original text beside a computed total. `SIGNS` drives
 * both sides: its keys are the elements that are read, and its values say whether each one raises
 * or lowers the total.
 */
import { elementsIn, textIn } from '../../platform/definition';
import { jsonIn, listIn, textAt } from '../../platform/json';
import { type Address, addressIn } from '../addresses/address';
import { amountIn, wholeIn } from '../money';

/** How each charge enters the total. */
const SIGNS = { delivery: 1, tax: 1, tip: 1, discount: -1, coupon: -1 };

type Charge = keyof typeof SIGNS;
type Charges = Record<Charge, string>;

/**
 * `Object.keys` gives plain strings, hence the cast. A charge added to `SIGNS` is thereby read and
 * summed without a further change.
 */
const CHARGES = Object.keys(SIGNS) as Charge[];
const ORDER_TEXTS = [
  'orderId',
  'orderDate',
  'trackingDate',
  'noOfProducts',
  'paymentMethod',
  'transactionId',
  'status',
  'subtotal',
  'currency',
  'pickupComment',
] as const;
const ITEM_TEXTS = [
  'productId',
  'productName',
  'productImage',
  'quantity',
  'price',
  'currency',
  'custom_option',
] as const;

export interface ExtraTax {
  taxType: string;
  tax: string;
}

/** An order of the past, in the service's own texts. */
export interface PastOrder extends Record<(typeof ORDER_TEXTS)[number], string>, Charges {
  extraTaxes: ExtraTax[];
  billing: Address[];
  shipping: Address[];
}

export interface OrderedItem extends Record<(typeof ITEM_TEXTS)[number], string> {
  foodType: string;
}

/**
 * Extra taxes that can't be read count as none here, so the order is still listed; callers of
 * `extraTaxesIn` itself can tell the two apart.
 */
export const ordersIn = (list: Document): PastOrder[] =>
  elementsIn(list, 'orderDetail').map((order) => ({
    ...textsIn(order, ORDER_TEXTS),
    ...chargesIn(order),
    extraTaxes: extraTaxesIn(order) ?? [],
    billing: elementsIn(order, 'billing').map(addressIn),
    shipping: elementsIn(order, 'shipping').map(addressIn),
  }));

/** The two services spell the element of the type differently. */
export const itemsIn = (order: Document | Element): OrderedItem[] =>
  elementsIn(order, 'product').map((item) => ({
    ...textsIn(item, ITEM_TEXTS),
    foodType: textIn(item, 'foodType') || textIn(item, 'foodtype'),
  }));

export const chargesIn = (order: Document | Element): Charges => textsIn(order, CHARGES);

/** Null when they can't be read. */
export function extraTaxesIn(order: Document | Element): ExtraTax[] | null {
  // The JSON may arrive with its CDATA marks still in the text, and they would break the parsing.
  // A blank element becomes "[]", which is an empty list and not a failure.
  const json = textIn(order, 'misctax').replace('<![CDATA[', '').replace(']]>', '').trim();
  const taxes = listIn(jsonIn(json || '[]') ?? undefined);
  return (
    taxes?.map((one) => ({ taxType: textAt(one, 'taxType'), tax: textAt(one, 'tax') || '0.00' })) ?? null
  );
}

const textsIn = <Name extends string>(record: Document | Element, names: readonly Name[]) =>
  Object.fromEntries(names.map((name) => [name, textIn(record, name)])) as Record<Name, string>;

/** The service writes "0.00" for a charge that the order doesn't have. */
export const isCharged = (amount: string): boolean => amount !== '0.00' && amount.trim() !== '';

/** What the charges add to a subtotal, less the reductions. */
export const chargesSum = (charges: Charges): number =>
  CHARGES.reduce((sum, name) => sum + SIGNS[name] * amountIn(charges[name]), 0);

export const extraTaxSum = (taxes: readonly ExtraTax[]): number =>
  taxes.reduce((sum, { tax }) => sum + amountIn(tax), 0);

/**
 * With a subtotal of 20.00, delivery 3.00, tax 1.50, discount 2.00 and one extra tax of 0.50: 20 +
 * (3 + 1.5 - 2) + 0.5 = 23. Nothing is rounded here.
 */
export const orderTotal = (order: PastOrder): number =>
  amountIn(order.subtotal) + chargesSum(order) + extraTaxSum(order.extraTaxes);

/**
 * A quantity that gives no number counts as 0, so the subtotal is 0 and not NaN. A quantity of "2"
 * at "4.50" gives 9.
 */
export const itemSubtotal = ({ quantity, price }: OrderedItem): number =>
  (wholeIn(quantity) || 0) * amountIn(price);
