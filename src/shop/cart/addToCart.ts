import { text } from '../../catalogue/quorvel_language';
import { addLine, lineLike, optionTexts, shownPrice, typedQuantity } from '../../commerce/cart/adding';
import { cartLines, SHOP_CART, type SlotTexts, stockLeft } from '../../commerce/cart/slots';
import { askThen, drawDocument } from '../../commerce/catalogue/loading';
import { isPriced } from '../../commerce/catalogue/products';
import { numberIn, wholeIn } from '../../commerce/money';
import { optionsIn } from '../../commerce/product/options';
import { productIn } from '../../commerce/product/productPage';
import { showBusy } from '../../platform/busy';
import { textIn } from '../../platform/definition';
import { all } from '../../platform/elements';
import { call, expose } from '../../platform/operations';
import { keptText, persistent } from '../../platform/stores';
import { laterHere } from '../../platform/visits';
import { alertPopUp, checkNetworkConnection } from '../../shell/alerts';
import { detailRequest } from '../catalogue/detail';
import { catalogueWords } from '../catalogue/words';

declare module '../../platform/operations' {
  interface Operations {
    addTocartEcommorce: typeof addTocartEcommorce;
    addUnlessOptions: typeof addUnlessOptions;
    addToCartEcom: typeof addToCartEcom;
  }
}

export type ListedProduct = [
  productId: string,
  productName: string,
  imageAddress: string,
  price: string,
  currency?: string,
  stock?: string,
];

/** An older script sells nothing for 0. */
export const sale = { isPossibleAt: isPriced };

/**
 * The add button of a list that doesn't tell whether the product has options. They are asked for first, since an order
 * without a required one is too cheap, or can't be filled. The product's own stock is known then, too.
 */
function addUnlessOptions(...[id, name, image, price, currency]: ListedProduct): Promise<boolean> {
  const goOn = (product: Element) =>
    optionsIn(product).length > 0
      ? call('openEcomDetailPage', id)
      : call('addTocartEcommorce', id, name, image, price, currency, textIn(product, 'quantity'));
  return askThen(detailRequest(id), (address) => drawDocument(address, (detail) => goOn(productIn(detail))));
}

/** The add button of a list's row: one unit without options. `stock` is the row's own, where the list knows it. */
export function addTocartEcommorce(
  ...[productId, productName, imageAddress, price, currency, stock]: ListedProduct
): void {
  hideReload();
  persistent.set('EcomProductId', productId);
  if (currency) persistent.set('currency', currency);
  if (!sale.isPossibleAt(price)) return;
  add(1, {
    productId,
    name: productName,
    description: productName,
    price: String(numberIn(price)),
    currency: keptText('currency'),
    image: imageAddress,
    optionTitles: '',
    optionValues: '',
    stock: stockOf(productId, stock),
  });
}

/** What a list doesn't know, the product's page may have left, if it was the last one shown. "null" sets no limit. */
function stockOf(productId: string, listed = ''): string {
  if (!Number.isNaN(wholeIn(listed))) return listed;
  return keptText('ecomproductId') === productId ? keptText('ecomquantity') : 'null';
}

/** The add button of the product page. */
function addToCartEcom(): void {
  const quantity = typedQuantity();
  if (!(quantity > 0)) {
    window.alert('Please fill quantity with non zero integer');
    return;
  }
  hideReload();
  const options = optionTexts({
    message: text.pleaseselectg_mcom,
    title: text.errorg_mcom,
    button: text.okg_mcom,
  });
  // A choice may raise a price at which nothing is sold.
  const price = shownPrice();
  if (!options || !sale.isPossibleAt(price)) return;
  add(quantity, {
    productId: keptText('ecomproductId'),
    name: keptText('ecomproductName'),
    description: keptText('ecomproductdescription'),
    price: String(price),
    currency: keptText('currency'),
    image: keptText('ecomproductImage'),
    stock: String(persistent.get('ecomquantity')),
    ...options,
  });
}

/** Without a network the line is kept all the same. */
function add(quantity: number, product: SlotTexts): void {
  const n = lineLike(SHOP_CART, product)?.n ?? 0;
  const left = stockLeft({ ...product, n }, cartLines(SHOP_CART));
  if (wholeIn(left) <= 0) return alertPopUp(...catalogueWords.soldOut());
  showBusy();
  addLine(SHOP_CART, quantity, product);
  persistent.set('ecomflag', '1');
  if (!checkNetworkConnection()) return;
  persistent.set('ecomDeleteCalled', 'false');
  laterHere(() => call('ecomCart_View'), 500);
}

function hideReload(): void {
  for (const button of all('#reload')) {
    button.classList.remove('active');
    button.hidden = true;
  }
}

expose({ addTocartEcommorce, addUnlessOptions, addToCartEcom });
