/** Sends what stands in the composer. */

import { text } from '../../catalogue/quorvel_language';
import { hide } from '../../platform/elements';
import { expose } from '../../platform/operations';
import { persistent } from '../../platform/stores';
import { type Sending, sendOnce } from '../../shell/sendOnce';
import { showSaved, toast } from '../../ui';
import { tellLost } from '../../ui/tellLost';
import type { Draft, MediaDraft } from '../composer/composer';
import { composer } from './composer';
import { askWall, tell, warnOfError } from './identity';
import { openWall } from './list';
import { armPoll } from './poll';

declare module '../../platform/operations' {
  interface Operations {
    PostUpload: typeof PostUpload;
    successFn: typeof successFn;
    successFn_image: typeof successFn_image;
  }
}

interface UploadResult {
  response: string;
}

/**
 * A photo or video may go without a caption, so only a status is checked for text. One made of
 * spaces gets the message and no request.
 */
async function PostUpload(): Promise<void> {
  const draft = composer.draft();
  if (draft.kind !== 'text') await postMedia(draft);
  else if (draft.caption.trim()) await postStatus(draft);
  else tell(text.messagefff_wallpost);
}

/**
 * "Tom & Jo" is sent as "Tom $$$ Jo". Splitting and joining keeps all three signs, whereas
 * `replaceAll` with the same text would leave only two, as it reads `$$` as one sign.
 */
const postStatus = (draft: Draft): Promise<boolean> =>
  sendPost(async (isHere) => {
    // The service turns these signs back. In a replacement text they would be a pattern.
    await askWall('savePost', [['message', draft.caption.trim().split('&').join('$$$')]]);
    // Asked after the reply has come, so it tells whether the user is still here now and not
    // whether he was when he tapped.
    await showPosted(isHere(), draft);
  });

const postMedia = (draft: MediaDraft): Promise<boolean> =>
  sendPost(async (isHere) => {
    // An upload that throws goes to `failed` in `sendPost`. A reply other than "success" is no
    // error at this point and is dealt with by the two functions below.
    const response = await composer.upload(draft);
    await (draft.kind === 'video' ? successFn : successFn_image)({ response }, isHere(), draft);
  });

/**
 * Status, photo and video share one key, so they count as the same sending.
 */
const sendPost = (send: Sending['send']): Promise<boolean> =>
  sendOnce('wall post', {
    send,
    failed(error) {
      tellLost(error);
      armPoll();
    },
  });

/** The reply to a video. */
async function successFn({ response }: UploadResult, isHere = true, draft?: Draft): Promise<void> {
  // The defaults serve a call with nothing but the reply: the user then counts as present, and
  // `clear` gets no draft.
  if (response === 'success') return showPosted(isHere, draft);
  warnOfError();
  armPoll();
  // Unlike a refused photo, a refused video loses its panel, and the kind of the next post goes
  // back to text.
  hide('video_add_wallpost');
  persistent.set('uploadtypeWallPost', 'text');
}

/** The reply to a photo. One that was refused stays for another try. */
async function successFn_image({ response }: UploadResult, isHere = true, draft?: Draft): Promise<void> {
  if (response === 'success') return showPosted(isHere, draft);
  toast(text.messagesome_wallpost);
  armPoll();
}

async function showPosted(isHere: boolean, draft?: Draft): Promise<void> {
  // Cleared even when the user has left, as the post has arrived. It has to precede `openWall`,
  // which redraws the same wall through `composer.keepingDraft`.
  composer.clear(draft);
  if (isHere) await showSaved(openWall);
}

expose({ PostUpload, successFn, successFn_image });
