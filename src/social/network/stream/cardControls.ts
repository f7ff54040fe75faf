/** What the controls of a card do that lead to no other screen. */
import { showPictures } from '../../../media/photo/viewer';
import { all } from '../../../platform/elements';
import { toaster } from '../../../platform/host';
import { expose } from '../../../platform/operations';
import { appIdField } from '../../../platform/service';
import { sendChange } from '../frame/screens';
import { askSocial, userId } from '../frame/service';
import { dropCard } from './homeStream';

const operations = {
  openLargeImageSocial,
  videocall,
  deletepost_social,
  deletepost_social_delete,
  // Both kinds of report differ only in the type sent and in the class of the controls that get
  // marked.
  reportpost_social: (controlId: string): Promise<void> => report('post', controlId),
  reportcomment_social: (controlId: string): Promise<void> => report('comment', controlId),
};
type Own = typeof operations;

declare module '../../../platform/operations' {
  interface Operations extends Own {}
}

declare module '../../../platform/host' {
  interface HostMethods {
    /** Plays the video of a post. */
    liveVideoPlayMethodSocial(address: string): void;
  }
}

function openLargeImageSocial(url: string): void {
  showPictures([url]);
}

function videocall(url: string): void {
  toaster.liveVideoPlayMethodSocial(url);
}

/**
 * The id is the part after the first `$$$`: `x$$$12` gives 12. Without the separator the result is
 * empty text.
 */
const idIn = (controlId: string): string => controlId.split('$$$')[1] ?? '';

/**
 * Only this way asks first; `deletepost_social_delete` deletes without a question, for callers
 * that need none.
 */
async function deletepost_social(controlId: string): Promise<void> {
  if (window.confirm('Are you sure you wish to delete this post ? '))
    await deletepost_social_delete(controlId);
}

async function deletepost_social_delete(controlId: string): Promise<void> {
  const id = idIn(controlId);
  await sendChange(`delete ${id}`, async () => {
    const reply = await askSocial('deletePostJson', [appIdField(), ['postId', id]]);
    // Comes after the awaited reply, so a request that throws leaves the card in the stream.
    dropCard(id);
    return reply;
  });
}

async function report(type: 'post' | 'comment', controlId: string): Promise<void> {
  const id = idIn(controlId);
  const send = () => askSocial('report', [userId(), appIdField(), ['reportId', id], ['reportType', type]]);
  // The key holds type and id, which keeps a post and a comment with the same number apart.
  await sendChange(`report ${type} ${id}`, send, () => {
    for (const control of all(`.social .report-${type}`))
      if (control.id === controlId) control.classList.add('on');
  });
}

expose(operations);
