import { text } from '../../catalogue/quorvel_language';
import { buyerIn, checkoutForm, writeHandOff } from '../../commerce/order/handOff';
import { tills } from '../../commerce/order/tills';
import { methodOfTab, openPanel } from '../../commerce/payment/methodTabs';
import { call } from '../../platform/operations';
import { settings } from '../../platform/settings';
import { persistent } from '../../platform/stores';
import type { PaypalField } from '../../shell/host/paypal';
import { SHOP_HAND_OFF } from '../../shop/payment/handOff';
import { resultWords } from '../../shop/payment/result';
import { PLACED } from '../words';

export const paymentOperations = {
  addecomOrder(): void {
    const buyer = buyerIn(checkoutForm());
    window.alert(`addecomOrder ${buyer.email}`);
    writeHandOff({ ...SHOP_HAND_OFF, paypalForm: withPartnerCode }, buyer);
    // This cart doesn't write the key. A 0 that a free food cart has left there would place the order as cash by itself.
    persistent.remove('Zeronewgtotal');
    call('paymentTypeView', 'ecom');
  },
  /** These tabs know no Stripe: its tab opens the cash panel. */
  checkPaymentTabs(tab: HTMLElement): void {
    const method = methodOfTab(tab);
    openPanel(tills.ecom, method === 'stripe' ? 'cod' : method);
  },
};

const withPartnerCode = (fields: PaypalField[]): PaypalField[] =>
  fields.flatMap((field) =>
    field[0] === 'quantity' ? [field, ['bn', settings.paypalPartnerCode]] : [field],
  );

Object.assign(resultWords, {
  thanks: () => `${text.ttthankggg_mcom} ${text.yyyouggg_mcom}!`,
  placed: () => ({
    line: `${text.yyourorderwassuccessfulgg_mocom}!`,
    message: PLACED.paid,
  }),
  placedByPhone: () => ({
    line: text.wwevereceivedouordergg_mcom,
    message: PLACED.byPhone,
  }),
  sorry: () => `${text.sorryg_mcom}!`,
  goOn: () => text.cccontinuemypoordersggg_mcom,
} satisfies typeof resultWords);
