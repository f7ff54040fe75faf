import { persistent, session } from '../../platform/stores';
import { tellLost } from '../../ui/tellLost';
import { storeCustomer } from './customer';
import { isRefused, tellFault } from './faults';
import { client } from './keys';
import { idIn, type Reply } from './replies';
import { storeCall } from './requests';

/** The quote in use: the customer's, or else the one of this run of the app. */
export function quoteId(): string | null {
  storeCustomer();
  const ofCustomer = persistent.get('Loginquote_id');
  if (ofCustomer) session.set('quote_id', ofCustomer);
  return session.get('quote_id');
}

/**
 * Calls a resource with the quote in use. The store can have dropped a quote that the phone has kept: a new one is made
 * then, once, and the call repeated.
 */
export async function quoteCall(
  resource: string,
  argsFor: (quote: string | null) => object | string | null,
  contentType?: 'text/json',
): Promise<Reply> {
  const quote = quoteId();
  const reply = await storeCall(resource, argsFor(quote), contentType);
  if (!/quote does not exist/i.test(reply.fault ?? '')) return reply;
  const renewed = await quoteAfter(quote);
  return renewed ? storeCall(resource, argsFor(renewed), contentType) : reply;
}

let renewal: Promise<void> | undefined;

/** Several calls can find the same quote gone. */
async function quoteAfter(dropped: string | null): Promise<string | null> {
  if (quoteId() === dropped) {
    renewal ??= replaceQuote().finally(() => {
      renewal = undefined;
    });
    await renewal;
  }
  return quoteId();
}

async function replaceQuote(): Promise<void> {
  persistent.remove('Loginquote_id');
  session.remove('quote_id');
  const quote = await createQuote();
  if (!quote) return;
  const { fault } = await storeCall('mobile_cart_customer.addresses', placeholderAddresses(quote)).catch(
    (error) => {
      session.remove('quote_id');
      throw error;
    },
  );
  if (fault !== null) return session.remove('quote_id');
  if (storeCustomer())
    keepCustomerQuote(await storeCall('mobile_cart_customer.setcustomer', customerLink(quote)));
}

/** Hands a quote over to the customer. */
export const customerLink = (quote: string | null) => ({
  quoteId: quote,
  entity_id: storeCustomer(),
  mode: 'customer',
  store: client.storeId,
});

/** The store answers with the quote that the customer goes on with, also after a restart. Null when it names none. */
export function keepCustomerQuote(reply: Reply): string | null {
  const id = idIn(reply);
  if (id) {
    session.set('quote_id', id);
    persistent.set('Loginquote_id', id);
  }
  return id;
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
