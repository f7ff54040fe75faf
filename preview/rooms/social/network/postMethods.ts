/*
 * Answers the requests about posts: the stream, single posts, likes, comments, klusters and the
 * search. Posts are one list in the network, and likes and comments are deeds whose `to` is a
 * post's id, so the records are joined from both. Follow and subscribe deeds lie in the same list
 * but point to members. Changes are made on the shared network and show in the next request that
 * reads it.
 */
import { KLUSTERS } from './content';
import type { Deed, Network, Post } from './network';
import { activity, orNull, paged, person, postRecord, remarks, streamRecord } from './records';

/** A text is the reply as it stands; anything else is sent as JSON. */
export type Methods = Record<string, (fields: Record<string, string>, network: Network) => unknown>;

export const postMethods: Methods = {
  getLatestPostsJson: ({ page }, network) =>
    paged(
      network.posts.map((post) => streamRecord(network, post)),
      page,
    ),

  // Note that `ntfCommentCheck` is turned round: 0 means that the visitor may comment, 1 that they
  // may not.
  postdetailJson({ postId, userId }, network) {
    const post = network.post(postId);
    if (!post) return { id: null };
    // Picked by name because the record holds more than this reply sends, such as `attached`, and
    // gives the type as `post_type` where this one has `posttype`.
    const { id, username, avatar, addedon, image, video, message, country_flag } = postRecord(network, post);
    const nameOf = ({ from }: Deed) => network.member(from)?.name;
    const [comments, likes] = [remarks(network, 'comment', post), remarks(network, 'like', post)];
    return {
      ...{ id, username, avatar, addedon, image, video, message, country_flag },
      posttype: post.type,
      show_flag: 0,
      like: network.holds('like', userId, post.id),
      ntfCommentCheck: mayComment(network, post, userId) ? 0 : 1,
      comments: comments.map((deed) => ({
        message: deed.message,
        addedon: deed.addedon,
        username: nameOf(deed),
      })),
      likes: orNull(likes.map((deed) => ({ addedon: deed.addedon, username: nameOf(deed) }))),
    };
  },

  savePostJson: ({ userId = '', message = '' }, network) =>
    network.publish({ author: userId, message, type: 'status', file: '' }),

  deletePostJson({ postId }, network) {
    network.posts = network.posts.filter((post) => post !== network.post(postId));
    // Likes and comments go with their post, or the activities would still list them. Follows and
    // subscriptions stay, since their `to` is a member's id and may equal the post's.
    network.deeds = network.deeds.filter(
      ({ type, to }) => to !== postId || ['follow', 'subscribe'].includes(type),
    );
  },

  likeUnlikeJson: ({ postId, userId }, network) => network.toggle('like', userId, postId),
  saveCommentJson: ({ postId = '', userId = '', comment }, network) =>
    network.note('comment', userId, postId, comment),
  report: () => 'success',

  // The id is the place in `KLUSTERS`, counted from 0, and posts name their kluster by the same
  // number.
  klusterJson: ({ page }) =>
    paged(
      KLUSTERS.map(([kluster], id) => ({ id, kluster })),
      page,
    ),
  klusterListJson: ({ klusterId, page }, network) =>
    paged(
      network.posts
        .filter((post) => post.kluster === Number(klusterId))
        .map((post) => streamRecord(network, post)),
      page,
    ),

  // The filter is a deed type such as 'like'; an empty one lets all types through.
  mystreamJson: ({ filter, page }, network) =>
    paged(
      network.deeds.filter(({ type }) => !filter || type === filter).map((deed) => activity(network, deed)),
      page,
    ),

  serachUserListJson({ search = '' }, network) {
    // An empty search fits every text, so it returns all members and all posts.
    const fits = (text: string) => text.toLowerCase().includes(search.trim().toLowerCase());
    const people = network.members.filter(({ name }) => fits(name));
    // A post also counts as found when its author's name fits, even if its message doesn't.
    const posts = network.posts.filter(
      ({ message, author }) => fits(message) || people.some(({ id }) => id === author),
    );
    return {
      user: { data: orNull(people.map((member) => person(network, member, 'userId'))) },
      post: { data: orNull(posts.map((post) => postRecord(network, post))) },
    };
  },
};

/**
 * Rule '0' admits everybody. Rule '1' admits the author and those whom the author follows or
 * subscribes to: if '3' follows '7', then '7' may comment on posts by '3', but following '3' isn't
 * enough. With another rule, or an unknown author, nobody may.
 */
function mayComment(network: Network, { author }: Post, visitor = ''): boolean {
  const rule = network.member(author)?.settings.ntf_comment;
  const isKnown = network.holds('follow', author, visitor) + network.holds('subscribe', author, visitor) > 0;
  return rule === '0' || (rule === '1' && (isKnown || author === visitor));
}
