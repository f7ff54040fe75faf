import { valueIn } from '../../platform/definition';
import { toaster } from '../../platform/host';
import { html } from '../../platform/markup';
import { call } from '../../platform/operations';
import { addFooterBar } from '../../platform/pages';
import { persistent, session } from '../../platform/stores';
import '../calledByName';
import { isAppLocked } from '../navigation/loginGate';
import { state } from '../state';

declare module '../../platform/stores' {
  interface SessionKeys {
    /** "true" when the tab bar scrolls through all home entries. */
    bottomScroll: string;
  }
}

/** Whether the home entries form a grid of icons: in pages, or in one piece below a banner. */
export const isIconGrid = (layout: string | null): boolean =>
  !!layout?.includes('matrix') && layout !== 'imgmatrix';

/**
 * Makes what the home screen draws the entries into: a tab bar, or a section of the home page. What is there
 * already stays. An app that waits for a sign-in gets none, and the slide menu has its own in the start page.
 */
export function makeLayoutContainers(): void {
  const layout = persistent.get('layout') ?? '';
  const isOpen = !isAppLocked() || toaster.getLoginStatus() === 'true';
  if (isOpen && layout !== 'slidemenu') {
    if (layout === 'bottom') makeTabBar();
    else if (isIconGrid(layout) && persistent.get('layoutHeader') !== 'YES') useListSheet();
    else makeEntrySection(layout);
  }
  if (layout === 'bottom') useListSheet();
}

function makeTabBar(): void {
  const scrolls = valueIn(state.masterData, 'moreBottomScroll') === 'YES';
  if (scrolls) session.set('bottomScroll', 'true');
  if (!document.getElementById('footerbootom')) {
    addFooterBar(
      scrolls
        ? html`<footer id="footerbootom" class="bar app_navigation_bottom_carousel"><div id="sync2"></div></footer>`
        : html`<footer id="footerbootom" class="bar app_navigation_bottom"></footer>`,
    );
  }
  removeSample();
}

const SECTION_LAYOUTS = ['list', 'imglist', 'imgmatrix', 'matrix', 'matrix2'];

function makeEntrySection(layout: string): void {
  const holder = document.getElementById('contentHolder1');
  if (!document.getElementById('app_navigation_matrix')) {
    // The entries of a layout that isn't known form a list.
    const look = SECTION_LAYOUTS.includes(layout) ? '' : 'app_navigation_list';
    const section = html`<section id="app_navigation_matrix" class="app_navigation_${layout} ${look}"></section>`;
    holder?.insertAdjacentHTML('beforeend', section.toString());
  }
  removeSample();
  if (isIconGrid(layout)) call('createHomeHeader');
}

/** Only the paged grid measures the sample entry. */
function removeSample(): void {
  document.getElementById('iconDiv')?.remove();
}

/** The sheet of the paged grid and of the More list takes the place of the start page's own. */
function useListSheet(): void {
  const link = document.getElementById('quorvel_headerhide_bottom');
  const address = 'css/matrix-list.css';
  if (link?.getAttribute('href') !== address) link?.setAttribute('href', address);
}
