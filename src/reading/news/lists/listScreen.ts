/** The one list screen and its rows: for the home's tabs, a category, a feed, the search and the bookmarks. */
import { text } from '../../../catalogue/quorvel_language';
import { textIn } from '../../../platform/definition';
import { type Content, html, type Markup } from '../../../platform/markup';
import { alertPopUp } from '../../../shell/alerts';
import { emptyState, picture } from '../../../ui';
import { getNavs } from '../drawer';
import { getNewsHeader, resetNewsHeader, showNews } from '../frame';
import { isRead } from '../readList';

/** Shows lists below the paper's header bar; answers the element that holds their slides. */
export function showLists(content: Markup): HTMLElement {
  const screen = showNews(2, html`${getNewsHeader()}<section>${content}</section>`);
  getNavs();
  resetNewsHeader();
  return screen.querySelector<HTMLElement>('#news-slider') ?? screen;
}

export function showList(rows: readonly Markup[], title?: string): HTMLElement {
  const heading = title && html`<h2 class="news-list-title">${title}</h2>`;
  return showLists(
    html`<div id="news-slider"><div class="news-detail">${heading}${listOf(rows)}</div></div>`,
  );
}

/** The notice shows for as long as the list is empty. */
export const listOf = (rows: Content): Markup =>
  html`<ul class="news-list">${rows}</ul>${emptyState({ icon: 'icon-news', text: text.nonewsavailable_news })}`;

export const appendRows = (slide: Element, rows: readonly Markup[]): void =>
  slide.querySelector('ul')?.insertAdjacentHTML('beforeend', rows.join(''));

/** The place of a row in its list, from 0. */
export const positionOf = (row: Element): number =>
  Array.from(row.parentElement?.children ?? []).indexOf(row);

export const sorry = (message: string): void => alertPopUp(text.sorry_news, message);

export const LOGO = './images/logo.png';
const UNREAD = '#D96666';

export interface RowForm {
  tap(newsId: string): Markup;
  /** With the mark of an unread article; always as read; or, for later pages, with neither mark nor id. */
  mark?: 'unread' | 'none';
  dated?: boolean;
  /** In place of the article's own. */
  image?: string;
}

export function articleRow(item: Element, form: RowForm): Markup {
  const id = textIn(item, 'newsId');
  const isUnread = form.mark === 'unread' && !isRead(id);
  const own = textIn(item, 'imageUrl');
  const image = form.image ?? (own === ' ' ? LOGO : own);
  const marks = html`index="${id}" style="background:${isUnread ? UNREAD : 'white'}" ${isUnread && html`class="unread"`}`;
  return listRow(html`${form.mark && marks} ${form.tap(id)}`, {
    picture: picture(image, { fallback: 'icon-news', whole: image === LOGO }),
    heading: textIn(item, 'newsHeading'),
    date: form.dated ? textIn(item, 'newsDate') : '',
  });
}

export const listRow = (
  attributes: Markup,
  row: { picture?: Markup; heading: string; date: string },
): Markup =>
  html`<li role="button" ${attributes}><div class="news-row">${row.picture}<div class="news-row-text">
<h4 class="ui-clamp" dir="auto">${row.heading}</h4>${row.date && html`<span class="date" dir="auto">${row.date}</span>`}</div></div></li>`;
