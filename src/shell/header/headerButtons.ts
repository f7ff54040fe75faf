import { hide, show } from '../../platform/elements';
import { expose } from '../../platform/operations';
import { persistent, session } from '../../platform/stores';
import { cameByLink } from '../navigation/way';
import { state } from '../state';

declare module '../../platform/operations' {
  interface Operations {
    manageBackForHideHearder: typeof manageBackForHideHearder;
    forSinglePageView: typeof forSinglePageView;
    normalView: typeof normalView;
  }
}

type Button = 'logo' | 'mainback' | 'mainbackfoodecom' | 'shopmenu' | 'reload' | 'bookmark';
type Buttons = { readonly [button in Button]?: boolean };

/** Shows and hides buttons of a header bar. The suffix is an inner page's container number; the app's bar has none. */
export function headerButtons(buttons: Buttons, suffix: number | string = ''): void {
  for (const [name, shown] of Object.entries(buttons)) (shown ? show : hide)(name + suffix);
}

/**
 * How the user came to the page: by a tab that stays in view, through the slide menu, or from a home screen or a link, to
 * which the back arrow returns.
 */
type Way = 'tab' | 'drawer' | 'home';

function wayToPage(): Way {
  const layout = persistent.get('layout');
  const { PageID: entries } = state;
  if (cameByLink()) return 'home';
  if (layout === 'slidemenu') return 'drawer';
  // An app that is a single website has no home screen to speak of.
  if (entries.length === 1 && entries[0] === 'website') return 'tab';
  return layout === 'bottom' && isFirstTab(entries.length) ? 'tab' : 'home';
}

function isFirstTab(entries: number): boolean {
  const position = Number(session.get('pageIndex'));
  return position < 4 || (position === 4 && entries === 5) || session.get('bottomScroll') === 'true';
}

/** The buttons of an ordinary page, by its level. */
function pageButtons(level: number): Buttons {
  const way = wayToPage();
  if (level <= 1) return FIRST_LEVEL[way];
  return way === 'drawer' ? { reload: false, mainback: true } : { logo: false, mainback: true };
}

const FIRST_LEVEL: Record<Way, Buttons> = {
  tab: { logo: true, mainback: false, reload: true },
  drawer: { mainback: false, reload: true },
  home: { logo: false, mainback: true, reload: true },
};

/** The buttons of module pages, which bring a menu and a back arrow of their own. */
const MODULE_HOME: Buttons = {
  logo: false,
  mainback: false,
  shopmenu: true,
  mainbackfoodecom: false,
  reload: true,
};
const noModuleButtons = { shopmenu: false, mainbackfoodecom: false };
const SOCIAL_SIGN_IN: Record<Way, Buttons> = {
  tab: { ...noModuleButtons, logo: true, mainback: false, reload: true },
  drawer: { ...noModuleButtons, logo: true, mainback: false, reload: false },
  home: { ...noModuleButtons, logo: false, mainback: true, reload: true },
};
const IN_MODULE: Buttons = {
  logo: false,
  mainback: false,
  shopmenu: false,
  mainbackfoodecom: true,
  reload: false,
};
const IN_MODULE_OF_DRAWER: Buttons = { ...noModuleButtons, logo: true, mainback: true, reload: false };

function moduleButtons(level: number, pageName: string): Buttons {
  const way = wayToPage();
  if (level > 1) return way === 'drawer' ? IN_MODULE_OF_DRAWER : IN_MODULE;
  return pageName === 'socialAppLogin' ? SOCIAL_SIGN_IN[way] : MODULE_HOME;
}

/** Sets the buttons for a page that is about to be shown. Module pages pass a name. */
export function manageBackForHideHearder(
  pageNo: number | string,
  pageLevel: number | string,
  pageName?: string,
): void {
  const level = Number(pageLevel);
  hide('mainbackfoodecom');
  if (pageName) return headerButtons(moduleButtons(level, pageName), pageNo);
  if (level > 0) headerButtons(pageButtons(level), pageNo);
  if (level > 1 && wayToPage() !== 'drawer') show('mainbackfoodecom');
  const isLibrary = session.get('ereaderPage') === 'true';
  headerButtons(isLibrary ? { bookmark: true, reload: false } : { bookmark: false }, pageNo);
}

/** The buttons of a module that shows its only page at once. */
function forSinglePageView(): void {
  headerButtons(pageButtons(1));
}

/** The buttons of a simple inner page. */
function normalView(): void {
  headerButtons(pageButtons(2));
}

expose({ manageBackForHideHearder, forSinglePageView, normalView });
