/** The roads that tapping each thing once doesn't find, or finds to be nothing new. By page type, or by the page's name. */
import type { Step } from './user';

const FOOD_CHECKOUT = 'openDetailPage > cart_add > continueCheckout';
const SHOP_CART = 'openEcomDetailPage > addToCartEcom > ecomCart_View';
const MAGENTO_SIGN_IN = 'showEcomMenu > loginEcommerceMagento';

/** All ways to pay make the same requests, and each has its own way to fail. Food and the shop share them. */
const payments = [
  'checkPaymentTabsfood#eOrderCod > submitOrder',
  'checkPaymentTabsfood#eOrderPaypal > userRegistrationPaypalExpress',
  'PayButtonFood',
].map((way) => `${FOOD_CHECKOUT} > PayNow > ${way}`);

const OF_USERS: Record<string, string[]> = {
  about: ['chkupd'],
  foodordering: [FOOD_CHECKOUT, ...payments],
  ecommerce: [SHOP_CART],
  magento: [`${MAGENTO_SIGN_IN} > checkMagentoUserLogin`],
};

/** A guest's roads begin where they leave those of a user who is signed in. */
const OF_GUESTS: Record<string, string[]> = {
  'Regulars’ corner': ['', 'newUserLogin', 'signup', 'forgotpassword', 'fblogin'],
  foodordering: [FOOD_CHECKOUT],
  ecommerce: [`${SHOP_CART} > ecomContinueCheckout`, 'openEcomDetailPage > addLikes'],
  magento: [MAGENTO_SIGN_IN, 'openDetailPageMagento > cart_addMagento > leaveCartMagento#magentoCheckout'],
  'Tides magazine': [''],
  socialnetwork: [''],
};

/** Requests that lie at the end of long roads. If one isn't made to fail, a changed screen has cut its road short. */
export const FAR_REQUESTS: Record<string, string[]> = {
  'user foodordering': ['foodCoupon', 'foodOrder', 'foodMyAccount'],
  'user ecommerce': ['ecommCoupon', 'ecommOrder', 'ecommMyAccount'],
  'user magento': ['mobile_cart.addcoupon', 'mobile_customer_address.create'],
  'guest foodordering': ['foodOrder'],
  'guest ecommerce': ['ecommOrder', 'ecommCustomerRegistration'],
  'guest magento': ['mobile_customer.create', 'mobile_customer_address.create'],
  'guest newsstand': ['appUserLoginNew', 'appUserRegister', 'appUserForgotPassword'],
  'guest textpage': ['login', 'confirmVerifyUserEmail', 'changePasswordOTP'],
};

interface Page {
  type: string;
  name: string;
  entry: number;
}

export const startsOfUser = (page: Page): Step[][] => roadsTo(page, ['', ...(OF_USERS[page.type] ?? [])]);

export const startsOfGuest = (page: Page): Step[][] =>
  roadsTo(page, OF_GUESTS[page.name] ?? OF_GUESTS[page.type] ?? []);

const roadsTo = ({ entry }: Page, roads: string[]): Step[][] =>
  roads.map((road) => [{ entry }, ...road.split(' > ').flatMap((tap) => (tap ? [{ tap }] : []))]);
