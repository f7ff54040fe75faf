/*
 * Searches the paper's news for a keyword and opens the results. Enter in the box sends the
 * keyword and lists the rows of the reply; a tap on a row sends the same keyword again with
 * another method, whose reply holds the articles for the pager. The two steps share the keyword
 * through the persistent store, so a list has to be drawn before one of its rows can be opened.
 * Both ask for page 1 only, and the pager is given no step for fetching more.
 */
import { text } from '../../../catalogue/quorvel_language';
import { tap, thisElement } from '../../../platform/markup';
import { expose } from '../../../platform/operations';
import { keptText, persistent } from '../../../platform/stores';
import { loadScreen } from '../../../shell/loadScreen';
import { showPager } from '../pager/pager';
import { articleSlide, placeOf } from '../pager/slides';
import { askNews, NO_RESULTS, paperFields, recordsIn } from '../service';
import { paper } from '../state';
import { articleRow, positionOf, showList, sorry } from './listScreen';

declare module '../../../platform/operations' {
  interface Operations {
    openSearchNews: typeof openSearchNews;
    openSearchNewsDetails: typeof openSearchNewsDetails;
    search_details: typeof search_details;
    search_details_Page: typeof search_details_Page;
  }
}

const search = (method: string, keyword: string) =>
  askNews(method, [...paperFields(), ['keyword', keyword], ['page', 1]]);

/** A key in the drawer's search box: Enter searches. */
async function openSearchNews(event: { keyCode: number; preventDefault?(): void }, box: HTMLInputElement) {
  if (event.keyCode !== 13) return;
  event.preventDefault?.();
  // Read once, so that typing on while the search runs changes neither the request nor the title
  // of the list.
  const keyword = box.value;
  await loadScreen({
    load: () => search('searchNews', keyword),
    draw(reply) {
      if (reply === NO_RESULTS) sorry('No related news found.');
      else if (reply === 'appId or pageId or keyword not available') sorry(text.pleaseenteryourkeyword_news);
      else openSearchNewsDetails(reply, keyword);
    },
  });
}

function openSearchNewsDetails(reply: string, keyword: string): void {
  const rows = recordsIn(reply, 'searchList', 'newsList').map((item) =>
    articleRow(item, { mark: 'unread', tap: (id) => tap('search_details', thisElement, id) }),
  );
  // search_details repeats the search from this entry, not from the box, which may hold other
  // words by then.
  persistent.set('txt_val', keyword);
  showList(rows, `“${keyword}”`);
}

async function search_details(row: HTMLElement, newsId: string): Promise<void> {
  paper.check_read = 'true';
  await loadScreen({
    quiet: true,
    load: () => search('searchNewsDetail', keptText('txt_val')),
    draw: (reply) => search_details_Page(reply, positionOf(row), newsId),
  });
}

function search_details_Page(reply: string, position: number, newsId: string): void {
  const articles = recordsIn(reply, 'searchList', 'newsDetail');
  if (articles.length === 0) return sorry(text.nonewsavailable_news);
  // The category pager keeps its category id under this key; results of a search belong to no
  // single category, so it is emptied.
  persistent.set('idnews', '');
  const slides = articles.map((article) => articleSlide(article, 'found'));
  // The id decides, as the second reply may order its articles differently; the row's place is
  // only the fallback. The operator matters: a found place of 0 is kept and does not fall through
  // to the row's.
  showPager('search', slides, placeOf(newsId, articles) ?? position);
}

expose({ openSearchNews, openSearchNewsDetails, search_details, search_details_Page });
