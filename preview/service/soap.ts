import type { Service } from './services';
import { twitterUser } from './socialProfiles';

/** The service without a word of its own. */
export const soap: Service = { sendSubQuoteMailTemplate: () => 'success', twitterUser };
