/** The style sheets of a chapter, as its frame has read them. */

/**
 * The rules that hold on this phone, imported ones too. Rules for other screens are turned off here, because the frame
 * would answer them by its own width, which is that of the whole chapter.
 */
export const styleRules = (chapter: Document): CSSStyleRule[] =>
  Array.from(chapter.styleSheets).filter(isOfBook).flatMap(rulesWithin);

/** A sheet from the web lets nobody read its rules. */
function isOfBook(sheet: CSSStyleSheet): boolean {
  try {
    return Boolean(sheet.cssRules);
  } catch {
    return false;
  }
}

interface Rules {
  readonly cssRules?: CSSRuleList;
  readonly media?: MediaList;
  /** Of an imported sheet. */
  readonly styleSheet?: CSSStyleSheet | null;
}

function rulesWithin(outer: CSSRule | CSSStyleSheet): CSSStyleRule[] {
  const { media, styleSheet, cssRules } = outer as Rules;
  if (media?.mediaText) {
    const { matches } = matchMedia(media.mediaText);
    media.mediaText = matches ? 'all' : 'not all';
    if (!matches) return [];
  }
  if (styleSheet) return isOfBook(styleSheet) ? rulesWithin(styleSheet) : [];
  const inner = Array.from(cssRules ?? []).flatMap(rulesWithin);
  return isStyleRule(outer) ? [outer, ...inner] : inner;
}

/** Whether a rule is for that element. The name spaces of its sheet, as in `[epub|type]`, can't be asked for here. */
export function isFor(element: Element, { selectorText }: CSSStyleRule): boolean {
  try {
    return element.matches(selectorText);
  } catch {
    return false;
  }
}

/** The frame has classes of its own, so `instanceof` knows none of its rules. */
const isStyleRule = (rule: CSSRule | CSSStyleSheet): rule is CSSStyleRule => 'selectorText' in rule;

/** The renderer hands a chapter on as XML, but the frame reads HTML, whose sheets have no escapes: `p > b` would be lost. */
export const withReadableSheets = (chapter: string): string =>
  chapter.replace(/<style[^>]*>[^<]*/g, (sheet) => sheet.replaceAll('&gt;', '>').replaceAll('&amp;', '&'));
