import { ALL_METHODS } from '../../commerce/payment/methods';

/** The payment screen of this script knows no Stripe. */
export const OLDER_METHODS = ALL_METHODS.filter((method) => method !== 'stripe');
