import { text } from '../catalogue/quorvel_language';
import { endUploadWait, waitForUpload } from '../forms/uploadWait';
import { hideBusy, showBusy } from '../platform/busy';
import { toaster } from '../platform/host';
import { expose } from '../platform/operations';
import { persistent, session } from '../platform/stores';
import { alertPopUp } from '../shell/alerts';
import { leaveSignUp, tellRegistered } from './newAccount';
import type { SignUp } from './pendingSignUp';
import { forgetSavedRegistration } from './registrationForm';
import { readReply, type UserReply } from './userService';

declare module '../platform/operations' {
  interface Operations {
    successFileuploaded: typeof successFileuploaded;
  }
}

declare module '../platform/host' {
  interface HostMethods {
    /**
     * Registers a user whose sign-up form has fields for files: app, name, e-mail address, password, phone, number of
     * such fields, paths of the files (each followed by a comma), values, labels, types, and whether the address has to
     * be verified.
     */
    uploadMultipleFilesRegister(...signUp: (string | null)[]): void;
  }
}

export const hasFileFields = (): boolean => Number(session.get('uploadFileCount')) > 0;

/** The host posts a registration that has files, and answers through `successFileuploaded`. */
export function registerWithFiles({ name, email, password, phone }: SignUp): void {
  forgetSavedRegistration();
  showBusy();
  waitForUpload();
  toaster.uploadMultipleFilesRegister(
    persistent.get('applicationID'),
    name,
    email,
    password,
    phone,
    session.get('uploadFileCount'),
    session.get('globalExactPath'),
    session.get('jsonData'),
    session.get('jsonData2'),
    session.get('jsonData3'),
    persistent.get('emailverification'),
  );
}

/** The service's reply to the host: an account, the reason against one, or "false". */
export function successFileuploaded(reply: string): void {
  endUploadWait();
  hideBusy();
  const account = accountIn(reply);
  if (!account) alertPopUp(text.aalert_code, text.uunabletoegister_code);
  else if (account.msg !== 'true') alertPopUp(text.aalert_code, text.useralreadyregistered);
  else if (leaveSignUp(account)) tellRegistered();
}

function accountIn(reply: string): UserReply | null {
  try {
    return readReply(JSON.parse(reply));
  } catch {
    return null;
  }
}

expose({ successFileuploaded });
