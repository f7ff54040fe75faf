import { SHOP_CART } from '../../commerce/cart/slots';
import { askCharge, beginDrawing, stayingDrawn } from '../../commerce/charges/drawing';
import { storeMiscTaxes } from '../../commerce/charges/miscTax';
import { chargeOf, totalField } from '../../commerce/charges/totals';
import { type AmountText, twoDecimals } from '../../commerce/money';
import { ask, askDocument } from '../../commerce/service';
import { textIn } from '../../platform/definition';
import { jsonIn, listIn } from '../../platform/json';
import { call, expose } from '../../platform/operations';
import { appIdField } from '../../platform/service';
import { persistent } from '../../platform/stores';
import { loadScreen } from '../../shell/loadScreen';

declare module '../../platform/operations' {
  interface Operations {
    ecommMiscTax: typeof ecommMiscTax;
    getecomDiscount: typeof getecomDiscount;
    getecomtax: typeof getecomtax;
    getecomDeliveryCharges: typeof getecomDeliveryCharges;
  }
}

/** Asks for the extra taxes, then has the totals drawn, also without an answer. With "food" for food ordering's cart. */
export function ecommMiscTax(pageName?: string): Promise<boolean> {
  const isFood = pageName === 'food';
  if (!isFood) beginDrawing(SHOP_CART);
  const isDrawn = stayingDrawn();
  const askList = () =>
    isFood
      ? ask('food-soap', 'foodMiscTaxJson', [appIdField()])
      : ask('ecomm-soap', 'ecommMiscTaxJson', [appIdField()]);
  return loadScreen({
    load: () => askCharge(askList, (reply) => storeMiscTaxes(taxesIn(reply))),
    draw: () => isDrawn() && call(isFood ? 'bindCartView' : 'bindecomCart'),
  });
}

function taxesIn(reply: string): unknown[] {
  const list = listIn(jsonIn(reply));
  if (!list) throw new Error('The reply is no list of taxes');
  return list;
}

export const getecomDiscount = (TotalAmount: AmountText): Promise<void> =>
  askAmount('ecomdiscount', 'ecommDiscount', 'No Discount', TotalAmount, (member) =>
    chargeOf(member('grossTotal'), member('discountPrice'), member('discountRate')),
  );

export const getecomtax = (TotalAmount: AmountText): Promise<void> =>
  askAmount('ecomtax', 'ecommTax', 'Tax Free', TotalAmount, (member) => {
    persistent.set('taxPrice', member('taxPrice'));
    return chargeOf(member('grossTotal'), member('taxPrice'), member('taxRate'));
  });

/** A percentage is counted from `ecomgtotal`, which holds the total before shipping while the cart is drawn. */
export const getecomDeliveryCharges = (TotalAmount: AmountText): Promise<void> =>
  askAmount('ecomdelivery', 'ecommShippingCharge', 'Free Shipping', TotalAmount, (member) =>
    chargeOf(persistent.get('ecomgtotal'), member('shippingPrice'), member('shippingRate')),
  );

/** Stores a charge under its key: "0" for the word that means none and for an empty reply, else its document's amount. */
function askAmount(
  key: 'ecomdiscount' | 'ecomtax' | 'ecomdelivery',
  method: string,
  none: string,
  total: AmountText,
  amountOf: (member: (name: string) => string) => number,
): Promise<void> {
  persistent.set(key, '0');
  return askCharge(
    () => askDocument('ecomm-soap', method, [appIdField(), totalField(total)], [none, '']),
    (charge) => {
      if (typeof charge !== 'string')
        persistent.set(key, twoDecimals(amountOf((name) => textIn(charge, name))));
    },
  );
}

expose({ ecommMiscTax, getecomDiscount, getecomtax, getecomDeliveryCharges });
