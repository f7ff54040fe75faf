/** The pager over a category, which fetches the next page when its last article is touched. */
import { text } from '../../../catalogue/quorvel_language';
import { expose } from '../../../platform/operations';
import { persistent, session } from '../../../platform/stores';
import { loadScreen } from '../../../shell/loadScreen';
import { positionOf, sorry } from '../lists/listScreen';
import { pagesAfter } from '../paging';
import {
  askArticles,
  askNews,
  NO_MORE_NEWS,
  NO_RESULTS,
  paperFields,
  readerField,
  recordsIn,
} from '../service';
import { paper } from '../state';
import { appendSlides, type More, showPager } from './pager';
import { articleSlide, placeOf } from './slides';

declare module '../../../platform/operations' {
  interface Operations {
    categoryNewsDetailIn: typeof categoryNewsDetailIn;
    openNewsDetailPage: typeof openNewsDetailPage;
    bindData: typeof bindData;
    bindData_detail: typeof bindData_detail;
  }
}

/**
 * Asks for 20 articles at a time, a size set here for the pager alone and independent of how many
 * rows a list shows.
 */
const askPage = (catId: string, page: number) =>
  askNews('categoryNewsDetail', [
    ['catId', catId],
    ...paperFields(),
    readerField(),
    ['page', page],
    ['count', 20],
  ]);

/**
 * The reply for an exhausted category becomes an empty list, so callers need only handle having no
 * articles.
 */
const articlesIn = (reply: string) =>
  reply === NO_MORE_NEWS ? [] : recordsIn(reply, 'categoryNewsList', 'newsDetail');

async function categoryNewsDetailIn(catId: string, row: HTMLElement, newsId: string, page: number) {
  paper.check_read = 'true';
  await loadScreen({
    async load() {
      const reply = await askPage(catId, page);
      // The pages of the lists need not be those of the pager: a row's article may stand on another one.
      const isMissing = placeOf(newsId, articlesIn(reply)) === undefined;
      // The second request is made only when the first lacks the article, so alone stays null in
      // the usual case. A page that answers NO_MORE_NEWS lacks it too, and the article is then
      // still asked for by itself.
      return { reply, alone: isMissing ? await askArticles(newsId) : null };
    },
    draw({ reply, alone }) {
      // When the article was asked for by itself, that reply decides and the page's is ignored. A
      // single article is shown without a step for more, so its pager does not grow.
      if ((alone ?? reply) === NO_MORE_NEWS || alone === NO_RESULTS) sorry(text.nonewsavailable_news);
      else if (alone === null) openNewsDetailPage(catId, reply, positionOf(row), newsId, page);
      else showArticles(catId, recordsIn(alone, 'bookMarkhList', 'newsList'), 0);
    },
  });
}

function openNewsDetailPage(
  catId: string,
  reply: string,
  position: number,
  newsId: string,
  page: number,
): void {
  const articles = articlesIn(reply);
  // The step is bound to the page the pager opened with, so fetching goes on after it: for a pager
  // opened on page 3, the pages behind 3.
  showArticles(catId, articles, placeOf(newsId, articles) ?? position, (carousel) =>
    pagesAfter(page, (next) => bindData(carousel, catId, next)),
  );
}

function showArticles(catId: string, articles: Element[], start: number, more?: More): void {
  // Checked before anything is stored, so an empty reply leaves the category ids and the present
  // screen as they were.
  if (articles.length === 0) return sorry(text.nonewsavailable_news);
  session.set('newsDetailsId', catId);
  persistent.set('idnews', catId);
  const slides = articles.map((article) => articleSlide(article, 'first'));
  showPager('category', slides, start, more);
}

async function bindData(carousel: HTMLElement, catId: string, page: number): Promise<void> {
  bindData_detail(await askPage(catId, page), carousel, catId);
}

function bindData_detail(reply: string, carousel: HTMLElement, _catId: string): void {
  const slides = articlesIn(reply).map((article) => articleSlide(article, 'later'));
  // The reader may have left the pager while the page was loading; its slides are then dropped. An
  // exhausted category yields no slides and leaves the carousel's contents unchanged.
  if (carousel.isConnected) appendSlides(carousel, slides);
}

expose({ categoryNewsDetailIn, openNewsDetailPage, bindData, bindData_detail });
