import type { Address } from '../../../../src/commerce/addresses/address';
import { stateOf, type World } from '../../../world';
import { accountOf, demoUser } from '../../accounts/users';

/** What the stand-in keeps of a customer beside his account. Food ordering and the shop share it. */
export interface Profile {
  name: string;
  phone: string;
  /** A path on the service's host, or empty. */
  picture: string;
  addresses: Partial<Record<string, Address>>;
  wishlist: string[];
}

export const home: Address = {
  name: demoUser.name,
  address: '14 Ropewalk Lane',
  city: 'Galway',
  state: 'Connacht',
  country: 'IE',
  zip: 'H91',
  phone: demoUser.phone,
};

export function profileOf(world: World, login = ''): Profile {
  const profiles = stateOf(world, 'customers', (): Record<string, Profile> => ({}));
  const { email = login, name = '', phone = '' } = accountOf(world, login) ?? {};
  profiles[email] ??=
    email === demoUser.email
      ? {
          name,
          phone,
          picture: 'images/demo/person-1.png',
          addresses: { Billing: home },
          wishlist: ['211', '203'],
        }
      : { name, phone, picture: '', addresses: {}, wishlist: [] };
  return profiles[email];
}
