/** The direction in which a book's pages follow each other, and that of its chapters' text. */
import type { Book } from '@likecoin/epub-ts';
import { isFor } from './sheets';

type Direction = 'ltr' | 'rtl';

const isDirection = (text: string | null | undefined): text is Direction => text === 'ltr' || text === 'rtl';

/** Arabic, Persian, Hebrew, Urdu and their neighbours. */
const FROM_THE_RIGHT = /^(ar|ckb|dv|fa|he|iw|ps|sd|ug|ur|yi)\b/i;

/** A cover and a title page can stand before the first text. */
const FIRST_CHAPTERS = 4;

/**
 * The renderer goes by the package file alone, in which an EPUB 2 can't name a direction. There it follows from the
 * language, or from what the first chapters say.
 */
export async function settleDirection(book: Book): Promise<void> {
  const { metadata } = book.packaging;
  if (isDirection(metadata.direction)) return;
  const first = book.spine.spineItems.slice(0, FIRST_CHAPTERS);
  const load = async (href = '') => book.load(href, 'xhtml').catch(() => undefined);
  const isFromTheRight =
    FROM_THE_RIGHT.test(metadata.language ?? '') ||
    (await Promise.all(first.map(({ href }) => load(href)))).some(
      (page) => page instanceof Document && directionOf(page, []) === 'rtl',
    );
  metadata.direction = isFromTheRight ? 'rtl' : 'ltr';
}

/**
 * The pages of a chapter lie in the direction of its body. Where that isn't the book's, the renderer would begin at the
 * end and go backwards, so the text below the body takes the direction over.
 */
export function evenDirection(chapter: Document, rules: readonly CSSStyleRule[], ofBook: string): void {
  const own = directionOf(chapter, rules);
  const body = chapter.querySelector('body');
  if (!body || !own || own === ofBook) return;
  for (const child of body.children) if (!child.hasAttribute('dir')) child.setAttribute('dir', own);
  for (const element of [chapter.documentElement, body])
    element.style.setProperty('direction', ofBook, 'important');
}

function directionOf(chapter: Document, rules: readonly CSSStyleRule[]): Direction | undefined {
  const outer = [chapter.querySelector('body'), chapter.documentElement];
  const inSheets = (element: HTMLElement) =>
    [...rules].reverse().find((rule) => rule.style.direction !== '' && isFor(element, rule))?.style.direction;
  const said = outer.flatMap((element) =>
    element ? [element.style?.direction, inSheets(element), element.getAttribute('dir')?.toLowerCase()] : [],
  );
  return said.find(isDirection);
}
