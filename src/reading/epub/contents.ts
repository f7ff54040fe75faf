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

export interface Contents {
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
  const path = navPath || ncxPath;
  // Links count from the contents document, chapters from the package file.
  const sectionOf = (href: string) => {
    const file = fileAt(href, path || '');
    return book.spine.spineItems.find((section) => fileAt(section.href ?? '', '') === file);
  };
  const chapterOf: ChapterOf = (href) => {
    const section = sectionOf(href);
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
    placeOf: (href) => href.replace(/^[^#]*/, (file) => sectionOf(href)?.href ?? file),
  };
}

/** One text for all ways to write the path of a file. */
const fileAt = (link: string, from: string): string =>
  new URL(link, new URL(from, 'book://package/a/b/c/')).pathname;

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
