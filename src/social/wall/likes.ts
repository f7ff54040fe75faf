/** A like is a toggle that the service keeps: every tap is sent, and the reply tells which way it went. */

import { all, byId } from '../../platform/elements';
import { expose } from '../../platform/operations';
import { stayingHere } from '../../platform/visits';
import { showSaved, turn } from '../../ui';
import { tellLost } from '../../ui/tellLost';
import { Postpage_wall } from './detail';
import { askWall } from './identity';
import { armPoll } from './poll';
import { KEY_SEPARATOR } from './postMarkup';
import { isLikedIn } from './records';

declare module '../../platform/operations' {
  interface Operations extends OwnOperations {}
}

type OwnOperations = typeof operations;
type Id = string | number;

/** A post can be drawn twice, so a control hands itself over. The count that it shows is the one that counts. */
const like_post_wall = (postId: Id, _count?: number, control = byId(String(postId))): Promise<void> =>
  likeInList(togglePost(postId), control);

const like_comment_wall = (key: string, _count?: number, control = byId(key)): Promise<void> =>
  likeInList(toggleComment(key.split(KEY_SEPARATOR)[1] ?? ''), control);

async function likeInList(toggle: Promise<boolean | null>, control: HTMLElement | null): Promise<void> {
  const liked = await toggle;
  armPoll();
  if (liked !== null) markLike(control, liked);
}

/** On the detail the count is a control of its own, behind the icon. */
const markLike = (control: HTMLElement | null | undefined, liked: boolean): void =>
  turn(control, liked, control?.parentElement);

const like_post_wall_postpage = (postId: Id, control?: HTMLElement): Promise<void> =>
  likeOnDetail(togglePost(postId), postId, String(postId), control);

const like_comment_wall_postpage = (commentId: Id, postId: Id, control?: HTMLElement): Promise<void> =>
  likeOnDetail(toggleComment(commentId), postId, postId + KEY_SEPARATOR + commentId, control);

/** The list below has a control of its own for the same like, by the id `inList`. */
async function likeOnDetail(
  toggle: Promise<boolean | null>,
  postId: Id,
  inList: string,
  control?: HTMLElement,
): Promise<void> {
  const isHere = stayingHere();
  const liked = await toggle;
  if (liked === null) return;
  for (const shown of [control, ...all(`.wall-list #${CSS.escape(inList)}`)]) markLike(shown, liked);
  if (isHere()) await showSaved(() => Postpage_wall(postId), console.warn);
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
