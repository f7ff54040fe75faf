/** The older shop. It holds only what differs from the shop of the runtime, whose tables and operations it takes over. */
import { exposer } from '../platform/operations';
import { enterShop, openShopPage } from '../shop/ecommerce';
import { readKeptDefinition } from './keptDefinition';
import { accountOperations } from './shop/account';
import { cartOperations } from './shop/cart';
import { catalogueOperations } from './shop/catalogue';
import { frameOperations } from './shop/frame';
import { orderOperations } from './shop/orders';
import { paymentOperations } from './shop/payment';
import { signInOperations } from './shop/signIn';
import { applyOlderTexts } from './shop/texts';

/** Opens the shop for whoever is stored as the user: the service isn't asked to confirm him. */
function getEcommerceData(index: number | string): void {
  applyOlderTexts(index);
  if (openShopPage(index)) enterShop();
}

readKeptDefinition();
document.documentElement.classList.add('older-shop');

exposer()({
  getEcommerceData,
  ...frameOperations,
  ...catalogueOperations,
  ...cartOperations,
  ...paymentOperations,
  ...signInOperations,
  ...accountOperations,
  ...orderOperations,
});
