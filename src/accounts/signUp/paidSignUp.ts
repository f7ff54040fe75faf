import { text } from '../../catalogue/quorvel_language';
import { toaster } from '../../platform/host';
import { expose } from '../../platform/operations';
import { barePrice } from '../../platform/prices';
import { secrets } from '../../platform/protectedStore';
import { serviceAddress } from '../../platform/service';
import { keptText, persistent } from '../../platform/stores';
import { alertPopUp } from '../../shell/alerts';
import { hostHasAnswered, payByHost } from '../../shell/host/hostAnswers';
import { openPaypal, planFields } from '../../shell/host/paypal';
import { afterStart } from '../../shell/start/afterStart';
import { isSignUpFree, keepSignUp, pendingSignUp, restoreSignUpFields, type SignUp } from './pendingSignUp';
import {
  closePopup12,
  FACEBOOK_PLANS,
  type Offer,
  offeredPlans,
  openPlans,
  type PlanPopup,
  SIGN_UP_PLANS,
} from './plans';
import { startNewRegistration } from './registration';

declare module '../../platform/operations' {
  interface Operations {
    signUpPaymentSuccess: typeof signUpPaymentSuccess;
    signUpPaymentError: typeof signUpPaymentError;
    startNewRegistrationPaYuSuccess: typeof startNewRegistrationPaYuSuccess;
    checkForPaymentOrRegister: typeof checkForPaymentOrRegister;
    checkPaymentMode: typeof checkPaymentMode;
    checkPaymentModeForFB: typeof checkPaymentModeForFB;
    inAppSignup: typeof inAppSignup;
    paypalExpressSignup: typeof paypalExpressSignup;
    payUMethod: typeof payUMethod;
  }
}

declare module '../../platform/host' {
  interface HostMethods {
    /** Sells a plan in the phone's store: the product's id, the store's key, and "subscription" or "edition". */
    hitInAppPurchaseForSignup(product: string, publicKey: string, kind: 'subscription' | 'edition'): void;
    /**
     * Takes a payment through PayU: amount, order, app, first and last name, e-mail address, phone, service host,
     * merchant key, salt, "payuForSignUpPage".
     */
    openSignUpPayU(...payment: string[]): void;
  }
}

/** Registers a new user, after the payment where the app asks for one. */
export function checkForPaymentOrRegister(signUp: SignUp): void {
  keepSignUp(signUp);
  const method = keptText('paymentMethod');
  if (isSignUpFree() || persistent.get('signUpPaid') === 'true') startNewRegistration(signUp);
  else if (METHODS.includes(method)) checkPaymentMode();
  else alertPopUp(text.aalert_code, text.uunabletoegister_code);
}

const METHODS = ['paypal_express', 'inApp', 'payu'];

/** Lets the new user choose a plan. The host takes the payment, and its answer leads on to the registration. */
function checkPaymentMode(): void {
  if (keptText('SignUp') === 'FB') checkPaymentModeForFB();
  else offerPlans(SIGN_UP_PLANS);
}

/** A user of Facebook chooses on the login page. */
function checkPaymentModeForFB(): void {
  offerPlans(FACEBOOK_PLANS);
}

function offerPlans(popup: PlanPopup): void {
  const offers = offeredPlans();
  if (offers.length > 0) openPlans(popup, offers, pay);
  else alertPopUp(text.aalert_code, text.uunabletoegister_code);
}

function pay(offer: Offer): void {
  const method = persistent.get('paymentMethod');
  if (method === 'payu') return payUMethod(offer);
  closePopup12();
  if (method === 'inApp') inAppSignup(offer);
  else paypalExpressSignup(offer);
}

function inAppSignup({ item, product }: Offer): void {
  const publicKey = keptText('publicKey');
  if (!publicKey) return alertPopUp(`${text.aalert_code}!`, text.ppleaseprovidepubliceforiap_code);
  const kind = item === 'onetime' ? 'edition' : 'subscription';
  void payByHost(() => toaster.hitInAppPurchaseForSignup(product, publicKey, kind));
}

function paypalExpressSignup({ item, price, currency }: Offer): void {
  const business = keptText('businessId');
  if (!business) return alertPopUp(`${text.aalert_code}!`, text.ppleaseprovidepaypalemailid_code);
  const amount = Number(barePrice(price));
  if (!(amount >= 0)) {
    return alertPopUp(`${text.aalert_code}!`, text.ppleaseprovidepaymentmount_code);
  }
  const app = keptText('applicationID');
  const paymentFor = item === 'monthly' ? 'Payment for ' : text.ppaymentfor_code;
  void openPaypal([
    ...planFields({ business, paymentFor, price: amount, currency, term: TERMS[item] }),
    ['cancel_return', 'signup-cancel'],
    // A sign-up has no order.
    ['notify_url', serviceAddress(`/paypalmobile/notify/orderId/null/appId/${app}`)],
    ['return', 'signup-success'],
  ]);
}

const TERMS = { monthly: 'M', yearly: 'Y', onetime: 'O' } as const;

/** The pop-up with the plans stays open below the host's own screen. */
function payUMethod({ price }: Offer): void {
  void payByHost(() =>
    toaster.openSignUpPayU(
      barePrice(price),
      '123456',
      keptText('applicationID'),
      keptText('PAYUNAME'),
      'gg',
      keptText('PAYUEMAIL'),
      keptText('PAYUCONTACT'),
      keptText('reseller'),
      keptText('merchantId'),
      secrets.get('secretKey') ?? '',
      'payuForSignUpPage',
    ),
  );
}

/** The host tells that PayPal or the store has taken the payment. The app may have started again meanwhile. */
export function signUpPaymentSuccess(): void {
  hostHasAnswered('payment');
  // The payment is noted at once, so that it counts also when the app doesn't get through its start.
  if (persistent.get('PAYUEMAIL') !== null) persistent.set('signUpPaid', 'true');
  afterStart(registerPaid, ['signUpPaymentSuccess']);
}

function registerPaid(): void {
  const signUp = pendingSignUp();
  if (!signUp) return;
  restoreSignUpFields();
  closePopup12();
  startNewRegistration(signUp);
}

/** The payment has failed, or the user has left it: the form is still there. */
export function signUpPaymentError(): void {
  hostHasAnswered('payment');
  const tell = () => alertPopUp(text.aalert_code, text.alert_payment_unsuccessful_newsstand);
  afterStart(tell, ['signUpPaymentError']);
}

/** The answer of PayU. */
export function startNewRegistrationPaYuSuccess(result: string): void {
  if (result === 'Success') signUpPaymentSuccess();
  else signUpPaymentError();
}

expose({
  signUpPaymentSuccess,
  signUpPaymentError,
  startNewRegistrationPaYuSuccess,
  checkForPaymentOrRegister,
  checkPaymentMode,
  checkPaymentModeForFB,
  inAppSignup,
  paypalExpressSignup,
  payUMethod,
});
