/*
 * Builds the directory's side menu and opens and shuts it. Each opening makes the menu anew from
 * the stored user, the page's settings and `directoryState`, so nothing has to update it when one
 * of these changes. Its entries name operations, which run when they are tapped.
 */
import { text } from '../../catalogue/quorvel_language';
import { all } from '../../platform/elements';
import { on, tap } from '../../platform/markup';
import { call, expose } from '../../platform/operations';
import { pagesBody } from '../../platform/pages';
import { keptText, persistent } from '../../platform/stores';
import { closeSideMenu, type MenuEntry, openSideMenu, searchBar, sideMenu } from '../../ui';
import { directoryUser, userPicture } from '../account/user';
import { directoryState } from '../directoryState';
import { isOn } from '../pageSettings';

declare module '../../platform/operations' {
  interface Operations {
    menuShow: typeof menuShow;
    menuAppend: typeof menuAppend;
    menuHide: typeof menuHide;
    navClose: typeof navClose;
    MainMenu: typeof MainMenu;
  }
}

/**
 * The menu must be appended first, as the lookup by id has to find the new element.
 */
function menuShow(): false {
  menuAppend();
  openSideMenu(document.getElementById('menuservice'));
  return false;
}

/** Builds the menu anew, shut: it shows the user as he is now. */
function menuAppend(): void {
  // An earlier menu left in place would double the ids, and the lookup could find the outdated
  // one.
  for (const earlier of all('.hyperlocal-menu')) earlier.remove();
  const menu = sideMenu({
    id: 'menuservice',
    classes: 'hyperlocal-menu',
    profile: {
      picture: userPicture(),
      name: keptText('userName'),
      detail: keptText('userLocation'),
      ids: { picture: 'profilePic', name: 'userName', detail: 'userLocation' },
      tap: tap('settingProfile'),
    },
    entries: entries(),
    foot: searchBar({
      id: 'searchmenu',
      placeholder: text.search_directory_dir,
      submit: on('submit', 'searchEventDir'),
    }),
    close: { tap: tap('menuHide') },
  });
  pagesBody().insertAdjacentHTML('beforeend', menu.toString());
}

/**
 * An entry that doesn't apply is false and keeps its place in the list.
 */
function entries(): (MenuEntry | false)[] {
  // A missing id and the text "null" both mean that nobody is signed in; any other value turns the
  // last entry into a sign-out.
  const offersSignOut = ![null, 'null'].includes(persistent.get('ecomuserid'));
  // Needs an accepted password as well as a user, so the entry goes when either is lacking.
  const mayChangePassword = directoryState.globchangepass === 'block' && directoryUser() !== '';
  return [
    { label: text.Home, icon: 'icon-home', tap: tap('HomeDirectory') },
    { label: text.Main_Menu, icon: 'icon-grid', tap: tap('MainMenu') },
    isOn('addListing') && {
      id: 'submitListing',
      label: text.add_your_listing_dir,
      icon: 'icon-plus-circled',
      tap: tap('getDirectoryCatIdForListingAddUpdate', 0),
    },
    isOn('addListing') && {
      id: 'updateListing',
      label: text.add_update_listing_dir,
      icon: 'icon-edit',
      tap: tap('getDirectoryCatIdForListingAddUpdate', 1),
    },
    { id: 'reqBookmarks', label: text.BookmarksDir, icon: 'icon-bookmark', tap: tap('reqBookmarks') },
    mayChangePassword && {
      label: 'Change Password',
      icon: 'icon-key',
      tap: tap('createServiceNewPasswordPage'),
    },
    {
      id: 'logoutP',
      label: offersSignOut ? text.LogOutTxt : text.Login_SignUp,
      icon: offersSignOut ? 'icon-logout' : 'icon-login',
      tap: tap('loginService'),
    },
  ];
}

export function menuHide(): void {
  closeSideMenu();
}

function navClose(): false {
  menuHide();
  return false;
}

/** Enters the directory again, from its settings on. */
function MainMenu(): void {
  navClose();
  // The index is that of the page open now, so the same directory is entered again.
  call('getService', directoryState.mainServiceIndex);
}

expose({ menuShow, menuAppend, menuHide, navClose, MainMenu });
