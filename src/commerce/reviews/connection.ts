import { text } from '../../catalogue/quorvel_language';
import { alertPopUp, checkNetworkConnection } from '../../shell/alerts';

/** Reviews and the wishlist tell of a missing connection in words of their own. */
export function isConnected(title = `${text.nnetworkrrorgg_mcom} !`): boolean {
  if (checkNetworkConnection('silent')) return true;
  alertPopUp(title, text.ppleasecheckyourinternetconnectionggg_mcom);
  return false;
}
