/**
 * From one page of the app to another one. An owner's link in a page keeps that page with all its screens: it comes back, as
 * the user has left it, when the way leads out of the other page. Every other road to a page ends the way that was there.
 */
import { session } from '../../platform/stores';
import { state } from '../state';
import { forgetWays, leaveWay, returnToWay, type Way } from './screens';
import { clearModuleMarks } from './takeOver';

/** What `pageIndex` tells of the screen in view while another page is about to open. */
let pageInView: string | null = null;

/** How the user comes to the page that is about to open. The same page opens again after its sign-in. */
let road: 'link' | 'same' | 'other' = 'other';

/** The pages whose links have led to the page in view, the last one at the end. */
let linking: { place: string | null; way: Way }[] = [];

/** A page is about to open, at that place if it has one. Until it has drawn a screen, the page before it is in view. */
export function beginPage(place?: number | string): void {
  const present = session.get('pageIndex');
  road = String(place) === present ? 'same' : isLinkTapped() ? 'link' : 'other';
  if (!state.isPageNew) pageInView = present;
  state.isPageNew = true;
}

/** Whether the tap that is being handled is one on a page. The home screen is none; a module's screens go with its bars. */
function isLinkTapped(): boolean {
  const target = window.event?.target;
  const page = target instanceof Element ? target.closest('.page.shown') : null;
  return page !== null && page.id !== 'page1' && !state.takeOver;
}

/** The page draws its first screen, and so leaves the one before it. */
export function arriveAtPage(): void {
  if (road === 'link') linking.push({ place: pageInView, way: leaveWay() });
  if (road === 'other') {
    forgetWays();
    linking = [];
  }
  road = 'same';
}

export const cameByLink = (): boolean => linking.length > 0;

/** Answers the place of the page with the link, and the level of its screen, which is ready to be shown. */
export function returnToLink(): { place: string | null; level: number } {
  const { place = null, way = [] } = linking.pop() ?? {};
  session.set('pageIndex', place);
  return { place, level: returnToWay(way) };
}

/** The page that was about to open doesn't come: it opens nothing in the app, or the user has gone back. */
export function callOffPage(): void {
  if (!state.isPageNew) return;
  state.isPageNew = false;
  // The key would else leave a module that isn't there, and the screen in view with it.
  clearModuleMarks();
  session.set('pageIndex', pageInView);
}

// Who taps on the screen in view goes on from there: the page that he had opened has not come.
document.addEventListener(
  'click',
  ({ target }) => {
    if (target instanceof Element && target.closest('.page.shown')) state.isPageNew = false;
  },
  true,
);
