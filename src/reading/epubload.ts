/**
 * The script of the EPUB reading page, which the host's e-book viewer opens for one book. No start page loads it, and it
 * uses nothing of the running app.
 */
import { Book } from '@likecoin/epub-ts';
import { querySt } from '../platform/startPages';
import { persistent } from '../platform/stores';
import { putIntoArabic } from './epub/arabicWords';
import { prepareChapters } from './epub/chapters';
import { contentsOf, placeInBook } from './epub/contents';
import { settleDirection } from './epub/direction';
import { steppedSize } from './epub/fontSteps';
import { linkAt } from './epub/links';
import { startPageFlip, type Tap } from './epub/pageFlip';
import { PAGE_MARGIN } from './epub/pageUnits';
import { readerOf } from './epub/reader';

declare global {
  interface Window {
    /** The host's object on this page. */
    toaster1?: { close(): void; tableofContent(json: string): void };
  }
}

declare module '../platform/stores' {
  interface PersistentKeys {
    /** The size of the book's text, in em. */
    fontsize: string;
  }
}

const element = (id: string) => document.getElementById(id) as HTMLElement;

function openBook(bookpath: string, appname: string): void {
  const book = new Book(bookpath);
  // The renderer waits for this, and then takes the direction over.
  book.opened = book.opened.then(async () => {
    await settleDirection(book);
    return book;
  });
  let fontSize: string | undefined;
  prepareChapters(book, element('area'), {
    fontSize: () => fontSize,
    missing: element('missing').textContent,
  });
  const rendition = book.renderTo('area', {
    width: '100%',
    height: '100%',
    spread: 'none',
    flow: 'paginated',
    // The renderer lays half of it on either side of a page.
    gap: 2 * PAGE_MARGIN,
    // A book is anybody's text, and this page holds the host's object.
    allowScriptedContent: false,
  });
  const reader = readerOf(rendition, element('area'));

  function stepFont(step: 'smaller' | 'larger'): void {
    const size = steppedSize(persistent.get('fontsize'), step);
    if (size === undefined) return;
    persistent.set('fontsize', String(size));
    fontSize = `${size}em`;
    reader.resize(fontSize);
  }

  const operations = {
    decreaseFont: () => stepFont('smaller'),
    increaseFont: () => stepFont('larger'),
    nextPage: () => reader.turn('next'),
    prePage: () => reader.turn('prev'),
    // A heading of the contents can have no link.
    loadChapter: async (href: string) => href && reader.goTo((await contents).placeOf(href)),
    tableofContent: async () => window.toaster1?.tableofContent(JSON.stringify((await contents).entries)),
  };
  Object.assign(window, operations);
  const contents = contentsOf(book);

  function tapped({ x, y, edge }: Tap): void {
    if (!rendition.location) return;
    const link = linkAt(element('area'), x, y);
    // A website must never load beside the host's object: only links within the book are followed.
    const place = link && placeInBook(book, link, rendition.location.start.href);
    const end = book.packaging.metadata.direction === 'rtl' ? 'left' : 'right';
    if (place) reader.goTo(place);
    else if (edge) (edge === end ? operations.nextPage : operations.prePage)();
  }

  const showTitle = () => {
    element('appname').textContent = readableTitle(appname);
  };
  const failed = () => {
    showTitle();
    element('failure').removeAttribute('hidden');
  };

  startPageFlip(element('flipbook'), tapped);
  book.opened.catch(() => {
    if (bookpath.endsWith('/')) return failed();
    // The folder of an unpacked book has the name of its file, and the renderer tells them apart by a closing "/".
    element('area').replaceChildren();
    openBook(`${bookpath}/`, appname);
  });
  rendition.display().then(
    () => {
      persistent.set('fontsize', '1');
      showTitle();
    },
    () => book.isOpen && failed(),
  );
}

/** The web view itself escapes letters beyond ASCII, such as Arabic ones. Of the other escapes only the space is read. */
const readableTitle = (appname: string): string =>
  appname.replace(/(%20|%[89A-F][\dA-F])+/gi, (escapes) => {
    const bytes = escapes.split('%').slice(1);
    return new TextDecoder().decode(Uint8Array.from(bytes, (byte) => Number.parseInt(byte, 16)));
  });

// The way out works whatever becomes of the book.
Object.assign(window, { goback: () => window.toaster1?.close() });

if (persistent.get('appLanguageCheck') === 'sa') putIntoArabic(document);

const [bookpath, appname] = [querySt('bookpath'), querySt('appname')];
if (bookpath && appname !== undefined) openBook(bookpath, appname);
