/** A like is a toggle that the service keeps: every tap is sent, and the reply tells which way it went. */

import { byId } from '../../platform/elements';
import { expose } from '../../platform/operations';
import { stayingHere } from '../../platform/visits';
import { tellLost } from '../../ui/tellLost';
import { Postpage_wall } from './detail';
import { askWall } from './identity';
import { armPoll, drawn } from './poll';
import { KEY_SEPARATOR, likeCount } from './postMarkup';
import { type Comment, isLikedIn } from './records';

declare module '../../platform/operations' {
  interface Operations extends OwnOperations {}
}

type OwnOperations = typeof operations;
type Id = string | number;

/** A post can be drawn twice, so a control hands itself over. The count that it shows is the one that counts. */
function like_post_wall(postId: Id, _count?: number, control = byId(String(postId))): Promise<void> {
  const kept = drawn.profile.filter(({ id }) => id === String(postId));
  return likeInList(togglePost(postId), control, kept);
}

function like_comment_wall(key: string, _count?: number, control = byId(key)): Promise<void> {
  const [, commentId = ''] = key.split(KEY_SEPARATOR);
  const kept = drawn.profile.flatMap(({ comments }) => comments).filter(({ id }) => id === commentId);
  return likeInList(toggleComment(commentId), control, kept);
}

async function likeInList(toggle: Promise<boolean | null>, control: HTMLElement | null, kept: Comment[]) {
  const liked = await toggle;
  armPoll();
  const shown = control?.querySelector('.ui-icon-text');
  if (liked === null || !control || !shown) return;
  const before = Number.parseInt(shown.textContent ?? '', 10) || 0;
  const count_like = Math.max(0, before + (liked ? 1 : -1));
  shown.textContent = likeCount(count_like);
  control.classList.toggle('on', liked);
  control.setAttribute('aria-pressed', String(liked));
  // "Show more" draws the kept posts again.
  for (const record of kept) Object.assign(record, { liked, count_like });
}

const like_post_wall_postpage = (postId: Id): Promise<void> => likeOnDetail(togglePost(postId), postId);

const like_comment_wall_postpage = (commentId: Id, postId: Id): Promise<void> =>
  likeOnDetail(toggleComment(commentId), postId);

async function likeOnDetail(toggle: Promise<boolean | null>, postId: Id): Promise<void> {
  const isHere = stayingHere();
  if ((await toggle) !== null && isHere()) await Postpage_wall(postId);
}

const togglePost = (postId: Id) => standingAfter(askWall('saveLike', [['postId', postId]]));
const toggleComment = (commentId: Id) =>
  standingAfter(askWall('saveCommentLike', [['commentId', commentId]]));

/** Whether the like stands now; null without a reply that can be read. */
const standingAfter = (reply: Promise<string>): Promise<boolean | null> =>
  reply.then(isLikedIn).catch((error) => {
    tellLost(error);
    return null;
  });

const operations = { like_post_wall, like_comment_wall, like_post_wall_postpage, like_comment_wall_postpage };

expose(operations);
