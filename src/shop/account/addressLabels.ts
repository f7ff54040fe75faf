import { text } from '../../catalogue/quorvel_language';
import type { Address } from '../../commerce/addresses/address';

/** How the shop names the fields of an address, on its settings page and in its checkout. */
export const shopAddressLabels = (): Address => ({
  name: text.name_mcom,
  phone: text.telephone_mcom,
  address: text.address_mcom,
  city: text.city_mcom,
  state: text.state_province_mcom,
  zip: text.zip_postal_code_mcom,
  country: text.country_mcom,
});
