/*
 * Answers the paper's requests with XML built from the fixed articles, or with a plain sentence
 * when there is nothing to send. A request's category and page go through pageOf, and the articles
 * found become short rows or full stories. Only comments and alert settings change while the app
 * runs; both are kept per world through stateOf, so what addComment and addNotification store is
 * what later requests read. The coast category is the exception: its row holds only an address,
 * and coastFeed serves the feed behind it.
 */
import { demoPicture, withServedPictures } from '../../../demoPicture';
import type { PathHandler, Service } from '../../../service/handlers';
import { record, tag } from '../../../service/xml';
import { stateOf, type World } from '../../../world';
import { accountOf } from '../../accounts/users';
import { twins } from './arabic';
import { type Article, articles, coastNotes } from './articles';

const [LATEST, FEED] = ['1', '4'];
/**
 * Object.entries yields whole-number keys in ascending order however they are written here, so the
 * categories come out as 1, 2, 3, 4.
 */
const CATEGORIES = {
  [LATEST]: 'Latest news',
  2: 'The harbour',
  3: 'Food and market',
  [FEED]: 'Along the coast',
};
/** Few, so that the paper has several pages. */
const PAGE_SIZE = 7;
const NO_MORE = 'news not available for this category/page';

/**
 * Pages count from 1: page 2 is slice(7, 14). A page past the end, page 0 or a page that is no
 * number gives an empty list, and so does a category that no article has.
 */
const pageOf = (catId = '', page = '1'): Article[] =>
  articles
    .filter(({ category }) => catId === LATEST || category === catId)
    .slice((Number(page) - 1) * PAGE_SIZE, Number(page) * PAGE_SIZE);

const found = ({ id, heading, pictures }: Article) => ({
  newsId: id,
  newsHeading: heading,
  // A blank stands for none.
  imageUrl: demoPicture(pictures[0]?.[0]) || ' ',
});

/**
 * Search results use found alone and so carry no date.
 */
const listed = (article: Article): string =>
  record('newsList', { ...found(article), newsDate: article.date });

/**
 * The feed category gives its one row whatever the page, so categoryNews never answers NO_MORE for
 * it.
 */
const rowsOf = (world: World, catId?: string, page?: string): string[] =>
  catId === FEED
    ? [record('newsList', { newsType: 2, newsRss: `http://${world.host}/outside/coast.xml` })]
    : pageOf(catId, page).map(listed);

/**
 * The name also decides how the id is labelled: newsId inside a newsList record, id inside a
 * newsDetail.
 */
function inFull(world: World, article: Article, name: 'newsDetail' | 'newsList' = 'newsDetail'): string {
  const { id, heading, date, place, pictures, story } = article;
  const paragraphs = story.map((words) =>
    words.startsWith('>') ? tag('blockquote', words.slice(1)) : tag('p', words),
  );
  const timetable = {
    doclabel: 'Winter timetable (PDF)',
    docPath: 'https://ferry.quorvel.example/winter-timetable.pdf',
  };
  // The comments are counted anew for each reply, so the total follows addComment. Article 101
  // starts with two.
  return record(
    name,
    {
      [name === 'newsDetail' ? 'id' : 'newsId']: id,
      newsHeading: heading,
      addedon: date,
      newsLocation: ` ${place}`,
      totalComments: commentsOf(world).filter(({ newsId }) => newsId === id).length,
      bookmark: 0,
    },
    tag('newsFullStory', `<![CDATA[${paragraphs.join('')}]]>`),
    ...pictures.map(([picture, summary]) =>
      record('newsMedia', { type: 'image', imageUrl: demoPicture(picture), summary }),
    ),
    id === '101' ? record('newsDocs', timetable) : '',
  );
}

/**
 * addComment changes the returned array in place, so both must get the same array for the same
 * world.
 */
const commentsOf = (world: World) =>
  stateOf(world, 'news comments', () => [
    {
      newsId: '101',
      userName: 'Tomás Okafor',
      comment: 'I was on board. Thank you, Ines!',
      commentDate: '25 December',
    },
    {
      newsId: '101',
      userName: 'Ida Berg',
      comment: 'Could the last boat wait for the end of the cinema?',
      commentDate: '25 December',
    },
  ]);

/**
 * Maps a user's email to the finished XML reply, which notificationStatus sends back unchanged.
 */
const alertsOf = (world: World) => stateOf(world, 'news alerts', (): Record<string, string> => ({}));

/**
 * Heading, paragraphs and their Arabic twins are joined into one text; a missing twin adds
 * nothing. An empty keyword matches every article, which is why searchNews turns a blank one away
 * first.
 */
const searched = (keyword = ''): Article[] =>
  articles.filter(({ heading, story }) =>
    [heading, ...story]
      .flatMap((words) => [words, twins[words]])
      .join(' ')
      .toLowerCase()
      .includes(keyword.trim().toLowerCase()),
  );

const newsSoap: Service = {
  // One page number serves all categories: on page 2 the latest news has three rows, while
  // categories 2 and 3 have none.
  homeCategoryNews: ({ page }, world) =>
    tag(
      'homeCategoryNewsList',
      ...Object.entries(CATEGORIES).map(([catId, catName]) =>
        record(
          'categoryList',
          { catId, catName, newsType: catId === FEED ? 2 : 1 },
          ...rowsOf(world, catId, page),
        ),
      ),
    ),
  categoryListNews(_fields, world) {
    const isArabic = world.changes.lang === 'sa';
    const [home, mainMenu] = isArabic ? ['الصفحة الرئيسية', 'القائمة الرئيسية'] : ['Home', 'Main Menu'];
    // The menu's own entries are marked as feeds, which keeps them out of the alert settings.
    const own = (catName: string) => record('categoryList', { catId: 0, catName, newsType: 2 });
    const categories = Object.entries(CATEGORIES).map(([catId, catName]) =>
      record('categoryList', { catId, catName, newsType: catId === FEED ? 2 : 1 }),
    );
    return tag('categoryListNews', own(home), ...categories, own(mainMenu), own('Logout'));
  },
  categoryNews({ catId, page }, world) {
    const rows = rowsOf(world, catId, page);
    return rows.length > 0 ? tag('categoryNewsList', ...rows) : NO_MORE;
  },
  // Takes the same slice as categoryNews, so the full stories come in the order of the rows in the
  // list.
  categoryNewsDetail({ catId, page }, world) {
    const details = pageOf(catId, page).map((article) => inFull(world, article));
    return details.length > 0 ? tag('categoryNewsList', ...details) : NO_MORE;
  },
  searchNews({ keyword }) {
    if (!keyword?.trim()) return 'appId or pageId or keyword not available';
    const results = searched(keyword).map((article) => record('newsList', found(article)));
    return results.length > 0 ? tag('searchList', ...results) : 'no results found';
  },
  searchNewsDetail: ({ keyword }, world) =>
    tag('searchList', ...searched(keyword).map((article) => inFull(world, article))),
  getBookMarkedNews({ newsIds = '' }, world) {
    // The result keeps the order of the paper, not that of the ids asked for, and unknown ids drop
    // out.
    const marked = articles.filter(({ id }) => newsIds.split(',').includes(id));
    if (marked.length === 0) return 'no results found';
    return tag('bookMarkhList', ...marked.map((article) => inFull(world, article, 'newsList')));
  },
  bookmarkList: () => 'no bookmark exists',
  addBookmark: () => 'success',
  commentList({ newsId }, world) {
    const comments = commentsOf(world).filter((comment) => comment.newsId === newsId);
    if (comments.length === 0) return 'no comments avalaible';
    return tag(
      'commentList',
      ...comments.map(({ newsId: _newsId, ...comment }) => record('commentDetail', comment)),
    );
  },
  addComment({ newsId = '', email = '', comment = '' }, world) {
    if (comment.trim() === '') return 'newsId or appId or pageId or email or content not available';
    const commentDate = new Date().toLocaleDateString('en-GB', { day: 'numeric', month: 'long' });
    // New comments go to the front. Without an account for the email, the email itself stands in
    // as the name.
    commentsOf(world).unshift({
      newsId,
      userName: accountOf(world, email)?.name ?? email,
      comment,
      commentDate,
    });
    return 'success';
  },
  notificationStatus: ({ userEmail = '' }, world) => alertsOf(world)[userEmail] ?? 'no settings found',
  addNotification({ userEmail = '', catIdsJson = '', ...chosen }, world) {
    const names = ['appId', 'deviceType', 'alertReceive', 'donotSendStartTime', 'donotSendEndTime'];
    // Only the named settings are kept, and one that was not sent is stored as an empty text.
    const settings = Object.fromEntries(names.map((name) => [name, chosen[name] ?? '']));
    alertsOf(world)[userEmail] = tag(
      'notificationSetting',
      record('settingDetail', { ...settings, newsCatId: catIdsJson }),
    );
    return 'success';
  },
  getUserIdNews: ({ emailId }, world) => accountOf(world, emailId)?.id ?? '0',
};

const coastFeed: PathHandler = (_body, world) => {
  // The dates count down by position: 25, 24 and 23 December.
  const items = coastNotes.map(([title, words, picture], at) =>
    record(
      'item',
      { title, pubDate: `${25 - at} December` },
      tag('description', `<![CDATA[<p><img src="${demoPicture(picture)}"></p><p>${words}</p>]]>`),
    ),
  );
  return withServedPictures(tag('rss', tag('channel', ...items)), world);
};

export const services = { 'news-soap': newsSoap };
/**
 * This path must agree with the address that rowsOf gives out.
 */
export const paths = { 'outside/coast.xml': coastFeed };
