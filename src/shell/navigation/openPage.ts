import { drawer } from '../../platform/drawer';
import { all, show } from '../../platform/elements';
import { expose } from '../../platform/operations';
import { persistent, session } from '../../platform/stores';
import { leaveScreen } from '../../platform/visits';
import { Showhideupdatebutton } from '../header/headerBar';
import { onTabBar } from '../layout';
import { isPassedOver, noteOpenedPage } from '../start/firstPage';
import { passThroughHome } from '../start/getStarted';
import { state } from '../state';
import { dispatch, type PageAddress, pageNamed } from './dispatcher';
import { keepKeysWithPage } from './keptValues';
import { isAppLocked, isSignedIn } from './loginGate';
import { beginPage } from './way';

declare module '../../platform/operations' {
  interface Operations {
    openPage: typeof openPage;
  }
}

declare module '../../platform/stores' {
  interface SessionKeys {
    /** Set while the page was opened straight from its only row. */
    singlePage: string;
    mcomCheckOut: string;
    /** "true" while the e-book library is being drawn. */
    ereaderPage: string;
    /** The key of the live chat, in apps that have one. */
    zopimchat: string;
    /** Set while a loyalty card changes the look of its holder. */
    fromLoyalty: string;
    /** Set once the More list has opened, or a website. */
    openPageIndex: string;
  }
}

keepKeysWithPage('singlePage');

/** Opens the home entry at that position. A sign-in that returns to a page may also name one without a position. */
export function openPage(position: number | string): void {
  if (isAppLocked() && isSignedIn()) buildHome();
  const index = Number(position);
  if (Number.isNaN(index)) return enterPage(String(position), pageNamed(String(position)));
  const type = state.PageID[index];
  if (type === 'socialnetwork') persistent.set('WITHOUTLOGINSOCIAL', 'true');
  enterPage(index, { type, indexval: state.PageIndex[index] ?? 0 });
}

/** After a sign-in for the whole app the home screen isn't there yet: its place was taken by the sign-in screen. */
function buildHome(): void {
  state.resrictLogin = 'false';
  passThroughHome();
}

/** Clears away what the last page left behind, then leads to the next one. */
export function enterPage(
  place: number | string,
  page: PageAddress,
  gate?: Parameters<typeof dispatch>[1],
): void {
  beginPage({ type: page.type, place: String(place) });
  leaveScreen();
  leaveModuleFor(page.type);
  noteOpenedPage(place);
  resetMarks();
  resetHolders();
  drawer.close();
  if (typeof place === 'number') markTab(place);
  session.set('pageIndex', String(place));
  Showhideupdatebutton();
  if (!isPassedOver()) dispatch(page, gate);
}

/** Gives the app's bars back when another module opens. One that is opened again, as after its sign-in, keeps them. */
export function leaveModuleFor(type: string | undefined): void {
  if (state.takeOver && state.takeOver.by !== type) passThroughHome();
}

function resetMarks(): void {
  // The news have this class, which hides the tab bar, while their first screen is still on its way.
  document.body.classList.remove('news');
  for (const key of ['singlePage', 'mcomCheckOut', 'ereaderPage'] as const) session.remove(key);
}

function resetHolders(): void {
  for (const holder of all('.whitestbg')) holder.classList.remove('whitestbg');
  if (session.get('zopimchat')) show('chatZopim');
  if (!session.get('fromLoyalty')) return;
  // The loyalty cards add `page-content` too, but every holder has that from the start.
  for (const holder of all('#contentHolder8')) holder.classList.remove('mediumContent', 'bg-color');
}

/** Marks the entry's tab as the open one. Four tabs and the More button are the whole bar, unless it scrolls. */
export function markTab(position: number): void {
  const hasTab = onTabBar() && position < 5;
  if (!hasTab && session.get('bottomScroll') !== 'true') return;
  session.remove('openPageIndex');
  for (const tab of all('.bottomClass')) {
    tab.classList.toggle('ui-btn-active', tab.id === `classActive${position}`);
  }
}

expose({ openPage });
