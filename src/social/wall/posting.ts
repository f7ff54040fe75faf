/** Sends what stands in the composer. */
import { text } from '../../catalogue/quorvel_language';
import { all, hide } from '../../platform/elements';
import { expose } from '../../platform/operations';
import { persistent } from '../../platform/stores';
import { errorFn } from '../../shell/alerts';
import { sendOnce } from '../../shell/sendOnce';
import type { MediaDraft } from '../composer/composer';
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

export async function PostUpload(): Promise<void> {
  const draft = composer.draft();
  if (draft.kind !== 'text') await postMedia(draft);
  else if (draft.caption.trim()) await postStatus(draft.caption.trim());
  else tell(text.messagefff_wallpost);
}

const postStatus = (status: string): Promise<boolean> =>
  sendOnce('wall post', {
    async send(isHere) {
      // The service turns these signs back. In a replacement text they would be a pattern.
      await askWall('savePost', [['message', status.split('&').join('$$$')]]);
      if (isHere()) await showPosted();
    },
    failed: armPoll,
  });

const postMedia = (draft: MediaDraft): Promise<boolean> =>
  sendOnce('wall post', {
    async send(isHere) {
      const response = await composer.upload(draft);
      if (isHere()) await (draft.kind === 'video' ? successFn : successFn_image)({ response });
    },
    failed: errorFn,
  });

/** The reply to a video. */
export async function successFn({ response }: UploadResult): Promise<void> {
  if (response === 'success') return showPosted();
  warnOfError();
  armPoll();
  hide('video_add_wallpost');
  persistent.set('uploadtypeWallPost', 'text');
}

/** The reply to a photo. One that was refused stays for another try. */
export async function successFn_image({ response }: UploadResult): Promise<void> {
  if (response === 'success') return showPosted();
  armPoll();
}

/** The composer is emptied first: should the reload fail, it must not offer the same post again. */
function showPosted(): Promise<void> {
  for (const box of all('.wall-list .composer textarea'))
    if (box instanceof HTMLTextAreaElement) box.value = '';
  composer.show('text');
  return openWall();
}

expose({ PostUpload, successFn, successFn_image });
