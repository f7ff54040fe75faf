import { capture, chooseFromLibrary, type PickedFile } from '../platform/device/capture';
import { hostRequest } from '../platform/host';

export type { PickedFile };

declare module '../platform/host' {
  interface HostRequests {
    /** The camera has brought the phone's status bar back. */
    'hidestatusbar:': true;
  }
}

/** Asks where a picture shall come from. */
export interface PictureQuestion {
  message: string;
  title: string;
  /** "Camera,Gallery", with or without a third button that cancels. */
  labels: string;
}

/** Small enough for a bad network; drawing a picture anew also turns it upright. */
export const PICTURE_QUALITY = 50;

/** The picture for an answer to that question: 1 is the camera, 2 the library. Nothing for any other, or without a picture. */
export async function pictureFrom(
  button: number,
  medium: 'image' | 'video' = 'image',
): Promise<PickedFile | undefined> {
  if (button !== 1 && button !== 2) return undefined;
  const picked = await (button === 1 ? capture : chooseFromLibrary)(medium, PICTURE_QUALITY).catch(
    () => undefined,
  );
  if (picked && button === 1 && medium === 'image') hideStatusBarSoon();
  return picked;
}

/** Once the camera or the library has given the screen back. */
export const hideStatusBarSoon = (): void => void setTimeout(() => hostRequest('hidestatusbar:'), 100);
