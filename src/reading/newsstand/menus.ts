/*
 * Builds the menu entries of the newsstand and puts them on its screens. The entries are functions
 * that make a fresh entry at each call, with the caller's changes laid over the standard one.
 * Screens hand a list of them to showStand, which draws screen and menu together, while
 * fillSlideMenu writes its own selection into the drawer. Which entries appear depends on the user
 * at the moment of drawing, so a menu already drawn does not follow a later sign-in by itself.
 */
import { holderOf } from '../../shell/navigation/screens';
/** The newsstand's menus: behind the header's menu button, and in the slide menu of that layout. */

import { text } from '../../catalogue/quorvel_language';
import { drawerEntry } from '../../home/homeEntries';
import { drawer } from '../../platform/drawer';
import { all } from '../../platform/elements';
import { html, type Markup, tap } from '../../platform/markup';
import { expose } from '../../platform/operations';
import { activePage } from '../../platform/pages';
import { alertPopUp } from '../../shell/alerts';
import { appendHtml } from '../../shell/appendHtml';
import { openMainMenu } from '../../shell/navigation/backKey';
import { takeOver } from '../../shell/navigation/takeOver';
import { currentUser, hasUser } from '../../shell/start/userCheck';
import { attributesOf, type MenuEntry, sideMenu } from '../../ui';
import { openIndex } from './section';

declare module '../../platform/operations' {
  interface Operations {
    mainPageNewstand: () => void;
  }
}

/** Shows a screen with its menu. Below the first level it stands in the holder of its level's number. */
export function showStand(screen: Markup, entries: readonly (MenuEntry | false)[], level = 1): void {
  // isStandShown recognises a newsstand screen by the class newsstand-menu, so it has to stay on
  // this menu.
  const menu = sideMenu({ classes: 'sub-menu newsstand-menu', entries });
  appendHtml(html`${screen}${menu}`, holderOf(level), level, text.news_newsstand);
}

/**
 * Without an active page the answer is false.
 */
export const isStandShown = (): boolean => Boolean(activePage()?.querySelector('.newsstand-menu'));

export const tell = (message: string): void => alertPopUp(text.alert_newsstand, message);
export const tellMessage = (message: string): void => alertPopUp(text.alert_message_newsstand, message);

type Own = Partial<MenuEntry>;
/**
 * The action is a function so that the tap is made when the entry is drawn, not when the module
 * loads. The caller's own fields come last and win, which is how ownLogout puts another tap in
 * place of the standard one.
 */
const entry =
  (label: string, icon: string, classes: string, action: () => Markup) =>
  (own: Own = {}) => ({
    label,
    icon,
    classes,
    tap: action(),
    ...own,
  });

/**
 * The home entry fixes the page at drawing: made while openIndex() gives '2', it opens
 * newsstandPage with 2 even if another page is opened later.
 */
export const entries = {
  home: entry('Home', 'icon-home', 'home-nav', () => tap('newsstandPage', Number(openIndex()))),
  signIn: entry('Log In/Sign up', 'icon-login', 'login-nav', () => tap('resgisterPage')),
  account: entry('My Account', 'icon-user', 'account-nav', () => tap('myaccount_newstand')),
  restore: entry('Restore Purchases', 'icon-arrows-cw', 'restore-nav', () => tap('restorePage')),
  mainMenu: entry('Main Menu', 'icon-grid', 'menu-nav', () => tap('mainPageNewstand')),
  logout: entry('Logout', 'icon-logout', 'login-nav', () => tap('logoutFromApp')),
};

/** The account pages sign out without starting the app again. */
export const ownLogout = (isShown: boolean): MenuEntry =>
  entries.logout({ id: 'logoutBtn', tap: tap('logoutNewstand'), hidden: !isShown });

/**
 * The defaults are worked out anew at each call, so they follow the current user. An entry that
 * does not apply is false and is not drawn, except My Account, which is put in the page but
 * hidden.
 */
export const catalogueMenu = ({ hasAccount = hasUser(), offersSignIn = !currentUser() } = {}) => [
  offersSignIn && entries.signIn({ id: 'loginNewstand' }),
  entries.account({ id: 'myAccNewstand', hidden: !hasAccount }),
  entries.restore({ id: 'restorePurchases' }),
  entries.mainMenu(),
  currentUser() !== '' && entries.logout({ id: 'logoutNewstand' }),
];

export function fillSlideMenu(): void {
  // A layout without the slide menu has no such element, and nothing is taken over there.
  const menu = document.getElementById('mainmenu');
  if (!menu) return;
  takeOver('newsstand');
  const row = drawerEntry();
  // The labels here come from the catalogue of texts and replace the standard ones. Both
  // login_register and logoutBtn are always written, one of them hidden, so that My Account can
  // switch them by id.
  const rows = [
    entries.home({ label: text.home_newsstand }),
    entries.signIn({ label: text.login_signup_newsstand, id: 'login_register', hidden: hasUser() }),
    entries.account({ label: text.my_account_newsstand }),
    entries.restore({ label: text.restore_purchase_newsstand, id: 'restorePurchases' }),
    entries.mainMenu({ label: text.main_menu_newsstand, classes: 'menu-nav slideMainMenuBack' }),
    entries.logout({ label: text.logout_newsstand, id: 'logoutBtn', hidden: !hasUser() }),
  ].map(({ label, icon, id, hidden, tap, classes }) =>
    row(label, icon, html`${attributesOf({ id, tap })} ${hidden && html`hidden`}`, classes),
  );
  // Replacing the whole content drops the former links with their listeners, so filling the menu
  // again does not make one tap close the drawer twice. The new links must be in place before the
  // loop looks for them.
  menu.innerHTML = rows.join('');
  // "Main Menu" leaves the drawer open: the app's own entries appear in it.
  for (const link of all('a:not(.menu-nav)', menu)) link.addEventListener('click', () => drawer.close());
}

// The wrapper passes nothing on to openMainMenu, whatever it is called with.
expose({ mainPageNewstand: () => openMainMenu() });
