/*
 * Fetches a single order of the shop, writes its products, charges and total into the page, and
 * lets it be cancelled or its address and products shown. The fetch hands the address of the reply
 * and the order's id to a second operation, which draws the charges through `showOrderCharges`.
 * That function takes the treatment of the extra taxes as a parameter, so another caller can count
 * them differently. Nothing is kept here between calls, but drawing stores the items' currency in
 * `persistent`.
 */
import { text } from '../../catalogue/quorvel_language';
import { askThen, drawDocument } from '../../commerce/catalogue/loading';
import { amountIn, formatCurrency, inCents } from '../../commerce/money';
import {
  chargesIn,
  chargesSum,
  type ExtraTax,
  extraTaxesIn,
  extraTaxSum,
  itemSubtotal,
  itemsIn,
  type OrderedItem,
} from '../../commerce/myOrders/pastOrders';
import {
  askOrderAddress,
  type OrderedProduct,
  showOrderAddress,
  showOrderedProduct,
} from '../../commerce/myOrders/singleOrder';
import { ask } from '../../commerce/service';
import { textIn } from '../../platform/definition';
import { byId } from '../../platform/elements';
import { type Content, html } from '../../platform/markup';
import { call, expose } from '../../platform/operations';
import { appIdField } from '../../platform/service';
import { persistent } from '../../platform/stores';
import { checkNetworkConnection } from '../../shell/alerts';
import { sendOnce } from '../../shell/sendOnce';
import { amountLine, button, showSaved } from '../../ui';
import { shopModule } from './module';
import { myOrdersEcom } from './orders';

/** Operations on a single order. No screen of the shop offers them. */
declare module '../../platform/operations' {
  interface Operations {
    getOrderEcom: typeof getOrderEcom;
    getOrderDetailsXMLEcom: typeof getOrderDetailsXMLEcom;
    cancelEcomProduct: typeof cancelEcomProduct;
    getbillingEcom: typeof getbillingEcom;
    billingDetailsEcom: typeof showOrderAddress;
    viewOrderQuantity: typeof viewOrderQuantity;
  }
}

async function getOrderEcom(orderId: string): Promise<void> {
  if (!checkNetworkConnection()) return;
  // The order's id goes along with the address, because it names the element that the charges are
  // written into.
  await askThen(['ecomm-soap', 'ecommOrderDetail', ['orderId', orderId]], (address) =>
    call('getOrderDetailsXMLEcom', address, orderId),
  );
}

/**
 * A negative sum of extra taxes counts as 0 in the total: -2 adds 0, while 3 adds 3. The tax lines
 * still show each tax by itself.
 */
const getOrderDetailsXMLEcom = (address: string, orderId: string): Promise<void> =>
  showOrderCharges(address, orderId, (sum) => Math.max(sum, 0));

/**
 * Into the element whose id is "Order" and the order's id. A total without its extra taxes isn't shown; `counted` is
 * what their sum adds to it.
 */
export async function showOrderCharges(
  address: string,
  orderId: string,
  counted: (sum: number) => number,
): Promise<void> {
  if (!checkNetworkConnection()) return;
  await drawDocument(address, (order) => {
    const [place, taxes, items] = [byId(`Order${orderId}`), extraTaxesIn(order), itemsIn(order)];
    // Returning here leaves the element and the stored currency as they were.
    if (!taxes) return;
    const extra = counted(inCents(extraTaxSum(taxes)));
    // With several items the last one's currency stays stored, the same that stands before the
    // total.
    for (const { currency } of items) persistent.set('currency', currency);
    if (place)
      place.innerHTML =
        html`${items.map(productLines)}${amountLines(order, items, taxes, extra)}${closingLines(order)}`.toString();
  });
}

/**
 * An option of a single character counts as none: "M" leaves the plain name, while "XL" gives
 * "Shirt(XL)".
 */
const productLines = ({ productName, custom_option, quantity, price }: OrderedItem): Content => [
  amountLine(
    `${text.ppproductnnamegg_mcom}:`,
    custom_option.length > 1 ? `${productName}(${custom_option})` : productName,
  ),
  amountLine(`${text.qqquantitygggg_mcom}:`, quantity),
  amountLine(`${text.ppppricegggg_mcom}:`, price),
];

function amountLines(
  order: Document,
  items: readonly OrderedItem[],
  taxes: readonly ExtraTax[],
  extra: number,
): Content {
  const charges = chargesIn(order);
  const charge = (label: string, amount: string | number) =>
    amountIn(amount) > 0 && amountLine(label, amount);
  // The sum starts from the charges and adds each item: charges of 3 and items of 12 and 8 give
  // 23, and an extra of 2 makes 25 payable. Without items the charges alone remain, and no
  // currency of an item stands before the sum.
  const total = items.reduce((sum, item) => sum + itemSubtotal(item), chargesSum(charges));
  const payable = formatCurrency(total + extra, 1);
  return [
    charge(`${text.dddddeliverychargeggg_mcom}:`, charges.delivery),
    charge(text.tax_mcom, charges.tax),
    charge(`${text.tttipggg_mcom}:`, charges.tip),
    charge(`${text.discount_mcom}:`, amountIn(charges.discount)),
    charge(`${text.ccccouponddiscountgggg_mcom}:`, charges.coupon),
    taxes.map(({ taxType, tax }) => amountLine(taxType, formatCurrency(tax, 1))),
    amountLine(`${text.tttotalpayableaamountggg_mcom}:`, (items.at(-1)?.currency ?? '') + payable, {
      total: true,
    }),
  ];
}

/** Nothing stands behind the button: an order can't be repeated as a whole. */
function closingLines(order: Document): Content {
  // Two characters or fewer count as no comment: "ok" isn't shown, "yes" is.
  const comment = textIn(order, 'pickupComment');
  return [
    comment.length > 2 && amountLine(`${text.cccommentgggg_mcom}:`, comment, { classes: 'order-comment' }),
    button({ label: text.rrrrreordergggg_mcom, plain: true, attributes: html`disabled` }),
  ];
}

async function cancelEcomProduct(orderId: string): Promise<void> {
  // The key carries the order's id, which tells the cancelling of one order from that of another.
  await sendOnce(`cancel ${orderId}`, {
    async send(isHere) {
      const reply = await ask('ecomm-soap', 'ecommCancelOrderDetail', [appIdField(), ['orderId', orderId]]);
      // The list of orders is drawn anew only on the exact reply "cancelled" and while `isHere`
      // holds; another reply changes nothing here.
      if (reply === 'cancelled' && isHere()) await showSaved(myOrdersEcom);
    },
  });
}

const getbillingEcom = (orderId: string, billShip: number | string): Promise<void> =>
  askOrderAddress(shopModule, 'billingShippingXML', [orderId, billShip], (...found) =>
    showOrderAddress(...found),
  );

const viewOrderQuantity = (...product: OrderedProduct): void => showOrderedProduct(shopModule, product);

expose({
  getOrderEcom,
  getOrderDetailsXMLEcom,
  cancelEcomProduct,
  getbillingEcom,
  billingDetailsEcom: showOrderAddress,
  viewOrderQuantity,
});
