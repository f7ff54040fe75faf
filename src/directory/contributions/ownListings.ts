/** The user's own listings, from which he chooses one to change. */
import { text } from '../../catalogue/quorvel_language';
import { firstLines } from '../../platform/cleaning';
import { documentIn } from '../../platform/definition';
import { all } from '../../platform/elements';
import { html, type Markup, tap } from '../../platform/markup';
import { expose } from '../../platform/operations';
import { PAGE_SHOWN } from '../../platform/pages';
import { appIdField } from '../../platform/service';
import { alertPopUp, tellNoAnswer } from '../../shell/alerts';
import { loadScreen } from '../../shell/loadScreen';
import { emptyState, heading, row } from '../../ui';
import { directoryUser, userOrSignIn } from '../account/user';
import { tellNothingFound } from '../alerts';
import { directoryHeader, drawDirectoryScreen } from '../frame/screens';
import { formattedName, type Listing, listingsIn } from '../listings/listing';
import { LOGO } from '../listings/pictures';
import { askDirectory, NOTHING, pageField } from '../requests';
import { showListingForm } from './listingForm';
import { showStoredPictures } from './pictureSlots';

declare module '../../platform/operations' {
  interface Operations {
    updateListing: typeof updateListing;
    updateListingPage: typeof updateListingPage;
  }
}

/** The listings of the list that was shown last. */
let ownListings: Listing[] = [];
/** Whether one has been changed since they came. */
let areOutdated = false;

/**
 * The two arguments go unused: `getDirectoryCatIdForListingAddUpdate` calls this or
 * `submitListing` in the same way, but a listing that exists brings its own category.
 */
export async function updateListing(_catIdArray?: string[], _catNameArray?: string[]): Promise<void> {
  if (!userOrSignIn()) return;
  await loadScreen({
    load: askOwnListings,
    draw(reply) {
      // Checked before `keep`, which would turn this reply into an empty list and so lead to the
      // other message. The listings kept from before stay as they were.
      if (reply === NOTHING) return tellNothingFound();
      keep(reply);
      if (ownListings.length === 0) return alertPopUp(text.alert_thanks_services, text.No_listing_for_update);
      const title = text.add_update_listing_dir;
      const list = html`<div id="ownListings">${ownListings.map(ownRow)}</div>`;
      drawDirectoryScreen(html`${directoryHeader({ title })}${heading(title)}${list}`);
    },
  });
}

const askOwnListings = (): Promise<string> =>
  askDirectory('directoryGetMobileAddList', appIdField(), ['userEmail', directoryUser()], pageField(), [
    'catId',
    '',
  ]);

/**
 * List and flag change together, so a fresh reply always counts as up to date. `renewLists` passes
 * `NOTHING` on unchecked, hence the empty list here.
 */
function keep(reply: string): void {
  ownListings = reply === NOTHING ? [] : listingsIn(documentIn(reply));
  areOutdated = false;
}

/**
 * Several pictures are separated by commas: 'a.jpg, b.jpg' shows 'a.jpg'. An empty value splits
 * into one empty string, which is falsy and gives way to the logo.
 */
const ownRow = (listing: Listing): Markup =>
  row({
    picture: listing.field('mediaImage').split(',')[0]?.trim() || LOGO,
    title: html`<b class="directory-text ui-clamp directory-title">${formattedName(listing.field('header'))}</b>`,
    detail: html`<div class="directory-text ui-clamp">${firstLines(listing.field('summary'))}</div>`,
    classes: 'directory-own',
    tap: tap('updateListingPage', listing.row),
  });

/**
 * Compares as strings, since the index may come as either type. If no record carries the number,
 * it is taken as a position in the list; if that fails too, no form opens.
 */
function updateListingPage(index: number | string, _catIds?: string, _catNames?: string): void {
  const numbered = ownListings.find(({ record }) => record.getAttribute('indexval') === String(index));
  const listing = numbered ?? ownListings[Number(index)];
  if (listing) showListingForm({ listing });
}

/**
 * After each change the list is asked for again: from an old one the next change would send the words of before. A form
 * that stays open gets the pictures as the service now has them, so that none goes out twice.
 */
export async function listingChanged(changed?: string): Promise<void> {
  // Set before anything is asked, so that a list out of view now is renewed once its page is
  // shown.
  areOutdated = true;
  const [form] = all('.page.shown #directoryListingForm');
  if (!form || !changed) return refreshList();
  // After a failure the list asks again when it is shown.
  const isRenewed = await renewLists(form, () => {});
  // Looked up only after the renewal, which replaces `ownListings`. A listing that is gone from
  // the new list leaves the form's slots alone.
  const listing = ownListings.find(({ id }) => id === changed);
  // Without the first condition a failed request would redraw the slots from the old listing.
  if (isRenewed && listing) showStoredPictures(listing);
}

async function refreshList(): Promise<void> {
  const [list] = all('.page.shown #ownListings');
  if (!areOutdated || !list) return;
  // Lowered before the request, so that the page being shown again meanwhile does not start a
  // second one. A failure raises it again.
  areOutdated = false;
  list.replaceChildren();
  await renewLists(list, () => {
    areOutdated = true;
    tellNoAnswer();
  });
}

/**
 * `into` is where the loading takes place, the open form or the list itself; the rows are written
 * to the lists in either case.
 */
const renewLists = (into: HTMLElement, failed: () => void): Promise<boolean> =>
  loadScreen({
    into,
    load: askOwnListings,
    draw(reply) {
      keep(reply);
      const isEmpty = ownListings.length === 0;
      const rows = isEmpty ? emptyState({ text: text.No_listing_for_update }) : ownListings.map(ownRow);
      // Lists on other pages are redrawn too, because their rows find their listing by its number
      // in `ownListings`, which has just been replaced.
      for (const list of all('#ownListings')) list.innerHTML = html`${rows}`.toString();
    },
    failed,
  });

// Catches up on changes made while the list was out of view; `refreshList` returns at once if
// nothing is outdated.
document.addEventListener(PAGE_SHOWN, refreshList);

expose({ updateListing, updateListingPage });
