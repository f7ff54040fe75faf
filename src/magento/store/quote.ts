import { persistent, session } from '../../platform/stores';
import { tellLost } from '../../ui/tellLost';
import { storeCustomer } from './customer';
import { isRefused, tellFault } from './faults';
import { client } from './keys';
import { idIn } from './replies';
import { storeCall } from './requests';

/** The quote in use: the customer's, or else the one of this run of the app. */
export function quoteId(): string | null {
  storeCustomer();
  const ofCustomer = persistent.get('Loginquote_id');
  if (ofCustomer) session.set('quote_id', ofCustomer);
  return session.get('quote_id');
}

/** Has the store make a quote, and uses it from now on. Null when there is none. */
export async function createQuote(): Promise<string | null> {
  const reply = await storeCall('mobile_cart.create', client.storeId).catch(() => window.alert('error'));
  if (!reply) return null;
  const id = idIn(reply);
  if (id) session.set('quote_id', id);
  else if (reply.value) tellFault(reply.value);
  else if (!isRefused(reply)) tellLost('The store has made no quote');
  return id;
}

/** The store takes no lines into a quote without addresses. */
export const placeholderAddresses = (quoteId: string) => ({
  0: placeholder('shipping'),
  1: placeholder('billing'),
  quoteId,
});

const UNKNOWN = ['firstname', 'lastname', 'street', 'city', 'postcode', 'country_id', 'telephone'];

const placeholder = (mode: string) => ({
  mode,
  ...Object.fromEntries(UNKNOWN.map((member) => [member, 'NULL'])),
  is_default_shipping: 0,
  is_default_billing: 0,
});

export const hasLines = (): boolean => Number(session.get('magentocheckoutFlag')) > 0;

/** A customer's quote can hold lines from the last run, or from another phone, before it is listed here. */
export const mayHaveLines = (): boolean =>
  hasLines() || (session.get('magentocheckoutFlag') === null && storeCustomer() !== null);
