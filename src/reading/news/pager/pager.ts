/** The reading screen: articles side by side below a toolbar. */
import { shareRssLink } from '../../../media/shareRssLink';
import { all } from '../../../platform/elements';
import { html, type Markup } from '../../../platform/markup';
import { call, expose } from '../../../platform/operations';
import { keptText, persistent } from '../../../platform/stores';
import { laterFor, whenLeft } from '../../../platform/visits';
import { extendCarousel, startCarousel } from '../../../platform/widgets/carousel';
import { showNews } from '../frame';
import { cmnt_header } from '../reader/comments';
import { markRead, readUnread_news_book_search } from '../readList';
import { buildFontPopup, chosenSize } from './fontSizes';
import { newsBanner } from './media';
import { isOn, type KindName, onTap, setOn, toolbar } from './toolbar';

declare module '../../../platform/operations' {
  interface Operations {
    share_News: typeof share_News;
  }
}

interface Kind {
  back(): void;
  /** Where its articles are marked as read. */
  read?: 'stored' | 'memory';
  /** After this time (ms) the shown article counts as read, and the buttons for it answer. */
  setUp: number;
}

/**
 * Bookmarks and feeds have no read entry, so their articles are never marked as read from here.
 * Only a category waits a full second before it is set up; the others wait half of one.
 */
const KINDS: Record<KindName, Kind> = {
  category: { back: readUnread_news_book_search, read: 'stored', setUp: 1000 },
  search: { back: readUnread_news_book_search, read: 'memory', setUp: 500 },
  bookmarks: { back: () => call('onBackKeyDown'), setUp: 500 },
  feed: { back: () => call('onBackKeyDown'), setUp: 500 },
};

/** Makes the step that fetches more slides for a pager. */
export type More = (carousel: HTMLElement) => () => void;

/** The step of `more` runs at a touch on the last slide. */
export function showPager(name: KindName, slides: readonly Markup[], start: number, more?: More): void {
  const kind = KINDS[name];
  const section = html`<section class="news-section"><div id="news-sliderD">${slides}</div></section>`;
  const screen = showNews(3, [toolbar(name), section]);
  const carousel = all('#news-sliderD', screen)[0] ?? screen;
  // Keeps the start within the slides: 7 among 5 slides becomes 4, and with no slides at all it
  // becomes 0, where shown finds nothing.
  let position = Math.max(0, Math.min(start, slides.length - 1));
  // Stays false until the delay has passed, so an article left by a quick swipe before then is not
  // marked as read.
  let isSetUp = false;
  // Looked up at each call, because slides are added while the pager is open.
  const shown = (): HTMLElement | undefined => slidesOf(carousel)[position];

  function arrive(at: number): void {
    position = at;
    const slide = shown();
    pauseFilms(carousel);
    if (!slide) return;
    // In the bookmarks the slide's own attribute decides; elsewhere the stored list does, whatever
    // the article's record says.
    const isMarked =
      name === 'bookmarks' ? slide.getAttribute('bookmark') === '1' : isBookmarked(idOf(slide));
    setOn(screen, 'bookmark-btn', isMarked);
    if (isSetUp && kind.read) markRead(idOf(slide), kind.read);
  }

  function setUp(): void {
    isSetUp = true;
    // Arrives again at the place already shown: the first arrival came before the flag was set, so
    // the article the reader stayed on is only now marked as read.
    arrive(position);
    wireArticleButtons(screen, shown);
    // Made once per pager, so that the step can keep count of the pages between touches.
    const nextPage = more?.(carousel);
    // The last slide is worked out at each touch. With 20 slides a touch on the one at 19 fetches
    // more; once they are added, the one at 39 is the last.
    carousel.addEventListener('pointerdown', () => shown() === slidesOf(carousel).pop() && nextPage?.());
  }

  // The pager stands at the tapped article from the first moment on.
  startCarousel(carousel, { speed: 250, start: position, moved: arrive });
  // Follows startCarousel because slidesOf looks inside the carousel's track, which the markup
  // built above does not contain.
  slidesOf(carousel).forEach(startBanner);
  arrive(position);
  onTap(screen, 'back-btn', kind.back);
  onTap(screen, 'theme-btn', () => toggleTheme(screen));
  // The popup is built now and only opened by the button. The number is the entry marked at first:
  // 0 is the small size, 1 the normal one.
  onTap(screen, 'font-btn', buildFontPopup(carousel, name === 'bookmarks' ? 0 : 1));
  whenLeft(() => pauseFilms(carousel));
  laterFor(screen, setUp, kind.setUp);
}

function wireArticleButtons(screen: HTMLElement, shown: () => HTMLElement | undefined): void {
  // The slide is looked up when a button is pressed, not when it is wired, so one wiring serves
  // whichever article is shown by then.
  const forShown = (step: (slide: HTMLElement) => void) => () => {
    const slide = shown();
    if (slide) step(slide);
  };
  const share = (slide: Element) => share_News(idOf(slide), textOf(slide, 'h2'), storyOf(slide));
  const comments = (slide: Element) => cmnt_header(idOf(slide), textOf(slide, 'h2'));
  const bookmark = (slide: Element) => toggleBookmark(screen, slide);
  onTap(screen, 'share-btn', forShown(share));
  onTap(screen, 'comments-btn', forShown(comments));
  onTap(screen, 'bookmark-btn', forShown(bookmark));
}

function toggleTheme(screen: HTMLElement): void {
  const isDark = !isOn(screen, 'theme-btn');
  // The class goes on each direct child of the screen, so toolbar and articles change together.
  // The button's own state is what the next press reads.
  for (const part of all(':scope > *', screen)) part.classList.toggle('theme-on', isDark);
  setOn(screen, 'theme-btn', isDark);
}

export function appendSlides(carousel: HTMLElement, slides: readonly Markup[]): void {
  const holder = document.createElement('div');
  holder.innerHTML = slides.join('');
  const added = all(':scope > *', holder);
  // Done while the slides are still detached, so they appear in the size the reader chose and do
  // not jump.
  for (const page of all('.news-page', holder)) page.classList.add(chosenSize(carousel));
  // The slides were gathered into an array first, so their banners can still be reached once they
  // have left the holder. Banners start last, inside the carousel.
  extendCarousel(carousel, added);
  added.forEach(startBanner);
}

const slidesOf = (carousel: Element) => all(':scope > .carousel-track > .news-detail', carousel);
const idOf = (slide: Element): string => slide.getAttribute('index') ?? '';
const textOf = (slide: Element, selector: string): string => slide.querySelector(selector)?.textContent ?? '';
/** An article's words without the line for comments, which on a later page stands at the story's end. */
function storyOf(slide: Element): string {
  // Works on a copy, as removing the line for comments from the slide itself would take it off the
  // screen.
  const story = slide.querySelector('.news-content')?.cloneNode(true) as Element | undefined;
  story?.querySelector('.bottom-comment')?.remove();
  return story?.textContent ?? '';
}
const startBanner = (slide: HTMLElement): void => newsBanner(slide, idOf(slide));

/**
 * Pauses the films of all slides, not just the one left, and reaches video elements only.
 */
function pauseFilms(carousel: Element): void {
  for (const film of carousel.querySelectorAll('video')) film.pause();
}

/**
 * Ids are stored as one text joined by commas. Splitting an empty text gives one empty entry,
 * which the filter removes, so no bookmarks means an empty list.
 */
const bookmarks = (): string[] => keptText('bookmark_store').split(',').filter(Boolean);
const isBookmarked = (id: string): boolean => bookmarks().includes(id);

function toggleBookmark(screen: HTMLElement, slide: Element): void {
  const isMarked = !isOn(screen, 'bookmark-btn');
  // The id is taken out first and added at the end if marked, so it cannot stand there twice:
  // marking 12 in 12,40 gives 40,12.
  const others = bookmarks().filter((id) => id !== idOf(slide));
  persistent.set('bookmark_store', (isMarked ? [...others, idOf(slide)] : others).join());
  // Keeps the slide in step with the store, since the bookmarks pager sets its button from this
  // attribute when the reader swipes back.
  slide.setAttribute('bookmark', isMarked ? '1' : '0');
  setOn(screen, 'bookmark-btn', isMarked);
}

function share_News(_articleId: string, heading: string, contentText: string): void {
  shareRssLink(`Heading: ${heading} \n Description: \n${contentText}`);
}

expose({ share_News });
