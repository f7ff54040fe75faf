import type { Book, Section } from '@likecoin/epub-ts';
import { evenDirection } from './direction';
import { parsed, sheetsOf } from './sheets';
import { growInlineSizes, growingSizes, setTextSize } from './textSize';

interface Preparation {
  /** The size of the text (em), as long as the reader has chosen one. */
  fontSize(): string | undefined;
  /** What stands in the place of a chapter that the file lacks: without one, the renderer would never turn a page again. */
  missing: string;
}

/**
 * Prepares each chapter before it is laid out. Call it before the book is rendered: whatever the renderer adds afterwards
 * moves the place that it has just looked up.
 */
export function prepareChapters(book: Book, { fontSize, missing }: Preparation): void {
  const sheetsIn = sheetsOf(book);
  book.spine.hooks.content.register(async (chapter: Document, section: Section) => {
    const size = fontSize();
    if (size) chapter.querySelector('body')?.style.setProperty('font-size', size);
    if (size) setTextSize(chapter, size);
    const { layout, direction } = book.packaging.metadata;
    // The pages of a picture book are drawings whose every place is fixed.
    if (layout === 'pre-paginated') return;

    const places = [...chapter.querySelectorAll('link[rel~="stylesheet" i], style')];
    const read = sheetsIn(section);
    const sheets = await Promise.all(
      places.map((place) => (place.localName === 'style' ? parsed(place.textContent ?? '') : read(place))),
    );
    for (const [at, sheet] of sheets.entries()) {
      const sizes = sheet && growingSizes(sheet);
      // Right behind its sheet, so that the later ones go on overruling it.
      if (sizes) places[at]?.after(sheetLink(chapter, sizes));
    }
    for (const element of chapter.querySelectorAll<HTMLElement>('[style]')) growInlineSizes(element);
    evenDirection(
      chapter,
      sheets.flatMap((sheet) => sheet ?? []),
      direction ?? '',
    );
    chapter.querySelector('head')?.prepend(sheetLink(chapter, WITHIN_THE_PAGE));
  });
  const replaceMissing = () =>
    book.spine.each((section) => {
      const load = section.load.bind(section);
      section.load = (request = book.load.bind(book), signal) =>
        load(async (...address) => {
          const page = await request(...address).catch((error) => {
            if (signal?.aborted) throw error;
          });
          return isFound(page) ? page : noticePage(missing);
        }, signal);
    });
  book.opened.then(replaceMissing, () => {});
}

/**
 * What is wider than a page would be printed over the text of the following ones. It comes first, so a book's own rules
 * win, but for lines of program text, which hardly any book lets wrap.
 */
const WITHIN_THE_PAGE = `body{overflow-wrap:anywhere}pre{white-space:pre-wrap!important}pre *{white-space:inherit!important}
td,th{white-space:normal}body :not(table *){max-width:100%}img,svg,video{object-fit:contain}`;

/** A link, because the text of a style element is escaped on its way to the renderer's frame. */
function sheetLink(chapter: Document, css: string): Element {
  const link = chapter.createElementNS('http://www.w3.org/1999/xhtml', 'link');
  link.setAttribute('rel', 'stylesheet');
  link.setAttribute('href', `data:text/css,${encodeURIComponent(css)}`);
  return link;
}

/** In a folder of the phone, a file that isn't there reads as an empty one. */
const isFound = (page: unknown): boolean =>
  page instanceof Document && page.documentElement.outerHTML !== '<html><head></head><body></body></html>';

function noticePage(words: string): Document {
  const page = new DOMParser().parseFromString(
    '<html xmlns="http://www.w3.org/1999/xhtml"><head/><body dir="auto" style="text-align:center"/></html>',
    'application/xhtml+xml',
  );
  page.querySelector('body')?.append(words);
  return page;
}
