/** Reads an app definition: settings by name, page sections by tag and `indexval`, comma lists. */

/**
 * The parsed document; null when the text is not well-formed. Services may send blank lines ahead of it. Text programs
 * leave control characters in what people paste, and a single one would cost the whole list: they are left out.
 */
export function parseXml(text: string): Document | null {
  const document = new DOMParser().parseFromString(text.trimStart(), 'text/xml');
  if (document.getElementsByTagName('parsererror').length === 0) return document;
  const plain = withoutControls(text).replace(CONTROL_REFERENCES, '');
  return plain === text ? null : parseXml(plain);
}

/** Without the signs that no XML may hold. */
export const withoutControls = (text: string): string => text.replace(/[^\P{Cc}\t\n\r]|[\uFFFE\uFFFF]/gu, '');

/** All but those of a tab and a line break. */
const CONTROL_REFERENCES = /&#(?:0*(?:[0-8]|1[124-9]|2\d|3[01])|x0*(?:[0-8bcef]|1[\da-f]));/gi;

/** For a reply that has to be XML: throws when it is none. */
export function documentIn(reply: string): Document {
  const document = parseXml(reply);
  if (!document) throw new Error('The reply is no XML');
  return document;
}

/** The text of the first element of that name inside the document or section; null when it is absent or empty. */
export function valueIn(where: Document | Element | null | undefined, name: string): string | null {
  return firstIn(where, name)?.firstChild?.nodeValue || null;
}

/** As `valueIn`, for settings whose single blank means that nothing is set. */
export function givenIn(where: Document | Element | null | undefined, name: string): string | null {
  const value = valueIn(where, name);
  return value?.trim() ? value : null;
}

/** The whole text of an element, also when it is split into several pieces. */
export function textIn(where: Document | Element | null | undefined, name: string): string {
  return firstIn(where, name)?.textContent ?? '';
}

/** A selector finds it in half the time, but takes `media:title` for a `title`, and not every name is a selector. */
function firstIn(where: Document | Element | null | undefined, name: string): Element | null | undefined {
  if (/^[a-z]\w*$/i.test(name)) {
    const first = where?.querySelector(name);
    if (!first || first.tagName === name) return first;
  }
  return where?.getElementsByTagName(name)[0];
}

/** The texts of all elements of that name, one after the other. */
export const joinedTextIn = (where: Document | Element | null | undefined, name: string): string =>
  elementsIn(where, name)
    .map((element) => element.textContent)
    .join('');

/** A page's section: the element of that tag whose `indexval` is the number, at any depth. */
export function sectionIn(
  where: Document | Element | null | undefined,
  tag: string,
  indexval: number | string,
): Element | null {
  const wanted = String(indexval);
  return elementsIn(where, tag).find((element) => element.getAttribute('indexval') === wanted) ?? null;
}

export function elementsIn(where: Document | Element | null | undefined, name: string): Element[] {
  return where ? Array.from(where.getElementsByTagName(name)) : [];
}

/** The direct children of that name. */
export function childrenIn(where: Element | null | undefined, name: string): Element[] {
  return where ? Array.from(where.children).filter((child) => child.tagName === name) : [];
}

/** The items of a comma list, untrimmed; none for an absent list. */
export const listOf = (text: string | null): string[] => (text === null ? [] : text.split(','));

/**
 * A list with one title a page; what the list lacks is empty. A title may hold a comma, as in "Food, Drinks": the service
 * writes no blanks between titles, so a piece that begins with one belongs to the title before it, when there are more
 * pieces than pages.
 */
export function titlesOf(text: string | null, pages: number): string[] {
  const titles = listOf(text);
  for (let at = 1; at < titles.length && titles.length > pages; ) {
    if (titles[at]?.startsWith(' ')) titles.splice(at - 1, 2, `${titles[at - 1]},${titles[at]}`);
    else at++;
  }
  return Array.from({ length: pages }, (_, at) => titles[at] ?? '');
}
