/**
 * Puts a stranger's markup in order before the browser's parser gets it. At each tag the parser searches all elements that
 * are still open, and in each block it opens again what the text has left open of its emphasis and links. So sixty
 * kilobytes of `<a><div>` would stop the app for seconds.
 */

/**
 * Markup from outside, for any parser: the time that it takes grows with its length, and no faster. What is longer than a
 * book's chapter is cut.
 */
export function bounded(text: string): string {
  const markup = text.slice(0, LONGEST);
  const isShort = markup.length < 10_000 && markup.split('<').length < 150;
  return isShort ? markup : nested(markup);
}

const LONGEST = 300_000;
const DEEPEST = 100;
const MOST_ATTRIBUTES = 50;

/** The same markup with each element closed where it ends. Within a hundred others an element leaves only its words. */
function nested(markup: string): string {
  const flat = parseFlat(markup);
  const whole = flat.ownerDocument.createElement('x-whole');
  /** The innermost element that is open, and how many are open around it. */
  let place: Element = whole;
  let depth = 0;
  /** Emphasis whose end stood within a block inside it. It ends with that block. */
  const ended = new Set<Element>();

  function leave(element: Element): void {
    while (element.contains(place) || ended.has(place)) {
      place = place.parentElement ?? whole;
      depth--;
    }
  }

  function begin(name: string, tag: Element): void {
    const ends = ENDED_BY[name] ?? (BLOCKS.test(name) ? 'p' : ':not(*)');
    const before = place.closest(`${ends},ul,ol,dl,table`);
    if (before?.matches(ends)) leave(before);
    const isEmpty = EMPTY.test(name);
    if (depth >= DEEPEST && !isEmpty) return;
    const element = flat.ownerDocument.createElement(name);
    for (const own of tag.getAttributeNames().slice(1, MOST_ATTRIBUTES)) {
      const attribute = tag.getAttributeNode(own);
      if (attribute) element.setAttributeNode(tag.removeAttributeNode(attribute));
    }
    place.append(element);
    if (isEmpty) return;
    place = element;
    depth++;
  }

  function end(name: string): void {
    const element = place.closest(`${name},table`);
    if (element?.localName !== name) return;
    let inner = place;
    while (inner !== element && EMPHASIS.test(inner.localName)) inner = inner.parentElement ?? element;
    if (inner !== element && EMPHASIS.test(name)) ended.add(element);
    else leave(element);
  }

  function add(piece: Element): void {
    const [mark] = piece.localName === 'wbr' ? piece.getAttributeNames() : [];
    if (!mark) {
      piece.textContent = '';
      return place.append(piece);
    }
    const name = mark.slice(1);
    if (!/^[a-z][a-z\d]*$/.test(name)) return;
    // Many take "</br>" for a line break, and so do browsers.
    if (mark.startsWith('+') || name === 'br') begin(name, piece);
    else end(name);
  }

  for (const piece of Array.from(flat.childNodes)) {
    if (piece instanceof Text) place.append(piece);
    else if (piece instanceof Element) add(piece);
  }
  // What is left of the marks stands in attributes that hold markup.
  return whole.innerHTML.replace(/(<|&lt;)wbr ([+-])/g, (_, sign, mark) => sign + (mark === '-' ? '/' : ''));
}

const EMPTY = /^(?:area|base|br|col|embed|hr|img|input|link|meta|param|source|track|wbr)$/;
const EMPHASIS = /^(?:a|b|big|code|em|font|i|nobr|s|small|span|strike|strong|tt|u)$/;
const BLOCKS =
  /^(?:address|article|aside|blockquote|center|d[dlt]|details|dir|div|fieldset|figcaption|figure|footer|form|h[1-6]|header|hr|li|main|menu|nav|ol|p|pre|section|table|ul)$/;

/** Many texts leave out the ends of these: an element ends where the next of its kind begins. Blocks end a paragraph. */
const ENDED_BY: Record<string, string> = {
  li: 'li',
  dd: 'dd,dt',
  dt: 'dd,dt',
  td: 'td,th',
  th: 'td,th',
  tr: 'tr',
  tbody: 'thead,tbody',
  tfoot: 'thead,tbody',
};

/** Markup as elements that load and run nothing. */
export const parse = (markup: string): HTMLElement =>
  new DOMParser().parseFromString(`<body>${markup}`, 'text/html').body;

/**
 * The words and tags of a text, one beside the other, for who only wants the words. Each tag is an empty element whose first
 * attribute is its name behind a "+", or behind a "-" where it ends an element. What holds only text stays as it is.
 */
export const parseFlat = (markup: string): HTMLElement =>
  parse(markup.replace(TAGS, (_, end) => (end ? '<wbr -' : '<wbr +')));

const TAGS = /<(\/?)(?!(?:iframe|noembed|noframes|script|style|textarea|title|xmp)[\s/>])(?=[a-z])/gi;
