import { type Content, html } from '../../../platform/markup';
import { askJson, entriesIn, mediaAddress, type Texts, textsIn } from './service';

/** What people and posts tell of a member's country. */
export const COUNTRY = ['show_flag', 'country', 'country_flag'] as const;
type Country = Texts<(typeof COUNTRY)[number]>;

/** Nothing unless the member shows it. */
export const shownCountry = (of: Country): Content => of.show_flag === '1' && countryLine(of);

export const countryLine = ({ country, country_flag }: Omit<Country, 'show_flag'>): Content =>
  html`<span class="social-line">${flag(country_flag)}<bdi>${country}</bdi></span>`;

export const flag = (path: string): Content =>
  path && html`<img class="social-flag" loading="lazy" src="${mediaAddress(path)}" alt="">`;

/** The countries as the entries of a list to choose from. */
export async function loadCountries(): Promise<{ value: string; label: string }[]> {
  const countries = entriesIn(await askJson('getCountryListJson', []), (one) =>
    textsIn(one, ['id', 'country']),
  );
  return (countries ?? []).map(({ id, country }) => ({ value: id, label: country }));
}
