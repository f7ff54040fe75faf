/*
 * Takes a coupon code from the cart's field, has the service check it, and stores what the coupon
 * grants. An accepted code leads to a document address, from which kind and value are read. No
 * amount is worked out here: the cart is opened again, and its totals count the coupon from the
 * subtotal.
 */
import { text } from '../../catalogue/quorvel_language';
import { fillField, shownField } from '../../commerce/cart/shownCart';
import { checkCoupon, readCoupon } from '../../commerce/charges/coupons';
import { call, expose } from '../../platform/operations';
import { persistent } from '../../platform/stores';
import { alertPopUp } from '../../shell/alerts';

declare module '../../platform/operations' {
  interface Operations {
    showCouponPage: typeof showCouponPage;
    applyCoupon: typeof applyCoupon;
    ShowFoodCoupon: typeof ShowFoodCoupon;
  }
}

/** The cart's coupon button. */
export function showCouponPage(refused = tellInvalid): void {
  // A code needs at least two characters; a shorter one is refused without a request.
  if (typedCode().length > 1) call('applyCoupon');
  else refused();
}

const applyCoupon = (): Promise<boolean> => sendCode(tellInvalid);

export const sendCode = (refused: () => void): Promise<boolean> =>
  checkCoupon({
    service: 'food-soap',
    method: 'foodCoupon',
    code: typedCode(),
    refused,
    accepted: (address) => call('ShowFoodCoupon', address),
  });

/** Takes the coupon of that document in place of the stored one. */
const ShowFoodCoupon = (address: string): Promise<boolean> =>
  takeCoupon(address, () => alertPopUp('Alert', text.discount_coupon_food));

export const takeCoupon = (address: string, taken: () => void, refused = tellInvalid): Promise<boolean> =>
  readCoupon(
    address,
    (kind, value) => {
      // Both must be stored before bindCart runs, because storeCoupon reads them while the totals
      // are drawn.
      persistent.set('discountType', kind);
      persistent.set('couponDiscount', value);
      // Emptied so that the used code is not sent again by another tap.
      fillField('couponCodeee', '');
      taken();
      return call('bindCart');
    },
    refused,
  );

const typedCode = (): string => shownField('couponCodeee')?.value ?? '';
const tellInvalid = (): void => alertPopUp(text.coupon_not_valid_food, text.please_enter_valid_coupon_food);

expose({ showCouponPage, applyCoupon, ShowFoodCoupon });
