/*
 * Draws the form for a comment on a post, holds its text to 200 characters and sends it. The post
 * id travels in the tap of "Save", while the text stays in the field until then. After a
 * successful save the field is emptied and the post is shown again, so a second "Save" finds
 * nothing to send.
 */
import { text } from '../../../catalogue/quorvel_language';
import { byId, fieldValue } from '../../../platform/elements';
import { html, on, tap } from '../../../platform/markup';
import { expose } from '../../../platform/operations';
import { alertPopUp } from '../../../shell/alerts';
import { button, heading, showSaved } from '../../../ui';
import { tell } from '../frame/alerts';
import { drawSocial, sendChange } from '../frame/screens';
import { askSocial, member } from '../frame/service';
import { showPost } from './postDetail';

const operations = { commentpostpage, commentpostpagenotallowed, on_comment, Savecommentpostpage };
type Own = typeof operations;

declare module '../../../platform/operations' {
  interface Operations extends Own {}
}

const FIELD = 'socialComment';
const LONGEST = 200;

function commentpostpage(postId: string): void {
  const hint = text.add_comment_socialapp;
  drawSocial({}, [
    heading('Comment'),
    html`<textarea id="${FIELD}" dir="auto" placeholder="${hint}" aria-label="${hint}" ${on('input', 'on_comment')}></textarea>`,
    button({ label: 'Save', tap: tap('Savecommentpostpage', postId) }),
  ]);
}

function commentpostpagenotallowed(): void {
  tell(text.alert_not_allowed_comment_socialapp);
}

/** Follows every input, since a pasted or dictated text comes without keys. No emoji is cut in half. */
function on_comment(): void {
  const field = byId<HTMLTextAreaElement>(FIELD);
  // Spreading splits by code points: 201 emoji of two units each have a `length` of 402 but count
  // as 201 here, and the cut leaves 200 whole ones.
  const signs = [...(field?.value ?? '')];
  if (!field || signs.length <= LONGEST) return;
  // A value set by script fires no input event, so this does not call the function again.
  field.value = signs.slice(0, LONGEST).join('');
  alertPopUp('Sorry', `You have exceeded the maximum number of ${LONGEST} characters in this field`);
}

async function Savecommentpostpage(postId: string): Promise<void> {
  const comment = fieldValue(FIELD);
  // Trimming is for this check alone. The comment is sent with its spaces, as ' Yes ' and not
  // 'Yes'.
  if (comment.trim() === '') return tell(text.alert_enter_comment_socialapp);
  const save = () => askSocial('saveCommentJson', [['postId', postId], ...member(), ['comment', comment]]);
  // The key names the post, and the last function runs after the service has taken the comment, so
  // a failed send leaves the text in the field.
  await sendChange(`comment on ${postId}`, save, () => {
    // Should the post not load, "Save" must not send the comment again.
    const field = byId<HTMLTextAreaElement>(FIELD);
    if (field) field.value = '';
    return showSaved(() => showPost(postId, { afterForm: `#${FIELD}` }));
  });
}

expose(operations);
