/*
 * Draws lists of blog posts and the screen of a single post. Two sources feed the same rows:
 * wordpress_view reads the JSON kept in blog.blogxmldata, and wordpresss_view gets a feed's
 * entries as its argument. Both map a post to postRow and leave the drawing, or the notice for an
 * empty list, to showPosts. A tap opens the post's website; a stored post without a link opens
 * detail_screen, which finds it again by its position in the stored JSON.
 */
import { text } from '../catalogue/quorvel_language';
import { websiteOf } from '../platform/addresses';
import { memberAt, textAt } from '../platform/json';
import { type Content, html, type Markup, tap, wordsOfMarkup } from '../platform/markup';
import { expose } from '../platform/operations';
import { isAppAmong } from '../platform/service';
import { settings } from '../platform/settings';
import { openScreen } from '../shell/appendHtml';
import { card, emptyState, foldedName, heading, screen, subheading } from '../ui';
import { addHttpInLink, beginningOf, postMarkup, postText } from './descriptions';
import { showFeedList } from './feedReader';
import { formatted, openOutside, withoutLinks } from './outside';

declare module '../platform/operations' {
  interface Operations {
    wordpress_view: typeof wordpress_view;
    wordpresss_view: typeof wordpresss_view;
    openBlogLink: typeof openBlogLink;
    detail_screen: typeof detail_screen;
  }
}

/** The service's last list of posts, as JSON. */
export const blog = { blogxmldata: '[]' };

/** The posts that the service has read. One without a link has a screen of its own. */
export function wordpress_view(): void {
  showPosts(posts(), (post, position) => {
    const link = textAt(post, 'link');
    // An empty smalldesc still counts as a short form, so the row then has no words. Only a
    // missing one falls back to the first 500 letters of desc.
    const hasShortForm = memberAt(post, 'smalldesc') !== undefined;
    const words = hasShortForm ? textAt(post, 'smalldesc') : beginningOf(textAt(post, 'desc'), 500);
    // The position is valid only for the list in blog.blogxmldata, so that list must not change
    // while its rows can be tapped.
    const open = link ? tap('openBlogLink', link) : tap('detail_screen', position);
    return postRow(textAt(post, 'pubdate'), titleOf(post), withoutLinks(words), open);
  });
}

/** The posts of a feed, whose entries come as JSON. */
export function wordpresss_view(entries: string): void {
  // Apps that read a site's own feed keep its markup; for the others the content is reduced to
  // plain words.
  const keepsMarkup = isAppAmong(settings.blogSiteFeedApps);
  showPosts(JSON.parse(entries), (entry) => {
    const [link, content] = [textAt(entry, 'link'), textAt(entry, 'content')];
    // The content is shortened before its links are dealt with. postText returns a string that may
    // hold decoded tags, so it must not be turned into Markup on the way to the row.
    const words = keepsMarkup ? withoutLinks(postMarkup(content)) : postText(content);
    // These entries are not stored, so detail_screen could not find one by position. Without a
    // link the row has no tap.
    const open = link ? tap('openBlogLink', link) : undefined;
    return postRow(textAt(entry, 'publishedDate'), textAt(entry, 'title'), words, open);
  });
}

const postRow = (date: string, title: string, words: Content, open?: Markup): Markup =>
  card(
    html`<div class="time quiet" dir="auto">${date.trim()}</div>${subheading(foldedName(title))}<div class="feed-text" dir="auto">${words}</div>`,
    { classes: 'review_page', tap: open },
  );

function showPosts(list: unknown[], rowOf: (post: unknown, position: number) => Markup): void {
  // An empty list never reaches showFeedList; the notice gets a screen of its own.
  if (list.length > 0) return showFeedList(list, rowOf);
  const nothing = emptyState({ icon: 'icon-blog', text: text.datanotfound_blog });
  openScreen(screen({ classes: 'feed-list page-text' }, nothing));
}

function openBlogLink(link: string): void {
  openOutside(link);
}

/** A post's own picture takes the place of its text. The pictures within a text are hidden. */
function detail_screen(position: number): void {
  const post = posts()[position];
  // Becomes the empty text when the post has no picture, and that decides both the body and the
  // class below.
  const picture = addHttpInLink(textAt(post, 'contentImg'));
  const body = formatted(picture || textAt(post, 'desc'), (link, address) => {
    // Telephone and mail addresses are kept as written, in capitals too. For anything else
    // websiteOf decides, and an empty result leaves the link without an href from here.
    const kept = /^(tel|mailto):/i.test(address) ? address : websiteOf(address);
    if (kept) link.setAttribute('href', kept);
  });
  const detail = card(
    html`${heading(titleOf(post))}<div class="mytext feed-text ${picture && 'post-picture'}" dir="auto">${body}</div>`,
    { classes: 'review_page_details blog-details-new' },
  );
  openScreen(screen({ classes: 'blog-post' }, detail));
}

/**
 * Parses anew on each call, so a tap sees what is stored at that moment. The initial "[]" makes it
 * an empty list before the first load.
 */
const posts = (): unknown[] => JSON.parse(blog.blogxmldata);
/** Only its words: a title stands outside the box that keeps a stranger's styles in. */
const titleOf = (post: unknown): string => wordsOfMarkup(textAt(post, 'title') || textAt(post, 'authur'));

expose({ wordpress_view, wordpresss_view, openBlogLink, detail_screen });
