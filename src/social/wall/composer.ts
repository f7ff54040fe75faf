/** The wall's own ids, texts and ways in the composer that it shares with the social network. */
import { text } from '../../catalogue/quorvel_language';
import { tap } from '../../platform/markup';
import { expose } from '../../platform/operations';
import { Composer } from '../composer/composer';
import type { Captured } from '../composer/table';
import { uploadFields } from './identity';
import { fail_wallpost, sourceQuestion } from './profilePicture';

/**
 * The operations' types are taken from the object at the end of the module, so an entry added
 * there is declared here as well and needs no second list.
 */
declare module '../../platform/operations' {
  interface Operations extends OwnOperations {}
}

type OwnOperations = typeof operations;

declare module '../../platform/stores' {
  interface PersistentKeys {
    /** What the next post on the wall is: "text", "image" or "video". */
    uploadtypeWallPost: string;
    /** The photo and the video that were picked last for a post. */
    local_imageURI_wallPost_post: string;
    local_mediaFiles_WallPost: string;
  }
}

/**
 * The two media go through the same `Composer` code and differ only in the ids, texts and store
 * keys given here. The names under `taps` are plain operation names: four of them are exposed
 * below, while `PostUpload` is exposed by posting.ts.
 */
export const composer: Composer = new Composer({
  ids: {
    statusTab: 'updatestatus',
    mediaTab: 'addphotovideo',
    choice: 'photo_video_selection',
    text: { panel: 'textUploadWall', caption: 'captionnnWallPost' },
    image: {
      panel: 'image_add_wallPost',
      caption: 'captionnnWallPost_image',
      preview: 'image_add_wallPost_show',
    },
    video: {
      panel: 'video_add_wallpost',
      caption: 'captionnnWallPost_video',
      preview: 'video_add_wallPost_show',
    },
  },
  taps: {
    statusTab: tap('select_for_status_update'),
    mediaTab: tap('select_for_post_upload'),
    image: tap('select_for_img_post_upload'),
    video: tap('select_for_video_post_upload'),
    post: tap('PostUpload'),
  },
  // A function, so the texts are read when the composer asks for them and not once as this module
  // loads.
  texts: () => ({
    statusTab: text.updatestatus_walpost,
    mediaTab: text.addphotovideo_wallpost,
    image: text.uploadimage_wallpoast,
    video: text.uploadvideo_wallpost,
    post: text.post_wallpost,
    imagePlaceholder: `${text.saysomethingimage_wallpost}...`,
    videoPlaceholder: `${text.saysomething_wallpost}...`,
  }),
  keys: {
    kind: 'uploadtypeWallPost',
    image: 'local_imageURI_wallPost_post',
    video: 'local_mediaFiles_WallPost',
  },
  question: sourceQuestion,
  videoSeconds: 30,
  upright: false,
  // True for a video from either source, but for a photo only when it comes from the library.
  hidesStatusBar: (medium, source) => medium === 'video' || source === 'library',
  nothingPicked: fail_wallpost,
  uploadPath: '/socialwall/savepostvideo',
  uploadFields,
});

/**
 * Each medium has the same steps: ask for the source, open it by the number of the pressed button,
 * then take what came back. The library hands over one path, which goes to `chosen`; the camera
 * hands over a `Captured` value, which goes to `captured`. Keep each pair with its own medium, as
 * nothing but the first argument tells them apart.
 */
const operations = {
  select_for_status_update: (): void => composer.show('text'),
  select_for_post_upload: (): void => composer.show('choice'),

  select_for_img_post_upload: (): void => composer.askSource('image'),
  onConfirm_img_for_post_upload: (button: number): Promise<void> => composer.openSource('image', button),
  Image_capture_post_upload: (): Promise<void> => composer.openCamera('image'),
  win_lib_image_post_upload: (path: string): void => composer.chosen('image', path),
  captureSuccess_img_post_upload: (files: Captured): void => composer.captured('image', files),
  show_image_on_box_wallpost_post: (): void => composer.show('image'),

  select_for_video_post_upload: (): void => composer.askSource('video'),
  onConfirm_video_for_post_upload: (button: number): Promise<void> => composer.openSource('video', button),
  video_capture_post_upload: (): Promise<void> => composer.openCamera('video'),
  win_lib_video_post_upload: (path: string): void => composer.chosen('video', path),
  captureSuccess_video_post_upload: (files: Captured): void => composer.captured('video', files),
  show_video_on_box_wallPost: (): void => composer.show('video'),
};

expose(operations);
