/*
 * Shows the store customer's dashboard and contact form, saves changed contact details and logs
 * the customer out. The dashboard and the form are put up with empty places first, and a
 * customer.info call then fills them; one reader serves both, told apart by its mode. That reader
 * looks up its places in the form shown when it starts, so it has to run after the screen is up.
 * Saving sends the typed names back through saveAndReturn, which leads to the dashboard again.
 */
import { forgetFormerUser } from '../../accounts/formerUser';
import { isMissing } from '../../commerce/account/checks';
import { shownForm } from '../../commerce/addresses/shownForm';
import { fill } from '../../commerce/catalogue/loading';
import { html, tap } from '../../platform/markup';
import { call } from '../../platform/operations';
import { persistent, session } from '../../platform/stores';
import { stayingHere } from '../../platform/visits';
import { checkNetworkConnection } from '../../shell/alerts';
import { checkEmail } from '../../shell/checkEmail';
import { currentUser } from '../../shell/start/userCheck';
import { button, card, emptyState, field, heading } from '../../ui';
import { errorBox, passesInBox, successBox } from '../frame/messages';
import { showStoreScreen, storeScreen } from '../frame/screens';
import { withWaitingLine } from '../frame/waitingLine';
import { forgetStoreCustomer, isCurrentUser, storeCustomer } from '../store/customer';
import { magento } from '../store/entry';
import { alertMessage, fillFromStore } from '../store/faults';
import { recordOf } from '../store/replies';
import { storeCall } from '../store/requests';
import { showBillingShippinginfoMagento } from './addressList';
import { boxTitle, saveAndReturn } from './saving';

/**
 * Without a network this stops at once, and without a store customer the login operation takes
 * over, so the drawing below can count on a customer.
 */
export function MyaccountMagento(): void {
  if (!checkNetworkConnection()) return;
  if (!storeCustomer()) return call('loginEcommerceMagento');
  const body = storeScreen([
    html`<nav class="magento-pages">${[
      button({ label: 'Dashboard', classes: 'active', tap: tap('MyaccountMagento') }),
      button({ label: 'My Orders', plain: true, tap: tap('myOrdersEcom') }),
      button({ label: 'Logout', plain: true, tap: tap('logoutMagento') }),
    ]}</nav>`,
    heading('My Dashboard'),
    card(
      [
        boxTitle('Contact Information', 'edit', tap('conatct_infoMagento')),
        html`<p><span id="magentoContact"></span><bdi id="magentoPhone"></bdi></p>`,
      ],
      { id: 'user_tab1' },
    ),
    card(
      [boxTitle('Address Book', 'edit', tap('address_bookMagento')), html`<div id="magentoAddresses"></div>`],
      { id: 'user_tab2' },
    ),
  ]);
  // The screen must be up before the contact reader starts, because that one takes its place from
  // the shown form. Neither reader is awaited, so a slow answer to one doesn't hold up the start
  // of the other.
  showStoreScreen({ place: 'dashboard', menu: 'dashboard', way: 'top' }, body);
  showBillingShippinginfoMagento('MyAccount');
  showContactInfoMagento('MyAccount');
}

/** Reads the customer's record: into the dashboard for "MyAccount", otherwise into the contact form. */
export function showContactInfoMagento(mode?: string): Promise<void> {
  // Taken before the request goes out, so that a late answer is drawn into the form that asked for
  // it.
  const page = shownForm();
  // In the contact form this place is only handed to fillFromStore; the values themselves go in
  // through prefill.
  const place = page.element(mode === 'MyAccount' ? 'magentoContact' : 'fname');
  return fillFromStore(place, {
    load: () => storeCall('customer.info', storeCustomer()),
    draw({ pairs }) {
      // A reply without pairs is told as a network problem and leaves the stored names as they
      // were. In a reply with pairs, a missing field counts as empty text.
      if (pairs.length === 0) return alertMessage('Network problem.');
      const { firstname = '', lastname = '', email = '' } = recordOf(pairs);
      persistent.set('customer_fname', firstname);
      persistent.set('customer_lname', lastname);
      // The kept address ties the customer to the app's user: another one would sign him out.
      if (isCurrentUser(email)) persistent.set('customer_email', email);
      // The dashboard gets one block of markup and is done here; the contact form goes on to its
      // three fields.
      if (mode === 'MyAccount') {
        session.set('nameForMagentoSignup', firstname);
        return fill(place ?? null, html`<bdi>${firstname} ${lastname}</bdi><br><bdi>${email}</bdi><br>`);
      }
      page.prefill('fname', firstname);
      page.prefill('lname', lastname);
      page.prefill('emailid', email);
    },
  });
}

/**
 * The fields start empty and are filled by the reader, called without a mode. Their ids must match
 * those that showContactInfoMagento prefills and updateMagentoPesonalInformation reads.
 */
export function conatct_infoMagento(): void {
  if (!checkNetworkConnection()) return;
  const name = (id: string, label: string) =>
    field({ id, label, placeholder: label, required: true, classes: 'named-above' });
  const body = storeScreen([
    heading('Contact Information'),
    successBox('cart-MSG1', 'Information Updated Successfully.'),
    errorBox('cart-MSG2'),
    card([
      boxTitle('Personal Information', 'Save', tap('updateMagentoPesonalInformation')),
      name('fname', 'First Name'),
      name('lname', 'Last Name'),
      field({
        id: 'emailid',
        label: 'Email Address',
        placeholder: 'Enter your Email ID',
        required: true,
        attributes: html`readonly`,
      }),
    ]),
  ]);
  showStoreScreen({ place: 'contact', menu: 'account', way: 'dashboard' }, body);
  showContactInfoMagento();
}

export async function updateMagentoPesonalInformation(): Promise<void> {
  const form = shownForm();
  // The e-mail address comes from the app's current user and not from the form, where its field is
  // read-only.
  const customerData = {
    firstname: form.value('fname'),
    lastname: form.value('lname'),
    email: currentUser(),
  };
  // Each entry pairs a failing condition with its message and, for the names, the field concerned.
  // The e-mail check gives no field, as the user can't change that one here.
  const isValid = passesInBox(form, 'cart-MSG2', [
    [isMissing(customerData.firstname, 'First Name'), 'Please enter first name', 'fname'],
    [isMissing(customerData.lastname, 'Last Name'), 'Please enter last name', 'lname'],
    [!checkEmail(customerData.email), 'Please enter correct Email'],
  ]);
  if (!isValid) return;
  // The entries go in twice: saveAndReturn makes them part of its key, so changed names give a
  // different key, and the call sends them as its body.
  await saveAndReturn(form.element('cart-MSG1'), customerData, () =>
    storeCall('mobile_customer.update', { customerId: storeCustomer(), customerData }),
  );
}

/** Ends the app's current user too, but not the host's login. */
export async function logoutMagento(): Promise<void> {
  // Both run before the first await, so leaving the screen during the wait can't skip them.
  forgetStoreCustomer();
  forgetFormerUser();
  // His screens go at once, however long the store takes to answer.
  const home = { place: 'home', menu: 'home' } as const;
  showStoreScreen(home, storeScreen(''));
  // Taken after the blank home is up, so that it watches that screen and not the one just
  // replaced.
  const isHere = stayingHere();
  await withWaitingLine(magento());
  // Whoever is still on the blank home once magento() has ended got no new screen from it, and is
  // offered a button to try again.
  if (!isHere()) return;
  const again = { label: 'Main Menu', tap: tap('magento') };
  showStoreScreen(
    home,
    storeScreen(emptyState({ icon: 'icon-shop', text: 'Network connection problem!', button: again })),
  );
}
