/*
 * Shows a listing's reviews under a form for a new one, and sends what is written there. The
 * listing's id in `listIdForRR` ties the steps together: it is stored on opening, names the
 * listing that is posted and decides whether a waiting draft belongs to the form. A guest's draft
 * lies in the session store during the sign-in and is put back when the reviews of the same
 * listing are drawn for a signed-in user.
 */
import { text } from '../../catalogue/quorvel_language';
import { documentIn, elementsIn, textIn } from '../../platform/definition';
import { byId, fieldValue } from '../../platform/elements';
import { jsonIn } from '../../platform/json';
import { html, type Markup, tap } from '../../platform/markup';
import { call, expose } from '../../platform/operations';
import { appIdField } from '../../platform/service';
import { keptText, persistent, session } from '../../platform/stores';
import { chooseStars, chosenStars, starBar, startStarRating } from '../../platform/widgets/starRating';
import { alertPopUp } from '../../shell/alerts';
import { loadScreen } from '../../shell/loadScreen';
import { sendOnce } from '../../shell/sendOnce';
import { avatar, button, card, emptyState, foldedName, foldedText, heading, row, screen } from '../../ui';
import { tellLost } from '../../ui/tellLost';
import { directoryUser, userOrSignIn } from '../account/user';
import { directoryState } from '../directoryState';
import { directoryHeader, drawDirectoryScreen } from '../frame/screens';
import { LOGO } from '../listings/pictures';
import { listInView } from '../lists/shownList';
import { askDirectory, pageField } from '../requests';

/**
 * These entries only give the operations their types by name; `expose` at the end hands over the
 * functions.
 */
declare module '../../platform/operations' {
  interface Operations {
    showDataReview: typeof showDataReview;
    ratingAndreview: typeof ratingAndreview;
    insertListingReviewMobile: typeof insertListingReviewMobile;
  }
}

/** Opens the reviews of a listing above the screen of that level. */
export async function showDataReview(level: number | string, listId: string): Promise<void> {
  // Stored before the request, because drawing the reply compares this id with the draft's.
  persistent.set('listIdForRR', listId);
  // When the list in view doesn't hold the listing, the header stored earlier stays and is what
  // `postReview` sends as `listingName`.
  const listing = listInView()?.listings.find(({ id }) => id === listId);
  if (listing) session.set('serviceHeaderreview', listing.field('header'));
  await loadScreen({
    load: () => askDirectory('directoryReviewRatingXml', appIdField(), ['dirId', listId]),
    // The level may come as a string, and without `Number` "2" + 1 would be "21".
    draw: (reply) => ratingAndreview(Number(level) + 1, reply),
    failed: tellServerSilent,
  });
}

function ratingAndreview(_level: number, replyText: string): void {
  const title = text.user_reviews_ratings_dir;
  const form = card([
    html`<div id="directoryStars"></div><textarea id="directoryComment" dir="auto" aria-label="${text.post_your_ratingreview_dir}"></textarea>`,
    button({ label: text.post_your_ratingreview_dir, tap: tap('insertListingReviewMobile') }),
  ]);
  const page = screen({ classes: 'directory-reviews' }, [heading(title), form, reviewList(replyText)]);
  drawDirectoryScreen(html`${directoryHeader({ title })}${page}`);
  // The stars can only be started, and a draft filled in, once the screen is drawn, as both look
  // their elements up in the document.
  const stars = byId('directoryStars');
  if (stars) startStarRating(stars);
  // A guest's draft is left in the store, since filling it in uses it up.
  if (directoryUser() && isReviewWaiting()) fillIn(waitingReview());
}

interface Draft {
  listing: string;
  stars: number;
  comment: string;
}

/**
 * Without a readable draft this is an empty object, whose `listing` is undefined and so matches no
 * stored id.
 */
const waitingReview = (): Partial<Draft> => jsonIn<Draft>(session.get('waitingReview') ?? '') ?? {};

/** Whether the guest who has written of this listing could not send it yet. */
export const isReviewWaiting = (): boolean => waitingReview().listing === keptText('listIdForRR');

/**
 * Removes the draft as it is given back, so that it fills only one form. Fields that the draft
 * lacks become no stars and an empty comment.
 */
function fillIn({ stars = 0, comment = '' }: Partial<Draft>): void {
  session.remove('waitingReview');
  // Within this function `row` is the element of the stars and hides the imported `row`.
  const [row, box] = [byId('directoryStars'), byId<HTMLTextAreaElement>('directoryComment')];
  if (row) chooseStars(row, stars);
  if (box) box.value = comment;
}

function reviewList(reply: string): Markup[] {
  // The service answers with this sentence in place of XML when there are no reviews, so it must
  // be caught before parsing. An empty reply gives no rows and no notice.
  if (reply === 'No review available')
    return [emptyState({ icon: 'icon-star', text: text.no_review_available })];
  return reply === '' ? [] : elementsIn(documentIn(reply), 'review').map(reviewRow);
}

function reviewRow(review: Element): Markup {
  // Only a single digit from 1 to 5 counts as a rating: "4" fills four stars, while "4.5", "0" or
  // an empty text falls back to 2.5, half the bar.
  const [given, rating] = [textIn(review, 'name'), textIn(review, 'rating').trim()];
  const name = foldedName(given === 'null' ? keptText('fbuserName') : given);
  return row({
    lead: avatar(textIn(review, 'profileImg').trim() || LOGO),
    title: html`<b>${name}</b> ${starBar(/^[1-5]$/.test(rating) ? Number(rating) : 2.5)}`,
    detail: foldedText(textIn(review, 'reviewText')),
  });
}

/** Who isn't signed in finds his review again after the sign-in. */
async function insertListingReviewMobile(): Promise<void> {
  const stars = chosenStars(byId('directoryStars'));
  // The draft has to be stored before `userOrSignIn`, because without a user the function ends
  // right after it. Stars aren't required yet, so a draft may hold 0.
  if (!directoryUser()) {
    const draft: Draft = { listing: keptText('listIdForRR'), stars, comment: fieldValue('directoryComment') };
    persistent.set('reviewandpost', 'greview');
    session.set('waitingReview', JSON.stringify(draft));
  }
  const user = userOrSignIn();
  if (!user) return;
  if (stars === 0) return alertPopUp(text.alert_services, text.please_select_ratings_dir);
  // The key holds the listing's id: a second press for the same listing sends nothing while the
  // first is under way, but another listing's review can go out beside it.
  await sendOnce(`review of ${persistent.get('listIdForRR')}`, {
    quiet: true,
    async send(isHere) {
      const reply = await postReview(user, stars, fieldValue('directoryComment'));
      // Any other answer leaves the form open with its text, so that the user can press again.
      if (reply !== 'success') return tellLost('The review was not taken');
      // The user may have left during the request, and going back would then close a screen that
      // has nothing to do with this review.
      if (!isHere()) return;
      call('onBackKeyDown');
      alertPopUp(text.alert_thanks_services, text.alert_success_submitted_services);
    },
    failed: tellServerSilent,
  });
}

/**
 * The listing's id travels as `pageId`, whereas `pageField` names the directory's page. Each
 * ampersand in the comment is replaced, so "Fish & chips" arrives as "Fish  and  chips" with two
 * blanks on either side. A blank user name is sent as "Guest User".
 */
const postReview = (user: string, stars: number, comment: string): Promise<string> =>
  askDirectory(
    'insertListingReviewMobile',
    appIdField(),
    ['pageId', persistent.get('listIdForRR')],
    ['categoryId', session.get('dirCatId')],
    pageField(),
    ['email', user],
    ['review', comment.trim().replaceAll('&', ' and ')],
    ['rating', stars],
    ['name', keptText('userName').trim() ? keptText('userName') : 'Guest User'],
    ['appOwnerName', persistent.get('ownerName')],
    ['appOwnerEmail', persistent.get('owneremail')],
    ['dirName', directoryState.serviceHeaderName],
    ['listingName', session.get('serviceHeaderreview')],
    ['categoryName', session.get('catgoryNamereview')],
    ['appName', persistent.get('AppName')],
  );

function tellServerSilent(): void {
  alertPopUp(text.alert_oops_services, text.alert_server_not_found_try_later_services);
}

expose({ showDataReview, ratingAndreview, insertListingReviewMobile });
