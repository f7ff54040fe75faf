/**
 * A big module changes the app around it: bars, style sheet, the entries of the slide menu. It says here how to undo
 * that, because its own "Home" is only one way out of it: a notification, a beacon and a logout are others.
 */
import { allowScroll } from '../pageHelpers';
import type { PageType } from '../pageTypes';
import { state } from '../state';

/** May be said again with every screen. The step runs once, before the next home screen or another page is built. */
export function takeOver(by: PageType, undo?: () => void): void {
  if (state.takeOver?.by !== by) {
    undoTakeOver();
    state.takeOver = { by, undoSteps: new Set() };
  }
  if (undo) state.takeOver.undoSteps.add(undo);
}

/** Answers whether a module had the app. The bars come back only with the home screen. */
export function undoTakeOver(): boolean {
  const ended = state.takeOver;
  if (!ended) return false;
  state.takeOver = undefined;
  for (const undo of ended.undoSteps) undo();
  allowScroll();
  return true;
}
