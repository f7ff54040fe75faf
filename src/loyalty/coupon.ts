/*
 * Draws the coupons of a definition: a list, a single coupon with its picture, dates and barcode,
 * and its terms. Taps lead from the list to a coupon and on to its terms or its picture, each
 * naming an exposed function and carrying its arguments. Coupon and terms both go through
 * `showOnColour`, which opens the screen, colours the page's holder and takes the colour off again
 * when other content replaces it.
 */
import { text } from '../catalogue/quorvel_language';
import { elementsIn, sectionIn, textIn } from '../platform/definition';
import { hostRequest, toaster } from '../platform/host';
import { type Content, html, type Markup, prepared, raw, tap } from '../platform/markup';
import { expose } from '../platform/operations';
import { activePage } from '../platform/pages';
import { appendHtml, openScreen } from '../shell/appendHtml';
import { restoreLanguage } from '../shell/language';
import { pageSection } from '../shell/pageTypes';
import { card, heading, iconButton, picture, row, screen } from '../ui';

declare module '../platform/operations' {
  interface Operations {
    coupon_info: typeof coupon_info;
    openPhoto_coupon: typeof openPhoto_coupon;
  }
}

declare module '../platform/host' {
  interface HostMethods {
    /** Shows a picture on the whole screen. */
    displayImageFromCoupon(address: string): void;
  }
}

/** The coupons page. A coupon is only shown to the merchant; nothing is redeemed here. */
export function getcoupon(index: number): void {
  restoreLanguage();
  hostRequest('removewebsite:');
  const coupons = elementsIn(pageSection('coupon', index), 'couponRecord');
  // A single coupon opens at once, without a list. With none, an empty list is drawn.
  if (coupons.length === 1) return coupon_view(index, 0);
  const rows = coupons.map((coupon, position) =>
    row({
      icon: 'icon-coupon',
      title: textIn(coupon, 'couponHeading'),
      end: dated(`${textIn(coupon, 'couponvalidtill')}: `, textIn(coupon, 'couponValidTo')),
      tap: tap('coupon_view', index, position),
    }),
  );
  appendHtml(screen({ classes: 'coupon-list' }, rows), '', 1);
}

/** A coupon of the list, or of a listing in the directory. */
export function coupon_view(index: number, dataIndex: number): void {
  const coupon = sectionIn(pageSection('coupon', index), 'couponRecord', dataIndex);
  // The type lets only element names that begin with "coupon" through, so a misspelt start fails
  // to compile.
  const value = (name: `coupon${string}`) => textIn(coupon, name);
  // Trimmed, an element with nothing but blanks becomes an empty string, and the picture or
  // barcode is left out below.
  const [image, barcode] = [value('couponBgImaged').trim(), value('couponImgName').trim()];
  // The colour and description travel in the tap itself, so `coupon_info` need not look the record
  // up again.
  const details = tap('coupon_info', value('couponbgColor'), value('couponDescription'));
  const ticket = html`<div class="ui-line"><p class="ui-grow">${text.couponcode_coupon}: <b><bdi>${value('couponCode')}</bdi></b></p>
${iconButton({ icon: 'icon-info', label: text.termcondition_coupon, tap: details })}</div>
<div class="coupon-picture">${image && picture(image, { tap: tap('openPhoto_coupon', image) })}${heading(value('couponHeading'))}</div>
<div class="loyalty-dates">${dated(value('couponissuedate'), value('couponValidFrom'))}${dated(value('couponvalidtill'), value('couponValidTo'))}</div>
${barcode && html`<div class="loyalty-barcode"><img src="${prepared(barcode)}" alt=""></div>`}`;
  showOnColour(ticket, value('couponbgColor'));
}

/**
 * `bdi` keeps a date's own direction from mixing with the surrounding text in a right-to-left
 * language.
 */
const dated = (caption: string, date: string): Markup =>
  html`<div class="coupon-date"><small>${caption}</small><b><bdi>${date}</bdi></b></div>`;

function coupon_info(couponbgColor: string, couponDescription: string): void {
  // `raw` keeps the markup of the description, so a `<b>` in it shows as bold text.
  const terms = html`${heading(text.termcondition_coupon)}<div class="prose">${raw(couponDescription)}</div>`;
  showOnColour(terms, couponbgColor);
}

/** The colour may come as a whole declaration, such as "background-color:rgb(10,20,30);". */
function showOnColour(content: Content, colour: string): void {
  // The screen has to open first, since `activePage` is then asked for the page whose holder gets
  // the colour.
  openScreen(screen({ classes: 'coupon' }, card(content)));
  const holder = activePage()?.querySelector<HTMLElement>('.page-content');
  if (!holder) return;
  // The browser ignores an invalid value and keeps the old one, so without this reset an
  // unreadable colour would leave the previous one in place.
  holder.style.background = '';
  // Takes what runs from "rgb" to the next semicolon: "background-color:rgb(10,20,30);" gives
  // "rgb(10,20,30)". A value without "rgb", such as "#ff0000", is used whole.
  holder.style.background = /rgb[^;]*/.exec(colour)?.[0] ?? colour;
  // Other pages draw into this holder too: the colour goes with the coupon.
  const watch = new MutationObserver(() => {
    // A coupon or its terms drawn into the same holder keep the colour. Anything else clears it
    // and ends the watch, so later changes of the holder no longer concern this coupon.
    if (holder.querySelector('.coupon')) return;
    holder.style.background = '';
    watch.disconnect();
  });
  watch.observe(holder, { childList: true });
}

function openPhoto_coupon(imgurl: string): void {
  toaster.displayImageFromCoupon(imgurl);
}

// The taps refer to these functions by name, so a renamed one must change here and in its `tap`
// call alike.
expose({ getcoupon, coupon_view, coupon_info, openPhoto_coupon });
