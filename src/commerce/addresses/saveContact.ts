import { text } from '../../catalogue/quorvel_language';
import { call, expose } from '../../platform/operations';
import { pause } from '../../platform/pause';
import { appIdField } from '../../platform/service';
import { persistent } from '../../platform/stores';
import { checkNetworkConnection } from '../../shell/alerts';
import { inOrder, sendOnce } from '../../shell/sendOnce';
import { currentUser } from '../../shell/start/userCheck';
import { isMissing, isNoNumber, passes } from '../account/checks';
import { flash } from '../account/notices';
import { ask } from '../service';
import { type AddressBook, selectedBook } from './addressBook';
import { hasUnsaved } from './addressForm';
import { type ShownForm, shownForm } from './shownForm';

declare module '../../platform/operations' {
  interface Operations {
    updatePesonalInformation: typeof updatePesonalInformation;
  }
}

declare module '../../platform/stores' {
  /** "true" for the module whose account page was opened last: a saved contact leads to its home. */
  interface PersistentKeys extends Record<AccountFlag, string> {}
}

const HOMES = {
  ECOMMYACCOUNT() {
    call('ecomCategories');
    call('getPaypalId');
  },
  FOODMYACCOUNT: () => void call('categoriesListView'),
};
type AccountFlag = 'ECOMMYACCOUNT' | 'FOODMYACCOUNT';

/** Tells the address book whose account page is open. An older one comes back after a save, and leads to no home. */
export function markAccountPage(module: 'food' | 'ecom', leadsHome = true): void {
  persistent.set('payTypeFoodOrEcom', module);
  persistent.set('ECOMMYACCOUNT', String(leadsHome && module === 'ecom'));
  persistent.set('FOODMYACCOUNT', String(leadsHome && module === 'food'));
}

const SAVED = 'Successfully Updated';

/** The button of the contact form. */
async function updatePesonalInformation(): Promise<void> {
  const form = shownForm();
  const flag = (Object.keys(HOMES) as AccountFlag[]).find((name) => persistent.get(name) === 'true');
  await saveContact(form, {
    quiet: true,
    async saved(book, isHere, name) {
      persistent.set('userName', name);
      if (!isHere()) return;
      flash(form.element('cart-MSG1'), 1000);
      if (!flag) window.alert(SAVED);
      await pause(2000);
      if (!isHere()) return;
      if (flag) window.alert(SAVED);
      if (hasUnsaved(form)) return;
      if (!flag) return void call(book.accountPage);
      HOMES[flag]();
      persistent.set(flag, 'false');
    },
  });
}

interface ContactSaving {
  /** Without the overlay. */
  quiet: boolean;
  saved(book: AddressBook, isHere: () => boolean, name: string): Promise<void>;
}

/** Checks the contact form and sends it. Any reply means that it was saved. */
export async function saveContact(form: ShownForm, { quiet, saved }: ContactSaving): Promise<void> {
  const [name, phone, user] = [form.value('fname'), form.value('telno'), currentUser()];
  const isValid = passes(
    form,
    [
      [isMissing(name, 'First Name'), text.pleaseenterfirstname_ecomFooddir, 'fname'],
      [isMissing(phone, 'Telephone No'), text.pleaseentertelephoneno_ecomFooddir, 'telno'],
      [isNoNumber(phone), text.pleaseentervalidtelephoneo_ecomFooddir, 'telno'],
      [user === '', text.pleaseenteremailaddress_ecomFooddir],
    ],
    (message) => flash(form.element('cart-MSG2'), 3000, message),
  );
  if (!isValid || !checkNetworkConnection()) return;
  const book = selectedBook();
  // The form stays open while its success is told: what the customer corrects then is another contact.
  await sendOnce(`contact ${name} ${phone}`, {
    quiet,
    async send(isHere) {
      await inOrder('contact', () =>
        ask(book.service, book.saveContact, [
          appIdField(),
          ['email', user],
          ['fname', name],
          ['lname', ''],
          ['phone', phone],
        ]),
      );
      form.markSaved('fname', name);
      form.markSaved('telno', phone);
      if (currentUser() === user) await saved(book, isHere, name);
    },
  });
}

expose({ updatePesonalInformation });
