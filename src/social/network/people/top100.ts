/*
 * Shows the top 100 page by page, with one filter by a count and one by country. Two module
 * variables hold the filters between screens. Turning a page or changing a filter first reads both
 * fields in view into the variables; then the countries and one page of people are loaded and
 * drawn. That order matters, since the request takes its filters from the variables and not from
 * the fields. A changed filter starts again at page 1.
 */
import { text } from '../../../catalogue/quorvel_language';
import { drawer } from '../../../platform/drawer';
import { fieldValue } from '../../../platform/elements';
import { html, type Markup, on, tap } from '../../../platform/markup';
import { expose } from '../../../platform/operations';
import { heading } from '../../../ui';
import { loadCountries } from '../frame/country';
import { filterList, type Option } from '../frame/filterList';
import { pager } from '../frame/pager';
import { aSecondAfter, drawSocial, openSocial } from '../frame/screens';
import { askJson, member, pageIn } from '../frame/service';
import { type CountLabels, FIXED_POSTS_LABEL, type Person, personBy, personRow } from './personRow';

/**
 * One function serves both selects, as readFilters reads both fields whichever of them changed.
 */
const operations = {
  top100user,
  pagechangetop100,
  changefiltertop100,
  changecountrytop100: changefiltertop100,
};
type Own = typeof operations;

declare module '../../../platform/operations' {
  interface Operations extends Own {}
}

/**
 * Stands for "no country filter" within this code. loadPeople sends it to the service as an empty
 * text.
 */
const ALL_COUNTRIES = '0';

let filtervaluetop100 = '';
let countrylistvaluetop100 = ALL_COUNTRIES;

/**
 * top100user takes the filters as they stand, so a list without the earlier choice needs this call
 * first.
 */
export function resetTop100(): void {
  filtervaluetop100 = '';
  countrylistvaluetop100 = ALL_COUNTRIES;
}

function top100user(): Promise<void> {
  drawer.close();
  return showTop100(1, false);
}

/**
 * The flag tells how the list was reached, not which page it is: back on page 1 through the pager,
 * it is still true and the labels stay those of a paged list.
 */
function pagechangetop100(page: string): Promise<void> {
  readFilters();
  return showTop100(Number(page), true);
}

function changefiltertop100(): Promise<void> {
  readFilters();
  return top100user();
}

/** Both are those of the list in view: one with others may have been opened above it since. */
function readFilters(): void {
  filtervaluetop100 = fieldValue('filtertop100');
  // The heading option of the country list has an empty value. Stored as '0', it ends up the same
  // as the option for no filter.
  countrylistvaluetop100 = fieldValue('selectcountrytop100') || ALL_COUNTRIES;
}

/** What the pager leads to has some labels of its own. */
const showTop100 = (page: number, isPaged: boolean): Promise<void> =>
  openSocial({
    // The people are asked for once the countries have arrived, since the first `await` ends
    // before loadPeople is called. If either rejects, the load does too.
    load: async () => ({ countries: await loadCountries(), ...(await aSecondAfter(loadPeople(page))) }),
    draw: ({ countries, entries, pages }) =>
      drawSocial({ subject: 'top 100', page, search: isPaged ? 'searchsocialtext10' : 'searchsocialtext9' }, [
        heading(text.top_hundred_user_socialapp),
        filters(countries, isPaged ? text.none_socialapp : text.all_socialapp),
        entries.map((person) => personRow(person, isPaged ? pagedLabels(person) : {})),
        pager(pages, page, (to) => tap('pagechangetop100', to)),
      ]),
  });

async function loadPeople(page: number) {
  const reply = await askJson('top100usersJson', [
    ...member(),
    ['filter', filtervaluetop100],
    ['country', countrylistvaluetop100 === ALL_COUNTRIES ? '' : countrylistvaluetop100],
    ['page', page],
  ]);
  return pageIn(reply, personBy('userId'));
}

/**
 * Returns just the label that differs: that of the posts with `show_flag` '1', else that of the
 * followers.
 */
const pagedLabels = ({ show_flag }: Person): CountLabels =>
  show_flag === '1' ? { posts: FIXED_POSTS_LABEL } : { followers: 'Followers: ' };

function filters(countries: Option[], noCount: string): Markup {
  const byCount = filterList('filtertop100', filtervaluetop100, on('change', 'changefiltertop100'), [
    { value: '', label: noCount },
    { value: 'subscribers', label: text.subscriber_without_s_socialapp },
    { value: 'followers', label: text.follower_without_s_socialapp },
    { value: 'posts', label: text.post_without_colon },
  ]);
  // The current value is handed in, so the redrawn list shows the choice that the people were
  // loaded with.
  const byCountry = filterList(
    'selectcountrytop100',
    countrylistvaluetop100,
    on('change', 'changecountrytop100'),
    [
      { value: '', label: text.filter_by_location_socialapp },
      { value: ALL_COUNTRIES, label: text.none_socialapp },
      ...countries,
    ],
  );
  return html`<div class="ui-pair">${byCount}${byCountry}</div>`;
}

expose(operations);
