import { textIn } from '../../platform/definition';

export type AddressKind = 'Billing' | 'Shipping';

/** In the order in which they are sent. */
const MEMBERS = ['name', 'address', 'city', 'state', 'country', 'zip', 'phone'] as const;

export type AddressMember = (typeof MEMBERS)[number];

/** All texts as typed; the country is its two-letter code. */
export type Address = Record<AddressMember, string>;

/** An address as it is saved to the service and handed on with an order. */
interface BillShipAddress extends Address {
  billShip: AddressKind;
  /** Only in the billing copy of a food delivery: the store that delivers. */
  deliveryFrom?: string;
}

export const addressOf = (member: (name: AddressMember) => string): Address =>
  Object.fromEntries(MEMBERS.map((name) => [name, member(name)])) as Address;

/** The address that a record of a generated document holds. */
export const addressIn = (record: Element): Address => addressOf((name) => textIn(record, name));

/** The text of a `BillShipAddress`, with its members in the order that the service expects. */
export function billShipText(billShip: AddressKind, address: Address, deliveryFrom?: string): string {
  const record: BillShipAddress = { billShip, ...addressOf((name) => address[name]) };
  return JSON.stringify({ ...record, deliveryFrom });
}
