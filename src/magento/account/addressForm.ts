/*
 * Builds the billing and shipping fields that the address book and the checkout share, and moves
 * addresses in and out of them. One table describes the fields, and a prefix for each kind turns
 * its entries into element ids. Drawing, reading, prefilling and checking go through the same ids,
 * so a change to the table reaches all four. The country is the exception in drawing: its place is
 * left empty for a list that comes later.
 */
import { type Check, isMissing } from '../../commerce/account/checks';
import { requiredField, shippingToggle } from '../../commerce/addresses/addressForm';
import { NO_COUNTRY } from '../../commerce/addresses/countryLists';
import type { ShownForm } from '../../commerce/addresses/shownForm';
import { html, type Markup } from '../../platform/markup';
import { card, labelled } from '../../ui';
import type { Defaults, StoreAddress } from './addressRecords';

type Kind = keyof Defaults;
type Member = keyof StoreAddress;

/** The other way round than in the app's own shop. */
const PREFIXES = { billing: 's', shipping: 'b' };

/**
 * The ids lack their prefix here. The Record type demands an entry for each member of an address,
 * so a new member can't be forgotten.
 */
const FIELDS: Record<Member, { id: string; label: string; hint?: string; autocomplete: string }> = {
  firstname: { id: 'fname', label: 'First Name', autocomplete: 'given-name' },
  lastname: { id: 'lname', label: 'Last Name', autocomplete: 'family-name' },
  telephone: { id: 'pNo', label: 'Telephone No', autocomplete: 'tel' },
  street: { id: 'sAddress', label: 'Street Address', autocomplete: 'street-address' },
  city: { id: 'City', label: 'City', hint: 'Enter Your City', autocomplete: 'address-level2' },
  region: {
    id: 'State',
    label: 'State/Province',
    hint: 'Enter State/Province',
    autocomplete: 'address-level1',
  },
  postcode: {
    id: 'Zip',
    label: 'Zip/Postal Code',
    hint: 'Enter Zip/Postal Code',
    autocomplete: 'postal-code',
  },
  country_id: { id: 'Country', label: 'Country', autocomplete: 'country' },
};

/**
 * Object.keys gives plain strings, hence the cast. It holds as long as FIELDS has exactly the
 * members of StoreAddress.
 */
const MEMBERS = Object.keys(FIELDS) as Member[];

/**
 * The street of the billing address is "s" + "sAddress", so ssAddress; the city of the shipping
 * address is bCity. The doubled s is no slip.
 */
const idOf = (kind: Kind, member: Member): string => PREFIXES[kind] + FIELDS[member].id;

interface Sections {
  billingTitle: Markup;
  shippingTitle: Markup;
  /**
   * Goes below the telephone of the billing address; the shipping address has no such place.
   */
  email?: Markup;
}

/** Both addresses, of the address book and of the checkout. The second shows once the box is ticked. */
export const addressSections = ({ billingTitle, shippingTitle, email }: Sections): Markup =>
  html`${card([billingTitle, fieldsOf('billing', email), shippingToggle('Billing Address Different From Shipping Address')], { id: 'user_tab1' })}
<div id="billing_address" class="shipping-address" hidden>${card([shippingTitle, fieldsOf('shipping')])}</div>`;

function fieldsOf(kind: Kind, email?: Markup): Markup {
  const of = (member: Member) =>
    requiredField({
      ...FIELDS[member],
      id: idOf(kind, member),
      type: member === 'telephone' ? 'tel' : 'text',
    });
  // An empty holder, no field yet. Until the list is in it there is no sCountry or bCountry to
  // choose from.
  const countries = html`<span id="${PREFIXES[kind]}countryTry" class="country-holder"></span>`;
  return html`<div class="ui-pair">${of('firstname')}${of('lastname')}</div>${of('telephone')}${email}
${of('street')}${of('city')}${of('region')}${of('postcode')}${labelled({ label: FIELDS.country_id.label, required: true }, countries)}`;
}

export const typedAddress = (form: ShownForm, kind: Kind): StoreAddress =>
  Object.fromEntries(MEMBERS.map((member) => [member, form.value(idOf(kind, member))])) as StoreAddress;

export function prefillAddress(form: ShownForm, kind: Kind, address: Partial<StoreAddress>): void {
  for (const member of MEMBERS) {
    const value = address[member];
    // A member the address lacks leaves its field as it is, while an empty string is passed on as
    // a value.
    if (value !== undefined) form.prefill(idOf(kind, member), value);
  }
}

/** The checks that follow the name's, which differs between the screens. The last name has none. */
export function addressChecks(form: ShownForm, kind: Kind): Check[] {
  // A caption that stands in the field as its value counts as nothing entered: "Enter Your City"
  // fails the city check just like a missing city. The id goes along to name the field at fault.
  const check = (member: Member, message: string, ...captions: string[]): Check => {
    const id = idOf(kind, member);
    return [isMissing(form.value(id), ...captions), message, id];
  };
  return [
    check('telephone', 'Please Enter Valid Phone number', 'Phone Number'),
    check('street', 'Please Enter Street Address', 'Street Address'),
    check('city', 'Please Enter Your City', 'Enter Your City'),
    check('region', 'Please Enter State/Province', 'Enter State/Province'),
    check('postcode', 'Please Enter Zip/Postal Code', 'Enter Zip/Postal Code'),
    check('country_id', 'Please Enter Country', 'Enter Country', NO_COUNTRY),
  ];
}
