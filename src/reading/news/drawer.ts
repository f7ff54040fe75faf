/** The paper's menu: the service's categories, the bookmarks, the account and the search. */
import { text } from '../../catalogue/quorvel_language';
import { elementsIn, parseXml, textIn } from '../../platform/definition';
import { addClasses, all } from '../../platform/elements';
import { html, tap } from '../../platform/markup';
import { call, expose } from '../../platform/operations';
import { pagesBody } from '../../platform/pages';
import { keptText, persistent, session } from '../../platform/stores';
import { returnImageHtml } from '../../shell/look/iconMarkup';
import { currentUser } from '../../shell/start/userCheck';
import { state } from '../../shell/state';
import { closeSideMenu, type MenuEntry, menuEntry, openSideMenu, searchBar, sideMenu } from '../../ui';
import { buildSettingsPanel } from './reader/settingsPanel';
import { askNews, isFeed, paperFields } from './service';
import { paper } from './state';

declare module '../../platform/operations' {
  interface Operations {
    getNavs: typeof getNavs;
    newsNavs: typeof newsNavs;
    setting_catList: typeof setting_catList;
    viewCatList: typeof viewCatList;
  }
}

/**
 * Looked up on each call, because `getNavs` replaces the element. It is undefined until the drawer
 * has first been built.
 */
const drawer = (): HTMLElement | undefined => all('.news-navs')[0];

/** Builds the drawer and the settings panel anew, both shut. */
export function getNavs(): void {
  // The old drawer goes first, since the lookups here and in `drawer` take the first match in the
  // document and would otherwise find the outdated one.
  drawer()?.remove();
  // `getnews` sets this flag to 'yes' for a feed section. With the search left out, `box` below is
  // null and the optional calls skip both listeners.
  const canSearch = session.get('rss_search_hide') !== 'yes';
  const search = searchBar({ classes: 'search_news', placeholder: text.searchnews_news });
  const menu = sideMenu({
    classes: 'news-navs',
    list: { classes: 'navs' },
    entries: ownEntries(),
    foot: canSearch && html`<div class="navs-search">${search}</div>`,
  });
  // The drawer must stand in the document before the font classes and the search listeners can
  // find their elements.
  pagesBody().insertAdjacentHTML('beforeend', menu.toString());
  addClasses(all('.news-navs .navs')[0], session.get('appPageFont'));
  const box = document.querySelector<HTMLInputElement>('.news-navs .search_news');
  box?.addEventListener('keypress', (event) => call('openSearchNews', event, box));
  // Submitting the form brings no key event, so a plain object with key code 13, the Enter key,
  // takes its place. Both ways thus reach the same operation.
  box?.form?.addEventListener('submit', () => call('openSearchNews', { keyCode: 13 }, box));
  buildSettingsPanel();
  // The last reply fills the menu at once, while `setting_catList` below asks for a newer one. The
  // id check keeps the categories of another paper out.
  if (paper.lastCategories?.pageId === paper.pageId) viewCatList(paper.lastCategories.reply);
  setting_catList();
}

/** Until the service has named the categories: the ways that don't depend on it. */
const ownEntries = (): MenuEntry[] => [
  homeEntry(text.home_newsstand),
  bookmarksEntry(),
  ...mainMenuEntries(text.main_menu_newsstand),
];

function newsNavs(open: boolean): void {
  if (open) openSideMenu(drawer());
  else closeSideMenu();
}

/**
 * Asks for the categories and redraws the menu. A failed request ends as empty text instead of a
 * rejection, which matters because `getNavs` and `getnews` call this without awaiting it.
 */
export async function setting_catList(): Promise<void> {
  const { pageId } = paper;
  const reply = await askNews('categoryListNews', paperFields()).catch(() => '');
  // The reader may have opened another paper during the request. The reply is then dropped, or it
  // would be remembered under the wrong page id.
  if (paper.pageId === pageId) viewCatList(reply);
}

/**
 * Turns a reply into menu rows and stored lists. Nothing is changed before the reply has parsed,
 * so an unreadable one leaves the present menu and lists standing.
 */
function viewCatList(replyText: string): void {
  const reply = parseXml(replyText);
  if (!reply) return;
  paper.lastCategories = { pageId: paper.pageId, reply: replyText };
  // The lists stay apart here because each is followed by its own bookmarks entry further down.
  // The flattened copy serves the steps that look at all categories together.
  const lists = elementsIn(reply, 'categoryListNews').map((list) => elementsIn(list, 'categoryList'));
  const categories = lists.flat();
  const withAlerts = categories.filter((category) => !isFeed(category));
  // This array and the next run in parallel: the same position holds the name and the id of one
  // category. `ShowcategoryNews` relies on that to find its title, so both must come from the same
  // filtered list.
  paper.catItemsListArray = withAlerts.map(nameOf);
  paper.checkedArray = withAlerts.map((category) => textIn(category, 'catId'));

  // Being signed in to the app or having a kept news user id is enough. The account entries still
  // appear only if the service names a 'Logout' category.
  const hasAccount = currentUser() !== '' || keptText('newsuserid') !== '';
  const entries = [
    ...lists.flatMap((list) => [...list.flatMap(entriesOf), bookmarksEntry()]),
    ...(hasAccount && categories.some((category) => nameOf(category) === 'Logout') ? accountEntries() : []),
  ];
  const markup = entries.map(menuEntry).join('');
  for (const list of all('.news-navs .navs')) list.innerHTML = markup;
  persistent.set('slider', markup);
  persistent.set('catItemsList', paper.catItemsListArray.join());
  categories.forEach(keepIcon);
}

const nameOf = (category: Element): string => textIn(category, 'catName');

/** The service gives some names a meaning of their own. */
function entriesOf(category: Element): MenuEntry[] {
  // The label is compared untrimmed except for 'Main Menu' and the two Arabic names, so the other
  // names must match to the letter.
  const label = nameOf(category);
  if (['Main Menu', 'القائمة الرئيسية'].includes(label.trim())) return mainMenuEntries(label);
  if (label === 'Home' || label.trim() === 'الصفحة الرئيسية') return [homeEntry(label)];
  // These get no ordinary row. 'Logout' makes `viewCatList` add the account entries at the end,
  // and `keepIcon` stores the icons of 'Settings' and 'Search'.
  if (['Settings', 'top News', 'Search', 'Logout'].includes(label)) return [];
  const icon = isFeed(category) ? 'icon-rss' : 'icon-news';
  return [{ label, icon, tap: tap('categoryNews', textIn(category, 'catId')) }];
}

const homeEntry = (label: string): MenuEntry => ({ label, icon: 'icon-home', tap: tap('news') });

const bookmarksEntry = (): MenuEntry => ({
  label: text.bookmark_news,
  icon: 'icon-bookmark',
  tap: tap('bookmarkList'),
});

/**
 * With a single page there is no main menu to return to, and the empty array adds nothing when
 * spread into the entries.
 */
const mainMenuEntries = (label: string): MenuEntry[] =>
  state.PageID.length > 1 ? [{ label, icon: 'icon-grid', tap: tap('homeNews') }] : [];

const accountEntries = (): MenuEntry[] => [
  { label: 'Change Password', icon: 'icon-key', tap: tap('createNewsNewPasswordPage') },
  { label: 'Logout', icon: 'icon-logout', tap: tap('Logout') },
];

/**
 * Stores a ready-made list row for the two icon categories. The settings icon is wrapped in a link
 * that opens the settings, while the search icon is stored without one.
 */
function keepIcon(category: Element): void {
  const name = nameOf(category);
  if (name !== 'Settings' && name !== 'Search') return;
  const icon = returnImageHtml(textIn(category, 'catIcon'));
  const content = name === 'Search' ? icon : html`<a href="#" ${tap('newsSettingShow')}>${icon}</a>`;
  const row = html`<li class="setting-icon">${content}</li>`;
  persistent.set(name === 'Search' ? 'search_icon' : 'setting_icon', row.toString());
}

expose({ getNavs, newsNavs, setting_catList, viewCatList });
