/** My Orders, whose labels are English in every app. */

import { text } from '../../catalogue/quorvel_language';
import { nothingThere } from '../../commerce/myOrders/orderMarkup';
import { keptText } from '../../platform/stores';
import { currentUser } from '../../shell/start/userCheck';
import { showOrderCharges } from '../../shop/account/orderDetail';
import { orderWords, shopOrders } from '../../shop/account/orders';
import { continueShopping } from '../../shop/frame/navigation';

export const orderOperations = {
  /** Extra taxes count also when their sum lies below 0. */
  getOrderDetailsXMLEcom: (address: string, orderId: string) =>
    showOrderCharges(address, orderId, (sum) => sum),
};

// Opening this shop doesn't renew the id, which may be that of a former customer.
shopOrders.userId = () => (keptText('ecomuserid') === currentUser() ? keptText('foodEcomUserId') : '');
shopOrders.note = (order) => `(Total: ${order.noOfProducts} items)`;
shopOrders.noOrders = () =>
  nothingThere([text.cartemptyg_mcom, text.eemptyg_mcom], text.additemnowg_mcom, continueShopping());
shopOrders.noItems = shopOrders.noOrders;

orderWords.list = () => ({
  details: 'Order Details',
  date: 'Order Date ',
  method: 'Payment Method  ',
  status: 'Order Status  ',
  count: 'Items',
  subtotal: 'Sub Total',
  total: 'Grand Total',
  instructions: 'Instructions',
  viewItems: 'View Items',
  billing: 'Billing Address',
  shipping: 'Shipping Address',
});

orderWords.item = () => ({
  quantity: 'Quantity:',
  price: 'Price:',
  subtotal: 'Sub Total:',
  review: 'Post Review',
  reorder: 'Reorder',
});
