/*
 * Opens a directory page by its number. The page's texts and settings are taken over first, since
 * the town pop-up and the screens are built from them; then the number is resolved to an
 * identifier and title, under which the categories are requested. Sign-in runs alongside that
 * request.
 */
import { listOf, titlesOf, valueIn } from '../platform/definition';
import { toaster } from '../platform/host';
import { expose } from '../platform/operations';
import { persistent, session } from '../platform/stores';
import { restoreLanguage } from '../shell/language';
import { pageNamed } from '../shell/navigation/dispatcher';
import { invisibleIdentifiers } from '../shell/navigation/invisiblePages';
import { pageSection } from '../shell/pageTypes';
import { state } from '../shell/state';
import { signInStoredUser } from './account/reLogin';
import { getDirectoryCat } from './categoryScreen';
import { directoryState } from './directoryState';
import { copyPageSettings } from './pageSettings';
import { buildCitySearch } from './search/citySearch';
import { applyDirectoryTexts } from './texts';

declare module '../platform/stores' {
  interface SessionKeys {
    /** "true" once the device's location settings have been offered. */
    LocSetting: string;
  }
}

/** Opens a directory page: takes over its settings and texts, signs the stored user in and shows the categories. */
export async function getService(indexval: number): Promise<void> {
  // Comes before applyDirectoryTexts, whose replacements must have the last word.
  restoreLanguage();
  persistent.remove('storeaddsubmitlisting');
  persistent.remove('storeaddupdatelisting');
  persistent.set('calculateNearByInUnits', 'miles');
  persistent.set('isFrom', '');
  directoryState.mainServiceIndex = indexval;
  const section = pageSection('services', indexval);
  applyDirectoryTexts(section);
  copyPageSettings(section);
  offerLocationSettings();
  // Reads its labels while building, so the page's texts have to be in place by now.
  buildCitySearch();

  const entry = entryOf(indexval);
  if (entry) {
    // Must be set before getDirectoryCat, because pageField reads it for the request.
    session.set('dirPageId', entry.identifier);
    directoryState.serviceHeaderName = entry.title;
  }
  const firstScreen = entry ? getDirectoryCat() : undefined;
  // Gets the promise of the categories, or undefined without an entry, and isn't waited for
  // itself; getService ends with the first screen.
  signInStoredUser(firstScreen);
  await firstScreen;
}

/** Once in a run of the app. */
function offerLocationSettings(): void {
  // Only a plain false counts as switched off; a missing answer offers nothing.
  if (toaster.isLocationEnabled() !== false || session.get('LocSetting') === 'true') return;
  session.set('LocSetting', 'true');
  toaster.openLocationSetting();
}

interface Entry {
  identifier: string;
  title: string;
}

/** Home entries are counted; an invisible page has its number in its identifier. */
function entryOf(indexval: number): Entry | undefined {
  const setting = (name: string) => valueIn(state.masterData, name);
  const visible = directoriesAmong(listOf(setting('pageIdentifierBecon')), setting('pageNewid'))[indexval];
  const invisible = directoriesAmong(invisibleIdentifiers(), setting('invisiblePageNewid')).find(
    ({ identifier }) => pageNamed(identifier).indexval === indexval,
  );
  // A pageIndex that isn't a number means the page was opened by its identifier, so the invisible
  // page wins if both lists have one for this index.
  const cameByIdentifier = Number.isNaN(Number(session.get('pageIndex')));
  return cameByIdentifier ? (invisible ?? visible) : (visible ?? invisible);
}

function directoriesAmong(identifiers: string[], list: string | null): Entry[] {
  // Titles are paired by position in the full list, before other pages are filtered out. With
  // services_1_1, news_1_1 and services_4_9, the last takes the third title; filtering first would
  // give it the second.
  const titles = titlesOf(list, identifiers.length);
  return identifiers
    .map((identifier, at) => ({ identifier, title: titles[at] ?? '' }))
    .filter(({ identifier }) => identifier.includes('services_'));
}

expose({ getService });
