import { text } from '../../catalogue/quorvel_language';
import { holdBusy } from '../../platform/busy';
import { devicePosition } from '../../platform/device/position';
import { byId, fieldValue } from '../../platform/elements';
import { tap } from '../../platform/markup';
import { expose } from '../../platform/operations';
import { activePage } from '../../platform/pages';
import { persistent } from '../../platform/stores';
import { laterHere, whenLeft } from '../../platform/visits';
import { alertPopUp, checkNetworkConnection } from '../../shell/alerts';
import { openScreen } from '../../shell/appendHtml';
import { canOpen } from '../../shell/navigation/dispatcher';
import { listPlaces, placeRow } from '../../ui';
import { toolsState } from '../toolsState';
import { fetchReport, keepReport, placeIdAt } from './weatherFeed';
import { reportScreen, searchScreen } from './weatherScreens';

declare module '../../platform/operations' {
  interface Operations {
    weather: typeof weather;
    getCurrentWeather: typeof getCurrentWeather;
    addItemAlert: typeof addItemAlert;
    changeLink: typeof changeLink;
    openSearchPage: typeof openSearchPage;
    searchClick: typeof searchClick;
    weatherGeocode: typeof weatherGeocode;
    checkNetwork: typeof checkNetwork;
    showLocation: typeof showLocation;
    onError: typeof onError;
  }
}

/** The request whose report is to be drawn. A later one takes its place; a search and leaving the screen drop it. */
let pending: { end(): void } | undefined;

/** The weather where the device is. Who doesn't tell his position can search for any place. */
export async function weather(): Promise<void> {
  if (canOpen('map')) await request(placeHere, holdBusy());
  else openSearchPage();
}

function getCurrentWeather(): Promise<void> {
  return request(placeHere);
}

/** The weather of a place that was searched for. */
function addItemAlert(placeId: string): Promise<void> {
  return request(async () => placeId);
}

/** A failure with a message of its own. */
class Refusal extends Error {}
class NoPosition extends Refusal {}

async function placeHere(): Promise<string> {
  const position = await devicePosition().catch(() => {
    throw new NoPosition(text.alert_unable_to_retrive_current_location_tools);
  });
  if (!checkNetwork()) throw new Refusal(text.alert_internet_conn_not_avail_tools);
  return placeIdAt(position);
}

/** `end` takes the sign of waiting away. */
async function request(findPlace: () => Promise<string>, end?: () => void): Promise<void> {
  dropRequest();
  const mine = { end: end ?? markSearchBusy() };
  pending = mine;
  whenLeft(dropRequest);
  try {
    const placeId = await findPlace();
    if (pending !== mine) return;
    persistent.set('CurrentWID', placeId);
    const report = await fetchReport(placeId, unit());
    if (pending !== mine) return;
    keepReport(report);
    changeLink();
  } catch (error) {
    if (pending !== mine) return;
    dropRequest();
    if (error instanceof NoPosition && !isSearchShown()) openSearchPage();
    tell(error instanceof Refusal ? error.message : text.inner_html_msg_error_occured_tools);
  }
}

function dropRequest(): void {
  pending?.end();
  pending = undefined;
}

/** The search screen takes taps while it waits, so it gets a moving line in place of the overlay. */
function markSearchBusy(): () => void {
  const list = byId('weatherList');
  list?.setAttribute('aria-busy', 'true');
  return () => list?.removeAttribute('aria-busy');
}

/** Draws the stored report, if one is waited for. */
function changeLink(): void {
  const awaited = pending;
  if (!awaited) return;
  const report = reportScreen();
  laterHere(() => {
    if (pending !== awaited) return;
    // From the search the user returns to where the report stood.
    openScreen(report, { inPlaceOf: '#weatherList, .weather-main' });
  }, 2500);
}

const isSearchShown = (): boolean => Boolean(activePage()?.querySelector('#weatherList'));

function openSearchPage(): void {
  openScreen(searchScreen(), { inPlaceOf: '#weatherList' });
}

function searchClick(): Promise<void> {
  return weatherGeocode('weatherLocation', 'weatherList');
}

async function weatherGeocode(fieldId: string, listId: string): Promise<void> {
  dropRequest();
  if (!checkNetwork()) return tell(text.alert_internet_conn_not_avail_tools);
  await listPlaces({
    name: fieldValue(fieldId),
    list: byId(listId),
    row: (place) =>
      place.woeid
        ? placeRow(place, tap('addItemAlert', place.woeid), text.weather_address_title_tools)
        : undefined,
    notFound: text.inner_html_msg_location_not_found_tools,
    failed: text.inner_html_msg_error_occured_tools,
  });
}

/** Stores the weather of a place without asking for it to be drawn. */
async function showLocation(_address: string, placeId: string): Promise<void> {
  byId('weatherReport')?.replaceChildren();
  await fetchReport(placeId, unit()).then(keepReport).then(changeLink, console.warn);
}

function checkNetwork(): boolean {
  return checkNetworkConnection('silent') === 1;
}

/** The device has told no position. */
function onError(): void {
  dropRequest();
  tell(text.alert_unable_to_retrive_current_location_tools);
}

const tell = (message: string): void => alertPopUp(text.alert_for_alert_title_tools, message);
const unit = () => (toolsState.weatherType === 'c' ? 'c' : 'f');

expose({
  weather,
  getCurrentWeather,
  addItemAlert,
  changeLink,
  openSearchPage,
  searchClick,
  weatherGeocode,
  checkNetwork,
  showLocation,
  onError,
});
