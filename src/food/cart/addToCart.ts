import { addLine, lineLike, optionTexts, shownPrice, typedQuantity } from '../../commerce/cart/adding';
import { deleteSlot, FOOD_CART } from '../../commerce/cart/slots';
import { twoDecimals } from '../../commerce/money';
import { showBusy } from '../../platform/busy';
import { call, expose } from '../../platform/operations';
import { keptText, persistent } from '../../platform/stores';
import { laterHere } from '../../platform/visits';
import { alertPopUp, checkNetworkConnection } from '../../shell/alerts';
import { linesInTheWay, replacesOthers } from './backOrders';
import { cartqty } from './badge';

declare module '../../platform/operations' {
  interface Operations {
    cart_add: typeof cart_add;
    deleteFromCart: typeof deleteFromCart;
  }
}

/** The add button of the product screen. */
function cart_add(): void {
  const quantity = typedQuantity();
  if (quantity > 0) void addShownProduct(quantity);
  else alertPopUp('Alert', 'Please Select Atleast one Quantity');
}

async function addShownProduct(quantity: number): Promise<void> {
  const price = shownPrice();
  if (!checkNetworkConnection() || !(price >= 0)) return;
  const options = optionTexts({ message: 'Please select ', title: 'Error', button: 'OK' });
  if (!options) return;
  const product = {
    productId: keptText('productid'),
    name: keptText('productName'),
    description: keptText('productdescription'),
    price: twoDecimals(price),
    currency: keptText('currency'),
    image: keptText('productImage'),
    stock: keptText('quantity'),
    ...options,
  };
  const inTheWay = linesInTheWay(lineLike(FOOD_CART, product));
  if (inTheWay.length > 0 && !(await replacesOthers())) return;
  showBusy();
  for (const { n } of inTheWay) deleteSlot(FOOD_CART, n);
  const n = addLine(FOOD_CART, quantity, product);
  for (const key of ['foodType', 'backorder'] as const) persistent.set(`${key}${n}`, keptText(key));
  persistent.set('DeleteCalled', 'false');
  laterHere(() => call('bindCart'), 100);
}

function deleteFromCart(n: number): void {
  deleteSlot(FOOD_CART, n);
  persistent.set('DeleteCalled', 'true');
  call('bindCart');
  cartqty();
}

expose({ cart_add, deleteFromCart });
