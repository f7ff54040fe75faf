/** The short forms of a feed entry's content, for the lists. Those that are markup still have to be cleaned. */
import { parsedMarkup } from '../platform/cleaning';
import { wordsOfMarkup } from '../platform/markup';
import { expose } from '../platform/operations';

declare module '../platform/operations' {
  interface Operations {
    addHttpInLink: typeof addHttpInLink;
  }
}

/** The beginning of an RSS item. */
export const itemDescription = (content: string): string =>
  beginningOf(withoutMarker(content), 200).replace(/<(\/?)div\b[^>]*>/gi, '<$1p>');

/** The beginning of a post from a site's own feed. */
export const postMarkup = (content: string): string => beginningOf(withoutMarker(content), 500);

/** So many letters of a text, with the markup and the pictures among them. A picture counts as a few words. */
export function beginningOf(markup: string, length: number): string {
  const body = parsedMarkup(markup);
  const rest = document.createRange();
  const nodes = document.createNodeIterator(body, NodeFilter.SHOW_TEXT | NodeFilter.SHOW_ELEMENT);
  let left = length;
  for (let node = nodes.nextNode(); node && left > 0; node = nodes.nextNode()) {
    const size = node instanceof Text ? node.length : node.nodeName === 'IMG' ? 50 : 0;
    if (size > 0) rest.setStart(node, node instanceof Text ? Math.min(size, left) : 0);
    left -= size;
  }
  if (left > 0) return body.innerHTML;
  rest.setEndAfter(body.lastChild as Node);
  rest.deleteContents();
  return body.innerHTML;
}

/** Some blogs wrap each post in a block that only marks it. */
const withoutMarker = (markup: string): string =>
  /^<div\b[^>]*\sid=["']?marker-[^>]*>(.*)<\/div>$/is.exec(markup)?.[1] ?? markup;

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
