import { keptText, persistent } from '../../platform/stores';
import { hiddenFields, type PaypalField } from '../../shell/host/paypal';
import {
  addressRecord,
  type Buyer,
  type OrderedLine,
  orderLines,
  paymentBillingAddress,
  paymentItems,
  paypalFields,
} from './handOffRecords';
import './keys';

/** What differs between the hand-offs of food ordering and of the shop. */
export interface HandOffRules {
  keys: {
    lines: 'udetails' | 'ecomudetails';
    billing: 'ubilling' | 'ecomubilling';
    shipping: 'ushipping' | 'ecomushipping';
  };
  /** Whether a line without options carries its price. */
  pricesPlainLines: boolean;
  /** What PayPal shows as bought, before the app's id. */
  item(appName: string): string;
  /** The grand total with two decimals. */
  amount(): string;
  /** For a variant whose PayPal form has further fields. */
  paypalForm?(fields: PaypalField[]): PaypalField[];
}

/** Leaves an order in the store, from where every way of paying reads it. Nothing is sent. */
export function writeHandOff(rules: HandOffRules, buyer: Buyer, lines: readonly OrderedLine[]): void {
  const item = `${rules.item(keptText('AppName'))}(${keptText('applicationID')})`;
  const fields = paypalFields(buyer, { item, amount: rules.amount(), currency: keptText('currency') });
  persistent.set('OrderEmailId', buyer.email);
  persistent.set('LastNamePayment', buyer.billing.name);
  persistent.set('billingAddressPayment', paymentBillingAddress(buyer));
  persistent.set('OrderPayment', paymentItems(lines));
  persistent.set('paypalFormHtml', hiddenFields(rules.paypalForm?.(fields) ?? fields).toString());
  persistent.set(rules.keys.lines, orderLines(lines, rules.pricesPlainLines));
  persistent.set(rules.keys.billing, addressRecord('Billing', buyer.billing, buyer.deliveryFrom));
  persistent.set(rules.keys.shipping, addressRecord('Shipping', buyer.shipping));
}
