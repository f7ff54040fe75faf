import { text } from '../../catalogue/quorvel_language';
import { productBox } from '../../commerce/catalogue/productBox';
import { offerPrice, type Product } from '../../commerce/catalogue/products';
import { type Markup, tap } from '../../platform/markup';

/** The caption of the add button in each list. An older script may put others in their place. */
export const addLabels = {
  category: () => `+${text.add_food}`,
  featured: () => `+${text.add_food}`,
  offers: () => `+ ${text.add_food}`,
  search: () => '+ Add',
  subCategory: () => '+ Add',
};

/** A dish is added from its own page, where its options are chosen: the button leads there too. */
export function foodBox(product: Product, list: keyof typeof addLabels): Markup {
  const open = tap('openDetailPage', product.id);
  return productBox(product, {
    open,
    price: offerPrice(product),
    gap: ' ',
    offer: product.offered && `${product.discount}%OFF`,
    add: product.orderable && { label: addLabels[list](), tap: open },
  });
}
