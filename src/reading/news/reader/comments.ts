/** An article's comments: anybody reads them, a signed-in reader writes one. They are plain text both ways. */
import { text } from '../../../catalogue/quorvel_language';
import { textIn } from '../../../platform/definition';
import { byId } from '../../../platform/elements';
import { type Content, html, type Markup, tap } from '../../../platform/markup';
import { expose } from '../../../platform/operations';
import { keptText, persistent } from '../../../platform/stores';
import { alertPopUp } from '../../../shell/alerts';
import { loadScreen } from '../../../shell/loadScreen';
import { sendOnce } from '../../../shell/sendOnce';
import { avatar, backButton, button, foldedName, foldedText, moduleHeader, showSaved } from '../../../ui';
import { resetNewsHeader, showNews } from '../frame';
import { askNews, paperFields, recordsIn } from '../service';
import { paper } from '../state';
import { hasReader } from './account';

declare module '../../../platform/operations' {
  interface Operations {
    getComment: typeof getComment;
    cmnt_header: typeof cmnt_header;
    show_getComment: typeof show_getComment;
    getCommentDetails: typeof getCommentDetails;
    show_cmnt_list: typeof show_cmnt_list;
    done_Post_Comment: typeof done_Post_Comment;
  }
}

/** The button below an article. */
function getComment(footerButton: HTMLElement): Promise<void> {
  // The heading is stored because show_getComment gets only the id and reads the heading from
  // there, also when it is called after a sign-in or after a comment was sent.
  persistent.set(
    'news_heading',
    footerButton.closest('.news-detail')?.querySelector('h2')?.textContent ?? '',
  );
  return show_getComment(footerButton.dataset.id ?? '');
}

/**
 * Without a reader nothing is loaded here: hasReader has already opened the sign-in and noted
 * 'comment' as the place to return to.
 */
export async function show_getComment(newsId: string): Promise<void> {
  if (hasReader('comment')) await loadComments(newsId, keptText('news_heading'), getCommentDetails);
}

/** The button of the toolbar. */
export const cmnt_header = (newsId: string, heading: string) => loadComments(newsId, heading, show_cmnt_list);

/**
 * Both views ask for the same list and differ only in the function that draws it.
 */
const loadComments = (newsId: string, heading: string, show: typeof show_cmnt_list) =>
  loadScreen({
    quiet: true,
    load: () => askNews('commentList', [['newsId', newsId], ...paperFields()]),
    draw: (reply) => show(newsId, reply, heading),
  });

function getCommentDetails(newsId: string, replyText: string, heading: string): void {
  const label = text.postcommenthere_new;
  // done_Post_Comment finds the field by the id 'text', so the two must change together.
  const field = html`<textarea id="text" rows="5" dir="auto" placeholder="${label}" aria-label="${label}"></textarea>`;
  showComments(replyText, heading, field, tap('done_Post_Comment', newsId));
}

/**
 * The list alone, without a field. Its button leads to show_getComment, which draws the form, or
 * the sign-in first; the heading has to be stored before that.
 */
function show_cmnt_list(newsId: string, replyText: string, heading: string): void {
  persistent.set('news_heading', heading);
  showComments(replyText, heading, '', tap('show_getComment', newsId));
}

function showComments(reply: string, heading: string, field: Content, post: Markup): void {
  // With no comments the service answers with this sentence instead of records. The comparison is
  // exact, so the spelling must stay as the service sends it.
  const comments = reply === 'no comments avalaible' ? [] : recordsIn(reply, 'commentList', 'commentDetail');
  showNews(4, [
    moduleHeader({
      classes: 'newsHeader',
      start: backButton({ classes: 'back-btn', tap: tap('onBackKeyDown') }),
    }),
    html`<section class="news-section"><div class="page-text-news"><div id="news_heading_text" class="detail-news">
<h4 dir="auto">${heading}</h4><div class="news-text">${field}</div>
${button({ classes: 'post-comment', label: text.postcomment_news, tap: post })}</div>
<div class="user-comments"><ul>${comments.map(commentEntry)}</ul></div></div></section>`,
  ]);
  resetNewsHeader();
}

function commentEntry(comment: Element): Markup {
  const name = textIn(comment, 'userName');
  return html`<li>${avatar('', { name, size: 'small' })}<div>${foldedText(textIn(comment, 'comment').trim())}
<div class="comment-header ui-line">${foldedName(name)} <span dir="auto">${textIn(comment, 'commentDate')}</span></div><div class="daydate"></div></div></li>`;
}

async function done_Post_Comment(newsId: string): Promise<void> {
  // If the form has gone from the screen, there is nothing to send.
  const field = byId<HTMLTextAreaElement>('text');
  if (!field) return;
  // The text is read before the request starts, so typing in the meantime doesn't change what is
  // sent. It goes out with a space in front, 'Hi' as ' Hi', and commentEntry trims the comments it
  // shows.
  const fields = [
    ...paperFields(),
    ['newsId', newsId],
    ['email', keptText('newsuserid')],
    ['comment', ` ${field.value}`, 'cdata'],
  ] as const;
  await sendOnce(`comment ${newsId}`, {
    quiet: true,
    async send(isHere) {
      const reply = await askNews('addComment', fields, 'text/xml;charset=utf-8');
      // This refusal comes as an ordinary reply and not as an error, so it must be recognised by
      // its text. Returning here leaves the typed comment in the field.
      if (reply === 'newsId or appId or pageId or email or content not available') {
        return alertPopUp(text.sorry_news, text.pleaseentercomment_news);
      }
      // Also when the list can't be fetched again: the comment must not look unsent.
      field.value = '';
      // The comment is saved by now. A reader who has moved on gets neither the message nor the
      // form drawn over his new screen.
      if (!isHere()) return;
      if (!paper.commAprroved) alertPopUp('Message', 'Comment will show after admin approval.');
      // The form is drawn anew from a fresh list, under the heading that was stored when it was
      // opened.
      await showSaved(() => show_getComment(newsId));
    },
  });
}

expose({ getComment, cmnt_header, show_getComment, getCommentDetails, show_cmnt_list, done_Post_Comment });
