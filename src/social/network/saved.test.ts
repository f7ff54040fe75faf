/*
 * Checks that a change which reached the service is never reported as failed merely because the
 * request for the next screen fails. One parametrised test runs over a table: it opens the screen,
 * makes the follow-up request answer with status 500, sends the change, and waits until that
 * request has gone out. Then it looks at the toasts, the dialogs and the button.
 */
import { expect, test } from 'vitest';
import { until } from '../../../test/phone';
import { fill, openAsNora, seen, sent, wordsOf } from '../../../test/rooms/network';
import { all } from '../../platform/elements';
import { call } from '../../platform/operations';

/**
 * Read when the like is sent, not when the table is built, because no card exists before the app
 * has started.
 */
const card = () => seen('.social-post')[0]?.id ?? '';
const notices = () => all('.ui-toast').map((notice) => notice.textContent);

interface Change {
  open?(): unknown;
  send(): unknown;
  /** The request of the screen that would show the change. */
  lost: string;
  notice?: string;
  /** What its button says then. */
  button?: [selector: string, label: string];
}

const CHANGES: Record<string, Change> = {
  'a status': {
    open: () => fill('captionnnWallPost_social', 'Hello'),
    send: () => call('upload'),
    lost: 'getLatestPostsJson',
    notice: 'successfully Uploaded!',
  },
  'a comment': {
    open() {
      call('commentpostpage', '1');
      fill('socialComment', 'Yes');
    },
    send: () => call('Savecommentpostpage', '1'),
    lost: 'postdetailJson',
    notice: 'Done. It will show here later.',
  },
  'the like of a card': {
    send: () => call('likeunlikepostpagewallpage', card()),
    lost: 'postdetailJson',
    button: ['.social-actions > :first-child', '4 UnLike'],
  },
  'the like of a post': {
    open: () => call('postpage', '1'),
    send: () => call('likeunlikepostpage', '1'),
    lost: 'postdetailJson',
    button: ['[data-like]', 'Unlike'],
  },
  'a follow': {
    open: () => call('userProfile', '502'),
    send: () => call('followuser', '502'),
    lost: 'userProfileJson',
    button: ['#userprofile_follow .ui-btn', 'Following'],
  },
  'a follow of everybody': {
    open: () => call('whotofollow'),
    send: () => call('followAll', '1002,502'),
    lost: 'featuredJson',
    button: ['.social-person .ui-btn', 'Following'],
  },
};

test.each(Object.entries(CHANGES))(
  'No failure is told of %s that was saved, though the screen is lost that would show it',
  async (_, { open, send, lost, notice, button }) => {
    const phone = await openAsNora();
    await open?.();
    // Planned after `open`, which may use the same method and must still succeed.
    phone.plan({ method: lost, status: 500 });
    // The opening of the screen may already have sent this request, so the test waits for the
    // count to grow, not for a first request.
    const before = sent(phone, lost).length;
    await send();
    await until('the lost request', () => sent(phone, lost).length > before);
    if (notice) await until('the notice', () => notices().length > 0);
    if (button) await until('the button', () => wordsOf(button[0])[0] === button[1]);
    // Compares the whole list of toasts, so an extra failure notice beside the expected one breaks
    // the test too.
    expect([notices(), phone.dialogs()]).toEqual([notice ? [notice] : [], []]);
  },
);
