import { all } from '../../platform/elements';
import { type Content, type Markup, tap } from '../../platform/markup';
import { expose } from '../../platform/operations';
import { persistent, session } from '../../platform/stores';
import { type Opening, openScreen } from '../../shell/appendHtml';
import { dynamicCSS } from '../../shell/look/fonts';
import { takeTabBar } from '../../shell/navigation/tabBar';
import { takeOver } from '../../shell/navigation/takeOver';
import { showHideAd, stopScroll } from '../../shell/pageHelpers';
import { backButton, dressModuleHeaders, moduleHeader } from '../../ui';
import { directoryState } from '../directoryState';

/**
 * Opens a screen of the directory. The directory takes the whole screen only now, so a page that stays because no screen
 * came keeps its bars.
 */
export function drawDirectoryScreen(screen: Markup, opening?: Opening): void {
  takeOver('services', undressDirectory);
  session.set('isfromDir', '0');
  stopScroll();
  showHideAd('hide');
  dynamicCSS('');
  takeTabBar();
  session.set('hideHeaderBar', 'false');
  persistent.set('hidebootomforce', 'true');
  openScreen(screen, opening);
  resetDirectoryHeader();
}

export function undressDirectory(): void {
  for (const menu of all('.hyperlocal-menu')) menu.remove();
  document.querySelector<HTMLDialogElement>('.location-popup')?.close();
}

interface Header {
  title?: string;
  /** The back arrow, unless something else is given. */
  start?: Content;
  end?: Content;
  classes?: string;
}

export const directoryHeader = (parts: Header = {}): Markup =>
  moduleHeader({
    title: parts.title ?? directoryState.serviceHeaderName,
    start: parts.start ?? backButton({ tap: tap('onBackKeyDown') }),
    end: parts.end,
    classes: `hyper-local ${parts.classes ?? ''}`.trim(),
  });

/** Gives the directory's header bars the theme's look, with the app's title in place of their own. */
function resetDirectoryHeader(): void {
  dressModuleHeaders('.hyper-local');
}

expose({ resetDirectoryHeader });
