import { all } from './elements';
import type { Markup } from './markup';
import { leaveScreen } from './visits';

/**
 * The page framework: numbered pages of which one is shown, fixed bars above and below them, and the height
 * that the bars leave to the pages.
 */
type Transition = 'slide' | 'slide-fade' | 'fade';

/** The document's event after every change of the shown page, forwards or back. */
export const PAGE_SHOWN = 'pageshown';

/** The pages in the order in which they were shown, the present one last. */
const shown: HTMLElement[] = [];
const REMEMBERED = 30;

/** Shows a page of the start page; nothing moves when it is shown already. */
export function showPage(id: string, transition: Transition = 'fade', reverse = false): void {
  const next = document.getElementById(id);
  const present = activePage();
  if (!next?.classList.contains('page')) return;
  if (next === present) return yieldToOwnHeader(next, next.classList.contains('changing'));
  // A step back is no new entry: the header's back button would lead forwards again.
  if (reverse && shown.includes(next)) shown.length = shown.lastIndexOf(next);
  shown.push(next);
  if (shown.length > REMEMBERED) shown.shift();
  change(present, next, transition, reverse);
}

/** Goes back to the page shown before this one; the page levels stay as they are. */
export function showPreviousPage(): void {
  const previous = shown[shown.length - 2];
  if (!previous?.isConnected) return;
  shown.pop();
  change(activePage(), previous, 'slide-fade', true);
}

export const activePage = (): HTMLElement | null => document.querySelector<HTMLElement>('.page.shown');

/** Places a fixed header bar above the pages, after the bars that are there. */
export function addHeaderBar(bar: Markup): void {
  pagesBody().insertAdjacentHTML('afterbegin', bar.toString());
  refreshPageHeight();
}

export function addFooterBar(bar: Markup): void {
  pagesBody().insertAdjacentHTML('beforeend', bar.toString());
  refreshPageHeight();
}

/** Removes every header bar, those of modules included. */
export function removeHeaderBars(): void {
  for (const bar of all('header.bar')) bar.remove();
  refreshPageHeight();
}

export function removeFooterBars(): void {
  for (const bar of all('footer.bar')) bar.remove();
  refreshPageHeight();
}

/**
 * Fits the pages between the bars that are visible. Measuring makes the browser lay the page out, so it is done
 * once, at the end of the running step, however many bars the step changes.
 */
export function refreshPageHeight(): void {
  if (!isDue) queueMicrotask(fitPages);
  isDue = true;
}

let isDue = false;

function fitPages(): void {
  isDue = false;
  const { style } = pagesBody();
  const [leaving] = all('.page.leaving');
  for (const bars of ['header', 'footer']) {
    const [room, height] = [`--${bars}`, Math.max(0, ...all(`${bars}.bar`).map((bar) => bar.offsetHeight))];
    const before = style.getPropertyValue(room);
    if (before === `${height}px`) continue;
    // A page that leaves stays where it is. It is told only now, because all that stands on it is styled anew.
    if (!leaving?.style.getPropertyValue(room)) leaving?.style.setProperty(room, before);
    style.setProperty(room, `${height}px`);
  }
}

/**
 * The app's header bar is out of sight for as long as the shown page has one of its own. A page that is still coming lies
 * over it, so that there is no gap meanwhile.
 */
function yieldToOwnHeader(page: HTMLElement, isComing = false): void {
  const hasOwn = page.querySelector('.page-content > .ui-header, .page-content > .holds-header') !== null;
  page.classList.toggle('own-header', hasOwn);
  const isHidden = hasOwn && !isComing;
  if (pagesBody().classList.contains('own-header') === isHidden) return;
  pagesBody().classList.toggle('own-header', isHidden);
  refreshPageHeight();
}

/** The element that holds the pages. */
export const pagesBody = (): HTMLElement => document.getElementById('pgbody') ?? document.body;

const LONGEST_CHANGE = 400;

/** Ends the page change that is under way. */
let endChange = (): void => {};

function change(from: HTMLElement | null, to: HTMLElement, transition: Transition, reverse: boolean): void {
  endChange();
  leaveScreen();
  from?.classList.remove('shown');
  to.classList.add('shown');
  yieldToOwnHeader(to, from !== null);
  document.dispatchEvent(new Event(PAGE_SHOWN));
  if (!from) return;
  const classes = ['changing', transition, ...(reverse ? ['reverse'] : [])];
  from.classList.add('leaving', ...classes);
  to.classList.add(...classes);
  const shield = document.createElement('div');
  shield.className = 'page-shield';
  to.after(shield);
  const timer = setTimeout(() => endChange(), LONGEST_CHANGE);
  endChange = () => {
    clearTimeout(timer);
    shield.remove();
    from.classList.remove('leaving', ...classes);
    to.classList.remove(...classes);
    for (const room of ['--header', '--footer']) from.style.removeProperty(room);
    yieldToOwnHeader(to);
  };
}
