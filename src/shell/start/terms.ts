import { text } from '../../catalogue/quorvel_language';
import { hideBusy, showBusy } from '../../platform/busy';
import { givenIn, sectionIn, textIn, valueIn } from '../../platform/definition';
import { drawer } from '../../platform/drawer';
import { hide } from '../../platform/elements';
import { toaster } from '../../platform/host';
import { html, type Markup, raw, tap } from '../../platform/markup';
import { call, expose } from '../../platform/operations';
import { activePage, pagesBody, showPage } from '../../platform/pages';
import { startPageFor } from '../../platform/startPages';
import { persistent } from '../../platform/stores';
import { isRightToLeft } from '../language';
import { onSlideMenu } from '../layout';
import { state } from '../state';
import { changeStartPage } from './afterStart';

declare module '../../platform/operations' {
  interface Operations {
    termsAndConditions: typeof termsAndConditions;
    startNowAfterAccept: typeof startNowAfterAccept;
    startNow: () => void;
    backgroundCalling: () => void;
  }
}

declare module '../../platform/stores' {
  interface PersistentKeys {
    /** "1" once the terms are accepted. */
    tncvisibilestatus: string;
  }
}

declare module '../../platform/host' {
  interface HostMethods {
    /** Closes the host's advertising layout. */
    closeAdsLayout(): void;
  }
}

/** What the terms page covers on the slide menu: timers and host callbacks still find it there. */
let covered: HTMLElement[] = [];

/** Shows the app's terms, which are accepted once before the first home screen. */
export function termsAndConditions(): void {
  call('backgroundCalling');
  if (onSlideMenu()) drawer.disable();
  hide('chatZopim');
  hideBusy();
  const holder = document.getElementById('contentHolder1');
  if (holder) holder.innerHTML = '';
  const place = onSlideMenu() ? pagesBody() : holder;
  const page = termsPage().toString();
  if (place === pagesBody()) {
    covered = (Array.from(place.children) as HTMLElement[]).filter((element) => !element.hidden);
    for (const element of covered) element.hidden = true;
  }
  place?.insertAdjacentHTML('beforeend', page);
  if (!activePage()) showPage('page1');
  setTimeout(() => toaster.closeAdsLayout(), 1000);
}

export const isReadingTerms = (): boolean => document.getElementById('contentHolderTNC') !== null;

function termsPage(): Markup {
  const definition = state.masterData;
  const terms = sectionIn(definition, 'Termcondition', 0);
  const setting = (name: string) => valueIn(definition, name);
  const colors = (ground: string) =>
    html`style="background-color:${setting(ground)};color:${setting('buttonTextColor')}"`;
  const heading = givenIn(terms, 'heading');
  return html`<div id="contentHolderTNC" class="page-content" dir="${isRightToLeft() ? 'rtl' : 'ltr'}"><div class="terms-text">
${heading && html`<h1 class="${setting('appPageHsize')}" ${colors('headerBarBackgroundColor')}>${heading}</h1>`}
<div class="contnet-code ${setting('appPageCsize')}" style="color:${setting('pageTextColor')}">${raw(textIn(terms, 'content'))}</div>
<a class="termsFooter ${setting('appPageShsize')}" href="#" role="button" ${colors('secondaryButtonBgColor')} ${tap('startNowAfterAccept')}>${givenIn(terms, 'acceptButton') ?? text.ookk_code}</a>
</div></div>`;
}

/** The terms are accepted: the home screen follows, on the slide menu after a fresh start. */
function startNowAfterAccept(): void {
  persistent.set('tncvisibilestatus', '1');
  if (onSlideMenu()) drawer.enable();
  document.getElementById('contentHolderTNC')?.remove();
  for (const element of covered) element.hidden = false;
  covered = [];
  showBusy();
  // The overlay takes the second tap of a double tap, which would open a home entry.
  setTimeout(() => {
    if (onSlideMenu()) changeStartPage(startPageFor('slidemenu', isRightToLeft() ? 'sa' : null));
    else call('startNow');
  }, 300);
}

expose({ termsAndConditions, startNowAfterAccept });
