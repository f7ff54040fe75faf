/** What both older scripts word alike. */
import { text } from '../catalogue/quorvel_language';

/**
 * The caller brings the text for an empty list, the one wording that isn't shared. The others are
 * looked up at each call.
 */
export const reviewWords = (noReviews: string) => ({
  heading: text.wwwriteeviewgg_mcom,
  guidelines: text.postreviewguidelinesggg_mcom,
  subheading: text.pppposteviewggg_mocom,
  title: text.eviewitleggg_mcom,
  comment: text.ooommentgg_mcom,
  button: text.ppppostreviewgg_mcom,
  error: text.eeeerrorggg_mcom,
  noTitle: text.ppleaseenterthereviewtitleggg_mcom,
  noComment: text.pppleaseenterthereviewtextggg_mcom,
  listHeading: 'Users  Reviews',
  noReviews,
});

/**
 * A function, unlike PLACED below, because two of its texts come from the catalogue and have to be
 * read when the question is asked. PLACED is fixed English and can be a plain object.
 */
export const pictureQuestion = () => ({
  message: text.sselectfromwhereyouwanttouuuploadgg_mcom,
  title: text.mmessagegg_mcom,
  camera: 'Camera',
  gallery: 'Gallery',
});

/** Below the first line of an order's result. */
export const PLACED = {
  paid: 'Thank you for your Order. Your transaction has been completed, and a receipt for your purchase has been emailed to you for your records',
  byPhone: 'You will receive an email, when your order is ready to be delivered',
};
