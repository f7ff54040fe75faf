/*
 * Draws the store's address book and saves its two addresses, each with its own button. The page
 * is drawn first and filled afterwards, which also puts the ids of the default addresses into the
 * session. A save reads the form, checks it, and then updates the address under its stored id or
 * creates a new one. Both buttons share one path and differ in the fields, the notice and the
 * defaults they set.
 */
import { isMissing, passes } from '../../commerce/account/checks';
import { shipsElsewhere, shownForm } from '../../commerce/addresses/shownForm';
import { tap } from '../../platform/markup';
import { pause } from '../../platform/pause';
import { session } from '../../platform/stores';
import { checkNetworkConnection } from '../../shell/alerts';
import { heading } from '../../ui';
import { alertError, successBox } from '../frame/messages';
import { showStoreScreen, storeScreen } from '../frame/screens';
import { storeCustomer } from '../store/customer';
import { storeCall } from '../store/requests';
import { addressChecks, addressSections, typedAddress } from './addressForm';
import { fillAddressForm } from './addressList';
import { addressData, type Defaults } from './addressRecords';
import { boxTitle, saveAndReturn } from './saving';

export function address_bookMagento(): void {
  if (!checkNetworkConnection()) return;
  const body = storeScreen([
    heading('Address Book'),
    successBox('cart-MSG1', 'Billing Information Updated Successfully.'),
    successBox('cart-MSG2', 'Shipping Information Updated Successfully.'),
    addressSections({
      billingTitle: boxTitle('Billing Address', 'Save', tap('updateMagentoDefaultBilling')),
      shippingTitle: boxTitle('Shipping Address', 'Save', tap('updateMagentoDefaultShipping')),
    }),
  ]);
  showStoreScreen({ place: 'addresses', menu: 'account', way: 'dashboard' }, body);
  // Not awaited: the form is usable at once and fills when the replies come. It has to follow the
  // drawing, as it looks for the form on the page.
  fillAddressForm();
}

/**
 * While the customer hasn't asked for a different shipping address, the billing address is saved
 * as both defaults.
 */
export const updateMagentoDefaultBilling = (): Promise<void> =>
  saveSection('billing', { billing: true, shipping: !shipsElsewhere(shownForm()) });

export const updateMagentoDefaultShipping = (): Promise<void> =>
  saveSection('shipping', { billing: false, shipping: true });

async function saveSection(kind: keyof Defaults, defaults: Defaults): Promise<void> {
  const form = shownForm();
  const [name, notice] = kind === 'billing' ? ['sfname', 'cart-MSG1'] : ['bfname', 'cart-MSG2'];
  // Read once, before anything waits, so typing during the save doesn't change what is sent.
  const address = typedAddress(form, kind);
  if (
    !passes(
      form,
      [[isMissing(address.firstname, 'Name'), 'Please Enter Name', name], ...addressChecks(form, kind)],
      alertError,
    )
  )
    return;
  const customerId = storeCustomer();
  // The customer and the id are taken before the pause, so both belong to the moment of the tap.
  const addressId = ownAddressId(kind);
  await saveAndReturn(form.element(notice), address, async () => {
    await pause(100);
    return addressId
      ? storeCall('mobile_customer_address.update', {
          addressId,
          addressdata: addressData('update', address, defaults),
        })
      : storeCall('mobile_customer_address.create', {
          customerId,
          addressdata: addressData('create', address, defaults),
        });
  });
}

/** An address that is both defaults is never changed in place: that would change the other one too. */
function ownAddressId(kind: keyof Defaults): string | null {
  const ids = {
    billing: session.get('chkDefaultBillingAddressId'),
    shipping: session.get('chkDefaultShippingAddressId'),
  };
  // With 700 for both the answer is null and the save creates an address; with 700 and 701 each
  // kind gets its own. Two missing ids are equal as well, and a single missing one is null itself,
  // so these cases also create.
  return ids.billing === ids.shipping ? null : ids[kind];
}
