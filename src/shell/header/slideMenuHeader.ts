import { text } from '../../catalogue/quorvel_language';
import { html, type Markup, tap } from '../../platform/markup';
import { headerMarkup } from './headerMarkup';

declare module '../../platform/operations' {
  interface Operations {
    checkSliderPosition: () => void;
  }
}

/** The header bar of the slide menu. It stands in the start pages and is made again after a module removed it. */
export const slideMenuHeader = (): Markup =>
  headerMarkup({
    title: '',
    updateIcon: html`<span id="slideheaderIcon" class="headerIcon"></span>`,
    badge: '0',
    drawerButton: html`<div class="ui-btn-left"><a id="open-left" href="#" aria-label="${text.menu_ui}" ${tap('checkSliderPosition')}><span id="slidemunuicon1"></span><span id="slidemunuicon2"></span><span id="slidemunuicon3"></span></a></div>`,
  });
