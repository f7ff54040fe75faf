/*
 * Turns a tapped push notification into an open page. The identifier waits until the app has
 * started and is then looked up among the visible or the invisible pages; its position there is
 * what opens, once the home screen has had time to settle. `untilDone` keeps the launch for a
 * following start page meanwhile, so each way out of `find` calls `done`.
 */
import { hideBusy, showBusy } from '../../platform/busy';
import { listOf, valueIn } from '../../platform/definition';
import { expose } from '../../platform/operations';
import { invisibleIdentifiers, openInvisiblePage } from '../navigation/invisiblePages';
import { askSignIn, isAppLocked } from '../navigation/loginGate';
import { openPage } from '../navigation/openPage';
import { untilDone } from '../start/afterStart';
import { state } from '../state';
import { whenStarted } from './whenStarted';

declare module '../../platform/operations' {
  interface Operations {
    openpagefromnotification: typeof openpagefromnotification;
  }
}

/** The host calls it with the page identifier of a tapped push notification. Only the first one of a run opens a page. */
export function openpagefromnotification(identifier: string): void {
  if (state.indexCount !== 0) return;
  state.indexCount = 1;
  const done = untilDone(['openpagefromnotification', identifier]);
  showBusy();
  setTimeout(() => whenStarted(() => find(identifier, done)), state.masterData ? 10 : 5000);
}

function find(identifier: string, done: () => void): void {
  // "invisible_news_1_3" is sought as "news_1_3" among the invisible pages.
  const invisible = identifier.includes('invisible');
  const name = identifier.replace('invisible_', '');
  const names = invisible ? invisibleIdentifiers() : listOf(valueIn(state.masterData, 'pageIdentifierBecon'));
  const position = names.indexOf(name);
  if (position < 0) {
    // Otherwise the next start page would take up the unknown identifier again.
    done();
    return hideBusy();
  }
  // The home screen is built meanwhile, and its first page opens.
  setTimeout(() => {
    hideBusy();
    setTimeout(() => {
      done();
      open(position, invisible ? name : undefined);
    }, 1000);
  }, 2500);
}

function open(position: number, invisible: string | undefined): void {
  // The sign-in returns to an invisible page by name, to others by position, such as "1".
  if (isAppLocked()) askSignIn(invisible ?? String(position));
  else if (invisible === undefined) openPage(position);
  else openInvisiblePage(position);
}

expose({ openpagefromnotification });
