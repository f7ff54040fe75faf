import { text } from '../catalogue/quorvel_language';
import { showBusyFor } from '../platform/busy';
import { elementsIn, textIn } from '../platform/definition';
import { devicePosition } from '../platform/device/position';
import { hostRequest, joinFields, toaster } from '../platform/host';
import { html, raw, tap } from '../platform/markup';
import { expose } from '../platform/operations';
import { alertPopUp } from '../shell/alerts';
import { appendHtml } from '../shell/appendHtml';
import { restoreLanguage } from '../shell/language';
import { loadScreen } from '../shell/loadScreen';
import { returnImageHtml } from '../shell/look/iconMarkup';
import { keepWithPage } from '../shell/navigation/keptValues';
import { pageSection } from '../shell/pageTypes';
import { state } from '../shell/state';
import { row } from '../ui';

declare module '../platform/operations' {
  interface Operations {
    mappageopensingle: typeof mappageopensingle;
    showPositionmap: typeof showPositionmap;
  }
}

declare module '../platform/host' {
  interface HostMethods {
    /** Shows a place on the host's map. */
    showDirectoryOnMap(place: string): void;
  }
  interface HostRequests {
    /** Show a place in the phone's map app: latitude, longitude and address, joined by "&&". */
    'maplocation:': true;
  }
}

interface Place {
  latitude: string;
  longitude: string;
  /** As the host wants it: with a word in place of each comma. */
  address: string;
  image: string;
  title: string;
}

/** The map page: the owner's places in a list. A single one shows on the map at once. */
export async function getmap(indexval: number): Promise<void> {
  restoreLanguage();
  const section = pageSection('map', indexval);
  if (!section) return;
  const own = elementsIn(section, 'MapRow').map(readPlace);
  places = own;
  // Of two map pages that were tapped, the later one shows its places, and once.
  await loadScreen({ load: positionKnown, draw: () => places === own && showPositionmap() });
}

/** The places of the page that was opened last. */
let places: Place[] = [];
keepWithPage(state, ['mapThirdPartyFlag'], 'map');

/** The device has told its position, or failed to: the list shows, or the only place. */
function showPositionmap(): void {
  if (places.length > 1) return showList(places);
  // The host's map takes a moment to come.
  showBusyFor(400);
  const { latitude, longitude, address } = places[0] ?? { latitude: '', longitude: '', address: '' };
  mappageopensingle(latitude, longitude, address);
}

function readPlace(entry: Element): Place {
  const outside = textIn(entry, 'mapInThirdParty');
  if (outside) state.mapThirdPartyFlag = outside;
  const [address, image] = [textIn(entry, 'subtext'), textIn(entry, 'innerimage').trim()];
  return {
    latitude: textIn(entry, 'latitude'),
    longitude: textIn(entry, 'longitude'),
    address: addressForMap(address),
    image: image.length > 1 ? image : 'icon-location',
    title: textIn(entry, 'text').trim(),
  };
}

export const addressForMap = (address: string): string =>
  address.trim() ? address.replaceAll(',', COMMA) : 'no address';

const COMMA = 'commaseprator';

/** How long the places wait for the device's position (ms). The page itself can do without it. */
const LONGEST_WAIT = 4000;

/** The host's map starts from the position that the device has just found. */
async function positionKnown(): Promise<void> {
  if (navigator.geolocation) await devicePosition(LONGEST_WAIT).catch(() => null);
  else alertPopUp(text.aalert_code, text.geolocationnotsupportedbrowser_map);
}

function showList(places: readonly Place[]): void {
  const rows = places.map(({ latitude, longitude, address, image, title }) =>
    row({
      classes: 'audio_list',
      lead: returnImageHtml(image),
      title: raw(title),
      detail: raw(address.replaceAll(COMMA, ',')),
      tap: tap('mappageopensingle', latitude, longitude, address),
    }),
  );
  appendHtml(html`${rows}`, 2, 1);
}

/** Shows a place on the host's map, or in the phone's map app. */
export function mappageopensingle(latitude: string, longitude: string, address: string): void {
  const place = joinFields([latitude, longitude, address], '&&');
  if (Number(state.mapThirdPartyFlag) === 1) hostRequest('maplocation:', place);
  else toaster.showDirectoryOnMap(`mappagedir:${place}`);
}

expose({ getmap, mappageopensingle, showPositionmap });
