/*
 * Registers the steps for changing the account's picture as operations that can be called by name.
 * `pictureSteps` builds the steps from the shop's wording, and the table gives each the name it is
 * exposed under.
 */
import { text } from '../../catalogue/quorvel_language';
import { type PictureChange, pictureSteps } from '../../commerce/account/pictureChange';
import { expose } from '../../platform/operations';

export const shopPicture: PictureChange = {
  // A function, so its texts are read at each call and not fixed while this module loads.
  question: () => ({
    message: text.select_you_want_to_upload_mcom,
    title: text.message_mcom,
    camera: text.camera_mcom,
    gallery: text.gallery_mcom,
  }),
  success: () => ({
    message: text.sssuccessfullyuuploadedgg_mcom,
    title: text.mmessagegg_mcom,
    button: text.OoKgg_mcom,
  }),
};

const steps = pictureSteps(shopPicture);

const operations = {
  image_uploadFromDevice: steps.ask,
  onConfirm_ecom: steps.answered,
  Image_capture_ecom: steps.openCamera,
  captureSuccess2_ecom: steps.captured,
  win_image_lib_ecom: steps.picked,
  show_image_on_box_ecom: steps.show,
  sendImageToServer: steps.send,
  successFn_ProfileEcom: steps.uploaded,
  errorFnEcom: steps.failed,
};
/**
 * Derived from the table, so a renamed or added key changes the declared operations with it.
 */
type PictureOperations = typeof operations;

declare module '../../platform/operations' {
  interface Operations extends PictureOperations {}
}

expose(operations);
