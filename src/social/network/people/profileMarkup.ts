/*
 * Turns a loaded user record into the content of a profile screen: a card with picture, name,
 * buttons and three counts, and below it tabs for posts, facts, likes and comments. Nothing is
 * loaded or stored here. The caller hands in the buttons, so the own profile and that of another
 * member share one layout. Posts and likes go through compactPosts, which deals with a missing
 * list itself, while the comments get their empty state here.
 */
import { text } from '../../../catalogue/quorvel_language';
import { type Content, html, type Markup, tap } from '../../../platform/markup';
import { avatar, card, emptyState, heading, row } from '../../../ui';
import { countryLine } from '../frame/country';
import { mediaAddress } from '../frame/service';
import { tabControl } from '../frame/tabControl';
import { compactPosts } from '../posts/postRow';
import type { OwnComment, User, UserRecord } from './userRecord';

export const profileMarkup = ({ user, posts, likes, comments }: UserRecord, buttons: Markup): Content => [
  card(
    [
      avatar(mediaAddress(user.avatar), { name: user.name, size: 'large' }),
      heading(html`<bdi>${user.name}</bdi>`),
      buttons,
      counts(user),
    ],
    { classes: 'social-profile' },
  ),
  tabControl([
    { label: text.post_without_colon, icon: 'icon-play', content: compactPosts(posts) },
    { label: text.about_ui, icon: 'icon-user', content: about(user) },
    {
      label: text.likes_socialapp,
      icon: 'icon-heart',
      content: compactPosts(likes, text.nolike_found_socialapp),
    },
    {
      label: text.comments_socialapp,
      icon: 'icon-chat',
      content: comments?.map(commentRow) ?? emptyState({ icon: 'icon-chat', text: text.No_Comments_found }),
    },
  ]),
];

function counts(user: User): Markup {
  // `list` is also the name of the operation that the link calls with the member's id, so its
  // spelling, capitals included, has to stay.
  const count = (number: string, label: string, list: 'followers' | 'Following' | 'Subscribers') =>
    html`<a href="#" ${tap(list, user.userId)}><b>${number}</b> <span class="quiet">${label}</span></a>`;
  return html`<div class="social-numbers">${[
    count(user.num_followers, text.follower_without_colon_socialapp, 'followers'),
    count(user.num_following, text.following_socialapp, 'Following'),
    count(user.num_subscriber, text.subscribe_without_colon_socialapp, 'Subscribers'),
  ]}</div>`;
}

function about(user: User): Markup {
  const gender = user.gender === 'm' ? text.gender_male_socialapp : text.gender_female_socialapp;
  return card(html`<p><bdi>${user.name}</bdi> is ${gender}</p>
<p>${countryLine(user)}</p>
<p><b>${text.post_socialapp}</b> ${user.num_posts}</p>
<p><b>${text.decription_socialapp}</b><br><bdi class="social-message">${user.aboutme}</bdi></p>
<p><b>${text.member_since_socialapp}</b> <bdi>${user.addedon}</bdi></p>`);
}

/**
 * The id is that of the commented post, so a tap opens the post. The line is fixed to
 * left-to-right for its English words, and `bdi` keeps a right-to-left name from reordering them.
 */
const commentRow = ({ id, comment, comment_date, username }: OwnComment): Markup =>
  row({
    title: comment,
    detail: html`<bdi>${comment_date}</bdi><br><b class="ui-clamp" dir="ltr">on <bdi>${username}</bdi>'s post</b>`,
    tap: tap('postpage', id),
  });
