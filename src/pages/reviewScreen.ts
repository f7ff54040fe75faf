/*
 * Builds the markup of the review screen: a head with the average and the number of reviews, then
 * the form, then a card for each review. It reads the definition and the reviews but changes
 * nothing on the screen itself. The place for the stars is left empty here, and the caller has to
 * start the star widget after drawing. Ratings go through `starsOf` both for the average and for
 * the bars, so the two agree.
 */
import { text } from '../catalogue/quorvel_language';
import { elementsIn, textIn } from '../platform/definition';
import { html, type Markup, raw, tap } from '../platform/markup';
import { starBar } from '../platform/widgets/starRating';
import { state } from '../shell/state';
import { field, fieldName, foldedName, foldedText } from '../ui';

/** A review as the service sends it. */
export interface Review {
  name: string;
  comments: string;
  /** 1 to 5 */
  ratting: number | string;
  /** Date and time, parted by a blank. */
  date: string;
}

/** The reviews and their average, with a form for one more between them. */
export function reviewScreen(section: Element | null, index: number | string, reviews: Review[]): Markup {
  // A rating that can't be read adds 0 but still counts in the divisor: 5 and "x" give 5 / 2 =
  // 2.50.
  const total = reviews.reduce((sum, review) => sum + starsOf(review), 0);
  // Without reviews the division would give NaN, so a plain "0" is shown.
  const average = reviews.length ? (total / reviews.length).toFixed(2) : '0';
  return html`<div class="review-head">
<img src="images/logo.png" alt=""><h2>${text.rate_and_review || text.name_reviews}</h2>
<p><b>${average}</b> Ratings</p><p><b>${reviews.length}</b> Reviews</p></div>
${reviewForm(section, index)}${reviews.map(reviewEntry)}`;
}

function reviewForm(section: Element | null, index: number | string): Markup {
  // Of several rows the last one counts.
  const row = elementsIn(section, 'reviewlist').at(-1);
  // The built-in label is used only if there is no row at all. A row's own text counts even when
  // it is empty.
  const label = (name: string, otherwise: string) => (row ? textIn(row, name) : otherwise);
  // The button carries the subject and the page index as arguments, so `saveReview` takes only the
  // typed values from the screen.
  return html`<div class="card review-form">
<div class="ui-field">${fieldName({ label: 'Rating', required: true })}<div id="star1"></div></div>
${field({ id: 'reviewName', label: label('reviewname', 'Name'), required: true, autocomplete: 'name' })}
${field({ id: 'reviewEmail', label: label('reviewemail', 'Email'), type: 'email', required: true, autocomplete: 'email' })}
${field({ id: 'reviewRemark', label: label('reviewcomment', 'Comments'), type: 'textarea' })}
<button type="button" class="ui-btn" ${raw(state.primaryColor)} ${tap('saveReview', label('subject', 'Review'), index)}>${label('reviewsubmit', 'Submit')}</button>
</div>`;
}

/**
 * The service may send the number as a string: "4" becomes 4, and anything that isn't a number
 * becomes 0.
 */
const starsOf = ({ ratting }: Review): number => Number(ratting) || 0;

/**
 * A review may come without comment or date; both then show as empty. Of "2016-05-03 10:22:11"
 * only the part before the blank remains.
 */
const reviewEntry = (review: Review): Markup =>
  html`<div class="card review">${starBar(starsOf(review))}${foldedText(String(review.comments ?? ''))}
<small><b>${foldedName(review.name)}</b>${String(review.date ?? '').split(' ')[0]}</small></div>`;
