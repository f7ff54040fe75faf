import { keptText, persistent, setTogether } from '../../platform/stores';
import { amountIn, wholeIn, withoutNoise } from '../money';

/** One line of a cart. A deleted line keeps its slot, and slots are never renumbered. */
export interface CartSlot extends SlotTexts {
  /** The slot's number, from 1. */
  n: number;
  quantity: number;
}

/** What a slot keeps of its product, as stored. */
export interface SlotTexts {
  productId: string;
  name: string;
  description: string;
  /** Of one unit, with its options: food ordering writes "23.00", the shop "23". */
  price: string;
  currency: string;
  image: string;
  /** The names of the chosen options and their values, each joined by ","; they pair by position. */
  optionTitles: string;
  optionValues: string;
  /** The most that can be ordered; what is no number sets no limit. */
  stock: string;
}

/** The keys of a cart: its count, and the names to which a slot's number is appended. */
export const FOOD_CART = {
  count: 'cart',
  status: 'status',
  quantity: 'quantity',
  productId: 'productId',
  name: 'productName',
  description: 'productdescription',
  price: 'price',
  currency: 'currency',
  image: 'productImage',
  optionTitles: 'foodconfigTitleProduct',
  optionValues: 'foodconfigValueProduct',
  stock: 'foodAvailquantity',
} as const;

export const SHOP_CART = {
  count: 'ecomcart',
  status: 'ecomstatus',
  quantity: 'ecomquantity',
  productId: 'ecomproductId',
  name: 'ecomproductName',
  description: 'ecomproductdescription',
  price: 'ecomprice',
  currency: 'ecomcurrency',
  image: 'ecomproductImage',
  optionTitles: 'ecomconfigTitleProduct',
  optionValues: 'ecomconfigValueProduct',
  stock: 'ecomAvailquantity',
} as const;

export type Cart = typeof FOOD_CART | typeof SHOP_CART;
type SlotKey = `${Cart[Exclude<keyof Cart, 'count'>] | 'foodType' | 'backorder'}${number}`;

declare module '../../platform/stores' {
  interface PersistentKeys {
    /** The highest slot number in use. Slots above it are left over from earlier orders. */
    cart: string;
    ecomcart: string;
    [slotKey: SlotKey]: string;
    /** Shared by both carts and both product pages: see `restoreCurrency`. */
    currency: string;
  }
}

/**
 * The lines that a cart lists, totals and orders. Every reader takes them from here, so that all three agree. A line of which
 * a full store has kept only a part is none: without its price it would be free.
 */
export function cartLines(cart: Cart): CartSlot[] {
  const isWhole = (n: number) => NEEDED.every((field) => persistent.get(`${cart[field]}${n}`) !== null);
  return Array.from({ length: slotCount(cart) }, (_, i) => i + 1)
    .filter((n) => persistent.get(`${cart.status}${n}`) === '1' && isWhole(n))
    .map((n) => slotAt(cart, n));
}

/** Tells whether a cart is still as it was. */
export const linesText = (cart: Cart): string =>
  JSON.stringify([cart.count, cartLines(cart).map((line) => [line.productId, line.price, line.quantity])]);

export const slotCount = (cart: Cart): number => Math.max(wholeIn(persistent.get(cart.count)) || 0, 0);

const TEXTS = [
  'productId',
  'name',
  'description',
  'price',
  'currency',
  'image',
  'optionTitles',
  'optionValues',
  'stock',
] as const;

/** A line without options may lack their texts. */
const NEEDED = ['productId', 'name', 'price', 'quantity'] as const;

export function slotAt(cart: Cart, n: number): CartSlot {
  const slot = { n, quantity: wholeIn(persistent.get(`${cart.quantity}${n}`)) || 0 } as CartSlot;
  for (const field of TEXTS) slot[field] = keptText(`${cart[field]}${n}`);
  return slot;
}

/**
 * Writes all keys of a live line, whatever its slot held; the count never falls. In a full store the texts of an earlier
 * order go from a new line's slot, or the next start would read them as this line's. A line that is stored already stays.
 */
export function writeSlot(cart: Cart, slot: CartSlot): void {
  const texts = TEXTS.map((field) => [`${cart[field]}${slot.n}`, slot[field]] as const);
  if (slot.n > slotCount(cart)) {
    persistent.remove(`${cart.quantity}${slot.n}`);
    setTogether(texts);
  } else for (const [key, text] of texts) persistent.set(key, text);
  setQuantity(cart, slot.n, slot.quantity);
  persistent.set(`${cart.status}${slot.n}`, '1');
  persistent.set(cart.count, String(Math.max(slotCount(cart), slot.n)));
}

export const setQuantity = (cart: Cart, n: number, quantity: number): void =>
  persistent.set(`${cart.quantity}${n}`, String(quantity));

export function deleteSlot(cart: Cart, n: number): void {
  if (n >= 1 && n <= slotCount(cart)) persistent.set(`${cart.status}${n}`, '0');
}

/** The quantity, or the stock where that is a smaller number. */
export const withinStock = (quantity: number, stock: string): number =>
  quantity > wholeIn(stock) ? Math.max(wholeIn(stock), 0) : quantity;

/** What these lines leave of a product's stock for another line of it. */
export function stockLeft(
  { n, productId, stock }: Pick<CartSlot, 'n' | 'productId' | 'stock'>,
  lines: readonly CartSlot[],
): string {
  const others = lines.filter((line) => line.productId === productId && line.n !== n);
  return String(others.reduce((left, line) => left - line.quantity, wholeIn(stock)));
}

export const subtotalOf = (lines: readonly Pick<CartSlot, 'price' | 'quantity'>[]): number =>
  withoutNoise(lines.reduce((sum, line) => sum + amountIn(line.price) * line.quantity, 0));

type Options = Pick<CartSlot, 'optionTitles' | 'optionValues'>;

/** "Size:Large|Milk:Oat", as an order names a line's options; empty without any. */
export function optionPairs(line: Options): string {
  const pairs = pairsIn(line, ':').join('|');
  return pairs.length > 2 ? pairs : '';
}

/** "Size: Large · Milk: Oat", for the customer: two lines of one product differ in nothing else. */
export const shownOptions = (line: Options): string => line.optionValues && pairsIn(line, ': ').join(' · ');

function pairsIn({ optionTitles, optionValues }: Options, colon: string): string[] {
  const values = optionValues.split(',');
  return optionTitles.split(',').map((title, i) => `${title}${colon}${values[i] ?? ''}`);
}

/**
 * Writes the currency of a cart's lines into `currency`, and answers it. The other cart and any product page
 * overwrite that key, so this comes before every drawing and every hand-off.
 */
export function restoreCurrency(cart: Cart): string {
  const currency = cartLines(cart).find((line) => line.currency)?.currency ?? keptText('currency');
  persistent.set('currency', currency);
  return currency;
}
