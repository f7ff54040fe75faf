/**
 * Keeps the words of a chapter in reach, whatever limits its book sets to their boxes. A box that scrolls or stands in a line
 * is never divided into pages, and what is wider or higher than its box is printed over other words.
 */

/** In lines, a text of more letters can be higher than a page. */
const PAGEFUL = 250;

export function openBoxes(chapter: Document): void {
  const boxes = Array.from(chapter.querySelectorAll<HTMLElement>('body,body :not(svg,svg *)'));
  // All are read before the first one changes, else the browser would work out the styles anew for each.
  const changes = boxes.map(changeFor);
  boxes.forEach((box, at) => {
    for (const [name, value] of Object.entries(changes[at] ?? {}))
      box.style.setProperty(name, value, 'important');
  });
}

function changeFor(box: HTMLElement): Record<string, string> {
  const { display, maxHeight, minWidth, overflowX, position, whiteSpace } = getComputedStyle(box);
  // Parts of a table grow with their words.
  const height = display.startsWith('table') ? 'auto' : String(box.computedStyleMap().get('height'));
  const taller = height !== 'auto' && { height: 'auto', 'min-height': height };
  // What lies over a picture, or out of sight, does so on purpose.
  const isBound = position !== 'absolute' && `${overflowX} ${maxHeight} ${height}` !== 'visible none auto';
  return {
    ...(Number.parseFloat(minWidth) > 0 && { 'min-width': '0' }),
    ...(whiteSpace === 'nowrap' && { 'white-space': 'normal' }),
    ...(whiteSpace === 'pre' && { 'white-space': 'pre-wrap' }),
    // A box without words may crop a picture.
    ...(isBound && box.textContent?.trim() && { overflow: 'visible', 'max-height': 'none', ...taller }),
    ...(display === 'inline-block' && (box.textContent ?? '').length > PAGEFUL && { display: 'block' }),
  };
}
