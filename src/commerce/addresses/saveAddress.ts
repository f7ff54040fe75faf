/*
 * Checks one address, billing or shipping, sends it to the service of the selected address book
 * and tells the customer that it was saved. Both operations run through `saveAddress`, which reads
 * the form once, so that the checks, the request and the record of saved values all work on the
 * same address. After the reply come the record, a pause, the redrawing and the notice, in that
 * order.
 */
import { text } from '../../catalogue/quorvel_language';
import { nativeAlert } from '../../platform/dialogs';
import { call, expose } from '../../platform/operations';
import { pause } from '../../platform/pause';
import { appIdField } from '../../platform/service';
import { persistent } from '../../platform/stores';
import { checkNetworkConnection } from '../../shell/alerts';
import { sendOnce } from '../../shell/sendOnce';
import { type Check, isMissing, passes } from '../account/checks';
import { flash } from '../account/notices';
import { ask } from '../service';
import { type Address, type AddressKind, type AddressMember, billShipText } from './address';
import { selectedBook } from './addressBook';
import { FIELD_IDS, hasUnsaved, typedAddress } from './addressForm';
import { NO_COUNTRY } from './countryLists';
import { shownForm } from './shownForm';

declare module '../../platform/operations' {
  interface Operations {
    updateDefaultBilling: typeof updateDefaultBilling;
    updateDefaultShipping: typeof updateDefaultShipping;
  }
}

/** The ids of the notices of a saved address. A page without them has one notice for all its forms. */
export const SAVED_NOTICES = { Billing: 'billing-saved', Shipping: 'shipping-saved' } as const;

const updateDefaultBilling = (): Promise<void> => saveAddress('Billing');

const updateDefaultShipping = (): Promise<void> => saveAddress('Shipping');

/**
 * Any reply means that it was saved. The account page is then drawn anew, and shows what the service holds, unless the
 * customer has typed something into its other forms.
 */
async function saveAddress(kind: AddressKind): Promise<void> {
  const form = shownForm();
  const address = typedAddress(kind, form);
  const refuse = (message: string) => nativeAlert(message, text.error_ecomFooddir, text.ok_ecomFooddir);
  // The connection is looked at only once the fields have passed, so an incomplete form gets its
  // own message first.
  if (!passes(form, checksOf(kind, address), refuse) || !checkNetworkConnection()) return;
  const book = selectedBook();
  // Fills one of the two address fields and leaves the other empty: for "Shipping", `billing` is
  // sent as "" and `shipping` carries the text.
  const field = (of: AddressKind) => (of === kind ? billShipText(kind, address) : '');
  await sendOnce(`${kind} address`, {
    async send(isHere) {
      await ask(book.service, book.saveAddress, [
        appIdField(),
        ['userName', persistent.get('fooduserid')],
        ['billing', field('Billing')],
        ['shipping', field('Shipping')],
      ]);
      // Records what was sent, not what the field holds now. If "Leeds" was sent and the customer
      // has typed "York" meanwhile, the city still counts as typed. This comes before the `isHere`
      // check, so it is done even when the page has been left.
      for (const [member, id] of Object.entries(FIELD_IDS[kind]))
        form.markSaved(id, address[member as AddressMember]);
      await pause(1000);
      // The customer may have left during the pause; then neither the redrawing nor the notice
      // follows.
      if (!isHere()) return;
      if (!hasUnsaved(form)) call(book.accountPage);
      // Reads the page again, because the call above may have replaced the elements that `form`
      // holds.
      const { element } = shownForm();
      flash(element(SAVED_NOTICES[kind]) ?? element('cart-MSG1'), 3000);
    },
  });
}

/**
 * Pairs each member with its message and the id of its field. The country also passes
 * `NO_COUNTRY`, since an untouched list has the value "Select" and not an empty one.
 */
function checksOf(kind: AddressKind, address: Address): Check[] {
  const check = (member: AddressMember, message: string, ...captions: string[]): Check => [
    isMissing(address[member], ...captions),
    message,
    FIELD_IDS[kind][member],
  ];
  return [
    check('name', text.pleaseentername_ecomFooddir, 'Name'),
    check('phone', text.pleaseentervalidphonenumber_ecomFooddir, 'Phone Number'),
    check('address', text.peaseenterreetaddress_ecomFooddir, 'Street Address'),
    check('city', text.pleaseenteryourcity_ecomFooddir, 'Enter Your City'),
    check('state', text.pleaserovince_ecomFooddir, 'Enter State/Province'),
    check('zip', text.pleaseostalcode_ecomFooddir, 'Enter Zip/Postal Code'),
    check('country', text.pleaseentercountry_ecomFooddir, 'Enter Country', NO_COUNTRY),
  ];
}

expose({ updateDefaultBilling, updateDefaultShipping });
