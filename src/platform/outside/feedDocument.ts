/** Fetches feeds as they are on the web: many are written by hand or by templates, and are not quite XML. */
import { webAddress } from '../addresses';
import { parseXml } from '../definition';
import { EmptyAnswer } from '../emptyAnswer';
import { escapeText, wordsOfMarkup } from '../markup';
import { type Exchange, fetchReply } from '../web';
import { completeAddress } from './feedAddresses';

/** An answer has come, and there is no feed in it. */
export class UnreadableFeed extends EmptyAnswer {}

/**
 * The feed at an address that the app's owner has typed, often without "http://". One that names no site is a file of
 * the package. The feed's root names the address as `xml:base`.
 */
export async function fetchFeed(typed: string, exchange: Exchange = {}): Promise<Document> {
  const place = typed.trim().replace(/^(?:feed|itpc):(?:\/\/)?/i, '');
  const address = /^(?:\/\/|[^/]*[.:])/.test(place) ? webAddress(place) : place;
  const reply = await fetchReply(address, exchange, 'arraybuffer');
  const feed = readFeed(textOfReply(reply.response, reply.getResponseHeader('Content-Type') ?? ''));
  if (!feed) throw new UnreadableFeed(`No feed comes from ${address.split('?')[0]}`);
  const root = feed.documentElement;
  const base = reply.responseURL || address;
  root.setAttribute('xml:base', completeAddress(root.getAttribute('xml:base') ?? '', base) || base);
  return feed;
}

/**
 * Many feeds are not written as their server or their first line says. No other encoding gives valid UTF-8 by chance,
 * so that is tried first; then the feed is believed before its server, which often says the same of all its files.
 */
export function textOfReply(bytes: ArrayBuffer, type: string): string {
  const start = String.fromCharCode(...new Uint8Array(bytes.slice(0, 200)));
  const marked = { '\xff\xfe': 'utf-16le', '\xfe\xff': 'utf-16be' }[start.slice(0, 2)];
  const named =
    /<\?xml[^>]* encoding\s*=\s*["']([^"']+)/.exec(start) ?? /charset\s*=\s*["']?([^"';\s]+)/i.exec(type);
  for (const encoding of ['utf-8', marked ?? named?.[1] ?? 'windows-1252']) {
    try {
      return new TextDecoder(encoding, { fatal: encoding === 'utf-8' }).decode(bytes);
    } catch {
      // The feed is written otherwise, or in an encoding that the web view doesn't know.
    }
  }
  return new TextDecoder().decode(bytes);
}

/** The feed's document, mended where it has to be; null when the text is no feed. */
export function readFeed(text: string): Document | null {
  const feed = parseXml(text) ?? parseXml(mended(text));
  return feed && /^(?:rss|feed|rdf)$/i.test(feed.documentElement.localName) ? feed : null;
}

/**
 * Mends what XML doesn't forgive and feeds often have: a bare "&", HTML's names of signs, and prefixes that nothing
 * declares.
 */
function mended(text: string): string {
  const root = text.slice(Math.max(0, text.search(/<(?:\w+:)?(?:rss|feed|rdf)\b/i)));
  const plain = root.replace(NO_XML, (sign, kept) => kept ?? escapeText(wordsOfMarkup(sign)));
  const start = plain.slice(0, plain.indexOf('>'));
  const prefixes = Array.from(plain.matchAll(/[<\s]([a-z][\w-]*):[\w-]+[\s=/>]/gi), ([, prefix]) => prefix);
  const missing = Array.from(new Set(prefixes))
    .filter((prefix) => !/^xml/.test(prefix ?? '') && !start.includes(`xmlns:${prefix}=`))
    .map((prefix) => ` xmlns:${prefix}="${prefix}"`);
  return plain.replace(/^<[^\s/>]+/, (name) => name + missing.join(''));
}

/** A reference that XML doesn't know, or a bare "&"; and whole CDATA sections, in which both are plain text. */
const NO_XML = /(<!\[CDATA\[.*?(?:\]\]>|$))|&(?!(?:amp|lt|gt|quot|apos);)(?:#?\w+;)?/gs;
