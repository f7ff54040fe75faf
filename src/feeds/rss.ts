/*
 * Shows the RSS feeds of a page and the items in them. A tapped feed leads by operation name to
 * `newRssPage`, which reads at most 100 entries and has each drawn by `item`. The cards in turn
 * name `shareRssLink` and `openRssLink` in their taps, so these names must stay exposed as they
 * are spelled.
 */
import { text } from '../catalogue/quorvel_language';
import '../media/shareRssLink';
import { rowsOf } from '../pages/linkRows';
import { hostRequest, toaster } from '../platform/host';
import { html, type Markup, tap } from '../platform/markup';
import { expose } from '../platform/operations';
import type { FeedEntry } from '../platform/outside/feed';
import { isAppAmong } from '../platform/service';
import { settings } from '../platform/settings';
import { checkNetworkConnection } from '../shell/alerts';
import { plugins } from '../shell/host/plugins';
import { restoreLanguage } from '../shell/language';
import { type Link, showLinks } from '../shell/links/linkList';
import { pageSection } from '../shell/pageTypes';
import { card, foldedName, iconButton, subheading } from '../ui';
import { itemDescription } from './descriptions';
import { showFeed, showFeedList } from './feedReader';
import { openOutside, withoutLinks } from './outside';

declare module '../platform/operations' {
  interface Operations {
    newRssPage: typeof newRssPage;
    openRssLink: typeof openRssLink;
  }
}

/** The RSS page: its feeds, or the items of the only one. */
export function getRSSFeed(indexval: number): void {
  restoreLanguage();
  hostRequest('removewebsite:');
  const feeds = rowsOf('rssFieldrow', 'rssIconImage', 'rssLabel', 'link')(pageSection('rss', indexval));
  showLinks(
    feeds.map((feed): Link => ({ ...feed, open: () => ['newRssPage', feed.address] })),
    { tile: 'audio_list', singleAfter: 10, listAfter: 100 },
  );
}

export async function newRssPage(address: string): Promise<void> {
  // Apps on this list leave the feed to the host's reader, and nothing is fetched here.
  if (isAppAmong(settings.rssReaderApps)) return toaster.openRssReader(address);
  await showFeed(address, 100, (entries) => showFeedList(entries, item));
}

/**
 * An entry without a link gets neither a share button nor a tap. The words of its description hold
 * no links of their own, because the whole card is the target.
 */
function item({ title, author, publishedDate, link, content }: FeedEntry): Markup {
  const share = { icon: 'icon-share', label: text.share_event, classes: 'share-icon' };
  return card(
    html`<div class="ui-line"><div class="time quiet ui-grow" dir="auto">${publishedDate}</div>${link && iconButton({ ...share, tap: tap('shareRssLink', link) })}</div>
${subheading(foldedName(title))}${author && foldedName(author, { classes: 'quiet' })}
<div class="rssContent feed-text" dir="auto">${withoutLinks(itemDescription(content))}</div>`,
    { classes: 'review_page_details', tap: link ? tap('openRssLink', link) : undefined },
  );
}

function openRssLink(link: string): void {
  // Videos and websites both need the network, so this comes before the choice between them.
  if (!checkNetworkConnection()) return;
  // `yt:video:abc` splits at the colons into three parts, and the third, `abc`, is the video's id.
  if (link.includes('yt:video:')) plugins.youtube.show({ videoid: link.split(':')[2] ?? '', videoInfo: '' });
  else openOutside(link);
}

expose({ getRSSFeed, newRssPage, openRssLink });
