/** The older address book, which differs in how it saves the contact. It serves food ordering's account page too. */
import { flash } from '../commerce/account/notices';
import { saveContact } from '../commerce/addresses/saveContact';
import { shownForm } from '../commerce/addresses/shownForm';
import { call, exposer } from '../platform/operations';
import { pause } from '../platform/pause';
import { currentUser } from '../shell/start/userCheck';

/** How long notice and overlay stay after the reply (ms). */
const SAVED_TIME = 4000;

/** The account page comes back also for a customer who has left it meanwhile, unless he has logged out. */
function updatePesonalInformation(): Promise<void> {
  const [form, customer] = [shownForm(), currentUser()];
  return saveContact(form, {
    quiet: false,
    async saved(book) {
      flash(form.element('cart-MSG1'), SAVED_TIME);
      await pause(SAVED_TIME);
      if (currentUser() === customer) call(book.accountPage);
    },
  });
}

exposer()({ updatePesonalInformation });
