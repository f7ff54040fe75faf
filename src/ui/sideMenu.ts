import { text } from '../catalogue/quorvel_language';
import { IGNORE_DRAG } from '../platform/drawer';
import { all } from '../platform/elements';
import { type Content, html, type Markup } from '../platform/markup';
import { pagesBody } from '../platform/pages';
import { closeSideMenu, openSideMenu } from '../shell/navigation/sideMenus';
import { iconButton } from './buttons';
import { attributesOf, icon, type Own, type Tappable } from './element';
import { avatar } from './pictures';

export { closeSideMenu, openSideMenu };

export interface SideMenu extends Own {
  /** Not shown while the menu has the class `login-none`. */
  profile?: MenuProfile;
  entries: readonly (MenuEntry | false)[];
  /** For a list that is filled later, with `menuEntry`s. */
  list?: Own;
  /** Below the entries: a `searchBar`. */
  foot?: Content;
  /** The close button. With a `tap`, closing is that operation's business. */
  close?: Tappable;
}

export interface MenuProfile extends Tappable {
  picture?: string | null;
  name: string | null;
  detail?: string | null;
  /** The ids of the picture (`setPicture`), the name and the detail, for those who change them later. */
  ids?: { picture?: string; name?: string; detail?: string };
}

export interface MenuEntry extends Tappable {
  label: Content;
  icon?: string;
  hidden?: boolean;
}

/**
 * A module's menu, shut. It closes by itself: on a tap on an entry or beside it, by the back key, and when its screen is
 * left. In a screen's markup it is opened by `openSideMenu` or, with the class `sub-menu`, by `showEcomMenu`.
 */
export const sideMenu = (parts: SideMenu): Markup =>
  html`<div ${attributesOf(parts, 'ui-menu')} ${IGNORE_DRAG}="true" hidden><nav class="ui-menu-panel">
<div class="ui-menu-head">${parts.profile && profile(parts.profile)}${closeButton(parts.close)}</div>
<div ${attributesOf(parts.list ?? {}, 'ui-menu-list')}>${parts.entries.map((entry) => entry && menuEntry(entry))}</div>
${parts.foot && html`<div class="ui-menu-foot">${parts.foot}</div>`}</nav></div>`;

/** Builds a menu anew, above all screens, and opens it. */
export function showSideMenu(parts: SideMenu): void {
  for (const earlier of all(':scope > .ui-menu', pagesBody())) earlier.remove();
  pagesBody().insertAdjacentHTML('beforeend', sideMenu(parts).toString());
  openSideMenu(all(':scope > .ui-menu', pagesBody()).pop());
}

export const menuEntry = (entry: MenuEntry): Markup =>
  html`<a href="#" ${attributesOf(entry, 'ui-menu-entry')} ${entry.hidden && html`hidden`}>${entry.icon && icon(entry.icon)}<span>${entry.label}</span></a>`;

function profile(parts: MenuProfile): Markup {
  const { picture, name, detail, ids = {} } = parts;
  return html`<div ${attributesOf(parts, 'ui-menu-profile')}>${avatar(picture, { name, id: ids.picture })}
<div class="ui-row-text"><div ${attributesOf({ id: ids.name }, 'ui-row-title')}>${name}</div><div ${attributesOf({ id: ids.detail }, 'quiet')}>${detail}</div></div>
${parts.tap && icon('icon-pencil')}</div>`;
}

const closeButton = (own: Tappable = {}): Markup =>
  iconButton({ icon: 'icon-cancel', label: text.close_ui, classes: 'close', ...own });

const CLOSING = '.ui-menu-entry, .ui-menu-head > button:not([onclick])';

// Ahead of the entry's own operation, which may open a dialog or take a step back.
document.addEventListener(
  'click',
  ({ target }) => {
    if (target instanceof Element && (target.matches('.ui-menu') || target.closest(CLOSING))) closeSideMenu();
  },
  true,
);
