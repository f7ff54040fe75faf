/*
 * Gathers the handlers of the neighbouring modules into two tables, one by service name and then
 * method, the other by request path.
 */
import { reviewsSoap } from './reviews-soap';
import { googlePlus, instagram, twitterUser } from './socialProfiles';
import { overnightRolls, todaysBake } from './webPages';

export const services = { 'reviews-soap': reviewsSoap, soap: { twitterUser } };

/**
 * The keys are written without a leading slash.
 */
export const paths = {
  'code_page_html/todays-bake.html': todaysBake,
  'media/user_space/4711/editor_page/overnight-rolls.html': overnightRolls,
  'mobile_api/gplus.php': googlePlus,
  'mobile_api/instagram.php': instagram,
};
