/*
 * Shows the shop's past orders and the items of one order. The screens are drawn by the shared
 * order history; `shopOrders` tells it which service methods to ask, which operations take the
 * replies, and how an order or an item is turned into lines and buttons. A request for the list
 * goes on in `listofOrdersEcomNew`, one for the items in `myOrderItemsDetails`, and both hand the
 * address of the reply back to the shared code with the same `shopOrders`.
 */
import { text } from '../../catalogue/quorvel_language';
import type { Address } from '../../commerce/addresses/address';
import { inCents, twoDecimals } from '../../commerce/money';
import type { OrderHistory, OrderSection } from '../../commerce/myOrders/historyTable';
import { askItems, askOrders, showItems, showOrders } from '../../commerce/myOrders/orderHistory';
import { addressLines, chargeLine, givenLine, nothingThere } from '../../commerce/myOrders/orderMarkup';
import { itemSubtotal, orderTotal, type PastOrder } from '../../commerce/myOrders/pastOrders';
import { tap } from '../../platform/markup';
import { call, expose } from '../../platform/operations';
import { keptText } from '../../platform/stores';
import { checkNetworkConnection } from '../../shell/alerts';
import { currentUser } from '../../shell/start/userCheck';
import { amountLine, button } from '../../ui';
import { continueShopping } from '../frame/navigation';
import { shopModule } from './module';

declare module '../../platform/operations' {
  interface Operations {
    myOrdersEcom: typeof myOrdersEcom;
    listofOrdersEcomNew: typeof listofOrdersEcomNew;
    ViewItemsdetailsecom: typeof ViewItemsdetailsecom;
    myOrderItemsDetails: typeof myOrderItemsDetails;
  }
}

/** A guest has no history: the address that he typed for an order proves nothing. */
export async function myOrdersEcom(): Promise<void> {
  shopModule.closeMenu();
  if (!checkNetworkConnection()) return;
  // The app's user goes first, and the shop's own kept id counts only when that is empty. With
  // neither, the sign-in opens instead of the list.
  const customer = currentUser() || keptText('ecomuserid');
  if (customer) await askOrders(shopOrders, customer);
  else call('loginEcommerce');
}

const listofOrdersEcomNew = (address: string): Promise<void> => showOrders(shopOrders, address);

const ViewItemsdetailsecom = (orderId: string, appId: string): Promise<void> =>
  askItems(shopOrders, orderId, appId);

const myOrderItemsDetails = (address: string): Promise<void> => showItems(shopOrders, address);

/**
 * Serves for an empty list of orders and for an order without items alike.
 */
const noOrders = () =>
  nothingThere([text.your_cart_is_ecom, text.empty_mcom], text.add_items_to_it_now_mcom, continueShopping());

/** An older script words these otherwise. */
export const orderWords = {
  // The texts are read at every call, so a screen gets the words as they stand when it is drawn.
  // Code that kept the result would miss words replaced later.
  list: () => ({
    details: text.order_details_mcom,
    date: text.order_date_mcom,
    method: text.payment_method_mcom,
    status: text.order_status_mcom,
    count: text.items_mcom,
    subtotal: text.subtotal_mcom,
    total: text.grand_total_mcom,
    /** Without this label the customer's instructions aren't shown. */
    instructions: '',
    viewItems: text.view_items_mcom,
    billing: text.billing_address_mcom,
    shipping: text.shipping_address_mcom,
  }),
  item: () => ({
    quantity: text.Quantity_mcom,
    price: text.price_mcom,
    subtotal: text.subtotal_mcom,
    review: text.post_review_mcom,
    reorder: text.reorder_mcom,
  }),
};

/**
 * The operations and `noOrders` must stay above this object: it reads them as the module loads,
 * and a `const` read before its line throws. They use `shopOrders` only when called, so they may
 * name it before it exists.
 */
export const shopOrders: OrderHistory = {
  module: shopModule,
  title: () => text.My_Orders_mcom,
  listMethod: 'ecommOrderListDetailNewXml',
  itemsMethod: 'ecommOrderProductDetail',
  listArrived: listofOrdersEcomNew,
  itemsArrived: myOrderItemsDetails,
  noOrders,
  noItems: noOrders,
  // For an order of 3 products this puts the 3 between the words for total and items; it holds no
  // sum of money.
  note: (order) => `(${text.total_mcom}, ${order.noOfProducts}, ${text.items_mcom})`,
  sections: (order) => [
    details(order),
    ...addresses(orderWords.list().billing, order.billing),
    ...addresses(orderWords.list().shipping, order.shipping),
  ],
  // The price is joined to the currency as the item holds it, while the subtotal is worked out
  // from the item.
  itemLines: (item) => [
    givenLine('Type:', item.foodType),
    amountLine(orderWords.item().quantity, item.quantity),
    amountLine(orderWords.item().price, item.currency + item.price),
    amountLine(orderWords.item().subtotal, item.currency + inCents(itemSubtotal(item))),
    givenLine('custom option:', item.custom_option),
  ],
  itemButtons: ({ productId }) => [
    { label: orderWords.item().review, tap: tap('postReviewOfProductUI', productId), plain: true },
    { label: orderWords.item().reorder, tap: tap('openEcomDetailPage', productId) },
  ],
};

/**
 * The subtotal is the order's own figure, but the grand total is worked out by `orderTotal`. Each
 * extra tax has a line of its own, so a type "VAT" reads "VAT (+)". The button carries the order's
 * id and the app's id, in the order in which `ViewItemsdetailsecom` takes them.
 */
function details(order: PastOrder): OrderSection {
  const [{ currency }, say] = [order, orderWords.list()];
  const lines = [
    amountLine(say.date, order.orderDate),
    givenLine('Delivered on', order.trackingDate),
    amountLine(say.method, order.paymentMethod),
    amountLine(say.status, order.status),
    amountLine(say.count, order.noOfProducts),
    chargeLine('Delivery Charge', currency, order.delivery),
    chargeLine('Tax', currency, order.tax),
    chargeLine('Tip', currency, order.tip),
    order.extraTaxes.map(({ taxType, tax }) => chargeLine(`${taxType} (+)`, currency, tax)),
    chargeLine('Discount', currency, order.discount),
    chargeLine('Coupon', currency, order.coupon),
    amountLine(say.subtotal, currency + order.subtotal, { total: true }),
    amountLine(say.total, currency + twoDecimals(orderTotal(order)), { total: true }),
    say.instructions && givenLine(say.instructions, order.pickupComment),
    button({
      label: say.viewItems,
      tap: tap('ViewItemsdetailsecom', order.orderId, keptText('applicationID')),
      plain: true,
    }),
  ];
  return { heading: say.details, lines };
}

/**
 * Two addresses give two sections under the same heading; an empty list gives none, so no bare
 * heading appears.
 */
const addresses = (heading: string, list: readonly Address[]): OrderSection[] =>
  list.map((address) => ({ heading, lines: addressLines(address) }));

// The button in `details` names `ViewItemsdetailsecom` as text, so a new name here has to be
// written there too.
expose({ myOrdersEcom, listofOrdersEcomNew, ViewItemsdetailsecom, myOrderItemsDetails });
