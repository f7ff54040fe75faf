/** The articles bookmarked on this phone, followed by those that the service keeps for the reader. */
import { text } from '../../../catalogue/quorvel_language';
import { hideBusy } from '../../../platform/busy';
import { elementsIn, textIn } from '../../../platform/definition';
import { hide } from '../../../platform/elements';
import { tap, thisElement } from '../../../platform/markup';
import { expose } from '../../../platform/operations';
import { keptText, persistent } from '../../../platform/stores';
import { laterFor } from '../../../platform/visits';
import { loadScreen } from '../../../shell/loadScreen';
import { showPager } from '../pager/pager';
import { articleSlide, placeOf } from '../pager/slides';
import { pagesAfter, whenAtEnd } from '../paging';
import { askArticles, askNews, NO_RESULTS, paperFields, readerField, recordsIn } from '../service';
import { paper } from '../state';
import { appendRows, articleRow, LOGO, type RowForm, showList, sorry } from './listScreen';

declare module '../../../platform/operations' {
  interface Operations {
    bookmarkList: typeof bookmarkList;
    bookmarkList_view: typeof bookmarkList_view;
    bookmarkList_view_next: typeof bookmarkList_view_next;
    bookmarkList_viewB_next: typeof bookmarkList_viewB_next;
    bookmarkListDetailPage: typeof bookmarkListDetailPage;
    bookmarkListDetail: typeof bookmarkListDetail;
    addBookmark: typeof addBookmark;
  }
}

/**
 * Shared by the first page and the later ones. The first page adds an image of its own choice to
 * each row.
 */
const ROW: RowForm = { mark: 'none', tap: (id) => tap('bookmarkListDetailPage', thisElement, id) };

/**
 * The service's "no results" reply is caught before it is read as records, so callers get an empty
 * list.
 */
const articlesIn = (reply: string) =>
  reply === NO_RESULTS ? [] : recordsIn(reply, 'bookMarkhList', 'newsList');

/**
 * The first page comes from the ids kept under `bookmark_store`. The pages after it come from the
 * service's own bookmark list, through `bookmarkList_view_next`.
 */
async function bookmarkList(): Promise<void> {
  hide('.hyperlocal-menu');
  await loadScreen({
    load: () => askArticles(persistent.get('bookmark_store')),
    draw: (reply) =>
      reply === NO_RESULTS ? sorry(text.nobookmarknewsavailable_news) : bookmarkList_view(reply),
  });
}

function bookmarkList_view(replyText: string): void {
  const rows = articlesIn(replyText).map((article) =>
    articleRow(article, { ...ROW, image: lastImage(article) }),
  );
  // The whole reply is kept so that `bookmarkListDetailPage` can open these articles in the pager
  // without asking again.
  persistent.set('bookmark_xml', replyText);
  const slide = showList(rows, text.bookmark_news).querySelector('.news-detail');
  if (!slide) return;
  // Page 1 counts as shown already, so reaching the end of the list asks for the pages after it.
  const nextPage = pagesAfter(1, (page) => bookmarkList_view_next(page, slide));
  laterFor(slide, () => whenAtEnd(slide, nextPage), 500);
}

/**
 * Blank addresses are dropped before the last one is taken: 'a.jpg', 'b.jpg' and a blank give
 * 'b.jpg'. An article with no usable address gets the logo.
 */
const lastImage = (article: Element): string =>
  elementsIn(article, 'newsMedia')
    .map((medium) => textIn(medium, 'imageUrl').trim())
    .filter(Boolean)
    .pop() ?? LOGO;

async function bookmarkList_view_next(page: number, slide: Element): Promise<void> {
  const reply = await askNews('bookmarkList', [...paperFields(), readerField(), ['page', page]]);
  // This reply means the service has nothing for that page, and the list stays as it is.
  if (reply !== 'no bookmark exists') bookmarkList_viewB_next(reply, page, slide);
}

function bookmarkList_viewB_next(replyText: string, _page: number, slide: Element): void {
  // The service's list names its records differently from the stored articles, hence `recordsIn`
  // here instead of `articlesIn`.
  const rows = recordsIn(replyText, 'bookmarkDetail', 'newsList').map((item) => articleRow(item, ROW));
  appendRows(slide, rows);
}

/** A row from the service's own list is not among the stored articles: it is fetched, and shown alone. */
async function bookmarkListDetailPage(_row: HTMLElement, newsId: string): Promise<void> {
  paper.check_read = 'true';
  // Used for stored and for fetched articles alike. The stored ones all become slides, so the
  // reader can page from one bookmark to the next.
  const show = (articles: Element[]) => {
    if (articles.length === 0) return sorry(text.nonewsavailable_news);
    const slides = articles.map((article) => articleSlide(article, 'bookmarked'));
    // Should the id not be among the articles, the pager opens at the first slide.
    showPager('bookmarks', slides, placeOf(newsId, articles) ?? 0);
  };
  // With nothing kept, the "no results" text stands in, which `articlesIn` turns into an empty
  // list. The article is then fetched.
  const stored = articlesIn(keptText('bookmark_xml') || NO_RESULTS);
  // Compared with undefined because 0, the place of the first article, is a valid answer that a
  // plain truth test would reject.
  if (placeOf(newsId, stored) !== undefined) show(stored);
  else await loadScreen({ load: async () => articlesIn(await askArticles(newsId)), draw: show });
}

/** Tells the service of a bookmark. The pagers don't: their bookmarks stay on the phone. */
async function addBookmark(mode: string, newsId: string): Promise<void> {
  const fields = [['newsId', newsId], ...paperFields(), readerField(), ['mode', mode]] as const;
  // A failed request is dropped silently, so the caller can't tell whether the service took the
  // bookmark.
  await askNews('addBookmark', fields).catch(() => {});
}

function bookmarkListDetail(_row: HTMLElement, _newsId: string, _page: number): void {
  hideBusy();
}

expose({
  bookmarkList,
  bookmarkList_view,
  bookmarkList_view_next,
  bookmarkList_viewB_next,
  bookmarkListDetailPage,
  bookmarkListDetail,
  addBookmark,
});
