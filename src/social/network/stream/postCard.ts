/*
 * Builds the card of one post as markup from a parsed post and its comments, and later turns the
 * like wording of a card that is already on the screen. The parts are joined in postCard, and the
 * controls carry the id of their post or comment into the operation that a tap starts. The card's
 * own id is the post's id, and turnLike depends on that to find the card again.
 */
import { text } from '../../../catalogue/quorvel_language';
import { all } from '../../../platform/elements';
import { html, type Markup, tap } from '../../../platform/markup';
import { avatar, button, card, foldedText, icon, iconButton, picture, row } from '../../../ui';
import { turningCount, turnWords } from '../../../ui/turning';
import { mediaAddress } from '../frame/service';
import { isOwnName } from '../people/memberName';
import type { Comment, Post } from '../posts/postRecord';

const SHOWN_COMMENTS = 5;

export const postCard = (post: Post, comments: Comment[], onFirstPage: boolean): Markup =>
  card(
    [
      headLine(post),
      foldedText(post.message, { classes: 'social-message' }),
      media(post),
      actionRow(post, onFirstPage),
      comments.slice(0, SHOWN_COMMENTS).map(commentLine),
      comments.length > SHOWN_COMMENTS &&
        button({ label: text.social_view_all_socialapp, plain: true, tap: tap('postpage', post.id) }),
    ],
    { id: post.id, classes: 'social-post' },
  );

function headLine({ id, username, avatar: path, post_type }: Post): Markup {
  // A type other than video or image counts as a status. For such a post media gives false, so the
  // card has no picture or film.
  const kind = post_type === 'video' ? 'video' : post_type === 'image' ? 'photo' : 'status';
  // Three dollar signs are literal and the fourth opens the substitution, so post 7 gets
  // staticTextdelete$$$7. The same text is the button's id and the operation's argument.
  const control = `staticTextdelete$$$${id}`;
  return row({
    lead: avatar(mediaAddress(path), { name: username }),
    title: username,
    detail: `posted a new ${kind}`,
    end:
      isOwnName(username) &&
      iconButton({
        id: control,
        icon: 'icon-trash',
        label: text.delete_ui,
        tap: tap('deletepost_social', control),
      }),
  });
}

function media({ post_type, image, video }: Post): Markup | false {
  const [photo, film] = [mediaAddress(image), mediaAddress(video)];
  if (post_type === 'image')
    return picture(photo, { classes: 'social-media', tap: tap('openLargeImageSocial', photo) });
  return (
    post_type === 'video' &&
    html`<button type="button" class="social-media social-film" aria-label="${text.play_ui}" ${tap('videocall', film)}>${icon('icon-play')}</button>`
  );
}

function actionRow({ id, post_type, counts }: Post, onFirstPage: boolean): Markup {
  // The count is compared as a text. A video with '3' likes starts as '3 UnLike' on the first page
  // but as '3 Like' on a later one, and an image starts with ' Like' on either.
  const isLiked = onFirstPage && post_type === 'video' && counts?.likes !== '0';
  const likes = turningCount(isLiked, `${counts?.likes}`, ' UnLike', ' Like');
  return html`<div class="social-actions">${countControl('icon-thumbs-up', likes, tap('likeunlikepostpagewallpage', id))}
${countControl('icon-comment', html`<bdi>${counts?.comments} Comment</bdi>`, tap('postpage', id))}${reportControl('post', id)}</div>`;
}

const countControl = (name: string, words: Markup, action: Markup): Markup =>
  iconButton({ icon: name, label: '', text: words, tap: action });

/**
 * For a like that was saved while the stream isn't loaded anew: the card says the opposite of what it has said, unless that
 * is `isLiked` already.
 */
export function turnLike(id: string, isLiked?: boolean): void {
  // The id comes from the service and can hold quotes, which would end the attribute value early
  // if they weren't escaped.
  for (const card of all(`.social-post[id="${CSS.escape(id)}"]`)) {
    const saysLiked = card.querySelector('[data-turned]')?.textContent.endsWith(' UnLike');
    // Without isLiked, both true and false differ from undefined, so the words turn. With isLiked
    // true, a card that ends in ' UnLike' already is left alone.
    if (saysLiked !== isLiked) turnWords(card);
  }
}

const commentLine = ({ id, username, avatar: path, message }: Comment): Markup =>
  html`<div class="social-comment">${avatar(mediaAddress(path), { name: username, size: 'small' })}
<div class="ui-grow">${foldedText(message, { head: html`<b>${username}</b> ` })}${reportControl('comment', id)}</div></div>`;

/** A post and a comment can have the same number, and so their controls the same id: the class tells them apart. */
function reportControl(of: 'post' | 'comment', id: string): Markup {
  const control = `staticText$$$${id}`;
  return iconButton({
    id: control,
    classes: `report-${of}`,
    icon: 'icon-flag',
    label: 'Report Abuse',
    text: 'Report Abuse',
    tap: tap(`report${of}_social`, control),
  });
}
