/** A new post, from the composer of the home stream or from the upload screen. */

import { text } from '../../../catalogue/quorvel_language';
import { tap } from '../../../platform/markup';
import { call, expose } from '../../../platform/operations';
import { persistent } from '../../../platform/stores';
import { sendOnce } from '../../../shell/sendOnce';
import { actions, button, card, showSaved, toast } from '../../../ui';
import { tellLost } from '../../../ui/tellLost';
import type { Draft } from '../../composer/composer';
import { captionBox, panel, preview } from '../../composer/composerMarkup';
import type { Captured } from '../../composer/table';
import { tell, warn } from '../frame/alerts';
import { drawSocial } from '../frame/screens';
import { askSocial, member } from '../frame/service';
import { composer } from './composerTable';

/**
 * This table is built before the functions below are reached, which works because function
 * declarations are hoisted. The image and video entries hand a different kind to the same
 * composer, and both kinds share successFn_social for the reply.
 */
const operations = {
  upload,
  capturepage,
  select_for_status_update_social: (): void => composer.show('text'),
  select_for_post_upload_social: (): void => composer.show('choice'),

  image_upload: (): void => composer.askSource('image'),
  onConfirm2_social: (button: number): Promise<void> => composer.openSource('image', button),
  Image_capture_social: (): Promise<void> => composer.openCamera('image'),
  win_image_lib_social: (address: string): void => composer.chosen('image', address),
  captureSuccess2_social: (files: Captured): void => composer.captured('image', files),
  show_image_on_box_social: (): void => composer.show('image'),
  successFn_social_image: successFn_social,

  confirm_box: (): void => composer.askSource('video'),
  onConfirm: (button: number): Promise<void> => composer.openSource('video', button),
  video_capture: (): Promise<void> => composer.openCamera('video'),
  win_video_lib: (address: string): void => composer.chosen('video', address),
  captureSuccess: (files: Captured): void => composer.captured('video', files),
  show_video_on_box: (): void => composer.show('video'),
  successFn_social,
};
/**
 * An interface can't extend a typeof expression directly, so the type needs a name first. A new
 * entry in the table is then typed as an operation without being declared again.
 */
type Own = typeof operations;

declare module '../../../platform/operations' {
  interface Operations extends Own {}
}

const NO_CAPTION = {
  text: 'alert_msg_addtext_toupload_socialapp',
  image: 'alert_msg_addtext_toupload_image_socialapp',
  video: 'alert_msg_addtext_toupload_video_socialapp',
} as const;

async function upload(): Promise<void> {
  // Read once, before any waiting. The same draft goes to composer.clear afterwards, so that what
  // is written while the post is on its way can be told from what was sent.
  const draft = composer.draft();
  // Only this check trims. The caption itself is sent as typed, with its leading spaces.
  if (draft.caption.trim() === '') return tell(text[NO_CAPTION[draft.kind]]);
  await sendOnce('social post', {
    async send(isHere) {
      // Arguments are evaluated in order, so isHere() is asked after the upload has ended and
      // tells where the member is then, not where the upload began.
      if (draft.kind !== 'text')
        return successFn_social({ response: await composer.upload(draft) }, isHere(), draft);
      await askSocial('savePostJson', [...member(), ['message', draft.caption, 'cdata']]);
      // A status has had no word of success yet, so the toast gives it if the stream doesn't come.
      // For media the alert came first, and a lost stream is only logged.
      showPosted(isHere(), draft, () => toast(text.alert_msg_successfully_uploaded_socialapp));
    },
    failed: tellLost,
  });
}

/**
 * The defaults serve a call by name with nothing but the reply. A refusal returns before
 * showPosted, so the composer isn't cleared and the member can try again.
 */
function successFn_social({ response }: { response: string }, isHere = true, draft?: Draft): void {
  if (response !== 'success') return warn(text.alert_msg_some_error_occured_socialapp);
  if (isHere) tell(text.alert_msg_successfully_uploaded_socialapp);
  showPosted(isHere, draft, console.warn);
}

/** `lost` tells of the success when the stream doesn't come. */
function showPosted(isHere: boolean, draft: Draft | undefined, lost: (error: unknown) => unknown): void {
  // Clearing comes before the stream is loaded, and also happens when the member has moved on.
  // Only the change of screen depends on isHere.
  composer.clear(draft);
  if (isHere) showSaved(() => call('indexsocial'), lost);
}

/** The upload screen: one caption for every kind of post. */
function capturepage(): void {
  persistent.set('uploadtype', '');
  const form = [
    panel('video', undefined, [preview('video', 'video_add')]),
    panel('image', undefined, [preview('image', 'image_add')]),
    captionBox('captionnn', text.caption_ui, text.caption_ui),
    button({ label: 'Save', tap: tap('upload') }),
    actions(
      button({ label: 'Image Upload', icon: 'icon-picture', plain: true, tap: tap('image_upload') }),
      button({
        label: text.vedio_upload_socialapp,
        icon: 'icon-video',
        plain: true,
        tap: tap('confirm_box'),
      }),
    ),
  ];
  drawSocial({}, card(form, { classes: 'composer' }));
}

expose(operations);
