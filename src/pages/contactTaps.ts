/** What a tap on a row of the contact page does. */

import { webAddress } from '../platform/addresses';
import { hideBusy } from '../platform/busy';
import { devicePosition } from '../platform/device/position';
import { hostRequest, joinFields } from '../platform/host';
import { html } from '../platform/markup';
import { expose } from '../platform/operations';
import { appendHtml } from '../shell/appendHtml';
import { onTabBar } from '../shell/layout';
import { loadScreen } from '../shell/loadScreen';
import { addressForMap, mappageopensingle } from './map';
import { openProgram } from './openProgram';
import { reach } from './reach';

declare module '../platform/operations' {
  interface Operations {
    contactUsListEvents: typeof contactUsListEvents;
    contactusSMS: typeof contactusSMS;
    showmapcontact: typeof showmapcontact;
    gatLocation: typeof gatLocation;
    getCurrentLocation: typeof getCurrentLocation;
    onsuccessLocation: typeof onsuccessLocation;
    onerrorLocation: typeof onerrorLocation;
  }
}

declare module '../platform/host' {
  interface HostRequests {
    /** Write a text message: the number, "?&body=" and the text. */
    'sms:': true;
    /** Show the way from the device to a place: latitude, longitude and name of the place, then the device's position. */
    'gpslocation:1': true;
    /** The position that the host handed to `gatLocation`. */
    'ulvat@@@': true;
  }
}

export function contactUsListEvents(kind: string, value: string): void {
  if (kind === 'link') openLink(value);
  else reach(kind, value);
}

function contactusSMS(_kind: string, number: string, message: string): void {
  hostRequest('sms:', `${number}?&body=${message}`);
}

function openLink(address: string): void {
  if (openProgram(address)) return;
  showBlackPage();
  const request = onTabBar() ? 'bottom' : 'show';
  hostRequest(request, webAddress(address));
}

/** The host's website view and its map lie over this page. */
function showBlackPage(): void {
  document.getElementById('contentHolder7')?.style.setProperty('background', '#000');
  appendHtml(html``, 7, 2);
}

/** The place whose row was tapped last. */
let place = { latitude: '', longitude: '', text: '' };

/** Shows a place on the host's map, with the way from here. */
async function showmapcontact(latitude: string, longitude: string, text: string): Promise<void> {
  place = { latitude, longitude, text };
  await getCurrentLocation();
}

async function getCurrentLocation(): Promise<void> {
  const wanted = place;
  await loadScreen({
    load: () => devicePosition(LONGEST_WAIT).catch(() => null),
    draw(coords) {
      if (wanted !== place) return;
      if (coords) onsuccessLocation({ coords });
      else showWithoutWay();
    },
  });
}

/** How long a place waits for the device's position (ms). */
const LONGEST_WAIT = 8000;

/** Nobody knows where the device is: the place shows alone. */
function showWithoutWay(): void {
  const { latitude, longitude, text } = place;
  mappageopensingle(latitude, longitude, addressForMap(text));
}

function onsuccessLocation({ coords: here }: { coords: GeolocationCoordinates }): void {
  const { latitude, longitude, text } = place;
  showBlackPage();
  const name = !onTabBar() && ARABIC.test(text) ? '' : text;
  const fields = [latitude, longitude, name, here.latitude, here.longitude];
  hostRequest('gpslocation:1', joinFields(fields, '&&'));
}

/** The failure step of a request for the position, on any page. */
function onerrorLocation(): void {
  console.info('Geolocation is not supported by this browser.');
  hideBusy();
}

/** Only the map of the tab bar's layout can show such names. */
const ARABIC = /[\u0600-\u06ff\u0750-\u077f\ufb50-\ufc3f\ufe70-\ufefc]/;

/** The host calls it with the device's position. */
function gatLocation(latitude: number | string, longitude: number | string): void {
  hostRequest('ulvat@@@', `${latitude}@@@${longitude}`);
}

expose({
  contactUsListEvents,
  contactusSMS,
  showmapcontact,
  gatLocation,
  getCurrentLocation,
  onsuccessLocation,
  onerrorLocation,
});
