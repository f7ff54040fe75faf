/*
 * Shows a food customer's past orders, their items and their addresses. `foodOrders` tells the
 * shared order history which methods to ask and how to word the answers; `myOrders` starts it, and
 * the arrived list and items come back through operations of this module. Each order is first
 * turned into an `OrderReading`, from which `orderSections` builds its sections. Taps name
 * operations as strings, so the exposed names are part of the contract.
 */
import { text } from '../../catalogue/quorvel_language';
import { twoDecimals } from '../../commerce/money';
import type { OrderHistory, OrderSection } from '../../commerce/myOrders/historyTable';
import { askItems, askOrders, showItems, showOrders } from '../../commerce/myOrders/orderHistory';
import { addressLines, chargeLine, givenLine, nothingThere } from '../../commerce/myOrders/orderMarkup';
import { itemSubtotal, orderTotal, type PastOrder } from '../../commerce/myOrders/pastOrders';
import {
  askOrderAddress,
  type OrderedProduct,
  showOrderAddress,
  showOrderedProduct,
} from '../../commerce/myOrders/singleOrder';
import { isPickUp } from '../../commerce/payment/methods';
import { html, tap } from '../../platform/markup';
import { call, expose } from '../../platform/operations';
import { keptText } from '../../platform/stores';
import { checkNetworkConnection } from '../../shell/alerts';
import { currentUser } from '../../shell/start/userCheck';
import { amountLine, button } from '../../ui';
import { foodModule } from './module';
import { askPaymentLabels, paymentLabel } from './paymentLabels';

declare module '../../platform/operations' {
  interface Operations {
    myOrders: typeof myOrders;
    listofOrdersFoodNew: typeof listofOrdersFoodNew;
    ViewItemsdetailsFood: typeof ViewItemsdetailsFood;
    myOrderItemsDetailsFood: typeof myOrderItemsDetailsFood;
    getbilling: typeof getbilling;
    billingDetails: typeof showOrderAddress;
    viewOrderQuantityyy: typeof viewOrderQuantityyy;
  }
}

/** A guest has no history: the address that he typed for an order proves nothing. */
async function myOrders(): Promise<void> {
  foodModule.closeMenu();
  // Nothing is asked for a guest, neither labels nor orders.
  if (!currentUser()) return call('loginFood');
  // Asked before the orders, and not awaited: `reading` looks up a label for each order's payment
  // method when the order is drawn.
  askPaymentLabels();
  if (checkNetworkConnection()) await askOrders(foodOrders, currentUser());
}

const listofOrdersFoodNew = (address: string): Promise<void> => showOrders(foodOrders, address);

const ViewItemsdetailsFood = (orderId: string, appId: string): Promise<void> =>
  askItems(foodOrders, orderId, appId);

const myOrderItemsDetailsFood = (address: string): Promise<void> => showItems(foodOrders, address);

/**
 * Both empty screens, the one without orders and the one without items, send the customer to the
 * same menu under different labels.
 */
const toMenu = (label: string) => ({ label, tap: tap('categoriesListView') });

/**
 * The titles and notices are functions, so their words are read when a screen is drawn and not
 * when this module loads.
 */
export const foodOrders: OrderHistory = {
  module: foodModule,
  title: () => text.My_Orders_food,
  listMethod: 'foodOrderListDetailXml',
  itemsMethod: 'foodOrderProductDetail',
  listArrived: listofOrdersFoodNew,
  itemsArrived: myOrderItemsDetailsFood,
  noOrders: () =>
    nothingThere(['Your Order is', text.eemptyg_mcom], 'place order now', toMenu(text.place_order_food)),
  noItems: () =>
    nothingThere(
      [text.your_cart_is_food, text.empty_food],
      text.add_items_to_it_now_food,
      toMenu(text.continue_shopping_food),
    ),
  // With the words `Total` and `Products`, an order of three reads `(Total: 3 Products)`.
  note: (order) => `(${text.total_food}: ${order.noOfProducts} ${text.products_food})`,
  // The order is passed twice: as it arrived, and as this module reads it. Code with another
  // reading can call `orderSections` directly.
  sections: (order) => orderSections(order, reading(order)),
  // A custom option of one character or none gets no line. The currency stands right before the
  // price here, whereas the order's details put a space between.
  itemLines: (item) => [
    amountLine(`${text.food_type_food}:`, item.foodType),
    amountLine(`${text.quantity_food}:`, item.quantity),
    amountLine(`${text.price_food}:`, item.currency + item.price),
    item.custom_option.length > 1 && amountLine('custom option:', item.custom_option.replace('|', ' , ')),
    amountLine(`${text.subtotal_food}:`, item.currency + twoDecimals(itemSubtotal(item)), { total: true }),
  ],
  // Both buttons pass on the product's id alone, so the order it was bought in plays no part in
  // the review or the new purchase.
  itemButtons: ({ productId }) => [
    { label: text.post_review_food, tap: tap('postReviewOfProductUIfood', productId), plain: true },
    { label: text.reorder_food, tap: tap('openDetailPage', productId) },
  ],
};

/** What a variant makes otherwise of an order. */
type OrderReading = Record<'method' | 'transactionId' | 'total' | 'tipLabel' | 'deliveryHeading', string>;

/**
 * A total that is not above zero, or is no number, is shown as `0`: `-2.00` and `0.00` both become
 * `0`, while `12.50` stays.
 */
function reading(order: PastOrder): OrderReading {
  const total = twoDecimals(orderTotal(order));
  return {
    method: paymentLabel(order.paymentMethod),
    transactionId: order.transactionId,
    total: Number(total) > 0 ? total : '0',
    tipLabel: text.tip_food,
    deliveryHeading: text.delivery_address_food,
  };
}

/**
 * The details come first, then one section for each billing address; an order without any has its
 * details only.
 */
export const orderSections = (order: PastOrder, read: OrderReading): OrderSection[] => [
  details(order, read),
  ...addresses(order, read),
];

/**
 * Method, transaction id, total and the tip's label come from the reading, everything else from
 * the order itself. A variant that needs to change another line has to extend `OrderReading`
 * first.
 */
function details(order: PastOrder, read: OrderReading): OrderSection {
  // The space is part of the prefix, so each sum below is joined to it without one.
  const currency = `${order.currency} `;
  const items = tap('ViewItemsdetailsFood', order.orderId, keptText('applicationID'));
  // The extra taxes form a list within the list, with one line for each tax and none when there
  // are no extra taxes.
  const lines = [
    amountLine(text.order_date_food, order.orderDate),
    givenLine('Delivered on', order.trackingDate),
    amountLine(text.payment_method_food, read.method),
    givenLine('Transaction Id', read.transactionId),
    amountLine(text.order_status_food, order.status),
    amountLine(text.products_food, order.noOfProducts),
    chargeLine(text.Delivery_Charge, currency, order.delivery),
    chargeLine(text.tax_food, currency, order.tax),
    chargeLine(read.tipLabel, currency, order.tip),
    order.extraTaxes.map(({ taxType, tax }) => amountLine(taxType, currency + tax)),
    chargeLine(text.discount_food, currency, order.discount),
    chargeLine(text.coupon_food, currency, order.coupon),
    amountLine(text.subtotal_food, currency + order.subtotal, { total: true }),
    amountLine(text.grand_total_food, currency + read.total, { total: true }),
    button({ label: text.view_products_food, tap: items, plain: true }),
  ];
  return { heading: text.order_detail_food, lines };
}

/** The billing name of an order that is fetched is the address of its store. */
function addresses(order: PastOrder, read: OrderReading): OrderSection[] {
  // Made once and repeated under each address of the order.
  const instructions = givenLine(text.instructions_foodorder, order.pickupComment);
  // The payment method decides, not the address, so all addresses of one order are shown in the
  // same way: a pick-up shows just the name, a delivery the full address.
  return order.billing.map((address) =>
    isPickUp(order.paymentMethod)
      ? { heading: 'Pick UP Address', lines: [html`<p>${address.name}</p>`, instructions] }
      : { heading: read.deliveryHeading, lines: [addressLines(address), instructions] },
  );
}

/**
 * The answer is handed on unchanged to `showOrderAddress`, which is also exposed by itself as
 * `billingDetails`.
 */
const getbilling = (orderId: string, billShip: number | string): Promise<void> =>
  askOrderAddress(foodModule, 'billingShippingXml', [orderId, billShip], (...found) =>
    showOrderAddress(...found),
  );

/**
 * A tap passes the product's values one by one; they are gathered here into the single tuple that
 * the shared screen takes.
 */
const viewOrderQuantityyy = (...product: OrderedProduct): void => showOrderedProduct(foodModule, product);

expose({
  myOrders,
  listofOrdersFoodNew,
  ViewItemsdetailsFood,
  myOrderItemsDetailsFood,
  getbilling,
  billingDetails: showOrderAddress,
  viewOrderQuantityyy,
});
