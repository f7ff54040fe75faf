import { forgetPayuCredential } from '../../commerce/payment/gatewaySettings';
import { expose } from '../../platform/operations';
import { type PersistentKeys, persistent } from '../../platform/stores';
import { showCartCount } from '../frame/header';

declare module '../../platform/operations' {
  interface Operations {
    removeitem_new: typeof removeitem_new;
  }
}

/** The slots stay: without their count nobody reads them. */
const CLEARED: Record<string, (keyof PersistentKeys)[]> = {
  cart: ['ecomcart', 'ecomcartQuantitywise', 'EcomProductId', 'ecomflag', 'DeleteCalled', 'currency'],
  product: ['ecomquantity', 'ecomproductName', 'ecomprice', 'ecomproductImage', 'ecomproductdescription'],
  coupon: ['ecomcouponDiscount', 'ecomdiscountType'],
  totals: ['ecomsubtotal', 'ecomtax', 'ecomdiscount', 'ecomgtotal', 'ecomnewgtotal'],
  amounts: [
    'ecomsubtotalAmount',
    'ecomtaxedAmount',
    'ecomdeliveryAmount',
    'ecomdiscountAmount',
    'ecomTaxAmount',
  ],
  handOff: ['ecomudetails', 'ecomubilling', 'ecomushipping', 'billingAddressPayment', 'OrderPayment'],
  order: ['instructionsText', 'transectionId', 'foodRandomId', 'ecomRandomId', 'payTypeFoodOrEcom'],
  settings: ['paypalClientId', 'paypalTypeButton', 'cod', 'paypal', 'payu_money', 'cc_phone'],
  signIn: ['foodlogincheck'],
};

/** Empties the shop's cart and forgets its order. */
function removeitem_new(): void {
  for (const key of Object.values(CLEARED).flat()) persistent.remove(key);
  forgetPayuCredential();
  showCartCount();
}

expose({ removeitem_new });
