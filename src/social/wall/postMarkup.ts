/** A post as the list and the detail show it. All that users have written is text, never markup. */
import { text } from '../../catalogue/quorvel_language';
import { type Content, html, type Markup, tap, thisElement } from '../../platform/markup';
import { avatar, button, card, foldedText, icon, iconButton, picture, turningCount } from '../../ui';
import type { Comment, Post } from './records';

/** Between the parts of a control's key. */
export const KEY_SEPARATOR = '$$$';
/**
 * With six comments the list shows the first five and a button for the rest; with five there is no
 * button.
 */
const COMMENTS_IN_LIST = 5;

/** In the list the like and its count are one control, and the comments lead to the detail. */
export function listCard(post: Post): Markup {
  // Shared by the comment control and the button below the comments, so both lead to the same
  // detail.
  const open = tap('Postpage_wall', post.id);
  const comments = post.comments.slice(0, COMMENTS_IN_LIST).map((comment) => {
    // Post 12 and comment 7 give `12$$$7`. The tap handler in likes.ts splits this key to get the
    // comment's id, and a like on the detail rebuilds it to find this control, so both sides must
    // keep the same order.
    const key = post.id + KEY_SEPARATOR + comment.id;
    const controls = [
      countedLike(comment, key, tap('like_comment_wall', key, comment.count_like, thisElement)),
      reportControl('reportcomment', 'staticText', comment),
    ];
    return commentLine(comment, controls);
  });
  // The post's own like control has the bare post id as its id, which likes.ts looks up in the
  // same way.
  const controls = [
    countedLike(post, post.id, tap('like_post_wall', post.id, post.count_like, thisElement)),
    iconButton({ icon: 'icon-comment', label: commentCount(post), text: commentCount(post), tap: open }),
    reportControl('reportpost', 'staticText', post),
  ];
  const hasMore = post.comments.length > COMMENTS_IN_LIST;
  const viewAll = hasMore && button({ label: text.viewall_wallpost, tap: open, plain: true });
  return postCard(post, controls, [comments, viewAll], foldedText);
}

/** On the detail the icon likes, and the count opens the people who did. */
export function detailCard(post: Post): Markup {
  // The like icons get no id here, as the list below may hold the same post with its ids. They
  // hand themselves over through `thisElement` instead.
  const comments = post.comments.map((comment) =>
    commentLine(comment, [
      likeIcon(comment, tap('like_comment_wall_postpage', comment.id, post.id, thisElement)),
      likers(comment, tap('getPeopleCommentLike_postpage', 'postpage', comment.id)),
      reportControl('reportcommentPostPage', 'staticTextPostPage', comment),
    ]),
  );
  const controls = [
    likeIcon(post, tap('like_post_wall_postpage', post.id, thisElement)),
    likers(post, tap('getPeoplePostLike_postpage', 'postpage', post.id)),
    html`<span class="wall-count">${icon('icon-comment')}${commentCount(post)}</span>`,
    reportControl('reportpostPostPage', 'staticTextPostPage', post),
  ];
  return postCard(post, controls, comments);
}

/** How a text stands on a screen: on its own page whole. */
type Words = typeof foldedText;

/**
 * Takes the same arguments as `foldedText`, so `contentOf` can call either without knowing which
 * screen it draws for.
 */
const wholeText: Words = (words, { head, classes } = {}) =>
  html`<p class="${classes}" dir="auto">${head}${words}</p>`;

/**
 * The list passes `foldedText`; the detail leaves `words` out and so shows the post's text whole.
 */
function postCard(post: Post, controls: Markup[], comments: Content, words = wholeText): Markup {
  const { kind, body } = contentOf(post, words);
  return card(
    html`<header class="ui-line">${avatar(post.profile_image, { name: post.user })}
<div class="ui-grow ui-clamp"><bdi>${post.user}</bdi> <span class="quiet">${kind.trimStart()}</span></div></header>
${body}<div class="wall-controls">${controls}</div>${comments}`,
    { classes: 'wall-post' },
  );
}

function contentOf({ post_type, message, image, video }: Post, words: Words) {
  const said = words(message, { classes: 'wall-words' });
  // A photo or video without a message gets no heading at all, rather than an empty one.
  const caption = message && html`<h3>${said}</h3>`;
  if (post_type === 'video') {
    // With `preload="none"` a list full of videos asks the browser not to fetch them before they
    // are played.
    const player = html`<video controls playsinline preload="none"><source src="${video}" type="video/mp4"></video>`;
    return { kind: text.postedvideo_walpost, body: html`${caption}${player}` };
  }
  if (post_type === 'image') {
    const photo = picture(image, { tap: tap('openLargeImage', image) });
    return { kind: text.postedphoto_wallpost, body: html`${caption}${photo}` };
  }
  // Any other type ends up here and is shown as a status, with its text as the body and not as a
  // heading.
  return { kind: text.postedstatus_wallpost, body: said };
}

/**
 * Comments are folded on both screens, also on the detail, where the post itself stands whole.
 */
const commentLine = ({ profile_image, user, message }: Comment, controls: Markup[]): Markup =>
  html`<div class="wall-comment">${avatar(profile_image, { name: user, size: 'small' })}<div class="ui-grow">
${foldedText(message, { classes: 'wall-words', head: html`<bdi>${user}</bdi> ` })}<div class="wall-controls">${controls}</div></div></div>`;

/**
 * Posts are passed here as well as comments; only the like's state and its count are read.
 */
const likeCount = ({ liked, count_like }: Comment): Markup =>
  turningCount(liked, count_like, text.llike_wallpost);
/**
 * Number and word are joined without a space, so any gap has to come from the text itself. The
 * comment box trims this same text for its label.
 */
const commentCount = (post: Post): string => `${post.count_comment}${text.comment_walpost}`;

/**
 * With `counted` the icon, the count and the id form one control, as in the list. Without it the
 * icon stands alone and `likers` shows the count beside it.
 */
const likeIcon = ({ liked }: Comment, like: Markup, counted?: { id: string; text: Markup }): Markup =>
  iconButton({
    ...counted,
    icon: 'icon-thumbs-up',
    label: text.llike_wallpost.trim(),
    on: liked,
    tap: like,
    classes: 'wall-like',
  });

const countedLike = (liked: Comment, id: string, like: Markup): Markup =>
  likeIcon(liked, like, { id, text: likeCount(liked) });

/**
 * Shows the same turning count as the list, but its tap opens the people and does not toggle the
 * like.
 */
const likers = (liked: Comment, open: Markup): Markup =>
  html`<button type="button" class="ui-icon-btn wall-likers" ${open}><span class="ui-icon-text">${likeCount(liked)}</span></button>`;

function reportControl(
  operation: 'reportpost' | 'reportcomment' | 'reportpostPostPage' | 'reportcommentPostPage',
  prefix: string,
  { id }: Comment,
): Markup {
  // The prefix keeps the two screens apart: post 12 has `staticText$$$12` in the list and
  // `staticTextPostPage$$$12` on the detail. The same key is the element's id and the operation's
  // first argument.
  const key = prefix + KEY_SEPARATOR + id;
  const label = text.rreportabuse_wallpost;
  const report = tap(operation, key, thisElement);
  return iconButton({ id: key, icon: 'icon-flag', label, text: label, tap: report, classes: 'wall-report' });
}
