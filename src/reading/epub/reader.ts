/** Moves through the book. Places within a chapter are kept as addresses that hold at every size of the text. */
import type { Contents, Rendition } from '@likecoin/epub-ts';
import { PAGE_MARGIN } from './pageUnits';
import { fitTables } from './tables';
import { setTextSize } from './textSize';

/** How close two lines can lie (px). */
const LINE = 8;

export function readerOf(rendition: Rendition, area: HTMLElement) {
  /** What the reader came for, or the first words of the page that he turned to. It stays in view at every size. */
  let passage: string | undefined;
  let movements = 0;
  const notePassage = () => {
    const [chapter] = rendition.getContents();
    passage ??= chapter && passageShown(area, chapter);
  };
  rendition.on('relocated', notePassage);
  // The phone has been turned. The renderer goes on to show the place at which the first paragraph of the page begins.
  rendition.on('resized', () => {
    if (passage && rendition.location) rendition.location.start.cfi = passage;
  });

  return {
    async turn(way: 'next' | 'prev'): Promise<void> {
      const movement = ++movements;
      passage = undefined;
      await rendition[way]();
      // On quick taps, the page before can have been noted meanwhile.
      if (movement === movements) passage = undefined;
    },

    async goTo(place: string): Promise<void> {
      const movement = ++movements;
      passage = undefined;
      await rendition.display(place);
      const [chapter] = rendition.getContents();
      if (movement !== movements || !chapter) return;
      const named = passageNamed(place, chapter);
      if (!named) return;
      passage = named;
      await rendition.display(named);
    },

    resize(fontSize: string): void {
      const [chapter] = rendition.getContents();
      notePassage();
      rendition.themes.fontSize(fontSize);
      if (chapter) {
        setTextSize(chapter.document, fontSize);
        fitTables(chapter.document, area);
      }
      // Has the chapter measured anew: the passage would be looked for among the former pages.
      rendition.currentLocation();
      if (passage) rendition.display(passage);
    },
  };
}

/**
 * The words at the top of the shown page. The renderer's own answer can be a line of the page before, where a long one
 * of a program runs out of its column.
 */
function passageShown(area: HTMLElement, chapter: Contents): string | undefined {
  const frame = area.querySelector('iframe')?.getBoundingClientRect();
  if (!frame) return undefined;
  const page = area.getBoundingClientRect();
  const [left, right] = [page.left - frame.left, page.right - frame.left];
  for (let y = 0; y < page.height; y += LINE) {
    const words = chapter.document.caretRangeFromPoint(left + PAGE_MARGIN + 5, y);
    const place = words && wordsAt(words.startContainer, words.startOffset);
    const [box] = place?.getClientRects() ?? [];
    if (place && box && box.left >= left && box.left < right) return chapter.cfiFromRange(place);
  }
  return undefined;
}

/** The first words of what a link names. Its box can begin on the page before them, below the last line there. */
function passageNamed(link: string, chapter: Contents): string | undefined {
  const name = link.split('#')[1];
  const named = name && chapter.document.getElementById(name);
  if (!named) return undefined;
  const texts = chapter.document.createTreeWalker(named, NodeFilter.SHOW_TEXT);
  while (texts.nextNode()) {
    const start = texts.currentNode.textContent?.search(/\S/) ?? -1;
    const words = start >= 0 && wordsAt(texts.currentNode, start);
    if (words) return chapter.cfiFromRange(words);
  }
  return chapter.cfiFromNode(named);
}

function wordsAt(node: Node, start: number): Range | undefined {
  if (!(node.nodeType === Node.TEXT_NODE) || start >= (node.textContent?.length ?? 0)) return undefined;
  const range = new Range();
  range.setStart(node, start);
  range.setEnd(node, start + 1);
  return range;
}
