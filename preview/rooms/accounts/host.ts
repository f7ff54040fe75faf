/** What the stand-in phone does for new users: the sign-in at Facebook, the payment of a membership, a form with files. */

import { openDialog } from '../../../src/platform/dialogs';
import { html } from '../../../src/platform/markup';
import { call } from '../../../src/platform/operations';
import { serviceAddress } from '../../../src/platform/service';
import type { StandInHost } from '../../host';
import type { PaypalReturns } from '../../host/payment';

/**
 * Fills in the methods that the app calls on its host. None of them returns a result: the outcome
 * comes later, when call runs an operation of the page by its name.
 */
export function install(host: StandInHost): void {
  host.methods.loginToFacebook = () => {
    const choices = ['Not now', 'Without my address', 'Continue as Ida'];
    openDialog(
      html`<h2>Facebook</h2><p>The app wants to know your name and your e-mail address.</p>`,
      choices,
      (button) => {
        // Buttons count from 1, so 1 is "Not now", and anything below 2 reports a sign-in with
        // empty fields. Button 2 gives the name and the profile id with an empty address, button 3
        // gives all three.
        if (button < 2) call('LoginWithFBUserID', '', '', '');
        else call('LoginWithFBUserID', 'Ida Berg', button === 2 ? '' : 'ida.berg@quorvel.example', 'fb-2077');
      },
    );
  };

  // The store reports through two different operations, one for each outcome.
  host.methods.hitInAppPurchaseForSignup = (product: string) =>
    sell('Store', product, (isPaid) => call(isPaid ? 'signUpPaymentSuccess' : 'signUpPaymentError'));
  // PayU has a single operation for both outcomes and tells them apart by the word it passes.
  host.methods.openSignUpPayU = (amount: string) =>
    sell('PayU', amount, (isPaid) => call('startNewRegistrationPaYuSuccess', isPaid ? 'Success' : 'Failed'));

  host.methods.uploadMultipleFilesRegister = register;
}

/**
 * Only the second button, "Pay", counts as paid; any other number that the dialog reports ends as
 * not paid.
 */
export function sell(shop: string, what: string, ended: (isPaid: boolean) => void): void {
  openDialog(html`<h2>${shop}</h2><p>${what}</p>`, ['Cancel', 'Pay'], (button) => ended(button === 2));
}

/** The service of the preview does without the files. */
async function register(...signUp: string[]): Promise<void> {
  // The arguments go by position: the sixth and seventh are skipped, and formData is the eighth. A
  // change in the order would put values under the wrong names without an error.
  const [appId, name, email, password, phone, , , formData, formLabel, formFields, emailVarification] =
    signUp;
  // These names become the field names of the form, so they must keep the spelling that the
  // service reads, emailVarification included. The actionType is appended before them because the
  // service takes the first field's value as the method. A missing value becomes an empty text, as
  // FormData would otherwise send the word "undefined".
  const fields = { appId, name, email, password, phone, formData, formLabel, formFields, emailVarification };
  const form = new FormData();
  form.append('actionType', 'userRegistrationSave');
  for (const [field, value = ''] of Object.entries(fields)) form.append(field, value);
  form.append('saveStatus', '0');
  const request = { method: 'POST', body: form };
  // A request that fails on the network gives an empty object. It has no status, so it passes the
  // next step unchanged and the page still gets its call.
  const reply = await fetch(serviceAddress('/webservices/AppuserRegister.php'), request).then(
    (response) => response.json(),
    () => ({}),
  );
  // The page is told of success by the msg 'true' in place of 'Registered'. A refusal keeps its
  // own text, such as 'User Email already exist'.
  const answer = reply.status === 'success' ? { ...reply, msg: 'true' } : reply;
  call('successFileuploaded', JSON.stringify(answer));
}

/**
 * A membership paid through PayPal ends in the same two operations as one bought in the store.
 */
export const paypalReturns: PaypalReturns = {
  'signup-success': (isPaid) => call(isPaid ? 'signUpPaymentSuccess' : 'signUpPaymentError'),
};
