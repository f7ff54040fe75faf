/*
 * Gives the address form on the active page its shipping and billing country lists. `getCountry`,
 * which is called by name, loads the country document, writes a select into each holder and then
 * prefills both. For a signed-in customer the address book takes over last, with the form as it
 * stands after the drawing.
 */
import { elementsIn, textIn } from '../../platform/definition';
import { html } from '../../platform/markup';
import { expose } from '../../platform/operations';
import { activePage } from '../../platform/pages';
import { isAppAmong } from '../../platform/service';
import { settings } from '../../platform/settings';
import { session } from '../../platform/stores';
import { fetchDocument } from '../../platform/web';
import { loadScreen } from '../../shell/loadScreen';
import { currentUser } from '../../shell/start/userCheck';
import { showBillingShippingedit } from './addressBook';
import { COUNTRY_HOLDERS, FIELD_IDS } from './addressForm';
import { type ShownForm, shownForm } from './shownForm';

declare module '../../platform/operations' {
  interface Operations {
    getCountry: typeof getCountry;
  }
}

declare module '../../platform/stores' {
  interface SessionKeys {
    /** The code of the country that the phone is in; empty when the look-up failed. */
    getcurrentcountry: string;
  }
}

type Country = readonly [code: string, name: string];

/** The value of a list's first entry, which is no choice. */
export const NO_COUNTRY = 'Select';

/** Gives the address form that was just drawn its country lists, and then the saved addresses of a signed-in customer. */
const getCountry = (value: string): Promise<void> => fillCountries(value, guestCountry());

/**
 * `ofGuest` is a finished value, while `ofCustomer` is a function that runs only at drawing time,
 * and only if someone is signed in by then.
 */
export async function fillCountries(
  value: string,
  ofGuest: string,
  ofCustomer = visitorCountry,
): Promise<void> {
  // The page is taken before the wait, so a late reply still draws into the page that asked.
  const page = activePage();
  const form = shownForm(page);
  await loadScreen({
    quiet: true,
    into: form.element(COUNTRY_HOLDERS.Billing) ?? document.body,
    load: shippedCountries,
    draw(countries) {
      drawCountryLists(form, countries);
      // A `ShownForm` collects its elements once. `form` dates from before the drawing and lacks
      // the new selects, so prefilling through it would do nothing.
      const withLists = shownForm(page);
      const country = currentUser() ? ofCustomer() : ofGuest;
      for (const { country: id } of Object.values(FIELD_IDS)) withLists.prefill(id, country);
      if (currentUser()) showBillingShippingedit(value, withLists);
    },
    failed: () => {},
  });
}

export function drawCountryLists(form: ShownForm, countries: readonly Country[]): void {
  // The first option has no value attribute, so its value is its own text, "Select", which the
  // address check looks for.
  const options = html`<option>${NO_COUNTRY}</option>${countries.map(
    ([code, name]) => html`<option value="${code}">${name}</option>`,
  )}`;
  for (const kind of ['Shipping', 'Billing'] as const) {
    const holder = form.element(COUNTRY_HOLDERS[kind]);
    const list = html`<select id="${FIELD_IDS[kind].country}" autocomplete="${kind.toLowerCase()} country">${options}</select>`;
    if (holder) holder.innerHTML = list.toString();
  }
}

async function shippedCountries(): Promise<Country[]> {
  const list = await fetchDocument('countrylist.xml');
  return elementsIn(list, 'country').map((entry) => [textIn(entry, 'shortname'), textIn(entry, 'longname')]);
}

const visitorCountry = (): string => session.get('getcurrentcountry') ?? '';

/**
 * Apps on the `australianApps` list start guests at "AU", wherever the phone is.
 */
const guestCountry = (): string => (isAppAmong(settings.australianApps) ? 'AU' : visitorCountry());

expose({ getCountry });
