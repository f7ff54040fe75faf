import { textIn } from '../../platform/definition';
import { appIdField } from '../../platform/service';
import { loadScreen } from '../../shell/loadScreen';
import { numberIn } from '../money';
import { ask, type CommerceService, documentAt } from '../service';

export const NOT_VALID = 'Not a valid coupon';
const REFUSALS = ['No Discount', 'Coupon Expire', NOT_VALID];

interface CouponCheck {
  service: CommerceService;
  method: string;
  code: string;
  /** With the service's word for it. The stored coupon stays. */
  refused(word: string): unknown;
  /** With the address of the coupon's document. */
  accepted(address: string): unknown;
}

export function checkCoupon({ service, method, code, refused, accepted }: CouponCheck): Promise<boolean> {
  return loadScreen({
    load: async () => (await ask(service, method, [appIdField(), ['couponCode', code]])).trim(),
    draw: (reply) => (REFUSALS.includes(reply) ? refused(reply) : accepted(reply)),
  });
}

/** Reads an accepted coupon. One that would take nothing off is refused all the same. */
export function readCoupon(
  address: string,
  apply: (kind: string, value: string) => unknown,
  refused: () => unknown,
): Promise<boolean> {
  return loadScreen({
    load: () => documentAt(address),
    draw(coupon) {
      const [kind, value] = [textIn(coupon, 'discountType'), textIn(coupon, 'couponDiscount')];
      return kind.trim() && numberIn(value) > 0 ? apply(kind, value) : refused();
    },
  });
}
