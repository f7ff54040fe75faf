/** The payment screen, also the shop's. It knows no Stripe. */
import { text } from '../../catalogue/quorvel_language';
import { isFood, tillOf } from '../../commerce/order/tills';
import {
  FOOD_METHODS,
  type MethodRules,
  offerMethods,
  SHOP_METHODS,
} from '../../commerce/payment/methodTabs';
import { paymentBlock, paymentWords } from '../../commerce/payment/panels';
import { openPaymentScreen } from '../../commerce/payment/paymentScreen';
import { expose } from './expose';
import './handOff';
import { OLDER_METHODS } from './methods';
import './paymentRoads';

/**
 * Builds the wording for the caller's till on top of the current one, then hands it with
 * OLDER_METHODS to the shared payment screen. The till is worked out first because both the base
 * words and the food exceptions depend on it.
 */
function paymentTypeView(caller: string | null): void {
  const till = tillOf(caller);
  const current = paymentWords(till);
  // Nested groups are spread again before their overrides; a bare `captions` or `sentences` would
  // replace the whole group and lose the entries not named here. For a till that isn't food, the
  // spread of `false` adds nothing, so the current captions stand.
  const words = {
    ...current,
    captions: { ...current.captions, ...(isFood(till) && { cc: text.credit_card_food, payu_money: 'PayU' }) },
    card: {
      type: 'Card Type',
      month: 'Expiry Month',
      year: 'Expiry Year',
      codeHint: 'check the back of your credit card for cvv',
      holder: 'Card Holder',
    },
    plainCard: true,
    calling: isFood(till) ? current.calling : 'You can order by calling ',
    sentences: {
      ...current.sentences,
      payu_money: 'Please click on the confirm to pay through PayU',
      paypal: 'Please click on the confirm to pay through Paypal',
      cod: 'Pay using Cash-on-Delivery',
    },
    confirm: 'Confirm',
  };
  openPaymentScreen(caller, paymentBlock(words, OLDER_METHODS));
}

/**
 * The first call fixes the rules and the second takes the labels. Mapping instead of filtering
 * keeps length and positions: ['cod', 'stripe'] becomes ['cod', '']. The shop's settings serve the
 * food rules too.
 */
const offer = (current: MethodRules) => (labels: string) =>
  void offerMethods(
    {
      till: current.till,
      settings: SHOP_METHODS.settings,
      // It still counts as an entry, like every key that is unknown.
      keysIn: (list) => current.keysIn(list).map((key) => (key === 'stripe' ? '' : key)),
    },
    labels,
  );

expose({
  paymentTypeView,
  checkPaymentTypeFoodNew: offer(FOOD_METHODS),
  checkPaymentType: offer(SHOP_METHODS),
});
