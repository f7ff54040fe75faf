/** The pop-up in which the user names another place than the device's to search around. */
import { text } from '../../catalogue/quorvel_language';
import { tokens } from '../../catalogue/tokens';
import { all, byId, fieldValue } from '../../platform/elements';
import { html, type Markup, tap } from '../../platform/markup';
import { expose } from '../../platform/operations';
import { type Place, placeAddress } from '../../platform/outside/maps';
import { pagesBody } from '../../platform/pages';
import { alertPopUp } from '../../shell/alerts';
import { button, listPlaces, placeRow } from '../../ui';
import { isOnline } from '../requests';
import { filterSearch } from './serverSearch';

/**
 * The names that expose registers further down. Markup names its taps by these strings, so a
 * renamed function has to change here, in the expose call and in its taps.
 */
declare module '../../platform/operations' {
  interface Operations {
    searchLocationService: typeof searchLocationService;
    searchClickDir: typeof searchClickDir;
    weatherGeocodeDir: typeof weatherGeocodeDir;
    _getWeatherAddressDir: typeof _getWeatherAddressDir;
    addItemAlertDir: typeof addItemAlertDir;
    searchCancelDir: typeof searchCancelDir;
  }
}

/**
 * Sent with the unit KM whatever unit the page prefers, so a page set to miles still searches 50
 * km around the town.
 */
const RADIUS_KM = 50;
const SLIDE = { duration: 600, easing: 'cubic-bezier(0.2, 0.7, 0.2, 1)' };
/**
 * A percentage in translateY counts the element's own height, so this places the pop-up just above
 * its resting place, however tall it is.
 */
const ABOVE = 'translateY(-100%)';

/** Builds it anew, shut. As a dialog it keeps the back key for itself. */
export function buildCitySearch(): void {
  // A directory can be entered repeatedly. An earlier pop-up left in place would share its ids
  // with the new one, and a lookup by id could find the old field or list.
  for (const earlier of all('.location-popup')) earlier.remove();
  const label = text.placeholder_city_state_country_services;
  const markup = html`<dialog class="location-popup"><div class="location-search ui-line">
<input id="weatherLocationDir" type="search" size="50" enterkeyhint="search" autocomplete="off" placeholder="${label}" aria-label="${label}">
${button({ label: 'Cancel', plain: true, compact: true, tap: tap('searchCancelDir') })}</div>
<div class="location-data"><div id="weatherListDir"></div></div></dialog>`;
  pagesBody().insertAdjacentHTML('beforeend', markup.toString());
  // The keyboards of phones report their keys only so.
  byId('weatherLocationDir')?.addEventListener('keydown', searchClickDir);
}

/**
 * Looked up at each use, because buildCitySearch replaces the element and a kept reference would
 * point to a removed one.
 */
const popup = () => document.querySelector<HTMLDialogElement>('.location-popup');

function searchLocationService(): void {
  const panel = popup();
  if (!panel || panel.open) return;
  panel.showModal();
  panel.animate({ transform: [ABOVE, 'none'] }, SLIDE);
}

function searchCancelDir(): void {
  const panel = popup();
  // The dialog stays open while it slides out, so this class marks that time. A second Cancel, or
  // a choice after Cancel, then starts no second slide.
  if (!panel || panel.classList.contains('closing')) return;
  panel.classList.add('closing');
  // Closing waits for the end of the slide; closed at once, the dialog would vanish before it
  // could be seen moving.
  panel.animate({ transform: ['none', ABOVE] }, SLIDE).onfinish = () => {
    panel.close();
    panel.classList.remove('closing');
  };
}

function searchClickDir(): void {
  weatherGeocodeDir('weatherLocationDir', 'weatherListDir');
}

/**
 * Offline the list stays as it was and only an alert comes. Otherwise the list shows the places
 * found, or one of the two messages.
 */
async function weatherGeocodeDir(fieldId: string, listId: string): Promise<void> {
  if (!isOnline()) return alertPopUp(text.alert_services, text.alert_internet_conn_not_avail_services);
  await listPlaces({
    name: fieldValue(fieldId),
    list: byId(listId),
    row: _getWeatherAddressDir,
    notFound: text.inner_html_location_couldnot_found_services,
    failed: text.inner_html_error_has_occured_services,
  });
}

function _getWeatherAddressDir(place: Place): Markup | undefined {
  const { woeid, timezone, centroid } = place;
  // A place without these parts gets no row. The centroid is indispensable, since its coordinates
  // are what the tap hands on to the search.
  if (!woeid || !timezone?.content || !centroid) return undefined;
  const choose = tap('addItemAlertDir', placeAddress(place), centroid.latitude, centroid.longitude);
  return placeRow(place, choose, 'Click for to see a weather report');
}

function addItemAlertDir(_address: string, latitude: string, longitude: string): void {
  // The chosen coordinates take the place of the device's position in filterSearch. The search
  // isn't waited for, so the pop-up slides shut while the request runs.
  filterSearch(tokens.Filter_search_distance_services, 0, RADIUS_KM, 'KM', '', '', latitude, longitude);
  searchCancelDir();
}

expose({
  searchLocationService,
  searchClickDir,
  weatherGeocodeDir,
  _getWeatherAddressDir,
  addItemAlertDir,
  searchCancelDir,
});
