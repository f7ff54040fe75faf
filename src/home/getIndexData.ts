import { arabic, text } from '../catalogue/quorvel_language';
import { givenIn, listOf, valueIn } from '../platform/definition';
import { drawer } from '../platform/drawer';
import { all } from '../platform/elements';
import { call, expose } from '../platform/operations';
import { activePage, refreshPageHeight, removeFooterBars, showPage } from '../platform/pages';
import { persistent, session } from '../platform/stores';
import { endCarousel } from '../platform/widgets/carousel';
import { alertPopUp } from '../shell/alerts';
import { iconFolder } from '../shell/definition/iconDownload';
import { Showhideupdatebutton } from '../shell/header/headerBar';
import { headerButtons } from '../shell/header/headerButtons';
import { beconNotification } from '../shell/launches/beacons';
import { onSlideMenu, onTabBar } from '../shell/layout';
import { gFontsLoad } from '../shell/look/fonts';
import { isAppLocked } from '../shell/navigation/loginGate';
import { hasJustReturned, isLeavingFirstPage, openFirstPage, openFirstTab } from '../shell/start/firstPage';
import { isIconGrid } from '../shell/start/layoutContainers';
import { state } from '../shell/state';
import { setHeaderBarColorOrImage } from './appHeader';
import { showChatButton } from './chatButton';
import { drawEntrySection } from './homeEntries';
import { registerBeacons } from './layouts/beaconList';
import { drawGrid } from './layouts/iconGrid';
import { drawTabBar } from './layouts/tabBar';
import { setAppBackgroundColorOrImage } from './look/backgrounds';
import { handleOrientationForViews } from './look/orientation';
import { preparePagesSoon } from './look/preparePages';
import { copyNavigationTheme, copyPageTheme } from './look/theme';
import { showSignInScreen } from './signInScreen';
import { drawSlideMenu, nameSlideMenu } from './slideMenu';

declare module '../platform/stores' {
  interface SessionKeys {
    /** "true" in an app of one page that opens by itself. */
    singlePageId: string;
  }
}

/** Builds the home screen, or the sign-in screen of an app that is for its users only. */
export function getIndexData(): void {
  if (!activePage()) showPage('page1');
  followLanguage();
  persistent.set('appUpdateIcon', setting('appUpdateIcon') ?? '');
  state.appbeaconidentifierarray = listOf(setting('pageIdentifierBecon'));
  if (onSlideMenu()) nameSlideMenu();
  startHelpers();
  registerBeacons();
  headerButtons({ logo: true, mainback: false, bookmark: false });
  Showhideupdatebutton();
  clearHomePage();
  if (isAppLocked()) showSignInScreen();
  else drawHome();
  refreshPageHeight();
  // The home screen is in view before the phone asks for fonts that it may not even need.
  setTimeout(gFontsLoad);
  preparePagesSoon();
  if (!onSlideMenu()) setTimeout(handleOrientationForViews, 1000);
}

const setting = (name: string): string | null => valueIn(state.masterData, name);

/** Arabic apps read from right to left, on whatever start page they began. */
function followLanguage(): void {
  const isArabic = setting('lang') === 'sa';
  if (isArabic) arabic();
  if (isArabic) persistent.set('appLanguage', 'sa');
  else persistent.remove('appLanguage');
  document.body.classList.toggle('sa', isArabic);
  document.documentElement.dir = isArabic ? 'rtl' : 'ltr';
}

/** The home screen appears without these, should they fail. */
function startHelpers(): void {
  // The position comes late anyway, and asking for it holds the screen up.
  if (!hasJustReturned()) setTimeout(() => call('getLocalCords'));
  try {
    showChatButton();
  } catch (error) {
    console.error(error);
  }
}

const hasPagedGrid = (): boolean =>
  isIconGrid(persistent.get('layout')) && persistent.get('layoutHeader') !== 'YES';

function drawHome(): void {
  setHeaderBarColorOrImage();
  setAppBackgroundColorOrImage();
  copyPageTheme();
  const classes = copyNavigationTheme();
  state.documentPath = iconFolder();
  session.set('autoLoadFirstPage', givenIn(state.masterData, 'autoLoadFirstPage') ?? 'YES');
  if (!state.PageName[0]?.trim()) {
    return alertPopUp(`${text.aalert_code}!`, text.wecannotaccesshidden_code);
  }
  if (hasPagedGrid()) drawGrid(classes);
  else if (onTabBar()) drawTabBar();
  else if (onSlideMenu()) drawSlideMenu(classes);
  else drawEntrySection(classes);
  const opensFirst = session.get('autoLoadFirstPage') === 'YES';
  // The app may have been a single website before an update; that mark would end it at every back key.
  if (!opensFirst || state.PageID.length > 1) persistent.remove('showheader');
  // Back from the only page, the tab bar or the menu is the one way into it again.
  if (opensFirst && !isLeavingFirstPage()) openFirstEntry();
  if (!hasPagedGrid() && (persistent.get('fromNotification') ?? 'null') !== 'null') beconNotification();
}

/** Takes away the last home screen and what stood in its place: a sign-in screen, a message, the More list. */
function clearHomePage(): void {
  for (const part of all('#contentHolder1 > *')) {
    if (part.id === 'matrixHeader') continue;
    endCarousel(part);
    if (part.id === 'app_navigation_matrix' && !onTabBar()) part.replaceChildren();
    else part.remove();
  }
}

/** The pages that fill the slide menu with entries of their own. */
const WITH_MENU = ['ecommerce', 'foodordering', 'socialnetwork', 'newsstand'];

/** What the home screen does when its first entry opens by itself; the slide menu opens it a moment later. */
function openFirstEntry(): void {
  const first = state.PageID[0] ?? '';
  const isAlone = state.PageID.length === 1;
  if (isAlone && (onSlideMenu() || onTabBar())) session.set('singlePageId', 'true');
  if (onSlideMenu() && isAlone && !WITH_MENU.includes(first)) drawer.disable();
  if (persistent.get('layout') === 'matrix' && hasPagedGrid() && isAlone) openFirstPage();
  if (!onTabBar()) return;
  if (isAlone) removeFooterBars();
  openFirstTab();
  // The pages of the tabs have no way back; those below them show the arrow again.
  headerButtons({ mainback: false, mainbackfoodecom: false });
}

expose({ getIndexData });
