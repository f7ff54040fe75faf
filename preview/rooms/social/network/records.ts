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

function countryOf(member: Member | undefined) {
  const name = COUNTRIES[Number(member?.country) - 1]?.[0][0] ?? '';
  return { show_flag: name ? 1 : 0, country: name, country_flag: name && `/flags/${member?.country}.svg` };
}

export function person(network: Network, member: Member, viewer = '') {
  const { id, name, avatar } = member;
  return {
    id,
    userId: Number(id),
    name,
    avatar,
    ...countryOf(member),
    followers: network.find('follow', { to: id }).length,
    subscribers: network.find('subscribe', { to: id }).length,
    posts: network.posts.filter((post) => post.author === id).length,
    followed: network.holds('follow', viewer, id),
    subscribed: network.holds('subscribe', viewer, id),
  };
}

/** The stream and the klusters send the paths of photos and videos without the leading "/". */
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
    count_like: network.find('like', { to: id }).length,
    count_comment: network.find('comment', { to: id }).length,
    ...countryOf(author),
  };
}

/** The comments or the likes of a post, the oldest first. */
export const remarks = (network: Network, type: 'comment' | 'like', post: Post) =>
  orNull(
    network
      .find(type, { to: post.id })
      .reverse()
      .map(({ id, from, message, addedon }) => {
        const { name: username, avatar } = network.member(from) ?? {};
        return { id, username, avatar, message, addedon };
      }),
  );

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
