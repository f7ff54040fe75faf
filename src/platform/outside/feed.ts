/** Reads RSS and Atom feeds: news, blogs, podcasts and video lists. */
import { escapeText, wordsOfMarkup } from '../markup';
import { baseOf, completeAddress, completeMarkup } from './feedAddresses';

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

/** The entries of a feed of either kind, in its order. */
export const feedEntries = (feed: Document): FeedEntry[] => [...rssItems(feed), ...atomEntries(feed)];

export const rssItems = (feed: Document): FeedEntry[] =>
  entriesNamed('item', feed).map((item) => {
    const { first, words } = fieldsOf(item);
    const guid = words('guid').trim();
    const isPage = /^https?:/i.test(guid) && first('guid')?.getAttribute('isPermaLink') !== 'false';
    const link = completeAddress(words('link') || (isPage ? guid : ''), item);
    // A page's markup is copied into the feed as it stands there.
    const markup = (name: string) => completeMarkup(rssMarkup(first(name)), link || baseOf(item));
    const [summary, content] = [markup('description'), markup('content:encoded')];
    return {
      title: rssTitle(words('title')),
      author: (words('dc:creator') || words('author')).trim(),
      publishedDate: words('pubDate') || words('dc:date'),
      updatedDate: '',
      link,
      guid,
      description: summary || content,
      content: content || summary,
      enclosure: addressIn(first('enclosure'), 'url'),
      ...mediaOf(item),
    };
  });

export const atomEntries = (feed: Document): FeedEntry[] =>
  entriesNamed('entry', feed).map((entry) => {
    const { all, first, words } = fieldsOf(entry);
    const link = (role: string) =>
      addressIn(
        all('link').find((candidate) => (candidate.getAttribute('rel') ?? 'alternate') === role),
        'href',
      );
    const markup = (name: string) => completeMarkup(atomMarkup(first(name)), baseOf(first(name)));
    const [summary, content] = [markup('summary'), markup('content')];
    const author = first('author') ?? fieldsOf(feed.documentElement).first('author');
    return {
      title: atomTitle(first('title')),
      author: author ? fieldsOf(author).words('name').trim() : '',
      publishedDate: words('published') || words('updated'),
      updatedDate: words('updated'),
      link: link('alternate') ?? '',
      guid: words('id').trim(),
      description: summary || content,
      content: content || summary,
      enclosure: link('enclosure'),
      ...mediaOf(entry),
    };
  });

function mediaOf(entry: Element): Pick<FeedEntry, 'thumbnail' | 'media' | 'mediaDescription'> {
  const { all, words } = fieldsOf(entry, entry.getElementsByTagName('*'));
  // Some feeds leave the prefix out.
  const addresses = (name: string) =>
    [...all(`media:${name}`), ...all(name)].map((element) => addressIn(element, 'url') ?? '');
  return {
    thumbnail: addresses('thumbnail')[0] ?? '',
    media: addresses('content'),
    mediaDescription: words('media:description'),
  };
}

const entriesNamed = (name: string, feed: Document): Element[] =>
  Array.from(feed.getElementsByTagNameNS('*', name));

/**
 * What an element holds, by the usual names: a feed may give its own elements a prefix, and those of others any. Only
 * its children count, because an entry may describe the feed that it came from in elements of the same names.
 */
function fieldsOf(element: Element, elements: Iterable<Element> = element.children) {
  const named = Array.from(elements, (field) => [nameOf(field, element.namespaceURI), field] as const);
  const all = (name: string) => named.flatMap(([own, field]) => (own === name ? field : []));
  const first = (name: string) => all(name)[0];
  return { all, first, words: (name: string) => first(name)?.textContent ?? '' };
}

function nameOf({ namespaceURI, localName, tagName }: Element, own: string | null): string {
  if (namespaceURI === own) return localName;
  const prefix = Object.keys(VOCABULARIES).find((known) =>
    namespaceURI?.includes(VOCABULARIES[known] as string),
  );
  return prefix ? `${prefix}:${localName}` : tagName;
}

const VOCABULARIES: Record<string, string> = {
  dc: '//purl.org/dc/',
  content: '//purl.org/rss/1.0/modules/content',
  media: '//search.yahoo.com/mrss',
};

function addressIn(element: Element | undefined, attribute: string): string | null {
  const address = element?.getAttribute(attribute) ?? null;
  return address === null ? null : completeAddress(address, element);
}

/** RSS has markup written as text; some feeds forget that. */
const rssMarkup = (element: Element | undefined): string =>
  (element?.firstElementChild ? element.innerHTML : element?.textContent) ?? '';

/** Atom says of each text whether it is plain, escaped markup, or markup as it stands. */
function atomMarkup(element: Element | undefined): string {
  const type = element?.getAttribute('type') ?? '';
  // The web view knows no prefixed element as HTML's.
  if (type.includes('xhtml')) {
    return (element?.firstElementChild ?? element)?.innerHTML.replace(/(<\/?)[\w-]+:(?=\w)/g, '$1') ?? '';
  }
  const text = element?.textContent ?? '';
  return type.includes('html') ? text : escapeText(text);
}

const atomTitle = (element: Element | undefined): string =>
  element?.getAttribute('type') === 'html'
    ? wordsOfMarkup(element.textContent ?? '')
    : (element?.textContent ?? '');

/** In RSS a title is plain text in some feeds and markup in others. It loses only what can't be meant as text. */
function rssTitle(title: string): string {
  if (!/[<&]/.test(title)) return title;
  const plainSigns = /<\/|<br\b/i.test(title) ? BUT_FORMATS : BUT_REFERENCES;
  return wordsOfMarkup(title.replace(plainSigns, (sign) => escapeText(sign)));
}

const BUT_REFERENCES = /<|&(?!#?\w+;)/g;
const BUT_FORMATS =
  /<(?!\/?(?:a|abbr|b|big|br|cite|code|em|font|i|q|s|small|span|strong|su[bp]|u|wbr)\b[^<]*>)|&(?!#?\w+;)/gi;
