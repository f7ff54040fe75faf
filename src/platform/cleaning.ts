import DOMPurify, { type Config } from 'dompurify';
import { all } from './elements';
import { html, Markup, wordsOfMarkup } from './markup';
import { ATTRIBUTES, bounded, IN_LINES, KNOWN, parse } from './nesting';

/**
 * Markup from third parties and other users (feeds, posts, comments), for a block of its own. It keeps its words, links,
 * lists, tables, pictures and films. It has no look, marks or controls, plays nothing by itself, and can't close the
 * app's own elements around it.
 */
export const clean = (text: string): Markup => cleaned(DOMPurify, bounded(text), OF_STRANGERS);

/** The same for a line of the app, such as a title: words with their emphasis, links and pictures, but no blocks. */
export const cleanLine = (text: string): Markup =>
  cleaned(DOMPurify, bounded(text.slice(0, LONGEST_LINE)).replace(BLOCK_TAGS, ' $&'), LINE_OF_STRANGERS);

const LONGEST_LINE = 5000;

/** Where they are taken out, the words before and behind them stay apart. */
const BLOCK_TAGS = /<\/?(?:p|div|h[1-6]|li|td)\b/gi;

/**
 * How a stranger's markup begins, for a list: only its words, in their lines. In an element of the class `ui-clamp` it
 * takes two of them, whatever tables, pictures or blank lines it has.
 */
export function firstLines(markup: string): Markup {
  const begin = markup.slice(0, 4000).replace(UNSEEN, '').replace(/\s+/g, ' ').replace(LINE_ENDS, '\n$&');
  const lines = wordsOfMarkup(begin)
    .trim()
    .replace(/\s*\n\s*/g, '\n')
    .slice(0, 500)
    .split('\n');
  return html`${lines.map((line, n) => [n > 0 && html`<br>`, line])}`;
}

const UNSEEN = /<(style|script)\b.*?(?:<\/\1[^>]*>|$)/gis;
const LINE_ENDS = /<(?:br|\/?(?:p|div|h[1-6]|li|tr))\b/gi;

/**
 * A description, a question or a policy as the owner wrote it, with its look. A tap may still be one call, with plain
 * arguments, that opens a website, a mail or the dialler.
 */
export const ownerMarkup = (text: string): Markup => cleaned(ownerPurifier, text, OF_OWNERS);

const LINE_OF_STRANGERS: Config = {
  ALLOWED_TAGS: IN_LINES,
  ALLOWED_ATTR: ATTRIBUTES,
  FORBID_ATTR: ['id'],
  ALLOW_DATA_ATTR: false,
  ALLOW_ARIA_ATTR: false,
};
const OF_STRANGERS: Config = { ...LINE_OF_STRANGERS, ALLOWED_TAGS: KNOWN };
const OF_OWNERS: Config = {
  FORBID_TAGS: ['style', 'form', 'area'],
  FORBID_ATTR: ['id', 'name'],
};

const ARGUMENT = String.raw`\s*(?:'[^'\\]*'|"[^"\\]*"|\d+)\s*`;
const LINK_CALL = new RegExp(
  String.raw`^\s*(?:openTheWebsite|openEmail|openCall)\(${ARGUMENT}(?:,${ARGUMENT})*\)[\s;]*$`,
);

const ownerPurifier = DOMPurify();
ownerPurifier.addHook('uponSanitizeAttribute', (_, attribute) => {
  if (attribute.attrName === 'onclick' && LINK_CALL.test(attribute.attrValue)) attribute.forceKeepAttr = true;
});

/**
 * The parser mends a wrong nesting by closing the elements around it, which may be the app's own. What the cleaning takes
 * out can leave such a nesting behind, so it is repeated until the parser has nothing left to mend.
 */
function cleaned(purifier: typeof DOMPurify, text: string, rules: Config): Markup {
  let markup = text;
  for (let round = 0; round < MOST_ROUNDS; round++) {
    // Without a body ahead of it, a set of frames would take the place of one.
    const body = purifier.sanitize(`<body>${markup}`, { ...rules, RETURN_DOM: true }) as HTMLElement;
    for (const item of all('li, dt, dd', body)) if (!item.parentElement?.matches(LISTS)) makeBlock(item);
    // A film that was to play by itself would be a still that nobody can start.
    if (rules !== OF_OWNERS) for (const film of all('video', body)) film.setAttribute('controls', '');
    markup = body.innerHTML;
    if (parse(markup).innerHTML === markup) return new Markup(markup);
  }
  return html`${wordsOfMarkup(markup)}`;
}

const MOST_ROUNDS = 5;
const LISTS = 'ul, ol, dl';

/** Without a list around it, an entry would end the one of the app that it stands in. */
function makeBlock(item: HTMLElement): void {
  const block = item.ownerDocument.createElement('div');
  block.append(...item.childNodes);
  item.replaceWith(block);
}

/** A stranger's markup as elements that load and run nothing. */
export const parsedMarkup = (markup: string): HTMLElement => parse(bounded(markup));
