import { isBusy } from '../../platform/busy';
import { givenIn } from '../../platform/definition';
import { drawer } from '../../platform/drawer';
import { hostRequest, toaster } from '../../platform/host';
import { call, expose } from '../../platform/operations';
import { persistent, session } from '../../platform/stores';
import { leaveScreen } from '../../platform/visits';
import { onSlideMenu, onTabBar } from '../layout';
import type { PageType } from '../pageTypes';
import { isLeavingFirstPage } from '../start/firstPage';
import { passThroughHome, returnToHome, showAppEntries } from '../start/getStarted';
import { state } from '../state';
import { isAppLocked } from './loginGate';
import { openPage } from './openPage';
import { leaveOpenWork } from './openWork';
import { closeSideMenu } from './sideMenus';
import {
  callOffPage,
  endWay,
  forgetWay,
  isFirstOfPage,
  isFirstOfWay,
  isPageComing,
  levelInView,
  returnAlong,
  screensBelow,
  typeInView,
} from './way';

declare module '../../platform/stores' {
  interface PersistentKeys {
    /** "showheader" once the host shows the app's only website below the header bar. */
    showheader: string;
    /** Both are "true" until the next step back, and no screen goes by them: the social network was opened, or left by its menu. */
    WITHOUTLOGINSOCIAL: string;
    SOCIALBACKFLAG: string;
  }
}

declare module '../../platform/host' {
  interface HostMethods {
    /** False when the app is a single website that the back key ends. */
    SinglePageCheck(): boolean;
  }
}

/**
 * The one back handler of the app: the phone's back key, the back arrows and the modules call it. Open work comes
 * first, then the modules' own homes; then it goes back by one screen, or ends the app.
 */
export function onBackKeyDown(): void {
  state.isDailymotionVideoPlaying = false;
  const [isLoading, isLoadingPage] = [isBusy(), isBusy() && isPageComing()];
  if (closeSideMenu() || leaveOpenWork()) return;
  // A finger that hits the key twice doesn't mean to end the app.
  if (state.isGoingBack && wayBack() === 'out') return;
  // The first tab is on its way into an empty home, which nobody shall be left with.
  if (levelInView() === 0 && isHomeEmpty()) return toaster.exitApp();
  leaveScreen();
  callOffPage();
  const way = wayBack();
  // A request to end the app stops nothing: the host may refuse it.
  if (state.PageID[0] === 'website' && toaster.SinglePageCheck() === false) toaster.exitApp();
  // Otherwise the press has only called off what was loading.
  if (way === 'out' && !isLoading) toaster.exitApp();
  if (way !== 'out' && !isLoadingPage) goBack(way);
  if (onTabBar() && persistent.get('showheader') === 'showheader') toaster.exitApp();
}

/** Out of the app, to the More list of the tab bar, through the "Home" of a big module, or to the screen below. */
type Way = 'out' | 'more' | 'home' | 'back';

function wayBack(): Way {
  if (levelInView() === 0) return 'out';
  if (!isFirstOfWay()) return 'back';
  if (homeOfModule()) return 'home';
  // A first screen that takes the place of the tab bar, as a chat room, has a higher level.
  return levelInView() > 1 ? 'back' : wayFromFirstScreen();
}

function wayFromFirstScreen(): Way {
  // An app that waits for a sign-in has neither a menu nor tabs yet: its own sign-in is the home.
  if (isAppLocked()) return 'back';
  if (onSlideMenu()) return 'out';
  if (!onTabBar() || session.get('openPageIndex')) return 'back';
  if (givenIn(state.masterData, 'moreBottomScroll') === 'YES') return 'out';
  const position = Number(session.get('pageIndex'));
  if (Number.isNaN(position)) return 'back';
  return position <= 3 ? 'out' : 'more';
}

function goBack(way: Way): void {
  state.isGoingBack = true;
  setTimeout(() => {
    state.isGoingBack = false;
  }, 100);
  for (const mark of ['WITHOUTLOGINSOCIAL', 'SOCIALBACKFLAG'] as const)
    if (persistent.get(mark) === 'true') persistent.set(mark, 'false');
  const home = homeOfModule();
  if (way === 'more') call('openIndexPage');
  else if (way === 'home' && home) call(home);
  else stepBack();
}

/** How the big modules give the app back, by their page types. */
const MODULE_HOMES: { [type: string]: 'homeecom' | 'home' | 'homeNews' | 'HomeDirectory' | undefined } = {
  ecommerce: 'homeecom',
  foodordering: 'home',
  news: 'homeNews',
  services: 'HomeDirectory',
};

const homeOfModule = () => MODULE_HOMES[typeInView() ?? ''];

function stepBack(): void {
  hostRequest('removewebsitewithoutads:');
  drawer.close();
  const below = screensBelow();
  // The page below needs the app's bars, which a module has taken away.
  if (isFirstOfPage() && state.takeOver) passThroughHome();
  if (below.length === 1 && isHomeEmpty()) fillHome();
  else returnAlong(below);
}

/** The home page of a tab bar is empty until the More list has opened. */
const isHomeEmpty = (): boolean =>
  onTabBar() && document.getElementById('contentHolder1')?.childElementCount === 0;

/** The first tab stands in for the home, unless that tab is left. */
function fillHome(): void {
  // A module on the way has had the home made anew, without the More list that the way began with.
  if (session.get('openPageIndex') === 'true') return call('openIndexPage');
  if (isLeavingFirstPage()) return returnToHome();
  endWay();
  openPage(0);
}

/** "Main Menu" of a module without a home of its own, on whatever screen. */
export function openMainMenu(from?: PageType): void {
  if (onSlideMenu()) return showAppEntries(from);
  const way = wayFromFirstScreen();
  closeSideMenu();
  // The tabs are the home there, and a step back would end the app.
  if (way === 'out') return;
  forgetWay();
  goBack(way);
}

expose({ onBackKeyDown });
