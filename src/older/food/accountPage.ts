/*
 * Gives the food account page, the contact page and the address book their older wording, while
 * the shared modules do the drawing and saving. The forms are taken from `foodAccountForms` and
 * copied with other labels and hints, so the shared definitions stay untouched. Loading the module
 * also sets the texts of the shared picture upload and registers the operations by which screens
 * reach these functions.
 */
import { text } from '../../catalogue/quorvel_language';
import type { AccountForms } from '../../commerce/account/accountForms';
import { prefillContact, showContactInfoedit } from '../../commerce/addresses/addressBook';
import { fillCountries, NO_COUNTRY } from '../../commerce/addresses/countryLists';
import { markAccountPage } from '../../commerce/addresses/saveContact';
import { shownForm } from '../../commerce/addresses/shownForm';
import { drawDocument } from '../../commerce/catalogue/loading';
import {
  address_book,
  conatct_info,
  foodAccountForms,
  showFoodAccount,
} from '../../food/account/accountPage';
import { foodPicture } from '../../food/account/picture';
import { isAppAmong } from '../../platform/service';
import { settings } from '../../platform/settings';
import { checkNetworkConnection } from '../../shell/alerts';
import { pictureQuestion } from '../words';
import { expose } from './expose';

declare module '../../platform/operations' {
  interface Operations {
    showContactDetailsedit: typeof showContactDetailsedit;
  }
}

function foodSetting(): void {
  // Marks the page before its forms are drawn.
  markAccountPage('food', false);
  // Contact and billing share one set of hints; shipping keeps those it came with.
  const [{ contact, billing, shipping }, hints] = [foodAccountForms(), promptingHints()];
  showFoodAccount({ contact: { ...contact, hints }, billing: { ...billing, hints }, shipping });
}

/** Of the account page and the delivery form. */
export const promptingHints = () => ({
  name: `${text.enter_first_name_food} *`,
  email: `${text.enter_email_id_food} *`,
  phone: `${text.enter_phone_number_food} *`,
  address: `${text.enter_street_address_food} *`,
  city: `${text.enter_your_city_food} *`,
  state: `${text.enter_state_province_food} *`,
  zip: `${text.zip_postal_code_food} *`,
});

/** The forms of the contact page and the address book, which no screen leads to. Their hints are fixed English. */
function separateForms(): AccountForms {
  // Built anew on each call, so the labels follow the texts as they are at that moment.
  const { contact, billing, shipping } = foodAccountForms();
  const [name, phone] = [text.name_food, text.telephone_food];
  const place = {
    address: text.address_food,
    city: text.city_food,
    state: text.state_province_food,
    country: text.country_food,
  };
  // In each form the spread comes first and the changes after it; the other way round, the shared
  // values would win. Billing borrows the hints of shipping, which in turn changes only the
  // name's.
  return {
    contact: {
      ...contact,
      heading: text.personal_information_food,
      labels: { name, email: text.email_id_food, phone },
      hints: { name: 'Name', email: 'Enter your Email ID', phone: 'Telephone No' },
    },
    billing: {
      ...billing,
      labels: { ...place, name: 'Name', phone: 'Telephone No', zip: text.zip_postal_code_food },
      hints: shipping.hints,
    },
    shipping: {
      ...shipping,
      labels: { ...place, name, phone, zip: 'Zip/Postal Code' },
      hints: { ...shipping.hints, name: text.first_name_food },
    },
  };
}

async function showContactDetailsedit(address: string): Promise<void> {
  // The form is taken before the request, so the reply fills the one that was on screen when it
  // was asked for.
  const form = shownForm();
  if (checkNetworkConnection())
    await drawDocument(address, (contact) => prefillContact(form, contact, false));
}

const fail = (): void => alert('Faild to Get image');

// These settings lie on an object shared with the current food module, so they hold for whoever
// uses it once this module is loaded.
foodPicture.question = pictureQuestion;
// A function, so the texts are looked up when the message is needed and not while the module
// loads.
foodPicture.success = () => ({
  message: text.sssuccessfullyuuploadedgg_mcom,
  title: text.mmessagegg_mcom,
  button: text.OoKgg_mcom,
});
foodPicture.libraryFailed = fail;

expose({
  foodSetting,
  // Inside the body the name means the imported function, not this method, so it doesn't call
  // itself. The same goes for the address book below.
  conatct_info(module) {
    if (checkNetworkConnection()) conatct_info(module, separateForms(), text.contact_information_food);
  },
  address_book(module) {
    if (checkNetworkConnection()) address_book(module, separateForms(), 'Address Book');
  },
  showContactInfoedit: () => showContactInfoedit(false),
  showContactDetailsedit,
  getCountry(purpose) {
    // The country handed over for a guest depends on the app: AU for those in the Australian list,
    // US for the others.
    const ofGuest = isAppAmong(settings.australianApps) ? 'AU' : 'US';
    return fillCountries(purpose, ofGuest, () => NO_COUNTRY);
  },
  fail,
});
