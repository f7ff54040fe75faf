/** A book's table of contents, in the form that hosts read. The renderer's own lacks `cfi` and names parents otherwise. */
import type { Book } from '@likecoin/epub-ts';

export interface Entry {
  id: string;
  /** As it is written in the book. */
  href: string;
  label: string;
  /** Without any: false from a navigation document, an empty list from an NCX. */
  subitems: Entry[] | false;
  parent: string | null;
  cfi: string;
  /** From an NCX only. */
  spinePos?: number;
}

interface Contents {
  /** False for a book that has none, or none that can be read. */
  entries: Entry[] | false;
  /** An entry's link as the renderer takes it. */
  placeOf(href: string): string;
}

/** The chapter that a link leads to. */
export type ChapterOf = (href: string) => { id: string; cfi: string; position: number } | undefined;

export async function contentsOf(book: Book): Promise<Contents> {
  const isOpen = await book.loaded.spine.then(Boolean, () => false);
  if (!isOpen) return { entries: false, placeOf: (href) => href };
  const { navPath, ncxPath } = book.packaging;
  const path = navPath || ncxPath || '';
  const sectionAt = sectionsOf(book);
  const chapterOf: ChapterOf = (href) => {
    const section = sectionAt(href, path);
    return (
      section && {
        id: section.idref ?? '',
        cfi: `epubcfi(${section.cfiBase}!)`,
        position: section.index ?? 0,
      }
    );
  };
  const document = path && (await book.load(path, 'xml').catch(() => undefined));
  return {
    entries: document instanceof Document && (navPath ? navEntries : ncxEntries)(document, chapterOf),
    placeOf: (href) => placeInBook(book, href, path) ?? href,
  };
}

/** A link that stands in the file `from`, as the renderer takes it; nothing for one that leads out of the chapters. */
export function placeInBook(book: Book, href: string, from: string): string | undefined {
  const chapter = sectionsOf(book)(href, from)?.href;
  return chapter && chapter + href.replace(/^[^#]*/, '');
}

/** Finds the chapters by their links. These count from the file that they stand in, chapters from the package file. */
function sectionsOf(book: Book) {
  // Of a file that the book holds twice, the first place counts.
  const sections = [...book.spine.spineItems].reverse();
  const byFile = new Map(sections.map((section) => [fileAt(section.href ?? '', ''), section]));
  return (href: string, from: string) => byFile.get(fileAt(href, from));
}

/** One text for all ways to write the address of a file. The folders leave room for links that begin with "../". */
function fileAt(link: string, from: string): string {
  try {
    return new URL(link, new URL(from, 'https://book.invalid/a/b/c/')).href.replace(/[?#].*/, '');
  } catch {
    return link;
  }
}

const EPUB = 'http://www.idpf.org/2007/ops';

export function navEntries(document: Document, chapterOf: ChapterOf): Entry[] | false {
  const entry = entryMaker(chapterOf);
  const below = (parent: Element): Entry[] | false => {
    const entries = children(children(parent, 'ol')[0], 'li').map((item) => {
      const [link] = [...children(item, 'a'), ...children(item, 'span')];
      return { ...entry(item, parent, link?.getAttribute('href'), link), subitems: below(item) };
    });
    return entries.length > 0 && entries;
  };
  const nav = Array.from(document.getElementsByTagNameNS('*', 'nav')).find((one) =>
    one.getAttributeNS(EPUB, 'type')?.split(/\s+/).includes('toc'),
  );
  return nav ? below(nav) : false;
}

export function ncxEntries(document: Document, chapterOf: ChapterOf): Entry[] | false {
  const entry = entryMaker(chapterOf);
  const below = (parent: Element): Entry[] =>
    children(parent, 'navPoint').map((point) => {
      const href = children(point, 'content')[0]?.getAttribute('src') ?? '';
      const chapter = chapterOf(href);
      return {
        ...entry(point, parent, href, children(point, 'navLabel')[0]),
        subitems: below(point),
        ...(chapter && { spinePos: chapter.position }),
      };
    });
  const [map] = Array.from(document.getElementsByTagNameNS('*', 'navMap'));
  return map ? below(map) : false;
}

function entryMaker(chapterOf: ChapterOf) {
  let generated = 0;
  return (element: Element, parent: Element, href: string | null | undefined, label: Element | undefined) => {
    const chapter = href ? chapterOf(href) : undefined;
    return {
      id: element.getAttribute('id') || chapter?.id || `toc-entry-${++generated}`,
      href: href ?? '',
      label: label?.textContent?.trim() ?? '',
      parent: parent.getAttribute('id'),
      cfi: chapter?.cfi ?? '',
    };
  };
}

const children = (parent: Element | undefined, localName: string): Element[] =>
  Array.from(parent?.children ?? []).filter((child) => child.localName === localName);
