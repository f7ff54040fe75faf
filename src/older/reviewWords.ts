import { text } from '../catalogue/quorvel_language';

/** Both older scripts word their reviews alike, but for a list that has none. */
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
