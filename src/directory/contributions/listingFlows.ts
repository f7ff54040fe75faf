/** The ways to the listing form: to an empty one, and through the user's own listings to a filled one. */
import { documentIn, elementsIn, textIn } from '../../platform/definition';
import { expose } from '../../platform/operations';
import { persistent } from '../../platform/stores';
import { loadScreen } from '../../shell/loadScreen';
import { userOrSignIn } from '../account/user';
import { tellNothingFound } from '../alerts';
import { directoryState } from '../directoryState';
import { askCategories, canAsk, NOTHING } from '../requests';
import { showListingForm } from './listingForm';
import { updateListing } from './ownListings';
import './sendListing';

declare module '../../platform/operations' {
  interface Operations {
    getDirectoryCatIdForListingAddUpdate: typeof getDirectoryCatIdForListingAddUpdate;
    submitListing: typeof submitListing;
  }
}

/** With 0 the user wants to send in a listing, with 1 to change one. */
export async function getDirectoryCatIdForListingAddUpdate(isFrom: 0 | 1): Promise<void> {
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

expose({ getDirectoryCatIdForListingAddUpdate, submitListing });
