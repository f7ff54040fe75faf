/** Reads RSS and Atom feeds: news, blogs, podcasts and video lists. */
import { childrenIn, elementsIn, textIn } from '../definition';
import { escapeText, wordsOfMarkup } from '../markup';
import { fetchDocument } from '../web';

/** An item of RSS or an entry of Atom. What it lacks is the empty text; dates stay as the feed writes them. */
export interface FeedEntry {
  /** Plain text, untrimmed. */
  title: string;
  author: string;
  publishedDate: string;
  updatedDate: string;
  link: string;
  guid: string;
  /** The summary, and the whole body where the feed has one. Both are a stranger's markup: show them by `clean`. */
  description: string;
  content: string;
  /** The address of the attached file; null for an entry without one. */
  enclosure: string | null;
  /** What Media RSS adds: a picture, the address of each version of the medium, and plain words about it. */
  thumbnail: string;
  media: string[];
  mediaDescription: string;
}

/** The first entries of the feed at an address. Rejects when no XML document comes from there. */
export async function loadFeed(address: string, limit?: number): Promise<FeedEntry[]> {
  return feedEntries(await fetchDocument(address.trim())).slice(0, limit);
}

/** The entries of a feed of either kind, in its order. */
export const feedEntries = (feed: Document): FeedEntry[] => [...rssItems(feed), ...atomEntries(feed)];

export const rssItems = (feed: Document): FeedEntry[] =>
  elementsIn(feed, 'item').map((item) => {
    const description = textIn(item, 'description');
    return {
      title: textIn(item, 'title'),
      author: (textIn(item, 'dc:creator') || textIn(item, 'author')).trim(),
      publishedDate: textIn(item, 'pubDate') || textIn(item, 'dc:date'),
      updatedDate: '',
      link: textIn(item, 'link').trim(),
      guid: textIn(item, 'guid').trim(),
      description,
      content: textIn(item, 'content:encoded') || description,
      enclosure: elementsIn(item, 'enclosure')[0]?.getAttribute('url') ?? null,
      ...mediaOf(item),
    };
  });

export const atomEntries = (feed: Document): FeedEntry[] =>
  elementsIn(feed, 'entry').map((entry) => {
    // Children only: an entry may describe the feed that it came from in elements of the same names.
    const child = (name: string) => childrenIn(entry, name)[0];
    const words = (name: string) => child(name)?.textContent ?? '';
    const link = (role: string) =>
      childrenIn(entry, 'link')
        .find((candidate) => (candidate.getAttribute('rel') ?? 'alternate') === role)
        ?.getAttribute('href');
    const [summary, content] = [markupOf(child('summary')), markupOf(child('content'))];
    return {
      title: plainTextOf(child('title')),
      author: textIn(child('author') ?? childrenIn(feed.documentElement, 'author')[0], 'name').trim(),
      publishedDate: words('published') || words('updated'),
      updatedDate: words('updated'),
      link: link('alternate')?.trim() ?? '',
      guid: words('id').trim(),
      description: summary || content,
      content: content || summary,
      enclosure: link('enclosure') ?? null,
      ...mediaOf(entry),
    };
  });

function mediaOf(entry: Element): Pick<FeedEntry, 'thumbnail' | 'media' | 'mediaDescription'> {
  // Some feeds leave the prefix out.
  const addresses = (name: string) =>
    elementsIn(entry, '*')
      .filter(({ tagName }) => tagName === name || tagName === `media:${name}`)
      .map((element) => element.getAttribute('url') ?? '');
  return {
    thumbnail: addresses('thumbnail')[0] ?? '',
    media: addresses('content'),
    mediaDescription: textIn(entry, 'media:description'),
  };
}

/** Atom says of each text whether it is plain, escaped markup, or markup as it stands. */
function markupOf(element: Element | undefined): string {
  const type = element?.getAttribute('type') ?? '';
  if (type.includes('xhtml')) return (element?.firstElementChild ?? element)?.innerHTML ?? '';
  const text = element?.textContent ?? '';
  return type.includes('html') ? text : escapeText(text);
}

function plainTextOf(element: Element | undefined): string {
  const text = element?.textContent ?? '';
  if (element?.getAttribute('type') !== 'html') return text;
  return wordsOfMarkup(text);
}
