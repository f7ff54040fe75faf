/** The web maps service and the place search. Nothing of them loads before it is needed, and every wait ends. */

import { queryOf } from '../addresses';
import { settings } from '../settings';
import { fetchJson, fetchPaddedJson } from '../web';
import type { Position } from './distance';

export { KILOMETRES_PER_MILE, milesBetween, type Position } from './distance';

/** Draws a map with one marker into a box. False when the service can't be had; the box then stays as it is. */
export async function drawMap(box: HTMLElement, centre: Position, zoom: number): Promise<boolean> {
  try {
    const maps = await mapsLibrary();
    const position = { lat: centre.latitude, lng: centre.longitude };
    // The map is a picture to tap: one that took gestures would stop the page from scrolling and swiping.
    const still = { disableDefaultUI: true, gestureHandling: 'none', clickableIcons: false };
    new maps.Marker({ position, map: new maps.Map(box, { center: position, zoom, ...still }) });
    return true;
  } catch {
    return false;
  }
}

/** Where an address lies. Null when the geocoder doesn't know it, fails or stays silent for so long (ms). */
export function geocode(address: string, within = settings.serviceWait): Promise<Position | null> {
  return new Promise((resolve) => {
    setTimeout(resolve, within, null);
    mapsLibrary()
      .then((maps) =>
        new maps.Geocoder().geocode({ address }, (results, status) => {
          const found = status === 'OK' ? results?.[0]?.geometry.location : undefined;
          resolve(found ? { latitude: found.lat(), longitude: found.lng() } : null);
        }),
      )
      .catch(() => resolve(null));
  });
}

/**
 * Asks a web service of the maps service, such as "/maps/api/geocode/json"; the key is added. Rejects also where the service
 * refuses to answer, as for a wrong key: that is no answer about the place.
 */
export async function askMaps<Reply>(path: string, query: Record<string, string>): Promise<Reply> {
  const address = `${settings.mapsService}${path}?${queryOf({ ...query, key: settings.mapsKey })}`;
  const reply = await fetchJson<Reply & { status?: string }>(address);
  if (!['OK', 'ZERO_RESULTS', undefined].includes(reply.status))
    throw new Error(`The maps service says ${reply.status}`);
  return reply;
}

/** A place as the place search tells it. */
export interface Place {
  name: string;
  admin2?: { content: string } | null;
  admin1?: { content: string } | null;
  country?: { content: string } | null;
  woeid?: string;
  centroid?: { latitude: string; longitude: string };
  timezone?: { content: string } | null;
}

/** The places of that name. It fails when the service does. */
export async function searchPlaces(name: string, now = new Date()): Promise<Place[]> {
  const query = {
    q: `select * from geo.places where text=${quoted(name)}`,
    rnd: [now.getFullYear(), now.getMonth(), now.getDay(), now.getHours()].join(''),
    format: 'json',
    callback: `places${now.getTime()}`,
  };
  const reply = await fetchPaddedJson<PlacesReply>(placeServiceAddress(query));
  return [reply.query.results?.place ?? []].flat().slice(0, Number(reply.query.count));
}

/** The address of a question to the place service, which also knows the weather. */
export const placeServiceAddress = (query: Record<string, string>): string =>
  `${settings.placeService}/v1/public/yql?${queryOf(query)}`;

/** A text within such a question, which can't end its quotes. */
export const quoted = (text: string): string => `"${text.replace(/["'\\]/g, '\\$&')}"`;

/** Such as "Falmouth, Cornwall, England, United Kingdom". */
export const placeAddress = ({ name, admin2, admin1, country }: Place): string =>
  [name, admin2?.content, admin1?.content, country?.content].filter(Boolean).join(', ');

interface PlacesReply {
  query: { count: number | string; results?: { place?: Place | Place[] } | null };
}

/** What is used of the service's script. */
interface MapsLibrary {
  Map: new (box: HTMLElement, options: object) => object;
  Marker: new (options: object) => object;
  Geocoder: new () => {
    geocode(request: { address: string }, answer: (results: Found[] | null, status: string) => void): void;
  };
}
type Found = { geometry: { location: { lat(): number; lng(): number } } };

declare global {
  interface Window {
    google?: { maps: MapsLibrary };
    mapsLibraryLoaded?(): void;
  }
}

const libraries = new Map<string, Promise<MapsLibrary>>();

/** The script is loaded once; after a failure the next need tries again. */
function mapsLibrary(): Promise<MapsLibrary> {
  const address = `${settings.mapsScript}?${queryOf({ key: settings.mapsKey, callback: 'mapsLibraryLoaded' })}`;
  let library = libraries.get(address);
  if (!library) {
    library = loadLibrary(address);
    libraries.set(address, library);
    library.catch(() => libraries.delete(address));
  }
  return library;
}

function loadLibrary(address: string): Promise<MapsLibrary> {
  return new Promise((resolve, reject) => {
    const script = document.createElement('script');
    const fail = () => {
      script.remove();
      reject(new Error('The maps service is not there'));
    };
    const limit = setTimeout(fail, settings.requestWait);
    window.mapsLibraryLoaded = () => {
      clearTimeout(limit);
      window.google ? resolve(window.google.maps) : fail();
    };
    script.onerror = fail;
    script.src = address;
    document.head.append(script);
  });
}
