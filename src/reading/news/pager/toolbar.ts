/** The buttons above the pager's articles. */
import { text } from '../../../catalogue/quorvel_language';
import { html, type Markup } from '../../../platform/markup';
import { iconButton, turn } from '../../../ui';
import { paper } from '../state';

/** What a pager's slides come from. */
export type KindName = 'category' | 'search' | 'bookmarks' | 'feed';

/**
 * The members are whole class names, such as 'back-btn', because the same string is written into
 * the markup by toolbar and searched for by buttonIn.
 */
type Button = `${'back' | 'theme' | 'share' | 'comments' | 'font' | 'bookmark'}-btn`;

export function toolbar(name: KindName): Markup {
  // A button with isShown false is still in the markup, only hidden, so onTap and setOn find it.
  // The buttons behind `isArticle &&` are left out altogether on a feed.
  const button = (classes: Button, icon: string, label: string, isShown = true) =>
    iconButton({ classes, icon, label, attributes: isShown ? undefined : html`hidden` });
  const isArticle = name !== 'feed';
  return html`<header class="news-toolbar ${name === 'bookmarks' && 'newsHeader'}"><div class="news-btns ${!isArticle && 'no-bookmark'}">${[
    button('back-btn', 'icon-left-open', text.back_ui),
    button('theme-btn', 'icon-moon', text.darktheme_ui),
    button('share-btn', 'icon-share', text.share_ui, paper.shareList),
    isArticle && button('comments-btn', 'icon-comment', text.comments_ui, paper.commList),
    button('font-btn', 'icon-font', text.fontsize_ui),
    isArticle && button('bookmark-btn', 'icon-bookmark', text.bookmark_news),
  ]}</div></header>`;
}

/** An article may hold elements of the same classes. */
const buttonIn = (screen: Element, button: Button) =>
  screen.querySelector(`:scope > .news-toolbar .${button}`);

/**
 * Where the toolbar lacks the button, as with 'comments-btn' on a feed, nothing happens. A second
 * call with a new function adds to the first one instead of replacing it.
 */
export const onTap = (screen: Element, button: Button, step: () => void): void =>
  buttonIn(screen, button)?.addEventListener('click', step);

/**
 * A button that is not there counts as off.
 */
export const isOn = (screen: Element, button: Button): boolean =>
  buttonIn(screen, button)?.classList.contains('on') ?? false;

export const setOn = (screen: Element, button: Button, on: boolean): void =>
  turn(buttonIn(screen, button), on);
