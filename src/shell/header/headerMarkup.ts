import { text } from '../../catalogue/quorvel_language';
import { html, type Markup, tap } from '../../platform/markup';
import '../calledByName';

declare module '../../platform/operations' {
  interface Operations {
    chkupd: () => void;
    onBackKeyDown: () => void;
    showEcomMenu: () => void;
  }
}

interface HeaderParts {
  title: string;
  /** Ends the ids of the buttons: empty for the app's own bar, a container number for an inner page's. */
  suffix?: string;
  /** What the update button shows. */
  updateIcon: Markup;
  /** The text of the update button's badge, which starts hidden. */
  badge?: string;
  /** Opens the slide menu. Without it the bar has a place for the logo and the modules' menu button. */
  drawerButton?: Markup;
}

/**
 * Every header bar of the app. The bar holds all buttons that any screen needs; the page levels show and hide
 * them. The start pages are built from it too, so it reads no stores.
 */
export function headerMarkup(parts: HeaderParts): Markup {
  const { title, suffix = '', updateIcon, badge = '', drawerButton } = parts;
  return html`<header class="bar" id="quorHeader${suffix}">
${drawerButton ?? html`<span id="logo${suffix}" class="logo" hidden></span>`}
<a id="mainback${suffix}" class="main-quorvel-back" href="#" aria-label="${text.back_ui}" hidden ${tap('onBackKeyDown')}>${backArrow}</a>
<a id="mainbackfoodecom${suffix}" class="slide-quorvel-back" href="#" aria-label="${text.back_ui}" hidden ${tap('onBackKeyDown')}>${backArrow}</a>
${!drawerButton && html`<a id="shopmenu${suffix}" class="shopingMenu quorvel-shopingMenu" href="#" aria-label="${text.menu_ui}" hidden ${tap('showEcomMenu')}><i class="icon-menu"></i></a>`}
<h1 id="pageTitle">${title}</h1>
<a id="reload${suffix}" class="quorvel-reload" href="#" aria-label="${text.notifications_mcom}" ${tap('chkupd')}><sub id="supValueChange" class="value" hidden>${badge}</sub>${updateIcon}</a>
<a id="bookmark${suffix}" class="quorvel-reload" href="#" aria-label="${text.bookkkmark_code}" hidden ${tap('bookmark')}><i class="icon-bookmark"></i></a>
</header>`;
}

/** An icon takes the colour of the bar's text; a picture would get lost on some bars. */
const backArrow = html`<i class="icon-left-open"></i>`;
