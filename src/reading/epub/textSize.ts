/** The size that the reader chooses reaches every text, also one whose book gives it in px. */

/** How many times as large as in the book. */
const FACTOR = '--text-size';

const FIXED = /[\d.](px|pt|pc|in|cm|mm|q|rem)\b/i;
/** Grows with the text around it. */
const RELATIVE = /[\d.](em|ex|ch|%)/i;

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

/** Not on the outermost element: whatever is measured in rem would grow twice. */
export function setTextSize(chapter: Document, size: string): void {
  chapter.body.style.setProperty(FACTOR, String(Number.parseFloat(size)));
}

export function growWithText(style: CSSStyleDeclaration): void {
  for (const name of ['font-size', 'line-height']) {
    const size = style.getPropertyValue(name);
    const fixed = WORDS[size] ? `${WORDS[size]}px` : size;
    if (FIXED.test(fixed) && !RELATIVE.test(fixed))
      style.setProperty(name, `calc(${fixed} * var(${FACTOR}, 1))`, style.getPropertyPriority(name));
  }
}
