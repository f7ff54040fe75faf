/** The settings page, the customer's picture, the wishlist and the reviews: mostly other words. */

import { text } from '../../catalogue/quorvel_language';
import { markAccountPage } from '../../commerce/addresses/saveContact';
import { shopPicture } from '../../shop/account/picture';
import { shopReviews } from '../../shop/account/reviews';
import { shopAccountForms, showShopAccount } from '../../shop/account/settingsPage';
import { wishlistWords } from '../../shop/account/wishlist';
import { continueShopping } from '../../shop/frame/navigation';
import { pictureQuestion, reviewWords } from '../words';

/**
 * The function is declared below but hoisted, so it can be named here already.
 */
export const accountOperations = { mcomSetting };

/**
 * Marks the account page as the shop's, then takes the current three forms and lays the older
 * words over them. The spreads keep each field and label that is not named here, so a label added
 * to the current forms shows up with its current wording.
 */
function mcomSetting(): void {
  markAccountPage('ecom', false);
  const { contact, billing, shipping } = shopAccountForms();
  // One set of hints serves all three forms; only the shipping form replaces the name's hint, with
  // the first name.
  const hints = {
    name: text.nnnameggg_mcom,
    email: text.eeenteryouremailiddggg_mcom,
    phone: text.tttelephonenoggg_mcom,
    address: text.sstreetaaddressgg_mcom,
    city: text.eenteryyourccitygg_mcom,
    state: text.eeentersstatepprovincegg_mcom,
    zip: text.eeenterzzippostalcodegg_mcom,
  };
  // Shared by the contact and shipping forms. Billing has its own shorter phone label.
  const phone = `${text.telephone_mcom} No`;
  showShopAccount({
    contact: {
      ...contact,
      labels: { ...contact.labels, email: text.eeemailaaddressggg_mcom, phone },
      hints,
      button: text.uupdateccontactinformationgg_mcom,
    },
    billing: {
      ...billing,
      labels: {
        ...billing.labels,
        phone: text.phone_mcom,
        address: text.sstreetaaddressggg_mcom,
        zip: text.zzipppostalcodegg_mcom,
      },
      hints,
      button: text.uupdatebillingiinformationgg_mcom,
    },
    shipping: {
      ...shipping,
      labels: { ...shipping.labels, phone, address: text.sstreetaaddressgg_mcom },
      hints: { ...hints, name: text.first_name_mcom },
      button: text.uupdatesshippingiinformationgg_mcom,
    },
    billingSaved: text.bbbillinginformationupdatedsuccessfullyggg_mcom,
    shippingSaved: text.sshippinginformationupdatedsuccessfullyggg_mcom,
    shipsElsewhere: `${text.shipping_mcom} ${text.aaaddressdifferentfrombillingaaddressgg_mcom}`,
  });
}

// From here on the module changes shared objects of the current shop as it loads, so importing it
// is what brings the older words.
shopPicture.question = pictureQuestion;

// The words are functions, so the texts are looked up when they are asked for and not at import,
// when the app's own wording may not be in place yet.
wishlistWords.createAccount = () => text.cccreatecountgg_mcom;
wishlistWords.empty = () => [
  [text.pproductsgg_mcom, text.eemptyg_mcom],
  text.tthereisnishlisproductgg_mcom,
  continueShopping(),
];

shopReviews.words = () => reviewWords(text.nnoreviewavalaiblegg_mcom);
