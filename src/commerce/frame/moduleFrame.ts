/** What food ordering and the shop do alike to the app around them while they are open. */
import { givenIn } from '../../platform/definition';
import { all, hide } from '../../platform/elements';
import type { Markup } from '../../platform/markup';
import { activePage, removeFooterBars, removeHeaderBars } from '../../platform/pages';
import { persistent, session } from '../../platform/stores';
import { laterHere } from '../../platform/visits';
import { appendHtml } from '../../shell/appendHtml';
import { Showhideupdatebutton } from '../../shell/header/headerBar';
import { headerButtons } from '../../shell/header/headerButtons';
import { dynamicCSS } from '../../shell/look/fonts';
import type { ContainerNumber } from '../../shell/navigation/screens';
import { allowScroll } from '../../shell/pageHelpers';
import { state } from '../../shell/state';
import { commerce } from '../state';

/**
 * A screen may stand several levels below the one it is opened from, as a product below the home. The levels between
 * get that screen's page, or the back key would show what an earlier visit has left there.
 */
export function showModuleScreen(screen: Markup, holder: ContainerNumber, level: number, word: string): void {
  const shown = activePage()?.id.replace('page', '');
  let isBetween = false;
  for (let above = 1; shown && above < level; above++) {
    if (isBetween) session.set(`pageContainer${above}`, shown);
    isBetween ||= session.get(`pageContainer${above}`) === shown;
  }
  appendHtml(screen, holder, level, word);
}

export function takeTabBar(): void {
  if (persistent.get('layout') !== 'bottom') return;
  persistent.set('hidebootomforce', 'true');
  removeFooterBars();
}

let takeOver: ReturnType<typeof setTimeout> | undefined;

/** A moment after the entry the app's header bar goes and the module's style sheet comes. */
export function takeHeaderBar(sheet: string, more?: () => void): void {
  clearTimeout(takeOver);
  takeOver = setTimeout(() => {
    hide('shopmenu');
    removeHeaderBars();
    dynamicCSS(sheet);
    persistent.set('hidebootomforce', 'true');
    more?.();
  }, 100);
}

/** Ahead of the rebuild of the app's home, which brings the bars back. */
export function giveScreenBack(): void {
  clearTimeout(takeOver);
  document.getElementById('contentHolder')?.replaceChildren();
  allowScroll();
  headerButtons({ shopmenu: false, logo: true, mainback: false, mainbackfoodecom: false, bookmark: false });
  Showhideupdatebutton();
}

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
