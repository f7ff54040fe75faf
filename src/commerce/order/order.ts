import { appIdField, type ServiceCall, type ServiceField } from '../../platform/service';
import { keptText, persistent } from '../../platform/stores';
import { restoreCurrency } from '../cart/slots';
import { calculateMiscTax } from '../charges/miscTax';
import { commerce } from '../state';
import { chargesRecord, type OrderChargesRecord, type PaymentMethodRecord, payable } from './orderRecords';
import { cartMark, isFood, type Till } from './tills';

/** What the store held at the tap that started a payment. All steps of that payment go by it. */
export interface Order {
  till: Till;
  id: string;
  /** See `cartMark`. */
  cart: string;
  email: string;
  currency: string;
  /** The records of the hand-off. */
  lines: string;
  items: string;
  billing: string;
  shipping: string;
  payer: string;
  /** The customer fetches the order: it has no address, and its total is the cart's without the delivery. */
  isPickUp: boolean;
  paypalForm: string;
  /** Where the money goes, once a gateway is chosen. */
  account?: GatewayAccount;
  /** The amounts, in the texts that the cart stored. */
  charges: OrderChargesRecord;
  miscTax: string;
  instructions: string | null;
}

/** The owner's account at a gateway. An account at PayPal has no secret. */
export interface GatewayAccount {
  id: string;
  secret: string;
}

export function readOrder(till: Till): Order {
  const { keys } = till;
  return {
    till,
    id: keptText('foodRandomId'),
    cart: cartMark(till),
    email: keptText('OrderEmailId'),
    currency: restoreCurrency(till.cart),
    lines: keptText(keys.lines),
    items: keptText('OrderPayment'),
    billing: keptText(keys.billing),
    shipping: keptText(keys.shipping),
    payer: keptText('billingAddressPayment'),
    isPickUp: persistent.get('handedOverPickUp') === 'true',
    paypalForm: keptText('paypalFormHtml'),
    charges: {
      discount: keptText(keys.discount),
      delivery: keptText(keys.delivery),
      tax: keptText(keys.tax),
      total: keptText(keys.total),
      coupon: keptText(keys.coupon),
      tip: keptText('tipCharges'),
    },
    miscTax: calculateMiscTax(keptText(keys.taxed), 'json'),
    // An order that was handed over before the app was updated has no copy of its comment.
    instructions: persistent.get('handedOverComment') ?? persistent.get('instructionsText'),
  };
}

export const amountOf = (order: Order): string => payable(order.charges.total);

/** What differs between the registrations of the methods; the rest is the order's. */
interface Registration {
  /** The method's word, or a card as JSON. */
  detail: string;
  id?: string;
  amount?: string;
  /** The shop's further field. */
  last?: ServiceField;
}

type PaymentShippingDetail = Record<'shipping' | 'tax' | 'totalAmount' | 'currency', string>;

/** Announces a payment to the service. With a card in it, it charges the card. */
export function registrationCall(order: Order, registration: Registration): ServiceCall {
  const { detail, id = order.id, amount = amountOf(order), last } = registration;
  const shippingDetail: PaymentShippingDetail = {
    shipping: '0.00',
    tax: '0.00',
    totalAmount: amount,
    currency: order.currency,
  };
  return {
    service: order.till.service,
    method: order.till.methods.registration,
    fields: [
      appIdField(),
      ['orderId', id],
      ['paymentDetail', detail],
      ['billingAddress', order.payer],
      ['shipping', order.shipping],
      ['productDetail', order.items, 'cdata'],
      ['shippingAddress', JSON.stringify(shippingDetail)],
      ...(last ? [last] : []),
    ],
  };
}

/** What differs between the order calls of the methods. */
interface Submission {
  payment: PaymentMethodRecord;
  charges?: OrderChargesRecord;
  billing?: string;
  /** Null goes out as the text "null". */
  comment?: string | null;
}

export function orderCall(order: Order, submission: Submission): ServiceCall {
  const { payment, billing = order.billing, comment = order.instructions ?? '' } = submission;
  const charges = submission.charges ?? chargesRecord(order.charges, isFood(order.till));
  return {
    service: order.till.service,
    method: order.till.methods.order,
    fields: [
      appIdField(),
      ['orderId', order.id],
      ['email', order.email],
      ['discount', JSON.stringify(charges)],
      ['order', order.lines, 'cdata'],
      ['billing', billing],
      ['shipping', order.shipping],
      ['payment', JSON.stringify(payment)],
      ['pickupComment', comment],
      ['miscTax', order.miscTax],
    ],
  };
}

/** Food orders tell when they were placed; of the shop's only those through Stripe do. */
export function dated(order: Order, record: PaymentMethodRecord): PaymentMethodRecord {
  if (!isFood(order.till) && record.paymentMethod !== 'stripe') return record;
  return { ...record, orderDate: String(Math.round(Date.now() / 1000)), gmtTime: commerce.localtimezone };
}
