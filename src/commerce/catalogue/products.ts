import { elementsIn, textIn } from '../../platform/definition';
import { type AmountText, amountIn, numberIn, twoDecimals } from '../money';

/** A product as the service's documents list it. Texts stand as they were received. */
export interface Product {
  id: string;
  name: string;
  picture: string;
  currency: string;
  /** The list price. */
  price: string;
  offered: boolean;
  /** Per cent off, which counts only for a product on offer. */
  discount: string;
  stock: string;
  /** Most lists don't tell. */
  hasOptions: boolean | undefined;
  /** Food ordering lists what is sold out for today, but doesn't sell it. */
  orderable: boolean;
}

export const productsIn = (where: Document | Element, tag: 'product' | 'productDetail'): Product[] =>
  elementsIn(where, tag).map(productOf);

/** The shop's category lists name id and title in their own way. */
export function productOf(record: Element): Product {
  const field = (name: string) => textIn(record, name);
  return {
    id: field('productId') || field('id'),
    name: field('productName') || field('ptitle'),
    picture: field('productImage'),
    currency: field('currency'),
    price: field('price'),
    offered: Number(field('offered')) === 1,
    discount: field('offeredDiscount'),
    stock: field('quantity'),
    hasOptions: field('customOption') === '' ? undefined : Number(field('customOption')) > 0,
    orderable: !(field('availablefororder') === '0' && field('showUnavailableProducts') === '1'),
  };
}

/** The price after the offer, as `write` puts it; without a discount, the list price's own text. */
export function offerPrice(
  { price, offered, discount }: Pick<Product, 'price' | 'offered' | 'discount'>,
  write: (amount: number) => string = twoDecimals,
): string {
  const [listed, percent] = [numberIn(price), amountIn(discount)];
  return offered && percent > 0 && Number.isFinite(listed) ? write(listed - (listed * percent) / 100) : price;
}

/** Nothing can be sold without a price, or with an offer above 100 %. */
export const isPriced = (price: AmountText): boolean => numberIn(price) >= 0;

export interface Category {
  id: string;
  name: string;
  picture: string;
}

export const categoriesIn = (document: Document): Category[] =>
  elementsIn(document, 'category').map((category) => ({
    id: textIn(category, 'categoryId'),
    name: textIn(category, 'categoryName'),
    picture: textIn(category, 'categoryImage'),
  }));
