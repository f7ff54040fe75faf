import { type AmountText, amountIn, twoDecimals } from '../money';
import type { OrderWord } from '../payment/methods';
import type { Charge } from './tills';

/** An amount as it leaves the app: two decimals, and never below 0. */
export const payable = (amount: AmountText): string => twoDecimals(Math.max(amountIn(amount), 0));

/** An amount for the few calls that take it in the text in which the cart stored it. */
export const asStored = (amount: string): string =>
  Number(amount || Number.NaN) >= 0 ? amount : payable(amount);

/** The charges of an order. The service gets them in the order in which `chargesRecord` writes them. */
export type OrderChargesRecord = Record<Charge | 'tip', string>;

export function chargesRecord(
  stored: OrderChargesRecord,
  hasTip: boolean,
  write: (amount: string) => string = payable,
): OrderChargesRecord {
  return {
    discount: write(stored.discount),
    delivery: write(stored.delivery),
    tax: write(stored.tax),
    total: write(stored.total),
    coupon: write(stored.coupon),
    tip: hasTip ? payable(stored.tip) : '0',
  };
}

export interface PaymentMethodRecord {
  paymentId: string;
  paymentMethod: OrderWord;
  paymentStatus: 'processing' | 'Success';
  orderDate?: string;
  gmtTime?: string;
}

export const unpaid = (
  paymentMethod: PaymentMethodRecord['paymentMethod'],
  paymentId = '',
): PaymentMethodRecord => ({
  paymentId,
  paymentMethod,
  paymentStatus: 'processing',
});

/** The two stored keys that tell which method has led to a submission. */
export interface PaymentMode {
  payu: string;
  paypalTypeButton: string;
}

/** The record of an order that is not paid in cash. A card's `code` is the head of its registration. */
export function recordOf(mode: PaymentMode, code: string): PaymentMethodRecord {
  if (mode.payu === 'payu') return unpaid('payu_money');
  if (mode.payu === 'stripe') return unpaid('stripe');
  if (mode.paypalTypeButton !== 'paypalPro') return unpaid('paypal_express');
  return { paymentId: registrationIn(code).payment, paymentMethod: 'credit_card', paymentStatus: 'Success' };
}

export interface PaymentRegistrationReply {
  /** Such as "7_57_PAY-9": a reference, and the two members below. */
  head: string;
  customerId: string;
  /** The id of a card payment, or the word of the method that was registered. */
  payment: string;
  status: string;
}

export function registrationIn(reply: string): PaymentRegistrationReply {
  const [head = '', status = ''] = reply.split('Payment_Status:');
  const [, customerId = '', payment = ''] = head.split('_');
  return { head, customerId, payment, status };
}
