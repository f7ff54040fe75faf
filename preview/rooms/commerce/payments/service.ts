/** The stand-in service's payments: every method is offered, and a card whose number ends in 0002 is declined. */
import type { PathHandler, Service, ServiceMethod } from '../../../service/handlers';
import { stateOf, type World } from '../../../world';
import { type BookedOrder, findOrder, orderBook, type Seller } from '../orders';

/**
 * Pairs of method id and label, with a bar inside a pair and a double hash between pairs. The food
 * service appends its own pair in the same form.
 */
const LABELS =
  'cod|Cash on delivery##paypal|PayPal##payu_money|PayU##cc|Credit card##cc_phone|Order by phone##stripe|Stripe';
/**
 * The same six ids as in LABELS, with commas between them. An id added to one list needs its entry
 * in the other.
 */
const OFFERED = 'cc,stripe,cc_phone,payu_money,paypal,cod';

const phone = () =>
  JSON.stringify({ cc_phone_no: '+353 91 555 0142', cc_phone_text: 'Every day from 8 to 20' });
const paypalAccount = () => 'payments@quorvel-cafe.example';
const payuCredential = () => 'standInKey#standInSalt';

/** What the last registration has told, and the order call doesn't. */
const announced = (world: World) =>
  stateOf(world, 'registration', () => ({ currency: '', items: [] as { name: string; price: string }[] }));

/**
 * Keeps currency and items for orderIn, which finds them in the same state, so a registration has
 * to come before its order. A missing productDetail leaves no items.
 */
const register: ServiceMethod = (fields, world) => {
  const { orderId = '', paymentDetail = '', transType } = fields;
  announced(world).currency = JSON.parse(fields.shippingAddress ?? '{}').currency;
  announced(world).items = JSON.parse(fields.productDetail ?? '[]');
  // A detail that isn't a JSON object goes into the reply as it came: cod gives
  // 7_57_codPayment_Status:Success. This has to precede the parsing below, which would throw on
  // such a word.
  if (!paymentDetail.startsWith('{')) return `7_57_${paymentDetail}Payment_Status:Success`;
  const isGood = !JSON.parse(paymentDetail).number.endsWith('0002');
  if (transType === 'authorize') return isGood ? 'success' : 'failure';
  // The last seven characters of the order id make the payment id: qv1234567890 gives PAY-4567890.
  return `7_57_PAY-${orderId.slice(-7)}Payment_Status:${isGood ? 'Success' : 'Declined'}`;
};

/** An id is booked once: a repeated call takes the place of the first. */
const takeOrder =
  (seller: Seller): ServiceMethod =>
  (fields, world) => {
    const order = orderIn(fields, world);
    const booked = findOrder(world, order.orderId);
    // Overwrites each field that orderIn sets, placedAt and status included.
    if (booked) Object.assign(booked, order);
    else orderBook(world, seller).push(order);
    return 'success';
  };

function orderIn(fields: Record<string, string>, world: World): BookedOrder {
  // A missing field becomes null. That does no harm to discount, billing or shipping, but order
  // and payment must be sent, as null can be neither mapped nor destructured.
  const json = (name: string) => JSON.parse(fields[name] ?? 'null');
  const { currency, items } = announced(world);
  // Lines and registered items are matched by position. Where both have a field, the line's own
  // value wins.
  const lines: BookedOrder['lines'] = json('order').map((line: object, i: number) => ({
    ...items[i],
    ...line,
  }));
  // Price and quantity may be text: 4.50 times 2 plus 3.00 times 1 gives 12, which becomes 12.00
  // below.
  const subtotal = lines.reduce((sum, line) => sum + Number(line.price) * Number(line.qty), 0);
  const charges = { subtotal, ...json('discount') };
  for (const name of Object.keys(charges)) charges[name] = Number(charges[name]).toFixed(2);
  const { paymentId, paymentMethod, paymentStatus } = json('payment');
  return {
    orderId: fields.orderId ?? '',
    email: fields.email ?? '',
    placedAt: Date.now(),
    currency,
    lines,
    charges,
    miscTax: fields.miscTax ?? '',
    billing: json('billing'),
    shipping: json('shipping'),
    paymentMethod,
    status: paymentStatus,
    transactionId: paymentMethod === 'credit_card' ? paymentId : '',
    comment: (fields.pickupComment ?? '').replace(/null$/, ''),
  };
}

/**
 * Without a transaction id, one is made from the last eight characters of the order id:
 * qv1234567890 gives TX34567890.
 */
function markPaid(world: World, orderId = '', transactionId = `TX${orderId.slice(-8)}`): string {
  // For an unknown order the values land in a throwaway object, and the answer is still success.
  Object.assign(findOrder(world, orderId) ?? {}, { status: 'Success', transactionId });
  return 'success';
}

const stripe: Service = {
  getstipeclientid: () =>
    JSON.stringify({ stripe_client_id: 'stand-in-client', stripe_secret_key: 'stand-in-secret' }),
  stripemobilepaymentnotify: ({ orderId, transId }, world) => markPaid(world, orderId, transId),
};

export const services: Record<string, Service> = {
  'food-soap': {
    foodPaymentMethodLabel: () => `${LABELS}##pu|PickUp`,
    foodPaymentMethod: () => `${OFFERED},pu`,
    foodCCPhone: phone,
    getFoodPaymentCredential: paypalAccount,
    getFoodPaymentType: payuCredential,
    foodPaymentRegistrationInfo: register,
    foodOrder: takeOrder('food'),
    ...stripe,
  },
  'ecomm-soap': {
    ecomPaymentMethodLabel: () => LABELS,
    ecomPaymentMethod: () => OFFERED,
    ecommCCPhone: phone,
    getEcomPaymentCredential: paypalAccount,
    getEcomPaymentCredentialPayu: payuCredential,
    ecommPaymentRegistrationInfo: register,
    ecommOrder: takeOrder('shop'),
    ...stripe,
  },
};

/** PayPal and PayU tell the service themselves. */
const gatewayNotice: PathHandler = (_body, world, _query, path) => markPaid(world, /qv\d+/.exec(path)?.[0]);

/**
 * The handler takes the order id out of the path itself, as qv and the digits after it. No
 * transaction id is passed, so markPaid makes one.
 */
export const paths = { 'paypalmobile/notify/orderId/qv*': gatewayNotice, 'payu/notify/*': gatewayNotice };
