import { expose } from '../../platform/operations';
import { addHeaderBar, removeHeaderBars } from '../../platform/pages';
import { persistent, session } from '../../platform/stores';
import { headerBar } from '../../shell/header/headerBar';
import { headerButtons } from '../../shell/header/headerButtons';
import { setHeaderImage } from '../../shell/header/headerLook';
import { dynamicCSS } from '../../shell/look/fonts';
import { leaveBars } from '../../shell/navigation/way';
import { allowScroll, showHideAd } from '../../shell/pageHelpers';
import { returnToHome } from '../../shell/start/getStarted';
import { closeSideMenu } from '../../ui';
import { undressDirectory } from './screens';

declare module '../../platform/operations' {
  interface Operations {
    directoryHome: typeof directoryHome;
  }
}

declare module '../../platform/stores' {
  interface SessionKeys {
    /** "1" from then on until the directory draws a screen. No code goes by it. */
    isfromDir: string;
  }
}

/** Leaves the directory for the app's home screen. */
function HomeDirectory(): void {
  allowScroll();
  showHideAd('show');
  directoryHome(0);
}

/** With 0 it returns to the home screen; with 1 it gives the app's header bar to a page of another module. */
export function directoryHome(mode: number | string): void {
  closeSideMenu();
  const isLent = Boolean(Number.parseInt(String(mode), 10));
  if (isLent) leaveBars();
  removeHeaderBars();
  if (isLent) lendHeaderBar();
  else goHome();
}

function goHome(): void {
  undressDirectory();
  dynamicCSS('');
  // The home screen then makes the slide menu's bar anew.
  persistent.set('hidebootomforce', 'true');
  returnToHome('services');
}

/** The way back is all that it offers. It goes with the page that it is for. */
function lendHeaderBar(): void {
  addHeaderBar(headerBar({ suffix: '', title: persistent.get('AppName') ?? '' }));
  setHeaderImage();
  headerButtons({ mainback: true, reload: false });
  session.set('isfromDir', '1');
}

expose({ HomeDirectory, directoryHome });
