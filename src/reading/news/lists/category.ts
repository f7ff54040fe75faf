/** All articles of one category, page after page. */
import { text } from '../../../catalogue/quorvel_language';
import { textIn } from '../../../platform/definition';
import { expose } from '../../../platform/operations';
import { laterFor, stayingHere } from '../../../platform/visits';
import { loadScreen } from '../../../shell/loadScreen';
import { pagesAfter, whenAtEnd } from '../paging';
import { askNews, isFeed, NO_MORE_NEWS, paperFields, recordsIn } from '../service';
import { paper } from '../state';
import { rssNwes_cat } from './feeds';
import { opensArticle } from './home';
import { appendRows, articleRow, showList, sorry } from './listScreen';
import '../pager/categoryPager';

declare module '../../../platform/operations' {
  interface Operations {
    categoryNews: typeof categoryNews;
    ShowcategoryNews: typeof ShowcategoryNews;
    newsSlider_C: typeof newsSlider_C;
    categoryNews_Next: typeof categoryNews_Next;
    ShowcategoryNews_Next: typeof ShowcategoryNews_Next;
  }
}

const askPage = (catId: string, page: number) =>
  askNews('categoryNews', [['catId', catId], ...paperFields(), ['page', page]]);
const itemsIn = (reply: string) => recordsIn(reply, 'categoryNewsList', 'newsList');
/**
 * The whole reply must equal this sentence with the id filled in, such as 'catId(12) does not
 * exists or status not active' for id 12. Its wording is the service's and must stay as it is.
 */
const isGone = (reply: string, catId: string) =>
  reply === `catId(${catId}) does not exists or status not active`;

async function categoryNews(catId: string): Promise<void> {
  // Each opening of a category starts again from its first page.
  paper.page = 1;
  await loadScreen({
    load: () => askPage(catId, paper.page),
    draw: (reply) =>
      isGone(reply, catId) || reply === NO_MORE_NEWS
        ? sorry(text.nonewsfoundcategory_news)
        : ShowcategoryNews(reply, catId, 1),
  });
}

/**
 * Draws the first page, either as a feed or as article rows, and then sets up the loading of
 * further pages.
 */
async function ShowcategoryNews(replyText: string, catId: string, page: number): Promise<void> {
  const items = itemsIn(replyText);
  const last = items.at(-1);
  // The last item decides. If it is a feed, the whole screen is handed to the feed list. A feed
  // item earlier in the reply is merely left out of the rows.
  if (last && isFeed(last)) return rssNwes_cat(textIn(last, 'newsRss'), catId);
  const rows = items
    .filter((item) => !isFeed(item))
    .map((item) => articleRow(item, { mark: 'unread', dated: true, tap: opensArticle(catId, page) }));
  // An id that isn't in `checkedArray` gives position -1 and so an undefined title. That is the
  // case for feed categories and before the categories have arrived.
  const list = showList(rows, paper.catItemsListArray[paper.checkedArray.indexOf(catId)]);
  laterFor(list, () => newsSlider_C(list, page, catId), 500);
}

function newsSlider_C(listContainer: Element, page: number, catId: string): void {
  const slide = listContainer.querySelector('.news-detail');
  if (!slide) return;
  // Counting goes on from the page just drawn, and new rows go into the same slide.
  whenAtEnd(
    slide,
    pagesAfter(page, (next) => categoryNews_Next(next, slide, catId)),
  );
}

async function categoryNews_Next(page: number, slide: Element, catId: string): Promise<void> {
  // Taken before the request, so that it stands for the screen the reader was on when asking.
  const isHere = stayingHere();
  const reply = await askPage(catId, page);
  // A slide no longer in the document means that the list was replaced during the wait. After the
  // last page the list simply stays as it is.
  if (!slide.isConnected || reply === NO_MORE_NEWS) return;
  if (!isGone(reply, catId)) ShowcategoryNews_Next(reply, catId, page, slide);
  else if (isHere()) sorry(text.nonewsfoundcategory_news);
}

function ShowcategoryNews_Next(replyText: string, catId: string, page: number, slide: Element): void {
  // Each row carries the number of the page it came from, so a tap passes on that page and not the
  // first.
  const rows = itemsIn(replyText).map((item) => articleRow(item, { tap: opensArticle(catId, page) }));
  appendRows(slide, rows);
}

expose({ categoryNews, ShowcategoryNews, newsSlider_C, categoryNews_Next, ShowcategoryNews_Next });
