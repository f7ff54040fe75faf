import { capture, chooseFromLibrary, type PickedFile } from '../platform/capture';
import { removeDirectory, upload, writeFile } from '../platform/files';
import { hostRequest, toaster } from '../platform/host';
import { expose } from '../platform/operations';
import { keptText, persistent } from '../platform/stores';
import './sessionKeys';

declare module '../platform/operations' {
  interface Operations {
    goToNativeForRotation: typeof goToNativeForRotation;
  }
}

declare module '../platform/host' {
  interface HostMethods {
    /** The path of an upright copy of the photo. */
    CheckIamgeOrientation(path: string): string;
  }
  interface HostRequests {
    /** The camera has brought the status bar back. */
    'hidestatusbar:': true;
  }
}

declare module '../platform/stores' {
  interface PersistentKeys {
    /** The photo to upload next. */
    local_imageURI: string;
    /** "image" once a photo was chosen. */
    uploadtype: string;
  }
}

export const NO_PICTURE = 'images/no-profile-img.png';

const QUALITY = 50;
const DIRECTORY = 'profilePicture';

/** The photos of this run by their paths, for pages that may not show the phone's files. */
const picked = new Map<string, string>();

/** What shows a picture of the user: the stored one, unless another is given. */
export const profilePicture = (picture = keptText('uProfilePic')): string =>
  picked.get(picture) ?? (picture || NO_PICTURE);

/** The path of a new photo; it rejects when the user leaves the camera. Hand it to `afterCamera`. */
export const takePhoto = (): Promise<string> => capture('image', QUALITY).then(keep);

export const choosePhoto = (): Promise<string> => chooseFromLibrary('image', QUALITY).then(keep);

/** What follows every photo of the camera; the path of its upright copy. */
export function afterCamera(path: string): string {
  setTimeout(hostRequest, 100, 'hidestatusbar:');
  const upright = goToNativeForRotation(path);
  const shown = picked.get(path);
  if (shown) picked.set(upright, shown);
  return upright;
}

/** A host that can't turn the photo leaves it as it is. */
export const goToNativeForRotation = (path: string): string => toaster.CheckIamgeOrientation(path) || path;

/** Sends a photo as a user's picture; the text of the reply. */
export const uploadProfilePicture = (
  address: string,
  file: string,
  fields: Record<string, string | null>,
): Promise<string> => upload(address, { file, name: 'profile_pic.jpg', type: 'image/jpeg', fields });

/** Only the last photo stays in the phone's files: the next sign-in brings the service's copy anyway. */
async function keep({ file, address }: PickedFile): Promise<string> {
  await removeDirectory(DIRECTORY).catch(() => {});
  const path = await writeFile(`${DIRECTORY}/${Date.now()}.jpg`, file).catch(() => address);
  picked.set(path, address);
  return path;
}

/** Makes a photo the one to upload next. */
export const setPendingPhoto = (path: string): void => persistent.set('local_imageURI', path);

expose({ goToNativeForRotation });
