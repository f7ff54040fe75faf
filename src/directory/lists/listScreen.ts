/*
 * Turns a reply into a list screen of subcategories and listings. A reply comes in through
 * showReply, which drops the filter of the list before, settles level and category and hands a
 * list source to drawList. A list in view is filtered by giving its source to drawList directly,
 * which then reads the filter from the stores. drawList measures and filters the listings, draws
 * the screen, records the list for the operations that look listings up by index, and fills in the
 * rows last. The record keeps the reply's order, while the rows may stand nearest first.
 */
import { text } from '../../catalogue/quorvel_language';
import { tokens } from '../../catalogue/tokens';
import { documentIn, elementsIn } from '../../platform/definition';
import { html, type Markup, raw, tap } from '../../platform/markup';
import { expose } from '../../platform/operations';
import { activePage } from '../../platform/pages';
import { persistent, session } from '../../platform/stores';
import { alertPopUp } from '../../shell/alerts';
import { nextLevel } from '../../shell/navigation/way';
import { fillByAndBy, headerButton, heading } from '../../ui';
import { directoryState } from '../directoryState';
import { directoryHeader, drawDirectoryScreen } from '../frame/screens';
import { listingsIn } from '../listings/listing';
import { isOn } from '../pageSettings';
import { pinsOf } from '../places/mapStrings';
import { distancesIn } from '../places/position';
import {
  countPassing,
  IN_LIST,
  type ListFilter,
  type Measured,
  measure,
  nearestFirst,
  passes,
  readFilter,
} from './listFilter';
import { listingRow, listSection, subcategoryRow } from './rows';
import { enterShownList, type ListSource, recordList } from './shownList';

declare module '../../platform/operations' {
  interface Operations {
    createDirSubDetailDisplay: typeof createDirSubDetailDisplay;
  }
}

declare module '../../platform/stores' {
  interface SessionKeys {
    /** What a list's own filter screen has chosen: a distance, or ratings joined by commas. */
    maxDist: string;
    ratingFromSearch: string;
  }
}

function createDirSubDetailDisplay(
  replyText: string,
  level: number | string,
  _count?: string,
  origin?: string,
): void {
  // Bookmarks are told by their origin alone; for any other reply the flag of the last main search
  // decides. createDirSubDetailService resets that flag before it loads a category.
  const found = directoryState.isFromMainSearch ? 'search' : 'category';
  showReply(documentIn(replyText), origin === 'BOOKMARKS' ? 'bookmarks' : found, Number(level) === 3 ? 3 : 2);
}

/**
 * Draws a list as it has come. An only category's list is the first screen, and a search takes the place of the filter that
 * has asked for it. Only a category's own list tells the category of its listings.
 */
export function showReply(
  reply: Document,
  kind: ListSource['kind'],
  depth: number,
  since = kind === 'search' ? 0 : Date.now(),
): void {
  // A subcategory has depth 3, so it goes on a level of its own even in a directory of one
  // category.
  const isFirst = kind === 'category' && depth === 2 && isSingle();
  const own = (key: 'dirCatId' | 'catgoryNamereview') => (kind === 'category' ? session.get(key) : '');
  // The filter of the list before ends with that list.
  persistent.set('isFrom', '');
  drawList({
    kind,
    reply,
    since,
    depth,
    level: isFirst ? 1 : nextLevel('#directoryFilter'),
    categoryId: own('dirCatId'),
    categoryName: own('catgoryNamereview'),
  });
}

const isSingle = (): boolean => session.get('servicesinglepage') === 'true';

/** Draws the subcategories and listings of a reply, as far as the stored filter lets them pass. */
export function drawList(source: ListSource): void {
  // Undefined means no filter, which is not the same as a filter that nothing passes.
  const filter = storedFilter();
  const unit = session.get('distanceUnits') ?? tokens.distance_unit_mi_services;
  const distanceTo = distancesIn(
    unit === 'MI' ? tokens.distance_unit_m_services : tokens.distance_unit_k_services,
  );
  // Every listing is measured, not just those that pass, because sortArray below covers the whole
  // reply.
  const all = listingsIn(source.reply).map((listing) => measure(listing, distanceTo));
  const rows = filter ? all.filter((row) => passes(row, filter)) : all;
  const subcategories = elementsIn(source.reply, 'subCatrecord').flatMap((subcategory) => {
    // Without a filter the count is undefined and the subcategory stays; only a counted 0 leaves
    // it out.
    const count = filter && countPassing(subcategory, filter, distanceTo);
    return count === 0 ? [] : [subcategoryRow(subcategory, count)];
  });
  // Returns before anything is drawn or recorded, so the screen in view stays as it is, be it a
  // list or its filter.
  if (rows.length + subcategories.length === 0) {
    enterShownList();
    return alertPopUp(text.alert_sign_alert_services, text.data_not_availaible_dir);
  }

  const listings = rows.map(({ listing }) => listing);
  const hasPins = listings.some(({ hasPosition }) => hasPosition);
  const top =
    source.level === 1 && all.length > 0 ? raw(directoryState.categoriesHTML) : listTop(source, hasPins);
  // The listings' container starts empty and is filled at the end, so that a long list needn't be
  // drawn at once.
  drawDirectoryScreen(
    html`${top}${listSection(html`${subcategories}<div class="directory-listings"></div>`)}`,
    { level: source.level },
  );
  // Records only the listings that pass, in the reply's order. The index given to each row below
  // must point into this same list.
  recordList({ ...source, listings, pins: pinsOf(listings) });
  directoryState.sortArray = all.map(({ listing, distance }) => [
    listing.row,
    listing.hasPosition ? distance : NO_POSITION,
  ]);
  if (isSingle() && all.length > 0) {
    session.set('servicesinglepagesecond', 'true');
    if (source.level === 2) session.set('servicesinglepagefilter', 'false');
  }
  const look = { unit, isFiltered: filter !== undefined };
  // Looked up only now, because the active page is the new screen only after it has been drawn.
  const list = activePage()?.querySelector('.directory-listings');
  // Rows are drawn in sorted order but numbered by their place in the unsorted rows. If the third
  // listing of a reply is the nearest, it is drawn first with index 2. Sorting copies the array
  // but keeps its objects, so indexOf finds them.
  fillByAndBy(list, inOrder(rows), (row) => listingRow(row, rows.indexOf(row), look));
}

/** The distance that `sortArray` gives a listing without a position. */
const NO_POSITION = 9999;

const storedFilter = (): ListFilter | undefined =>
  persistent.get('isFrom') === IN_LIST
    ? readFilter(session.get('maxDist'), session.get('ratingFromSearch'))
    : undefined;

/**
 * "alphabet" and "none" leave the order to the service. Any other value, or none stored, puts the
 * nearest first.
 */
const inOrder = (rows: Measured[]): Measured[] =>
  ['alphabet', 'none'].includes(persistent.get('sortByDirName1') ?? '') ? rows : nearestFirst(rows);

function listTop({ kind, level, categoryName }: ListSource, hasPins: boolean): Markup {
  // The pins are those of the rows that passed, so a filter that keeps no listing with a position
  // also takes the map button away.
  const map =
    hasPins &&
    isOn('dirMapDisplay') &&
    headerButton({ icon: 'icon-map', label: text.address_dir, tap: tap('openMapWithMultipleAnnotation') });
  if (kind === 'bookmarks')
    return html`${directoryHeader({ title: text.BookmarksDir, end: map })}${heading(text.BookmarksDir)}`;

  // One of the two settings is enough. IN_LIST makes the filter work on this list instead of
  // asking the service, and its screen opens one level above.
  const filter =
    (isOn('reviewSetting') || isOn('serivceisLocationSearch')) &&
    headerButton({
      icon: 'icon-sliders',
      label: text.Filter,
      tap: tap('filterDirectory', 'false', IN_LIST, level + 1),
    });
  // At level 1 the list is the first screen and has no heading of its own, nor has a search.
  const title = kind === 'category' && level > 1 && categoryName && heading(categoryName);
  return html`${directoryHeader({ end: [map, filter] })}${title}`;
}

expose({ createDirSubDetailDisplay });
