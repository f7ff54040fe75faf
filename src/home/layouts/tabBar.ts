import { givenIn } from '../../platform/definition';
import { addClasses } from '../../platform/elements';
import { html, type Markup, tap } from '../../platform/markup';
import { expose } from '../../platform/operations';
import { endCarousel, startCarousel } from '../../platform/widgets/carousel';
import { isRightToLeft } from '../../shell/language';
import { state } from '../../shell/state';
import { homeEntries } from '../homeEntries';
import { entryLook, style } from '../look/entryLook';
import './moreList';
import { hiddenParts, navigationFont, navigationSize } from '../look/theme';

declare module '../../platform/operations' {
  interface Operations {
    no_Header_Bootom: typeof no_Header_Bootom;
  }
}

/** A bar for more home entries holds the first four and the More button. */
const MOST_TABS = 5;
const TABS_BESIDE_MORE = 4;

/** Fills the tab bar: every entry in the scrolling form, else up to five tabs. */
export function drawTabBar(): void {
  const bar = document.getElementById('footerbootom');
  const strip = document.getElementById('sync2');
  if (!bar) return;
  const hasMore = !strip && state.PageID.length > MOST_TABS;
  const tabs = homeEntries(hasMore ? TABS_BESIDE_MORE : state.PageID.length);
  endCarousel(strip);
  (strip ?? bar).innerHTML = `${tabs}${hasMore ? moreButton() : ''}`;
  dress(bar);
  if (strip) no_Header_Bootom();
}

function moreButton(): Markup {
  const { iconColor, iconDisplay, textColor } = entryLook();
  return html`<a id="classActive4" class="bottomClass ui-link ui-btn ui-shadow" data-role="button" role="button" href="#" ${tap('openIndexPage')}><i class="pageIcon icon-dot-3" ${style({ color: iconColor, display: iconDisplay })}></i><span ${style({ color: textColor })}>${givenIn(state.masterData, 'more') ?? 'More'}</span> </a>`;
}

function dress(bar: HTMLElement): void {
  const { textColor, borderColor, backgroundColor } = entryLook();
  const hidden = hiddenParts();
  addClasses(bar, `${hidden.classes} ${navigationFont()} ${navigationSize()} headerColor`);
  bar.style.color = textColor;
  bar.style.backgroundColor = backgroundColor;
  bar.style.borderColor = hidden.borders ? backgroundColor : borderColor || '#fff';
}

/** Starts the scrolling tab bar. */
function no_Header_Bootom(): void {
  const strip = document.getElementById('sync2');
  if (strip) startCarousel(strip, { speed: 200, strip: true, rightToLeft: isRightToLeft() });
}

expose({ no_Header_Bootom });
