/** One post with its comments and likes. */

import { text } from '../../../catalogue/quorvel_language';
import { all } from '../../../platform/elements';
import { type Content, html, type Markup, tap } from '../../../platform/markup';
import { expose } from '../../../platform/operations';
import { sendOnce } from '../../../shell/sendOnce';
import {
  actions,
  avatar,
  button,
  card,
  foldedName,
  foldedText,
  picture,
  row,
  showSaved,
  turn,
  turningWords,
} from '../../../ui';
import { tellLost } from '../../../ui/tellLost';
import { flag } from '../frame/country';
import {
  drawSocial,
  openSocial,
  refreshSocial,
  type SocialScreen,
  sendChange,
  stayingUndisturbed,
} from '../frame/screens';
import { askJson, askSocial, mediaAddress, member, textsIn } from '../frame/service';
import { tabControl } from '../frame/tabControl';
import { latestsocial, loadStream } from '../stream/homeStream';
import { turnLike } from '../stream/postCard';
import { type Comment, remarksIn } from './postRecord';

/**
 * `likeunlikepostpage` serves the screen of a post and `likeunlikepostpagewallpage` a card of the
 * home stream; they share the request but redraw different things.
 */
const operations = { postpage, likeunlikepostpage, likeunlikepostpagewallpage, postpagepage };
type Own = typeof operations;

declare module '../../../platform/operations' {
  interface Operations extends Own {}
}

function postpage(postId: string): Promise<void> {
  return showPost(postId);
}

/**
 * `place` lets the comment form say where it came from; a plain opening leaves it empty.
 */
export function showPost(postId: string, place: Pick<SocialScreen, 'afterForm'> = {}): Promise<void> {
  return openSocial({
    load: () => loadPost(postId),
    draw(post) {
      // A post that is gone comes back without an id. The home stream is opened in its place, and
      // `void` drops its promise, as `draw` has nothing to return.
      if (post.id === '') return void latestsocial();
      drawSocial({ ...place, subject: `post ${post.id}` }, [postBody(post), remarks(post)]);
    },
  });
}

const FIELDS = ['id', 'username', 'avatar', 'addedon', 'posttype', 'message', 'image', 'video'] as const;
const FLAGS = ['show_flag', 'country_flag', 'like', 'ntfCommentCheck'] as const;

async function loadPost(postId: string) {
  const reply = await askJson('postdetailJson', [...member(), ['postId', postId]]);
  // remarksIn gives an empty array where the reply has no list, so `remarks` can ask for the
  // length without a null check.
  const [comments, likes] = [remarksIn(reply, 'comments'), remarksIn(reply, 'likes')];
  return { ...textsIn(reply, [...FIELDS, ...FLAGS]), comments, likes };
}
/**
 * Derived from loadPost, so a name added to FIELDS or FLAGS is known to the drawing functions at
 * once.
 */
type Detail = Awaited<ReturnType<typeof loadPost>>;

const postBody = (post: Detail): Markup =>
  card([
    row({
      lead: avatar(mediaAddress(post.avatar), { name: post.username }),
      // Here 0 shows the flag, in the lists 1.
      title: html`<span class="social-line">${post.show_flag === '0' && flag(post.country_flag)}${foldedName(post.username)}</span>`,
      detail: post.addedon,
    }),
    post.posttype === 'video' &&
      html`<video class="social-media" controls playsinline preload="metadata"><source src="${mediaAddress(post.video)}" type="video/mp4"></video>`,
    post.posttype === 'image' && picture(mediaAddress(post.image), { whole: true, classes: 'social-media' }),
    html`<p class="social-message" dir="auto">${post.message}</p>`,
  ]);

function remarks(post: Detail): Markup {
  // The action row goes into both tabs, so the screen has two like buttons for one post. That is
  // why likeunlikepostpage turns all that match, not just the first.
  const list = (entries: Comment[], none: string): Content => [
    card(entries.length > 0 ? entries.map(remark) : html`<p class="quiet">${none}</p>`),
    actionRow(post),
  ];
  return tabControl([
    { label: 'Comments', content: list(post.comments, text.no_comments_there_socialapp) },
    { label: 'Likes', content: list(post.likes, text.no_likes_there_socialapp) },
  ]);
}

const remark = ({ message, addedon, username }: Comment): Markup =>
  row({
    title: foldedText(message),
    detail: html`<span class="ui-clamp"><bdi>${addedon}</bdi> ${text.by_socialapp} <b><bdi>${username}</bdi></b></span>`,
  });

/**
 * The flags are compared as text. Only '0' opens the comment form, so 1 or a missing value leads
 * to the notice; a like counts as given unless the flag is '0'.
 */
function actionRow({ id, like, ntfCommentCheck }: Detail): Markup {
  return actions(
    likeButton(id, like !== '0'),
    button({
      label: text.comment_socialapp,
      icon: 'icon-comment',
      plain: true,
      tap: ntfCommentCheck === '0' ? tap('commentpostpage', id) : tap('commentpostpagenotallowed'),
    }),
  );
}

/**
 * `data-like` carries the post id by which likeunlikepostpage finds the button after the reply.
 */
const likeButton = (postId: string, isLiked: boolean): Markup =>
  button({
    label: turningWords(isLiked, text.unlike_socialapp, text.like_socialapp),
    icon: 'icon-thumbs-up',
    plain: true,
    on: isLiked,
    tap: tap('likeunlikepostpage', postId),
    attributes: html`data-like="${postId}"`,
  });

/** The service likes what the member hasn't liked, and the other way round. Its reply tells nothing. */
const toggleLike = (postId: string) => askSocial('likeUnlikeJson', [['postId', postId], ...member()]);

/**
 * The button turns at once, and so does the card in the stream below: else another tap would take back what the member has
 * just done.
 */
async function likeunlikepostpage(postId: string): Promise<void> {
  await sendChange(
    `like ${postId}`,
    () => toggleLike(postId),
    () => {
      // The id is escaped because it becomes part of a selector, where a quotation mark would end
      // the text early.
      const buttons = all(`[data-like="${CSS.escape(postId)}"]`);
      for (const shown of buttons) turn(shown);
      // This has to follow the loop: the first button's `on` class then tells the new state, which
      // the card in the stream takes over. Without a button it is undefined.
      turnLike(postId, buttons[0]?.matches('.on'));
      // The post is loaded anew for the true counts and lists. If that fails, the turned buttons
      // stay and the error goes to the console.
      return showSaved(() => postpage(postId), console.warn);
    },
  );
}

/** The like of a card of the home stream. */
async function likeunlikepostpagewallpage(postId: string): Promise<void> {
  // Taken before the request, so that the question after the reply covers the whole wait. If the
  // member has done something else since, the stream isn't redrawn under him.
  const isUndisturbed = stayingUndisturbed();
  await sendOnce(`social like ${postId}`, {
    quiet: true,
    async send() {
      await toggleLike(postId);
      // If the new stream can't be loaded, the second function turns the card's like by itself,
      // since the service has already changed it.
      if (isUndisturbed())
        await showSaved(
          () => postpagepage(postId),
          () => turnLike(postId),
        );
    },
    failed: tellLost,
  });
}

function postpagepage(postId: string): Promise<void> {
  // The loaded post is not drawn: `draw` ignores it and loads the stream, which shows the new
  // count. The post request still comes first, and if it fails the stream is not asked for.
  return refreshSocial({ load: () => loadPost(postId), draw: () => void loadStream({ afterLike: true }) });
}

expose(operations);
