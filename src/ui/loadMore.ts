import { text } from '../catalogue/quorvel_language';
import { html, type Markup } from '../platform/markup';
import { button } from './buttons';

/** How far below the screen the end of a list counts as reached. */
const AHEAD = '0px 0px 300px';

/**
 * Asks for more whenever the end of a list comes into view, one request at a time. `more` adds to the list and answers
 * whether still more may follow; when it rejects, a button offers another try. A later call for the same list takes the
 * place of this one, and the answer ends it.
 */
export function loadMoreAtEnd(list: Element | null, more: () => Promise<boolean>): () => void {
  if (!list) return () => {};
  if (list.nextElementSibling?.matches('.ui-more')) list.nextElementSibling.remove();
  const end = document.createElement('div');
  end.className = 'ui-more';
  list.after(end);
  const watcher = new IntersectionObserver((changes) => changes.pop()?.isIntersecting && load(), {
    root: end.closest('.ui-pane, .page'),
    rootMargin: AHEAD,
  });
  const stop = () => {
    watcher.disconnect();
    end.remove();
  };

  async function load(): Promise<void> {
    watcher.disconnect();
    end.replaceChildren();
    end.classList.add('busy');
    try {
      // Watching anew reports at once, so a list that is still too short for the screen goes on.
      if ((await more()) && end.isConnected) watcher.observe(end);
      else stop();
    } catch {
      const again = button({ label: text.tryagain_ui, icon: 'icon-arrows-cw', plain: true, compact: true });
      end.innerHTML = again.toString();
      end.firstElementChild?.addEventListener('click', load);
    }
    end.classList.remove('busy');
  }

  watcher.observe(end);
  return stop;
}

/** More than any screen shows at once. */
const AT_A_TIME = 20;

/**
 * Hundreds of rows at once would stop a cheap phone for seconds: they are drawn as the user scrolls to them. `before` is how
 * many stood in the list that this one replaces, which keeps its place.
 */
export function fillByAndBy<Row>(
  list: Element | null | undefined,
  rows: readonly Row[],
  markupOf: (row: Row, position: number) => Markup,
  before = 0,
): void {
  let drawn = 0;
  const more = (): boolean => {
    const [from, next] = [drawn, rows.slice(drawn, Math.max(before, drawn + AT_A_TIME))];
    drawn += next.length;
    list?.insertAdjacentHTML('beforeend', html`${next.map((row, i) => markupOf(row, from + i))}`.toString());
    return drawn < rows.length;
  };
  if (list && more()) loadMoreAtEnd(list, async () => more());
}
