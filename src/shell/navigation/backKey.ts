import { isBusy } from '../../platform/busy';
import { givenIn } from '../../platform/definition';
import { drawer } from '../../platform/drawer';
import { hide } from '../../platform/elements';
import { hostRequest, toaster } from '../../platform/host';
import { call, expose } from '../../platform/operations';
import { removeHeaderBars, showPage } from '../../platform/pages';
import { persistent, session } from '../../platform/stores';
import { laterHere, leaveScreen, withinVisit } from '../../platform/visits';
import {
  buttonsAfterBack,
  headerButtons,
  manageBackForHideHearder,
  shownBarSuffix,
  wayToPage,
} from '../header/headerButtons';
import { onTabBar } from '../layout';
import { isLeavingFirstPage } from '../start/firstPage';
import { returnToHome } from '../start/getStarted';
import { state } from '../state';
import { clearOverlays, followPageMarks, leaveModule, leaveOpenWork } from './moduleReturns';
import { leaveModuleFor, markTab, openPage } from './openPage';
import { callOffPage, cameByLink, returnToLink } from './pageChange';
import { bringBack, levelBelow, levelInView, screenAt } from './screens';
import { closeSideMenu } from './sideMenus';
import { hideTabBar, showTabBar } from './tabBar';
import { clearModuleMarks } from './takeOver';

declare module '../../platform/host' {
  interface HostMethods {
    /** False when the app is a single website that the back key ends. */
    SinglePageCheck(): boolean;
  }
}

/**
 * The one back handler of the app: the phone's back key, the back arrows and the modules call it. Open work comes
 * first, then the modules' own homes; then it goes one level up or ends the app. Module pages pass a name.
 */
export function onBackKeyDown(pageName?: string): void {
  state.isDailymotionVideoPlaying = false;
  const [level, isWaiting] = [levelInView(), isBusy()];
  if (closeSideMenu() || leaveOpenWork()) return;
  leaveScreen();
  callOffPage();
  hide('mainbackfoodecom');
  clearOverlays();
  if (cameByLink() && level > 0 && levelBelow(level) === 0) return goBackToLink();
  if (leaveModule(level)) return;

  // A request to end the app stops nothing: the host may refuse it.
  if (state.PageID[0] === 'website' && toaster.SinglePageCheck() === false) toaster.exitApp();
  const way = level === 0 ? 'out' : level === 1 ? wayFromFirstLevel() : 'back';
  // The press has only called off what was loading.
  if (way === 'out' && isWaiting) return;
  if (way === 'out') toaster.exitApp();
  else if (way === 'more') call('openIndexPage');
  else stepBack(levelBelow(level), pageName);
  if (onTabBar() && persistent.get('showheader') === 'showheader') {
    toaster.exitApp();
  }
  if (way === 'more' || session.get('pageLevel') === '0') persistent.set('SOCIALFLAG', 'false');
  followPageMarks();
}

/** The first screen of a page leads back to the page whose link has opened it. */
function goBackToLink(): void {
  leaveModuleFor(undefined);
  clearModuleMarks();
  const { place, level } = returnToLink();
  if (place !== null && !Number.isNaN(Number(place))) markTab(Number(place));
  stepBack(level);
}

/** Out of the app, to the More list of the tab bar, or back to the home screen. */
export function wayFromFirstLevel(): 'out' | 'more' | 'back' {
  const layout = persistent.get('layout');
  if (layout === 'slidemenu') return 'out';
  if (layout !== 'bottom' || session.get('openPageIndex')) return 'back';
  if (givenIn(state.masterData, 'moreBottomScroll') === 'YES') return 'out';
  const position = Number(session.get('pageIndex'));
  if (Number.isNaN(position)) return 'back';
  return position <= 3 ? 'out' : 'more';
}

/** Shows the screen of a level further down. The buttons change at once, the page a moment later. */
function stepBack(level: number, pageName?: string): void {
  hostRequest('removewebsitewithoutads:');
  const page = level > 0 ? screenAt(level) : null;
  session.set('pageLevel', String(level));
  showTabBar();
  if (level > 1 && isChatPage(page)) hideTabBar('fixed');
  headerButtons(buttonsAfterBack(level, pageName));
  // The newsstand's only way on is the menu button.
  const needsMenu = level === 1 && Boolean(page?.querySelector('.newsstand-menu'));
  if (needsMenu) manageBackForHideHearder(shownBarSuffix(), 1, 'news');
  if (level === 1) drawer.close();
  laterHere(() => {
    const needsNoBar = level === 0 || (level === 1 && wayToPage() === 'tab' && !needsMenu);
    if (needsNoBar && session.get('hideHeaderBar') === 'true') removeHeaderBars();
    if (level > 0) slideBackTo(bringBack(level));
    else showHome();
  }, 100);
}

const slideBackTo = (page: string): void => withinVisit(() => showPage(page, 'slide-fade', true));

/** The home page of a tab bar is empty until the More list has opened; its first tab stands in for it, unless that is left. */
function showHome(): void {
  const isEmpty = document.getElementById('contentHolder1')?.childElementCount === 0;
  if (!isEmpty || !onTabBar()) slideBackTo('page1');
  else if (isLeavingFirstPage()) returnToHome();
  else openPage(0);
}

const isChatPage = (page: HTMLElement | null): boolean =>
  session.get('chatRoom') === 'true' && ['page15', 'page16', 'page17'].includes(page?.id ?? '');

expose({ onBackKeyDown });
