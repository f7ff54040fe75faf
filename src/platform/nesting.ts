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
  const flat = parseFlat(text.slice(0, LONGEST).replace(/<(\/?)bdi\b/gi, '<$1span dir=auto'));
  const whole = flat.ownerDocument.createElement('x-whole');
  /** The elements that are open, the innermost last. */
  const open = [whole];
  const place = () => open.at(-1) as HTMLElement;
  /** Emphasis whose end stood within a block inside it. It ends with that block. */
  const ended = new Set<Element>();
  let costly = 0;

  function begin(name: string, tag: Element): void {
    if (COSTLY.test(name) && ++costly > MOST_COSTLY) return;
    if (name === 'a') end(name);
    const element = flat.ownerDocument.createElement(name);
    for (const own of tag.getAttributeNames().filter((own) => ATTRIBUTES.includes(own))) {
      element.setAttribute(own, (tag.getAttribute(own) ?? '').slice(0, LONGEST_VALUES[own]));
    }
    const ends = ENDED_BY[name] ?? (isBlock(element) ? 'p' : ':not(*)');
    const before = place().closest<HTMLElement>(`${ends},ul,ol,dl,table`);
    if (before?.matches(ends)) leave(before);
    add(element);
  }

  /** Within too many others an element leaves only its words. */
  function add(element: HTMLElement): void {
    const isEmpty = EMPTY.test(element.localName);
    if (!isEmpty && !hasRoom(element)) return;
    place().append(element);
    if (!isEmpty) open.push(element);
  }

  function hasRoom(element: HTMLElement): boolean {
    if (isBlock(element)) return open.length < DEEPEST;
    const around = open.filter((outer) => !isBlock(outer));
    // At each line a browser begins all turns of direction anew, and needs long for more than two.
    if (element.dir && around.filter((outer) => outer.dir).length > 1) return false;
    return around.length < MOST_IN_LINES && place().closest('table,caption,td,th')?.localName !== 'table';
  }

  function end(name: string): void {
    // Any heading's end ends a heading.
    const ends = /^h\d/.test(name) ? 'h1,h2,h3,h4,h5,h6' : name;
    const element = place().closest<HTMLElement>(`${ends},table`);
    if (!element?.matches(ends)) return;
    if (!isBlock(element) && open.slice(open.indexOf(element)).some(isBlock)) ended.add(element);
    else leave(element);
  }

  /** Ends an element and all within it. A link or an emphasis that the text hasn't ended goes on behind a paragraph. */
  function leave(element: HTMLElement): void {
    const left = open.splice(open.indexOf(element));
    while (ended.has(place())) open.pop();
    if (element.localName !== 'p') return;
    for (const inner of left) if (!isBlock(inner) && !ended.has(inner)) add(inner.cloneNode() as HTMLElement);
  }

  for (const piece of Array.from(flat.childNodes)) {
    if (piece instanceof Text) place().append(piece);
    if (!(piece instanceof Element)) continue;
    const [mark = ''] = piece.getAttributeNames();
    const name = mark.slice(1);
    if (!KNOWN.includes(name)) continue;
    // Many part their lines by "</br>" or "</p>" alone, and so do browsers.
    if (mark[0] === '+' || name === 'br' || (name === 'p' && !place().closest('p'))) begin(name, piece);
    if (mark[0] !== '+') end(name);
  }
  // What is left of the marks stands in attributes that hold markup.
  return whole.innerHTML.replace(/(<|&lt;)wbr ([+-])/g, (_, sign, mark) => sign + (mark === '-' ? '/' : ''));
}

const LONGEST = 300_000;
const DEEPEST = 100;
const MOST_IN_LINES = 15;
const MOST_COSTLY = 50;

const names = (list: string): string[] => list.split(' ');

/**
 * What may be left of a stranger's markup: the elements of a line, all elements, and attributes. There is no "picture",
 * because a browser tries all the sources in one for each of its images.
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
  'align alt border cellpadding cellspacing color colspan controls datetime dir face height href id kind lang label playsinline poster preload reversed rowspan size sizes span src srclang srcset start title type valign value width',
);
/**
 * A browser lays out each of a thousand columns, needs seconds for the brackets of long "sizes", and searches a text for its
 * direction anew at each piece that comes in. The style sheet does for "aut" what it does for "auto", and for a "bdi".
 */
const LONGEST_VALUES: Record<string, number> = { colspan: 2, span: 2, dir: 3, sizes: 200 };

/** Films have players, and a browser counts through all quotations for the form of their marks. */
const COSTLY = /^(?:audio|q|video)$/;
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

/** One for all texts: a document takes a phone several times as long as a text. */
let aside: Document | undefined;

/** Markup as elements that load and run nothing. */
export function parse(markup: string): HTMLElement {
  aside ??= new DOMParser().parseFromString('', 'text/html');
  const body = aside.createElement('body');
  body.innerHTML = markup;
  return body;
}

/**
 * The words and tags of a text, one beside the other, for who only wants the words. Each tag is an empty element whose first
 * attribute is its name behind a "+", or behind a "-" where it ends an element. What holds only text or isn't shown stays as
 * it is, but for the conditions of a style sheet: of two attributes of one name the first counts.
 */
export const parseFlat = (markup: string): HTMLElement =>
  parse(
    markup.replace(/<style(?=[\s/])/gi, '$& media').replace(TAGS, (_, end) => (end ? '<wbr -' : '<wbr +')),
  );

const TAGS = /<(\/?)(?!(?:iframe|math|noscript|script|style|svg|template|title)[\s/>])(?=[a-z])/gi;
