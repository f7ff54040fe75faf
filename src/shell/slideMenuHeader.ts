/*
 * Builds the markup of the slide menu's header bar, with the buttons for the menu, back, updates
 * and bookmarks. Both back arrows, the update count and the bookmark start hidden. With `bars`
 * false the menu button is drawn without its three spans. When a module has taken the bar away,
 * `restoreSlideMenu` removes the header bars that are left before it adds this one, so that ids
 * don't stand twice.
 */
import { html, type Markup, tap } from '../platform/markup';
import './calledByName';

declare module '../platform/operations' {
  interface Operations {
    checkSliderPosition: () => void;
    chkupd: () => void;
    /**
     * The page name is optional because the two back arrows share this operation: `mainback`
     * passes none, `mainbackfoodecom` passes "food".
     */
    onBackKeyDown: (pageName?: string) => void;
  }
}

/** The header bar of the slide menu. It stands in the start pages and is made again after a module removed it. */
export const slideMenuHeader = (bars = true): Markup => html`
<header class="bar" id="quorHeader">
<div class="ui-btn-left"><a id="open-left" href="#" aria-label="Menu" ${tap('checkSliderPosition')}>${
  bars &&
  html`<span id="slidemunuicon1"></span><span id="slidemunuicon2"></span><span id="slidemunuicon3"></span>`
}</a></div>
<a id="mainback" class="main-quorvel-back" href="#" aria-label="Back" hidden ${tap('onBackKeyDown')}><img src="images/backbutton.png" alt=""></a>
<h1 id="pageTitle"></h1>
<a id="mainbackfoodecom" class="slide-quorvel-back" href="#" aria-label="Back" hidden ${tap('onBackKeyDown', 'food')}><img src="images/backbutton.png" alt=""></a>
<a id="reload" class="quorvel-reload" href="#" aria-label="Updates" ${tap('chkupd')}><sub id="supValueChange" class="value" hidden>0</sub><span id="slideheaderIcon" class="headerIcon"></span></a>
<a id="bookmark" class="quorvel-reload" href="#" aria-label="Bookmark" hidden><i class="icon-bookmark"></i></a>
</header>`;
