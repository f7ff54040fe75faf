/** One post with all its comments, the box for a new one, and the people who liked. */

import { text } from '../../catalogue/quorvel_language';
import { byId } from '../../platform/elements';
import { html, type Markup, tap } from '../../platform/markup';
import { expose } from '../../platform/operations';
import { activePage } from '../../platform/pages';
import type { ServiceField } from '../../platform/service';
import { withinVisit } from '../../platform/visits';
import { appendHtml } from '../../shell/appendHtml';
import { loadScreen } from '../../shell/loadScreen';
import { sendOnce } from '../../shell/sendOnce';
import { avatar, button, card, emptyState, heading, keepingPlace, row, screen, showSaved } from '../../ui';
import { tellLost } from '../../ui/tellLost';
import { freshSuffix } from '../screenName/profileForm';
import { askWall, tell } from './identity';
import { armPoll } from './poll';
import { detailCard } from './postMarkup';
import { type Post, peopleIn, postDetailIn } from './records';

declare module '../../platform/operations' {
  interface Operations {
    Postpage_wall: typeof Postpage_wall;
    comment_wall_post: typeof comment_wall_post;
    getPeoplePostLike_postpage: typeof getPeoplePostLike_postpage;
    getPeopleCommentLike_postpage: typeof getPeopleCommentLike_postpage;
  }
}

const COMMENT_BOX = 'wall_comment';

/** The reload after a saved comment passes 1, and is drawn in place. */
export const Postpage_wall = (postId: string | number, globalbackaftercomment: 0 | 1 = 0): Promise<boolean> =>
  loadScreen({
    // The post is read from the reply before anything is drawn, so a failed load leaves the screen
    // as it was.
    load: async () => postDetailIn(await askWall('getPostDetail', [['postId', postId]]), freshSuffix()),
    failed: tellLost,
    draw(post) {
      // There are three ways to draw: into the present holder after a comment, as part of the
      // present visit when this very post is already open, and as a screen of its own otherwise.
      // Only the last one applies when the user comes from the list.
      if (globalbackaftercomment) drawInPlace(detailScreen(post));
      else if (isPostShown(postId)) withinVisit(() => show(post));
      else show(post);
    },
  });

const show = (post: Post | null): void => keepingPlace(() => appendHtml(detailScreen(post), 18, 2));

/** A like draws the post again, which must not end the wait for another one. */
const isPostShown = (postId: string | number): boolean =>
  activePage()?.querySelector<HTMLElement>(`#${COMMENT_BOX}`)?.dataset.post === String(postId);

/**
 * Without a post both the card and the comment box fall away, and an empty screen remains.
 */
const detailScreen = (post: Post | null): Markup =>
  screen({ classes: 'wall wall-detail', bottom: post && commentBox(post) }, post && detailCard(post));

/** A like draws the post again, which must not cost the comment that is being written. */
function commentBox({ id }: Post): Markup {
  // This reads the box that is still on the page, so the markup has to be built before the old
  // screen is replaced. All callers do so, as they pass `detailScreen(post)` on as a finished
  // value.
  const shown = activePage()?.querySelector<HTMLTextAreaElement>(`#${COMMENT_BOX}`);
  // Text is carried over only for the same post: what was typed under post 12 does not turn up
  // under post 15. The comparison is strict, so `id` has to be a string, like the data attribute.
  const typed = shown?.dataset.post === id && shown.value;
  const label = text.comment_walpost.trim();
  return html`<textarea id="${COMMENT_BOX}" data-post="${id}" rows="1" dir="auto" aria-label="${label}" placeholder="${label}">${typed}</textarea>
${button({ label: text.post_wallpost, tap: tap('comment_wall_post', id), compact: true })}`;
}

/** The comment goes as it was typed. */
async function comment_wall_post(postId: string | number): Promise<void> {
  const box = byId<HTMLTextAreaElement>(COMMENT_BOX);
  // Trimming serves the test alone. A box with nothing but spaces gets the message and no request,
  // as does a missing box.
  if (box?.value.trim()) await saveComment(postId, box);
  else tell(text.messagegg_walpost);
  armPoll();
}

/**
 * The key holds the post's id, so comments on two different posts are two separate sendings.
 */
const saveComment = (postId: string | number, box: HTMLTextAreaElement): Promise<boolean> =>
  sendOnce(`wall comment on ${postId}`, {
    async send(isHere) {
      await askWall('saveComment', [
        ['postId', postId],
        ['message', box.value],
      ]);
      // Also when the reload fails, the comment must not stand there to be sent again.
      box.value = '';
      // The box has to be empty by now, because the reload builds its markup through `commentBox`,
      // which would copy the sent text into the new box. If the user has left, the comment is
      // saved but nothing is drawn.
      if (isHere()) await showSaved(() => Postpage_wall(postId, 1));
    },
    failed: tellLost,
  });

/** The new comment is the last one. */
function drawInPlace(detail: Markup): void {
  // The holder of level 18, the one that `show` fills through `appendHtml`. Replacing its content
  // directly adds no further screen, and the scroll comes afterwards because the height is that of
  // the new content.
  const holder = document.getElementById('contentHolder18');
  if (holder) holder.innerHTML = detail.toString();
  const page = activePage();
  page?.scrollTo(0, page.scrollHeight);
}

const getPeoplePostLike_postpage = (_origin: 'postpage', postId: string | number): Promise<boolean> =>
  showPeople('getPeoplePostLike', ['postId', postId]);

const getPeopleCommentLike_postpage = (_origin: 'postpage', commentId: string | number): Promise<boolean> =>
  showPeople('getPeopleCommentLike', ['commentId', commentId]);

/**
 * Serves posts and comments alike: the caller gives the service's method and the one field that
 * names what was liked.
 */
const showPeople = (method: string, liked: ServiceField): Promise<boolean> =>
  loadScreen({
    load: () => askWall(method, [liked]).then(peopleIn),
    failed: tellLost,
    draw(people) {
      const rows = people.map(({ name, profileImage }) =>
        row({ lead: avatar(profileImage, { name }), title: name }),
      );
      // An empty reply is no failure: the heading stays and a note takes the place of the card.
      const list =
        rows.length > 0 ? card(rows) : emptyState({ icon: 'icon-thumbs-up', text: text.nobody_ui });
      const content = [heading(text.peoplelikegg_wallpost), list];
      // One level above the detail, which uses 18 and 2, as the detail lies one above the list
      // with 17 and 1.
      appendHtml(screen({ classes: 'wall' }, content), 19, 3);
    },
  });

expose({ Postpage_wall, comment_wall_post, getPeoplePostLike_postpage, getPeopleCommentLike_postpage });
