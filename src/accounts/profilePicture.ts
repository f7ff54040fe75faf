import { removeDirectory, upload, writeFile } from '../platform/files';
import { toaster } from '../platform/host';
import { expose } from '../platform/operations';
import { keptText } from '../platform/stores';
import { type PickedFile, pictureFrom } from '../ui/pictureQuestion';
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
}

declare module '../platform/stores' {
  interface PersistentKeys {
    /** The photo to upload next. */
    local_imageURI: string;
    /** "image" once a photo was chosen. */
    uploadtype: string;
  }
}

const NO_PICTURE = 'images/no-profile-img.png';

const DIRECTORY = 'profilePicture';

/** The photos of this run by their paths, for pages that may not show the phone's files. */
const picked = new Map<string, string>();

/** What shows a picture of the user: the stored one, unless another is given. */
export const profilePicture = (picture = keptText('uProfilePic')): string =>
  picked.get(picture) ?? (picture || NO_PICTURE);

/** The path of a new photo, for an answer to the picture question: 1 is the camera, 2 the library. None when it is left. */
export async function photoFrom(button: number, directory = DIRECTORY): Promise<string | undefined> {
  const photo = await pictureFrom(button);
  return photo && keepPhoto(photo, directory);
}

/** The path of the upright copy of a camera's photo. */
export function uprightPhoto(path: string): string {
  const upright = goToNativeForRotation(path);
  const shown = picked.get(path);
  if (shown) picked.set(upright, shown);
  return upright;
}

/** A host that can't turn the photo leaves it as it is. */
const goToNativeForRotation = (path: string): string => toaster.CheckIamgeOrientation(path) || path;

/** Sends a photo as a user's picture; the text of the reply. */
export const uploadProfilePicture = (
  address: string,
  file: string,
  fields: Record<string, string | null>,
): Promise<string> => upload(address, { file, name: 'profile_pic.jpg', type: 'image/jpeg', fields });

/** Writes a photo to the phone's files; its path. Only the last one stays there: the service has the earlier ones. */
export async function keepPhoto({ file, address }: PickedFile, directory: string): Promise<string> {
  await removeDirectory(directory).catch(() => {});
  const path = await writeFile(`${directory}/${Date.now()}.jpg`, file).catch(() => address);
  picked.set(path, address);
  return path;
}

expose({ goToNativeForRotation });
