/**
 * What a text leaves open of its emphasis, the parser opens anew in every block behind it. So six kilobytes of a stranger's
 * can become half a million elements, and the app stands still. An element that the parser doesn't know ends with the
 * block that it stands in.
 */
const EMPHASIS = 'b|big|code|em|font|i|nobr|s|small|strike|strong|tt|u';
const OWN_NAMES = new RegExp(`<(/?)(${EMPHASIS})(?=[\\s/>])`, 'gi');
const OTHER_NAMES = new RegExp(`<(/?)x-(${EMPHASIS})(?=[\\s/>])`, 'g');

/** Markup as elements that load and run nothing. */
export const parse = (markup: string): HTMLElement =>
  new DOMParser().parseFromString(`<body>${markup}`, 'text/html').body;

/** The same without emphasis, for who only wants the words. */
export const parseWords = (markup: string): HTMLElement => parse(markup.replace(OWN_NAMES, '<$1x-$2'));

/** Markup from outside that any parser reads in a short time. What is longer than a book's chapter is cut. */
export function bounded(text: string): string {
  const markup = text.slice(0, LONGEST);
  const [marks, tags] = [OWN_NAMES, /</g].map((sign) => markup.match(sign)?.length ?? 0) as [number, number];
  return marks * tags < MOST_ELEMENTS ? markup : parseWords(markup).innerHTML.replace(OTHER_NAMES, '<$1$2');
}

const LONGEST = 300_000;
const MOST_ELEMENTS = 5000;
