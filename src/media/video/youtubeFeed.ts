/** A user's videos from YouTube's older feeds, which are listed here, fifty at a time. */

import { text } from '../../catalogue/quorvel_language';
import { type Markup, tap } from '../../platform/markup';
import { expose } from '../../platform/operations';
import { atomEntries, type FeedEntry } from '../../platform/outside/feed';
import { settings } from '../../platform/settings';
import { fetchDocument } from '../../platform/web';
import { alertPopUp } from '../../shell/alerts';
import { loadScreen } from '../../shell/loadScreen';
import { keepWithPage } from '../../shell/navigation/keptValues';
import { tellLost } from '../../ui/tellLost';
import { youtubeStill } from '../../ui/youtube';
import { showList, showMoreButton } from '../screens';
import { still, videoList, videoRow } from './videoRow';
import { videoState } from './videoState';

declare module '../../platform/operations' {
  interface Operations {
    CallYouTubeDATA: typeof CallYouTubeDATA;
    CreateYouTubeScreen: typeof CreateYouTubeScreen;
    showmore_YouTube: typeof CallYouTubeDATA;
  }
}

/** The signs that the host's player takes in no text. */
export const RESERVED = /[&/\\#,+()$~%.'":*?<>{}]/g;

/**
 * Serves both as the size asked for and as the mark of a full page, so the two can't drift apart.
 */
const PAGE_SIZE = 50;

/** The number of the entry with which the next page of the open list begins. */
const older = { nextEntry: 1 };
// The object itself is handed over, so later code changes its field and never puts a new object in
// its place.
keepWithPage(older);

export function openOlderFeed(name: string): Promise<void> {
  // Each newly opened list counts from 1 again; without this it would go on from where the last
  // one ended.
  older.nextEntry = 1;
  return CallYouTubeDATA(feedOf(name, 'subscriptions?v=2.1'), name);
}

/** Fetches a page, whose rows take the place of those on screen. */
async function CallYouTubeDATA(address: string, name: string): Promise<void> {
  await loadScreen({
    async load() {
      const feed = await fetchDocument(address);
      // A document with another root would otherwise pass for a feed without entries. Throwing
      // makes the load fail instead.
      if (feed.documentElement.localName !== 'feed') throw new Error('The reply is no feed');
      return atomEntries(feed);
    },
    draw(entries) {
      videoState.htmlnewvideo = entries.map(entryRow);
      // Must come before the screen is built, which reads the number for its button: after a first
      // page of 50 it is 1 + 50 = 51.
      older.nextEntry += entries.length;
      CreateYouTubeScreen(address, name);
    },
    failed: tellLost,
  });
}

function CreateYouTubeScreen(_address: string, name: string): void {
  const rows = videoState.htmlnewvideo;
  // An empty page brings an alert and no new list.
  if (rows.length === 0) return alertPopUp(text.serverresponse_video, text.datanotserver_video);
  const next = feedOf(name, `uploads?start-index=${older.nextEntry}&max-results=${PAGE_SIZE}&v=2`);
  // Fewer than 50 rows mean the end, so there is no button. Exactly 50 get one even if nothing
  // follows; the next page is then empty and ends in the alert.
  const more =
    rows.length >= PAGE_SIZE && showMoreButton(text.showmore_video, tap('showmore_YouTube', next, name));
  showList(videoList(rows, more));
}

function entryRow({ guid, title, publishedDate, updatedDate, mediaDescription }: FeedEntry): Markup {
  // The id is the fourth part between colons: "tag:x:video:abc" gives "abc". With fewer parts it
  // is empty.
  const id = guid.split(':')[3] ?? '';
  return videoRow({
    picture: still(youtubeStill(id, 'default')),
    title,
    about: `${mediaDescription} ${publishedDate}`,
    date: updatedDate.split('T')[0],
    play: tap('playYoutubeSong', id, `${title}${publishedDate}${updatedDate}`.replace(RESERVED, '')),
    shared: id,
  });
}

/**
 * Only the name is encoded. The feed part brings its own "?" and "&", which have to stay as they
 * are.
 */
const feedOf = (name: string, feed: string): string =>
  `${settings.youtubeFeedApi}/feeds/api/users/${encodeURIComponent(name)}/${feed}`;

// The button runs the same fetch with a finished address, and so passes by the reset in
// `openOlderFeed`.
expose({ CallYouTubeDATA, CreateYouTubeScreen, showmore_YouTube: CallYouTubeDATA });
