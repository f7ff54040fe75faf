/*
 * Fits the shared payment to the older shop. addecomOrder first writes the hand-off from the
 * buyer's checkout form and then opens the payment view; checkPaymentTabs picks the panel for a
 * tapped tab from the total kept at that moment. The words of the result screen are replaced at
 * import.
 */
import { text } from '../../catalogue/quorvel_language';
import { amountIn } from '../../commerce/money';
import { buyerIn, checkoutForm, writeHandOff } from '../../commerce/order/handOff';
import { payable } from '../../commerce/order/orderRecords';
import { tills } from '../../commerce/order/tills';
import { methodOfTab, openPanel } from '../../commerce/payment/methodTabs';
import { call } from '../../platform/operations';
import { settings } from '../../platform/settings';
import { keptText } from '../../platform/stores';
import type { PaypalField } from '../../shell/host/paypal';
import { SHOP_HAND_OFF } from '../../shop/payment/handOff';
import { resultWords } from '../../shop/payment/result';
import { PLACED } from '../words';

export const paymentOperations = {
  addecomOrder(): void {
    writeHandOff({ ...SHOP_HAND_OFF, paypalForm: withPartnerCode }, buyerIn(checkoutForm()));
    call('paymentTypeView', 'ecom');
  },
  /** Where there is nothing to charge, the order goes out as cash also from the Stripe tab. */
  checkPaymentTabs(tab: HTMLElement): void {
    const method = methodOfTab(tab);
    // A kept total of 0.00 gives 0 here, so a tap on the Stripe tab opens 'cod'. Other tabs keep
    // their own method.
    const isFree = amountIn(payable(keptText(tills.ecom.keys.total))) === 0;
    openPanel(tills.ecom, method === 'stripe' && isFree ? 'cod' : method);
  },
};

/**
 * One field may become two: the code is inserted right after 'quantity', and the other fields keep
 * their order. A form without that field gets no code.
 */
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
