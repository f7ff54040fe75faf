import { text } from '../../catalogue/quorvel_language';
import { productBox } from '../../commerce/catalogue/productBox';
import { isPriced, offerPrice, type Product } from '../../commerce/catalogue/products';
import { wholeIn, withoutNoise } from '../../commerce/money';
import { type Markup, tap } from '../../platform/markup';
import { sale } from '../cart/addToCart';

interface ListRules {
  /** The product as this list shows and sells it. */
  read(product: Product): Product;
  /** How the price after an offer is written, if not with two decimals. */
  writePrice?(amount: number): string;
  addLabel(): string;
  /** Whether a product without stock has no add button. */
  needsStock: boolean;
  /** Whether a product with options keeps its button without stock. */
  keepsButton?: boolean;
}

const NO_PICTURE = 'images/no-image.png';

export const pictureOrNone = (address: string): string => (address.length < 2 ? NO_PICTURE : address);

const ownLabel = () => `+ ${text.add_mcom}`;
const fixedLabel = () => '+ Add';

/** What differs between the shop's lists. An older script may change it. */
export const shopLists: Record<'pane' | 'category' | 'search' | 'offers' | 'featured', ListRules> = {
  pane: {
    read: (product) => ({ ...product, picture: pictureOrNone(product.picture) }),
    addLabel: ownLabel,
    needsStock: true,
    keepsButton: true,
  },
  category: {
    read: (product) =>
      ['', 'null'].includes(product.picture) ? { ...product, picture: NO_PICTURE } : product,
    writePrice: (amount) => String(withoutNoise(amount)),
    addLabel: ownLabel,
    needsStock: true,
  },
  search: {
    read: (product) => ({ ...product, offered: false, stock: 'null' }),
    addLabel: ownLabel,
    needsStock: false,
  },
  offers: { read: (product) => ({ ...product, offered: true }), addLabel: fixedLabel, needsStock: true },
  featured: { read: (product) => ({ ...product, offered: false }), addLabel: fixedLabel, needsStock: true },
};

export function shopBox(listed: Product, list: keyof typeof shopLists): Markup {
  const rules = shopLists[list];
  const product = rules.read(listed);
  const { id, name, picture, currency, stock } = product;
  const price = offerPrice(product, rules.writePrice);
  const open = tap('openEcomDetailPage', id);
  const keepsButton = rules.keepsButton && product.hasOptions;
  const isInStock = !rules.needsStock || wholeIn(stock) > 0 || keepsButton === true;
  const isSold = isInStock && isPriced(price) && (product.hasOptions || sale.isPossibleAt(price));
  // Options are chosen on the product's page.
  const adds = product.hasOptions === undefined ? 'addUnlessOptions' : 'addTocartEcommorce';
  const add = product.hasOptions ? open : tap(adds, id, name, picture, price, currency, stock);
  return productBox(product, {
    open,
    price,
    gap: '',
    offer: product.offered && `${product.discount} % OFF`,
    add: isSold && { label: rules.addLabel(), tap: add },
  });
}
