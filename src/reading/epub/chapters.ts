import type { Book } from '@likecoin/epub-ts';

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
  book.spine.hooks.content.register((chapter: Document) => {
    const size = fontSize();
    if (size) chapter.querySelector('body')?.style.setProperty('font-size', size);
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
