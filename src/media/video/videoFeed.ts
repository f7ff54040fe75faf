/*
 * Turns a video feed into a list of playable, shareable rows. `rssView` fetches the document and
 * hands it to `parseVideoRssFeed`, which picks one address for each item and draws the rows.
 */
import { playableAddress } from '../../platform/addresses';
import { tap } from '../../platform/markup';
import { expose } from '../../platform/operations';
import { rssItems } from '../../platform/outside/feed';
import { pause } from '../../platform/pause';
import { checkNetworkConnection } from '../../shell/alerts';
import { loadScreen } from '../../shell/loadScreen';
import { tellLost } from '../../ui/tellLost';
import { fetchMediaFeed } from '../requests';
import { showList } from '../screens';
import { still, videoList, videoRow } from './videoRow';

declare module '../../platform/operations' {
  interface Operations {
    rssView: typeof rssView;
    MyWebservice_delVider: typeof MyWebservice_delVider;
    parseVideoRssFeed: typeof parseVideoRssFeed;
  }
}

/** Lists the videos of a feed after a second, or when a slower one has come. */
async function rssView(url: string, _index?: number): Promise<void> {
  await loadScreen({
    // Both must finish: a feed that takes 300 ms appears after 1000, one that takes 2500 appears
    // after 2500. A failed fetch rejects at once, without waiting for the pause.
    load: () => Promise.all([MyWebservice_delVider(url), pause(1000)]),
    draw: ([feed]) => parseVideoRssFeed(feed),
    failed(error) {
      if (checkNetworkConnection()) tellLost(error);
    },
  });
}

const MyWebservice_delVider = (path: string): Promise<Document> => fetchMediaFeed(path);

function parseVideoRssFeed(feed: Document): void {
  if (!checkNetworkConnection()) return;
  const rows = rssItems(feed).flatMap(({ title, publishedDate, thumbnail, media, guid }) => {
    // The second media entry is preferred, then the first, then the guid; the first that yields a
    // playable address wins.
    const address = [media[1], media[0], guid].map((one) => playableAddress(one ?? '')).find(Boolean);
    // An empty array makes `flatMap` leave the item out, so the list can be shorter than the feed.
    if (!address) return [];
    const play = tap('openRssVideo', address);
    return videoRow({ picture: still(thumbnail), title, date: publishedDate, play, shared: address });
  });
  showList(videoList(rows));
}

expose({ rssView, MyWebservice_delVider, parseVideoRssFeed });
