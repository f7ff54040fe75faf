/** The replies of the wall's service, with nothing missing and every value of one type. */
import { isRecord, listIn, words } from '../../platform/json';
import type { PostPage } from '../postPages';

export interface Comment {
  id: string;
  user: string;
  profile_image: string;
  message: string;
  liked: boolean;
  count_like: number;
}

export interface Post extends Comment {
  /** "video", "image"; anything else is a status. */
  post_type: string;
  image: string;
  video: string;
  count_comment: number;
  comments: Comment[];
}

export interface PostList extends PostPage<Post> {
  /** Of the whole wall. */
  count: number;
}

export interface WallUser {
  /** Only when the service gives no user. */
  msg: string | null;
  image: string;
  name: string;
}

type Members = Record<string, unknown>;

/** The readers throw at a reply that is not theirs. Every person's picture gets the suffix. */
export function postListIn(reply: string, suffix = ''): PostList {
  const { count, page, data } = responseIn(reply);
  return {
    count: whole(count),
    pages: whole(page),
    posts: (listIn(data) ?? []).map((one) => postIn(one, suffix)),
  };
}

export function postDetailIn(reply: string, suffix: string): Post | null {
  const { data } = responseIn(reply);
  return isRecord(data) ? postIn(data, suffix) : null;
}

export function wallUserIn(reply: string): WallUser {
  const { msg, image, name } = responseIn(reply);
  return { msg: msg === undefined ? null : words(msg), image: words(image), name: words(name) };
}

export function peopleIn(reply: string): { name: string; profileImage: string }[] {
  return (listIn(JSON.parse(reply)) ?? []).map((one) => ({
    name: words(one.name),
    profileImage: words(one.profileImage),
  }));
}

/** Any word but "liked" says that the like was taken back. */
export function isLikedIn(reply: string): boolean {
  const { msg } = JSON.parse(reply);
  if (msg === undefined) throw new Error('The reply to a like has no word');
  return msg === 'liked';
}

const postIn = (record: Members, suffix: string): Post => ({
  ...commentIn(record, suffix),
  id: words(record.postId),
  post_type: words(record.post_type),
  image: words(record.image),
  video: words(record.video),
  count_comment: whole(record.count_comment),
  comments: (listIn(record.comments) ?? []).map((comment) => commentIn(comment, suffix)),
});

const commentIn = (record: Members, suffix: string): Comment => ({
  id: words(record.id),
  user: words(record.user),
  profile_image: words(record.profile_image) && words(record.profile_image) + suffix,
  message: words(record.message),
  liked: Number(record.liked ?? 0) !== 0,
  count_like: whole(record.count_like),
});

function responseIn(reply: string): Members {
  const { response } = JSON.parse(reply);
  if (!isRecord(response)) throw new Error('The reply of the wall has no response');
  return response;
}

const whole = (value: unknown): number => Number.parseInt(words(value), 10) || 0;
