/** Keeps the words of a table whole. Where its columns are too narrow for them, its letters are smaller than the text's. */
import { PAGE_MARGIN } from './pageUnits';

/** The best way first. A table that fits in none may break its words anywhere, as long addresses do. */
const WAYS = ['whole', 'smaller', 'smallest', 'broken'];

export const TABLE_SHEET = `table[data-words]:not([data-words=broken])>*{overflow-wrap:break-word}
table[data-words=smaller]>*{font-size:.85em}table[data-words=smallest]>*{font-size:.7em}`;

/** Call it again when the size of the text has changed. */
export function fitTables(chapter: Document, page: Element): void {
  const room = page.clientWidth - 2 * PAGE_MARGIN;
  let tables = Array.from(chapter.querySelectorAll<HTMLElement>('table:not(table table)'));
  for (const way of WAYS) {
    for (const table of tables) table.dataset.words = way;
    tables = tables.filter((table) => table.offsetWidth > room);
  }
}
