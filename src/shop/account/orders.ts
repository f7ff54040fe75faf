import { text } from '../../catalogue/quorvel_language';
import type { Address } from '../../commerce/addresses/address';
import { inCents, twoDecimals } from '../../commerce/money';
import {
  askItems,
  askOrders,
  type OrderHistory,
  type OrderSection,
  showItems,
  showOrders,
} from '../../commerce/orders/orderHistory';
import { addressLines, chargeLine, givenLine, nothingThere } from '../../commerce/orders/orderMarkup';
import { itemSubtotal, orderTotal, type PastOrder } from '../../commerce/orders/orderRecords';
import { tap } from '../../platform/markup';
import { call, expose } from '../../platform/operations';
import { keptText } from '../../platform/stores';
import { checkNetworkConnection } from '../../shell/alerts';
import { currentUser } from '../../shell/start/userCheck';
import { amountLine, button } from '../../ui';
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
  const customer = currentUser() || keptText('ecomuserid');
  if (customer) await askOrders(shopOrders, customer);
  else call('loginEcommerce');
}

const listofOrdersEcomNew = (address: string): Promise<void> => showOrders(shopOrders, address);

const ViewItemsdetailsecom = (orderId: string, appId: string): Promise<void> =>
  askItems(shopOrders, orderId, appId);

const myOrderItemsDetails = (address: string): Promise<void> => showItems(shopOrders, address);

export const continueShopping = () => ({ label: text.continue_shopping_mcom, tap: tap('goToHomePage') });

const noOrders = () =>
  nothingThere([text.your_cart_is_ecom, text.empty_mcom], text.add_items_to_it_now_mcom, continueShopping());

export const shopOrders: OrderHistory = {
  module: shopModule,
  title: () => text.My_Orders_mcom,
  listMethod: 'ecommOrderListDetailNewXml',
  itemsMethod: 'ecommOrderProductDetail',
  listArrived: (address) => call('listofOrdersEcomNew', address),
  itemsArrived: (address) => call('myOrderItemsDetails', address),
  noOrders,
  noItems: noOrders,
  note: (order) => `(${text.total_mcom}, ${order.noOfProducts}, ${text.items_mcom})`,
  sections: (order) => [
    details(order),
    ...addresses(text.billing_address_mcom, order.billing),
    ...addresses(text.shipping_address_mcom, order.shipping),
  ],
  itemLines: (item) => [
    givenLine('Type:', item.foodType),
    amountLine(text.Quantity_mcom, item.quantity),
    amountLine(text.price_mcom, item.currency + item.price),
    amountLine(text.subtotal_mcom, item.currency + inCents(itemSubtotal(item))),
    givenLine('custom option:', item.custom_option),
  ],
  itemButtons: ({ productId }) => [
    { label: text.post_review_mcom, tap: tap('postReviewOfProductUI', productId), plain: true },
    { label: text.reorder_mcom, tap: tap('openEcomDetailPage', productId) },
  ],
};

/** The shop's list doesn't know an order's extra taxes. */
function details(order: PastOrder): OrderSection {
  const { currency } = order;
  const lines = [
    amountLine(text.order_date_mcom, order.orderDate),
    givenLine('Delivered on', order.trackingDate),
    amountLine(text.payment_method_mcom, order.paymentMethod),
    amountLine(text.order_status_mcom, order.status),
    amountLine(text.items_mcom, order.noOfProducts),
    chargeLine('Delivery Charge', currency, order.delivery),
    chargeLine('Tax', currency, order.tax),
    chargeLine('Tip', currency, order.tip),
    chargeLine('Discount', currency, order.discount),
    chargeLine('Coupon', currency, order.coupon),
    amountLine(text.subtotal_mcom, currency + order.subtotal, { total: true }),
    amountLine(text.grand_total_mcom, currency + twoDecimals(orderTotal(order)), { total: true }),
    button({
      label: text.view_items_mcom,
      tap: tap('ViewItemsdetailsecom', order.orderId, keptText('applicationID')),
      plain: true,
    }),
  ];
  return { heading: text.order_details_mcom, lines };
}

const addresses = (heading: string, list: readonly Address[]): OrderSection[] =>
  list.map((address) => ({ heading, lines: addressLines(address) }));

expose({ myOrdersEcom, listofOrdersEcomNew, ViewItemsdetailsecom, myOrderItemsDetails });
