/** Categories that stand for a feed. Its texts are a stranger's: they are shown as text, or cleaned. */
import { text } from '../../../catalogue/quorvel_language';
import { clean } from '../../../platform/cleaning';
import { html, type Markup, tap } from '../../../platform/markup';
import { expose } from '../../../platform/operations';
import { feedEntries } from '../../../platform/outside/feed';
import { fetchFeed, UnreadableFeed } from '../../../platform/outside/feedDocument';
import { keptText, persistent } from '../../../platform/stores';
import { stayingHere } from '../../../platform/visits';
import { loadScreen } from '../../../shell/loadScreen';
import { showPager } from '../pager/pager';
import { slideOf } from '../pager/slides';
import { listRow, showList } from './listScreen';

/**
 * Merges these names into the shared Operations interface. A tap names its operation as text, so
 * renaming one means changing it here, in the call to expose at the end and in the rows that name
 * it.
 */
declare module '../../../platform/operations' {
  interface Operations {
    rss_parse: typeof rss_parse;
    rssShow: typeof rssShow;
    rssNwes_cat: typeof rssNwes_cat;
    rssShow_listing_cat: typeof rssShow_listing_cat;
    rssNewDetail: typeof rssNewDetail;
    openFeedRow: typeof openFeedRow;
  }
}

async function withFeed(address: string, draw: (feed: Document) => void, into?: Element): Promise<void> {
  // Taken before the load starts, as a failure may arrive after the reader has moved on.
  const isHere = stayingHere();
  await loadScreen({
    load: () => fetchFeed(address),
    draw,
    into,
    // A tab stays in its holder below later screens, which its alert must not interrupt.
    failed: (error) =>
      (!into || isHere()) &&
      window.alert(error instanceof UnreadableFeed ? text.datanotfound_blog : 'error!'),
  });
}

/** Loads a feed into a tab of the home. */
export async function rss_parse(address: string, tabSlide: Element, loadNumber: number, catId: string) {
  // Loads for number 0 alone; with another number nothing is fetched and the promise simply
  // resolves.
  if (loadNumber === 0) await withFeed(address, (feed) => rssShow(feed, tabSlide, catId, address), tabSlide);
}

function rssShow(feed: Document, tabSlide: Element, catId: string, address: string): void {
  persistent.set('xml_rss', address);
  // The marks repeat those of the hidden placeholder row that these rows replace. The home looks
  // for such a row when a tab is shown, so returning to a filled tab fetches its feed again; a tab
  // whose feed had no entries has no such row left.
  const marks = html`index_rss_flag="rss" url="${address}" catid="${catId}" url_no="1"`;
  const list = tabSlide.querySelector('ul');
  if (list) list.innerHTML = feedRows(feed, catId, address, marks).join('');
}

export const rssNwes_cat = (address: string, catId: string): Promise<void> =>
  withFeed(address, (feed) => rssShow_listing_cat(feed, catId, address));

/**
 * Without an address the last one kept is used. Either way it is stored again, since rssNewDetail
 * takes the feed to open from that store alone.
 */
function rssShow_listing_cat(feed: Document, catId: string, address = keptText('xml_rss')): void {
  showList(feedRows(feed, catId, address));
  persistent.set('xml_rss', address);
}

const feedRows = (feed: Document, catId: string, address: string, marks?: Markup): Markup[] =>
  feedEntries(feed).map(({ title, publishedDate }, position) =>
    listRow(html`class="rss" index="${position}" ${marks} ${tap('openFeedRow', address, catId, position)}`, {
      heading: title,
      date: publishedDate,
    }),
  );

/** Another tab's feed may have been drawn since this row was. */
function openFeedRow(address: string, catId: string, position: number): Promise<void> {
  // Has to come before rssNewDetail, which reads the address from the store as soon as it is
  // called.
  persistent.set('xml_rss', address);
  return rssNewDetail(catId, position);
}

/**
 * The feed is fetched anew, and the position counts among its entries as they stand now. showPager
 * keeps it within range: position 9 in a feed that now has 6 entries opens the one at 5.
 */
const rssNewDetail = (_catId: string, position: number): Promise<void> =>
  withFeed(keptText('xml_rss'), (feed) => {
    const slides = feedEntries(feed).map(({ title, publishedDate, description }, index) =>
      slideOf(
        html`index="${index}"`,
        { heading: title, dateLine: publishedDate },
        html`<div class="news-content prose of-feed">${clean(description)}</div>`,
      ),
    );
    showPager('feed', slides, position);
  });

expose({ rss_parse, rssShow, rssNwes_cat, rssShow_listing_cat, rssNewDetail, openFeedRow });
