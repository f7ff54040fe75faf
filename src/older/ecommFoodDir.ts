/** The older address book, which differs in how it saves the contact. It serves food ordering's account page too. */

import { flash } from '../commerce/account/notices';
import { hasUnsaved } from '../commerce/addresses/addressForm';
import { saveContact } from '../commerce/addresses/saveContact';
import { shownForm } from '../commerce/addresses/shownForm';
import { call, exposer } from '../platform/operations';
import { pause } from '../platform/pause';
import { currentUser } from '../shell/start/userCheck';
import { state } from '../shell/state';

/** How long notice and overlay stay after the reply (ms). */
const SAVED_TIME = 4000;

/** The account page comes back also for a customer who has gone on meanwhile, unless he has left the module or logged out. */
function updatePesonalInformation(): Promise<void> {
  const [form, customer, openModule] = [shownForm(), currentUser(), state.takeOver];
  return saveContact(form, {
    quiet: false,
    async saved(book, isHere) {
      if (!isHere()) return;
      flash(form.element('cart-MSG1'), SAVED_TIME);
      await pause(SAVED_TIME);
      const isThere = currentUser() === customer && state.takeOver === openModule;
      if (isThere && !hasUnsaved(form)) call(book.accountPage);
    },
  });
}

exposer()({ updatePesonalInformation });
