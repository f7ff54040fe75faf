/** The stand-in phone's store, and its reader for the editions. */
import { call } from '../../../../src/platform/operations';
import type { StandInHost } from '../../../host';
import type { PaypalReturns } from '../../../host/payment';
import { openViewer } from '../../../host/viewers';
import { websiteFrame } from '../../../host/websiteView';
import { sell } from '../../accounts/host';

export function install(host: StandInHost): void {
  // The page hears the outcome only when sell reports back, through inappSuccess with 'success' or
  // 'failed'.
  host.methods.hitInAppPurchase = (product: string) =>
    sell('Store', product, (isPaid) => call('inappSuccess', isPaid ? 'success' : 'failed'));
  host.methods.PdfUrlToaster = (address: string) => openViewer('PDF reader', websiteFrame(address));
}

/**
 * The wording differs from the store's reply above: here it is 'Success' with a capital, or
 * 'decline'.
 */
export const paypalReturns: PaypalReturns = {
  'newsstand-success': (isPaid) => call('newsStandpaypalExpressReturn', isPaid ? 'Success' : 'decline'),
};
