/*
 * Gathers in one record per module what differs between a food payment and a shop payment, so that
 * the payment code can be written once and handed a till. The stored `payTypeFoodOrEcom` picks the
 * current till. From there callers take service method names, storage keys and the Stripe flag out
 * of it, and reach the screens through its functions. The marks at the end turn a cart into
 * comparable text that begins with the caller, so equal lines in the two carts still give
 * different marks.
 */
import type { Markup } from '../../platform/markup';
import { call } from '../../platform/operations';
import { type PersistentKeys, persistent } from '../../platform/stores';
import { type Cart, type CartSlot, cartLines, FOOD_CART, SHOP_CART } from '../cart/slots';
import type { CommerceService } from '../service';
import { commerce } from '../state';
import './keys';

export type Caller = 'food' | 'ecom';
export type Charge = 'discount' | 'delivery' | 'tax' | 'total' | 'coupon';

/** What differs between paying for food and paying in the shop. Screens are called by name: a later script may replace them. */
export interface Till {
  caller: Caller;
  cart: Cart;
  service: CommerceService;
  /**
   * Names of methods at this till's `service`, not functions: `fetchSetting`, for one, passes
   * `methods.phone` to `ask` together with `service`.
   */
  methods: Record<'labels' | 'offered' | 'phone' | 'paypal' | 'payu' | 'registration' | 'order', string>;
  /**
   * Where each amount, address or id is kept in `persistent`. The two tills use different names
   * throughout, so neither module overwrites the other's figures.
   */
  keys: Record<Charge | 'taxed' | 'lines' | 'billing' | 'shipping' | 'cardOrderId', keyof PersistentKeys>;
  /**
   * The field of `commerce` that says whether the card form is charged by Stripe. `openPanel`
   * writes it and `payByCard` reads it, both through the till.
   */
  stripeFlag: 'stripeCheckfood' | 'stripeCheck';
  header(): Markup;
  styleHeader(): void;
  showCart(): void;
  showResult(result: string, kind?: string): void;
  /** Empties the cart and forgets the order. */
  clear(): void;
}

export const tills: Record<Caller, Till> = {
  food: {
    caller: 'food',
    cart: FOOD_CART,
    service: 'food-soap',
    methods: {
      labels: 'foodPaymentMethodLabel',
      offered: 'foodPaymentMethod',
      phone: 'foodCCPhone',
      paypal: 'getFoodPaymentCredential',
      payu: 'getFoodPaymentType',
      registration: 'foodPaymentRegistrationInfo',
      order: 'foodOrder',
    },
    keys: {
      taxed: 'subtotal',
      discount: 'fooddiscount',
      delivery: 'fooddelivery',
      tax: 'foodtax',
      total: 'gtotal1',
      coupon: 'couponAmount',
      lines: 'udetails',
      billing: 'ubilling',
      shipping: 'ushipping',
      cardOrderId: 'foodRandomId',
    },
    stripeFlag: 'stripeCheckfood',
    // A function, so that the header is read from `commerce` at the moment of use and not once
    // when this table is built.
    header: () => commerce.foodHeader,
    styleHeader: () => call('resetFoodHeader'),
    showCart: () => call('bindCart'),
    showResult: (result, kind) => call('successView', result, kind),
    clear: () => call('SetClearDataCartview'),
  },
  ecom: {
    caller: 'ecom',
    cart: SHOP_CART,
    service: 'ecomm-soap',
    methods: {
      labels: 'ecomPaymentMethodLabel',
      offered: 'ecomPaymentMethod',
      phone: 'ecommCCPhone',
      paypal: 'getEcomPaymentCredential',
      payu: 'getEcomPaymentCredentialPayu',
      registration: 'ecommPaymentRegistrationInfo',
      order: 'ecommOrder',
    },
    keys: {
      taxed: 'ecomtaxedAmount',
      discount: 'ecomdiscountAmount',
      delivery: 'ecomdeliveryAmount',
      tax: 'ecomTaxAmount',
      total: 'ecomnewgtotal',
      coupon: 'ecomcouponAmount',
      lines: 'ecomudetails',
      billing: 'ecomubilling',
      shipping: 'ecomushipping',
      cardOrderId: 'ecomRandomId',
    },
    stripeFlag: 'stripeCheck',
    header: () => commerce.ecomHeader,
    styleHeader: () => call('resetEcomHeader'),
    showCart: () => call('ecomCart_View'),
    showResult: (result, kind) => call('successViewEcom', result, kind),
    clear: () => call('removeitem_new'),
  },
};

/**
 * Only the exact word "food" gives the food till. Anything else, including null when nothing is
 * stored, falls to the shop.
 */
export const tillOf = (caller: string | null): Till => (caller === 'food' ? tills.food : tills.ecom);

/** The till of the module that opened the payment screen. */
export const currentTill = (): Till => tillOf(persistent.get('payTypeFoodOrEcom'));

export const isFood = (till: Till): boolean => till.caller === 'food';

/** A text that stays the same as long as the cart's lines do: by it a second attempt is known as the same order. */
export const cartMark = (till: Till): string =>
  JSON.stringify([till.caller, ...cartLines(till.cart).map(lineMark)]);

/** Whether a `cartMark` is that of this module's cart. */
export const isOrderOf = (till: Till, mark = ''): boolean => mark.startsWith(`["${till.caller}"`);

/**
 * Options titles are appended one by one if they are a list, while the values stay a single entry:
 * 7, 2, "5.00", values "L" and titles ["Size"] give [7, 2, "5.00", "L", "Size"]. Missing titles
 * add nothing. Changing the fields or their order changes every `cartMark`, and one made earlier
 * would no longer match the same cart.
 */
export const lineMark = ({ productId, quantity, price, optionTitles, optionValues }: CartSlot) =>
  [productId, quantity, price, optionValues].concat(optionTitles || []);
