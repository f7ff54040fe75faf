/*
 * Draws the checkout and, on Pay Now, checks the shown form, saves the typed addresses to the
 * store and writes the order's details into the session. Whether the form ships elsewhere decides
 * throughout between one address and two. The form itself carries the data: PayNowMagento reads it
 * from the screen, and addOrderMagento reads it again after the store's replies, so the checkout
 * must still be showing by then. Totals come from the session, where the last cart listing left
 * them.
 */
import { isMissing, passes } from '../../commerce/account/checks';
import { type Address, billShipText } from '../../commerce/addresses/address';
import { requiredField } from '../../commerce/addresses/addressForm';
import { type ShownForm, shipsElsewhere, shownForm } from '../../commerce/addresses/shownForm';
import { paymentBillingAddress } from '../../commerce/order/handOffRecords';
import { html, tap } from '../../platform/markup';
import { session } from '../../platform/stores';
import { checkNetworkConnection } from '../../shell/alerts';
import { validateEmail } from '../../shell/checkEmail';
import { currentUser } from '../../shell/start/userCheck';
import { button, heading, subheading } from '../../ui';
import { addressChecks, addressSections, typedAddress } from '../account/addressForm';
import { fillAddressForm } from '../account/addressList';
import { addressData, type Defaults, type StoreAddress, setCustomerAddress } from '../account/addressRecords';
import { alertError } from '../frame/messages';
import { showStoreScreen, storeScreen } from '../frame/screens';
import { storeCustomer } from '../store/customer';
import { isRefused, sendToStore } from '../store/faults';
import { showKeptTotals, totalsCard } from './totals';

declare module '../../platform/stores' {
  /** What an order would be placed with. */
  interface SessionKeys {
    OrderEmailId: string;
    /**
     * Filled from the `name` of the billing address, which orderAddress takes from the first-name
     * field.
     */
    LastNamePayment: string;
    billingAddressPayment: string;
    billingAddOrder: string;
    shippingAddOrder: string;
  }
}

export function checkout_viewMagento(): void {
  if (!checkNetworkConnection()) return;
  // A customer of the store gets his own address filled in and locked; a guest gets an empty field
  // that he can edit.
  const more = storeCustomer() ? html`value="${currentUser()}" readonly` : undefined;
  const body = storeScreen([
    heading('Checkout Page'),
    addressSections({
      billingTitle: subheading('Billing Address'),
      shippingTitle: subheading('Shipping Address'),
      email: requiredField({ id: 'semail', label: 'Email', type: 'email', autocomplete: 'email', more }),
    }),
    totalsCard('Payment Details', {}, button({ label: 'Pay Now', tap: tap('PayNowMagento') })),
  ]);
  // The amounts are the kept ones, so opening the checkout asks the store for no totals.
  // fillAddressForm is given no page, so it runs after the screen with the fields is up.
  showKeptTotals(showStoreScreen({ place: 'checkout', menu: 'checkout', way: 'cart' }, body));
  fillAddressForm();
}

/** Saves the addresses as the customer's new defaults, and runs the order step unless the store refuses one. */
export async function PayNowMagento(): Promise<void> {
  const form = shownForm();
  // Decides three things below: whether the shipping fields are checked, which kind of address
  // data is built, and whether the billing address also becomes the shipping default.
  const hasTwo = shipsElsewhere(form);
  const email = form.value('semail');
  // A customer can't change the field, and the rule refuses endings that his sign-up has taken.
  const isOwn = storeCustomer() !== null && email === currentUser();
  // Each entry holds the failing condition, its message and the id of the field. `sfname` goes
  // with the billing checks and `bfname` with the shipping ones, whatever their first letters
  // suggest.
  const isValid = passes(
    form,
    [
      [isMissing(form.value('sfname'), 'First Name'), 'Please Enter First Name', 'sfname'],
      [!isOwn && !validateEmail(email), 'Invalid Email Address...', 'semail'],
      ...addressChecks(form, 'billing'),
      [hasTwo && isMissing(form.value('bfname'), 'First Name'), 'Please Enter First name', 'bfname'],
      ...(hasTwo ? addressChecks(form, 'shipping') : []),
    ],
    alertError,
  );
  if (!isValid) return;
  const save = (address: StoreAddress, defaults: Defaults) => {
    // A blank last name is replaced by the second word of the first name: "Ann Lee" gives "Lee",
    // "Ann May Lee" gives "May", and "Ann" alone gives an empty text. The first name itself is
    // left whole.
    const lastname = address.lastname.trim() || (address.firstname.split(' ')[1] ?? '');
    const addressdata = addressData(hasTwo ? 'pair' : 'create', { ...address, lastname }, defaults);
    return setCustomerAddress({ customerId: storeCustomer(), addressdata }, 'new');
  };
  await sendToStore('checkout', async (isHere) => {
    // Both addresses are sent at once. With a single address the second entry is `false`, and the
    // first is saved as the default for billing and shipping alike.
    const replies = await Promise.all([
      save(typedAddress(form, 'billing'), { billing: true, shipping: !hasTwo }),
      hasTwo && save(typedAddress(form, 'shipping'), { billing: false, shipping: true }),
    ]);
    // The `reply &&` passes over the `false` of a form with one address. isHere is asked only
    // after the replies, because addOrderMagento reads whatever form is on the screen at that
    // moment.
    if (!replies.some((reply) => reply && isRefused(reply)) && isHere()) addOrderMagento();
  });
}

/** Prepares the order's addresses. No order reaches the store, and the customer is told so. */
export function addOrderMagento(): void {
  const form = shownForm();
  const [email, billing] = [form.value('semail'), orderAddress(form, 'billing')];
  // Without a separate shipping address both names point to the same object, so it must not be
  // changed in place below.
  const shipping = shipsElsewhere(form) ? orderAddress(form, 'shipping') : billing;
  session.set('OrderEmailId', email);
  session.set('LastNamePayment', billing.name);
  // The fixed country goes into a copy of the billing address, for the payment record only. The
  // two order texts below, and the shipping address, keep the country chosen in the form.
  session.set(
    'billingAddressPayment',
    paymentBillingAddress({ email, billing: { ...billing, country: 'IN' }, shipping }),
  );
  session.set('billingAddOrder', billShipText('Billing', billing));
  session.set('shippingAddOrder', billShipText('Shipping', shipping));
  window.alert('Development is in progress ,Please try after some time');
}

/**
 * Renames the store's address fields to those the commerce helpers take. `name` is the first-name
 * field alone.
 */
function orderAddress(form: ShownForm, kind: keyof Defaults): Address {
  const { firstname, street, city, region, country_id, postcode, telephone } = typedAddress(form, kind);
  return {
    name: firstname,
    address: street,
    city,
    state: region,
    country: country_id,
    zip: postcode,
    phone: telephone,
  };
}
