/*
 * Loads a profile with one request and splits the reply into the texts of the user and three
 * lists. The field names below serve twice: they pick what is read from the reply, and the types
 * are derived from them, so a new field needs one entry.
 */
import { askJson, entriesIn, member, partOf, type Texts, textsIn } from '../frame/service';
import { type Post, postOf } from '../posts/postRecord';

const FACTS = [
  'userId',
  'name',
  'avatar',
  'gender',
  'country',
  'country_flag',
  'aboutme',
  'addedon',
] as const;
const COUNTS = [
  'num_posts',
  'num_followers',
  'num_following',
  'num_subscriber',
  'followed',
  'subscribed',
] as const;

/** `id` and `username` are those of the post that was commented on. */
const COMMENT = ['id', 'comment', 'comment_date', 'username'] as const;

export type User = Texts<(typeof FACTS | typeof COUNTS)[number]>;
export type OwnComment = Texts<(typeof COMMENT)[number]>;

export interface UserRecord {
  user: User;
  /**
   * Null, not an empty array, is what makes the tabs of the profile show their notice.
   */
  posts: Post[] | null;
  likes: Post[] | null;
  comments: OwnComment[] | null;
}

export async function loadUserRecord(profileId: string): Promise<UserRecord> {
  // `member()` says who asks and `profileId` whose profile is wanted; for the own profile they are
  // the same member.
  const reply = await askJson('userProfileJson', [...member(), ['profileId', profileId]]);
  return {
    user: textsIn(partOf(reply, 'user'), [...FACTS, ...COUNTS]),
    posts: entriesIn(partOf(reply, 'posts'), postOf('own')),
    likes: entriesIn(partOf(reply, 'likes'), postOf('liked')),
    comments: entriesIn(partOf(reply, 'comments'), (one) => textsIn(one, COMMENT)),
  };
}
