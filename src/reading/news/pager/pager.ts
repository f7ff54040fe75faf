/** The reading screen: articles side by side below a toolbar. */
import { text } from '../../../catalogue/quorvel_language';
import { shareRssLink } from '../../../media/shareRssLink';
import { all } from '../../../platform/elements';
import { html, type Markup } from '../../../platform/markup';
import { call, expose } from '../../../platform/operations';
import { keptText, persistent } from '../../../platform/stores';
import { laterFor, whenLeft } from '../../../platform/visits';
import { extendCarousel, startCarousel } from '../../../platform/widgets/carousel';
import { iconButton } from '../../../ui';
import { showNews } from '../frame';
import { cmnt_header } from '../reader/comments';
import { markRead } from '../readList';
import { paper } from '../state';
import { buildFontPopup, chosenSize } from './fontSizes';
import { newsBanner } from './media';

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

const KINDS = {
  category: { back: () => call('readUnread_news', keptText('idnews')), read: 'stored', setUp: 1000 },
  search: { back: () => call('readUnread_news_book_search'), read: 'memory', setUp: 500 },
  bookmarks: { back: () => call('onBackKeyDown'), setUp: 500 },
  feed: { back: () => call('onBackKeyDown'), setUp: 500 },
} satisfies Record<string, Kind>;
type KindName = keyof typeof KINDS;

/** `more` makes the step for a touch on the last slide. */
export function showPager(
  name: KindName,
  slides: readonly Markup[],
  start: number,
  more?: (carousel: HTMLElement) => () => void,
): void {
  const kind: Kind = KINDS[name];
  const section = html`<section class="news-section"><div id="news-sliderD">${slides}</div></section>`;
  const screen = showNews(3, [toolbar(name), section]);
  const part = (selector: string) => all(selector, screen)[0] ?? screen;
  const [carousel, bookmark] = [part('#news-sliderD'), all('.bookmark-btn', screen)[0]];
  let position = Math.max(0, Math.min(start, slides.length - 1));
  let isSetUp = false;
  const shown = (): HTMLElement | undefined => slidesOf(carousel)[position];

  function arrive(): void {
    const slide = shown();
    pauseFilms(carousel);
    if (!slide) return;
    const isMarked =
      name === 'bookmarks' ? slide.getAttribute('bookmark') === '1' : isBookmarked(idOf(slide));
    setOn(bookmark, isMarked);
    if (isSetUp && kind.read) markRead(idOf(slide), kind.read);
  }

  function setUp(): void {
    isSetUp = true;
    arrive();
    const onTap = (button: HTMLElement | undefined, step: (slide: HTMLElement) => void) =>
      button?.addEventListener('click', () => {
        const slide = shown();
        if (slide) step(slide);
      });
    onTap(part('.share-btn'), (slide) =>
      share_News(idOf(slide), textOf(slide, 'h2'), textOf(slide, '.news-content')),
    );
    onTap(all('.comments-btn', screen)[0], (slide) => cmnt_header(idOf(slide), textOf(slide, 'h2')));
    onTap(bookmark, (slide) => setOn(bookmark, setBookmark(slide, !bookmark?.classList.contains('on'))));
    const nextPage = more?.(carousel);
    carousel.addEventListener(
      'pointerdown',
      () => position === slidesOf(carousel).length - 1 && nextPage?.(),
    );
  }

  const moved = (to: number) => {
    position = to;
    arrive();
  };
  // It stands at the tapped article from the first moment on.
  startCarousel(carousel, { speed: 250, start: position, moved });
  slidesOf(carousel).forEach(startBanner);
  arrive();
  part('.back-btn').onclick = kind.back;
  part('.theme-btn').onclick = () => {
    const isDark = part('.news-section').classList.toggle('theme-on');
    part('header').classList.toggle('theme-on', isDark);
    setOn(part('.theme-btn'), isDark);
  };
  part('.font-btn').onclick = buildFontPopup(carousel, name === 'bookmarks' ? 0 : 1);
  whenLeft(() => pauseFilms(carousel));
  laterFor(screen, setUp, kind.setUp);
}

export function appendSlides(carousel: HTMLElement, slides: readonly Markup[]): void {
  const holder = document.createElement('div');
  holder.innerHTML = slides.join('');
  const added = all(':scope > *', holder);
  for (const page of all('.news-page', holder)) page.classList.add(chosenSize(carousel));
  extendCarousel(carousel, added);
  added.forEach(startBanner);
}

function toolbar(name: KindName): Markup {
  const button = (classes: string, icon: string, label: string, isShown = true) =>
    iconButton({ classes, icon, label, attributes: isShown ? undefined : html`hidden` });
  const isArticle = name !== 'feed';
  return html`<header class="news-toolbar ${name === 'bookmarks' && 'newsHeader'}"><div class="news-btns ${!isArticle && 'no-bookmark'}">${[
    button('back-btn', 'icon-left-open', text.back_ui),
    button('theme-btn', 'icon-moon', text.darktheme_ui),
    button('share-btn', 'icon-share', text.share_ui, paper.shareList),
    isArticle && button('comments-btn', 'icon-comment', text.comments_ui, paper.commList),
    button('font-btn', 'icon-font', text.fontsize_ui),
    isArticle && button('bookmark-btn', 'icon-bookmark', text.bookmark_news),
  ]}</div></header>`;
}

const slidesOf = (carousel: Element) => all(':scope > .carousel-track > .news-detail', carousel);
const idOf = (slide: Element): string => slide.getAttribute('index') ?? '';
const textOf = (slide: Element, selector: string): string => slide.querySelector(selector)?.textContent ?? '';
const startBanner = (slide: HTMLElement): void => newsBanner(slide, idOf(slide));

function setOn(button: Element | undefined, isOn: boolean): void {
  button?.classList.toggle('on', isOn);
  button?.setAttribute('aria-pressed', String(isOn));
}

function pauseFilms(carousel: Element): void {
  for (const film of carousel.querySelectorAll('video')) film.pause();
}

const bookmarks = (): string[] => keptText('bookmark_store').split(',').filter(Boolean);
const isBookmarked = (id: string): boolean => bookmarks().includes(id);

function setBookmark(slide: Element, isMarked: boolean): boolean {
  const others = bookmarks().filter((id) => id !== idOf(slide));
  persistent.set('bookmark_store', (isMarked ? [...others, idOf(slide)] : others).join());
  slide.setAttribute('bookmark', isMarked ? '1' : '0');
  return isMarked;
}

/** As long as the comment footer, which the story of a later page ends with. */
const FOOTER_LENGTH = 42;

function share_News(_articleId: string, heading: string, contentText: string): void {
  shareRssLink(`Heading: ${heading} \n Description: \n${contentText.slice(0, -FOOTER_LENGTH)}`);
}

expose({ share_News });
