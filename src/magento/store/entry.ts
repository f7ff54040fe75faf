import { hideBusy, holdBusy } from '../../platform/busy';
import { call } from '../../platform/operations';
import { session } from '../../platform/stores';
import { stayingHere } from '../../platform/visits';
import { tellLost } from '../../ui/tellLost';
import { createQuote, placeholderAddresses, quoteId } from './quote';
import { logFailure, openSession, storeCall } from './requests';

/** Opens the store: one login for a run of the app, a quote, the home. The page's section holds no settings. */
export const getMagentoView = (_index?: number | string): Promise<void> =>
  // The client's own waiting line needs a screen of the store.
  enterStore().finally(holdBusy());

async function enterStore(): Promise<void> {
  const isHere = stayingHere();
  try {
    if (!session.get('magentoSessionId')) {
      session.remove('magentocategoryid');
      await openSession();
    }
    if (isHere()) await getQuoteIdMagento();
  } catch (error) {
    (isHere() ? tellLost : logFailure)(error);
  }
  if (isHere()) hideBusy();
}

/** A new quote whose placeholder addresses have not arrived. The next entry sends them again. */
let withoutAddresses: string | null = null;

/** Rejects when the addresses are lost. */
export async function getQuoteIdMagento(): Promise<void> {
  const isHere = stayingHere();
  if (!quoteId()) withoutAddresses = await createQuote();
  const id = quoteId();
  if (!id) return;
  if (id === withoutAddresses) {
    const { fault } = await storeCall('mobile_cart_customer.addresses', placeholderAddresses(id));
    if (fault === null) withoutAddresses = null;
  }
  if (isHere()) call('ecomHomePageMagento');
}

/** Enters anew, with a new session: after a logout. */
export function magento(): Promise<void> {
  session.remove('magentoSessionId');
  return getMagentoView();
}
