/*
 * Answers the requests about members: following and subscribing, lists of people, profiles and
 * settings. Each method takes the request's fields, which are strings, and the shared network,
 * which it reads or changes in place. Relations are looked up as deeds in that network, while
 * names, addresses and settings sit on the member objects. The builders from `records` shape what
 * goes out, so the methods mostly select, sort and page. A method returns either a finished text
 * or a value that is later turned into JSON.
 */
import { COUNTRIES } from './content';
import type { Network, Post } from './network';
import type { Methods } from './postMethods';
import { countOf, countryOf, countsOf, orNull, paged, person, postRecord, suggestion } from './records';

/**
 * The reply is stringified here already, so it goes out with its quotes, as `"follow"` or
 * `"unfollow"`. A bare string would be sent without them.
 */
const toggle =
  (type: 'follow' | 'subscribe'): Methods[string] =>
  ({ userId, friendId }, network) =>
    JSON.stringify(network.toggle(type, userId, friendId) ? type : `un${type}`);

/** Those at the other end of the relations in which the member is `end`. */
const related =
  (type: 'follow' | 'subscribe', end: 'from' | 'to'): Methods[string] =>
  ({ userId = '' }, network) => {
    // The computed key picks the side to search and the map reads the opposite one. With `end` as
    // 'to' and member '7' it finds the deeds that point to '7' and collects their `from`, which
    // are the followers. The ids only filter the member list, so the people come in the network's
    // order and not in the order of the deeds.
    const ids = network.find(type, { [end]: userId }).map((deed) => deed[end === 'to' ? 'from' : 'to']);
    return orNull(
      network.members.filter(({ id }) => ids.includes(id)).map((member) => person(network, member, 'id')),
    );
  };

export const peopleMethods: Methods = {
  friendUnfriendJson: toggle('follow'),
  subscribeUnsubscribeJson: toggle('subscribe'),
  getFollowerUserJson: related('follow', 'to'),
  getFollowingUserJson: related('follow', 'from'),
  getSubscriberUserJson: related('subscribe', 'to'),

  followallJson({ userId = '', friendIds = '' }, network) {
    // An existing follow is skipped, so it isn't noted twice. Unlike the toggle this only adds:
    // sending the same list again unfollows nobody.
    for (const id of friendIds.split(','))
      if (!network.holds('follow', userId, id)) network.note('follow', userId, id);
  },

  featuredJson: ({ userId, page }, network) =>
    paged(
      network.members.map((member) => suggestion(network, member, userId)),
      page,
    ),

  top100usersJson({ filter, country, page }, network) {
    // The cast checks nothing. The value has to be the name of a count in the person record,
    // because the sort below subtracts these fields, largest first.
    const count = (filter || 'followers') as 'followers' | 'subscribers' | 'posts';
    // Compares the number kept on the member, not the country's name. Without a country everybody
    // stays in.
    const people = network.members.filter((member) => !country || member.country === country);
    return paged(
      people.map((member) => person(network, member, 'userId')).sort((a, b) => b[count] - a[count]),
      page,
    );
  },

  // Ids start at 1 because `countryOf` looks a country up at its number minus one. The order of
  // `COUNTRIES` therefore can't change without changing the country of existing members.
  getCountryListJson: () => COUNTRIES.map(([[country]], n) => ({ id: n + 1, country })),

  // The profile shown comes first and the viewer second; only `followed` and `subscribed` depend
  // on the viewer.
  userProfileJson: ({ userId, profileId }, network) => userRecord(network, profileId, userId),

  editprofile({ userId }, network) {
    // For an unknown member all seven are undefined, and the JSON reply is an empty object.
    const { name, gender, birthdate, country, phone, about_me, avatar } = network.member(userId) ?? {};
    return { name, gender, birthdate, country, phone, about_me, avatar };
  },
  saveprofile({ userId, name, gender, birthdate, country, phone, about_me }, network) {
    // A field absent from the request overwrites the kept value with undefined, so callers send
    // the whole form. The avatar isn't part of it and comes by the upload path.
    Object.assign(network.member(userId) ?? {}, { name, gender, birthdate, country, phone, about_me });
    return 'success';
  },

  userProfileSettingJson({ userId }, network) {
    const member = network.member(userId);
    return member ? { username: member.name, email: member.email, ...member.settings } : null;
  },
  // `Object.assign` returns its target, so the reply is the full settings and not just the changed
  // one.
  messageSettingJson: ({ userId, fieldname = '', value }, network) =>
    Object.assign(network.member(userId)?.settings ?? {}, { [fieldname]: value }),
  emailSettingJson: ({ userId, follow, subscribe, posts, likePosts }, network) =>
    Object.assign(network.member(userId)?.settings ?? {}, {
      mail_them_when_follow: follow,
      mail_them_when_subscribe: subscribe,
      mail_them_when_comment_on_posts: posts,
      mail_them_when_like_posts: likePosts,
    }),
  accountSettingJson({ userId, username, email }, network) {
    // The member's own entry is left out, otherwise saving an unchanged name or address would be
    // refused. If both are taken, the name is reported, as it is checked first.
    const others = network.members.filter(({ id }) => id !== userId);
    if (others.some(({ name }) => name === username)) return 'Username already exist';
    if (others.some((other) => other.email === email)) return 'Email already exist';
    Object.assign(network.member(userId) ?? {}, { name: username, email });
    return 'success';
  },
};

/**
 * Builds the whole profile: the person, their posts, the posts they liked and the comments they
 * wrote. An unknown id gives an empty object, and each empty list becomes null. In the comments,
 * `id` is the post's and `username` is the post's author, not the commenter.
 */
function userRecord(network: Network, id = '', viewer = '') {
  const member = network.member(id);
  if (!member) return {};
  const { country, country_flag } = countryOf(member);
  const counts = countsOf(network, id);
  const likes = (post: Post) => countOf(network, 'like', post);
  const comments = (post: Post) => countOf(network, 'comment', post);
  const own = network.posts.filter(({ author }) => author === id);
  // Goes through the posts and not through the like deeds, so the result keeps the order of the
  // stream.
  const liked = network.posts.filter((post) => network.holds('like', id, post.id));
  return {
    user: {
      userId: Number(id),
      name: member.name,
      avatar: member.avatar,
      gender: member.gender,
      country,
      country_flag,
      aboutme: member.about_me,
      addedon: '2024-03-09',
      num_posts: counts.posts,
      num_followers: counts.followers,
      num_following: network.find('follow', { from: id }).length,
      num_subscriber: counts.subscribers,
      followed: network.holds('follow', viewer, id),
      subscribed: network.holds('subscribe', viewer, id),
    },
    posts: orNull(
      own.map((post) => ({ ...postRecord(network, post), likes: likes(post), comments: comments(post) })),
    ),
    likes: orNull(
      liked.map((post) => ({
        ...postRecord(network, post),
        count_like: likes(post),
        count_comments: comments(post),
      })),
    ),
    comments: orNull(
      network.find('comment', { from: id }).map(({ to, message, addedon }) => ({
        id: to,
        comment: message,
        comment_date: addedon,
        username: network.member(network.post(to)?.author)?.name,
      })),
    ),
  };
}
