import { text } from '../../catalogue/quorvel_language';
import { tokens } from '../../catalogue/tokens';
import { devicePosition } from '../../platform/device/position';
import { nativeAlert } from '../../platform/dialogs';
import { all } from '../../platform/elements';
import { toaster } from '../../platform/host';
import { expose } from '../../platform/operations';
import { KILOMETRES_PER_MILE, milesBetween, type Position } from '../../platform/outside/maps';
import { settings } from '../../platform/settings';
import { keptText, persistent, session } from '../../platform/stores';
import { state } from '../../shell/state';
import '../texts';

declare module '../../platform/operations' {
  interface Operations {
    showPositionServices: typeof showPositionServices;
    failGettingLocation: typeof failGettingLocation;
    getCityName: typeof getCityName;
    distanceFromCurrentLocation: typeof distanceFromCurrentLocation;
  }
}

declare module '../../platform/host' {
  interface HostMethods {
    /** The address of a position, in words. */
    getCompleteAddressString(latitude: number | string, longitude: number | string): string;
  }
}

declare module '../../platform/stores' {
  interface PersistentKeys {
    /** Where the device was last, in words. */
    CurrentCity: string;
  }
  interface SessionKeys {
    /** The device's position in degrees. */
    localLatitude: string;
    localLongitude: string;
  }
}

/** The user may take a while to allow it (ms). */
const LONGEST_WAIT = 60_000;

/** The home screen, the category screen and its second drawing ask in quick succession, and one answer does for all. */
let isAsking = false;
let isAlertOpen = false;

/** Asks the device for its position, which is stored when it comes. */
export function getLocalCords(): void {
  if (!navigator.geolocation) return askForLocation();
  if (isAsking) return;
  isAsking = true;
  devicePosition(LONGEST_WAIT)
    .finally(() => {
      isAsking = false;
    })
    .then((coords) => showPositionServices({ coords }), failGettingLocation);
}

function showPositionServices({ coords }: { coords: Position }): void {
  keepPosition(coords.latitude, coords.longitude);
}

/** The operator's own position takes the device's place, so that the lists still have an order. */
function failGettingLocation(): void {
  keepPosition(settings.fallbackLatitude, settings.fallbackLongitude);
  askForLocation();
}

function keepPosition(latitude: number | string, longitude: number | string): void {
  session.set('localLatitude', String(latitude));
  session.set('localLongitude', String(longitude));
  getCityName(latitude, longitude);
}

function getCityName(latitude: number | string, longitude: number | string): void {
  persistent.set('CurrentCity', toaster.getCompleteAddressString(latitude, longitude) ?? '');
  for (const label of all('.directory-town > span')) label.textContent = currentCity();
}

export function currentCity(): string {
  if (['', 'undefined'].includes(keptText('CurrentCity'))) persistent.set('CurrentCity', '');
  return keptText('CurrentCity');
}

/** The pages that read the position as they open. An app without one has no feature that the user would miss. */
const READERS = ['services', 'map', 'tools'];

function askForLocation(): void {
  const isRead = [...state.PageID, ...state.PageInvisibleID].some((type) => READERS.includes(type));
  if (isAlertOpen || !isRead) return;
  isAlertOpen = true;
  nativeAlert(text.alert_please_switchon_location_services, text.alert_dir, text.ok_dir, () => {
    isAlertOpen = false;
  });
}

/** With two decimals, or "NaN". The unit is "K" for kilometres, else miles. */
const distanceFromCurrentLocation = (latitude: string, longitude: string, unit: string): string =>
  distancesIn(unit)(latitude, longitude).toFixed(2);

/** Measures from where the device is now, to two decimals. Four signs or fewer are too rough to be a position. */
export function distancesIn(unit: string): (latitude: string, longitude: string) => number {
  const device = positionAt(session.get('localLatitude') ?? '', session.get('localLongitude') ?? '');
  const factor = unit === tokens.distance_unit_k_services ? KILOMETRES_PER_MILE : 1;
  return (latitude, longitude) =>
    latitude.length <= 4 || longitude.length <= 4
      ? Number.NaN
      : Number((milesBetween(device, positionAt(latitude, longitude)) * factor).toFixed(2));
}

export const positionAt = (latitude: string, longitude: string): Position => ({
  latitude: Number.parseFloat(latitude),
  longitude: Number.parseFloat(longitude),
});

expose({
  getLocalCords,
  showPositionServices,
  failGettingLocation,
  getCityName,
  distanceFromCurrentLocation,
});
