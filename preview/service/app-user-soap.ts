/*
 * Answers account calls with fixed texts, except the status check, which searches the world's
 * accounts.
 */
import { accountOf, accountsOf, refusalOf } from './accounts';
import type { Service } from './services';

/** The accounts of app users. */
export const appUserSoap: Service = {
  userActiveDeactive: () => 'true',
  checkAppRegister: () => 'false',

  checkUserActiveStatus({ email, password, profileId }, world) {
    // Without the first test, a call lacking `profileId` would match an account lacking
    // `facebookId`.
    const ofFacebook = accountsOf(world).find(({ facebookId }) => profileId && facebookId === profileId);
    if (ofFacebook) return ofFacebook.email;
    const account = accountOf(world, email);
    return refusalOf(account, password) || (account?.email ?? '');
  },
};
