/** What each way of paying does otherwise. All of them still go through `payOnce`. */
import { PAYMENT_CODES } from '../../commerce/order/hostPayment';
import { placedTill } from '../../commerce/order/outcome';
import { isPaying, payOnce } from '../../commerce/order/payOnce';
import {
  confirmCustomer,
  foodSubmission,
  submitAs,
  submitOrder,
  tellRefused,
} from '../../commerce/order/submitOrder';
import { tills } from '../../commerce/order/tills';
import { payByCard } from '../../commerce/payment/card';
import { CARD_CHECKS, type CardCheck, cardType } from '../../commerce/payment/cardChecks';
import { isTestOwner, PayPaypalExpress } from '../../commerce/payment/express';
import { forgetPayuCredential } from '../../commerce/payment/gatewaySettings';
import { emptyCardFields } from '../../commerce/payment/paymentScreen';
import {
  dialStore,
  FOOD_PHONE,
  orderByPhone,
  type PhoneRules,
  SHOP_PHONE,
} from '../../commerce/payment/phoneOrder';
import { call } from '../../platform/operations';
import { serviceAddress } from '../../platform/service';
import { settings } from '../../platform/settings';
import { persistent } from '../../platform/stores';
import { whenLeft } from '../../platform/visits';
import { expose } from './expose';

declare module '../../platform/operations' {
  interface Operations {
    foodOrderPayUForPayment: () => Promise<void>;
  }
}

// The service of this script books PayPal as a card that is still to be charged.
foodSubmission.record = (payment) =>
  payment.paymentMethod === 'paypal_express' ? { ...payment, paymentMethod: 'credit_card' } : payment;
foodSubmission.confirmed = (customerId, word) => void (word !== 'ccPhone' && confirmCustomer(customerId));
foodSubmission.cashRefused = tellRefused;

/** Any month and any year pass. */
const CHECKS: CardCheck[] = [
  CARD_CHECKS.number,
  [({ month }) => month === '', CARD_CHECKS.month[1]],
  [({ year }) => year === '', CARD_CHECKS.year[1]],
  CARD_CHECKS.holder,
  CARD_CHECKS.code,
];

const registrationAt = (service: string, host?: string) => ({
  namespace: serviceAddress(`/services/${service}#${tills.ecom.methods.registration}`, host),
});

function PayButtonFood(): Promise<void> {
  // The back key leads here again from a failure, when the screen's own step of leaving has been used.
  whenLeft(emptyCardFields);
  const route = registrationAt('ecomm-soap', settings.developmentServiceHost);
  const sale = { route, refused: () => call('submitOrder', '3') };
  return payByCard({ checks: CHECKS, typeOf: cardType, sale });
}

/** The payment screen can be shown after its order: "Call Now" then only dials. */
async function callStore(rules: PhoneRules): Promise<void> {
  if (!isPaying() && placedTill() === rules.till) dialStore(rules);
  else await orderByPhone(rules);
}

const shopPhone = (): PhoneRules => ({
  ...SHOP_PHONE,
  routes: { registration: registrationAt('food-soap'), order: { host: settings.centralOrderHost } },
  // No result follows, and the payment screen stays. The bought cart ends with it.
  ended() {
    emptyCardFields();
    forgetPayuCredential();
    whenLeft(tills.ecom.clear);
  },
});

expose({
  /** "3" is a sale that the shop's service has refused. */
  submitOrder: async (code) => (code === '3' ? tills.ecom.showResult('decline') : submitOrder(code)),
  PayButtonFood,
  foodOrderPayUForPayment: () => payOnce(() => submitAs('payu', PAYMENT_CODES.express), tills.food),
  PayPaypalExpress() {
    const sandboxAccount = isTestOwner() ? settings.paypalSandboxAccount : '';
    if (sandboxAccount && persistent.get('payu') !== 'payu') persistent.set('paypalClientId', sandboxAccount);
    PayPaypalExpress(sandboxAccount || undefined);
  },
  submitOrderCCPhone: async (code) => (code === '1' ? callStore(FOOD_PHONE) : undefined),
  submitOrderCCPhoneEcom: () => callStore(shopPhone()),
});
