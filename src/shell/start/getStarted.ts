import { hideBusy } from '../../platform/busy';
import { elementsIn, givenIn, listOf, titlesOf, valueIn } from '../../platform/definition';
import { drawer } from '../../platform/drawer';
import { addClasses } from '../../platform/elements';
import { toaster } from '../../platform/host';
import { call, expose } from '../../platform/operations';
import { addHeaderBar, pagesBody, removeHeaderBars, showPage } from '../../platform/pages';
import { persistent, session } from '../../platform/stores';
import { fillSlideMenuUpdateIcon } from '../header/headerBar';
import { slideMenuHeader } from '../header/slideMenuHeader';
import { onSlideMenu } from '../layout';
import { undoTakeOver } from '../navigation/takeOver';
import type { PageType } from '../pageTypes';
import { state } from '../state';
import { isFirstPageComing, noteReturn, withoutFirstPage } from './firstPage';
import { makeLayoutContainers } from './layoutContainers';
import { termsAndConditions } from './terms';

declare module '../../platform/operations' {
  interface Operations {
    getStarted: typeof getStarted;
  }
}

declare module '../../platform/host' {
  interface HostMethods {
    setLoginStatus(text: string): void;
  }
}

declare module '../../platform/stores' {
  interface PersistentKeys {
    /** "true" while a module has taken the app's bars away. */
    hidebootomforce: string;
    /** "true" after a sign-in, and in an app that needs none. */
    userLoginStatus: string;
  }
}

/** Goes from the app definition to the home screen; modules return to the home through it. */
export function getStarted(): void {
  const wasTaken = undoTakeOver() || persistent.get('hidebootomforce') === 'true';
  if (wasTaken && onSlideMenu()) restoreSlideMenu();
  persistent.set('hidebootomforce', 'false');
  // Left standing, the mark would dress the app as the news after a sign-in elsewhere, also after a restart.
  persistent.set('newssettingsAdvanceAutoLogin', 'false');
  startNow();
}

/**
 * The "Home" of a module, which names itself. That of the slide menu is an empty page: unless a page opens by itself, the
 * entries must show.
 */
export function returnToHome(from?: PageType): void {
  noteReturn(from);
  rebuildHome();
  const hasEntries = onSlideMenu() && document.querySelector('#mainmenu > *') !== null;
  if (hasEntries && !isFirstPageComing() && drawer.state() === 'closed') call('checkSliderPosition');
}

/** Leaves a module on the way to a page, which needs the app's bars and, should it draw nothing, a screen below it. */
export const passThroughHome = (): void => withoutFirstPage(rebuildHome);

/** "Main Menu" of a module whose entries stand in the slide menu: the app's own take their place, and the screen stays. */
export function showAppEntries(from?: PageType): void {
  noteReturn(from);
  const side = drawer.state();
  undoTakeOver();
  withoutFirstPage(() => call('getIndexData'));
  // The home screen makes its drawer anew, and shut.
  if (side !== 'closed') drawer.open(side);
}

/** Slides back to the home screen and builds it anew, with the app's own header and tab bar. */
function rebuildHome(): void {
  // In an app without a header bar, the one that an inner page was given would stay over the home screen.
  if (session.get('navigationBarType')?.trim() === 'none' && !onSlideMenu()) removeHeaderBars();
  showPage('page1', 'slide-fade', true);
  getStarted();
}

/** Reads the home entries and hands over to the home screen, once the user has accepted the terms. */
export function startNow(): void {
  const definition = state.masterData;
  const hasTerms = elementsIn(definition, 'Termcondition').length > 0;
  if (hasTerms && persistent.get('tncvisibilestatus') !== '1') return termsAndConditions();
  hideBusy();
  readHomeEntries(definition);
  addClasses(pagesBody(), valueIn(definition, 'appTheme'));
  if (valueIn(definition, 'backgroundType') === 'custom_color') pagesBody().classList.add('overlay-none');
  state.loginText = appWideSignIn(definition);
  makeLayoutContainers();
  call('getIndexData');
}

/** A module has replaced the header bar, and the home screen fills the menu anew. */
function restoreSlideMenu(): void {
  for (const id of ['mainmenu', 'submenunav']) document.getElementById(id)?.replaceChildren();
  removeHeaderBars();
  addHeaderBar(slideMenuHeader());
  fillSlideMenuUpdateIcon();
}

function readHomeEntries(definition: Document | undefined): void {
  const list = (name: string) => listOf(valueIn(definition, name));
  const invisible = valueIn(definition, 'invisiblePageid');
  if (invisible !== null) state.PageInvisibleID = listOf(invisible);
  state.iconPath = valueIn(definition, 'iconPath') ?? '';
  state.PageID = list('pageid');
  state.pageIcons = list('iconName');
  state.PageName = titlesOf(valueIn(definition, 'pageNewid'), state.PageID.length);
  state.PageIndex = state.PageID.map(
    (type, i) => state.PageID.slice(0, i).filter((earlier) => earlier === type).length,
  );
}

/** "true" when the app asks for a sign-in before it shows its home screen. */
function appWideSignIn(definition: Document | undefined): string {
  const login = givenIn(definition, 'login');
  if (login) return login;
  const autoLogin = valueIn(elementsIn(definition, 'home')[0], 'autoLogin') ?? '';
  if (autoLogin === '' || autoLogin === 'false') persistent.set('userLoginStatus', 'true');
  if (autoLogin === '') toaster.setLoginStatus('true');
  return autoLogin;
}

expose({ getStarted, startNow });
