import { text } from '../../catalogue/quorvel_language';
import { type PictureChange, pictureSteps } from '../../commerce/account/pictureChange';
import { expose } from '../../platform/operations';

export const foodPicture: PictureChange = {
  question: () => ({
    message: text.select_want_upload_food,
    title: text.message_food,
    camera: text.camera_food,
    gallery: text.gallary_food,
  }),
  success: () => ({ message: text.successful_upload_food, title: text.message_food, button: text.ok_food }),
};

const steps = pictureSteps(foodPicture);

const operations = {
  image_uploadFromDevicefood: steps.ask,
  onConfirm_ecommm: steps.answered,
  Image_capture_ecommm: steps.openCamera,
  captureSuccess2_ecommm: steps.captured,
  win_image_lib_ecommm: steps.picked,
  show_image_on_box_ecommm: steps.show,
  sendImageToServerfood: steps.send,
  successFn_ProfileEcommm: steps.uploaded,
  errorFnEcommm: steps.failed,
};
type PictureOperations = typeof operations;

declare module '../../platform/operations' {
  interface Operations extends PictureOperations {}
}

expose(operations);
