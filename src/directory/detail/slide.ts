/*
 * Turns a listing into the content of one slide: title, gallery, buttons, texts, contact rows,
 * address, documents, coupon and form. The markup is built in one go from small functions that
 * give a false or missing value when the listing has nothing for them, so that no empty card
 * appears. The gallery and the map are started a second later, on the elements that the markup has
 * put in place. Taps go to operations by name, apart from links in the texts, which a click
 * handler on the slide takes.
 */
import { text } from '../../catalogue/quorvel_language';
import { tokens } from '../../catalogue/tokens';
import { isWebAddress, webAddress } from '../../platform/addresses';
import { elementsIn, textIn } from '../../platform/definition';
import { type Content, html, type Markup, tap } from '../../platform/markup';
import { keptText } from '../../platform/stores';
import { laterFor } from '../../platform/visits';
import { levelInView } from '../../shell/navigation/way';
import { state } from '../../shell/state';
import { button, card, heading, row } from '../../ui';
import { directoryState } from '../directoryState';
import { actionButtons, hasMap, listingPlace } from '../listings/actionButtons';
import { formatted, formattedName, type Listing } from '../listings/listing';
import { pictureFor } from '../listings/pictures';
import { isOn } from '../pageSettings';
import { fillMapBox, mapBox } from '../places/hostMap';
import { showServicePage } from './actions';
import { bookingRow, emailRows, linkRows, phoneRows, rowIcon } from './contactRows';
import { gallery, startGallery } from './gallery';

const ZOOM = 20;

/** Shows a listing in a slide of the pager. */
export function fillSlide(slide: HTMLElement, listing: Listing): void {
  slide.innerHTML = slideMarkup(listing).toString();
  // Set as a property, so that filling an emptied slide again replaces the handler and a tap opens
  // its link once.
  slide.onclick = followLink;
  const finish = () => {
    startGallery(slide);
    fillMapBox(slide, listing.position, ZOOM);
  };
  // A slide that is only swiped past has been emptied by then, and needs neither.
  if (slide.firstElementChild) laterFor(slide.firstElementChild, finish, 1000);
}

function slideMarkup(listing: Listing): Markup {
  // Worked out once, so that the gallery and the buttons get the same picture.
  const picture = pictureFor('detail', listing.field('image'));
  const hasSummary = directoryState.dirSummaryListingDetailsPage === '1';
  return html`${[
    heading(formattedName(listing.field('header')), { classes: 'directory-text ui-clamp directory-title' }),
    gallery(listing, picture),
    buttons(listing, picture),
    hasSummary && paragraph(listing.field('summary'), 'directory-summary'),
    paragraph(listing.field('detail')),
    box(phoneRows(listing)),
    isOn('reviewSetting') && card(ratingRow(listing)),
    box([...emailRows(listing), ...linkRows(listing), ...bookingRow(listing)]),
    addressBox(listing),
    box(documentRows(listing)),
    couponBox(listing),
    isOn('fornBuilderSetting') && formButton(listing),
  ]}`;
}

/**
 * No rows give false rather than an empty card.
 */
const box = (rows: Markup[]): Content => rows.length > 0 && card(rows);

/**
 * A text of nothing but blanks is left out.
 */
const paragraph = (markup: string, classes = ''): Content =>
  markup.trim() !== '' && html`<div class="prose directory-text ${classes}">${formatted(markup)}</div>`;

/** The host knows the apostrophes of a detail's texts by this word. */
const forHost = (words: string): string => words.replaceAll("'", '@colon');

/**
 * The host gets title and description with their apostrophes replaced: "Joe's" becomes
 * "Joe@colons". The address goes as it is.
 */
function buttons(listing: Listing, picture: string): Markup {
  const title = forHost(listing.field('header'));
  return actionButtons(listing, {
    title,
    address: listing.field('serAddressFull'),
    description: forHost(listing.field('summary')),
    picture,
    openMap: openMap(listing, title, 'currentLocation'),
    coupon: 'Second',
  });
}

/**
 * The arguments count by their place, and `listing.position` is spread at the front, so a change
 * in its length would shift all that follow. The button passes "currentLocation" as the last one,
 * the address row an empty text.
 */
const openMap = (listing: Listing, title: string, place = ''): Markup =>
  tap(
    'showServicePageMapNew',
    ...listing.position,
    0,
    listing.field('serAddressFull'),
    title,
    1,
    tokens.isfrom_drictory_services,
    listing.mapBrowser,
    place,
  );

function ratingRow(listing: Listing): Markup {
  // The count is shown only if the listing has a rating too: with an empty `dirRating`, a
  // `totalReview` of "7" still reads 0.
  const reviews = (listing.field('dirRating') && listing.field('totalReview')) || 0;
  return row({
    icon: 'icon-star',
    title: text.user_reviews_ratings_dir,
    detail: html`${text.rating_dir} : <bdi dir="ltr">${listing.rating}/0-5</bdi><br>${text.reviews_Dir}: ${reviews}`,
    tap: tap('showDataReview', levelInView(), listing.id),
  });
}

/**
 * Needs both address fields, and a text of a single character counts as none.
 */
function addressBox(listing: Listing): Content {
  const address = listing.field('serAddressFull');
  if (address.length <= 1 || listing.field('serAddressText').length <= 1) return false;
  const { position, mapBrowser } = listing;
  const line = row({
    icon: rowIcon(listing.field('serAddressIcon'), 'icon-location'),
    title: text.address_dir,
    detail: address,
    tap: openMap(listing, listing.field('header')),
  });
  // Without a map this is false, and the card holds the address row alone.
  const map = hasMap(listing) && mapBox({ position, address, title: keptText('AppName'), mapBrowser });
  return card([line, map], { classes: 'directory-map-card' });
}

/**
 * Labels and paths are two lists matched by position: the third label opens the third path. The
 * labels set the number of rows, and one without a path gets an empty address.
 */
function documentRows(listing: Listing): Markup[] {
  const paths = listing.each('directoryDocs', 'docPath');
  return listing
    .each('directoryDocs', 'doclabel')
    .map((title, at) => row({ icon: 'icon-doc', title, tap: tap('OpenPdf', webAddress(paths[at] ?? '')) }));
}

function couponBox(listing: Listing): Content {
  const [code, label] = [listing.field('dirCoupon'), listing.field('dirCouponLabel')];
  // The label must not be empty, although the row shows only the code.
  const isShown = listing.hasCoupon && code.trim() !== '' && label !== '';
  return isShown && card(row({ icon: 'icon-coupon', title: code, tap: tap('openCouponCode', code) }));
}

/** A form of the app's form builder, or the directory's own request form. */
function formButton(listing: Listing): Content {
  const [type, pageId] = [listing.field('formType'), listing.field('formBuilderPageId')];
  if (type !== 'formbuilder') {
    const open = tap(
      'openRequestForm',
      listing.id,
      ...listingPlace(),
      levelInView(),
      listing.field('header'),
    );
    return button({ label: text.send_request, tap: open });
  }
  // Several sections may carry the page's id; the last form among them wins. If there is none,
  // `form` is undefined and the button is left out.
  const form = elementsIn(state.masterData, 'Formbuilder')
    .filter((section) => textIn(section, 'formbuilderPageId') === pageId)
    .flatMap((section) => elementsIn(section, 'custom'))
    .pop();
  const open = tap(
    'callFormBuilder',
    type,
    listing.field('formBuilderForm'),
    pageId,
    listing.id,
    levelInView(),
  );
  return form && button({ label: textIn(form, 'customFormName'), tap: open });
}

/** A web link in the listing's text opens as its link rows do, so that the back key returns to the slide. */
function followLink(event: MouseEvent): void {
  // The tap may land on an element inside the link, so the search goes upwards from there, and
  // only links within the listing's own texts count.
  const link = (event.target as Element).closest('.directory-text a[href]')?.getAttribute('href')?.trim();
  // Anchors and other schemes such as "tel:" or "mailto:" keep the browser's own handling. A link
  // without a scheme passes and is opened like a web address.
  if (!link || link.startsWith('#') || (/^[a-z]+:/i.test(link) && !isWebAddress(link))) return;
  event.preventDefault();
  showServicePage(link);
}
