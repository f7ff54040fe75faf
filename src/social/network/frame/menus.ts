import { text } from '../../../catalogue/quorvel_language';
import { drawerEntry } from '../../../home/homeEntries';
import { type Content, html, type Markup, tap } from '../../../platform/markup';
import { hasSlideMenu } from '../../../platform/startPages';
import { session } from '../../../platform/stores';
import { onTabBar } from '../../../shell/layout';
import { takeOver } from '../../../shell/navigation/takeOver';
import { iconButton, sideMenu } from '../../../ui';

/** Read at load, ahead of any switch of the language: both menus are English in every app. */
const MAIN_MENU = text.social_menu_slide_main_menu_soicalapp;

const changePassword = {
  label: 'Change Password',
  icon: 'icon-key',
  tap: tap('createSocialAppNewPasswordPage'),
};

const ENTRIES = [
  { label: MAIN_MENU, icon: 'icon-left-1', tap: tap('goHomeFromSocial') },
  { label: 'Home', icon: 'iconz-home', tap: tap('movidHome') },
  { label: 'My Stream', icon: 'icon-list-2', tap: tap('mystream') },
  { label: 'Klusters', icon: 'icon-doc-alt', tap: tap('klustersocial') },
  { label: 'Top 100 Users', icon: 'iconz-user-asterisk', tap: tap('top100user') },
  { label: 'Who to follow', icon: 'iconz-socialnetwork', tap: tap('whotofollow') },
  { label: 'My Profile', icon: 'iconz-user', tap: tap('MYProfile') },
  { label: 'Settings', icon: 'icon-cog-alt', tap: tap('mysetting') },
  changePassword,
  { label: 'Logout', icon: 'iconz-logout', tap: tap('socialLogout') },
];

/** Stands shut behind every screen; the header's menu button opens it. */
export const socialMenu = (): Markup => sideMenu({ classes: 'sub-menu', entries: ENTRIES });

/** Beside a tab bar, an app without a header bar may show none on the first level. The sheet hides this where it does. */
export const ownMenuButton = (): Content =>
  session.get('hideHeaderBar') === 'true' &&
  onTabBar() &&
  iconButton({
    icon: 'icon-menu',
    label: text.menu_ui,
    classes: 'social-own-menu',
    tap: tap('showEcomMenu'),
  });

/** The menu's entries for the slide menu, whose header has no such button. */
function socialMenuSlide(): Markup {
  const row = drawerEntry();
  const entries = ENTRIES.filter((entry) => entry !== changePassword);
  return html`${entries.map((entry) => row(entry.label, entry.icon, entry.tap))}`;
}

let filling: ReturnType<typeof setTimeout> | undefined;

/** The drawer changes its entries once it has slid shut. */
export function fillDrawerSoon(): void {
  if (!hasSlideMenu()) return;
  takeOver('socialnetwork', keepDrawer);
  keepDrawer();
  filling = setTimeout(() => {
    const menu = document.getElementById('mainmenu');
    if (menu) menu.innerHTML = socialMenuSlide().toString();
  }, 1000);
}

export const keepDrawer = (): void => clearTimeout(filling);
