/*
 * Turns categories, products and their options into the XML records that the catalogue, wishlist
 * and other answers are made of. One function works out the fields a product can have, a table
 * names the fields for each kind of list, and a record is the first cut down by the second. The
 * detail record starts from the same cut and adds pictures, options, the category's name and
 * whatever the caller passes. Nothing is stored here: the range and the product come in with the
 * call.
 */
import { demoPicture } from '../../../demoPicture';
import { record } from '../../../service/xml';
import type { Category, Product, ProductOption, Range } from '../products';

/** The categories of food ordering have no pictures. */
export const categoryRecord = ({ id, name, picture }: Category, hasPicture: boolean): string =>
  record('category', {
    categoryId: id,
    categoryName: name,
    ...(hasPicture && { categoryImage: demoPicture(picture) }),
  });

/** All that a document may say of a product. */
const fieldsOf = (range: Range, product: Product) => ({
  productId: product.id,
  productName: product.name,
  id: product.id,
  ptitle: product.name,
  productImage: demoPicture(product.pictures[0]),
  currency: range.currency,
  price: product.price,
  offered: product.offer ? 1 : 0,
  offeredDiscount: product.offer ?? 0,
  quantity: product.stock ?? 100,
  customOption: product.options?.length ?? 0,
  availablefororder: product.stock === 0 ? 0 : 1,
  showUnavailableProducts: 1,
  status: 1,
  description: product.description,
});

/**
 * Derived from the result of fieldsOf, so a misspelt name in the lists below doesn't compile.
 */
type Field = keyof ReturnType<typeof fieldsOf>;

/**
 * A field added here reaches each list that spreads PLAIN, the bare wishlist included.
 * shopCategory spells its fields out, because it gives the number and the name as id and ptitle.
 */
const PLAIN: Field[] = ['productId', 'productName', 'productImage', 'price', 'currency'];
/**
 * Without an offer both are 0, so a reader can go by either.
 */
const OFFER: Field[] = ['offered', 'offeredDiscount'];
/**
 * Only a stock of exactly 0 makes a product unavailable. One without a stock counts as available
 * and reports a quantity of 100.
 */
const IN_KITCHEN: Field[] = ['availablefororder', 'showUnavailableProducts'];

/** What each document says of its products. Most lists don't tell whether one has options. */
const LISTS = {
  shopPane: [...PLAIN, ...OFFER, 'quantity', 'customOption'],
  shopCategory: [
    'id',
    'ptitle',
    'productImage',
    'price',
    'currency',
    ...OFFER,
    'quantity',
    'status',
    'description',
  ],
  shopSearch: [...PLAIN, 'description'],
  shopOffers: [...PLAIN, 'offeredDiscount', 'quantity'],
  shopFeatured: [...PLAIN, 'quantity'],
  shopDetail: [...PLAIN, ...OFFER, 'description', 'quantity'],
  wishlist: PLAIN,
  foodCategory: [...PLAIN, ...OFFER, ...IN_KITCHEN, 'description', 'quantity'],
  foodSelection: [...PLAIN, ...OFFER, ...IN_KITCHEN],
  foodDetail: [...PLAIN, ...OFFER, ...IN_KITCHEN, 'description', 'quantity'],
} satisfies Record<string, Field[]>;

/**
 * The table is checked with satisfies, not annotated, so its keys survive as a union and a wrong
 * list name fails to compile.
 */
type List = keyof typeof LISTS;

/**
 * Works out all fields and keeps the listed ones, in the order of the list.
 */
function listedFields(list: List, range: Range, product: Product): Record<string, string | number> {
  const fields = fieldsOf(range, product);
  return Object.fromEntries(LISTS[list].map((name) => [name, fields[name]]));
}

/**
 * The caller picks the tag apart from the list, since the same product goes out as "product" in
 * one answer and "productDetail" in another.
 */
export const productRecord = (tag: string, list: List, range: Range, product: Product): string =>
  record(tag, listedFields(list, range, product));

/** A product with its pictures and options. The two services name a picture's address differently. */
export function detailRecord(
  seller: 'shop' | 'food',
  range: Range,
  product: Product,
  own: Record<string, string>,
): string {
  // The first picture is the main one. With a single picture these records are dropped further
  // down and productImages stays empty, as productImage already names that picture.
  const pictures = product.pictures.map((name, position) =>
    record('option', {
      productImage: demoPicture(name),
      // The older food script reads a dish's pictures under the shop's name.
      ...(seller === 'food' && { productImageMlt: demoPicture(name) }),
      type: 'image',
      mainImage: position === 0 ? 1 : 0,
    }),
  );
  // A product whose category isn't in the range gets an empty name. The caller's own fields are
  // spread last below, so they win over a listed field of the same name.
  const catName = range.categories.find(({ id }) => id === product.category)?.name ?? '';
  return record(
    'product',
    { ...listedFields(`${seller}Detail`, range, product), catName, ...own },
    record('productImages', {}, ...(pictures.length > 1 ? pictures : [])),
    record('customoptions', {}, ...(product.options ?? []).map(optionRecord)),
  );
}

/**
 * The position comes from map, so option_sort counts from 0 in the order of the product's options.
 */
function optionRecord({ id, title, required, rows }: ProductOption, position: number): string {
  // The sign moves out of the price into its type: an amount of -0.5 becomes "0.50" with "m",
  // while 0.5 becomes "0.50" with "p". Zero counts as "p".
  const choices = rows.map(([row_title, amount]) => ({
    row_title,
    row_price: Math.abs(amount).toFixed(2),
    row_pricetype: amount < 0 ? 'm' : 'p',
  }));
  // The choices travel as JSON text inside one XML field, not as records of their own.
  return record('option', {
    option_id: id,
    option_title: title,
    option_req: required ? 1 : 0,
    option_sort: position,
    option_row: JSON.stringify(choices),
  });
}
