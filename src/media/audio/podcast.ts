/*
 * Fetches a podcast feed and hands its playable episodes to the player. `rssfeed` picks the
 * address, from the listing or from the page's podcast, and stores the cover in the session;
 * `MyWebservice_del` loads the feed and `parseXMLdelrssfeed` builds the track list. The cover
 * travels through the session and not as an argument, so it must be stored before loading starts.
 */
import { playableAddress } from '../../platform/addresses';
import { elementsIn, textIn } from '../../platform/definition';
import { expose } from '../../platform/operations';
import { rssItems } from '../../platform/outside/feed';
import { isAppAmong } from '../../platform/service';
import { settings } from '../../platform/settings';
import { session } from '../../platform/stores';
import { checkNetworkConnection } from '../../shell/alerts';
import { state } from '../../shell/state';
import { fetchMediaFeed } from '../requests';
import { listingAudio, unlessBlank } from './audioKeys';
import { loadTracks } from './loadTracks';
import { playAudio, shortDetail, shortTitle, trackList } from './player';

declare module '../../platform/operations' {
  interface Operations {
    rssfeed: typeof rssfeed;
    MyWebservice_del: typeof MyWebservice_del;
    parseXMLdelrssfeed: typeof parseXMLdelrssfeed;
  }
}

/** Plays a podcast of an audio page, or the feed of a listing, which has no cover. */
export async function rssfeed(indexval: number, position = 0): Promise<void> {
  if (!checkNetworkConnection()) return;
  const ofListing = listingAudio();
  // For a listing there is no section, hence no podcast, and the line that stores the cover then
  // clears the one left from before.
  const section = ofListing === null ? elementsIn(state.masterData, 'audio')[indexval] : null;
  const podcast = elementsIn(section, 'soundRss')[position];
  session.set('palyerSoundrssInnerImage', unlessBlank(textIn(podcast, 'palyerSoundrssInnerImage')));
  // The address may stand between line breaks and blanks in the definition.
  await MyWebservice_del((ofListing ?? textIn(podcast, 'soundRssFeedurl')).trim());
}

async function MyWebservice_del(address: string): Promise<void> {
  await loadTracks(() => fetchMediaFeed(address), parseXMLdelrssfeed);
}

/** Hands the feed's episodes to the player. */
function parseXMLdelrssfeed(feed: Document): void {
  // Apps on this list get titles without dates.
  const hasDates = !isAppAmong(settings.podcastNoDateAppIds);
  const tracks = rssItems(feed).flatMap(({ title, publishedDate, enclosure }) => {
    const address = playableAddress(enclosure ?? '');
    // An item without a playable enclosure is dropped. The title is cut to 31 characters and the
    // date to 50, with nothing between them.
    return address ? { text: shortTitle(title) + (hasDates ? shortDetail(publishedDate) : ''), address } : [];
  });
  playAudio({
    type: 'soundcloud',
    url: trackList(tracks),
    imageurl: session.get('palyerSoundrssInnerImage'),
  });
}

expose({ rssfeed, MyWebservice_del, parseXMLdelrssfeed });
