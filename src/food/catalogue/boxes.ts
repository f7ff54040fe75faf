import { text } from '../../catalogue/quorvel_language';
import { noProducts, productBox } from '../../commerce/catalogue/productBox';
import { isPriced, offerPrice, type Product } from '../../commerce/catalogue/products';
import { type Markup, tap } from '../../platform/markup';

/** The caption of the add button in each list. An older script may put others in their place. */
export const addLabels = {
  category: () => `+${text.add_food}`,
  featured: () => `+${text.add_food}`,
  offers: () => `+ ${text.add_food}`,
  search: () => '+ Add',
  subCategory: () => '+ Add',
};

/** What stands in place of each list that has no dishes. */
export const emptyLists = {
  category: () => noProducts('There is no product added', { icon: 'icon-food' }),
  featured: () =>
    noProducts(`${text.products_food} ${text.empty_food} !`, {
      hint: text.there_is_no_featured_product_food,
      icon: 'icon-food',
    }),
  search: () => noProducts(text.no_products_exists_food, { hint: text.tryanother_food, icon: 'icon-search' }),
  subCategory: () => noProducts('EMPTY LIST', { icon: 'icon-food' }),
};

/** A dish is added from its own page, where its options are chosen: the button leads there too. */
export function foodBox(product: Product, list: keyof typeof addLabels): Markup {
  const [open, price] = [tap('openDetailPage', product.id), offerPrice(product)];
  return productBox(product, {
    open,
    price,
    gap: ' ',
    offer: product.offered && `${product.discount}%OFF`,
    add: product.orderable && isPriced(price) && { label: addLabels[list](), tap: open },
  });
}

/** A name as the categories and the cart show it. Counted in signs, so that no emoji is cut in half. */
export const shortened = (name: string): string => [...name].slice(0, 30).join('');
