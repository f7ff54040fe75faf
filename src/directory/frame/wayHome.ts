import { expose } from '../../platform/operations';
import { addHeaderBar, removeHeaderBars } from '../../platform/pages';
import { persistent, session } from '../../platform/stores';
import { headerBar } from '../../shell/header/headerBar';
import { headerButtons } from '../../shell/header/headerButtons';
import { setHeaderImage } from '../../shell/header/headerLook';
import { dynamicCSS } from '../../shell/look/fonts';
import { levelInView } from '../../shell/navigation/screens';
import { allowScroll, showHideAd } from '../../shell/pageHelpers';
import { returnToHome } from '../../shell/start/getStarted';
import { closeSideMenu } from '../../ui';
import { undressDirectory } from './screens';

declare module '../../platform/operations' {
  interface Operations {
    directoryHome: typeof directoryHome;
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
  removeHeaderBars();
  if (Number.parseInt(String(mode), 10)) lendHeaderBar();
  else goHome();
}

function goHome(): void {
  undressDirectory();
  dynamicCSS('');
  // The home screen then makes the slide menu's bar anew.
  persistent.set('hidebootomforce', 'true');
  returnToHome('services');
}

/** The way back is all that it offers. The back key takes it away again. */
function lendHeaderBar(): void {
  addHeaderBar(headerBar({ suffix: '', title: persistent.get('AppName') ?? '' }));
  setHeaderImage();
  headerButtons({ mainback: true, reload: false });
  session.set('isfromDir', '1');
  session.set('lentBarLevel', String(levelInView() + 1));
}

expose({ HomeDirectory, directoryHome });
