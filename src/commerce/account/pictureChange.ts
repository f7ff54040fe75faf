import { photoFrom, uploadProfilePicture, uprightPhoto } from '../../accounts/profilePicture';
import { text } from '../../catalogue/quorvel_language';
import { hideBusy } from '../../platform/busy';
import { nativeAlert, nativeConfirm } from '../../platform/dialogs';
import { expose } from '../../platform/operations';
import { serviceAddress } from '../../platform/service';
import { keptText, persistent } from '../../platform/stores';
import { RequestError } from '../../platform/web';
import { alertPopUp } from '../../shell/alerts';
import { isBeingSent, sendOnce } from '../../shell/sendOnce';
import { currentUser } from '../../shell/start/userCheck';
import { showCustomerPicture } from './accountForms';

declare module '../../platform/operations' {
  interface Operations {
    alertDismissedEcom: typeof alertDismissedEcom;
  }
}

/** What differs between the modules' changes of the customer's picture. */
export interface PictureChange {
  question(): { message: string; title: string; camera: string; gallery: string };
  success(): { message: string; title: string; button: string };
  /** The photo library has ended without a picture. */
  libraryFailed?(): void;
}

/** The steps from the question to the service's reply, which each module exposes under names of its own. */
export function pictureSteps(change: PictureChange) {
  function ask(): void {
    const { message, title, camera, gallery } = change.question();
    nativeConfirm(message, title, `${camera},${gallery}`, answered);
  }

  async function answered(button: number): Promise<void> {
    const fullPath = await photoFrom(button);
    if (fullPath) await (button === 1 ? captured([{ fullPath }]) : picked(fullPath));
    else if (button === 2) change.libraryFailed?.();
  }

  const openCamera = (): Promise<void> => answered(1);

  async function captured([file]: readonly { fullPath: string }[]): Promise<void> {
    if (file) await picked(uprightPhoto(file.fullPath));
  }

  function picked(path: string): Promise<void> {
    persistent.set('local_imageURI', path);
    return show();
  }

  function show(): Promise<void> {
    persistent.set('uploadtype', 'image');
    showCustomerPicture(keptText('local_imageURI'));
    return send();
  }

  async function send(): Promise<void> {
    const [file, emailId] = [keptText('local_imageURI'), currentUser()];
    if (!file) return;
    if (!emailId) return takeBack(text.missingrequiredfieldspleasereloginntragaingg_mcom);
    const fields = { emailId, appId: persistent.get('applicationID'), type: 'image' };
    // This one isn't sent: the customer is told to wait for the one before.
    if (isBeingSent('profile picture')) showCustomerPicture();
    await sendOnce('profile picture', {
      async send() {
        const response = await uploadProfilePicture(
          serviceAddress('/ecommerce/upload-user-image'),
          file,
          fields,
        );
        if (currentUser() === emailId) uploaded({ response }, file);
      },
      failed: (error) => failed({ code: error instanceof RequestError ? error.status : 0 }),
    });
  }

  /** Other pages keep their pictures under the same key, so it may hold another by now. */
  function uploaded({ response }: { response: string }, file = keptText('local_imageURI')): void {
    if (response !== 'success') return takeBack(text.ppleastryagaingg_mcom);
    persistent.set('uProfilePic', file);
    showCustomerPicture();
    const { message, title, button } = change.success();
    nativeAlert(message, title, button, alertDismissedEcom);
  }

  const failed = ({ code }: { code: number }): void => takeBack(code);

  return { ask, answered, openCamera, captured, picked, show, send, uploaded, failed };
}

/** The new picture is shown before it is uploaded, and would pass for a saved one. */
function takeBack(reason: string | number): void {
  showCustomerPicture();
  alertPopUp(`${text.uuploadeerrorgg_mcom} !`, reason);
}

const alertDismissedEcom = (): void => hideBusy();

expose({ alertDismissedEcom });
