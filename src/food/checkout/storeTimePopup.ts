/*
 * Shows the store's hours in a pop-up that is built closed and opened by a link in the checkout
 * forms. The hours come from parallel lists in the shared commerce state, where the same index in
 * two lists makes one row.
 */
import { text } from '../../catalogue/quorvel_language';
import { commerce } from '../../commerce/state';
import { html, type Markup, tap } from '../../platform/markup';
import { call, expose } from '../../platform/operations';
import { pagesBody } from '../../platform/pages';
import { isPopupOpen, makePopup, openPopup } from '../../platform/popups';
import { laterHere } from '../../platform/visits';
import { amountLine, subheading } from '../../ui';

declare module '../../platform/operations' {
  interface Operations {
    openShedulePopup12: typeof openShedulePopup12;
    openPopupShedule2: typeof openPopupShedule2;
  }
}

const POPUP = 'popup-outside-page2';

/** The link of the checkout forms. Other modules have pop-ups of this id, and the form builds its own only after a second. */
function openPopupShedule2(): void {
  laterHere(() => {
    // Building comes before opening, so a tap within the form's first second still finds the
    // pop-up.
    call('openShedulePopup12');
    openPopup(POPUP);
  }, 500);
}

/** Builds the pop-up of the store's hours, closed. */
function openShedulePopup12(): void {
  // The list of starts decides how many rows there are; a start without matching hours gets an
  // empty text.
  const rows = (label: string, starts: string[], hours: string[]) =>
    starts.map((start, i) => hoursRow(label, startText(start), hoursText(hours[i] ?? '')));
  const store = rows('Opening time', commerce.storeOpenTimearryview, commerce.storeWorkingTimearryview);
  const servicing = rows(
    'Start time',
    commerce.storeOperactiontOpenTimearryview,
    commerce.storeOperactiontWorkingTionimearryview,
  );
  buildPopup(html`${store.length > 0 && html`<li></li>`}${store}
${servicing.length > 0 && html`<li>${subheading('Customer Servicing Time')}</li>`}${servicing}`);
}

export function buildPopup(rows: Markup): void {
  // An open pop-up is left as it is, so the form's delayed build doesn't add a second element with
  // the same id.
  if (isPopupOpen(POPUP)) return;
  const popup = html`<div id="${POPUP}" class="store-hours" hidden><a id="closePop" href="#" aria-label="${text.close_ui}" ${tap('closePopupAppoint')}>X</a>
<h2>Store Time</h2><ul>${rows}</ul></div>`;
  pagesBody().insertAdjacentHTML('beforeend', popup.toString());
  makePopup(POPUP);
}

export const hoursRow = (label: string, start: string, hours: string): Markup =>
  html`<li class="hours">${amountLine(label, start)}${amountLine('Working hours', hours)}</li>`;

/**
 * Longer texts keep their first two words: "10:30 AM Mon" becomes "10:30 AM". A short one such as
 * "9" becomes "09".
 */
const startText = (time: string): string =>
  time.length > 3 ? time.split(' ').slice(0, 2).join(' ') : padded(time);
/**
 * Keeps at most six characters of a longer text, so "08:30 Hours" is cut after the space.
 */
const hoursText = (hours: string): string => (hours.length > 3 ? hours.slice(0, 6) : padded(hours));
/**
 * An empty text stays empty and gets no zero.
 */
const padded = (digits: string): string => digits && `0${digits}`;

expose({ openShedulePopup12, openPopupShedule2 });
