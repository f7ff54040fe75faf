/** Picks the picture of a wall's profile. It is sent when the profile is saved. */
import { profilePicture } from '../../accounts/profilePicture';
import { text } from '../../catalogue/quorvel_language';
import { capture, chooseFromLibrary } from '../../platform/device/capture';
import { nativeConfirm } from '../../platform/dialogs';
import { expose } from '../../platform/operations';
import { keptText, persistent } from '../../platform/stores';
import { hideStatusBarSoon, PICTURE_QUALITY, type PictureQuestion } from '../../ui';
import type { Captured } from '../composer/table';
import { showFormPicture } from '../screenName/profileForm';
import { wall } from './identity';
import { armPoll } from './poll';

declare module '../../platform/operations' {
  interface Operations extends OwnOperations {}
}

/**
 * Derived from the table at the end, so a function added there gets its name and type in
 * Operations without a second list to keep.
 */
type OwnOperations = typeof operations;

export const PICTURE = 'wall_profile_picture';

export const sourceQuestion = (): PictureQuestion => ({
  message: `${text.selecupload_wallpost}!`,
  title: text.message_wallpost,
  labels: [text.camera, text.gallery, text.cancel].join(),
});

function selectPhoto_wallpost(): void {
  const { message, title, labels } = sourceQuestion();
  nativeConfirm(message, title, labels, onConfirm2_wallpost);
}

/**
 * Buttons are counted from 1 in the order of the labels of sourceQuestion: 1 opens the camera, 2
 * the library, and 3, the cancel label, changes nothing. Reordering the labels means changing
 * these numbers too.
 */
async function onConfirm2_wallpost(button: number): Promise<void> {
  if (button === 1) await Image_capture_wallpost();
  if (button !== 2) return;
  // Both handlers go to a single then, so fail_wallpost hears of a failed choice but not of an
  // error thrown while the picture is being shown.
  await chooseFromLibrary('image', PICTURE_QUALITY).then(
    ({ address }) => win_image_lib_wallpost(address),
    fail_wallpost,
  );
}

const Image_capture_wallpost = (): Promise<void> =>
  capture('image', PICTURE_QUALITY).then(
    ({ address }) => captureSuccess2_wallpost([{ fullPath: address }]),
    fail_wallpost,
  );

/**
 * An empty list leaves the form as it was.
 */
function captureSuccess2_wallpost([first]: Captured): void {
  if (first) win_image_lib_wallpost(first.fullPath);
}

function win_image_lib_wallpost(path: string): void {
  hideStatusBarSoon();
  // This must come before the drawing, which takes no argument and reads the path back from the
  // store.
  persistent.set('local_imageURI_wallpost', path);
  show_image_on_box_wallpost();
}

function show_image_on_box_wallpost(): void {
  // The address held for the wall is emptied, so it no longer stands beside the picture just
  // chosen.
  wall.Image_url_wallpost = '';
  persistent.set('Image_selection', 'Done');
  showFormPicture(PICTURE, profilePicture(keptText('local_imageURI_wallpost')));
}

/** The camera or the library was left without a file, here or in the composer. */
export function fail_wallpost(): void {
  hideStatusBarSoon();
  armPoll();
}

const operations = {
  selectPhoto_wallpost,
  onConfirm2_wallpost,
  Image_capture_wallpost,
  captureSuccess2_wallpost,
  win_image_lib_wallpost,
  show_image_on_box_wallpost,
  fail_wallpost,
  captureError_wallpost: fail_wallpost,
};

expose(operations);
