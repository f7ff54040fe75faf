import type { PaypalField } from '../../shell/host/paypal';
import type { Address } from '../addresses/address';
import { type CartSlot, optionPairs } from '../cart/slots';

export interface Buyer {
  email: string;
  billing: Address;
  shipping: Address;
  /** The store that delivers food. */
  deliveryFrom?: string;
  /** The buyer fetches his order, so he has no address. */
  isPickUp?: boolean;
}

type OrderLine = Record<'productId' | 'qty' | 'custom_option', string> & { price?: string };
type PaymentItem = Record<'name' | 'qty' | 'price' | 'sku', string>;
type PaymentBillingAddress = Record<
  'name' | 'email' | 'phone' | 'line1' | 'city' | 'countryCode' | 'postalCode' | 'state',
  string
>;

/** Somebody who fetches the order has no address. */
export function withoutAddress(name: string, phone: string): Address {
  return { name, address: '', city: '', state: '', country: '', zip: '', phone };
}

/** The lines of the order call. The shop names a price only where options have changed it. */
export function orderLines(lines: readonly CartSlot[], pricesPlainLines: boolean): string {
  return JSON.stringify(
    lines.map((line): OrderLine => {
      const custom_option = optionPairs(line);
      const price = custom_option || pricesPlainLines ? line.price : undefined;
      return { productId: line.productId, qty: String(line.quantity), custom_option, price };
    }),
  );
}

export const paymentItems = (lines: readonly CartSlot[]): string =>
  JSON.stringify(
    lines.map(
      ({ name, quantity, price, productId }): PaymentItem => ({
        name,
        qty: String(quantity),
        price,
        sku: productId,
      }),
    ),
  );

export function paymentBillingAddress({ email, billing }: Buyer): string {
  const { name, phone, address, city, country, zip, state } = billing;
  return JSON.stringify({
    name,
    email,
    phone,
    line1: address,
    city,
    countryCode: country,
    postalCode: zip,
    state,
  } satisfies PaymentBillingAddress);
}

/** A store's address is listed with line breaks; the service expects them gone, without a blank in their place. */
export const inOneLine = (address: string): string => address.replace(/[\r\n]/g, '');

/** The fields of PayPal's Buy Now form that describe the buyer and the purchase. */
export function paypalFields(
  { email, billing }: Buyer,
  purchase: { item: string; amount: string; currency: string },
): PaypalField[] {
  return [
    ['cmd', '_xclick'],
    ['first_name', billing.name],
    ['last_name', billing.name.split(' ')[1] ?? ''],
    ['address1', billing.address],
    ['city', billing.city],
    ['state', billing.state],
    ['zip', billing.zip],
    ['country', billing.country],
    ['night_phone_a', billing.phone],
    ['night_phone_b', '{MOB2}'],
    ['night_phone_c', '{MOB3}'],
    ['email', email],
    ['item_name', purchase.item],
    ['amount', purchase.amount],
    ['quantity', '1'],
    ['currency_code', purchase.currency],
    ['custom', '1'],
  ];
}
