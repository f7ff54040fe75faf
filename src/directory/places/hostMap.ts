import { tokens } from '../../catalogue/tokens';
import { toaster } from '../../platform/host';
import { html, type Markup, tap } from '../../platform/markup';
import { expose } from '../../platform/operations';
import { drawMap } from '../../platform/outside/maps';
import { icon } from '../../ui';
import { directoryState } from '../directoryState';
import { listInView, type ShownList } from '../lists/shownList';
import { mapString } from './mapStrings';
import { positionAt } from './position';

declare module '../../platform/operations' {
  interface Operations {
    showServicePageMapNew: typeof showServicePageMapNew;
    openMapWithMultipleAnnotation: typeof openMapWithMultipleAnnotation;
  }
}

declare module '../../platform/host' {
  interface HostMethods {
    showMapInBrowser(latitude: string, longitude: string): void;
  }
}

let mapped: ShownList | undefined;

/** The list whose listings the host's map has got, and to which a tapped pin belongs. */
export const listOnMap = (): ShownList | undefined => mapped ?? listInView();

/** Shows one listing on the host's map, or with `mapBrowser` 1 in its map browser. */
function showServicePageMapNew(
  latitudes: string,
  longitudes: string,
  rows: number | string,
  addresses: string,
  _title: string,
  pageCount: number | string,
  _origin: string,
  mapBrowser = '',
  place = '',
): void {
  if (Number.parseFloat(mapBrowser) === 1) return toaster.showMapInBrowser(latitudes, longitudes);
  mapped = listInView();
  toaster.showDirectoryOnMap(
    mapString({ latitudes, longitudes, rows, labels: addresses }, pageCount, place || 'aaa'),
  );
}

function openMapWithMultipleAnnotation(): void {
  mapped = listInView();
  toaster.showDirectoryOnMap(directoryState.multipleLocStr);
}

interface MapPlace {
  position: readonly [latitude: string, longitude: string];
  address: string;
  title: string;
  mapBrowser: string;
}

/** The place of a small map in a screen. A tap opens the host's map, also when the web map has not come. */
export function mapBox({ position, address, title, mapBrowser }: MapPlace): Markup {
  const label = encodeURIComponent(address.replace("'", ''));
  const origin = tokens.isfrom_drictory_services;
  const open = tap('showServicePageMapNew', ...position, '0', label, title, '1', origin, mapBrowser);
  return html`<div class="directory-map" role="button" aria-label="${address}" ${open}>${icon('icon-map')}<div></div></div>`;
}

/** Draws the web map into the `mapBox` of a screen or slide, if it has one. */
export function fillMapBox(within: Element, position: MapPlace['position'], zoom: number): void {
  const box = within.querySelector<HTMLElement>('.directory-map > div');
  const centre = positionAt(...position);
  if (box && centre.latitude && Number.isFinite(centre.longitude)) drawMap(box, centre, zoom);
}

expose({ showServicePageMapNew, openMapWithMultipleAnnotation });
