/** The short forms of a feed entry's content, for the lists. Those that are markup still have to be cleaned. */

import { parsedMarkup } from '../platform/cleaning';
import { wordsOfMarkup } from '../platform/markup';
import { expose } from '../platform/operations';

declare module '../platform/operations' {
  interface Operations {
    addHttpInLink: typeof addHttpInLink;
  }
}

/** The beginning of an RSS item, without a picture or a link that the cut has left open. */
export function itemDescription(content: string): string {
  const paragraphs = withoutMarker(content.slice(0, 200)).replace(/<(\/?)div\b[^>]*>/gi, '<$1p>');
  return beforeOpenTag(beforeOpenTag(paragraphs, '<img'), '<a');
}

function beforeOpenTag(markup: string, start: '<img' | '<a'): string {
  const rest = markup.replace(new RegExp(`${start}[^>]*>`, 'g'), '');
  return rest.includes(start) ? rest.slice(0, rest.indexOf(start)) : markup;
}

/** Some blogs wrap each post in a block that only marks it. */
const withoutMarker = (markup: string): string =>
  /^<div\b[^>]*\sid=["']?marker-[^>]*>(.*)<\/div>$/is.exec(markup)?.[1] ?? markup;

/** A post of a site's own feed. A long one ends before the last end tag of its first 1000 characters. */
export function postMarkup(content: string): string {
  const markup = withoutMarker(content);
  if (markup.length <= 500) return markup;
  const start = markup.slice(0, 1000);
  return start.includes('</') ? start.slice(0, start.lastIndexOf('</')) : start;
}

/** A post as plain words. Decoding may bring tags back, so it must never be taken for markup. */
export function postText(content: string): string {
  const words = content
    .replaceAll('&lt;', '<')
    .replaceAll('&gt;', '>')
    .replace(/&nbsp;|<[^>]*>/gi, '');
  return wordsOfMarkup(words.replaceAll('<', '&lt;')).slice(0, 500);
}

/** The app's pages are files, where a picture's address that begins with "//" would be a file too. */
export function addHttpInLink(markup?: string | null): string {
  if (!markup || markup.length < 2) return '';
  const address = parsedMarkup(markup).querySelector('img')?.getAttribute('src');
  return address?.startsWith('//') ? markup.replace('//', 'http://') : markup;
}

expose({ addHttpInLink });
