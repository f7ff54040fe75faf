/*
 * Asks the commerce service for what is added to or taken off a cart, and leaves the answers in
 * storage for the totals to read. `ecommMiscTax` begins the drawing of a shop cart and hands over
 * to `bindecomCart`, whose drawing calls the discount and the tax here and shipping last. These
 * three share `askAmount`, which resolves without a value, so the stored keys are the only way to
 * the amounts.
 */
import { SHOP_CART } from '../../commerce/cart/slots';
import { chargeDocument } from '../../commerce/charges/chargeDocument';
import { askCharge, beginDrawing, stayingDrawn } from '../../commerce/charges/drawing';
import { storeMiscTaxes } from '../../commerce/charges/miscTax';
import { chargeOf } from '../../commerce/charges/totals';
import { type AmountText, twoDecimals } from '../../commerce/money';
import { ask, type CommerceService } from '../../commerce/service';
import { textIn } from '../../platform/definition';
import { jsonIn } from '../../platform/json';
import { call, expose } from '../../platform/operations';
import { appIdField } from '../../platform/service';
import { persistent } from '../../platform/stores';

declare module '../../platform/operations' {
  interface Operations {
    ecommMiscTax: typeof ecommMiscTax;
    getecomDiscount: typeof getecomDiscount;
    getecomtax: typeof getecomtax;
    getecomDeliveryCharges: typeof getecomDeliveryCharges;
  }
}

/** Draws the shop's cart, and asks for its extra taxes beside the other charges. With "food" for food ordering's cart. */
export async function ecommMiscTax(pageName?: string): Promise<void> {
  if (pageName === 'food') {
    // Taken before the wait: if something else has been drawn by the time the answer comes,
    // `bindCartView` must not run.
    const isDrawn = stayingDrawn();
    await askTaxes('food-soap', 'foodMiscTaxJson');
    if (isDrawn()) await call('bindCartView');
    return;
  }
  beginDrawing(SHOP_CART);
  // Not awaited, so the lines can be drawn meanwhile; `drawCart` waits with `chargesAsked` before
  // it counts.
  void askTaxes('ecomm-soap', 'ecommMiscTaxJson');
  await call('bindecomCart');
}

const askTaxes = (service: CommerceService, method: string): Promise<void> =>
  askCharge(
    () => ask(service, method, [appIdField()]),
    (reply) => storeMiscTaxes(jsonIn(reply)),
  );

export const getecomDiscount = (TotalAmount: AmountText): Promise<void> =>
  askAmount('ecomdiscount', 'ecommDiscount', 'No Discount', TotalAmount, (member) =>
    chargeOf(member('grossTotal'), member('discountPrice'), member('discountRate')),
  );

export const getecomtax = (TotalAmount: AmountText): Promise<void> =>
  askAmount('ecomtax', 'ecommTax', 'Tax Free', TotalAmount, (member) => {
    // Kept as answered for the caption of the tax row, which `shopRows` builds from it.
    persistent.set('taxPrice', member('taxPrice'));
    return chargeOf(member('grossTotal'), member('taxPrice'), member('taxRate'));
  });

/** A percentage is counted from `ecomgtotal`, which holds the total before shipping while the cart is drawn. */
export const getecomDeliveryCharges = (TotalAmount: AmountText): Promise<void> =>
  askAmount('ecomdelivery', 'ecommShippingCharge', 'Free Shipping', TotalAmount, (member) =>
    chargeOf(persistent.get('ecomgtotal'), member('shippingPrice'), member('shippingRate')),
  );

/** Stores a charge under its key: "0" where there is none, else its document's amount. */
function askAmount(
  key: 'ecomdiscount' | 'ecomtax' | 'ecomdelivery',
  method: string,
  none: string,
  total: AmountText,
  amountOf: (member: (name: string) => string) => number,
): Promise<void> {
  // Reset before asking, so a failed request cannot leave the charge of an earlier cart behind.
  persistent.set(key, '0');
  return askCharge(
    () => chargeDocument('ecomm-soap', method, none, total),
    (charge) => {
      // Without a document the "0" set above stands.
      if (charge) persistent.set(key, twoDecimals(amountOf((name) => textIn(charge, name))));
    },
  );
}

expose({ ecommMiscTax, getecomDiscount, getecomtax, getecomDeliveryCharges });
