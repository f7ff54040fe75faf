/** The coupon code that the service keeps for a listing. The app's own coupon pages are another matter. */

import { text } from '../../catalogue/quorvel_language';
import { copyText } from '../../platform/device/clipboard';
import { jsonIn, textAt } from '../../platform/json';
import { html, type Markup, tap } from '../../platform/markup';
import { expose } from '../../platform/operations';
import { activePage } from '../../platform/pages';
import { closePopup, makePopup, openPopup } from '../../platform/popups';
import { appIdField } from '../../platform/service';
import { persistent } from '../../platform/stores';
import { whenLeft } from '../../platform/visits';
import { alertPopUp } from '../../shell/alerts';
import { loadScreen } from '../../shell/loadScreen';
import { button, iconButton, subheading } from '../../ui';
import { tellLost } from '../../ui/tellLost';
import { askDirectory } from '../requests';

declare module '../../platform/operations' {
  interface Operations {
    showDataCoupon: typeof showDataCoupon;
    directorycoupon: typeof directorycoupon;
    cuponpopup_click: () => void;
    cuponpopup_click1: () => void;
    closePopUp: typeof closePopUp;
  }
}

/** That of the lists, and that of the detail pager. */
const POPUPS = {
  FIRST: { id: 'myModalFirst', box: 'coupan-code', button: 'copy-btn', copy: 'cuponpopup_click' },
  SECOND: { id: 'myModalSecond', box: 'coupan-code1', button: 'copy-btn1', copy: 'cuponpopup_click1' },
} as const;

type Popup = (typeof POPUPS)[keyof typeof POPUPS];

async function showDataCoupon(level: number, listId: string, which: string): Promise<void> {
  // Stored before the request goes out, so this listing is the noted one even if loading fails.
  persistent.set('listIdForRR', listId);
  await loadScreen({
    quiet: true,
    load: () => askDirectory('getDirectoryCouponDetail', appIdField(), ['dirId', listId]),
    draw(reply) {
      // The service says this in a plain sentence, not in JSON, so it has to be caught before
      // `directorycoupon` parses the reply.
      if (reply === 'this directory has no coupon') alertPopUp('Alert', 'There is no coupon');
      else directorycoupon(level, reply, which);
    },
    failed: tellLost,
  });
}

/** The pop-up is made when it is needed, so every screen with a coupon button has it. */
function directorycoupon(_level: number, replyText: string, which: string): void {
  // Case and outer spaces do not matter: "Second" finds SECOND. Any other name ends the call
  // without a pop-up.
  const popup = Object.entries(POPUPS).find(([name]) => name === which.trim().toUpperCase())?.[1];
  if (!popup) return;
  const code = textAt(jsonIn(replyText), 'code');
  // A reply such as {"code":{}} holds no text here. Throwing before anything is inserted keeps an
  // empty pop-up off the page, and the user is told to try again.
  if (!code) throw new Error('The answer holds no coupon code');
  // The markup has to be in the page first, because the next two calls know the pop-up only by its
  // id.
  activePage()?.insertAdjacentHTML('beforeend', popupMarkup(popup, code).toString());
  makePopup(popup.id);
  openPopup(popup.id);
  // Without this the pop-up would stay open above a page that something else opens, such as a
  // notification.
  whenLeft(closePopUp);
}

/**
 * The field is read-only but still a text field, so its code can be selected and copied. Its class
 * is what `boxOf` searches for.
 */
const popupMarkup = (popup: Popup, code: string): Markup =>
  html`<div id="${popup.id}" class="${popup.id} directory-coupon" hidden>
<div class="ui-line">${subheading(text.coupon_code_dir, { classes: 'ui-grow' })}
${iconButton({ icon: 'icon-cancel', label: text.close_ui, tap: tap('closePopUp') })}</div>
<input class="${popup.box}" type="text" dir="ltr" readonly aria-label="${text.coupon_code_dir}" value="${code}">
${button({ label: text.copy_to_clipboard, classes: popup.button, tap: tap(popup.copy) })}</div>`;

const boxOf = ({ box }: Popup) => document.querySelector<HTMLInputElement>(`.${box}`);

/** The selection is all that shows it. */
function copyCode(popup: Popup): void {
  // Selects before copying, so the code stays marked for copying by hand if the clipboard refuses;
  // that failure is swallowed.
  const box = boxOf(popup);
  box?.select();
  copyText(box?.value ?? '').catch(() => {});
}

/**
 * It is not told which pop-up is open, so it closes both and empties whichever boxes exist.
 */
function closePopUp(): void {
  for (const popup of Object.values(POPUPS)) {
    closePopup(popup.id);
    const box = boxOf(popup);
    if (box) box.value = '';
  }
}

expose({
  showDataCoupon,
  directorycoupon,
  // The copy buttons pass no argument, so each pop-up has an operation of its own bound to its
  // entry.
  cuponpopup_click: () => copyCode(POPUPS.FIRST),
  cuponpopup_click1: () => copyCode(POPUPS.SECOND),
  closePopUp,
});
