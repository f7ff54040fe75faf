/*
 * Sets up the one composer through which a member writes a status or posts a picture or video. The
 * shared `Composer` class gets everything particular to this network from here: the ids of its
 * elements, the operations behind its buttons, the storage keys and the upload path. The ids and
 * operation names are also used from outside, so a change here has to be made there as well.
 */
import { text } from '../../../catalogue/quorvel_language';
import { tap } from '../../../platform/markup';
import { keptText, persistent } from '../../../platform/stores';
import { fail } from '../../../shell/alerts';
import { Composer } from '../../composer/composer';
import { sourceQuestion } from '../frame/alerts';

declare module '../../../platform/stores' {
  interface PersistentKeys {
    /** The video that was picked last for a post of the social network. */
    local_mediaFiles: string;
  }
}

export const composer = new Composer({
  ids: {
    statusTab: 'updatestatus_social',
    mediaTab: 'addphotovideo_social',
    choice: 'photo_video_selection_social',
    text: { panel: 'textUploadWall_social', caption: 'captionnnWallPost_social' },
    image: {
      panel: 'image_add_wallPost_social',
      caption: 'captionnnWallPost_image_social',
      preview: 'image_add_wallPost_show_social',
    },
    video: {
      panel: 'video_add_wallpost_social',
      caption: 'captionnnWallPost_video_social',
      preview: 'video_add_wallPost_show_social',
    },
  },
  taps: {
    statusTab: tap('select_for_status_update_social'),
    mediaTab: tap('select_for_post_upload_social'),
    image: tap('image_upload'),
    video: tap('confirm_box'),
    post: tap('upload'),
  },
  // A function, so that the catalogue is read when the texts are needed and not when the module
  // loads.
  texts: () => ({
    statusTab: 'Update Status',
    mediaTab: 'Add Photo/Video',
    image: 'Upload Image',
    video: 'Upload Video',
    post: 'Post',
    imagePlaceholder: text.captionnnWallPost_image_social_saysomething_socialapp,
    videoPlaceholder: text.captionnnWallPost_image_social_saysomething_video_socialapp,
  }),
  keys: { kind: 'uploadtype', image: 'local_imageURI', video: 'local_mediaFiles' },
  question: sourceQuestion,
  videoSeconds: 10,
  upright: true,
  // True for a picture from the camera alone; videos and pictures from any other source leave the
  // bar.
  hidesStatusBar: (medium, source) => medium === 'image' && source === 'camera',
  nothingPicked: fail,
  uploadPath: '/socialnetwork/upload-video',
  // Read anew at each call, because the member may change while this one composer lives on.
  uploadFields: () => ({ appId: persistent.get('applicationID'), userId: keptText('userid') }),
});
