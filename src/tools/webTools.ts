/** The tools that are a web page. */
import { openWebPage } from '../pages/openWebPage';
import { expose } from '../platform/operations';
import { serviceAddress } from '../platform/service';
import { settings } from '../platform/settings';
import { checkNetworkConnection } from '../shell/alerts';
import { inASecond } from './toolScreen';
import { toolsState } from './toolsState';

/**
 * The table in tools.ts names these operations as text, so a renamed function has to change here,
 * in expose and in that table.
 */
declare module '../platform/operations' {
  interface Operations {
    getColoringBook: typeof getColoringBook;
    curConverter: typeof curConverter;
    scientificCalculator: typeof scientificCalculator;
    bible: typeof bible;
    quran: typeof quran;
    pokevel: typeof pokevel;
    getLocation: typeof getLocation;
  }
}

function getColoringBook(): void {
  openWebPage(serviceAddress('/coloring_book'));
}

function curConverter(): void {
  openWebPage(serviceAddress('/cool-currency-converter/'));
}

/**
 * Without a connection no page is opened.
 */
function scientificCalculator(): void {
  if (checkNetworkConnection()) openWebPage(onToolsHost('/calculator.html'));
}

function bible(): void {
  openWebPage(`${settings.bibleSite}/bible/1/jhn.1.kjv`);
}

function quran(): void {
  openWebPage(settings.quranSite);
}

/** The nearby map. The second before it opens gives the host time to tell the position. */
function pokevel(): void {
  // Only logs when the browser has no geolocation; the coordinates below come from toolsState.
  getLocation();
  inASecond(() => {
    // Read after the second, so a position told meanwhile still counts. 53.2 and -9 give
    // latitude=53.2&longitude=-9; with none told yet both values are empty.
    const { latitude, longitude } = toolsState;
    const query = new URLSearchParams({ latitude: String(latitude), longitude: String(longitude) });
    openWebPage(onToolsHost(`${settings.nearbyMapPath}?${query}`));
  });
}

function getLocation(): void {
  if (!navigator.geolocation) console.info('Geolocation is not supported by this browser.');
}

/**
 * The path follows the host directly, so it has to begin with a slash. With no tools host set, the
 * service's own address is used.
 */
const onToolsHost = (path: string): string =>
  settings.toolsHost ? `http://${settings.toolsHost}${path}` : serviceAddress(path);

expose({ getColoringBook, curConverter, scientificCalculator, bible, quran, pokevel, getLocation });
