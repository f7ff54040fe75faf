import { hideBusy, showBusy } from '../../platform/busy';
import { listOf, valueIn } from '../../platform/definition';
import { expose } from '../../platform/operations';
import { invisibleIdentifiers, openInvisiblePage } from '../navigation/invisiblePages';
import { askSignIn, isAppLocked } from '../navigation/loginGate';
import { openPage } from '../navigation/openPage';
import { untilDone } from '../start/afterStart';
import { state } from '../state';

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

/** On a slow network the start still waits for the service; after ten seconds more there is no home to open from. */
function whenStarted(next: () => void, tries = 20): void {
  if (state.PageID.length > 0 || tries === 0) return next();
  // The terms come before any home. The user reads them for as long as he likes, and accepts them without the overlay.
  const isReading = document.getElementById('contentHolderTNC') !== null;
  if (isReading) hideBusy();
  setTimeout(() => whenStarted(next, isReading ? tries : tries - 1), 500);
}

function find(identifier: string, done: () => void): void {
  const invisible = identifier.includes('invisible');
  const name = identifier.replace('invisible_', '');
  const names = invisible ? invisibleIdentifiers() : listOf(valueIn(state.masterData, 'pageIdentifierBecon'));
  const position = names.indexOf(name);
  if (position < 0) {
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
  if (isAppLocked()) askSignIn(invisible ?? String(position));
  else if (invisible === undefined) openPage(position);
  else openInvisiblePage(position);
}

expose({ openpagefromnotification });
