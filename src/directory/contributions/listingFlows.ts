/** The ways to the listing form: to an empty one, and through the user's own listings to a filled one. */
import { text } from '../../catalogue/quorvel_language';
import { documentIn, elementsIn, textIn } from '../../platform/definition';
import { html, type Markup, tap } from '../../platform/markup';
import { expose } from '../../platform/operations';
import { appIdField } from '../../platform/service';
import { persistent } from '../../platform/stores';
import { alertPopUp } from '../../shell/alerts';
import { loadScreen } from '../../shell/loadScreen';
import { heading, row } from '../../ui';
import { userOrSignIn } from '../account/user';
import { tellNothingFound } from '../alerts';
import { directoryState } from '../directoryState';
import { directoryHeader, drawDirectoryScreen } from '../frame/screens';
import { formatted, formattedName, type Listing, listingsIn } from '../listings/listing';
import { LOGO } from '../listings/pictures';
import { askCategories, askDirectory, canAsk, NOTHING, pageField } from '../requests';
import { showListingForm } from './listingForm';
import './sendListing';

declare module '../../platform/operations' {
  interface Operations {
    getDirectoryCatIdForListingAddUpdate: typeof getDirectoryCatIdForListingAddUpdate;
    submitListing: typeof submitListing;
    updateListing: typeof updateListing;
    updateListingPage: typeof updateListingPage;
  }
}

/** With 0 the user wants to send in a listing, with 1 to change one. */
async function getDirectoryCatIdForListingAddUpdate(isFrom: 0 | 1): Promise<void> {
  const isUpdate = Number(isFrom) === 1;
  keepCategories([]);
  persistent.remove(isUpdate ? 'storeaddsubmitlisting' : 'storeaddupdatelisting');
  if (isUpdate) persistent.set('storeaddupdatelisting', 'gupdatelisting');
  else persistent.set('storeaddsubmitlisting', 'glisting');
  if (!canAsk()) return;
  await loadScreen({
    load: askCategories,
    draw(reply) {
      if (reply === NOTHING) return tellNothingFound();
      keepCategories(elementsIn(documentIn(reply), 'catList'));
      const open = isUpdate ? updateListing : submitListing;
      return open(directoryState.catIdArray, directoryState.catNameArray);
    },
  });
}

/** The empty form that follows a sent listing offers them again. */
function keepCategories(categories: Element[]): void {
  directoryState.catIdArray = categories.map((category) => textIn(category, 'catId'));
  directoryState.catNameArray = categories.map((category) => textIn(category, 'categoryName'));
}

function submitListing(catIdArray: string[], catNameArray: string[]): void {
  const categories = catIdArray.map((value, at) => ({ value, label: catNameArray[at] ?? '' }));
  if (userOrSignIn()) showListingForm({ categories });
}

/** Those of the list that was shown last. */
let ownListings: Listing[] = [];

async function updateListing(_catIdArray?: string[], _catNameArray?: string[]): Promise<void> {
  const user = userOrSignIn();
  if (!user) return;
  await loadScreen({
    load: () =>
      askDirectory('directoryGetMobileAddList', appIdField(), ['userEmail', user], pageField(), [
        'catId',
        '',
      ]),
    draw(reply) {
      if (reply === NOTHING) return tellNothingFound();
      ownListings = listingsIn(documentIn(reply));
      if (ownListings.length === 0) return alertPopUp(text.alert_thanks_services, text.No_listing_for_update);
      const title = text.add_update_listing_dir;
      drawDirectoryScreen(html`${directoryHeader({ title })}${heading(title)}${ownListings.map(ownRow)}`);
    },
  });
}

const ownRow = (listing: Listing): Markup =>
  row({
    picture: listing.field('mediaImage').split(',')[0]?.trim() || LOGO,
    title: html`<b class="directory-text ui-clamp directory-title">${formattedName(listing.field('header'))}</b>`,
    detail: html`<div class="directory-text ui-clamp">${formatted(listing.field('summary'))}</div>`,
    classes: 'directory-own',
    tap: tap('updateListingPage', listing.row),
  });

function updateListingPage(index: number | string, _catIds?: string, _catNames?: string): void {
  const numbered = ownListings.find(({ record }) => record.getAttribute('indexval') === String(index));
  const listing = numbered ?? ownListings[Number(index)];
  if (listing) showListingForm({ listing });
}

expose({ getDirectoryCatIdForListingAddUpdate, submitListing, updateListing, updateListingPage });
