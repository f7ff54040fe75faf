/**
 * Puts a stranger's markup in order before the browser's parser gets it. At each tag the parser searches all elements that
 * are still open, and at each word it opens again what the text has left open of its emphasis and links. So ten kilobytes
 * of them would stop the app for seconds.
 *
 * Here each element is closed in its turn, few are open at a time, and no emphasis begins between the cells of a table,
 * from where the parser would move it away from its end. So a tag or a word costs no more than those few. Only known
 * elements and attributes are left, because some others take a browser long by themselves.
 */

/**
 * Markup from outside, for any parser: the time that it takes grows with its length, and no faster. What is longer than a
 * book's chapter is cut.
 */
export function bounded(text: string): string {
  const flat = parseFlat(text.slice(0, LONGEST));
  const whole = flat.ownerDocument.createElement('x-whole');
  /** The elements that are open, the innermost last. */
  const open = [whole];
  const place = () => open.at(-1) as HTMLElement;
  /** Emphasis whose end stood within a block inside it. It ends with that block. */
  const ended = new Set<Element>();
  let films = 0;

  function begin(name: string, tag: Element): void {
    if (/^(?:audio|video)$/.test(name) && ++films > MOST_FILMS) return;
    if (name === 'a') end(name);
    const element = flat.ownerDocument.createElement(name);
    for (const own of tag.getAttributeNames().filter((own) => ATTRIBUTES.includes(own))) {
      element.setAttribute(own, (tag.getAttribute(own) ?? '').slice(0, LONGEST_VALUES[own]));
    }
    const ends = ENDED_BY[name] ?? (isBlock(element) ? 'p' : ':not(*)');
    const before = place().closest<HTMLElement>(`${ends},ul,ol,dl,table`);
    const cut = before?.matches(ends) ? leave(before) : [];
    // A link around a heading often begins in a paragraph, which the heading ends.
    if (ends === 'p') for (const inner of cut) add(inner.cloneNode() as HTMLElement);
    add(element);
  }

  /** Within too many others an element leaves only its words. */
  function add(element: HTMLElement): void {
    const isEmpty = EMPTY.test(element.localName);
    if (isEmpty || hasRoom(element)) place().append(element);
    if (element.parentElement && !isEmpty) open.push(element);
  }

  const hasRoom = (element: HTMLElement): boolean =>
    isBlock(element)
      ? open.length < DEEPEST
      : open.filter((around) => !isBlock(around)).length < MOST_IN_LINES &&
        place().closest('table,caption,td,th')?.localName !== 'table';

  function end(name: string): void {
    const element = place().closest<HTMLElement>(`${name},table`);
    if (element?.localName !== name) return;
    if (!isBlock(element) && open.slice(open.indexOf(element)).some(isBlock)) ended.add(element);
    else leave(element);
  }

  /** Ends an element and all within it. Returns the emphasis that the text hasn't ended. */
  function leave(element: HTMLElement): HTMLElement[] {
    const left = open.splice(open.indexOf(element));
    while (ended.has(place())) open.pop();
    return left.filter((inner) => !isBlock(inner) && !ended.has(inner));
  }

  for (const piece of Array.from(flat.childNodes)) {
    if (piece instanceof Text) place().append(piece);
    if (!(piece instanceof Element)) continue;
    const [mark = ''] = piece.getAttributeNames();
    const name = mark.slice(1);
    if (!KNOWN.includes(name)) continue;
    // Many take "</br>" for a line break, and so do browsers.
    if (mark.startsWith('+') || name === 'br') begin(name, piece);
    else end(name);
  }
  // What is left of the marks stands in attributes that hold markup.
  return whole.innerHTML.replace(/(<|&lt;)wbr ([+-])/g, (_, sign, mark) => sign + (mark === '-' ? '/' : ''));
}

const LONGEST = 300_000;
const DEEPEST = 100;
const MOST_IN_LINES = 15;
const MOST_FILMS = 50;

const names = (list: string): string[] => list.split(' ');

/**
 * What may be left of a stranger's markup: the elements of a line, all elements, and attributes. A browser needs seconds for
 * the conditions in "media" and "sizes", so there is no "picture" either, and for the direction of many a "bdi".
 */
export const IN_LINES = names(
  'a abbr b bdo big br cite code del dfn em font i img ins kbd mark q s samp small span strike strong sub sup time tt u var wbr',
);
const BLOCKS = names(
  'address article aside blockquote caption center col colgroup dd div dl dt figcaption figure footer h1 h2 h3 h4 h5 h6 header hr li main nav ol p pre section table tbody td tfoot th thead tr ul',
);
export const KNOWN = [...IN_LINES, ...BLOCKS, ...names('audio rp rt ruby source track video')];
/** The readers of feeds look at an id. On a page there is none. */
export const ATTRIBUTES = names(
  'align alt border cellpadding cellspacing color colspan controls datetime dir face height href id kind lang label playsinline poster preload reversed rowspan size span src srclang srcset start title type valign value width',
);
/**
 * A browser lays out each of a thousand columns, and searches a text for its direction anew at each piece that comes in.
 * The style sheet does for "aut" what it does for "auto".
 */
const LONGEST_VALUES: Record<string, number> = { colspan: 2, span: 2, dir: 3 };

const EMPTY = /^(?:br|col|hr|img|source|track|wbr)$/;
const isBlock = (element: Element): boolean => BLOCKS.includes(element.localName);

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
 * attribute is its name behind a "+", or behind a "-" where it ends an element. What holds only text or isn't shown stays as
 * it is, but for the conditions of a style sheet: of two attributes of one name the first counts.
 */
export const parseFlat = (markup: string): HTMLElement =>
  parse(
    markup.replace(/<style(?=[\s/])/gi, '$& media').replace(TAGS, (_, end) => (end ? '<wbr -' : '<wbr +')),
  );

const TAGS =
  /<(\/?)(?!(?:iframe|math|noembed|noframes|noscript|script|style|svg|template|textarea|title|xmp)[\s/>])(?=[a-z])/gi;
