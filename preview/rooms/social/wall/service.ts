/** The stand-in service of the community wall. */
import { keepUpload, multipartFields, type PathHandler, type RoomService } from '../../../service/handlers';
import type { World } from '../../../world';
import { type Entry, type Wall, type WallPost, wallOf } from './posts';

type Fields = Record<string, string>;
/**
 * A string is sent as it stands and anything else as JSON. `device` is the id of the one asking.
 */
type Method = (wall: Wall, device: string, fields: Fields) => unknown;

const PAGE_SIZE = 4;

const methods: Record<string, Method> = {
  getUser: ({ users }, device) => ({ response: users[device] ?? { msg: 'No user found' } }),
  setUser({ users }, device, { name = '', image }) {
    // Without a new picture the former one stays, so a change of name alone doesn't lose it.
    users[device] = { name, image: image || (users[device]?.image ?? '') };
    return 'Updated';
  },
  getPosts(wall, device, { page }) {
    // Page 2 skips 4 posts and takes the next 4. A page past the end is empty and gives null as
    // its data.
    const posts = wall.posts.slice((Number(page) - 1) * PAGE_SIZE).slice(0, PAGE_SIZE);
    const data = posts.length ? posts.map((post) => postRecord(wall, device, post)) : null;
    // `page` is the number of pages, not the one asked for: 6 posts make 2.
    return { response: { count: wall.posts.length, page: Math.ceil(wall.posts.length / PAGE_SIZE), data } };
  },
  getPostDetail(wall, device, { postId }) {
    const post = withId(wall.posts, postId);
    return { response: { data: post ? postRecord(wall, device, post) : null } };
  },
  // Each `$$$` in the message is stored as `&`. Captions and comments don't go through this step.
  savePost: (wall, device, { message = '' }) => addPost(wall, device, message.replaceAll('$$$', '&')),
  saveComment(wall, by, { postId, message = '' }) {
    // For an unknown post the optional call skips its arguments as well, so no id is used up.
    withId(wall.posts, postId)?.comments.push({ id: wall.nextId++, by, message, likes: [] });
    return 'success';
  },
  saveLike: (wall, device, { postId }) => toggle(withId(wall.posts, postId), device),
  // The request names no post, so the comment is sought on the whole wall, which works because ids
  // are unique there.
  saveCommentLike: (wall, device, { commentId }) => toggle(withId(commentsOf(wall), commentId), device),
  getPeoplePostLike: (wall, _, { postId }) => likers(wall, withId(wall.posts, postId)),
  getPeopleCommentLike: (wall, _, { commentId }) => likers(wall, withId(commentsOf(wall), commentId)),
  report: () => 'success',
};

/**
 * Put in front, because paging relies on the newest being first.
 */
function addPost(wall: Wall, by: string, message: string, type = 'text', file = ''): string {
  wall.posts.unshift({ id: wall.nextId++, by, message, type, file, likes: [], comments: [] });
  return 'success';
}

/**
 * `had` is read before the list changes, so the message tells what this call did: a second call by
 * the same device takes the like away and answers 'unliked'.
 */
function toggle(entry: Entry | undefined, device: string) {
  const had = entry?.likes.includes(device);
  if (entry) entry.likes = had ? entry.likes.filter((other) => other !== device) : [...entry.likes, device];
  return { msg: had ? 'unliked' : 'liked' };
}

/**
 * A device that never set a user is still listed, but JSON drops its undefined name and picture.
 */
const likers = ({ users }: Wall, entry?: Entry) =>
  (entry?.likes ?? []).map((device) => ({ name: users[device]?.name, profileImage: users[device]?.image }));

const commentsOf = (wall: Wall) => wall.posts.flatMap(({ comments }) => comments);
/**
 * Request fields are strings and ids are numbers. A missing id becomes NaN, which equals nothing,
 * so no entry is found.
 */
const withId = <One extends Entry>(entries: One[], id?: string) =>
  entries.find((one) => one.id === Number(id));

/**
 * The part that posts and comments share. `liked` is 1 or 0 and depends on the asking device, so a
 * record can't be reused for another one.
 */
const entryRecord = ({ users }: Wall, device: string, { by, message, likes }: Entry) => ({
  user: users[by]?.name,
  profile_image: users[by]?.image,
  message,
  liked: Number(likes.includes(device)),
  count_like: likes.length,
});

/**
 * The file goes out under `video` or `image`, depending on the type; a text post also has the
 * `image` key.
 */
const postRecord = (wall: Wall, device: string, post: WallPost) => ({
  ...entryRecord(wall, device, post),
  postId: post.id,
  post_type: post.type,
  [post.type === 'video' ? 'video' : 'image']: post.file,
  count_comment: post.comments.length,
  // Without a comment the record has no list of them.
  ...(post.comments.length > 0 && {
    comments: post.comments.map((comment) => ({ id: comment.id, ...entryRecord(wall, device, comment) })),
  }),
});

/**
 * The one way into the methods, for service calls and uploads alike. It picks the wall by
 * `pageId`, so a request without one works on the wall of the empty id.
 */
function answer(method: Method | undefined, fields: Fields, world: World): string {
  const reply = method?.(wallOf(world, fields.pageId), fields.deviceId ?? '', fields);
  return typeof reply === 'string' ? reply : JSON.stringify(reply);
}

export const services: RoomService['services'] = {
  'socialwall-soap': Object.fromEntries(
    Object.entries(methods).map(([name, method]) => [
      name,
      (fields: Fields, world: World) => answer(method, fields, world),
    ]),
  ),
};

/** The file's address becomes the field `image`. */
const withFile =
  (method: Method | undefined): PathHandler =>
  (body, world, _query, _path, bytes) => {
    const fields = Object.fromEntries(multipartFields(body));
    const path = keepUpload(world, bytes, fields.type === 'video' ? 'mp4' : 'jpg');
    // Comes after the spread, so the stored file's address wins over a sent field called `image`.
    // `setUser` takes it as the picture, `savepostvideo` as the post's file.
    return answer(method, { ...fields, image: `http://${world.host}/${path}` }, world);
  };

export const paths: RoomService['paths'] = {
  'socialwall/set-user': withFile(methods.setUser),
  'socialwall/savepostvideo': withFile((wall, device, { caption = '', type, image }) =>
    addPost(wall, device, caption, type, image),
  ),
};
