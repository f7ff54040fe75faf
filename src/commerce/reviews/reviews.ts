/*
 * Draws the review form, posts a review, and fetches and shows a product's reviews, for whichever
 * module hands in its `Reviews` record. The record supplies the service, the wording, the element
 * name and the follow-up callbacks, so the functions here share no state and don't branch on the
 * module. Posting reads the form on screen, runs the checks, and reaches `posted` when the service
 * answers "success". Listing takes two steps: `askReviews` passes an address to `listArrived`, and
 * `showReviews` draws the document found at such an address.
 */
import { text } from '../../catalogue/quorvel_language';
import { elementsIn, textIn } from '../../platform/definition';
import { html, type Markup } from '../../platform/markup';
import { appIdField } from '../../platform/service';
import { keptText, persistent } from '../../platform/stores';
import { chosenStars, starBar, startStarRating } from '../../platform/widgets/starRating';
import { alertPopUp } from '../../shell/alerts';
import { sendOnce } from '../../shell/sendOnce';
import { currentUser } from '../../shell/start/userCheck';
import {
  avatar,
  button,
  card,
  emptyState,
  field,
  foldedName,
  foldedText,
  heading,
  screen,
  showSaved,
  subheading,
} from '../../ui';
import { passes } from '../account/checks';
import type { CustomerModule } from '../account/customerModule';
import { shownForm } from '../addresses/shownForm';
import { askThen, drawDocument } from '../catalogue/loading';
import { ask } from '../service';
import { isConnected } from './connection';

declare module '../../platform/stores' {
  interface PersistentKeys {
    /** The stars that were chosen last in a review form. Nothing here reads it. */
    postRating: string;
  }
}

/**
 * `words()` has to return every word of both unions, so a module that leaves one out doesn't
 * compile.
 */
type FormWord = 'heading' | 'guidelines' | 'subheading' | 'title' | 'comment' | 'button';
type OtherWord = 'error' | 'noTitle' | 'noComment' | 'listHeading' | 'noReviews';

/** What differs between the product reviews of the modules. */
export interface Reviews {
  module: CustomerModule;
  words(): Record<FormWord | OtherWord, string>;
  /** The element of one review in the service's document. */
  record: string;
  /** Whether a review's text is folded after three lines already. */
  clips: boolean;
  /** The tap of the form's button. */
  post(productId: string): Markup;
  /**
   * Handed to `showSaved` after the reply "success", provided that `isHere()` still holds.
   */
  posted(): unknown;
  /**
   * Gets any reply other than the sentence that there are no reviews, and has to treat it as a
   * document's address.
   */
  listArrived(address: string): unknown;
}

export function showReviewForm({ module, words, post }: Reviews, productId: string): void {
  const say = words();
  const named = (id: string, label: string) => ({ id, label, placeholder: label, classes: 'named-above' });
  const form = [
    subheading(say.subheading),
    html`<div id="reviewStars"></div>`,
    field(named('comentInputTitle', say.title)),
    field({ ...named('comentInputTxt', say.comment), type: 'textarea' }),
    button({ label: say.button, tap: post(productId) }),
  ];
  const page = [
    heading(say.heading),
    html`<p class="quiet">${say.guidelines}</p>`,
    card(form, { classes: 'post-review' }),
  ];
  // The screen has to be shown first: the star widget is started on an element that is looked up
  // in the form on screen.
  module.show(screen({ classes: 'product-reviews' }, page));
  const stars = shownForm().element('reviewStars');
  if (stars) startStarRating(stars, (chosen) => persistent.set('postRating', String(chosen)));
}

/**
 * The fields are read before the first wait, so the request carries what was in the form at the
 * tap, whatever happens to the screen later.
 */
export async function postReview({ module, words, posted }: Reviews, productId: string): Promise<void> {
  const [form, say] = [shownForm(), words()];
  const [title, review] = [form.value('comentInputTitle'), form.value('comentInputTxt')];
  const stars = chosenStars(form.element('reviewStars'));
  const isFilled = passes(
    form,
    [
      [title === '', say.noTitle, 'comentInputTitle'],
      [review === '', say.noComment, 'comentInputTxt'],
      [!keptText('applicationID') || !productId || !currentUser(), text.rrrequiredfieldsaremissingggg_mcom],
    ],
    (message) => alertPopUp(`${say.error}!`, message),
  );
  // The connection is checked after the fields, so an incomplete form brings up one alert and not
  // two.
  if (!isFilled || !isConnected(`${text.nnetworkerrorggg_mcom}!`)) return;
  // The key holds service and product, so reviews of two different products don't count as the
  // same sending.
  await sendOnce(`review of ${module.service} ${productId}`, {
    async send(isHere) {
      // The stars aren't among the checks above. Without a choice the count is 0 and the rating
      // goes out as null.
      const reply = await ask(module.service, 'addReview', [
        appIdField(),
        ['productId', productId],
        ['email', currentUser()],
        ['review', review],
        ['title', title],
        ['rating', stars || null],
      ]);
      // A refusal is told wherever the user is by now, while the saved notice depends on
      // `isHere()`.
      if (reply !== 'success')
        alertPopUp(`${text.eeeerrorggg_mcom}!`, text.ooorderhasbeennottakenorcompletedgggg_mcom);
      else if (isHere()) await showSaved(posted);
    },
  });
}

export async function askReviews({ module, words, listArrived }: Reviews, productId: string): Promise<void> {
  if (!keptText('applicationID') || !productId)
    return alertPopUp(`${text.eerrorggg_mcom} !`, text.ppleastryagaingg_mcom);
  if (!isConnected()) return;
  // The sentence is compared letter for letter, in the service's own spelling. Any other text goes
  // on as an address.
  await askThen([module.service, 'reviewList', ['productId', productId]], (reply) =>
    reply === 'no reviews avalaible'
      ? module.show(screen({ classes: LIST }, emptyState({ icon: 'icon-comment', text: words().noReviews })))
      : listArrived(reply),
  );
}

/**
 * `askReviews` above may use this constant because it reads it when it is called, after the module
 * has loaded.
 */
const LIST = 'product-reviews reviews';

export async function showReviews({ module, words, record, clips }: Reviews, address: string): Promise<void> {
  const classes = clips ? `${LIST} clipped` : LIST;
  await drawDocument(address, (list) =>
    module.show(
      screen({ classes }, [heading(words().listHeading), elementsIn(list, record).map(reviewCard)]),
    ),
  );
}

/**
 * A rating counts when it is exactly one digit from 1 to 5: "4" gives four stars, while "", "0",
 * "4.5" and "10" give an empty bar.
 */
function reviewCard(review: Element): Markup {
  const [name, rating] = [textIn(review, 'userName'), textIn(review, 'rating')];
  const stars = starBar(/^[1-5]$/.test(rating) ? Number(rating) : 0);
  return card(html`<div class="ui-line">${avatar('', { name, size: 'small' })}${foldedName(name, { classes: 'ui-grow' })}${stars}</div>
<h3>${foldedName(textIn(review, 'title'))}</h3>${foldedText(textIn(review, 'review'), { classes: 'review-text' })}`);
}
