/*
 * Turns a position on the home into a call of the operation that opens its page. The page type
 * yields the section, which is left in the shared state before the operation runs, because the
 * operation receives just the index.
 */
import { sectionIn, valueIn } from '../platform/definition';
import { hostRequest, toaster } from '../platform/host';
import { call, expose } from '../platform/operations';
import { session } from '../platform/stores';
import { isPageType, pageTypes } from './pageTypes';
import { state } from './state';

declare module '../platform/operations' {
  interface Operations {
    openPage: typeof openPage;
  }
}

declare module '../platform/stores' {
  interface SessionKeys {
    /** Position of the home entry opened last. */
    pageIndex: string;
  }
}

/** Opens the home entry at that position. */
export function openPage(position: number | string): void {
  const index = Number(position);
  const type = state.PageID[index];
  // Stored before the type is checked, so an entry of unknown type also counts as opened last.
  session.set('pageIndex', String(position));
  if (!isPageType(type)) return;
  const { section, entry } = pageTypes[type];
  if (type !== 'website') hostRequest('removeWebSite:');
  const indexval = state.PageIndex[index] ?? 0;
  state.$menuXmlData = section ? sectionIn(state.masterData, section, indexval) : null;
  const needsSignIn =
    valueIn(state.$menuXmlData, 'autoLogin') === 'YES' && toaster.getLoginStatus() !== 'true';
  // Sign-in replaces the opening here.
  if (needsSignIn) call('loginInnerPages');
  else setTimeout(() => call(entry, indexval), 10);
}

expose({ openPage });
