/*
 * Lists the business on review sites next to the app's own reviews, shows those reviews with a
 * form, and sends what the user enters there. `getreview` leads by a tap to `getreviewData`, which
 * loads the reviews and draws them; the form's button calls `saveReview`, which checks, posts and
 * then draws the list again. Drawing also stores the owner's address, which posting reads back, so
 * a form has to be drawn before it is sent. Because the user can move on during a request,
 * `saveReview` asks whether he is still there before it touches the screen.
 */
import { text } from '../catalogue/quorvel_language';
import { elementsIn, textIn } from '../platform/definition';
import { byId, fieldValue } from '../platform/elements';
import { jsonListIn, recordWith } from '../platform/json';
import { expose } from '../platform/operations';
import { appIdField, askService, type ServiceField } from '../platform/service';
import { persistent } from '../platform/stores';
import { chooseStars, chosenStars, startStarRating } from '../platform/widgets/starRating';
import { alertPopUp, fail } from '../shell/alerts';
import { openScreen } from '../shell/appendHtml';
import { checkEmail } from '../shell/checkEmail';
import { restoreLanguage } from '../shell/language';
import { type Link, showLinks } from '../shell/links/linkList';
import { loadScreen } from '../shell/loadScreen';
import { pageSection } from '../shell/pageTypes';
import { sendOnce } from '../shell/sendOnce';
import { rowsOf } from './linkRows';
import { type Review, reviewScreen } from './reviewScreen';

declare module '../platform/operations' {
  interface Operations {
    getreviewData: typeof getreviewData;
    saveReview: typeof saveReview;
  }
}

declare module '../platform/stores' {
  interface PersistentKeys {
    /** The owner's address, sent with each review. */
    owneremailreview: string;
  }
}

/** The review page: the business on review sites, and the reviews of the app's own users. */
export function getreview(index: number): void {
  restoreLanguage();
  const section = reviewSection(index);
  // The rows come in the order of `SITES`, whatever their order in the section. The address is
  // taken out of the row's look and goes into the action instead.
  const sites = SITES.flatMap((site) => rowsOf(...site)(section)).map(
    ({ address, ...look }): Link => ({ ...look, open: () => ['openWebPage', address] }),
  );
  const own = rowsOf(
    'reviewlist',
    'reviewIcon',
    'reviewFormName',
  )(section).map((look): Link => ({ ...look, open: () => ['getreviewData', index] }));
  showLinks([...sites, ...own], { singleAfter: 10 });
}

/** The row of each site, with its icon, label and address. */
const SITES: Parameters<typeof rowsOf>[] = [
  ['yelp', 'yelpIcon', 'yelpName', 'yelpLink'],
  ['zomato', 'zomatoImage', 'zomatoName', 'link'],
  ['mouthshut', 'mouthshutImage', 'mouthshutName', 'link'],
];

const reviewSection = (index: number | string) => pageSection('review', index);

/** Shows the reviews and the form for one more. */
export async function getreviewData(index: number | string): Promise<void> {
  await drawReviews(index, failed);
}

/** Without an answer the screen stays as it was. */
const drawReviews = (index: number | string, failed: () => void): Promise<boolean> =>
  loadScreen({
    // A list that can't be read still counts as loaded and draws an empty page; only a failed
    // request leads to `failed`.
    load: () => askReviews('getReviewData', []).then(reviewsIn),
    draw(reviews) {
      // The last row counts, as it does for the labels of the form, so address and form come from
      // the same row.
      const owner = elementsIn(reviewSection(index), 'reviewlist').at(-1);
      if (owner) persistent.set('owneremailreview', textIn(owner, 'email'));
      // If a form is already on the screen, the new one takes its place, which keeps the page
      // level as it is after a review was sent.
      openScreen(reviewScreen(reviewSection(index), index, reviews), { inPlaceOf: '#star1' });
      // Must follow `openScreen`: the element that gets the stars exists only once the screen is
      // drawn, and the cast relies on that.
      startStarRating(byId('star1') as HTMLElement);
    },
    failed,
  });

/** "null" stands for no reviews; so does an answer that can't be read. */
const reviewsIn = (reply: string): Review[] => jsonListIn(reply, recordWith('ratting'));

/** Sends what the form holds. */
export async function saveReview(subject: string, index: number | string): Promise<void> {
  // Read before anything is awaited, so that later typing or another page can't change what is
  // sent, nor what is put back after a failure.
  const review = readForm();
  const mistake = mistakeIn(review);
  if (mistake) return alertPopUp(text.alert_msg_for_alert_review, mistake);
  // The index in the key keeps pages apart: a second tap on one page is dropped while a review of
  // another page may go out.
  await sendOnce(`review on page ${index}`, {
    async send(isHere) {
      const isSent = await postReview(review, subject);
      // Stands before the check for `isHere`, so a failure is reported even to a user who has left
      // the form.
      if (!isSent) failed();
      // Thanks over another page's form would be taken for that one's.
      if (!isHere()) return;
      // Only an exact "0" brings the thanks; with any other value the redrawn list is the only
      // sign of success.
      if (isSent && textIn(reviewSection(index), 'autoApprove') === '0') {
        alertPopUp(text.alert_msg_for_alert_review, text.alert_thanks_for_review_admin_approve_review);
      }
      // The form stays the old one when the list doesn't come.
      if (isSent) fillForm({ stars: 0, name: '', email: '', comment: '' });
      // Drawing again yields an empty form. After a failed post the typed texts are put back, but
      // only if the drawing succeeded; otherwise the old form still holds them.
      if ((await drawReviews(index, fail)) && !isSent) fillForm(review);
    },
  });
}

/**
 * Never rejects: a failed request becomes false, so that `saveReview` can go on and restore the
 * form.
 */
const postReview = (review: TypedReview, subject: string): Promise<boolean> =>
  askReviews('saveReviewDetails', [
    ['name', review.name],
    ['emailId', review.email],
    ['ratting', review.stars],
    ['comments', review.comment || ' ', 'cdata'],
    ['subject', subject, 'cdata'],
    ['ownerEmail', persistent.get('owneremailreview')],
  ]).then(
    () => true,
    () => false,
  );

/**
 * What the user typed, kept apart from the screen so that it outlives a redrawing. `stars` is 0
 * while none are chosen.
 */
interface TypedReview {
  stars: number;
  name: string;
  email: string;
  comment: string;
}

const readForm = (): TypedReview => ({
  stars: chosenStars(byId('star1')),
  name: fieldValue('reviewName'),
  email: fieldValue('reviewEmail'),
  comment: fieldValue('reviewRemark'),
});

/**
 * Serves both to empty the form and to restore it. Whatever is not on the screen is skipped.
 */
function fillForm({ stars, name, email, comment }: TypedReview): void {
  const form = byId('star1');
  if (form) chooseStars(form, stars);
  for (const [id, value] of Object.entries({ reviewName: name, reviewEmail: email, reviewRemark: comment })) {
    const field = byId<HTMLInputElement>(id);
    if (field) field.value = value;
  }
}

/**
 * Gives the first mistake only, in the order stars, name, address, or undefined if the form may be
 * sent.
 */
function mistakeIn({ stars, name, email }: TypedReview): string | undefined {
  if (!stars) return text.please_select_rating_review;
  if (!name) return text.name_filed_cant_blank_review;
  if (!checkEmail(email)) return text.enter_valid_email_address_review;
}

/**
 * The app's id goes first, before the method's own fields; loading the list sends nothing else.
 */
const askReviews = (method: string, fields: ServiceField[]): Promise<string> =>
  askService({
    service: 'reviews-soap',
    method,
    fields: [appIdField(), ...fields],
    slash: 'namespace',
  });

function failed(): void {
  alertPopUp(text.alert_msg_oops_review, text.alert_server_not_responding_try_later_review);
}

expose({ getreviewData, saveReview, getreview });
