/** The style sheets of a chapter, which its renderer only hands on. */
import type { Book, Section } from '@likecoin/epub-ts';

type SheetOf = (link: Element) => Promise<CSSStyleSheet | undefined>;

/** Reads what a chapter links to, each file once for the whole book. What can't be read counts as no sheet. */
export function sheetsOf(book: Book): (section: Section) => SheetOf {
  const known = new Map<string, Promise<CSSStyleSheet | undefined>>();
  const read = async (address: string) => parsed(String(await book.load(address, 'text')));
  return (section) => async (link) => {
    const address = addressFrom(section.url ?? '', link.getAttribute('href') ?? '');
    const sheet = known.get(address) ?? read(address).catch(() => undefined);
    known.set(address, sheet);
    return sheet;
  };
}

export function parsed(css: string): CSSStyleSheet {
  const sheet = new CSSStyleSheet();
  sheet.replaceSync(css);
  return sheet;
}

/** A chapter has a whole address in an unpacked book, and a path in a file. */
function addressFrom(chapter: string, link: string): string {
  if (chapter.includes('://')) return new URL(link, chapter).href;
  return decodeURI(new URL(link, `https://book.invalid${encodeURI(chapter)}`).pathname);
}
