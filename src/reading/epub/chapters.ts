import type { Book, Section } from '@likecoin/epub-ts';
import { openBoxes } from './boxes';
import { evenDirection } from './direction';
import { measureByPage } from './pageUnits';
import { isFor, styleRules, withReadableSheets } from './sheets';
import { fitTables, TABLE_SHEET } from './tables';
import { growWithText, setTextSize } from './textSize';

interface Preparation {
  /** The size of the text (em), as long as the reader has chosen one. */
  fontSize(): string | undefined;
  /** What stands in the place of a chapter that the file lacks: without one, the renderer would never turn a page again. */
  missing: string;
}

/**
 * Prepares each chapter as soon as its frame has read it. The renderer measures it next: whatever is changed afterwards
 * moves the place that it has just looked up.
 */
export function prepareChapters(book: Book, area: HTMLElement, { fontSize, missing }: Preparation): void {
  const begin = () => {
    book.spine.each((section) => {
      leadOn(book, section);
      replaceMissing(book, section, missing);
      const render = section.render.bind(section);
      section.render = async (...request) => withReadableSheets(await render(...request));
    });
    area.addEventListener(
      'load',
      ({ target }) => {
        const chapter = target instanceof HTMLIFrameElement && target.contentDocument;
        if (chapter) prepare(chapter, area, book.packaging.metadata, fontSize());
      },
      // Ahead of the renderer, which listens at the frame itself.
      true,
    );
  };
  book.opened.then(begin, () => {});
}

function prepare(
  chapter: Document,
  area: HTMLElement,
  { layout, direction }: Book['packaging']['metadata'],
  size: string | undefined,
): void {
  if (size) chapter.body.style.fontSize = size;
  if (size) setTextSize(chapter, size);
  // The pages of a picture book are drawings whose every place is fixed.
  if (layout === 'pre-paginated') return;

  const rules = styleRules(chapter);
  const elements = Array.from(chapter.querySelectorAll<HTMLElement>('[style]'));
  for (const { style } of [...rules, ...elements]) {
    measureByPage(style, area);
    growWithText(style);
  }
  leaveBoxToPage(chapter, rules);
  evenDirection(chapter, rules, direction ?? '');
  const sheet = chapter.createElement('style');
  sheet.textContent = WITHIN_THE_PAGE + TABLE_SHEET;
  chapter.head.prepend(sheet);
  openBoxes(chapter);
  fitTables(chapter, area);
}

/**
 * What is wider than a page would be printed over the text of the following ones. It comes first, so a book's own rules
 * win, but for lines of program text, which hardly any book lets wrap.
 */
const WITHIN_THE_PAGE = `body{overflow-wrap:anywhere}pre{white-space:pre-wrap!important}pre *{white-space:inherit!important}
td,th{white-space:normal}body :not(table *){max-width:100%}img,svg,video{object-fit:contain}`;

/** The renderer makes the pages of these by their size. */
const PAGE_BOX = /^(width|height|max-width|padding|box-sizing|display|overflow-y|column)/;

/** The whole chapter lies in one body, so its size and margins are those of the pages, whatever the book says. */
function leaveBoxToPage(chapter: Document, rules: readonly CSSStyleRule[]): void {
  const outer = [chapter.documentElement, chapter.body];
  for (const { style } of outer)
    style.cssText += `;margin:0!important;border:0!important;padding:0!important;width:auto!important;height:auto!important;
min-width:0!important;min-height:0!important;max-width:none!important;max-height:none!important`;
  // The renderer sets most of the body's box without "!important".
  for (const rule of rules)
    for (const name of Array.from(rule.style).filter((name) => PAGE_BOX.test(name)))
      if (rule.style.getPropertyPriority(name) && outer.some((element) => isFor(element, rule)))
        rule.style.setProperty(name, rule.style.getPropertyValue(name));
}

/** The renderer turns no page from a cover or notes that stand outside the reading order. */
function leadOn({ spine }: Book, section: Section): void {
  if (section.linear) return;
  const at = spine.spineItems.indexOf(section);
  section.next = () => spine.spineItems.slice(at).find(({ linear }) => linear);
  section.prev = () =>
    spine.spineItems
      .slice(0, at)
      .reverse()
      .find(({ linear }) => linear);
}

function replaceMissing(book: Book, section: Section, missing: string): void {
  // The reading order can name a file that the package doesn't list.
  section.url ??= 'missing.xhtml';
  const load = section.load.bind(section);
  section.load = (request = book.load.bind(book), signal) =>
    load(async (...address) => {
      const page = await request(...address).catch((error) => {
        if (signal?.aborted) throw error;
      });
      return isFound(page) ? page : noticePage(missing);
    }, signal);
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
