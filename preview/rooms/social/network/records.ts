/** The forms in which the stand-in service sends members, posts and activities. */
import { COUNTRIES } from './content';
import type { Deed, Member, Network, Post } from './network';

/** Small, so that the demo's few posts fill several pages. */
const PAGE = 5;

export function paged<Entry>(all: Entry[], page = '1') {
  return {
    count: all.length,
    pagesize: PAGE,
    data: orNull(all.slice((Number(page) - 1) * PAGE, Number(page) * PAGE)),
  };
}

export const orNull = <Entry>(list: Entry[]): Entry[] | null => (list.length > 0 ? list : null);

export function countryOf(member: Member | undefined) {
  const name = COUNTRIES[Number(member?.country) - 1]?.[0][0] ?? '';
  return { show_flag: name ? 1 : 0, country: name, country_flag: name && `/flags/${member?.country}.svg` };
}

/** The follow lists have the member's number under another name than all the other lists. */
export const person = (network: Network, member: Member, key: 'id' | 'userId') => ({
  [key]: Number(member.id),
  name: member.name,
  avatar: member.avatar,
  ...countryOf(member),
  ...countsOf(network, member.id),
});

export const countsOf = (network: Network, id: string) => ({
  followers: network.find('follow', { to: id }).length,
  subscribers: network.find('subscribe', { to: id }).length,
  posts: network.posts.filter((post) => post.author === id).length,
});

export const suggestion = (network: Network, member: Member, viewer = '') => ({
  userId: Number(member.id),
  name: member.name,
  avatar: member.avatar,
  ...countryOf(member),
  followed: network.holds('follow', viewer, member.id),
});

/** What all lists of posts send. Each has the two counts under names of its own. */
export function postRecord(network: Network, post: Post, slash: '' | '/' = '/') {
  const { id, type, message, addedon, file } = post;
  const author = network.member(post.author);
  return {
    id,
    username: author?.name,
    avatar: author?.avatar,
    post_type: type,
    message,
    addedon,
    image: file && slash + (type === 'video' ? 'images/vimeo_Pic.png' : file),
    video: type === 'video' ? slash + file : '',
    attached: file ? '1' : '0',
    ...countryOf(author),
  };
}

/** In the stream and in a kluster: paths without the leading "/", and no `comments` where there are none. */
export const streamRecord = (network: Network, post: Post) => ({
  ...postRecord(network, post, ''),
  count_like: countOf(network, 'like', post),
  count_comment: countOf(network, 'comment', post),
  comments:
    orNull(
      remarks(network, 'comment', post).map(({ id, from, message }) => ({
        id,
        username: network.member(from)?.name,
        avatar: network.member(from)?.avatar,
        message,
      })),
    ) ?? undefined,
});

export const countOf = (network: Network, type: 'comment' | 'like', post: Post): number =>
  remarks(network, type, post).length;

/** The comments or the likes of a post, the oldest first. */
export const remarks = (network: Network, type: 'comment' | 'like', post: Post): Deed[] =>
  network.find(type, { to: post.id }).reverse();

export function activity(network: Network, { type, from, to, addedon }: Deed) {
  const actor = network.member(from);
  const post = type === 'follow' || type === 'subscribe' ? undefined : network.post(to);
  const other = network.member(post?.author ?? to);
  const { show_flag, country_flag } = countryOf(actor);
  return {
    stream_type: type,
    from_name: actor?.name,
    from_avatar: actor?.avatar,
    show_flag,
    from_country_flag: country_flag,
    post_id: post?.id,
    post: post?.message,
    streamUser: other?.name,
    streamUser_id: other?.id,
    addedon,
  };
}
