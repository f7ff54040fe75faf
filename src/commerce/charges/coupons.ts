import { textIn } from '../../platform/definition';
import { appIdField } from '../../platform/service';
import { loadScreen } from '../../shell/loadScreen';
import { numberIn } from '../money';
import { ask, type CommerceService, documentAt } from '../service';

const REFUSALS = ['No Discount', 'Coupon Expire', 'Not a valid coupon'];

export interface CouponCheck {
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

/** Reads an accepted coupon. Only one with a number as its value is applied. */
export function readCoupon(
  address: string,
  apply: (kind: string, value: string) => unknown,
): Promise<boolean> {
  return loadScreen({
    async load() {
      const coupon = await documentAt(address);
      const value = textIn(coupon, 'couponDiscount');
      if (Number.isNaN(numberIn(value))) throw new Error('The coupon has no value');
      return { kind: textIn(coupon, 'discountType'), value };
    },
    draw: ({ kind, value }) => apply(kind, value),
  });
}
