/*
 * Signs customers in, registers them and serves their address books. The account holds the
 * password and the id, while name, phone, picture and addresses come from the profile that goes
 * with the same email. Most outcomes are plain words, failures included, so a caller has to read
 * the text to tell them apart.
 */
import type { Service, ServiceMethod } from '../../../service/handlers';
import { documentOf, record } from '../../../service/xml';
import { accountOf, accountsOf, demoUser } from '../../accounts/users';
import { profileOf } from './customers';

/**
 * Success is JSON and failure a bare word.
 */
export const signIn: ServiceMethod = ({ email, password, appid }, world) => {
  const account = accountOf(world, email);
  if (!account) return 'NotExist';
  if (account.password !== password) return 'wrong password';
  // The name comes from the profile, which saving the contact changes, so a new name shows at the
  // next sign-in.
  const { name, picture } = profileOf(world, email);
  // Without a picture the path ends in its folder, with no file name.
  return JSON.stringify({
    id: Number(account.id),
    name,
    profileImage: picture || `media/user_space/${appid}/userprofile/`,
  });
};

/** A customer is a user of the app as well. */
export const register: ServiceMethod = ({ email = '', password = '', fname = '', phone = '' }, world) => {
  if (accountOf(world, email)) return 'exists';
  // With three accounts the next id is 2003. This counts on accounts only being added.
  const id = String(2000 + accountsOf(world).length);
  // The demo user fills in what the form doesn't ask for. He must be spread first, or his values
  // would replace the new customer's.
  accountsOf(world).push({ ...demoUser, id, name: fname, email, phone, password, passwordAge: 0 });
  return `success_${id}`;
};

/**
 * Only looks the account up; the password stays as it is.
 */
export const forgetPassword: ServiceMethod = ({ email }, world) =>
  accountOf(world, email) ? 'success' : 'Not Exists';

/** The methods of the address book, under the names of one service. */
export const addressBook = (
  contact: string,
  addresses: string,
  saveContact: string,
  saveAddress: string,
): Service => ({
  // The email is echoed from the request, as a profile doesn't hold one.
  [contact]({ email = '' }, world) {
    const { name, phone } = profileOf(world, email);
    return documentOf(world, [record('contact', { name, email, phone })]);
  },
  [addresses]: ({ userName }, world) =>
    documentOf(
      world,
      Object.entries(profileOf(world, userName).addresses).map(([kind, address]) =>
        record('customerAddress', { BillingShipping: kind, ...address }),
      ),
    ),
  // Writes into the stored profile and leaves the account's own name and phone unchanged.
  [saveContact]({ email, fname, phone }, world) {
    Object.assign(profileOf(world, email), { name: fname, phone });
    return 'success';
  },
  // The request carries one address as JSON, and its billShip names the kind and becomes the key:
  // a billShip of "Shipping" fills addresses.Shipping. The whole earlier address of that kind is
  // replaced, not merged.
  [saveAddress]({ userName, billing, shipping = '' }, world) {
    const { billShip, ...address } = JSON.parse(billing || shipping);
    profileOf(world, userName).addresses[billShip] = address;
    return 'success';
  },
});
