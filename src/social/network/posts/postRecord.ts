import { listIn } from '../../../platform/json';
import { COUNTRY } from '../frame/country';
import { partOf, type Texts, textsIn } from '../frame/service';

const FIELDS = [
  'id',
  'username',
  'avatar',
  'post_type',
  'message',
  'image',
  'video',
  'addedon',
  'attached',
  ...COUNTRY,
] as const;

/** A post, in whatever list. */
export type Post = Texts<(typeof FIELDS)[number]> & { counts: { likes: string; comments: string } | null };

/** Each list of the service names the two counts in its own way, and the search sends none. */
const COUNTS = {
  stream: ['count_like', 'count_comment'],
  own: ['likes', 'comments'],
  liked: ['count_like', 'count_comments'],
  found: null,
} as const;

export const postOf =
  (list: keyof typeof COUNTS) =>
  (record: unknown): Post => {
    const count = (key: string) => textsIn(record, [key])[key] || '0';
    const names = COUNTS[list];
    return {
      ...textsIn(record, FIELDS),
      counts: names && { likes: count(names[0]), comments: count(names[1]) },
    };
  };

export const hasMedia = ({ post_type }: Post): boolean => post_type === 'video' || post_type === 'image';

export type Comment = Texts<'id' | 'username' | 'avatar' | 'message' | 'addedon'>;

/** The comments of a post of the stream or of the post detail, and its likes, which have a name and a date only. */
export const remarksIn = (post: unknown, list: 'comments' | 'likes'): Comment[] =>
  (listIn(partOf(post, list)) ?? []).map((one) =>
    textsIn(one, ['id', 'username', 'avatar', 'message', 'addedon']),
  );
