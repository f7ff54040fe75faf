import { lineLike, optionTexts, shownPrice, typedQuantity } from '../../commerce/cart/adding';
import {
  deleteSlot,
  FOOD_CART,
  hasOneLine,
  type SlotTexts,
  setQuantity,
  slotCount,
  withinStock,
  writeSlot,
} from '../../commerce/cart/slots';
import { twoDecimals } from '../../commerce/money';
import { showBusy } from '../../platform/busy';
import { call, expose } from '../../platform/operations';
import { keptText, persistent, session } from '../../platform/stores';
import { laterHere } from '../../platform/visits';
import { alertPopUp, checkNetworkConnection } from '../../shell/alerts';

declare module '../../platform/operations' {
  interface Operations {
    cart_add: typeof cart_add;
    deleteFromCart: typeof deleteFromCart;
  }
}

/** The add button of the product screen. */
export function cart_add(): void {
  const quantity = typedQuantity();
  if (quantity > 0) addShownProduct(quantity);
  else alertPopUp('Alert', 'Please Select Atleast one Quantity');
}

function addShownProduct(quantity: number): void {
  const price = shownPrice();
  if (!checkNetworkConnection() || !(price >= 0)) return;
  const options = optionTexts({ message: 'Please select ', title: 'Error', button: 'OK' });
  if (!options) return;
  showBusy();
  place(quantity, {
    productId: keptText('productid'),
    name: keptText('productName'),
    description: keptText('productdescription'),
    price: twoDecimals(price),
    currency: keptText('currency'),
    image: keptText('productImage'),
    stock: keptText('quantity'),
    ...options,
  });
  persistent.set('DeleteCalled', 'false');
  laterHere(() => call('bindCart'), 100);
}

function place(quantity: number, product: SlotTexts): void {
  const like = lineLike(FOOD_CART, product);
  const isOneLine = hasOneLine(FOOD_CART);
  if (like && !isOneLine) {
    setQuantity(FOOD_CART, like.n, withinStock(like.quantity + quantity, product.stock));
    return;
  }
  // The one line takes the place of its like, which would be ordered a second time once the cart lists all lines again.
  if (like) deleteSlot(FOOD_CART, like.n);
  const n = isOneLine ? 1 : slotCount(FOOD_CART) + 1;
  writeSlot(FOOD_CART, { n, quantity, ...product });
  persistent.set(`foodType${n}`, keptText('foodType'));
}

export function deleteFromCart(n: number): void {
  deleteSlot(FOOD_CART, n);
  persistent.set('DeleteCalled', 'true');
  session.set('isfromcartdelete', 'yes');
  call('bindCart');
  call('cartqty');
}

expose({ cart_add, deleteFromCart });
