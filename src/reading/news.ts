/** The news portal: the owner's paper with its categories, articles, comments and alerts. */
import { elementsIn, textIn } from '../platform/definition';
import { hide } from '../platform/elements';
import { toaster } from '../platform/host';
import { expose } from '../platform/operations';
import { persistent, session } from '../platform/stores';
import { restoreLanguage } from '../shell/language';
import { pageSection } from '../shell/pageTypes';
import { currentUser } from '../shell/start/userCheck';
import { state } from '../shell/state';
import { setting_catList } from './news/drawer';
import { news } from './news/lists/home';
import { applogin_y } from './news/reader/account';
import { keepReadList } from './news/readList';
import { isFeed } from './news/service';
import { paper } from './news/state';
import './news/lists/bookmarks';
import './news/lists/category';
import './news/lists/search';
import './news/reader/alerts';
import './news/reader/ownForms';

/**
 * Opens the paper for the news section at `index`. The page id and the search flag are stored
 * before the categories and the articles are asked for, because `setting_catList` compares replies
 * with `paper.pageId`.
 */
export async function getnews(index: number): Promise<void> {
  readSettings(index);
  restoreLanguage();
  keepReadList([...paper.readUnread, ',']);
  persistent.set('UUID', toaster.getGCMId() ?? '');
  session.set('AppPageName', 'news');
  hide('shopmenu');
  session.set('indexValue', String(index));
  const section = pageSection('news', index);
  // This comparison has to come before the new id is stored below. Opening the same paper again
  // keeps its category lists, while another paper starts with empty ones until its own categories
  // arrive.
  if (paper.pageId !== textIn(section, 'pageId'))
    Object.assign(paper, { catItemsListArray: [], checkedArray: [] });
  paper.pageId = textIn(section, 'pageId');
  persistent.set('nusk', paper.pageId);
  persistent.set('news_page_id', paper.pageId);
  session.set('rss_search_hide', isFeed(section) ? 'yes' : 'false');
  // Not awaited, so the articles don't wait for the categories.
  setting_catList();
  if (currentUser()) applogin_y();
  await news();
}

/** The settings go by the section's place in the definition, not by its `indexval`. */
function readSettings(index: number): void {
  const sections = elementsIn(state.masterData, 'news');
  // An index past the end falls back to the last section. Without any section the three flags stay
  // as they were.
  const section = sections[index] ?? sections.at(-1);
  if (!section) return;
  // Zero and blank text count as off. Other text counts as on, even a word: `Number('yes')` is
  // NaN, which differs from 0.
  const isOn = (name: string) => Number(textIn(section, name)) !== 0;
  paper.commList = isOn('commentsSetting');
  paper.shareList = isOn('listingShare');
  paper.commAprroved = isOn('commentsAutoAprroved');
}

expose({ getnews });
