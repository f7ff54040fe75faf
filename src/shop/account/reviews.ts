/*
 * Gives the shared review form and review list the shop's wording, its module and its operations.
 * The functions at the end hand `shopReviews` to the shared code, which finds its way back through
 * the callbacks in it: `post` taps `postReviewOfProduct`, and `listArrived` passes the list's
 * address to `parseReviewList`.
 */
import { text } from '../../catalogue/quorvel_language';
import {
  askReviews,
  postReview,
  type Reviews,
  showReviewForm,
  showReviews,
} from '../../commerce/reviews/reviews';
import { tap } from '../../platform/markup';
import { call, expose } from '../../platform/operations';
import { shopModule } from './module';

declare module '../../platform/operations' {
  interface Operations {
    postReviewOfProductUI: typeof postReviewOfProductUI;
    postReviewOfProduct: typeof postReviewOfProduct;
    showReviewList: typeof showReviewList;
    parseReviewList: typeof parseReviewList;
  }
}

export const shopReviews: Reviews = {
  module: shopModule,
  record: 'reviewDetail',
  clips: true,
  // The operation goes by name, so it has to match a key that is exposed below.
  post: (productId) => tap('postReviewOfProduct', productId),
  posted: () => call('myOrdersEcom'),
  // The arrow puts off the lookup: `parseReviewList` is a `const` further down, and naming it
  // directly would throw while the module loads.
  listArrived: (address) => parseReviewList(address),
  words: () => ({
    heading: text.write_a_review_mcom,
    guidelines: text.post_review_guidelines_mcom,
    subheading: text.post_review_mcom,
    title: text.review_title_mcom,
    comment: text.comment_mcom,
    button: text.post_review_mcom,
    error: text.error_mcom,
    noTitle: text.please_review_mcom,
    noComment: text.please_enter_review_ecom,
    listHeading: text.users_reviews_mcom,
    noReviews: text.no_reviews_avalaible_mcom,
  }),
};

const postReviewOfProductUI = (productId: string): void => showReviewForm(shopReviews, productId);

const postReviewOfProduct = (productId: string): Promise<void> => postReview(shopReviews, productId);

const showReviewList = (productId: string): Promise<void> => askReviews(shopReviews, productId);

const parseReviewList = (address: string): Promise<void> => showReviews(shopReviews, address);

expose({ postReviewOfProductUI, postReviewOfProduct, showReviewList, parseReviewList });
