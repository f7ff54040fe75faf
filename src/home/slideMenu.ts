import { drawer, makeDrawer } from '../platform/drawer';
import { addClasses, hide, show } from '../platform/elements';
import { hostRequest } from '../platform/host';
import { expose } from '../platform/operations';
import { session } from '../platform/stores';
import { shortName } from '../shell/header/innerHeader';
import { isRightToLeft } from '../shell/language';
import { openFirstOfMenu } from '../shell/start/firstPage';
import { state } from '../shell/state';
import { homeEntries } from './homeEntries';
import { hiddenParts } from './look/theme';

declare module '../platform/host' {
  interface HostRequests {
    /** The slide-out menu opens, or closes; the host moves its website view aside. */
    'slidemenuissue:fullindex': true;
    'slidemenuissue:zeroindex': true;
  }
}

const side = () => (isRightToLeft() ? 'right' : 'left');

/** The drawer button opens and closes the menu. */
function checkSliderPosition(): void {
  const isOpen = drawer.state() !== 'closed';
  hostRequest(isOpen ? 'slidemenuissue:zeroindex' : 'slidemenuissue:fullindex');
  if (isOpen) drawer.close();
  else drawer.open(side());
}

/** Gives the menu its title; the rest of the menu follows only for those who may see it. */
export function nameSlideMenu(): void {
  const title = document.getElementById('pageTitle');
  if (title) title.textContent = shortName();
  document.querySelector('.snap-drawers')?.classList.toggle('ads', state.mobileADS);
}

const COMPRESSED = 100;

/** Fills the menu and makes its drawer. The first entry opens by itself a moment later. */
export function drawSlideMenu(classes: string): void {
  const menu = document.getElementById('mainmenu');
  const ground = document.getElementById('slideMenuBgColor');
  const content = document.getElementById('content');
  if (!menu || !ground || !content) return;
  const { compressed } = hiddenParts();
  ground.style.cssText = `${compressed ? `width:${COMPRESSED}px;` : ''}background:${session.get('navBackgroundColor')}`;
  if (compressed) menu.className = 'app_navigation_slide_list';
  addClasses(menu, classes);
  menu.innerHTML = homeEntries(state.PageID.length).toString();
  makeDrawer({
    element: content,
    disabledSide: isRightToLeft() ? 'left' : 'right',
    ...(compressed && { travel: COMPRESSED }),
    onDragStart: announceDrag,
  });
  show('open-left');
  openFirstOfMenu();
}

function announceDrag(): void {
  hide('submenu');
  if (drawer.state() !== 'closed') hostRequest('slidemenuissue:zeroindex');
}

expose({ checkSliderPosition });
