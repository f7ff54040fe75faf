/*
 * Runs searches of the whole directory at the service. The word searches of the first screen and
 * the menu pass through searchWords, which refuses other keys and blank text; the filter screen
 * and the town pop-up call filterSearch directly. filterSearch takes the words from the page's
 * fields, not from its arguments, and shows and then stores the reply.
 */
import { text } from '../../catalogue/quorvel_language';
import { tokens } from '../../catalogue/tokens';
import { documentIn } from '../../platform/definition';
import { byId, fieldValue } from '../../platform/elements';
import { expose } from '../../platform/operations';
import { appIdField } from '../../platform/service';
import { session } from '../../platform/stores';
import { alertPopUp } from '../../shell/alerts';
import { loadScreen } from '../../shell/loadScreen';
import { tell } from '../alerts';
import { menuHide } from '../frame/menu';
import { showReply } from '../lists/listScreen';
import { getLocalCords } from '../places/position';
import { cacheFiles, keepReply } from '../replyCache';
import { askDirectory, canAsk, NOTHING, pageField } from '../requests';

declare module '../../platform/operations' {
  interface Operations {
    filterSearch: typeof filterSearch;
    txtSearchFunction: typeof txtSearchFunction;
    searchEventDir: typeof searchEventDir;
  }
}

/**
 * textSearchMenu stays inside the app: it is sent as textSearch and only selects the menu's field
 * as the source of the words.
 */
type SearchType = 'distance' | 'ratting' | 'textSearch' | 'textSearchMenu';
/** The searches for words pass 0 for every other value. */
type Value = string | number;

/** Searches the whole directory at the service, around the given position or else the device's. */
export async function filterSearch(
  filterType: SearchType,
  _minDist: Value,
  maxDist: Value,
  distanceUnits: Value,
  _selChekId: Value,
  rCountWithComma: Value,
  lat: Value = 0,
  long: Value = 0,
): Promise<void> {
  if (!canAsk()) return;
  const isFromMenu = filterType === 'textSearchMenu';
  const device = [session.get('localLatitude'), session.get('localLongitude')] as const;
  if (!device.every(Boolean)) getLocalCords();
  // Named before the request, so nothing that changes during the wait can alter where the reply is
  // kept.
  const file = cacheFiles.search();
  await loadScreen({
    quiet: true,
    load: () =>
      askDirectory(
        'getDataListingSearchXml',
        ['serchType', isFromMenu ? 'textSearch' : filterType],
        appIdField(),
        pageField(),
        ['count', 100],
        ['pageNo', 1],
        ['distanceType', distanceUnits],
        ['latitude', lat || device[0]],
        ['longitude', long || device[1]],
        ['rating', rCountWithComma],
        ['catId', ''],
        ['minRange', 0],
        ['maxRange', maxDist],
        ['searchText', fieldValue(isFromMenu ? 'searchmenu' : 'txtSearch')],
      ),
    // The service's plain-text answers are sorted out first, as they are no documents to parse.
    // Storing comes last, so a reply whose display throws isn't kept.
    draw(reply) {
      if (reply === NOTHING) return alertPopUp(text.alert_dir, text.no_list_in_this_category_dir);
      if (reply === 'rating missing' && filterType === tokens.filter_type_ratting_services)
        return tell('Rating missing!', text.alert_message_services, text.alert_ok_services);
      showReply(documentIn(reply), 'search', 2);
      keepReply(file, reply);
    },
  });
}

/**
 * Just the one property, so a caller can pass a plain object instead of a real event.
 */
type Key = Pick<KeyboardEvent, 'keyCode'>;

/** Without a key, the field's form was sent. */
const ENTER: Key = { keyCode: 13 };

function txtSearchFunction(key = ENTER, box = byId<HTMLInputElement>('txtSearch')): void {
  searchWords('textSearch', key, box);
}

function searchEventDir(key = ENTER, box = byId<HTMLInputElement>('searchmenu')): void {
  // The menu stays open when nothing was searched, so the user can go on typing.
  if (searchWords('textSearchMenu', key, box)) menuHide();
}

/**
 * Returns whether a search was started, not whether it found anything; the request isn't waited
 * for.
 */
function searchWords(type: SearchType, key: Key, box: HTMLInputElement | null): boolean {
  if (key.keyCode !== ENTER.keyCode || !box?.value.trim()) return false;
  box.blur();
  // The zeros for latitude and longitude count as not given, so the device's position is sent; the
  // unit and range go out as 0.
  filterSearch(type, 0, 0, 0, 0, 0, 0, 0);
  return true;
}

expose({ filterSearch, txtSearchFunction, searchEventDir });
