/** What all screens of the paper stand in, and the way out of it. */

import { text } from '../../catalogue/quorvel_language';
import { IGNORE_DRAG } from '../../platform/drawer';
import { all } from '../../platform/elements';
import { type Content, html, type Markup, tap } from '../../platform/markup';
import { expose } from '../../platform/operations';
import { activePage, refreshPageHeight } from '../../platform/pages';
import { session } from '../../platform/stores';
import { appendHtml } from '../../shell/appendHtml';
import { headerButtons } from '../../shell/header/headerButtons';
import { dynamicCSS } from '../../shell/look/fonts';
import { takeOver } from '../../shell/navigation/takeOver';
import { returnToHome } from '../../shell/start/getStarted';
import { dressModuleHeaders, headerButton, menuButton, moduleHeader } from '../../ui';
import { paper } from './state';

declare module '../../platform/operations' {
  interface Operations {
    getNewsHeader: typeof getNewsHeader;
  }
}

/** Lists stand at level 2, pagers at 3 and comments at 4, each in the holder of that number. Answers the screen. */
export function showNews(level: 2 | 3 | 4, content: Content): HTMLElement {
  takeOver('news', closePaper);
  dressAsNews();
  const screen = html`<div id="news-home" class="news-paper holds-header" ${IGNORE_DRAG}="true">${content}</div>`;
  appendHtml(screen, level, level, level === 3 ? undefined : 'news');
  const shown = shownNews();
  if (!shown) throw new Error('The start page has no holder for the news');
  return shown;
}

export const shownNews = (): HTMLElement | null => activePage()?.querySelector('#news-home') ?? null;

export const getNewsHeader = (): Markup =>
  moduleHeader({
    classes: 'newsHeader',
    start: menuButton({ classes: 'navs', tap: tap('newsNavs', true) }),
    end: headerButton({
      classes: 'settings',
      icon: 'icon-bell',
      label: text.settings_news,
      tap: tap('newsSettingShow'),
    }),
  });

export const resetNewsHeader = (): void => dressModuleHeaders('.newsHeader');

/** The paper takes the tab bar's room too. */
export function dressAsNews(): void {
  if (!hasNewsSheet()) dynamicCSS('news');
  document.body.classList.add('news');
  refreshPageHeight();
}

export function undress(): void {
  if (hasNewsSheet()) dynamicCSS('');
  document.body.classList.remove('news');
  refreshPageHeight();
}

const hasNewsSheet = (): boolean => document.querySelector('#dynamic[href$="/news.css"]') !== null;

/** Takes away all that the paper has put over the app. */
function closePaper(): void {
  paper.commList = false;
  paper.shareList = false;
  for (const overlay of all('.news-navs, #setting_page, .font-popup')) overlay.remove();
  session.set('AppPageName', '');
  undress();
}

/** Leaves the paper for the app's home screen. */
function homeNews(): void {
  closePaper();
  headerButtons({ shopmenu: false, mainback: false, mainbackfoodecom: false, logo: true });
  returnToHome('news');
}

expose({ getNewsHeader, resetNewsHeader, homeNews });
