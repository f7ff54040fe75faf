/** The user's picture in the chat rooms. It travels as Base64 text. */
import { text } from '../../catalogue/quorvel_language';
import { capture, chooseFromLibrary, type PickedFile } from '../../platform/device/capture';
import { nativeConfirm } from '../../platform/dialogs';
import { base64 } from '../../platform/files';
import { expose } from '../../platform/operations';
import { askService, serviceAddress } from '../../platform/service';
import { keptText, persistent } from '../../platform/stores';
import { fail } from '../../shell/alerts';
import { PICTURE_QUALITY } from '../../ui';
import { showFormPicture } from '../screenName/profileForm';

declare module '../../platform/operations' {
  interface Operations extends OwnOperations {}
}

type OwnOperations = typeof operations;

const CAMERA_QUALITY = 10;

function selectPhoto(): void {
  const question = `${text.selectfromwhereyouwanttoupload_chat}!`;
  nativeConfirm(question, text.message_chat, 'Camera,Gallery', onConfirm2);
}

/** Any answer but the gallery starts the camera. */
const onConfirm2 = (answer: number): Promise<void> =>
  answer === 2 ? take(chooseFromLibrary('image', PICTURE_QUALITY)) : Image_capture();

const Image_capture = (): Promise<void> => take(capture('image', CAMERA_QUALITY));

const take = (picking: Promise<PickedFile>): Promise<void> =>
  picking.then(({ file }) => base64(file)).then(keepPending, fail);

function keepPending(data: string): void {
  persistent.set('local_imageURI', data);
  show_image_on_box();
}

export function show_image_on_box(): void {
  const data = pendingPicture();
  if (data) showFormPicture('set_chat_pic', `data:image/jpeg;base64,${data}`);
}

/** Other modules keep a file's path under the same key. A "/" tells nothing: the text of a JPEG begins with one. */
export function pendingPicture(): string {
  const kept = keptText('local_imageURI');
  return /^[A-Za-z\d+/\r\n]+={0,2}\s*$/.test(kept) ? kept : '';
}

/** The answer is the name of the stored file. */
export const uploadPending = (): Promise<string> =>
  askService({
    service: 'utility-soap',
    method: 'uploadpic',
    namespace: serviceAddress('/services/social-soap#uploadpic'),
    fields: [
      ['image', pendingPicture()],
      ['uuid', keptText('deviceUUID')],
    ],
  });

export const storedPicture = (file: string): string => serviceAddress(`/media/chatroom/${file}`);

const operations = {
  selectPhoto,
  onConfirm2,
  Image_capture,
  win_image_lib: keepPending,
  captureSuccess2: keepPending,
  show_image_on_box,
};

expose(operations);
