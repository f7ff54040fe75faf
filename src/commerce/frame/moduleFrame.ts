/** What food ordering and the shop do alike to the app around them while they are open. */

import { givenIn } from '../../platform/definition';
import { all, hide } from '../../platform/elements';
import { activePage, removeHeaderBars } from '../../platform/pages';
import { persistent } from '../../platform/stores';
import { laterHere } from '../../platform/visits';
import { Showhideupdatebutton } from '../../shell/header/headerBar';
import { headerButtons } from '../../shell/header/headerButtons';
import { dynamicCSS } from '../../shell/look/fonts';
import { takeTabBar } from '../../shell/navigation/tabBar';
import { takeOver } from '../../shell/navigation/takeOver';
import { allowScroll } from '../../shell/pageHelpers';
import { state } from '../../shell/state';
import { commerce } from '../state';

let headerStep: ReturnType<typeof setTimeout> | undefined;
const keepHeaderBar = (): void => clearTimeout(headerStep);

/** The tab bar goes at once; a moment later the app's header bar goes and the style sheet of the page type comes. */
export function takeBars(type: 'foodordering' | 'ecommerce', undo: () => void, more?: () => void): void {
  takeOver(type, keepHeaderBar);
  takeOver(type, undo);
  takeTabBar();
  keepHeaderBar();
  headerStep = setTimeout(() => {
    hide('shopmenu');
    removeHeaderBars();
    dynamicCSS(type);
    persistent.set('hidebootomforce', 'true');
    more?.();
  }, 100);
}

/** Ahead of the rebuild of the app's home, which brings the bars back. */
export function giveScreenBack({ keepsHome = false } = {}): void {
  keepHeaderBar();
  if (!keepsHome) document.getElementById('contentHolder')?.replaceChildren();
  allowScroll();
  headerButtons({ shopmenu: false, logo: true, mainback: false, mainbackfoodecom: false, bookmark: false });
  Showhideupdatebutton();
}

/** The app's home fills it again. */
export const emptySlideMenu = (): void => document.getElementById('mainmenu')?.replaceChildren();

/** In an app without a header bar the shell gives inner pages one, which a module's screens don't need. */
export function dropInnerBars(): void {
  if (givenIn(state.masterData, 'navigationBarType') === 'none') laterHere(removeHeaderBars, 1);
}

/** The home has the menu button and every other screen the back button: the first and the second link of its bar. */
export function chooseHeaderButton(header: string, home: string): void {
  const page = activePage();
  const [menu, back] = page ? all(`${header} a`, page) : [];
  (page?.querySelector(home) ? back : menu)?.toggleAttribute('hidden', true);
}

export function learnAppName(): void {
  commerce.appName ||= persistent.get('AppName') ?? '';
  const title = givenIn(state.masterData, 'headerBarTitle');
  if (commerce.appName !== '' || title === null) return;
  persistent.set('AppName', title);
  commerce.appName = title;
}
