/**
 * Keeps the words of a chapter in reach, whatever limits its book sets to their boxes. A box that scrolls or stands in a line
 * is never divided into pages, and what is wider or higher than its box is printed over other words.
 */

/** So many letters fit on a line, and on a page, at every size of the text. */
const [LINE, PAGEFUL] = [20, 250];

export function openBoxes(chapter: Document): void {
  const boxes = Array.from(chapter.querySelectorAll<HTMLElement>('body :not(svg,svg *)'));
  // All are read before the first one changes, else the browser would work out the styles anew for each.
  const changes = boxes.map(changeFor);
  boxes.forEach((box, at) => {
    for (const [name, value] of Object.entries(changes[at] ?? {}))
      box.style.setProperty(name, value, 'important');
  });
}

function changeFor(box: HTMLElement): Record<string, string> {
  const letters = box.textContent?.trim().length ?? 0;
  // Such as a drop cap, a separator, or a number that stays with its unit.
  if (letters <= LINE) return {};
  const { display, maxHeight, minWidth, overflowX, position, whiteSpace } = getComputedStyle(box);
  const lines = {
    ...(Number.parseFloat(minWidth) > 0 && { 'min-width': '0' }),
    ...(whiteSpace === 'nowrap' && { 'white-space': 'normal' }),
    ...(whiteSpace === 'pre' && { 'white-space': 'pre-wrap' }),
  };
  // What lies over a picture, or out of sight, does so on purpose.
  if (position === 'absolute') return lines;
  const isInLine = display === 'inline-block';
  // A few words fit in their line, and a picture with a caption may be cropped.
  if (letters <= PAGEFUL && (isInLine || box.querySelector('img,svg'))) return lines;
  // Parts of a table grow with their words.
  const height = display.startsWith('table') ? 'auto' : String(box.computedStyleMap().get('height'));
  const isWhole = isInLine || overflowX !== 'visible';
  return {
    ...lines,
    ...(maxHeight !== 'none' && { 'max-height': 'none' }),
    ...(height !== 'auto' && { height: 'auto', 'min-height': height }),
    // It stays in one piece where a page has room for it, and still holds what floats in it.
    ...(isWhole && { overflow: 'visible', 'break-inside': 'avoid' }),
    ...(isWhole && display.endsWith('block') && { display: 'flow-root' }),
  };
}
