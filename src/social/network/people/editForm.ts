/*
 * Builds the form in which a member edits his profile, and reads back what stands in it. A loaded
 * record and the countries go into `editForm`; `typedProfile` later finds the same fields by their
 * ids, so an id changed in one must be changed in the other. The selects keep a stored value that
 * their list lacks, and the birth date is split into three of them, which a save without a picture
 * joins again.
 */
import { twoDigits } from '../../../platform/digits';
import { fieldValue } from '../../../platform/elements';
import { type Content, html, type Markup, tap } from '../../../platform/markup';
import { getMonthLoyalty } from '../../../shell/monthNames';
import { avatar, button, field, fieldName, heading, selectField, subheading } from '../../../ui';
import type { Option } from '../frame/filterList';
import { mediaAddress, type Texts } from '../frame/service';

/**
 * A key that the reply lacks, or has as null, arrives as an empty text, so the form needs no check
 * for it.
 */
export const EDIT_RECORD = ['name', 'gender', 'birthdate', 'country', 'phone', 'about_me', 'avatar'] as const;
type EditRecord = Texts<(typeof EDIT_RECORD)[number]>;

export const editForm = (record: EditRecord, countries: Option[]): Content => [
  heading('Edit profile'),
  html`<button type="button" class="social-new-picture" ${tap('image_upload_edit_page')}>
${avatar(mediaAddress(record.avatar), { id: 'edit_page_Image', size: 'large' })}Add a profile picture</button>`,
  subheading('Settings and Information'),
  field({ id: 'name_edit_page', label: html`<bdi>Name:</bdi>`, value: record.name, autocomplete: 'name' }),
  list('genderEditPage', 'Gender', GENDERS, record.gender),
  birthDate(record.birthdate),
  list(
    'selectcountryeditPage',
    'Country',
    [{ value: '0', label: 'None' }, ...countries],
    record.country || '0',
  ),
  field({ id: 'phone_edit_page', label: html`<bdi>Phone number:</bdi>`, type: 'tel', value: record.phone }),
  field({ id: 'description_edit_page', label: 'Description', type: 'textarea', value: record.about_me }),
  button({ label: 'Save', tap: tap('save_edit_page') }),
];

/** What stands in the form, under the names and in the order of the upload. */
export const typedProfile = () => ({
  name: fieldValue('name_edit_page'),
  gender: fieldValue('genderEditPage'),
  birthday: fieldValue('birthdayEditPage'),
  birthmonth: fieldValue('birthmonthEditPage'),
  birthyear: fieldValue('birthyearEditPage'),
  country: fieldValue('selectcountryeditPage'),
  phone: fieldValue('phone_edit_page'),
  about_me: fieldValue('description_edit_page'),
});

/**
 * Empty is an entry of its own, so a record without a gender selects "Not selected" instead of
 * gaining a blank entry.
 */
const GENDERS = [
  { value: '', label: 'Not selected' },
  { value: 'm', label: 'Male' },
  { value: 'f', label: 'Female' },
];

/** A stored value that the list doesn't know gets an entry of its own, so that "Save" sends it back. */
function list(id: string, label: string, options: Option[], value: string, attributes?: Markup): Markup {
  const isKnown = options.some((option) => option.value === value);
  // A stored country 99 that no entry has is appended as the bare text "99". Without it the select
  // would fall to another entry, and a save would overwrite the value.
  return selectField({ id, label, value, attributes, options: isKnown ? options : [...options, value] });
}

/**
 * The value comes from the position, not from the label: the third month is "03" whatever its
 * name, so the labels must come in calendar order.
 */
const numbered = (labels: string[]): Option[] =>
  labels.map((label, i) => ({ value: twoDigits(i + 1), label }));
const range = (first: number, last: number): string[] =>
  Array.from({ length: last - first + 1 }, (_, i) => String(first + i));

/** Year, month and day; a part that was never chosen is stored as its word, or as zeros. */
function birthDate(stored: string): Markup {
  // An empty date, or one of another shape, matches nothing; the empty array then leaves all three
  // parts undefined.
  const [, year, month, day] = /^(\d{4}|Year)-(\d\d?|Month)-(\d\d?|Day)$/.exec(stored.trim()) ?? [];
  const part = (id: string, word: string, options: Option[], value = '') => {
    // Words give NaN and zeros give 0, so both fall back to the word: "0000-00-00" shows Day,
    // Month and Year. A month stored as "1" becomes "01", as the values of the list are written.
    const chosen = Number(value) > 0 ? twoDigits(value) : word;
    return list(id, '', [{ value: word, label: word }, ...options], chosen, html`aria-label="${word}"`);
  };
  const thisYear = new Date().getFullYear();
  const years = range(thisYear - 100, thisYear).map((value) => ({ value, label: value }));
  return html`${fieldName({ label: 'Date of birth' })}<div class="social-date">${[
    part('birthdayEditPage', 'Day', numbered(range(1, 31)), day),
    part(
      'birthmonthEditPage',
      'Month',
      numbered(Array.from({ length: 12 }, (_, i) => getMonthLoyalty(i + 1))),
      month,
    ),
    part('birthyearEditPage', 'Year', years, year),
  ]}</div>`;
}
