/*
 * Turns the records of articles into the slides of the reading screen. One frame with heading,
 * date line and body serves news records and feed entries alike, while articleSlide fills it
 * according to where the record came from. The attributes written on a slide are what the pager
 * later reads to know which article is shown and whether it is bookmarked. Ids are compared in one
 * place, so that a tapped row can be found again in a reply.
 */
import { text } from '../../../catalogue/quorvel_language';
import { webAddress } from '../../../platform/addresses';
import { elementsIn, textIn } from '../../../platform/definition';
import { type Content, html, type Markup, tap, thisElement } from '../../../platform/markup';
import { button, icon } from '../../../ui';
import { paper } from '../state';
import { bannerOf, contained } from './media';
import '../../../pages/openPdf';

/** From the page that a category's pager opens with, or from a later one; a search result; a bookmark. */
type SlideForm = 'first' | 'later' | 'found' | 'bookmarked';

export function articleSlide(article: Element, form: SlideForm): Markup {
  const id = idOf(article);
  // Blank parts are dropped, so no comma stands alone. The parts 3 May and Rome give 3 May,Rome on
  // the first page and 3 May, Rome elsewhere.
  const dateLine = [textIn(article, 'addedon'), textIn(article, 'newsLocation')]
    .filter((part) => part.trim() !== '')
    .join(form === 'first' ? ',' : ', ');
  // A missing or unreadable number counts as 0.
  const footer = commentFooter(id, Number(textIn(article, 'totalComments')) || 0, form === 'later');
  // A bookmark's record need not say that it is one, so the mark is set here; the bookmarks pager
  // relies on it.
  const mark = form === 'bookmarked' ? '1' : textIn(article, 'bookmark');
  // The line for comments stands inside the story on later pages and after the documents
  // otherwise. Inside the story it would count as its text, which is why the pager removes it
  // before sharing.
  return slideOf(
    html`index="${id}" bookmark="${mark}"`,
    { heading: textIn(article, 'newsHeading'), dateLine },
    [
      bannerOf(article, id, form === 'first'),
      html`<div class="news-content prose">${contained(textIn(article, 'newsFullStory'))}${form === 'later' && footer}</div>`,
      elementsIn(article, 'newsDocs').map(documentLink),
      form !== 'later' && footer,
    ],
  );
}

export const slideOf = (marks: Markup, top: { heading: string; dateLine: string }, body: Content): Markup =>
  html`<div class="news-detail" ${marks}><article class="news-page"><h2 dir="auto">${top.heading}</h2><time dir="auto">${top.dateLine}</time>${body}</article></div>`;

/** The place of an article among those of a reply. */
export function placeOf(newsId: string, articles: readonly Element[]): number | undefined {
  const place = articles.findIndex((article) => idOf(article) === newsId);
  // Answers undefined in place of -1, so that callers can fall back with the ?? operator while a
  // place of 0 stays valid.
  return place < 0 ? undefined : place;
}

/**
 * The id has another name in each kind of record: id in a newsDetail, newsId in the rest. Reading
 * the wrong one would leave slides without a usable id and rows unmatched.
 */
const idOf = (article: Element): string =>
  textIn(article, article.tagName === 'newsDetail' ? 'id' : 'newsId');

const documentLink = (attachment: Element): Markup =>
  html`<a href="#" class="pdf-btn" ${tap('OpenPdf', webAddress(textIn(attachment, 'docPath')))}>${icon('icon-doc')}${textIn(attachment, 'doclabel')}</a>`;

function commentFooter(id: string, count: number, isLater: boolean): Markup {
  // Later pages choose the word by number, so 0 and 1 both take the singular and 2 the plural;
  // elsewhere the plural is fixed.
  const words = isLater
    ? html`${text.articlehas_news}${count}${count > 1 ? ' comments ' : ' comment '}`
    : html`This Article has <span class="span_com">${count} comments</span>`;
  const post = button({
    classes: 'post-comment',
    label: isLater ? text.postcomment_news : 'Post a comment',
    attributes: html`data-id="${id}"`,
    tap: tap('getComment', thisElement),
  });
  // Without commList in the paper's state the line is still built but hidden, so it remains part
  // of the slide's text.
  return html`<div class="bottom-comment" ${!paper.commList && html`hidden`}><p>${words}</p>${post}</div>`;
}
