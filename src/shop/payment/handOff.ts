import { text } from '../../catalogue/quorvel_language';
import { buyerIn, checkoutForm, type HandOffRules, writeHandOff } from '../../commerce/order/handOff';
import { tills } from '../../commerce/order/tills';
import { ask } from '../../commerce/service';
import { call, expose } from '../../platform/operations';
import { appIdField } from '../../platform/service';
import { settings } from '../../platform/settings';
import { persistent } from '../../platform/stores';

declare module '../../platform/operations' {
  interface Operations {
    addecomOrder: () => void;
    getPaypalId: typeof getPaypalId;
  }
}

export const SHOP_HAND_OFF: HandOffRules = {
  till: tills.ecom,
  pricesPlainLines: false,
  item: (appName) =>
    `${text.pppaymentofproductorderforgggg_mcom} ${appName}${settings.tradeMarkedApps.includes(appName) ? '™' : ''}`,
};

/** Turns the cart and the checkout form into an order, and opens the payment screen for it. */
function handOverShopOrder(rules: HandOffRules): void {
  writeHandOff(rules, buyerIn(checkoutForm()));
  call('paymentTypeView', 'ecom');
}

/** Keeps the owner's PayPal account, whatever the reply holds. A failure changes nothing. */
export async function getPaypalId(): Promise<void> {
  const account = await ask('ecomm-soap', 'getEcomPaymentCredential', [appIdField()]).catch(() => null);
  if (account !== null) persistent.set('paypalClientId', account);
}

expose({ addecomOrder: () => handOverShopOrder(SHOP_HAND_OFF), getPaypalId });
