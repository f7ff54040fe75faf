import { text } from '../catalogue/quorvel_language';
import { tokens } from '../catalogue/tokens';
import { documentIn, elementsIn, textIn } from '../platform/definition';
import { html, type Markup, tap } from '../platform/markup';
import { expose } from '../platform/operations';
import { session } from '../platform/stores';
import { loadScreen } from '../shell/loadScreen';
import { backButton, card, grid, headerButton, menuButton, picture } from '../ui';
import { tellNothingFound } from './alerts';
import { directoryState } from './directoryState';
import { directoryHeader, drawDirectoryScreen } from './frame/screens';
import { pictureFor } from './listings/pictures';
import { createDirSubDetailService } from './lists/fetchList';
import { categoryRow, listSection } from './lists/rows';
import { hasListLook, isOn } from './pageSettings';
import { getLocalCords } from './places/position';
import { cacheFiles, keepReply, keptReply } from './replyCache';
import { askCategories, isOnline, NOTHING } from './requests';
import { searchLine } from './search/searchLine';

declare module '../platform/operations' {
  interface Operations {
    displayDirCat: typeof displayDirCat;
  }
}

/** Shows the directory's first screen: from the service, or without a network from the last reply. */
export async function getDirectoryCat(): Promise<void> {
  const file = cacheFiles.categories();
  const fromService = isOnline();
  await loadScreen({
    load: () => (fromService ? askCategories() : keptReply(file)),
    draw(reply) {
      if (reply === NOTHING) return tellNothingFound();
      const shown = displayDirCat(reply);
      if (fromService) keepReply(file, reply);
      return shown;
    },
  });
}

interface Category {
  name: string;
  icon: string;
  count: string;
  /** What opens its listings. */
  opening: Parameters<typeof createDirSubDetailService>;
}

/** A directory that has nothing but the category "Default" shows that one's listings in place of the categories. */
function displayDirCat(data: string, _pageCount?: number): Promise<void> | undefined {
  const reply = documentIn(data);
  const categories = elementsIn(reply, 'catList').map(readCategory);
  getLocalCords();
  const top = screenTop();
  directoryState.categoriesHTML = top.toString();

  const [only] = categories;
  const hasListings = Number(textIn(reply, 'serviceslist')) !== 0;
  const isSingle = categories.length === 1 && only?.name === 'Default' && hasListings;
  session.set('servicesinglepage', String(isSingle));
  if (isSingle) return createDirSubDetailService(...only.opening);

  session.set('servicesinglepagesecond', 'false');
  const named = categories.filter(({ name }) => name !== '');
  const room = hasListLook() && isOn('serivceIsSearch') ? tokens.search_category_services : '';
  const list = hasListLook() ? named.map(line) : grid(named.map(tile));
  drawDirectoryScreen(html`${top}${listSection(list, room)}`, { level: 1 });
  return undefined;
}

function readCategory(element: Element): Category {
  const field = (name: string) => textIn(element, name);
  const count = field('listTotal') || field('totalDirCat');
  const name = field('categoryName');
  return {
    name,
    icon: pictureFor('category', field('catIcon')),
    count: Number(count) === 0 ? '' : count,
    opening: [field('sortByDirName'), field('catId'), 2, 'No', field('listId'), name],
  };
}

function screenTop(): Markup {
  const header = directoryHeader({
    classes: isOn('serivceisLocationSearch') ? 'category-search' : '',
    start:
      directoryState.checkmenuorback === '0'
        ? backButton({ tap: tap('onBackKeyDown') })
        : menuButton({ tap: tap('menuShow') }),
    end: headerButton({
      icon: 'icon-sliders',
      label: text.Filter,
      tap: tap('filterDirectory', 'false', 'mainCat', 2),
    }),
  });
  return html`${header}${searchLine()}`;
}

const line = (category: Category): Markup =>
  categoryRow({ ...category, tap: tap('createDirSubDetailService', ...category.opening) });

const tile = ({ name, icon, count, opening }: Category): Markup =>
  card(
    html`${picture(icon)}<div class="ui-line"><b class="ui-grow" dir="auto">${name}</b><span class="quiet">${count}</span></div>`,
    { classes: 'directory-category', tap: tap('createDirSubDetailService', ...opening) },
  );

expose({ getDirectoryCat, displayDirCat });
