/** The stand-in store sells what the café's own shop does. */
import { inArabic } from '../../arabicDemo';
import { demoPicture } from '../../demoPicture';
import type { World } from '../../world';
import type { Product } from '../commerce/products';
import { shop } from '../commerce/shopRange';
import { Fault, type Resource, type Value } from './wire';

/**
 * An empty parent lists the top categories at level 2; any other lists its children, at level 3
 * however deep they lie.
 */
export const catalogue: Record<string, Resource> = {
  'mobile_category.categorylist': (parent: string) =>
    childrenOf(parent).map(({ id, name }, position) => ({
      category_id: id,
      name,
      parent_id: parent,
      is_active: 1,
      position,
      level: parent ? 3 : 2,
      image: '',
      children_count: childrenOf(id).length,
    })),
  'mobile_product.newproductlist': () => shop.products.filter(({ featured }) => featured).map(productRecord),
  'mobile_category.productlist': ({ categoryId }: { categoryId: string }) =>
    shop.products.filter(({ category }) => isWithin(category, categoryId)).map(withStock),
  'mobile_product.productlist': ({ name }: { name: string }, world) =>
    shop.products
      .filter((product) => worded(world, product.name).toLowerCase().includes(name.toLowerCase()))
      .map(withStock),

  'mobile_product.productdetail'(id: string, world) {
    const product = productOf(id);
    // A flat list: the set's title under label, then two entries for each row. For a set with id 9
    // and a second row Large at 2, they are 91label with Large and 91 with Large###0###2. A Map
    // keeps this order, where a plain object would move number-like keys to the front.
    const options = new Map<string, Value>();
    // The client sends the choice of the first set only: a second would be priced on the page and missing in the cart.
    for (const { id: set, title, rows } of product.options?.slice(0, 1) ?? []) {
      options.set('label', title);
      for (const [at, [label, amount]] of rows.entries())
        options.set(`${set}${at}label`, label).set(`${set}${at}`, `${worded(world, label)}###0###${amount}`);
    }
    const pictures = product.pictures.map((picture) => demoPicture(picture));
    // The order counts. The spread comes after the blank special_price, so an offer's price
    // replaces it, and before thumbnail, which would otherwise shrink from all pictures to the
    // first.
    return {
      special_price: '',
      ...withStock(product),
      image: pictures[0] ?? '',
      thumbnail: pictures.join(),
      qty: `${product.stock}.0000`,
      type_id: product.options ? 'configurable' : 'simple',
      options,
    };
  },
};

/**
 * A category without a parent counts as a child of the empty id.
 */
const childrenOf = (id: string) => shop.categories.filter(({ parent = '' }) => parent === id);

/**
 * Walks down from id through all its descendants, so it relies on no category being its own
 * descendant.
 */
const isWithin = (category: string, id: string): boolean =>
  category === id || childrenOf(id).some((child) => isWithin(category, child.id));

/**
 * Ids are compared as text, so 12 and '12' find the same product. The store's service turns the
 * Fault into a fault answer.
 */
export function productOf(id: string | number): Product {
  const product = shop.products.find((candidate) => candidate.id === String(id));
  if (!product) throw new Fault('Product not exists.');
  return product;
}

/**
 * The offer is a percentage: a price of 20 with an offer of 25 sells at 15.
 */
export const sellingPrice = ({ price, offer = 0 }: Product): number => (Number(price) * (100 - offer)) / 100;

/**
 * Without an offer, or with one of 0, special_price is left out altogether. Amounts go out as text
 * with four decimals.
 */
export const productRecord = (product: Product) => ({
  product_id: product.id,
  name: product.name,
  price: Number(product.price).toFixed(4),
  ...(product.offer && { special_price: sellingPrice(product).toFixed(4) }),
  thumbnail: demoPicture(product.pictures[0]),
  description: product.description,
});

const withStock = (product: Product) => ({ ...productRecord(product), is_in_stock: product.stock ? 1 : 0 });

/** For a text that doesn't stand alone in its element. */
const worded = (world: World, text: string): string =>
  world.changes.lang === 'sa' ? inArabic(`>${text}<`).slice(1, -1) : text;
