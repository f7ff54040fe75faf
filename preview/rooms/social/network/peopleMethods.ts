import { COUNTRIES } from './content';
import type { Network } from './network';
import type { Methods } from './postMethods';
import { orNull, paged, person, postRecord } from './records';

const toggle =
  (type: 'follow' | 'subscribe'): Methods[string] =>
  ({ userId, friendId }, network) =>
    JSON.stringify(network.toggle(type, userId, friendId) ? type : `un${type}`);

/** Those at the other end of the relations in which the member is `end`. */
const related =
  (type: 'follow' | 'subscribe', end: 'from' | 'to'): Methods[string] =>
  ({ userId = '' }, network) => {
    const ids = network.find(type, { [end]: userId }).map((deed) => deed[end === 'to' ? 'from' : 'to']);
    return orNull(
      network.members.filter(({ id }) => ids.includes(id)).map((member) => person(network, member)),
    );
  };

export const peopleMethods: Methods = {
  friendUnfriendJson: toggle('follow'),
  subscribeUnsubscribeJson: toggle('subscribe'),
  getFollowerUserJson: related('follow', 'to'),
  getFollowingUserJson: related('follow', 'from'),
  getSubscriberUserJson: related('subscribe', 'to'),

  followallJson({ userId = '', friendIds = '' }, network) {
    for (const id of friendIds.split(','))
      if (!network.holds('follow', userId, id)) network.note('follow', userId, id);
  },

  featuredJson: ({ userId, page }, network) =>
    paged(
      network.members.map((member) => person(network, member, userId)),
      page,
    ),

  top100usersJson({ filter, country, page }, network) {
    const count = (filter || 'followers') as 'followers' | 'subscribers' | 'posts';
    const people = network.members.filter((member) => !country || member.country === country);
    return paged(
      people.map((member) => person(network, member)).sort((a, b) => b[count] - a[count]),
      page,
    );
  },

  getCountryListJson: () => COUNTRIES.map(([[country]], n) => ({ id: n + 1, country })),

  userProfileJson: ({ userId, profileId }, network) => userRecord(network, profileId, userId),

  editprofile: ({ userId }, network) => network.member(userId) ?? null,
  saveprofile({ userId, name, gender, birthdate, country, phone, about_me }, network) {
    Object.assign(network.member(userId) ?? {}, { name, gender, birthdate, country, phone, about_me });
    return 'success';
  },

  userProfileSettingJson({ userId }, network) {
    const member = network.member(userId);
    return member ? { username: member.name, email: member.email, ...member.settings } : null;
  },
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
    const others = network.members.filter(({ id }) => id !== userId);
    if (others.some(({ name }) => name === username)) return 'Username already exist';
    if (others.some((other) => other.email === email)) return 'Email already exist';
    Object.assign(network.member(userId) ?? {}, { name: username, email });
    return 'success';
  },
};

function userRecord(network: Network, id = '', viewer = '') {
  const member = network.member(id);
  if (!member) return {};
  const facts = person(network, member, viewer);
  const posts = network.posts.map((post) => ({ ...postRecord(network, post), author: post.author }));
  const comments = network.find('comment', { from: id }).map(({ to, message, addedon }) => ({
    id: to,
    comment: message,
    comment_date: addedon,
    username: posts.find((post) => String(post.id) === to)?.username,
  }));
  const own = posts.filter(({ author }) => author === id);
  const liked = posts.filter((post) => network.holds('like', id, post.id));
  return {
    user: {
      ...facts,
      gender: member.gender,
      aboutme: member.about_me,
      addedon: '2024-03-09',
      num_posts: facts.posts,
      num_followers: facts.followers,
      num_following: network.find('follow', { from: id }).length,
      num_subscriber: facts.subscribers,
    },
    posts: orNull(own.map((post) => ({ ...post, likes: post.count_like, comments: post.count_comment }))),
    likes: orNull(liked.map((post) => ({ ...post, count_comments: post.count_comment }))),
    comments: orNull(comments),
  };
}
