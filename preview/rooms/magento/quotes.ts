/** The stand-in store's carts. The coupon HARBOUR10 takes a tenth off. */
import { stateOf, type World } from '../../world';
import { productOf, productRecord, sellingPrice } from './catalogue';
import { Fault, type Resource } from './wire';

interface Line {
  /**
   * Unique to the line, unlike the product id: two options of one product make two lines.
   */
  itemId: string;
  productId: string;
  qty: number;
  /** The attribute key of the chosen option: its set's id and its position. */
  option: string;
}

interface Quote {
  lines: Line[];
  /**
   * Set when a customer takes over the quote; no two quotes have the same one.
   */
  customer?: string;
  /** Until it has had a line, its listing is an empty answer; afterwards a list without lines. */
  wasFilled?: boolean;
  isShipped?: boolean;
  hasCoupon?: boolean;
}

/**
 * Ids and quantities may come as number or text, which is why they go through Number or String
 * before they are compared or added.
 */
type Id = string | number;
type SentLine = { quoteId: Id; product_id: Id; qty: Id; super_attribute?: Record<string, number> };

/**
 * A quote's id is this plus its place in the list: 503 is the third. Nothing may be removed from
 * the list, as the later ids would shift.
 */
const FIRST_ID = 501;
/**
 * Shared by all worlds and never set back, so item ids go on counting when a new world starts. The
 * first one is 9001.
 */
let lastItem = 9000;

const quotesOf = (world: World) => stateOf(world, 'magento quotes', (): Quote[] => []);

/**
 * An id that isn't a number finds no entry either and ends in the same Fault.
 */
function quoteOf(world: World, id: Id): Quote {
  const quote = quotesOf(world)[Number(id) - FIRST_ID];
  if (!quote) throw new Fault('Quote does not exist.');
  return quote;
}

/**
 * Merges what the callback returns into the quote; the resources pass the true on as their answer.
 */
function change(world: World, id: Id, changes: (quote: Quote) => Partial<Quote>): true {
  const quote = quoteOf(world, id);
  Object.assign(quote, changes(quote));
  return true;
}

/**
 * push gives the new length, so the first quote gets 501 + 1 - 1 = 501. A wrong coupon answers
 * false and leaves the quote as it was. Removing goes by item id, so other options of the product
 * stay.
 */
export const quotes: Record<string, Resource> = {
  'mobile_cart.create': (_, world) => FIRST_ID + quotesOf(world).push({ lines: [] }) - 1,
  'mobile_cart_customer.addresses': () => true,
  'mobile_cart_shipping.setshippingmethod': ({ quoteId }: { quoteId: Id }, world) =>
    change(world, quoteId, () => ({ isShipped: true })),
  'mobile_cart.addcoupon': ({ quoteId, couponCode }: { quoteId: Id; couponCode: string }, world) =>
    ['HARBOUR10', 'رمضان٢٠'].includes(couponCode.toUpperCase()) &&
    change(world, quoteId, () => ({ hasCoupon: true })),
  'mobile_cart.remove': ([{ quoteId, itemId }]: [{ quoteId: Id; itemId: string }], world) =>
    change(world, quoteId, ({ lines }) => ({ lines: lines.filter((line) => line.itemId !== itemId) })),

  'mobile_cart.addcart'([{ quoteId, product_id, qty, super_attribute = {} }]: [SentLine], world) {
    const quote = quoteOf(world, quoteId);
    const { lines } = quote;
    // With one attribute the joined text is its value alone, such as 92; without a choice it is
    // empty.
    const [product, option] = [productOf(product_id), Object.values(super_attribute).join()];
    // Comes before any change, so a refused product leaves the quote alone. Only an empty stock
    // refuses; the quantity isn't compared with it.
    if (!product.stock) throw new Fault('This product is currently out of stock.');
    const known = lines.find((line) => line.productId === product.id && line.option === option);
    // Number is needed: a quantity sent as text would be appended to the old one, 1 and '2' giving
    // 12.
    if (known) known.qty += Number(qty);
    else lines.push({ itemId: String(++lastItem), productId: product.id, qty: Number(qty), option });
    quote.wasFilled = true;
    return true;
  },

  'mobile_cart.update'(sent: SentLine[], world) {
    for (const { quoteId, product_id, qty } of sent) {
      // Goes by product, so lines with different options of it all get this quantity.
      const updated = (line: Line) =>
        line.productId === String(product_id) ? { ...line, qty: Number(qty) } : line;
      // A quantity of 0 takes the line out.
      change(world, quoteId, ({ lines }) => ({ lines: lines.map(updated).filter((line) => line.qty > 0) }));
    }
    return true;
  },

  'mobile_cart.cartlist'(id: string, world) {
    const { lines, wasFilled } = quoteOf(world, id);
    if (!wasFilled) return '';
    return {
      items_qty: lines.reduce((count, { qty }) => count + qty, 0).toFixed(4),
      items: lines.map((line) => {
        const { product_id, name, thumbnail } = productRecord(productOf(line.productId));
        const [qty, price] = [line.qty.toFixed(4), priceOf(line).toFixed(4)];
        return { item_id: line.itemId, product_id, name, qty, price, thumbnail };
      }),
    };
  },

  'cart.totals'(id: string, world) {
    const { lines, isShipped, hasCoupon } = quoteOf(world, id);
    const subtotal = lines.reduce((sum, line) => sum + priceOf(line) * line.qty, 0);
    // With 40 in the cart, the coupon and shipping, the amounts are 40.00, -4.00, 5.00 and 2.20,
    // and the total is 43.20. The tax is reckoned on the subtotal before the discount.
    const totals = Object.entries({
      Subtotal: subtotal,
      'Discount (HARBOUR10)': hasCoupon ? -subtotal / 10 : 0,
      'Shipping & Handling (Flat Rate - Fixed)': isShipped ? 5 : 0,
      TAX: subtotal * 0.055,
    }).map(([title, amount]) => ({ title, amount: amount.toFixed(2) }));
    // Adds the rounded amounts, so that the total matches the rows as shown.
    const total = totals.reduce((sum, { amount }) => sum + Number(amount), 0);
    // Rows of 0.00 are left out, but the grand total stays even for an empty cart.
    return [
      ...totals.filter(({ amount }) => Number(amount) !== 0),
      { title: 'Grand Total', amount: total.toFixed(2) },
    ];
  },

  /** A customer has one quote: what he has gathered as a guest joins it. */
  'mobile_cart_customer.setcustomer'(
    { quoteId, entity_id }: { quoteId: Id | null; entity_id: string },
    world,
  ) {
    // Without a quote id an empty quote takes the guest's place; it joins the list below only if
    // the customer has none yet.
    const [all, ofGuest] = [quotesOf(world), quoteId === null ? { lines: [] } : quoteOf(world, quoteId)];
    const own: Quote = all.find(({ customer }) => customer === entity_id) ?? ofGuest;
    // splice empties the guest's quote while it hands over the lines, so a second call adds
    // nothing twice. Lines of the same product aren't merged, and the guest's coupon and shipping
    // don't come along.
    if (own !== ofGuest) {
      own.wasFilled ||= ofGuest.wasFilled;
      own.lines.push(...ofGuest.lines.splice(0));
    }
    if (!all.includes(own)) all.push(own);
    own.customer = entity_id;
    // The caller has to go on with this id, as the lines may have moved to another quote.
    return FIRST_ID + all.indexOf(own);
  },
};

/**
 * The option's key is the set's id followed by the row: with set 9, the key 92 means row 2,
 * counted from 0, whose amount is added to the price. A product without options adds 0. Only the
 * first set counts, as in the product detail.
 */
function priceOf({ productId, option }: Line): number {
  const product = productOf(productId);
  const [set] = product.options ?? [];
  return sellingPrice(product) + (set?.rows[Number(option.slice(set.id.length))]?.[1] ?? 0);
}
