/*
 * Fetches the customer's addresses from the store, picks the default billing and shipping ones,
 * and shows them as a summary on the dashboard or as values in the address form. For the form it
 * also keeps their ids in the session, by which a later save decides between updating and
 * creating. Replies can come late, so the customer is compared again after the wait, and the
 * form's filling stops if its page has been left.
 */
import { type ShownForm, shownForm } from '../../commerce/addresses/shownForm';
import { fill } from '../../commerce/catalogue/loading';
import { html, type Markup } from '../../platform/markup';
import { pause } from '../../platform/pause';
import { session } from '../../platform/stores';
import { stayingHere } from '../../platform/visits';
import { forgetDefaultAddresses, storeCustomer } from '../store/customer';
import { type Reply, recordsIn, type StoreRecord } from '../store/replies';
import { logFailure, storeCall } from '../store/requests';
import { prefillAddress } from './addressForm';
import type { Defaults } from './addressRecords';
import { countryIdOf, loadCountryList } from './countries';

/** Reads the customer's default addresses: into the dashboard for "MyAccount", otherwise into the address form. */
export async function showBillingShippinginfoMagento(
  mode?: string,
  page: ShownForm = shownForm(),
): Promise<void> {
  const customer = storeCustomer();
  forgetDefaultAddresses();
  const reply = await storeCall('mobile_customer_address.list', customer).catch(logFailure);
  // A failed call was logged and ends here without a reply. One that was asked for another
  // customer is dropped, so it reaches neither the page nor the session.
  if (!reply || customer !== storeCustomer()) return;
  const [billing, shipping] = [defaultIn(reply, 'billing'), defaultIn(reply, 'shipping')];
  if (billing) session.set('phoneForMagentoSignup', billing.telephone ?? '');
  if (mode === 'MyAccount') {
    fill(page.element('magentoPhone') ?? null, billing?.telephone);
    return fill(page.element('magentoAddresses') ?? null, [
      billing && summary('Default Billing Address', billing),
      shipping && summary('Default Shipping Address', shipping),
    ]);
  }
  if (billing) putIntoForm(page, 'billing', billing);
  if (shipping) putIntoForm(page, 'shipping', shipping);
}

/** For the address form that was just drawn. The saved addresses wait for the countries, or theirs couldn't be chosen. */
export async function fillAddressForm(): Promise<void> {
  // Taken before the wait, so it refers to the page that asked.
  const isHere = stayingHere();
  // Lasts at least a second, and longer if the countries take longer.
  await Promise.all([loadCountryList(), pause(1000)]);
  if (isHere() && storeCustomer()) await showBillingShippinginfoMagento();
}

function defaultIn(reply: Reply, kind: keyof Defaults): StoreRecord | undefined {
  // The flags are text, so they are compared with 'true'. If several addresses carry the flag, the
  // last one wins; one address may be the default for both kinds.
  const address = recordsIn(reply)
    .filter((record) => record[`is_default_${kind}`] === 'true')
    .at(-1);
  return (
    address && {
      ...address,
      lastname: address.lastname || ' ',
    }
  );
}

function putIntoForm(form: ShownForm, kind: keyof Defaults, address: StoreRecord): void {
  const key = kind === 'billing' ? 'chkDefaultBillingAddressId' : 'chkDefaultShippingAddressId';
  // One address that is both defaults puts the same id under both keys, which is how the address
  // book recognizes it.
  if (address.customer_address_id) session.set(key, address.customer_address_id);
  // Whatever the form lacks is lost at the store with the next save.
  const street = address.street?.split('\n').join(' ');
  // The record names its country, but the form needs an id. The two overrides must follow the
  // spread, or the street would keep its line breaks.
  prefillAddress(form, kind, { ...address, street, country_id: countryIdOf(address.country_name) });
}

function summary(
  title: string,
  { firstname = '', lastname, street, telephone, country_name, ...place }: StoreRecord,
): Markup {
  // Empty parts leave no stray comma: Galway, no region and H91 give "Galway, H91".
  const town = [place.city, place.region, place.postcode].filter(Boolean).join(', ');
  const shortStreet = street?.split('\n').slice(0, 2).join(' ');
  const lines = [`${firstname} ${lastname}`, shortStreet, telephone, town, country_name];
  return html`<p><b>${title}</b><br>${lines.map((line) => html`<bdi>${line}</bdi><br>`)}</p>`;
}
