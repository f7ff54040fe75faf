import { elementsIn, textIn } from '../../platform/definition';
import { expose } from '../../platform/operations';
import { appIdField } from '../../platform/service';
import { persistent } from '../../platform/stores';
import { checkNetworkConnection } from '../../shell/alerts';
import { currentUser } from '../../shell/start/userCheck';
import { drawDocument, loadStep } from '../catalogue/loading';
import { ask, documentAt } from '../service';
import { type Address, type AddressKind, type AddressMember, addressIn } from './address';
import { FIELD_IDS } from './addressForm';
import { type ShownForm, shownForm } from './shownForm';

declare module '../../platform/operations' {
  interface Operations {
    showBillingShippingedit: typeof showBillingShippingedit;
    showBillingShippingedit2: typeof showBillingShippingedit2;
    showContactInfoedit: typeof showContactInfoedit;
  }
}

/** Food ordering and the shop each keep an address book, with the same calls under other names. */
const BOOKS = {
  food: {
    service: 'food-soap',
    contact: 'foodContactInfoXml',
    addresses: 'foodAddressBookXml',
    saveContact: 'foodCustomerProfile',
    saveAddress: 'foodMyAccount',
    accountPage: 'foodSetting',
  },
  shop: {
    service: 'ecomm-soap',
    contact: 'ecommContactInfoXml',
    addresses: 'ecommDefaultAddressBookXml',
    saveContact: 'ecommCustomerProfile',
    saveAddress: 'ecommMyAccount',
    accountPage: 'mcomSetting',
  },
} as const;

export type AddressBook = (typeof BOOKS)[keyof typeof BOOKS];

/** Any word but "food" means the shop. */
export const bookOf = (module?: string | null): AddressBook => (module === 'food' ? BOOKS.food : BOOKS.shop);

/** The book of the module whose account page or checkout was opened last. */
export const selectedBook = (): AddressBook => bookOf(persistent.get('payTypeFoodOrEcom'));

/** Fills an address form with the saved addresses; on a "checkout" also with the customer's e-mail address. */
export async function showBillingShippingedit(value: string, form = shownForm()): Promise<void> {
  if (!checkNetworkConnection()) return;
  const next = (address: string) => showBillingShippingedit2(address, value, form);
  await loadStep(() => askAddresses(selectedBook()), next, target(form, 'bfname'));
}

async function showBillingShippingedit2(address: string, value: string, form = shownForm()): Promise<void> {
  if (!checkNetworkConnection()) return;
  await drawDocument(address, (book) => prefill(form, savedAddresses(book), value), target(form, 'bfname'));
}

function prefill(form: ShownForm, saved: Map<AddressKind, Address>, value: string): void {
  for (const [kind, address] of saved) {
    for (const [member, id] of Object.entries(FIELD_IDS[kind]))
      form.prefill(id, address[member as AddressMember]);
  }
  // Who has signed in with a phone number types his address himself.
  if (value === 'checkout' && saved.has('Billing') && currentUser().includes('@'))
    form.prefill('bemail', currentUser());
}

/** A form that stays empty can still be typed into, but the customer must not think that nothing is saved. */
const target = (form: ShownForm, field: string) => ({ into: form.element(field), isForm: true });

/** The reply names the document of `savedAddresses`. */
export const askAddresses = (book: AddressBook): Promise<string> =>
  ask(book.service, book.addresses, [
    appIdField(),
    ['userName', persistent.get('fooduserid')],
    ['billing', 'Billing'],
    ['shipping', 'Shipping'],
  ]);

/** The last entry of each kind. */
export const savedAddresses = (book: Document): Map<AddressKind, Address> =>
  new Map(
    elementsIn(book, 'customerAddress').map((entry) => [
      textIn(entry, 'BillingShipping') === 'Billing' ? 'Billing' : 'Shipping',
      addressIn(entry),
    ]),
  );

/** The reply names a document with `name`, `email` and `phone`. */
export const askContact = (book: AddressBook): Promise<string> =>
  ask(book.service, book.contact, [appIdField(), ['email', persistent.get('fooduserid')]]);

/** Fills the contact fields of an account page, also the shop's, from food ordering's service. A checkout has none. */
export async function showContactInfoedit(offersBillingPhone = true): Promise<void> {
  const form = shownForm();
  if (!form.element('fname') || !checkNetworkConnection()) return;
  const fill = (contact: Document) => prefillContact(form, contact, offersBillingPhone);
  await loadStep(async () => documentAt(await askContact(BOOKS.food)), fill, {
    ...target(form, 'fname'),
    quiet: true,
  });
}

export function prefillContact(form: ShownForm, contact: Document, offersBillingPhone: boolean): void {
  form.prefill('fname', textIn(contact, 'name'));
  form.prefill('emailid', textIn(contact, 'email'));
  form.prefill('telno', textIn(contact, 'phone'));
  // The telephone of a saved billing address counts, whichever reply comes first.
  if (offersBillingPhone && form.value('bpNo') === '') form.prefill('bpNo', textIn(contact, 'phone'));
}

expose({ showBillingShippingedit, showBillingShippingedit2, showContactInfoedit });
