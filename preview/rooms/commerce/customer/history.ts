/*
 * Serves a customer's past orders to food ordering and to the shop. The orders come from two
 * places: the order book, filled while the preview runs, and a fixed set for the demo user. Both
 * have the same shape, so one set of functions turns them into lists, products and addresses.
 * Order lines hold only product ids and amounts that matter to the order; names and pictures are
 * looked up in the seller's range when an answer is built.
 */
import { demoPicture } from '../../../demoPicture';
import type { Service } from '../../../service/handlers';
import { documentOf, record } from '../../../service/xml';
import type { World } from '../../../world';
import { demoUser } from '../../accounts/users';
import { menu } from '../menuRange';
import { type BookedOrder, findOrder, ordersOf, type Seller } from '../orders';
import { shop } from '../shopRange';
import { home } from './customers';

/**
 * Keyed by seller, so that an order's product ids are looked up in the range they belong to.
 */
const RANGES = { food: menu, shop };
/**
 * 24 hours in milliseconds, the unit of placedAt.
 */
const DAY = 86_400_000;
/**
 * Spread first, so that an order states only the charges it has. Subtotal and total are left out
 * and must be given. Nothing adds them up: order 31042 has 43.00 plus 4.50 delivery less a 5.00
 * coupon, hence 42.50.
 */
const NO_CHARGES = { discount: '0.00', delivery: '0.00', tax: '0.00', coupon: '0.00', tip: '0.00' };

/**
 * The order is spread last, so it can replace any default, as a transactionId does. The dates
 * count back from when the module loads, which keeps the orders recent whenever the preview runs.
 */
const past = (
  orderId: string,
  daysAgo: number,
  order: Pick<BookedOrder, 'currency' | 'lines' | 'charges' | 'paymentMethod'> & Partial<BookedOrder>,
): BookedOrder => ({
  orderId,
  email: demoUser.email,
  placedAt: Date.now() - daysAgo * DAY,
  miscTax: '',
  billing: home,
  shipping: home,
  status: 'Delivered',
  transactionId: '',
  comment: '',
  ...order,
});

/**
 * The name stays empty because productsOf finds it by the id, so the id has to exist in the
 * seller's range. Prices are per piece: 2 × 6.20 + 2 × 3.20 + 4.80 gives the 23.60 of order 48213.
 */
const line = (productId: string, qty: string, price: string, custom_option = '') => ({
  productId,
  name: '',
  qty,
  price,
  custom_option,
});

/** What the demo user has ordered before the preview began. */
const EARLIER: Record<Seller, BookedOrder[]> = {
  food: [
    past('48213', 3, {
      currency: menu.currency,
      lines: [
        line('101', '2', '6.20', 'Size:Large|Milk:Oat milk'),
        line('121', '2', '3.20'),
        line('122', '1', '4.80'),
      ],
      charges: {
        ...NO_CHARGES,
        subtotal: '23.60',
        delivery: '3.00',
        tax: '1.18',
        tip: '2.36',
        total: '30.64',
      },
      miscTax: JSON.stringify([{ taxType: 'Packaging', taxAmount: '0.50', taxRate: 'Flat', tax: '0.50' }]),
      paymentMethod: 'credit_card',
      transactionId: 'PAY-5520917',
      comment: 'Second floor, the blue door',
    }),
    past('47790', 12, {
      currency: menu.currency,
      lines: [line('124', '1', '6.50')],
      charges: { ...NO_CHARGES, subtotal: '6.50', total: '6.50' },
      paymentMethod: 'cod',
    }),
  ],
  shop: [
    past('31042', 9, {
      currency: shop.currency,
      lines: [line('201', '2', '12.50'), line('211', '1', '18.00')],
      charges: { ...NO_CHARGES, subtotal: '43.00', delivery: '4.50', coupon: '5.00', total: '42.50' },
      paymentMethod: 'paypal_express',
    }),
  ],
};

/** Food ordering's list names a payment by the word of its label; the shop's shows what it is given. */
const PAYMENT_NAMES: Record<Seller, Record<string, string>> = {
  food: { paypal_express: 'paypal', pickup: 'pu' },
  shop: {
    cod: 'Cash on delivery',
    credit_card: 'Credit card',
    paypal_express: 'PayPal',
    payu_money: 'PayU',
    stripe: 'Stripe',
    ccPhone: 'Order by phone',
  },
};

/**
 * The date in UTC, which near midnight can differ from the local day.
 */
const day = (time: number): string => new Date(time).toISOString().slice(0, 10);

/** An order in a list. Food ordering's holds neither products nor a shipping address. */
function listedOrder(seller: Seller, order: BookedOrder): string {
  // Kept apart because food ordering puts them among the order's own fields and the shop in a
  // record of their own.
  const ids = { orderId: order.orderId, orderDate: day(order.placedAt) };
  const { subtotal } = order.charges;
  // A delivered shop order shows a day two days after it was placed, a food order the same day;
  // until then the date is a single space. A payment without a name in the table goes out as its
  // code, so food's "cod" stays "cod".
  const fields = {
    trackingDate:
      order.status === 'Delivered' ? day(order.placedAt + (seller === 'shop' ? 2 * DAY : 0)) : ' ',
    noOfProducts: order.lines.length,
    paymentMethod: PAYMENT_NAMES[seller][order.paymentMethod] ?? order.paymentMethod,
    status: order.status,
    subtotal,
    currency: order.currency,
    ...chargeFields(order),
  };
  if (seller === 'food')
    return record(
      'orderDetail',
      { ...ids, ...fields, transactionId: order.transactionId },
      record('billing', order.billing),
    );
  // Reduced to name and quantity, since the list needs no more of a product.
  const products = productsOf(seller, order).map(({ productName, quantity }) =>
    record('product', { productName, quantity }),
  );
  const inner = [
    record('otherDetail', ids),
    record('billing', order.billing),
    record('shipping', order.shipping),
  ];
  return record('orderDetail', fields, ...inner, ...products);
}

/**
 * Leaves out subtotal and total, and renames two fields: miscTax loses its capital and the comment
 * becomes pickupComment. The list and the shop's order detail share it.
 */
const chargeFields = ({ charges, miscTax, comment }: BookedOrder) => {
  const { delivery, tax, tip, discount, coupon } = charges;
  return { delivery, tax, tip, discount, coupon, misctax: miscTax, pickupComment: comment };
};

type Product = ReturnType<typeof productsOf>[number];

/**
 * Joins each line with its product. If the range no longer has the product, the name stored with
 * the line is used and the food type is empty. The key of that type is spelt differently for the
 * two sellers.
 */
const productsOf = (seller: Seller, { lines, currency }: BookedOrder) =>
  lines.map(({ productId, name, qty, price, custom_option }) => {
    const product = RANGES[seller].products.find(({ id }) => id === productId);
    return {
      productId,
      productName: product?.name ?? name,
      [seller === 'food' ? 'foodtype' : 'foodType']: product?.foodType ?? '',
      quantity: qty,
      price,
      currency,
      custom_option,
      productImage: demoPicture(product?.pictures[0]),
    };
  });

const orderedProduct = ({ productName, custom_option, currency, quantity, price }: Product) =>
  record('product', { productName, custom_option, currency, quantity, price });

/**
 * Builds the same methods for either seller under the names his service uses, and adds order
 * detail and cancelling for the shop alone.
 */
export function orderHistory(seller: Seller, list: string, items: string, address: string): Service {
  // Looks in the order book first, then among the seller's earlier orders. The records are built
  // only once an order is found; otherwise the answer is plain text instead of a document.
  const about = (world: World, orderId = '', records: (order: BookedOrder) => string[]) => {
    const order = findOrder(world, orderId) ?? EARLIER[seller].find((one) => one.orderId === orderId);
    return order ? documentOf(world, records(order)) : 'no order exists';
  };
  return {
    [list]({ emailId = '' }, world) {
      // Newest first throughout: the book's orders are all younger than the earlier ones, which
      // are themselves listed from the latest back.
      const orders = [
        ...ordersOf(world, seller, emailId),
        ...EARLIER[seller].filter(({ email }) => email === emailId),
      ];
      return orders.length > 0
        ? documentOf(
            world,
            orders.map((order) => listedOrder(seller, order)),
          )
        : 'no order exists';
    },
    [items]: ({ orderId }, world) =>
      about(world, orderId, (order) =>
        productsOf(seller, order).map((product) => record('product', product)),
      ),
    // Anything but "Billing" gives the shipping address.
    [address]: ({ orderId, billShip }, world) =>
      about(world, orderId, (order) => [
        record('billingShippingList', billShip === 'Billing' ? order.billing : order.shipping),
      ]),
    ...(seller === 'shop' &&
      ({
        ecommOrderDetail: ({ orderId }, world) =>
          about(world, orderId, (order) => [
            record('order', chargeFields(order), ...productsOf(seller, order).map(orderedProduct)),
          ]),
        // Changes the booked order itself, so the next list shows it as cancelled. The earlier
        // orders aren't in the book and answer "failed".
        ecommCancelOrderDetail({ orderId = '' }, world) {
          const order = findOrder(world, orderId);
          if (order) order.status = 'cancelled';
          return order?.status ?? 'failed';
        },
      } satisfies Service)),
  };
}
