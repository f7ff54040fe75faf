/*
 * Turns an audio section of the app definition into a menu of links, or follows the link directly
 * when there is just one of a suitable kind. `getaudio` splits the section's list of kinds, and
 * `SOURCES` gives for each kind the element to look for and the function that makes its row. A
 * link carries the name of an operation and its arguments, which the source modules use to find
 * their element again. Making rows also writes covers and the station kind to the session and
 * `state`, so it has to come before playing.
 */
import { elementsIn, joinedTextIn, textIn } from '../platform/definition';
import { expose } from '../platform/operations';
import { session } from '../platform/stores';
import { restoreLanguage } from '../shell/language';
import { type Link, linkTiles, linkTo, showLinks } from '../shell/links/linkList';
import { pageSection } from '../shell/pageTypes';
import { state } from '../shell/state';
import { named, unlessBlank } from './audio/audioKeys';
import { showAt } from './screens';

/** The audio page: a tile for each source. An only source that needs no screen of its own plays at once. */
export function getaudio(indexval: number): void {
  restoreLanguage();
  // From here on `listingAudio` gives null, so the sources read this page and not a listing's
  // address.
  session.set('fromServicePage', 'false');
  const section = pageSection('audio', indexval);
  const kinds = textIn(section, 'audioId').split(',');
  // Set before any link is followed, because `playAudio` reads it from `state`.
  state.enableAutoPlay = textIn(section, 'enableAutoPlay');
  const rows = kinds.flatMap((kind) => rowsOfKind(kind, section, indexval));
  // The joined kinds must equal one word. "soundRss" with one podcast plays at once, while
  // "soundRss,gaana" shows a menu even if only one row results.
  if (rows.length === 1 && PLAY_AT_ONCE.includes(kinds.join())) showLinks(rows);
  else showAt(1, linkTiles(rows, 'audio_list'));
}

const PLAY_AT_ONCE = ['customradio', 'soundCloud', 'soundRss', 'customPlayList'];

/** Making a row also keeps what the player will need of it. */
function rowsOfKind(kind: string, section: Element | null, page: number): Link[] {
  if (kind === 'dirble') return [dirbleRow(section, page)];
  // A word without an entry in the map gives no rows.
  const [tag, rowOf] = SOURCES.get(kind) ?? [];
  if (!tag || !rowOf) return [];
  // `position` counts all elements of the tag, also those whose row is dropped, so an opener finds
  // the same element by it.
  return elementsIn(section, tag).flatMap(
    (source, position) => rowOf((name) => textIn(source, name), page, position) ?? [],
  );
}

type RowMaker = (value: (name: string) => string, page: number, position: number) => Link | undefined;

const soundCloudRow: RowMaker = (value, page, position) => {
  const icon = value('soundCloudInnerImage');
  // There is one key for the page: a later source overwrites it, and one with a blank icon leaves
  // the earlier cover in place.
  if (icon !== ' ') session.set('soundcloud', icon);
  return linkTo(icon, named(value('soundCloudPlayList'), 'Sound Cloud'), 'soundcloud', page, position);
};

/** No host has a player for Beatport, so the playlist's own page opens. */
const beatportRow: RowMaker = (value) => {
  const [address, label] = [value('beatportUrl').trim(), named(value('beatPortPlaylistName'), 'Beatport')];
  return address ? linkTo(value('beatPortImageUrl'), label, 'openWebPage', address) : undefined;
};

/**
 * The link carries the artist and the type themselves, so no page or position is needed to look
 * them up.
 */
const spotifyRow: RowMaker = (value) =>
  linkTo(
    value('soundSpotifyRssInnerImage'),
    value('spotifyrssPlaylist'),
    'spotifyyy',
    value('spotifyrssFeedArtist'),
    value('spotifyType'),
  );

const podcastRow: RowMaker = (value, page, position) =>
  linkTo(value('soundRssInnerImage'), named(value('soundRssPlayList'), 'RSS'), 'rssfeed', page, position);

const playlistRow: RowMaker = (value, page, position) => {
  session.set(`coverImage${position}`, named(value('audioCustomBgImage'), ''));
  const label = named(value('audioCustomPlayList'), 'Custom');
  return linkTo(value('soundCustomInnerImage'), label, 'custom', page, position);
};

const stationRow: RowMaker = (value, page, position) => {
  // The rows share this one field, so after the menu is made it holds the kind of the last
  // station, which `customRadio` then sends.
  state.plsType = value('plsType');
  const icon = value('soundRadioRssInnerImage');
  // Literal CDATA sections and apostrophes are removed before the length is checked:
  // "Joe's<![CDATA[x]]> FM" becomes "Joes FM", and a name with fewer than two characters left
  // becomes "Radio".
  const name = named(
    value('radiorssPlaylist')
      .replace(/<!\[CDATA\[.*\]\]>/g, '')
      .replaceAll("'", ''),
    'Radio',
  );
  const cover = unlessBlank(value('playerSoundRadioRssInnerImage'));
  // The arguments after the operation's name must keep the order of the parameters of
  // `customRadio`.
  return linkTo(
    icon === ' ' ? 'images/sound_Cradio_icon.png' : icon,
    name,
    'customRadio',
    page,
    name,
    cover,
    position,
  );
};

/**
 * The store's word is the prefix of its field names: "gaana" reads `gaanaImage` and `gaanaName`.
 */
const storeRow =
  (store: string): RowMaker =>
  (value) =>
    linkTo(value(`${store}Image`), value(`${store}Name`), 'openWebPage', value('link'));

/** One row serves all entries of the radio directory. */
function dirbleRow(section: Element | null, page: number): Link {
  const label = named(joinedTextIn(section, 'audioRadioPlayList'), 'Dirble');
  return linkTo(joinedTextIn(section, 'soundRadioInnerImage'), label, 'dirbleListValue', page);
}

/** By their word in `audioId`: the element of each source, and its row. */
const SOURCES = new Map<string, [tag: string, row: RowMaker]>([
  ['soundCloud', ['soundCloud', soundCloudRow]],
  ['beatPort', ['beatPort', beatportRow]],
  ['spotifyradio', ['customSpotify', spotifyRow]],
  ['soundRss', ['soundRss', podcastRow]],
  ['customPlayList', ['custom', playlistRow]],
  ['customradio', ['customRadio', stationRow]],
  ['gaana', ['gaana', storeRow('gaana')]],
  ['saavn', ['saavn', storeRow('saavn')]],
  ['raaga', ['raaga', storeRow('raaga')]],
]);

expose({ getaudio });
