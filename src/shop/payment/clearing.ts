/*
 * Clears what the shop keeps about a cart and its order, from the product last viewed to the
 * payment settings. The keys are listed in groups for the reader, and `removeitem_new` hands them
 * over as one flat list together with the shop's till. The headers are brought up to date
 * afterwards.
 */
import { forgetOrder } from '../../commerce/order/clearing';
import { tills } from '../../commerce/order/tills';
import { forgetPayuCredential } from '../../commerce/payment/gatewaySettings';
import { LABELLED } from '../../commerce/payment/methods';
import { expose } from '../../platform/operations';
import type { PersistentKeys } from '../../platform/stores';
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
  comment: ['instructionsText', 'handedOverComment'],
  order: ['transectionId', 'foodRandomId', 'ecomRandomId', 'payTypeFoodOrEcom'],
  settings: ['paypalClientId', 'paypalTypeButton', ...LABELLED],
  signIn: ['foodlogincheck'],
};

/** Empties the shop's cart and forgets its order. */
export function removeitem_new(): void {
  // The group names are dropped here, so a key may move between groups without any effect; a new
  // stored value of the order must be listed to be forgotten.
  forgetOrder(tills.ecom, Object.values(CLEARED).flat());
  forgetPayuCredential();
  // Has to follow the clearing, since it counts the cart's lines at this moment; earlier, the
  // standing headers would keep the old number.
  showCartCount();
}

expose({ removeitem_new });
