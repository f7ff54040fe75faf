import type { PaypalField } from '../../shell/host/paypal';

/** A live line of a cart, in the texts of its slot. */
export interface OrderedLine {
  productId: string;
  name: string;
  quantity: string;
  price: string;
  /** Both joined by commas, and in step. */
  optionTitles: string;
  optionValues: string;
}

export type PostalAddress = Record<
  'name' | 'address' | 'city' | 'state' | 'country' | 'zip' | 'phone',
  string
>;

export interface Buyer {
  email: string;
  billing: PostalAddress;
  shipping: PostalAddress;
  /** The store that delivers food. */
  deliveryFrom?: string;
}

/** Somebody who fetches the order has no address. */
export function withoutAddress(name: string, phone: string): PostalAddress {
  return { name, address: '', city: '', state: '', country: '', zip: '', phone };
}

/** The lines of the order call. The shop names a price only where options have changed it. */
export function orderLines(lines: readonly OrderedLine[], pricesPlainLines: boolean): string {
  return JSON.stringify(
    lines.map((line) => {
      const custom_option = optionText(line);
      const price = custom_option || pricesPlainLines ? line.price : undefined;
      return { productId: line.productId, qty: line.quantity, custom_option, price };
    }),
  );
}

/** Such as "Size:Large|Sauce:Mild". */
function optionText({ optionTitles, optionValues }: OrderedLine): string {
  const titles = optionTitles.split(',');
  const pairs = optionValues.split(',').map((value, i) => `${titles[i] ?? ''}:${value}`);
  const joined = pairs.join('|');
  return optionValues && joined.length > 2 ? joined : '';
}

export const paymentItems = (lines: readonly OrderedLine[]): string =>
  JSON.stringify(
    lines.map(({ name, quantity, price, productId }) => ({ name, qty: quantity, price, sku: productId })),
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
  });
}

export function addressRecord(
  billShip: 'Billing' | 'Shipping',
  of: PostalAddress,
  deliveryFrom?: string,
): string {
  const { name, address, city, state, country, zip, phone } = of;
  return JSON.stringify({ billShip, name, address, city, state, country, zip, phone, deliveryFrom });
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
