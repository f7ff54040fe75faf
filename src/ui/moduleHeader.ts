import { text } from '../catalogue/quorvel_language';
import { givenIn } from '../platform/definition';
import { all } from '../platform/elements';
import { type Content, html, type Markup } from '../platform/markup';
import { dressHeaders } from '../shell/header/headerLook';
import { state } from '../shell/state';
import { shownCount, writeCount } from './buttons';
import { attributesOf, type Own, type Tappable } from './element';

export interface ModuleHeader extends Own {
  /** `headerButton`s before and behind the title, which stays in the middle whichever of them are hidden. */
  start?: Content;
  end?: Content;
  title?: string;
}

/**
 * A module's own header bar. It stands first in a screen's markup, outside `screen`, and stays at the top while that
 * scrolls. The app's bar is out of sight for as long as such a screen is shown.
 */
export const moduleHeader = (parts: ModuleHeader): Markup =>
  html`<header ${attributesOf(parts, 'ui-header headerColor')}><div>${parts.start}</div><h1 class="ui-title">${parts.title}</h1><div>${parts.end}</div></header>`;

export interface HeaderButton extends Tappable {
  icon: string;
  iconId?: string;
  /** What a screen reader says. */
  label: string;
  hidden?: boolean;
  /** Gives it a badge of the class `subValue`, which shows no 0. `setHeaderCounts` changes it. */
  count?: number | string | null;
}

export function headerButton(parts: HeaderButton): Markup {
  const count = shownCount(parts.count);
  const badge = html`<span class="ui-count subValue" ${!count && html`hidden`}>${count}</span>`;
  return html`<a href="#" aria-label="${parts.label}" ${attributesOf(parts)} ${parts.hidden && html`hidden`}>${parts.count !== undefined && badge}<i ${attributesOf({ id: parts.iconId }, parts.icon)}></i></a>`;
}

type Standard = Omit<HeaderButton, 'icon' | 'label'>;

export const backButton = (own: Standard): Markup =>
  headerButton({ icon: 'icon-left-open', label: text.back_ui, ...own });

export const menuButton = (own: Standard): Markup =>
  headerButton({ icon: 'icon-menu-1', label: text.menu_ui, ...own });

export const cartButton = (own: Standard): Markup =>
  headerButton({ icon: 'icon-cart', label: text.cart_mcom, count: 0, ...own });

/** Gives the bars of a selector the theme's colours and the app's title, or the owner's header image. */
export function dressModuleHeaders(selector: string): void {
  const bars = all(selector);
  if (bars.length === 0) return;
  const title = givenIn(state.masterData, 'headerBarTitle') ?? '';
  for (const bar of bars) bar.querySelector('h1')?.replaceChildren(title);
  dressHeaders(bars);
}

/** Writes a number on the badges of the bars of a selector, on every screen that holds one. */
export function setHeaderCounts(selector: string, count: number | string | null): void {
  for (const badge of all(selector).flatMap((bar) => all('.subValue', bar))) writeCount(badge, count);
}
