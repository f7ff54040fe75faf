/** The new picture of the edit form, from its pick until "Save". */
import { keepPhoto, profilePicture, uprightPhoto } from '../../../accounts/profilePicture';
import { capture, chooseFromLibrary } from '../../../platform/device/capture';
import { nativeConfirm } from '../../../platform/dialogs';
import { byId } from '../../../platform/elements';
import { expose } from '../../../platform/operations';
import { persistent } from '../../../platform/stores';
import { fail } from '../../../shell/alerts';
import { hideStatusBarSoon, PICTURE_QUALITY, setPicture } from '../../../ui';
import type { Captured } from '../../composer/table';
import { sourceQuestion } from '../frame/alerts';

const operations = {
  image_upload_edit_page,
  onConfirm_edit_page,
  win_image_lib_edit_page,
  Image_capture_edit_page,
  captureSuccess_edit_page,
};
type Own = typeof operations;

declare module '../../../platform/operations' {
  interface Operations extends Own {}
}

declare module '../../../platform/stores' {
  interface PersistentKeys {
    /** The profile picture that was picked last. */
    edit_page_imageURI: string;
  }
}

/**
 * The element with this id holds the state as well: its `data-file` is the address of the picked
 * picture. Once the form is gone, pendingPicture therefore gives an empty text.
 */
const PLACE = 'edit_page_Image';

/** The new picture that the shown form holds; empty without one. Who opens the form again has given it up. */
export const pendingPicture = (): string => byId(PLACE)?.dataset.file ?? '';

function image_upload_edit_page(): void {
  const { message, title, labels } = sourceQuestion();
  nativeConfirm(message, title, labels, onConfirm_edit_page);
}

/**
 * The dialog's buttons count from 1: the first takes a photo, the second opens the library, and
 * another index changes nothing.
 */
function onConfirm_edit_page(buttonIndex: number): void {
  if (buttonIndex === 1) Image_capture_edit_page();
  if (buttonIndex !== 2) return;
  chooseFromLibrary('image', PICTURE_QUALITY).then(({ address }) => win_image_lib_edit_page(address), fail);
}

/**
 * Both ways of picking end here. The form may have gone while the camera or the library was open,
 * so the element is optional, but the address is stored regardless.
 */
function win_image_lib_edit_page(imageURI: string): void {
  persistent.set('edit_page_imageURI', imageURI);
  const place = byId(PLACE);
  place?.setAttribute('data-file', imageURI);
  setPicture(place, profilePicture(imageURI));
}

/**
 * `fail` takes what goes wrong while the photo is captured or kept. As the second argument of the
 * last `then` it does not catch an error thrown by captureSuccess_edit_page itself.
 */
function Image_capture_edit_page(): void {
  capture('image', PICTURE_QUALITY)
    .then((photo) => keepPhoto(photo, 'memberPicture'))
    .then((fullPath) => captureSuccess_edit_page([{ fullPath }]), fail);
}

function captureSuccess_edit_page([first]: Captured): void {
  // An empty capture list leaves the form and the stored addresses as they were.
  if (!first) return;
  hideStatusBarSoon();
  const path = uprightPhoto(first.fullPath);
  // The path from uprightPhoto, not the captured one, goes under both keys: here, and in the next
  // call under `edit_page_imageURI`.
  persistent.set('local_imageURI', path);
  win_image_lib_edit_page(path);
}

expose(operations);
