import { text } from '../../catalogue/quorvel_language';
import { checkEmail } from '../../shell/checkEmail';
import type { AddressKind } from '../addresses/address';
import { FIELD_IDS } from '../addresses/addressForm';
import { NO_COUNTRY } from '../addresses/countryLists';

/** Why a checkout doesn't go on: one alert. */
export interface Refusal {
  message: string;
  title: string;
  /** Where it isn't that of the app's alerts. */
  button?: string;
  /** The id of the field that is at fault. */
  field?: string;
}

export interface FieldCheck extends Refusal {
  field: string;
  passes(value: string): boolean;
}

/** The first check that a form fails. */
export const failedCheck = (
  checks: readonly FieldCheck[],
  typedIn: (id: string) => string,
): Refusal | undefined => checks.find((check) => !check.passes(typedIn(check.field)));

/** The checks of a checkout form, in their order. The shop's form has them too, with the same texts. */
export function fieldChecks(withShipping: boolean): FieldCheck[] {
  const [name, phone, ...address] = addressChecks('Billing');
  return [
    name,
    phone,
    check(phone.field, 'Please enter valid phone number!', isPhoneNumber),
    check('bemail', text.please_enter_email_food, checkEmail),
    ...address,
    ...(withShipping ? addressChecks('Shipping') : []),
  ];
}

function addressChecks(kind: AddressKind) {
  const ids = FIELD_IDS[kind];
  const country = check(ids.country, text.ppleasnterountry_food, isCountry);
  return [
    check(ids.name, text.please_enter_name_food),
    check(ids.phone, text.please_enter_telephone_food),
    check(ids.address, text.please_enter_address_food),
    check(ids.city, text.please_enter_city_food),
    check(ids.state, text.please_enter_state_food),
    check(ids.zip, text.please_enter_zip_food),
    kind === 'Billing'
      ? country
      : { ...country, message: text.ppppppleasenteountry_food, button: text.okkk_food },
  ] as const;
}

const check = (field: string, message: string, passes = isFilled): FieldCheck => ({
  field,
  message,
  passes,
  title: text.blank_field_food,
  button: text.ok_food,
});

export const isFilled = (value: string): boolean => value.trim() !== '';
export const isCountry = (code: string): boolean => code !== '' && code !== NO_COUNTRY;
const isPhoneNumber = (value: string): boolean =>
  value.length >= 8 && value.length <= 11 && Number.isFinite(Number(value));
