/*
 * Draws the filter screen and turns what is chosen on it into a search. filterDirectory sets the
 * kind, unit and minimum in directoryState before drawing; showRange then derives the maximum from
 * the slider, and the tabs, wired a second later, change the same state. The search button reads
 * that state, but takes the ratings from the ticked boxes at the moment of the tap. Opened from a
 * list, the criteria go through the stores to filterListInView; otherwise they become arguments of
 * filterSearch.
 */
import { text } from '../../catalogue/quorvel_language';
import { tokens } from '../../catalogue/tokens';
import { all, byId } from '../../platform/elements';
import { html, type Markup, tap } from '../../platform/markup';
import { expose } from '../../platform/operations';
import { KILOMETRES_PER_MILE } from '../../platform/outside/maps';
import { persistent, session } from '../../platform/stores';
import { laterHere } from '../../platform/visits';
import { starBar } from '../../platform/widgets/starRating';
import { button, card, choice, heading, screen, subheading, tabs } from '../../ui';
import { tell } from '../alerts';
import { directoryState } from '../directoryState';
import { directoryHeader, drawDirectoryScreen } from '../frame/screens';
import { filterListInView } from '../lists/fetchList';
import { IN_LIST } from '../lists/listFilter';
import { isOn } from '../pageSettings';
import { filterSearch } from './serverSearch';

declare module '../../platform/operations' {
  interface Operations {
    filterDirectory: typeof filterDirectory;
    filterSearchClick: typeof filterSearchClick;
  }
}

/**
 * The order is that of the tabs drawn in filterDirectory: position 0 is distance, position 1 is
 * rating. chooseKind turns a tab's position into a kind by it, so both must be reordered together.
 */
const KINDS = [tokens.filter_type_services, tokens.filter_type_ratting_services] as const;
const [BY_DISTANCE, BY_RATING] = KINDS;
/**
 * Also in tab order, as the unit tabs are drawn from this array and a tap is read back by its
 * position in it.
 */
const UNITS = ['KM', 'MI'] as const;
/**
 * A position on the slider's own scale, neither kilometres nor miles: with MI chosen, 300 is shown
 * and sent as 186.
 */
const SLIDER_START = 300;

/**
 * Asks for a distance or for ratings. Opened from a list ("internalSearch") it filters that list on the device; from the
 * first screen it searches the whole directory.
 */
function filterDirectory(sortByDirName: string, isFrom: string, _AppendPageNo: number | string): void {
  const isInList = isFrom === IN_LIST;
  if (!isInList) session.set('servicesinglepagefilter', 'true');
  const hasDistance = isOn('serivceisLocationSearch');
  const unit = directoryState.defaultDistance === 'km' ? 'KM' : 'MI';
  // Distance comes first where the page offers both kinds. Ratings are the starting kind only with
  // location search off and reviews on.
  directoryState.filterType = !hasDistance && isOn('reviewSetting') ? BY_RATING : BY_DISTANCE;
  directoryState.distanceUnits = unit;
  // No control on this screen changes the minimum, so a value left from elsewhere has to be
  // cleared before showRange prints it.
  directoryState.minDist = 0;

  const search = button({
    label: text.search_button_dir,
    tap: tap('filterSearchClick', sortByDirName, isFrom),
  });
  const kinds = [{ label: text.distance_dir }, { label: text.rating_dir }];
  const page = screen({ id: 'directoryFilter', classes: 'directory-filter', bottom: search }, [
    heading(text.Filter),
    subheading(text.Short_By),
    tabs(kinds, { id: 'filterKinds', segmented: true, selected: hasDistance ? 0 : 1 }),
    distanceBlock(unit, hasDistance),
    ratingBlock(!hasDistance),
  ]);
  drawDirectoryScreen(html`${directoryHeader({ title: text.Filter })}${page}`);
  // The range labels are drawn empty and found by id, so this must follow the drawing. It also
  // sets maxDist, without which a search made before the slider is moved would use an old maximum.
  showRange();
  laterHere(wireControls, 1000);
}

/** The slider has one scale for both units, and neither label shows its value as it is. */
const maximumAt = (slider: number, unit: string): number =>
  Math.trunc(unit === 'MI' ? slider / KILOMETRES_PER_MILE : slider * KILOMETRES_PER_MILE);

/**
 * Both blocks are drawn, one of them with this attribute, so that chooseKind only has to toggle it
 * and neither block loses its input.
 */
const hiddenUnless = (isShown: boolean) => (isShown ? undefined : html`hidden`);

/**
 * The bdi elements keep a number and its unit together in right-to-left text. Their content comes
 * from showRange.
 */
const distanceBlock = (unit: (typeof UNITS)[number], isShown: boolean): Markup =>
  card(
    [
      subheading(text.distance_dir),
      html`<input id="filterSlider" type="range" min="0" max="500" value="${SLIDER_START}" aria-label="${text.distance_dir}">
<div class="directory-range"><bdi id="filterMinimum" class="quiet"></bdi><bdi id="filterMaximum"></bdi></div>`,
      tabs(
        UNITS.map((label) => ({ label })),
        { id: 'filterUnits', segmented: true, selected: UNITS.indexOf(unit) },
      ),
    ],
    { id: 'filterDistance', attributes: hiddenUnless(isShown) },
  );

/**
 * The values are read back by filterSearchClick, which finds the ticked boxes through the id
 * filterRatings.
 */
const ratingBlock = (isShown: boolean): Markup =>
  card(
    [subheading(text.rating_dir), [5, 4, 3, 2, 1].map((value) => choice({ label: starBar(value), value }))],
    {
      id: 'filterRatings',
      attributes: hiddenUnless(isShown),
    },
  );

/** Until now they have taken no taps, so that the tap which opened the screen changes nothing on it. */
function wireControls(): void {
  const onTab = (strip: string, chosen: (position: number) => void) => {
    byId(strip)?.classList.add('wired');
    // Limited to the shown page, since a page that isn't shown could hold a strip with the same
    // id. Assigning onclick replaces an earlier handler, so wiring a strip twice doesn't run it
    // twice.
    for (const [position, tab] of all(`.page.shown #${strip} > *`).entries())
      tab.onclick = () => chosen(position);
  };
  for (const block of ['filterDistance', 'filterRatings']) byId(block)?.classList.add('wired');
  // With only one of the two settings on, the kind tabs stay unwired and the screen keeps the kind
  // it opened with.
  if (isOn('serivceisLocationSearch') && isOn('reviewSetting')) onTab('filterKinds', chooseKind);
  // The same slider position means another number in the other unit, so the maximum is worked out
  // again at once.
  onTab('filterUnits', (position) => {
    directoryState.distanceUnits = UNITS[position] ?? 'KM';
    showRange();
  });
  byId('filterSlider')?.addEventListener('input', showRange);
}

/**
 * Hiding a block leaves its slider or ticks as they were, so switching back finds them unchanged.
 */
function chooseKind(position: number): void {
  directoryState.filterType = KINDS[position] ?? BY_DISTANCE;
  byId('filterDistance')?.toggleAttribute('hidden', directoryState.filterType !== BY_DISTANCE);
  byId('filterRatings')?.toggleAttribute('hidden', directoryState.filterType !== BY_RATING);
}

/**
 * The maximum kept for the search is the very number on the label. With the slider at 300 and MI
 * chosen, maxDist becomes 186 and the label reads 186MI.
 */
function showRange(): void {
  const unit = directoryState.distanceUnits;
  directoryState.maxDist = maximumAt(Number(byId<HTMLInputElement>('filterSlider')?.value), unit);
  byId('filterMinimum')?.replaceChildren(`${directoryState.minDist}${unit}`);
  byId('filterMaximum')?.replaceChildren(`${directoryState.maxDist}${unit}`);
}

function filterSearchClick(sortByDirName: string, isFrom: string): void {
  const ticked = document.querySelectorAll<HTMLInputElement>('.page.shown #filterRatings :checked');
  // The boxes come in document order, not in the order of ticking: 3 ticked before 5 still gives
  // "5,3". With none ticked the result is empty.
  const ratings = Array.from(ticked, ({ value }) => value).join();
  if (isFrom === IN_LIST) filterList(sortByDirName, ratings);
  else searchDirectory(ratings);
}

/**
 * Only the chosen kind's criterion is passed on, so ratings ticked before a switch to distance
 * aren't sent. Empty ratings are sent too, and the service's answer to them is handled in
 * filterSearch.
 */
function searchDirectory(ratings: string): void {
  const { filterType, minDist, maxDist, distanceUnits } = directoryState;
  if (filterType === BY_RATING) filterSearch(BY_RATING, minDist, '', distanceUnits, '', ratings);
  else filterSearch(tokens.Filter_search_distance_services, minDist, maxDist, distanceUnits, '', '');
}

function filterList(sortByDirName: string, ratings: string): void {
  const isByDistance = directoryState.filterType === BY_DISTANCE;
  // No service checks a filter made on the device, so missing ratings are caught here, before
  // anything is stored.
  if (!isByDistance && !ratings)
    return tell(text.select_ratting_services, text.alert_services, text.alert_ok_services);
  persistent.set('isFrom', IN_LIST);
  // The criterion not in use is blanked, or one left from an earlier filter would still be in the
  // store. All of this must be written before filterListInView, which gets no arguments.
  session.set('maxDist', isByDistance ? String(directoryState.maxDist) : '');
  session.set('ratingFromSearch', isByDistance ? '' : ratings);
  if (isByDistance) session.set('distanceUnits', directoryState.distanceUnits);
  persistent.set('sortByDirName1', sortByDirName);
  filterListInView();
}

expose({ filterDirectory, filterSearchClick });
