/*
 * Turns the blog section of an app's definition into links and opens the blog behind a link.
 * getBlog builds the links, and each of them names getBlogData as the operation to run with its
 * address and type. getBlogData then picks one of three ways: a feed shown by wordpresss_view, the
 * host's own reader, or a request to the service. The last way leaves its posts in
 * blog.blogxmldata, from where wordpress_view draws them.
 */
import { text } from '../catalogue/quorvel_language';
import { rowsOf } from '../pages/linkRows';
import { textIn } from '../platform/definition';
import { toaster } from '../platform/host';
import { jsonIn, listIn } from '../platform/json';
import { expose } from '../platform/operations';
import { askService, isAppAmong } from '../platform/service';
import { settings } from '../platform/settings';
import { keptText } from '../platform/stores';
import { RequestError } from '../platform/web';
import { alertPopUp, checkNetworkConnection } from '../shell/alerts';
import { restoreLanguage } from '../shell/language';
import { type Link, showLinks } from '../shell/links/linkList';
import { loadScreen } from '../shell/loadScreen';
import { pageSection } from '../shell/pageTypes';
import { blog, wordpress_view, wordpresss_view } from './blogPosts';
import { showFeed } from './feedReader';

declare module '../platform/operations' {
  interface Operations {
    getBlogData: typeof getBlogData;
  }
}

/** The blog page: its blogs, or the posts of the only one. */
export function getBlog(indexval: number): void {
  restoreLanguage();
  const section = pageSection('blog', indexval);
  // The ids are split at bare commas and not trimmed, so a blank after a comma becomes part of the
  // type and of the names looked up for it.
  const links = textIn(section, 'blog_id')
    .split(',')
    .flatMap((type) => blogsOf(section, type));
  showLinks(links, { tile: 'audio_list', singleAfter: 10, listAfter: 100 });
}

function blogsOf(section: Element | null, type: string): Link[] {
  // The image's name starts with a capital, except for tumbler: wordpress gives WordpressImageUrl
  // but wordpressIndex and wordpressLabel, while tumbler gives tumblerImageUrl.
  const iconType = type === 'tumbler' ? type : type.charAt(0).toUpperCase() + type.slice(1);
  const rows = rowsOf(`${type}Index`, `${iconType}ImageUrl`, `${type}Label`, type)(section);
  return rows.map((row) => ({ ...row, open: () => ['getBlogData', row.address, type] }));
}

/** Most apps have the service read their blogs; the settings name those that go another way. */
export async function getBlogData(address: string, type: string): Promise<void> {
  const siteFeed = isAppAmong(settings.blogSiteFeedApps) && `${address}/feed/?alt=rss`;
  // A fixed feed for this app wins over the site's own feed. When neither applies, siteFeed is
  // false and the next branches decide.
  const feed = settings.blogFixedFeeds[keptText('applicationID')] ?? siteFeed;
  // wordpresss_view takes JSON text, not a list, so the entries are written out again here.
  if (feed) await showFeed(feed, 30, (entries) => wordpresss_view(JSON.stringify(entries)));
  else if (isAppAmong(settings.blogReaderApps)) {
    // An address that the map doesn't hold goes to the reader unchanged.
    toaster.openRssReader(settings.blogReaderAddressMap[address] ?? address);
  } else if (checkNetworkConnection()) await loadPosts(address, type);
}

const loadPosts = (address: string, type: string): Promise<boolean> =>
  loadScreen({
    async load() {
      const fields = [
        ['type', type],
        ['link', address],
        ['isMedia', 1],
      ] as const;
      const posts = await askService({
        service: 'utility-soap',
        method: 'blogService',
        slash: 'namespace',
        fields,
      });
      // An answer that parses to something other than a list is thrown out here, before it can
      // replace the stored posts.
      const list = listIn(jsonIn(posts));
      if (!list) throw new Error('The answer is no list of posts');
      return JSON.stringify(list);
    },
    draw(posts) {
      // The posts must be stored first, since wordpress_view takes no argument and reads them from
      // there.
      blog.blogxmldata = posts;
      wordpress_view();
    },
    // For a blog that it can't read, the service answers the bare word "error".
    failed(error) {
      // Only a failed request with some other reply counts as lost. A reply of "error" with blanks
      // around it, or the exception thrown in load, leads to datanotfound_blog.
      const isLost = error instanceof RequestError && error.reply.trim() !== 'error';
      alertPopUp(text.alert_blog, isLost ? text.datafound_blog : text.datanotfound_blog);
    },
  });

expose({ getBlog, getBlogData });
