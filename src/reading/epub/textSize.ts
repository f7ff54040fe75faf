/** The size that the reader chooses reaches every text, also one whose book gives it in px. */

/** How many times as large as in the book. */
const FACTOR = '--text-size';

const FIXED = /^[\d.]+(px|pt|pc|in|cm|mm|q|rem|vw|vh|vmin|vmax)$/i;

/** What the browser makes of the sizes that are words (px). */
const WORDS: Record<string, number> = {
  'xx-small': 9,
  'x-small': 10,
  small: 13,
  medium: 16,
  large: 18,
  'x-large': 24,
  'xx-large': 32,
};

export function setTextSize(chapter: Document, size: string): void {
  chapter.documentElement.style.setProperty(FACTOR, String(Number.parseFloat(size)));
}

/** Repeats the sizes of a sheet in its order, the fixed ones multiplied; empty for a sheet that has none of these. */
export function growingSizes(sheet: CSSStyleSheet): string {
  const sizes = rulesIn(sheet.cssRules);
  return sizes.includes(FACTOR) ? sizes : '';
}

function rulesIn(rules: CSSRuleList): string {
  const repeated = Array.from(rules, (rule) => {
    if (rule instanceof CSSMediaRule) return `@media ${rule.conditionText}{${rulesIn(rule.cssRules)}}`;
    if (!(rule instanceof CSSStyleRule)) return '';
    const sizes = sizesIn(rule.style).map(
      ([name, size, priority]) => `${name}:${size}${priority && '!'}${priority}`,
    );
    return sizes.length > 0 ? `${rule.selectorText}{${sizes.join(';')}}` : '';
  });
  return repeated.join('');
}

export function growInlineSizes(element: HTMLElement): void {
  for (const size of sizesIn(element.style)) element.style.setProperty(...size);
}

const sizesIn = (style: CSSStyleDeclaration) =>
  ['font-size', 'line-height'].flatMap((name): [name: string, size: string, priority: string][] => {
    const size = style.getPropertyValue(name);
    return size ? [[name, growing(size), style.getPropertyPriority(name)]] : [];
  });

function growing(size: string): string {
  const fixed = WORDS[size] ? `${WORDS[size]}px` : size;
  return FIXED.test(fixed) ? `calc(${fixed} * var(${FACTOR}, 1))` : size;
}
