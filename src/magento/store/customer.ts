import { keptText, persistent, session } from '../../platform/stores';
import { currentUser, isSameUser } from '../../shell/start/userCheck';
import './keys';

/**
 * The store's id of the customer who is signed in, or null. Other modules change the app's user without knowing of the
 * store, so what another user has left here is dropped: his addresses and his cart must not show.
 */
export function storeCustomer(): string | null {
  if (isCurrentUser(keptText('customer_email'))) return keptText('customer_id') || null;
  if (CUSTOMER_KEYS.some(keptText)) forgetStoreCustomer();
  return null;
}

const CUSTOMER_KEYS = ['customer_id', 'customer_email', 'Loginquote_id'] as const;

export const isCurrentUser = (email: string): boolean => isSameUser(email, currentUser());

export function forgetStoreCustomer(): void {
  for (const key of CUSTOMER_KEYS) persistent.remove(key);
  session.remove('quote_id');
  session.remove('magentocheckoutFlag');
  forgetDefaultAddresses();
}

/** A save would otherwise overwrite an address of the customer before. */
export function forgetDefaultAddresses(): void {
  session.remove('chkDefaultBillingAddressId');
  session.remove('chkDefaultShippingAddressId');
}
