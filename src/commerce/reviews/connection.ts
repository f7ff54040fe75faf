import { text } from '../../catalogue/quorvel_language';
import { alertPopUp, checkNetworkConnection } from '../../shell/alerts';

/** Reviews and the wishlist follow the app's alert of a missing connection with one of their own. */
export function isConnected(title = `${text.nnetworkrrorgg_mcom} !`): boolean {
  if (checkNetworkConnection()) return true;
  alertPopUp(title, text.ppleasecheckyourinternetconnectionggg_mcom);
  return false;
}
