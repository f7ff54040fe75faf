import { text } from '../../catalogue/quorvel_language';
import { html, type Markup } from '../../platform/markup';
import { expose } from '../../platform/operations';
import { countries } from './countries';
import { labelled } from './fieldMarkup';

declare module '../../platform/operations' {
  interface Operations {
    getCountryFormBuilder: typeof getCountryFormBuilder;
    getCountryFormBuilder2: typeof getCountryFormBuilder2;
  }
}

/** The value of a country list without a choice, in every language. */
export const NO_COUNTRY = 'Select Country';

/** A country field that has to be filled, with its label. */
const getCountryFormBuilder = (id: number | string): Markup =>
  labelled(text.country_builder, true, countryList(id));

/** A country field that may stay empty. */
const getCountryFormBuilder2 = (id: number | string): Markup =>
  labelled(text.country_builder, false, countryList(id));

export const countryList = (id: number | string): Markup =>
  html`<select id="${id}" name="Country_2" aria-label="${text.country_builder}"><option value="${NO_COUNTRY}" selected>${text.selectcountry_builder}</option>${countries.map(
    (country) => html`<option value="${country}">${country}</option>`,
  )}</select>`;

expose({ getCountryFormBuilder, getCountryFormBuilder2 });
