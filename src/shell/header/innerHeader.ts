import type { Markup } from '../../platform/markup';
import { expose } from '../../platform/operations';
import { addHeaderBar, removeHeaderBars } from '../../platform/pages';
import { persistent, session } from '../../platform/stores';
import { onSlideMenu, onTabBar } from '../layout';
import { type ContainerNumber, drawScreen, showScreen } from '../navigation/screens';
import { state } from '../state';
import { headerBar, Showhideupdatebutton } from './headerBar';
import { manageBackForHideHearder } from './headerButtons';
import { setHeaderImage } from './headerLook';

declare module '../../platform/operations' {
  interface Operations {
    headerForInnerPages: typeof headerForInnerPages;
  }
}

/** Shows a screen in an app without a header bar: pages that need a way back get a bar of their own. */
export function headerForInnerPages(
  html: Markup,
  pageNo: ContainerNumber,
  pageLevel: number | string,
  pageName?: string,
): void {
  const page = drawScreen(html, pageNo, pageLevel, 'smallContent');
  const inDrawer = onSlideMenu();
  const ownBar = !inDrawer && needsBar(Number(pageLevel), pageName);
  // The slide menu keeps its bar, because the menu opens from it.
  if (!inDrawer) removeHeaderBars();
  if (ownBar) addHeaderBar(headerBar({ suffix: String(pageNo), title: shortName() }));
  if (ownBar || inDrawer) manageBackForHideHearder(ownBar ? pageNo : '', pageLevel, pageName);
  if (inDrawer) Showhideupdatebutton();
  setHeaderImage();
  showScreen(page);
}

/** On the tab bar the pages of its tabs go without, and so does food ordering. */
function needsBar(level: number, pageName: string | undefined): boolean {
  if (!onTabBar()) return true;
  if (state.checkFlag === 'true') return false;
  if (level > 1) return true;
  const ofTab = !pageName && Number(session.get('pageIndex')) <= 3;
  return !ofTab && session.get('bottomScroll') !== 'true';
}

const LONGEST_NAME = 25;
/** What a cut leaves of an emoji. */
const HALF_SIGN = /[\ud800-\udbff]$/;

/** The app's name as narrow headings show it. */
export function shortName(): string {
  const name = persistent.get('AppName') ?? '';
  return name.length > LONGEST_NAME ? `${name.slice(0, LONGEST_NAME).replace(HALF_SIGN, '')}...` : name;
}

expose({ headerForInnerPages });
