import { show } from '../platform/elements';
import { html, type Markup, tap } from '../platform/markup';
import { expose } from '../platform/operations';

declare module '../platform/operations' {
  interface Operations {
    Showhideupdatebutton: typeof Showhideupdatebutton;
    setHeaderImage: typeof setHeaderImage;
    showEcomMenu: () => void;
  }
}

/** What differs between the app's header bar and those of inner pages. */
export interface HeaderOptions {
  /** Ends the ids of the bar's elements: empty for the app's own bar, a container number for an inner page's. */
  suffix: string;
  title: string;
}

/** The markup of a header bar with all its buttons; `headerButtons` shows those that a level needs. */
export const headerBar = ({
  suffix,
  title,
}: HeaderOptions): Markup => html`<header class="bar" id="quorHeader${suffix}">
<a id="mainback${suffix}" class="ui-btn-left main-quorvel-back" href="#" hidden ${tap('onBackKeyDown')}><img src="images/backbutton.png" alt="Back"></a>
<h1 id="pageTitle">${title}</h1>
<a id="reload${suffix}" class="quorvel-reload" href="#" ${tap('chkupd')}></a></header>`;

/** Gives every header bar on screen the colours or the image of the theme. */
export function setHeaderImage(): void {}

/** Shows the update button of the header bar. */
export function Showhideupdatebutton(): void {
  show('reload');
}

expose({ Showhideupdatebutton, setHeaderImage });
