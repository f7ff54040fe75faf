import type { Reply } from '../store/replies';
import { logFailure, storeCall } from '../store/requests';

export type StoreAddress = Record<
  'firstname' | 'lastname' | 'telephone' | 'street' | 'city' | 'region' | 'postcode' | 'country_id',
  string
>;

/** Which of the customer's default addresses one is to be. */
export type Defaults = Record<'billing' | 'shipping', boolean>;

const NEW_END = ['country_id', 'telephone', 'is_default_shipping', 'is_default_billing'] as const;

/** What follows the city, in the order in which each request has it. A pair is a checkout's two addresses. */
const ORDERS = {
  update: [
    'country_id',
    'region',
    'region_id',
    'postcode',
    'telephone',
    'is_default_billing',
    'is_default_shipping',
  ],
  create: ['postcode', 'region', ...NEW_END],
  pair: ['region', 'postcode', ...NEW_END],
} as const;

export function addressData(request: keyof typeof ORDERS, address: StoreAddress, defaults: Defaults): object {
  const values = {
    ...address,
    region_id: '',
    is_default_billing: String(defaults.billing),
    is_default_shipping: String(defaults.shipping),
  };
  const members = ['firstname', 'lastname', 'street', 'city', ...ORDERS[request]] as const;
  return Object.fromEntries(members.map((member) => [member, values[member]]));
}

/** Has the store create an address. Null when no reply comes. */
export async function setCustomerAddress(customerAddress: object, _chk?: string): Promise<Reply | null> {
  return (await storeCall('mobile_customer_address.create', customerAddress).catch(logFailure)) ?? null;
}
