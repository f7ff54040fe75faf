import { givenIn } from '../../platform/definition';
import { show } from '../../platform/elements';
import { html, type Markup } from '../../platform/markup';
import { expose } from '../../platform/operations';
import { persistent } from '../../platform/stores';
import { standsOut } from '../look/colours';
import { returnIconImageHtmlforslid } from '../look/iconMarkup';
import { state } from '../state';
import { headerMarkup } from './headerMarkup';

declare module '../../platform/operations' {
  interface Operations {
    Showhideupdatebutton: typeof Showhideupdatebutton;
  }
}

declare module '../../platform/stores' {
  interface PersistentKeys {
    /** The icon of the update button. */
    appUpdateIcon: string;
  }
}

interface HeaderOptions {
  /** Ends the ids of the bar's buttons: empty for the app's own bar, a container number for an inner page's. */
  suffix: string;
  title: string;
}

/**
 * The header bar of the app or of an inner page, with all its buttons; the page levels show and hide them.
 * `setHeaderImage` gives it the look of the theme.
 */
export const headerBar = ({ suffix, title }: HeaderOptions): Markup =>
  headerMarkup({ suffix, title, updateIcon: updateIcon('inherit') });

/**
 * Puts the update icon into the slide menu's header bar, whose markup can't know it. It has the colour of the menu's
 * icons, as far as that can be seen on the bar.
 */
export function fillSlideMenuUpdateIcon(): void {
  const place = document.getElementById('slideheaderIcon');
  const colour = givenIn(state.masterData, 'navIconColor');
  const ground = givenIn(state.masterData, 'headerBarBackgroundColor') ?? state.headerBarBackgroundColor;
  const seen = colour && standsOut(colour, ground) ? colour : 'inherit';
  if (place) place.outerHTML = updateIcon(seen, 'slideheaderIcon').toString();
}

/** The icon that the app owner chose for the update button, else turning arrows. */
function updateIcon(colour: string, id = ''): Markup {
  const icon = persistent.get('appUpdateIcon')?.trim();
  return icon
    ? html`<span ${id && html`id="${id}"`} class="headerIcon">${returnIconImageHtmlforslid(icon, colour)}</span>${!id && html`<span class="noti" hidden>notification</span>`}`
    : html`<span ${id && html`id="${id}"`} class="defulatReload"><i class="icon-arrows-cw"></i></span>`;
}

/** Shows the update button of the app's header bar. */
export function Showhideupdatebutton(): void {
  show('reload');
}

expose({ Showhideupdatebutton });
