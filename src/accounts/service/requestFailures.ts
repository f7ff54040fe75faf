/** What follows when a request of the accounts fails. None is tried again, and nobody is signed out for a lost connection. */
import { text } from '../../catalogue/quorvel_language';
import { hideBusy } from '../../platform/busy';
import { expose } from '../../platform/operations';
import { persistent } from '../../platform/stores';
import { alertPopUp, fail, tellNoAnswer } from '../../shell/alerts';

/** The check of a sign-in, and the request for a mailed password. */
export const processErrorxmlupdatelogin = tellNoAnswer;
export const processErrorxmlupdatereset = tellNoAnswer;

/** The account screens do without the answer whether the app takes sign-ups, and without the owner's fields. */
export const checkAppRegisterError = fail;
export const processErrorxmlRegisterForm = fail;

/** A registration by `appUserRegistration`. */
export function processErrorxmlupdatesignup(): void {
  persistent.remove('profileName');
  persistent.remove('profileEmail');
  tellNoAnswer();
}

/** The request for another verification code. */
function processErrorxmlVerification(): void {
  alertPopUp(text.aalert_code, text.ppleasetryagain_code);
}

/** The posted form of a registration: its progress isn't shown, and only a failure is told. */
const uploadProgressLogin = fail;
const uploadCanceledLogin = hideBusy;
export const uploadFailedLogin = tellNoAnswer;

const failures = {
  processErrorxmlupdatelogin,
  processErrorxmlupdatereset,
  checkAppRegisterError,
  processErrorxmlRegisterForm,
  processErrorxmlupdatesignup,
  processErrorxmlVerification,
  uploadProgressLogin,
  uploadCanceledLogin,
  uploadFailedLogin,
};

declare module '../../platform/operations' {
  interface Operations extends Record<keyof typeof failures, () => void> {}
}

expose(failures);
