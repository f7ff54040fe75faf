/** The front page: a tab for each of the first categories. */
import { text } from '../../../catalogue/quorvel_language';
import { elementsIn, textIn } from '../../../platform/definition';
import { all, byId } from '../../../platform/elements';
import { html, type Markup, tap, thisElement } from '../../../platform/markup';
import { expose } from '../../../platform/operations';
import { laterFor } from '../../../platform/visits';
import { startCarousel } from '../../../platform/widgets/carousel';
import { loadScreen } from '../../../shell/loadScreen';
import { panes, startPanes } from '../../../ui';
import { whenAtEnd } from '../paging';
import { storedReadList } from '../readList';
import { askNews, isFeed, paperFields, recordsIn } from '../service';
import { paper } from '../state';
import { rss_parse } from './feeds';
import { appendRows, articleRow, listOf, showLists, sorry } from './listScreen';

declare module '../../../platform/operations' {
  interface Operations {
    ShowNews: typeof ShowNews;
    newsSlider: typeof newsSlider;
    tempData: typeof tempData;
    ShowNews_page: typeof ShowNews_page;
    Carousel: typeof Carousel;
  }
}

const MOST_TABS = 4;

const askHome = (page: number) => askNews('homeCategoryNews', [...paperFields(), ['page', page]]);
const categoriesIn = (reply: string) => recordsIn(reply, 'homeCategoryNewsList', 'categoryList');

export async function news(): Promise<void> {
  paper.page = 1;
  await loadScreen({
    load: () => askHome(paper.page),
    draw: (reply) =>
      reply === 'no homepage category available'
        ? sorry(text.nohomepagenewsavailable_news)
        : ShowNews(reply, 1),
  });
}

function ShowNews(reply: string, page: number): void {
  // A reply with six categories gives tabs for the first four; the other two are not kept in
  // homeCategoryNews_array either.
  const categories = categoriesIn(reply).slice(0, MOST_TABS);
  paper.homeCategoryNews_array = categories.map((category) => ({
    id: textIn(category, 'catId'),
    name: textIn(category, 'catName'),
  }));
  paper.readUnread = storedReadList();
  // Collected across the tabs, so that url_no counts through them all: two feed categories with
  // one newsList each get 0 and 1. Items are matched by element identity, not by content.
  const feeds = categories.filter(isFeed).flatMap((category) => elementsIn(category, 'newsList'));
  const slides = categories.map((category) => {
    const catId = textIn(category, 'catId');
    const rows = elementsIn(category, 'newsList').map((item) =>
      feeds.includes(item)
        ? feedPlaceholder(item, catId, feeds.indexOf(item))
        : articleRow(item, { mark: 'unread', dated: true, tap: opensArticle(catId, page) }),
    );
    // newsSlider reads these attributes back: the flag keeps feed tabs out of the paging, and
    // index tells tempData which category's rows to take from the next page.
    return {
      label: textIn(category, 'catName'),
      classes: 'news-detail',
      attributes: html`index="${catId}" index_rss_flag="${isFeed(category) ? 'rss' : '0'}"`,
      content: listOf(rows),
    };
  });
  const slider = showLists(panes(slides, { strip: { classes: 'news-menu' }, track: { id: 'news-slider' } }));
  // Also holds when there are no categories at all, as every is true for an empty list. The tabs
  // are drawn all the same.
  if (categories.every((category) => !category.querySelector('newsList'))) sorry(text.nonewsavailable_news);
  newsSlider(slider);
}

/**
 * Works in two steps: category and page are fixed for a whole list, and articleRow supplies the id
 * for each row. The page must be the one the row came from, as the pager asks for that page first.
 */
export const opensArticle = (catId: string, page: number) => (newsId: string) =>
  tap('categoryNewsDetailIn', catId, thisElement, newsId, page);

/**
 * A hidden row that only carries the feed's address and category until its tab is shown; rssShow
 * then puts the feed's entries in its place.
 */
const feedPlaceholder = (item: Element, catId: string, number: number): Markup =>
  html`<li hidden index_rss_flag="rss" url="${textIn(item, 'newsRss')}" catid="${catId}" url_no="${number}">title</li>`;

/** The tabs answer at once; the paging is armed a second later. */
function newsSlider(container: HTMLElement): void {
  const tabs = all('.news-menu > *', container.parentElement ?? container);
  startPanes(container, {
    shown(position, slide) {
      for (const tab of tabs) tab.classList.toggle('active', tab === tabs[position]);
      const feed = slide.querySelector('li[index_rss_flag="rss"]');
      if (feed) rss_parse(feed.getAttribute('url') ?? '', slide, 0, feed.getAttribute('catid') ?? '');
    },
  });
  const armPaging = () => {
    for (const slide of all('.news-detail[index_rss_flag="0"]', container)) {
      whenAtEnd(slide, () => tempData(1, slide.getAttribute('index') ?? '', slide));
    }
  };
  laterFor(container, armPaging, 1000);
}

/**
 * Slides that have grown or are growing. They are held by element, so a newly drawn front page
 * starts afresh and slides no longer in use can be freed.
 */
const grown = new WeakSet<Element>();

/** Each tab of the home grows by one page; the categories' own lists go on to the end. */
async function tempData(page: number, catId: string, slide: Element): Promise<void> {
  if (grown.has(slide)) return;
  // Marked before the request, so that reaching the end again while it runs asks nothing more. A
  // failure, in asking or in drawing, takes the mark off and lets a later arrival try again.
  // Called with page 1, this asks for page 2.
  grown.add(slide);
  await askHome(page + 1)
    .then((reply) => ShowNews_page(reply, catId, slide, page + 1))
    .catch(() => grown.delete(slide));
}

function ShowNews_page(reply: string, catId: string, slide: Element, page: number): void {
  // The reply covers several categories, so those of other tabs are dropped. The new rows carry
  // their own page number in their taps; with no match the slide gains nothing.
  const rows = categoriesIn(reply)
    .filter((category) => textIn(category, 'catId') === catId)
    .flatMap((category) => elementsIn(category, 'newsList'))
    .map((item) => articleRow(item, { tap: opensArticle(catId, page) }));
  appendRows(slide, rows);
}

/** For markup that brings its own `slide` and `detail_news`. */
function Carousel(): void {
  // The first entry has no third value, so its advance is undefined.
  for (const [id, advance] of [['slide'], ['detail_news', 3000]] as const) {
    const element = byId(id);
    if (element) startCarousel(element, { speed: 1000, dots: 400, arrows: true, advance });
  }
}

expose({ news, ShowNews, newsSlider, tempData, ShowNews_page, Carousel });
