import { text } from '../../catalogue/quorvel_language';
import { signInPrompt, toggleLike } from '../../commerce/reviews/likes';
import {
  askReviews,
  postReview,
  type Reviews,
  showReviewForm,
  showReviews,
} from '../../commerce/reviews/reviews';
import { toaster } from '../../platform/host';
import { tap } from '../../platform/markup';
import { call, expose } from '../../platform/operations';
import { keptText } from '../../platform/stores';
import { foodModule } from './module';
import './reviewPosted';

declare module '../../platform/operations' {
  interface Operations {
    postReviewOfProductUIfood: typeof postReviewOfProductUIfood;
    postReviewOfProductfood: typeof postReviewOfProductfood;
    showReviewListfood: typeof showReviewListfood;
    parseReviewListfood: typeof parseReviewListfood;
    showMorefood: typeof showMorefood;
    addLikesfood: typeof addLikesfood;
  }
}

declare module '../../platform/host' {
  interface HostMethods {
    sharefoodproduct(name: string, price: string, picture: string): void;
  }
}

export const foodReviews: Reviews = {
  module: foodModule,
  record: 'foodreviewDetail',
  clips: false,
  post: (productId) => tap('postReviewOfProductfood', productId),
  posted: () => call('successFormSubmitDir_food'),
  listArrived: (address) => parseReviewListfood(address),
  words: () => ({
    heading: text.write_a_review_food,
    guidelines: text.post_review_guidelines_food,
    subheading: text.post_review_food,
    title: text.review_title_food,
    comment: text.comment_food,
    button: text.post_review_food,
    error: text.error_food,
    noTitle: text.please_review_food,
    noComment: text.please_enter_review_food,
    listHeading: text.users_reviews_food,
    noReviews: text.no_reviews_avalaible_food,
  }),
};

const postReviewOfProductUIfood = (productId: string): void => showReviewForm(foodReviews, productId);

const postReviewOfProductfood = (productId: string): Promise<void> => postReview(foodReviews, productId);

const showReviewListfood = (productId: string): Promise<void> => askReviews(foodReviews, productId);

const parseReviewListfood = (address: string): Promise<void> => showReviews(foodReviews, address);

/** Shares the product that the detail page has stored. */
function showMorefood(): void {
  toaster.sharefoodproduct(
    keptText('productName'),
    `${keptText('currency')} ${keptText('price')}`,
    keptText('productImage'),
  );
}

/** The food detail page has no heart, so no screen leads here. */
const addLikesfood = (productId: string, control: HTMLElement): Promise<void> =>
  toggleLike(productId, control, () => {
    const signUp = { label: text.create_account_mcom, tap: tap('foodSignUpView') };
    foodModule.show(signInPrompt(signUp, { label: text.sign_in_food, tap: tap('loginFood') }));
  });

expose({
  postReviewOfProductUIfood,
  postReviewOfProductfood,
  showReviewListfood,
  parseReviewListfood,
  showMorefood,
  addLikesfood,
});
