/** The stand-in store's customers. It knows Nora; Tomás has an account at the service only. */
import { stateOf, type World } from '../../world';
import { demoUser } from '../accounts/users';
import { home } from '../commerce/customer/customers';
import { Fault, type Resource } from './wire';

type Address = Record<string, string>;
type Person = Record<'email' | 'firstname' | 'lastname' | 'password', string>;
type Customer = Person & { id: string; addresses: Address[] };

const COUNTRIES: Record<string, string> = {
  CA: 'Canada',
  EG: 'Egypt',
  DE: 'Germany',
  IN: 'India',
  IE: 'Ireland',
  SA: 'Saudi Arabia',
  SE: 'Sweden',
  GB: 'United Kingdom',
  US: 'United States',
};

/**
 * At most one address of a customer holds each of these flags as 'true'; keepAddress sees to that.
 */
const DEFAULTS = ['is_default_billing', 'is_default_shipping'];

function customersOf(world: World): Customer[] {
  // The resources change these records in place and store nothing back, so new accounts and
  // addresses last only as long as this list does.
  return stateOf(world, 'magento customers', (): Customer[] => {
    // Takes the first two words of the name; a missing one becomes empty.
    const [firstname = '', lastname = ''] = demoUser.name.split(' ');
    // The id follows the rule for new addresses: customer 70 with no address before it makes 700.
    const address = {
      customer_address_id: '700',
      firstname,
      lastname,
      street: `${home.address}\nSecond floor`,
      city: home.city,
      region: home.state,
      postcode: home.zip,
      country_id: home.country,
      telephone: home.phone,
      is_default_billing: 'true',
      is_default_shipping: 'true',
    };
    return [
      {
        id: '70',
        email: demoUser.email,
        password: demoUser.password,
        firstname,
        lastname,
        addresses: [address],
      },
    ];
  });
}

/**
 * Case doesn't matter, so one email in other capitals finds the same account and can't open a
 * second.
 */
const byEmail = (world: World, email: string) =>
  customersOf(world).find((customer) => customer.email.toLowerCase() === email.toLowerCase());

function customerOf(world: World, id: string): Customer {
  const customer = customersOf(world).find((candidate) => candidate.id === id);
  if (!customer) throw new Fault('Customer not exists.');
  return customer;
}

/**
 * Leaves out the password and the addresses, as this goes to the client.
 */
const recordOf = ({ firstname, lastname, email }: Customer) => ({ firstname, lastname, email });

function keepAddress({ addresses }: Customer, address: Address, data: Address): string {
  // The flags come off every address of the customer first, this one included, and the assign
  // below sets them again. The other way round, the new default would lose its flag at once.
  for (const flag of DEFAULTS.filter((name) => data[name] === 'true'))
    for (const other of addresses) other[flag] = 'false';
  // An address that is being updated is in the list already and must not join it twice.
  if (!addresses.includes(address)) addresses.push(address);
  // Fields that data doesn't name keep their old value.
  return Object.assign(address, data).customer_address_id ?? '';
}

/**
 * Login returns its two refusals as plain text, while the other resources throw a Fault. An update
 * merges the sent fields into the stored customer and answers with the id. The address list gives
 * the country's name in place of its code and drops the region id; an unknown code gives an empty
 * name.
 */
export const customers: Record<string, Resource> = {
  'directory_country.list': () =>
    Object.entries(COUNTRIES).map(([country_id, name]) => ({ country_id, name })),
  'customer.info': (id: string, world) => recordOf(customerOf(world, id)),
  'mobile_customer.forgotpassword': () => true,
  'mobile_customer.update': (
    { customerId, customerData }: { customerId: string; customerData: Person },
    world,
  ) => Object.assign(customerOf(world, customerId), customerData).id,
  'mobile_customer_address.list': (id: string, world) =>
    customerOf(world, id).addresses.map(({ country_id = '', region_id: _, ...address }) => ({
      ...address,
      country_name: COUNTRIES[country_id] ?? '',
    })),

  'mobile_customer.login'({ email, password }: Person, world) {
    const customer = byEmail(world, email);
    if (!customer) return 'Customer not found';
    if (customer.password !== password) return 'Invalid email id or password';
    return { id: customer.id, ...recordOf(customer) };
  },

  'mobile_customer.create'(person: Person, world) {
    if (byEmail(world, person.email)) throw new Fault('This customer email already exists');
    // Counts on from Nora's 70, so the next account gets 71. The ids stay unique because no
    // resource here removes a customer.
    const id = String(70 + customersOf(world).length);
    // The id comes after the spread, so one sent along by the client has no effect.
    customersOf(world).push({ ...person, id, addresses: [] });
    return id;
  },

  /** A guest's address is taken and kept nowhere. */
  'mobile_customer_address.create'(
    { customerId, addressdata }: { customerId?: string; addressdata: Address },
    world,
  ) {
    if (!customerId) return '';
    const customer = customerOf(world, customerId);
    // The id joins the customer's id and the number of addresses so far: customer 71 with one
    // address gets 711.
    return keepAddress(
      customer,
      { customer_address_id: `${customerId}${customer.addresses.length}` },
      addressdata,
    );
  },

  'mobile_customer_address.update'(
    { addressId, addressdata }: { addressId: string; addressdata: Address },
    world,
  ) {
    // The call brings no customer id, so all customers are searched for the address.
    for (const customer of customersOf(world)) {
      const address = customer.addresses.find((candidate) => candidate.customer_address_id === addressId);
      if (address) return keepAddress(customer, address, addressdata);
    }
    throw new Fault('Address not exists.');
  },
};
